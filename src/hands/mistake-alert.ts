import type { AlertOptions } from '@ionic/core'
import { cardName, cardPicture, type CardId } from '../core/cards'
import { escapeText } from '../platform/markup'
import { WRONG_ANSWER } from '../training/game-alerts'
import type { ActionButton, PostflopQuestion } from './decision'
import { factsOf, formatActionDisplay } from './decision-texts'

/** Alerts drop the text of a picture, so the name of a card stands unseen beside it. */
const smallCard = (card: CardId) => `<img src="${cardPicture(card)}" /><span class="unseen">${cardName(card)} </span>`

/** What trainers say in words of their own. */
export interface MistakeWords {
  rightAnswer: string
  showGameplan: string
}

/** What the gameplan would have done after the flop, and in which spot. The hand shows where the alert covers it. */
export function mistakeAlert(
  heroHand: readonly CardId[],
  decision: PostflopQuestion,
  { label }: ActionButton,
  words: MistakeWords,
  showGameplan: () => void,
): AlertOptions {
  const answer = escapeText(formatActionDisplay(label))
  const hand = `<span class="covered-hand"> with ${heroHand.map(smallCard).join('')}</span>`
  const rows = factsOf(decision).map(([name, fact]) => `<div><dt>${name}</dt><dd>${escapeText(fact)}</dd></div>`)
  return {
    cssClass: ['alertStyle', 'mistake-alert'],
    htmlAttributes: WRONG_ANSWER,
    message: `<p>You answered ${answer}${hand}.</p>
      <p><strong>The answer in Gameplan is ${escapeText(words.rightAnswer)}.</strong></p>
      <dl>${rows.join('')}</dl>
      <p>${escapeText(decision.reason)}</p>`,
    buttons: [{ text: words.showGameplan, handler: showGameplan }, { text: 'OK' }],
  }
}
