import { yesOrNo } from '../platform/setting'
import type { Tour } from '../training/tour'

export const PREFLOP_TOUR: Tour = {
  shown: yesOrNo('preflopTourShown'),
  pictures: [{ picture: 'preflopTour', text: 'The others act first. Then fold, call or raise.' }],
}
