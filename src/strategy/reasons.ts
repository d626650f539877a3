import { BoardTexture } from '../core/board-texture'
import { HandClass } from '../core/hand-classes'
import type { PostflopStreet } from './action-sequence'

export type ActionWord = 'bet' | 'raise' | 'call' | 'fold' | 'check'

/** What a reason looks at beside the kind of hand and the action. */
export interface ReasonSpot {
  handClass: HandClass
  texture: BoardTexture
  street: PostflopStreet
  inPosition: boolean
  facingAllIn: boolean
}

type Condition = (spot: ReasonSpot) => boolean

/** The first text whose condition holds is the reason. The last one needs none. */
type Reasons = readonly [...[Condition, string][], string]

interface ReasonGroup extends Readonly<Record<ActionWord, Reasons>> {
  handClasses: readonly HandClass[]
}

const scaryBoard: Condition = ({ texture }) =>
  texture === BoardTexture.FourFlushCards || texture === BoardTexture.FourStraightCards
const pairedBoard: Condition = ({ texture }) => texture === BoardTexture.ThreePairedCards
const lowFlush: Condition = ({ handClass, texture }) =>
  handClass === HandClass.FlushNotNut && texture === BoardTexture.FourFlushCards
const highOverpair: Condition = ({ handClass }) => handClass === HandClass.TopOverpair
const beforeRiver: Condition = ({ street }) => street !== 'river'
/** There is no raise over an all-in. What would raise calls. */
const facingAllIn: Condition = spot => spot.facingAllIn
const allInBeforeRiver: Condition = spot => facingAllIn(spot) && beforeRiver(spot)
const onFlop: Condition = ({ street }) => street === 'flop'
const lastToActOnRiver: Condition = ({ street, inPosition }) => street === 'river' && inPosition

// Reasons that several kinds of hands share.
const FOLD_MADE_HAND: Reasons = [
  [scaryBoard, 'fold due to unfavorable board texture.'],
  "fold against villain's aggression.",
]
const FOLD_DRAW: Reasons = ["fold your draw against villain's aggression."]
const CALL_DRAW = 'call to realize your drawing equity.'
const CHECK_DRAW: Reasons = [
  [lastToActOnRiver, 'check a hand that is not strong enough to bet for value.'],
  [onFlop, 'check to see a cheap turn and realize your equity.'],
  'check to see a cheap river and realize your equity.',
]

/** Every reason begins with "In this scenario, you should usually ". */
const GROUPS: readonly ReasonGroup[] = [
  // Very strong hands.
  {
    handClasses: [
      HandClass.StraightFlush,
      HandClass.FourofaKind,
      HandClass.StrongFullHouse,
      HandClass.WeakFullHouse,
      HandClass.NutFlush,
      HandClass.FlushNotNut,
      HandClass.StrongStraight,
      HandClass.WeakStraight,
      HandClass.TopSet,
      HandClass.NotTopSet,
      HandClass.TripsWithGoodKicker,
    ],
    bet: [[lowFlush, 'bet your strong hand for value.'], 'bet your very strong hand for value.'],
    raise: [[facingAllIn, 'call your very strong hand for value.'], 'raise your very strong hand for value.'],
    call: [
      [scaryBoard, 'call, your hands relative strength is not enough to raise.'],
      [allInBeforeRiver, 'call with your very strong hand.'],
      [beforeRiver, 'call to induce bluffs or allow villain to catch up.'],
      'call',
    ],
    fold: FOLD_MADE_HAND,
    check: [
      [scaryBoard, 'check a hand that is marginal hand on a scary board.'],
      [lastToActOnRiver, 'check a hand that is not strong enough to bet for value.'],
      'check to induce bluffs.',
    ],
  },
  // Strong hands.
  {
    handClasses: [HandClass.TripsWithWeakKicker, HandClass.TopTwoPair, HandClass.TwoPairNotTop],
    bet: ['bet your strong hand for value.'],
    raise: [[facingAllIn, 'call your strong hand for value.'], 'raise your strong hand for value.'],
    call: [
      [scaryBoard, 'call, your hands relative strength is not enough to raise.'],
      [allInBeforeRiver, 'call with your strong hand.'],
      [beforeRiver, 'call to induce bluffs or allow villain to catch up.'],
      "call, your hand isn't strong enough to raise",
    ],
    fold: FOLD_MADE_HAND,
    check: [
      [scaryBoard, 'check a hand that is marginal hand on a scary board.'],
      [lastToActOnRiver, 'check a hand that is not strong enough to bet for value.'],
      'check to induce bluffs or allow villain to catch up.',
    ],
  },
  // Good pairs.
  {
    handClasses: [
      HandClass.TopOverpair,
      HandClass.MidOverpair,
      HandClass.TopPairTopKicker,
      HandClass.TopPairSecondKicker,
      HandClass.TopPairThirdKicker,
      HandClass.TopPairWeakKicker,
    ],
    bet: ['bet your good pair for value.'],
    raise: [[facingAllIn, 'call your good pair for value.'], 'raise your good pair for value.'],
    call: [
      [scaryBoard, 'call, your hands relative strength is not enough to raise.'],
      'call to strengthen you calling range.',
    ],
    fold: FOLD_MADE_HAND,
    check: [
      [scaryBoard, 'check a hand that is marginal hand on a scary board.'],
      [pairedBoard, 'check a hand that is marginal hand on a scary board.'],
      [highOverpair, 'check to strengthen checking range. High overpairs are not as vulnerable as lower pairs.'],
      [lastToActOnRiver, 'check a hand that is not strong enough to bet for value.'],
      'check to strengthen checking range.',
    ],
  },
  // Strong draws.
  {
    handClasses: [
      HandClass.FlushDrawToNuts,
      HandClass.FlushDrawNotToNuts,
      HandClass.ComboDraw,
      HandClass.OpenEndedStraightDraw,
    ],
    bet: [
      'bet as a semi-bluff with a strong draw that has good equity when called and can win immediately when villain folds.',
    ],
    raise: [
      [facingAllIn, CALL_DRAW],
      'raise as a semi-bluff with a strong draw that has good equity when called and can win immediately when villain folds.',
    ],
    call: [CALL_DRAW],
    fold: FOLD_DRAW,
    check: CHECK_DRAW,
  },
  {
    handClasses: [HandClass.Gutshot],
    bet: [
      'bet as a semi-bluff with a weak draw that has some equity when called and can win immediately when villain folds.',
    ],
    raise: [
      'raise as a semi-bluff with a weak draw that has some equity when called and can win immediately when villain folds.',
    ],
    call: [CALL_DRAW],
    fold: FOLD_DRAW,
    check: CHECK_DRAW,
  },
  // Weak pairs.
  {
    handClasses: [HandClass.UnderPair, HandClass.SecondPair, HandClass.ThirdPair, HandClass.LowPair],
    bet: [[beforeRiver, 'bet your vulnerable pair for value and protection.'], 'bet your weak pair for thin value.'],
    raise: ['raise your weak pair as a semi-bluff.'],
    call: ['call your marginal pair.'],
    fold: FOLD_MADE_HAND,
    check: ['check a hand that is not strong enough to bet for value.'],
  },
  // Weak hands with some equity.
  {
    handClasses: [HandClass.PairPlusDraw, HandClass.BackdoorFlushDrawToNuts, HandClass.PremiumOvercards],
    bet: [
      [
        beforeRiver,
        'bet as a semi-bluff with a weak draw that has some equity when called and can win immediately when villain folds.',
      ],
      'bet as a bluff.',
    ],
    raise: [
      'raise as a semi-bluff with a weak draw that has some equity when called and can win immediately when villain folds.',
    ],
    call: ['call with some showdown value and some chance to improve.'],
    fold: [
      [beforeRiver, "fold your weak hand/draw against villain's aggression."],
      "fold your weak hand against villain's aggression.",
    ],
    check: [
      [onFlop, 'check to see a cheap turn and realize your equity.'],
      [beforeRiver, 'check to see a cheap river and realize your equity.'],
      'check, you have some showdown value.',
    ],
  },
  {
    handClasses: [HandClass.AceHigh, HandClass.KingHigh],
    bet: ['bluff with your weak hand to expand your bluffing range.'],
    raise: ['bluff raise with a weak hand that has little showdown value but can win by making better hands fold.'],
    call: [
      'make a speculative call with a weak hand, hoping to either bluff later streets or catch a lucky improvement.',
    ],
    fold: ['fold your weak hand.'],
    check: ['check your weak hand to avoid bluffing too often and to try to capture some showdown value.'],
  },
  {
    handClasses: [HandClass.Air],
    bet: ['bluff with a weak hand that has little showdown value but can win by making better hands fold.'],
    raise: ['bluff raise with a weak hand that has little showdown value but can win by making better hands fold.'],
    call: [
      'make a speculative call with a weak hand, hoping to either bluff later streets or catch a lucky improvement.',
    ],
    fold: ['fold your weak hand that has minimal showdown value.'],
    check: ['check to avoid bluffing too often.'],
  },
]

/** Why the gameplan takes an action. */
export function generateHandActionExplanation(action: ActionWord, spot: ReasonSpot): string {
  const reasons = GROUPS.find(({ handClasses }) => handClasses.includes(spot.handClass))![action]
  const reason = reasons.find(entry => typeof entry === 'string' || entry[0](spot))!
  return `In this scenario, you should usually ${typeof reason === 'string' ? reason : reason[1]}`
}
