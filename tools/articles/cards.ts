import { ALL_CARDS, cardName, cardPicture } from '../../src/core/cards'

/** "h13", or "(h13)" for a card that doesn't count. */
function picture(text: string): string {
  const [, open, card, close] = /^(\(?)(\w+)(\)?)$/.exec(text) ?? []
  if (!ALL_CARDS.includes(card) || Boolean(open) !== Boolean(close)) throw new Error(`"${text}" is no card`)
  const idle = open ? ' class="idle"' : ''
  return `<img${idle} src="../${cardPicture(card)}" alt="${cardName(card)}" width="44" height="62">`
}

/** "s13 d11 / h11 d8 c3": a hand and, after the slash, the board. */
export function drawCards(what: string, caption: string): string {
  const names = what.match(/[shdc]\d+/g) ?? []
  if (new Set(names).size < names.length) throw new Error(`A card lies twice in ${what}`)
  const groups = what.split(' / ').map(group => `<span>${group.split(' ').map(picture).join('')}</span>`)
  const figcaption = caption && `<figcaption>${caption}</figcaption>`
  return `<figure class="cards"><div>${groups.join('')}</div>${figcaption}</figure>\n`
}
