import { simulatorSettings, type SimulatorTrainingMode } from '../training/simulator-options'
import { SIMULATOR_TRACKS } from '../training/simulator-tracks'
import { THIRD_MISTAKE } from '../training/standing'
import type { GameSettings } from '../training/trainer'

const FLASH = 800
/** Before the flop a right answer stays green while the others answer. */
const LONG_FLASH = 60_000
/** In seconds. Whoever needs longer was away. */
const LONGEST_GAME = 3000

/** The simulator as a timed game. `asksPreflop` tells about the question on the table. */
export function gameSettings(trainingMode: SimulatorTrainingMode, asksPreflop: () => boolean): GameSettings {
  const mode = simulatorSettings.mode.read()
  return {
    ...SIMULATOR_TRACKS[trainingMode],
    tour: 'none',
    mode: { read: () => mode },
    untilChosen: 'practice',
    firstTick: 'later',
    warnAt: 30,
    resumesClock: true,
    timesWholeLevel: true,
    longestGame: LONGEST_GAME,
    get rightFlash() {
      return asksPreflop() ? LONG_FLASH : FLASH
    },
    wrongFlash: FLASH,
    levelSound: 'fanfare',
    get thirdMistake() {
      return asksPreflop() ? THIRD_MISTAKE.made : THIRD_MISTAKE.madeInFigures
    },
  }
}
