import { Levels } from '../../src/services/levels'
import { PlayerSession, type Player } from '../../src/services/player-session'
import { Reports } from '../../src/services/reports'
import { UserDocuments } from '../../src/services/user-document'
import type { GameSurroundings } from '../../src/training/game-surroundings'
import type { GameMode } from '../../src/training/trainer'
import { createService } from './service'

/** A key that is pressed while nothing in particular has the focus. */
export const keyPress = (key: string) => ({ key, repeat: false, target: null, preventDefault: () => undefined })

/** An app around a timed game: its alerts wait for the test, and the log tells what was heard, seen and stored. */
export function createSurroundings(player: Player | null = null) {
  /** Of the account, nothing arrives. */
  const session = { player, onChange: () => undefined, run: async () => undefined }
  const log: string[] = []
  let closeExplanation: (ending: 'closed' | 'aside') => void = () => undefined
  let chooseMode: (mode?: GameMode) => void = () => undefined
  const surroundings: GameSurroundings = {
    session,
    levels: createService(
      Levels,
      { provide: PlayerSession, useValue: session },
      { provide: UserDocuments, useValue: {} },
      { provide: Reports, useValue: {} },
    ),
    scoreService: {
      monthName: 'March',
      saveScore: async (user, score) => {
        log.push(`saved ${user?.displayName ?? 'anonymous'} ${score}`)
        return user !== null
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
    whenPainted: goOn => goOn(),
    whenCardsShow: goOn => goOn(),
    showHighscorePopup: () => log.push('notice'),
    closeHighscorePopup: () => undefined,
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
