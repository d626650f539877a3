import { HAND_LISTS, type RangeFamilyName } from '../core/range-families'
import type { Adjustment } from './adjustment-toasts'
import { isSameFilterState, keepOffered, NO_FILTERS } from './filters'
import { formatOf, gameplansOf, offerOf, stacksOf, type SimulatorChoice } from './simulator-choice'

interface Correction {
  change: Partial<SimulatorChoice>
  /** Some go without saying. */
  told?: Adjustment
}

/**
 * Looks whether the settings fit each other, and answers what has to change. `asked` is what the player has just chosen:
 * that stays, if anything can.
 */
type Rule = (
  chosen: SimulatorChoice,
  asked: Partial<SimulatorChoice>,
  rangeOf: (chosen: SimulatorChoice) => RangeFamilyName,
) => Correction | undefined

const canBeJudged = (range: RangeFamilyName): boolean => Object.values<RangeFamilyName>(HAND_LISTS).includes(range)

const judgesCashByPro: Rule = ({ simulatorMode }, asked) =>
  simulatorMode === 'assess-strength' && asked.gameType === 'cash' ? { change: { preflopGameplan: 'Pro' } } : undefined

/** Who asks for other ranges than hands can be judged by wants to play them. */
const playsOtherRanges: Rule = (chosen, asked, rangeOf) => {
  const fits = chosen.simulatorMode !== 'assess-strength' || canBeJudged(rangeOf(chosen))
  if (!asked.preflopGameplan || fits) return undefined
  return {
    change: { simulatorMode: 'simulated-play' },
    told: {
      header: 'Trainer Mode Changed',
      message: 'Assess Strength only supports Cash - 100 bb Pro and MTT - 100 bb. Switched to Simulated Play.',
    },
  }
}

const hasStackOfGame: Rule = chosen => {
  const { stackSize: old, trainingMode } = chosen
  const stacks = stacksOf(chosen)
  if (stacks.includes(old)) return undefined
  const [stackSize] = stacks
  const focus = trainingMode[0].toUpperCase() + trainingMode.slice(1)
  return {
    change: { stackSize },
    told: {
      header: `Stack Size Changed to ${stackSize} bb`,
      message:
        trainingMode === 'preflop'
          ? `${old} bb stacks are not available for ${formatOf(chosen)} games.`
          : `${focus} training only supports ${stackSize} bb stacks.`,
    },
  }
}

const hasGameplanOfGame: Rule = chosen => {
  const { preflopGameplan: old } = chosen
  if (gameplansOf(chosen).includes(old)) return undefined
  return {
    change: { preflopGameplan: 'KVX' },
    told: {
      header: 'Preflop Strategy Changed',
      message: `${old} gameplan is only available for Cash games. We've switched you to KVX strategy.`,
    },
  }
}

/** Hands are judged on a table, on streets and by ranges of their own. What has to change for it is told at once. */
const judgesWhereItCan: Rule = (chosen, _asked, rangeOf) => {
  const { simulatorMode, tableSize, trainingMode, gameType } = chosen
  if (simulatorMode !== 'assess-strength') return undefined
  const range = rangeOf(chosen)
  const fits = canBeJudged(range)
  const change: Partial<SimulatorChoice> = {
    tableSize: 6,
    trainingMode: 'postflop',
    ...(!fits && { preflopGameplan: gameType === 'mtt' ? 'KVX' : 'Pro', stackSize: 100 }),
  }
  const changed = [
    tableSize === 6 ? [] : `table size from ${tableSize}-max to 6-max`,
    trainingMode === 'postflop' ? [] : `training mode from ${trainingMode} to postflop`,
    fits ? [] : `range from ${range} to ${rangeOf({ ...chosen, ...change })}`,
  ].flat()
  if (changed.length === 0) return undefined
  return {
    change,
    told: {
      header: 'Settings Changed',
      message:
        'Assess Strength only supports 6-max tables in Postflop mode with Cash - 100 bb Pro or MTT - 100 bb KVX ranges. ' +
        `Changed ${changed.join(', ')}.`,
    },
  }
}

const filtersWhatIsOffered: Rule = chosen => ({ change: { filters: keepOffered(offerOf(chosen), chosen.filters) } })

export const allowsPlay = ({ filters }: SimulatorChoice): boolean => isSameFilterState(filters, NO_FILTERS)

const practisesWithFilters: Rule = chosen => {
  if (chosen.mode !== 'play' || allowsPlay(chosen)) return undefined
  return {
    change: { mode: 'practice' },
    told: {
      header: 'Mode Changed to Practice',
      message: "Play mode is not available when using preflop filters. We've switched you to Practice mode.",
    },
  }
}

/** Each takes over what the one before has left. */
const RULES: readonly Rule[] = [
  judgesCashByPro,
  playsOtherRanges,
  hasStackOfGame,
  hasGameplanOfGame,
  judgesWhereItCan,
  filtersWhatIsOffered,
  practisesWithFilters,
]

/** The settings with what the player asks for, and all others in keeping with it. */
export function correct(
  before: SimulatorChoice,
  asked: Partial<SimulatorChoice>,
  rangeOf: (chosen: SimulatorChoice) => RangeFamilyName,
): { chosen: SimulatorChoice; adjustments: Adjustment[] } {
  let chosen = { ...before, ...asked }
  const adjustments: Adjustment[] = []
  for (const rule of RULES) {
    const { change, told } = rule(chosen, asked, rangeOf) ?? {}
    chosen = { ...chosen, ...change }
    if (told) adjustments.push(told)
  }
  return { chosen, adjustments }
}
