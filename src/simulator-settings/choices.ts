/*
 * Describes the simulator's settings as data: each choice names its info topic, lists its options,
 * reads the current value from the setup and writes a new one back. Nothing is stored here. Values
 * come from `setup.chosen()` and changes go through the setup's methods, so one set of constants
 * serves whatever setup is passed in.
 */
import type { StackDepth } from '../core/range-families'
import type { PlayerCount } from '../core/seats'
import { labelled, type Option } from '../platform/options'
import { OPENING_SIZES, type OpeningSize } from '../ranges/range-choice'
import type { RngMode } from '../ranges/roll'
import {
  rngOptions,
  type gameTypeOptions,
  tableSizeOptions,
  type SimulatorMode,
  type SimulatorTrainingMode,
} from '../training/simulator-options'
import type { GameMode } from '../training/trainer'
import type { InfoTopic } from './info-texts'
import type { SimulatorSetup } from './setup'
import type { Gameplan } from './simulator-choice'

/** A setting that is one choice from a few. */
export interface Choice {
  /**
   * Has to be a key of `INFO`, so a choice without an info text doesn't compile.
   */
  topic: InfoTopic
  /**
   * Some lists depend on the setup, such as the stacks, so a list kept from an earlier call may
   * offer values that no longer fit.
   */
  options(setup: SimulatorSetup): readonly Option<string | number>[]
  value(setup: SimulatorSetup): string | number
  /** Takes the value of one of the options. */
  choose(setup: SimulatorSetup, value: never): void
  /**
   * Defined just where a choice has a condition; a missing `shown` must not be read as false.
   */
  shown?(setup: SimulatorSetup): boolean
}

export const MODE: Choice = {
  topic: 'mode',
  // Without `allowPlayMode` the spread adds nothing and Practice is the single option.
  options: ({ allowPlayMode }) => [
    { value: 'practice', label: 'Practice' },
    ...(allowPlayMode ? [{ value: 'play', label: 'Play' }] : []),
  ],
  value: setup => setup.chosen().mode,
  // `choose` declares its value as `never`, which lets each choice narrow it to its own type. In
  // return the compiler can't check a caller's value, so it has to come from the options of the
  // same choice.
  choose: (setup, mode: GameMode) => setup.setMode(mode),
}

/** What is played. */
export const GAME: readonly Choice[] = [
  {
    topic: 'focusArea',
    options: () => [
      { value: 'full-hand', label: 'Full hand' },
      { value: 'preflop', label: 'Preflop' },
      { value: 'flop', label: 'Flop' },
      { value: 'postflop', label: 'Postflop' },
    ],
    value: setup => setup.chosen().trainingMode,
    // Mode, focus area and table size have setters of their own, while the other settings pass a
    // partial choice to `choose`. Calling `choose` here as well would bypass the setter.
    choose: (setup, trainingMode: SimulatorTrainingMode) => setup.setTrainingMode(trainingMode),
  },
  {
    topic: 'gameType',
    options: () => [
      { value: 'cash', label: 'Cash' },
      { value: 'mtt', label: 'MTT' },
    ],
    value: setup => setup.chosen().gameType,
    choose: (setup, gameType: (typeof gameTypeOptions)[number]) => setup.choose({ gameType }),
  },
  {
    topic: 'players',
    options: () => labelled(tableSizeOptions),
    value: setup => setup.chosen().tableSize,
    choose: (setup, players: PlayerCount) => setup.setTableSize(players),
  },
  {
    topic: 'rangeType',
    options: setup => labelled(setup.preflopGameplanOptions),
    value: setup => setup.chosen().preflopGameplan,
    choose: (setup, preflopGameplan: Gameplan) => setup.choose({ preflopGameplan }),
  },
  {
    topic: 'stack',
    options: setup => labelled(setup.stackOptions),
    value: setup => setup.chosen().stackSize,
    choose: (setup, stackSize: StackDepth) => setup.choose({ stackSize }),
  },
  {
    topic: 'openingSize',
    options: () => labelled(OPENING_SIZES),
    value: setup => setup.chosen().openingSize,
    choose: (setup, openingSize: OpeningSize) => setup.choose({ openingSize }),
    shown: setup => setup.hasOpeningSizes,
  },
]

/** How it is trained. */
export const TRAINING: readonly Choice[] = [
  {
    topic: 'trainerMode',
    options: () => [
      { value: 'simulated-play', label: 'Simulated Play' },
      { value: 'assess-strength', label: 'Assess Strength' },
    ],
    value: setup => setup.chosen().simulatorMode,
    choose: (setup, simulatorMode: SimulatorMode) => setup.choose({ simulatorMode }),
    shown: setup => setup.isStandalonePostflop,
  },
  {
    topic: 'rng',
    options: () => labelled(rngOptions),
    value: setup => setup.chosen().rng,
    choose: (setup, rng: RngMode) => setup.choose({ rng }),
    shown: setup => setup.showRngSetting,
  },
]
