import { Levels } from '../src/services/levels'
import type { GameSurroundings } from '../src/training/timed-game'
import type { GameMode } from '../src/training/trainer'

/** An app around a timed game: its alerts wait for the test, and the log tells what was heard, seen and stored. */
export function createSurroundings() {
  const log: string[] = []
  let closeExplanation: (ending: 'closed' | 'aside') => void = () => undefined
  let chooseMode: (mode?: GameMode) => void = () => undefined
  const surroundings: GameSurroundings = {
    levels: new Levels(),
    scoreService: {
      totalSecondsPlayed: 0,
      monthName: 'March',
      startLevel: () => log.push('startLevel'),
      stopLevel: () => log.push('stopLevel'),
      saveScore: async (name, score) => {
        log.push(`saved ${name} ${score}`)
        return name !== 'anonymous'
      },
    },
    alerts: {
      askMode: () => new Promise(resolve => (chooseMode = resolve)),
      explain: message => {
        log.push(message)
        return new Promise(resolve => (closeExplanation = resolve))
      },
      close: () => undefined,
    },
    watchHiScores: () => () => log.push('leaderboard ended'),
    playSound: name => log.push(name),
    fireConfetti: () => log.push('confetti'),
    showHighscorePopup: () => log.push('notice'),
    askForReview: () => log.push('review'),
  }
  return {
    log,
    surroundings,
    async choose(mode?: GameMode) {
      chooseMode(mode)
      await new Promise(process.nextTick)
    },
    async closeAlert(ending: 'closed' | 'aside' = 'closed') {
      closeExplanation(ending)
      await new Promise(process.nextTick)
    },
  }
}
