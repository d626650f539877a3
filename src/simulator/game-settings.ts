import { simulatorSettings, type SimulatorTrainingMode } from '../training/simulator-options'
import { SIMULATOR_TRACKS } from '../training/simulator-tracks'
import type { GameSettings } from '../training/trainer'

const FLASH = 800
/** Before the flop a right answer stays green while the others answer. */
const LONG_FLASH = 60_000

/** The simulator as a timed game. `asksPreflop` tells about the question on the table. */
export function gameSettings(trainingMode: SimulatorTrainingMode, asksPreflop: () => boolean): GameSettings {
  return {
    ...SIMULATOR_TRACKS[trainingMode],
    tour: 'none',
    mode: { read: () => simulatorSettings.mode.read() ?? 'practice' },
    untilChosen: 'practice',
    firstTick: 'later',
    warnAt: 30,
    resumesClock: true,
    timesWholeLevel: true,
    get rightFlash() {
      return asksPreflop() ? LONG_FLASH : FLASH
    },
    wrongFlash: FLASH,
    levelSound: 'fanfare',
    get thirdMistake() {
      return asksPreflop() ? 'You made three mistakes.' : 'You made 3 mistakes.'
    },
  }
}
