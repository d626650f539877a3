import type { RangeFamilyName } from '../core/range-families'
import { trainedFamily } from '../ranges/trained-family'
import { rollFor, simulatorSettings, stackDepth } from '../training/simulator-options'

/** Ranges, and what goes by them. */
export const playedBy = (range: RangeFamilyName) => ({ range, stackSize: stackDepth(range), rng: rollFor(range) })

/** The table by the settings as they stand, and what is trained there. */
export const storedTable = () => ({
  ...playedBy(trainedFamily.read()),
  players: simulatorSettings.players.read(),
  trainingMode: simulatorSettings.trainingMode.read(),
  endOnFlop: simulatorSettings.endOnFlop.read(),
  gameType: simulatorSettings.gameType.read(),
  simulatorMode: simulatorSettings.simulatorMode.read(),
  action: simulatorSettings.action.read(),
  yourPositions: simulatorSettings.yourPositions.read(),
  opponentPositions: simulatorSettings.opponentPositions.read(),
})

export type Table = ReturnType<typeof storedTable>
