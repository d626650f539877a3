/** A suit letter and the rank 1 to 13, the ace as 1: "h1", "s13". */
export type CardId = string

/** Two cards in one text, each with the ace as 14: "c14d14". */
export type ComboId = string

/** A card from 0 to 51: 13 for each suit in the order h, c, d, s, and within it from the deuce (0) to the ace (12). */
export type CardNumber = number

/** What a place for a card can show: a card, its back, or an empty place. */
export type CardFace = CardId | 'bc' | 'noCard'

export const ALL_CARDS: readonly CardId[] = ['c', 'd', 's', 'h'].flatMap(suit =>
  Array.from({ length: 13 }, (_, index) => suit + (index + 1)),
)

export const cardPicture = (face: string): string => `assets/images/cards/${face}.png`

const SUIT_NAMES: Readonly<Record<string, string>> = { c: 'clubs', d: 'diamonds', h: 'hearts', s: 'spades' }
const RANK_NAMES: Readonly<Record<string, string>> = { 1: 'Ace', 11: 'Jack', 12: 'Queen', 13: 'King' }

/** "Ace of spades"; null for a face that shows no card. */
export function cardName(face: string): string | null {
  const [, suit, rank] = /^([cdhs])(\d+)$/.exec(face) ?? []
  return suit ? `${RANK_NAMES[rank] ?? rank} of ${SUIT_NAMES[suit]}` : null
}

const SUITS = 'hcds'
const RANKS = '23456789TJQKA'

/** The ace may be written 1 or 14. */
export function convertCardFormat(card: CardId): CardNumber {
  return 13 * SUITS.indexOf(card[0]) + ((Number(card.slice(1)) + 11) % 13)
}

/** The ace written 1. */
export const cardOfNumber = (card: CardNumber): CardId =>
  SUITS[Math.floor(card / 13)] + (card % 13 === 12 ? 1 : (card % 13) + 2)

/** A card as "Ah", "Td", "9c". */
export function convertCardsToCalcCompatible(card: CardId): string {
  return RANKS[convertCardFormat(card) % 13] + card[0]
}

/** The number of a card written as "Ah"; -1 for any other text. */
export function parseCard(text: string): CardNumber {
  const rank = RANKS.indexOf(text[0])
  const suit = SUITS.indexOf(text[1])
  return text.length === 2 && rank >= 0 && suit >= 0 ? 13 * suit + rank : -1
}

/** A rank has one digit or two, so the second card starts at the third character or at the fourth. */
const secondCardAt = (combo: ComboId): number => (combo[2] > '9' ? 2 : 3)

export const getFirstCard = (combo: ComboId): string => combo.slice(0, secondCardAt(combo))
export const getSecondCard = (combo: ComboId): string => combo.slice(secondCardAt(combo))

export const convertAcesTo1 = (card: string): string => (/^.14$/.test(card) ? `${card[0]}1` : card)
export const convertAcesTo14 = (card: string): string => (/^.1$/.test(card) ? `${card}4` : card)

/** The two cards of a combo as written; null for a text that isn't two different cards. Only tests call this. */
export function reformatHand(combo: string): [string, string] | null {
  const [, first, second] = /^([cdhs]\d+)([cdhs]\d+)$/.exec(combo) ?? []
  return first && first !== second ? [first, second] : null
}
