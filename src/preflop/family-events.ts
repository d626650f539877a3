import { findFamily, type RangeFamilyName } from '../core/range-families'
import type { RngMode } from '../ranges/roll'

/** Reported when a game by one of these families starts. The others have no event of their own. */
const FAMILY_EVENTS: Readonly<Record<RangeFamilyName, string>> = {
  'Cash - 100 bb KVX': 'preflopWithCash_100_KVX_Ranges',
  'Cash - 100 bb Simple': 'preflopWithCash_100Ranges',
  'Cash - 100 bb Pro': 'preflopWithCash_100_PRO_Ranges',
  'Cash - 100 bb GTO': 'preflopWithCash_100_GTO_Ranges',
  'MTT - 100 bb KVX': 'preflopWithMTT_100Ranges',
  'MTT - 100 bb GTO': 'preflopWithMTT_100_GTO_Ranges',
  'MTT - 20 bb KVX': 'preflopWithMTT_20Ranges',
  'MTT - 20 bb GTO': 'preflopWithMTT_20_GTO_Ranges',
  'MTT - 10 bb KVX': 'preflopWithMTT_10Ranges',
  'MTT - 10 bb GTO': 'preflopWithMTT_10_GTO_Ranges',
}

/** What the start of a game tells of the ranges it is played by, in order. */
export function familyEvents(range: RangeFamilyName, rng: RngMode): string[] {
  const isBuiltIn = findFamily(range) !== undefined
  const rolled = isBuiltIn ? 'preflopWithRNGBuiltInRange' : 'preflopWithWithRNGUserRange'
  const own = FAMILY_EVENTS[range]
  return [
    ...(rng === 'Off' ? [] : [rolled]),
    ...(own ? [own] : []),
    isBuiltIn ? 'preflopWithBuiltInRanges' : 'preflopWithUserRanges',
  ]
}
