import type { RangeKey, StartingHandKey } from '../../../src/core/starting-hands'

/** How the KVX style 3-bets from the big blind in cash games. */
export const KVX_BIG_BLIND = {
  versusButton: '99+ AJs+ A5s-A2s KQs KJs QJs JTs T9s 98s 87s 76s 65s 54s AJo+ KQo A7o A6o A5o',
  /** Against the other seats as many as the totals allow, from the left. */
  threeBetOrder:
    'AA KK AKs AKo QQ A5s AQs JJ A4s KQs 65s AJs TT 76s AQo 54s KJs A3s 87s QJs JTs 99 T9s 98s A2s AJo KQo A5o A6o A7o ' +
    'ATs KTs 88 QTs J9s T8s 97s 86s 75s 64s A4o A8o KJo 77',
}

/** Weights that are fixed, by table, range and hand. They are put in before later decisions build on them. */
export const GIVEN: Readonly<Record<string, Record<RangeKey, Partial<Record<StartingHandKey, number>>>>> = {
  cash_100_pro: { '3BetBTNvsCO': { AJs: 0.5, KQs: 0.5, TT: 0.5, '66': 0.5, AA: 1, A5s: 1 } },
  cash_100_gto: { '3BetBBvsBTN': { AKs: 1, KQo: 0.220921188, '66': 0.152248317, T4o: 0 } },
  mtt_100_gto: { OpenLJ: { '22': 0.7, '33': 0.74, '44': 1 } },
}
