import { BoardTexture } from '../core/board-texture'
import { HandClass } from '../core/hand-classes'

/** How strong a range a spot asks for, the widest first. */
export enum RangeRequirement {
  LoosePlus = 'Loose+',
  Loose = 'Loose',
  Tight = 'Tight',
  TightPlus = 'Tight+',
}

/**
 * The hand classes of each range, the strongest first. L+ is Loose+, L is Loose, T is Tight; what Tight+ asks for
 * depends on the board: P is "3 Paired Cards", F "4 Flush Cards", S "4 Straight Cards", O any other.
 */
// prettier-ignore
const HAND_CLASSES: Readonly<Record<keyof typeof HandClass, string>> = {
  //                        bets                  raises a bet          goes on against a bet
  //                        L+ L  T  P  F  S  O   L+ L  T  P  F  S  O   L+ L  T  P  F  S  O
  StraightFlush:           'x  x  x  x  x  x  x   x  x  x  x  x  x  ·   x  x  x  x  x  x  x',
  FourofaKind:             'x  x  x  x  x  x  x   x  x  x  x  x  x  ·   x  x  x  x  x  x  x',
  StrongFullHouse:         'x  x  x  x  x  x  x   x  x  x  x  x  x  ·   x  x  x  x  x  x  x',
  WeakFullHouse:           'x  x  x  ·  x  x  x   x  x  x  ·  x  x  ·   x  x  x  x  x  x  x',
  NutFlush:                'x  x  x  ·  x  x  x   x  x  x  ·  x  x  ·   x  x  x  ·  x  x  x',
  FlushNotNut:             'x  x  x  ·  ·  x  x   x  x  x  ·  ·  x  ·   x  x  x  ·  x  x  x',
  StrongStraight:          'x  x  x  ·  ·  x  x   x  x  x  ·  ·  x  ·   x  x  x  ·  ·  x  x',
  WeakStraight:            '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  x  x',
  TopSet:                  'x  x  x  ·  ·  ·  x   x  x  x  ·  ·  ·  ·   x  x  x  ·  ·  ·  x',
  NotTopSet:               'x  x  x  ·  ·  ·  x   x  x  x  ·  ·  ·  ·   x  x  x  ·  ·  ·  x',
  TripsWithGoodKicker:     'x  x  x  ·  ·  ·  x   x  x  x  ·  ·  ·  ·   x  x  x  ·  ·  ·  x',
  TripsWithWeakKicker:     'x  x  x  ·  ·  ·  x   ·  x  x  ·  ·  ·  ·   x  x  x  ·  ·  ·  x',
  TopTwoPair:              'x  x  x  ·  ·  ·  x   x  x  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  x',
  TwoPairNotTop:           'x  x  x  ·  ·  ·  x   x  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  x',
  TopOverpair:             'x  x  x  ·  ·  ·  x   x  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  MidOverpair:             'x  x  x  ·  ·  ·  x   x  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  TopPairTopKicker:        'x  x  x  ·  ·  ·  x   x  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  TopPairSecondKicker:     'x  x  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  TopPairThirdKicker:      'x  x  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  TopPairWeakKicker:       '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  FlushDrawToNuts:         'x  x  x  ·  ·  ·  x   x  x  x  ·  x  x  ·   x  x  x  ·  ·  x  x',
  ComboDraw:               'x  x  x  ·  ·  ·  x   x  x  x  ·  x  x  ·   x  x  x  ·  ·  x  x',
  PairPlusDraw:            '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  FlushDrawNotToNuts:      '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  OpenEndedStraightDraw:   '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  UnderPair:               '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  x  ·  ·  ·  ·',
  SecondPair:              'x  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  ·  ·  ·  ·  ·',
  ThirdPair:               '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  ·  ·  ·  ·  ·',
  PremiumOvercards:        'x  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  ·  ·  ·  ·  ·  ·',
  Gutshot:                 'x  x  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  x  ·  ·  ·  ·  ·',
  LowPair:                 '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  ·  ·  ·  ·  ·  ·',
  BackdoorFlushDrawToNuts: 'x  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   x  ·  ·  ·  ·  ·  ·',
  AceHigh:                 '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·',
  KingHigh:                '·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·',
  Air:                     'x  x  x  x  x  x  x   ·  ·  ·  ·  ·  ·  ·   ·  ·  ·  ·  ·  ·  ·',
}

/** What a player does with the hands he holds. */
export interface HandClassRange {
  bet: readonly HandClass[]
  raise: readonly HandClass[]
  /** Good enough to go on against a bet. Those that raise as well are raised. */
  call: readonly HandClass[]
}

const column = (index: number): readonly HandClass[] =>
  (Object.keys(HAND_CLASSES) as (keyof typeof HandClass)[])
    .filter(name => HAND_CLASSES[name].split(/ +/)[index] === 'x')
    .map(name => HandClass[name])

const [LOOSE_PLUS, LOOSE, TIGHT, PAIRED, FOUR_FLUSH, FOUR_STRAIGHT, OTHER] = Array.from(
  { length: 7 },
  (_, index): HandClassRange => ({ bet: column(index), raise: column(7 + index), call: column(14 + index) }),
)

const TIGHT_PLUS: Partial<Record<BoardTexture, HandClassRange>> = {
  [BoardTexture.ThreePairedCards]: PAIRED,
  [BoardTexture.FourFlushCards]: FOUR_FLUSH,
  [BoardTexture.FourStraightCards]: FOUR_STRAIGHT,
}

export function handClassRange(requirement: RangeRequirement, texture: BoardTexture): HandClassRange {
  switch (requirement) {
    case RangeRequirement.LoosePlus:
      return LOOSE_PLUS
    case RangeRequirement.Loose:
      return LOOSE
    case RangeRequirement.Tight:
      return TIGHT
    case RangeRequirement.TightPlus:
      return TIGHT_PLUS[texture] ?? OTHER
  }
}
