import { getSupportedPostflopFilterScenarios } from '../core/postflop-draw'
import {
  RANGE_TYPES,
  STACK_DEPTHS,
  type GameType,
  type RangeFamilyName,
  type RangeType,
  type StackDepth,
} from '../core/range-families'
import type { PlayerCount, SeatName } from '../core/seats'
import { categoryMenu } from '../core/spot-categories'
import { deviceStorage } from '../platform/device-storage'
import { choice, setting, textSetting } from '../platform/setting'
import { OPENING_SIZES, rangeTypesOf, type OpeningSize } from '../ranges/range-choice'
import type { RngMode } from '../ranges/roll'
import { trainedFamily } from '../ranges/trained-family'
import { speedSetting } from '../training/animation-speed'
import {
  simulatorSettings as stored,
  type gameTypeOptions,
  type SimulatorMode,
  type SimulatorTrainingMode,
} from '../training/simulator-options'
import type { GameMode } from '../training/trainer'
import { filterProfile, isStandalonePostflopMode } from './filter-profiles'
import type { FilterState, Offer } from './filters'

/** A type of the built-in ranges, or the player's own. */
export type Gameplan = RangeType | 'Custom'
const GAMEPLANS: readonly Gameplan[] = [...RANGE_TYPES, 'Custom']

/** Older choices play the nearest that there is. */
const OLDER_GAMEPLANS: Readonly<Record<string, () => Gameplan>> = {
  strong: () => 'Pro',
  exploit: () => (stored.gameType.read() === 'mtt' ? 'KVX' : 'Simple'),
}
const gameplanSetting = setting<Gameplan>(
  'simulatorPreflopGameplan',
  'KVX',
  text => OLDER_GAMEPLANS[text]?.() ?? GAMEPLANS.find(type => type.toLowerCase() === text),
  type => type.toLowerCase(),
)
export const lastCustomRange = textSetting('simulatorLastCustomRange')
const openingSizeSetting = choice('simulatorOpeningSize', OPENING_SIZES, '2.5bb')

/** What the player has chosen for the simulator. */
export interface SimulatorChoice {
  mode: GameMode
  gameType: (typeof gameTypeOptions)[number]
  trainingMode: SimulatorTrainingMode
  simulatorMode: SimulatorMode
  tableSize: PlayerCount
  preflopGameplan: Gameplan
  /** The collection chosen last, which the player may not have any more. */
  customRange: RangeFamilyName
  stackSize: StackDepth
  openingSize: OpeningSize
  pokerSpeed: number
  rng: RngMode
  filters: FilterState
}

export const readChoice = (): SimulatorChoice => ({
  mode: stored.mode.read(),
  gameType: stored.gameType.read() ?? 'cash',
  trainingMode: stored.trainingMode.read(),
  simulatorMode: stored.simulatorMode.read(),
  tableSize: stored.players.read(),
  preflopGameplan: gameplanSetting.read(),
  customRange: lastCustomRange.read(),
  stackSize: stored.stackSize.read(),
  openingSize: openingSizeSetting.read(),
  pokerSpeed: speedSetting.read(),
  rng: stored.rng.read(),
  filters: {
    yourPositions: stored.yourPositions.read(),
    opponentPositions: stored.opponentPositions.read(),
    actionSelection: stored.action.read(),
  },
})

/** Stores the choice, and the ranges that it means, where the simulator reads them. */
export function storeChoice(chosen: SimulatorChoice, range: RangeFamilyName): void {
  const { trainingMode, filters } = chosen
  trainedFamily.write(range)
  stored.players.write(chosen.tableSize)
  stored.rng.write(chosen.rng)
  stored.mode.write(chosen.mode)
  stored.gameType.write(chosen.gameType)
  stored.trainingMode.write(trainingMode)
  stored.simulatorMode.write(chosen.simulatorMode)
  stored.stackSize.write(chosen.stackSize)
  stored.yourPositions.write(filters.yourPositions)
  stored.opponentPositions.write(filters.opponentPositions)
  stored.action.write(filters.actionSelection)
  stored.endOnFlop.write(trainingMode === 'flop')
  // "exploit" stays stored until another is chosen.
  const isExploit = deviceStorage.get(gameplanSetting.key) === 'exploit'
  if (!isExploit || gameplanSetting.read() !== chosen.preflopGameplan) gameplanSetting.write(chosen.preflopGameplan)
  openingSizeSetting.write(chosen.openingSize)
  speedSetting.write(chosen.pokerSpeed)
  filterProfile(trainingMode).write(filters)
}

export const formatOf = ({ gameType }: SimulatorChoice): GameType => (gameType === 'cash' ? 'Cash' : 'MTT')

/** Short stacks are played in tournaments, and before the flop only. */
export const stacksOf = ({ gameType, trainingMode }: SimulatorChoice): readonly StackDepth[] =>
  gameType === 'mtt' && trainingMode === 'preflop' ? [...STACK_DEPTHS].reverse() : [100]

export const gameplansOf = (chosen: SimulatorChoice): readonly Gameplan[] => [
  ...rangeTypesOf(formatOf(chosen)),
  'Custom',
]

/** The spots that filters can choose from. */
export const offerOf = ({ tableSize, stackSize, trainingMode }: SimulatorChoice): Offer => ({
  players: tableSize,
  categories: (seat?: SeatName) => categoryMenu(stackSize, tableSize, seat ?? 'Any'),
  postflopSpots: isStandalonePostflopMode(trainingMode) ? getSupportedPostflopFilterScenarios() : undefined,
})
