import { TOLERANCE, type PreflopAnswer, type PreflopSpotDecision } from './preflop-decision'

/** Whether a roll decides between the actions of a mixed hand, and which rolls are for the raise. */
export type RngMode = 'Off' | 'Low' | 'High'

/** The roll that decides between the actions of a mixed hand, and what it makes right. */
export interface Roll {
  mode: RngMode
  /** 0 to 100. */
  number: number
  raiseOk: boolean
  callOk: boolean
  /** The last roll that still raises, and the last that still calls. */
  raiseNeeded: number
  callNeeded: number
}

/** "Low" gives the lowest rolls to the raise and the next to the call; "High" counts from the top. */
export function calculateRngCorrectActions(raise: number, call: number, mode: RngMode, number: number): Roll {
  if (mode === 'Off') return { mode, number, raiseOk: true, callOk: true, raiseNeeded: 0, callNeeded: 0 }
  const distance = mode === 'Low' ? number : 100 - number
  const last = (share: number) => Math.floor(100 * (share + TOLERANCE))
  const needed = (share: number) => (mode === 'Low' ? last(share) : 100 - last(share))
  const raiseOk = raise > 0 && distance <= last(raise)
  return {
    mode,
    number,
    raiseOk,
    callOk: !raiseOk && call > 0 && distance <= last(raise + call),
    raiseNeeded: needed(raise),
    callNeeded: needed(raise + call),
  }
}

export function isActionCorrectWithRng(decision: PreflopSpotDecision, roll: Roll, answer: PreflopAnswer): boolean {
  if (!decision.correctActions.includes(answer)) return false
  if (roll.mode === 'Off') return true
  return { Raise: roll.raiseOk, Call: roll.callOk, Fold: !roll.raiseOk && !roll.callOk }[answer]
}

/** What the roll wanted of a hand that mixes its actions. Empty where the hand has only one. */
export function getMixingMistakeExplanation(decision: PreflopSpotDecision, roll: Roll, answer: PreflopAnswer): string {
  if (roll.mode === 'Off' || decision.correctActions.length < 2) return ''
  const { number, raiseOk, callOk, raiseNeeded, callNeeded } = roll
  const orBetter = roll.mode === 'Low' ? 'or lower' : 'or higher'
  const isMixing = decision.correctActions.includes(answer)
  const rolled = `${isMixing ? 'Mixing mistake, you' : 'You'} rolled ${number}`
  if (isMixing && answer === 'Raise') return `${rolled} but needed ${raiseNeeded} ${orBetter} to raise.`
  if (raiseOk) return `${rolled} and should have raised (needed ${raiseNeeded} ${orBetter} to raise).`
  const between = `between ${callNeeded} and ${raiseNeeded} to call`
  if (isMixing && answer === 'Call') return `${rolled} but needed ${between}.`
  return callOk ? `${rolled} and should have called (needed ${between}).` : `${rolled} and should have folded.`
}
