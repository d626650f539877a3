import type { AlertOptions } from '@ionic/core'
import { cardName, cardPicture, type CardId } from '../core/cards'
import { escapeText } from '../platform/markup'
import { convertActionToString } from '../strategy/action-helpers'
import type { GeneralScenario } from '../strategy/action-sequence'
import type { ActionButton, PostflopQuestion } from './decision'

export const SITUATIONS: Readonly<Record<GeneralScenario, string>> = {
  'IP facing check': 'In Position, facing a check',
  'IP facing bet/raise': 'In Position, facing a bet',
  'OOP first to act': 'Out of Position, first to act',
  'OOP facing bet/raise': 'Out of Position, facing a bet',
  'OOP facing check': 'OOP facing check',
}

/** "BET 33%" as "Bet 33%". */
export const formatActionDisplay = (label: string): string =>
  label.toLowerCase().replace(/(^|\W)[a-z]/g, start => start.toUpperCase())

/** What the gameplan looked at. */
export const factsOf = ({
  situation,
  boardTexture,
  handType,
  betCount,
}: PostflopQuestion): [name: string, fact: string][] => [
  ['The scenario is:', SITUATIONS[situation]],
  ['The board is:', boardTexture],
  ['Your hand type is:', handType],
  ['Bets in pot postflop:', String(betCount)],
]

/** Alerts drop the text of a picture, so the name of a card stands unseen beside it. */
const smallCard = (card: CardId) => `<img src="${cardPicture(card)}" /><span>${cardName(card)} </span>`

/** What the gameplan would have done after the flop, and in which spot. The hand shows where the alert covers it. */
export function mistakeAlert(
  heroHand: readonly CardId[],
  decision: PostflopQuestion,
  { label }: ActionButton,
  showGameplan: () => void,
): AlertOptions {
  const answer = escapeText(formatActionDisplay(label))
  const hand = `<span class="covered-hand"> with ${heroHand.map(smallCard).join('')}</span>`
  const rows = factsOf(decision).map(([name, fact]) => `<div><dt>${name}</dt><dd>${escapeText(fact)}</dd></div>`)
  return {
    cssClass: ['alertStyle', 'mistake-alert'],
    message: `<p>You answered ${answer}${hand}.</p>
      <p><strong>The answer in Gameplan is ${escapeText(convertActionToString(decision.action))}.</strong></p>
      <dl>${rows.join('')}</dl>
      <p>${escapeText(decision.reason)}</p>`,
    buttons: [{ text: 'SHOW GAMEPLAN', handler: showGameplan }, { text: 'OK' }],
  }
}
