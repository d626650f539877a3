import { findFamily, sizesOfFamily, type RangeFamilyName } from '../core/range-families'
import type { Setup } from '../hands/hand'
import { deviceStorage } from '../platform/device-storage'
import { tableOfFamily } from '../ranges/range-tables'
import type { AnalyticsService } from '../services/analytics.service'
import { simulatorSettings } from '../training/simulator-options'
import type { GameSurroundings } from '../training/timed-game'
import type { GameSettings } from '../training/trainer'

/** Judging a hand's strength, or playing it by the gameplan. */
export type PostflopMode = 'equity' | 'gameplan'

export const POSTFLOP_ARTICLE = '/postflop/'

/** What both ways to train use of the app. */
export interface PostflopSurroundings extends GameSurroundings {
  analytics: Pick<AnalyticsService, 'logEvent' | 'setCurrentScreen'>
  openArticle(path: string): void
}

/** By the range table that the family has for hands without raises left to learn. Others play with the cash one. */
const FAMILIES: Readonly<Record<string, RangeFamilyName>> = {
  cash_100_kvx: 'Cash - 100 bb Pro',
  cash_100: 'Cash - 100 bb Pro',
  cash_100_pro: 'Cash - 100 bb Pro',
  mtt_100: 'MTT - 100 bb KVX',
}
const EVENTS: Readonly<Record<RangeFamilyName, string>> = {
  'Cash - 100 bb Pro': 'postflopWithCash_100Ranges',
  'MTT - 100 bb KVX': 'postflopWithMTT_100Ranges',
}
const ENDINGS: Readonly<Record<PostflopMode, string>> = { equity: '_Equity', gameplan: '_Gameplan' }

export interface PostflopRanges {
  range: RangeFamilyName
  /** Reported when a game by these ranges starts. Nothing for a family that is played by another one's. */
  event(mode: PostflopMode): string | undefined
}

/** The ranges that hands after the flop are dealt from. */
export function postflopRanges(chosen: RangeFamilyName): PostflopRanges {
  const own = FAMILIES[findFamily(chosen)?.table ?? '']
  const range = own ?? 'Cash - 100 bb Pro'
  return { range, event: mode => own && EVENTS[own] + ENDINGS[mode] }
}

/** A device's first game is played; later ones are practised unless the player has chosen to play. */
export function postflopGameSettings(): GameSettings {
  const isFirst = deviceStorage.get('genericTourShown') !== 'yes'
  return {
    game: 'handreading',
    leaderboard: 'Postflop',
    mode: { read: () => (isFirst || simulatorSettings.mode.read() === 'play' ? 'play' : 'practice') },
    untilChosen: 'practice',
    rightFlash: 800,
    thirdMistake: 'You made three mistakes.',
  }
}

/** A hand that is played from the flop on, by six-handed ranges and without an ante. */
export const postflopSetup = (range: RangeFamilyName, number: number, endOnFlop = false): Setup => ({
  number,
  players: 6,
  trainingMode: 'postflop',
  range,
  rangeTable: tableOfFamily(range)!,
  sizes: { ...sizesOfFamily(range), anteSize: 0 },
  stackSize: 100,
  rng: 'Off',
  streetOrder: endOnFlop ? ['preflop', 'flop'] : ['preflop', 'flop', 'turn', 'river'],
})
