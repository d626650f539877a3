import type { AlertOptions } from '@ionic/core'
import { escapeText } from '../platform/markup'
import { convertActionToString } from '../strategy/action-helpers'
import type { GeneralScenario } from '../strategy/action-sequence'
import type { ActionButton, PostflopQuestion } from './decision'

const SITUATIONS: Readonly<Record<GeneralScenario, string>> = {
  'IP facing check': 'In Position, facing a check',
  'IP facing bet/raise': 'In Position, facing a bet',
  'OOP first to act': 'Out of Position, first to act',
  'OOP facing bet/raise': 'Out of Position, facing a bet',
  'OOP facing check': 'OOP facing check',
}

/** "BET 33%" as "Bet 33%". */
const formatActionDisplay = (label: string): string =>
  label.toLowerCase().replace(/(^|\W)[a-z]/g, start => start.toUpperCase())

/** What the gameplan would have done after the flop, and in which spot. */
export function mistakeAlert(
  decision: PostflopQuestion,
  { label }: ActionButton,
  showGameplan: () => void,
): AlertOptions {
  const facts = [
    ['The scenario is:', SITUATIONS[decision.situation]],
    ['The board is:', decision.boardTexture],
    ['Your hand type is:', decision.handType],
    ['Bets in pot postflop:', String(decision.betCount)],
  ]
  const rows = facts.map(([name, fact]) => `<div><dt>${name}</dt><dd>${escapeText(fact)}</dd></div>`)
  return {
    cssClass: ['alertStyle', 'mistake-alert'],
    message: `<p>You answered ${escapeText(formatActionDisplay(label))}.</p>
      <p><strong>The answer in Gameplan is ${escapeText(convertActionToString(decision.action))}.</strong></p>
      <dl>${rows.join('')}</dl>
      <p>${escapeText(decision.reason)}</p>`,
    buttons: [{ text: 'SHOW GAMEPLAN', handler: showGameplan }, { text: 'OK' }],
  }
}
