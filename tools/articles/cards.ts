import { cardPicture } from '../../src/core/cards'

const SUITS: Readonly<Record<string, string>> = { s: 'spades', h: 'hearts', d: 'diamonds', c: 'clubs' }
const RANKS = ['', 'Ace', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'Jack', 'Queen', 'King']

/** "h13", or "(h13)" for a card that doesn't count. */
function picture(text: string): string {
  const [, open, card, suit, rank, close] = /^(\(?)(([shdc])([1-9]|1[0-3]))(\)?)$/.exec(text) ?? []
  if (!card || Boolean(open) !== Boolean(close)) throw new Error(`"${text}" is no card`)
  const idle = open ? ' class="idle"' : ''
  return `<img${idle} src="../${cardPicture(card)}" alt="${RANKS[Number(rank)]} of ${SUITS[suit]}" width="44" height="62">`
}

/** "s13 d11 / h11 d8 c3": a hand and, after the slash, the board. */
export function drawCards(what: string, caption: string): string {
  const names = what.match(/[shdc]\d+/g) ?? []
  if (new Set(names).size < names.length) throw new Error(`A card lies twice in ${what}`)
  const groups = what.split(' / ').map(group => `<span>${group.split(' ').map(picture).join('')}</span>`)
  const figcaption = caption && `<figcaption>${caption}</figcaption>`
  return `<figure class="cards"><div>${groups.join('')}</div>${figcaption}</figure>\n`
}
