import type { AlertOptions } from '@ionic/core'
import { cardName, cardPicture, type CardId } from '../core/cards'
import { escapeText } from '../platform/markup'
import { convertActionToString } from '../strategy/action-helpers'
import type { ActionButton, PostflopQuestion } from './decision'
import { factsOf, formatActionDisplay } from './decision-texts'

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
