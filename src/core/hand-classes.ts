/** What two hole cards add to a board. `identifyHandType` tells the class of a hand. */
export enum HandClass {
  StraightFlush,
  FourofaKind,
  StrongFullHouse,
  WeakFullHouse,
  NutFlush,
  FlushNotNut,
  StrongStraight,
  WeakStraight,
  TopSet,
  NotTopSet,
  TripsWithGoodKicker,
  TripsWithWeakKicker,
  TopTwoPair,
  TwoPairNotTop,
  TopOverpair,
  MidOverpair,
  TopPairTopKicker,
  TopPairSecondKicker,
  TopPairThirdKicker,
  TopPairWeakKicker,
  FlushDrawToNuts,
  ComboDraw,
  PairPlusDraw,
  FlushDrawNotToNuts,
  OpenEndedStraightDraw,
  UnderPair,
  SecondPair,
  ThirdPair,
  PremiumOvercards,
  Gutshot,
  LowPair,
  BackdoorFlushDrawToNuts,
  AceHigh,
  KingHigh,
  Air,
}

/** The names are stored with played hands. Sets share one, and so do overpairs. */
const NAMES: Readonly<Record<HandClass, string>> = {
  [HandClass.StraightFlush]: 'Straight Flush',
  [HandClass.FourofaKind]: 'Four of a Kind',
  [HandClass.StrongFullHouse]: 'Strong Full House',
  [HandClass.WeakFullHouse]: 'Weak Full House',
  [HandClass.NutFlush]: 'Nut Flush',
  [HandClass.FlushNotNut]: 'Flush - Not Nut',
  [HandClass.StrongStraight]: 'Strong Straight',
  [HandClass.WeakStraight]: 'Weak Straight',
  [HandClass.TopSet]: 'Set',
  [HandClass.NotTopSet]: 'Set',
  [HandClass.TripsWithGoodKicker]: 'Trips - Good Kicker',
  [HandClass.TripsWithWeakKicker]: 'Trips - Weak Kicker',
  [HandClass.TopTwoPair]: 'Top Two pair',
  [HandClass.TwoPairNotTop]: 'Non-Top Two Pair',
  [HandClass.TopOverpair]: 'Overpair',
  [HandClass.MidOverpair]: 'Overpair',
  [HandClass.TopPairTopKicker]: 'Top Pair - Top Kicker',
  [HandClass.TopPairSecondKicker]: 'Top Pair - Second Kicker',
  [HandClass.TopPairThirdKicker]: 'Top Pair - Third Kicker',
  [HandClass.TopPairWeakKicker]: 'Top Pair - Weak Kicker',
  [HandClass.FlushDrawToNuts]: 'Flush Draw to the Nuts',
  [HandClass.ComboDraw]: 'Combo Draw',
  [HandClass.PairPlusDraw]: 'Weak Pair Plus Draw',
  [HandClass.FlushDrawNotToNuts]: 'Flush Draw - Not to the Nuts',
  [HandClass.OpenEndedStraightDraw]: 'Open-Ended Straight Draw',
  [HandClass.UnderPair]: 'Underpair',
  [HandClass.SecondPair]: 'Second Pair',
  [HandClass.ThirdPair]: 'Third Pair',
  [HandClass.PremiumOvercards]: 'Premium Overcards',
  [HandClass.Gutshot]: 'Gutshot Draw',
  [HandClass.LowPair]: 'Low Pair',
  [HandClass.BackdoorFlushDrawToNuts]: 'Backdoor Flush Draw to the Nuts',
  [HandClass.AceHigh]: 'Ace High',
  [HandClass.KingHigh]: 'King High',
  [HandClass.Air]: 'Air',
}

const STRONG_FULL_HOUSE =
  'On a 1\u2011pair board all full houses are Strong Full House; on 2\u2011pair board you pair the top pair or higher; on trips board you pair the highest non-trip board card or have a higher pocket pair.'

const EXPLANATIONS: Readonly<Record<string, string>> = {
  'Straight Flush': 'A straight flush is five cards in a row, all the same suit.',
  'Four of a Kind': 'Four of a kind means you have four cards of the same rank.',
  'Strong Full House': STRONG_FULL_HOUSE,
  'Weak Full House': `Any full house that is not a Strong Full House is a Weak Full House. ${STRONG_FULL_HOUSE}`,
  'Nut Flush': 'The best possible flush, usually an Ace-high flush.',
  'Flush - Not Nut': 'Five cards of the same suit, not the best (nut) flush.',
  'Strong Straight':
    'Five cards in a row, not all of the same suit. A Strong Straight is not based on the lowest card in a four-straight board.',
  'Weak Straight': 'A straight using the lowest card in a four-straight board.',
  Set: 'Three of a kind made with a pocket pair.',
  'Trips - Good Kicker':
    'Three of a kind using one hand card and two from the board, with a side card among top three.',
  'Trips - Weak Kicker':
    'Three of a kind using one hand card and two from the board, with a side card not among top three.',
  'Top Two pair': 'Two pair using the top two board cards.',
  'Non-Top Two Pair': 'Two pair not using the top two board cards.',
  Overpair: 'A pocket pair higher than the board.',
  'Top Pair - Top Kicker': 'You hit the top board card and have the best side card.',
  'Top Pair - Second Kicker': 'You hit the top board card and have the second best side card.',
  'Top Pair - Third Kicker': 'You hit the top board card and have the third best side card.',
  'Top Pair - Weak Kicker': 'You hit the top board card but your second card is not among top three.',
  'Flush Draw to the Nuts': 'You need one card to complete the best possible flush, usually with an Ace.',
  'Combo Draw': 'A combo draw means you have both a straight draw and a flush draw.',
  'Weak Pair Plus Draw':
    'You have a weak pair (not top pair or overpair) and a draw (open ended straight draw or gutshot draw or flush draw or backdoor flush draw).',
  'Flush Draw - Not to the Nuts': 'You need one card to make a flush, but it won’t be the best possible flush.',
  'Open-Ended Straight Draw': 'You need one of two cards to complete your straight.',
  Underpair: 'A pocket pair lower than the top board card, but higher than the others.',
  'Second Pair': 'You hit the second highest card on the board.',
  'Third Pair': 'You hit the third highest board card, or have a pocket pair above it.',
  'Premium Overcards':
    'Premium overcards are two cards higher than board, AT+ (Ace-Ten or higher) and KQ. They have some showdown value and can hit a strong pair. On the river this Hand Class is not used since the pair potential is gone.',
  'Gutshot Draw': 'You need one inside card to hit a straight.',
  'Low Pair': 'You have a pair lower than the third highest card on the board.',
  'Backdoor Flush Draw to the Nuts':
    'You need two running cards to make a best possible flush. You have three cards of that suit.',
  'Ace High': 'Your best card is an Ace. No pair, no draw.',
  'King High': 'Your best card is a King. No pair, no draw.',
  Air: 'You missed everything — no pair, no draw, not even Ace-High.',
}

export const getHandTypeName = (hand: HandClass): string => NAMES[hand] ?? 'Unknown Hand Type'

export const getAllHandTypeDisplayNames = (): string[] => Object.values(NAMES)

export function getHandTypeExplanation(name: string): string {
  if (Object.hasOwn(EXPLANATIONS, name)) return EXPLANATIONS[name]
  console.warn('Unknown hand type received in gameplan: ' + name)
  return 'Your hand type affects how strong it is and how you might play it.'
}
