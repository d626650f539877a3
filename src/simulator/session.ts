import type { Decision } from '../hands/decision'
import type { Hand } from '../hands/hand'

/** The first answer to a decision. Later ones don't count. */
export interface GradedAnswer {
  decision: Decision
  correct: boolean
}

export interface PlayedHand {
  hand: Hand
  answers: GradedAnswer[]
}

const percent = (share: number): number => Math.round(100 * share)

/** The hands played since the start or the last "Play again". Every figure is counted from them. */
export class Session {
  readonly startTime = Date.now()
  readonly hands: PlayedHand[] = []

  /** Whether the answer to the hand's open decision counts: only the first one does. */
  recordPracticeDecision(hand: Hand, correct: boolean): boolean {
    const decision = hand.decisions[hand.decisions.length - 1]
    const last = this.hands.at(-1)
    if (last?.hand.number !== hand.number) {
      this.hands.push({ hand, answers: [{ decision, correct }] })
      return true
    }
    if (last.answers.some(answer => answer.decision === decision)) return false
    last.hand = hand
    last.answers.push({ decision, correct })
    return true
  }

  get practiceHandsPlayed(): number {
    return this.hands.length
  }

  private get answers(): GradedAnswer[] {
    return this.hands.flatMap(hand => hand.answers)
  }

  get practiceDecisions(): number {
    return this.answers.length
  }

  get totalCorrectAnswers(): number {
    return this.answers.filter(answer => answer.correct).length
  }

  get mistakeCount(): number {
    return this.practiceDecisions - this.totalCorrectAnswers
  }

  /** In whole percent; 100 before the first decision. */
  get practiceAccuracy(): number {
    return this.practiceDecisions === 0 ? 100 : percent(this.totalCorrectAnswers / this.practiceDecisions)
  }

  /** "2 preflop mistakes, 1 postflop mistake". */
  get practiceMistakeBreakdown(): string {
    const mistakes = this.answers.filter(answer => !answer.correct)
    const preflop = mistakes.filter(({ decision }) => decision.street === 'preflop').length
    return [[preflop, 'preflop'] as const, [mistakes.length - preflop, 'postflop'] as const]
      .filter(([count]) => count > 0)
      .map(([count, kind]) => `${count} ${kind} mistake${count === 1 ? '' : 's'}`)
      .join(', ')
  }

  get shouldCelebrateSessionSummary(): boolean {
    const { practiceAccuracy: accuracy, practiceHandsPlayed: hands } = this
    return (accuracy === 100 && hands >= 10) || (accuracy >= 95 && hands >= 100)
  }
}
