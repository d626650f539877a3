import type { CardId } from '../core/cards'
import { shuffled } from '../core/chance'
import { firstRange, withSomeScenario, type SideRange } from './side-range'

export const SIDES = ['hero', 'villain'] as const
export type SideName = (typeof SIDES)[number]

/** The places for cards, in the order in which they fill. */
export const SLOTS = [
  'heroCard1',
  'heroCard2',
  'villainCard1',
  'villainCard2',
  'boardCard1',
  'boardCard2',
  'boardCard3',
  'boardCard4',
  'boardCard5',
] as const
export type Slot = (typeof SLOTS)[number]

export const HANDS: Readonly<Record<SideName, readonly Slot[]>> = {
  hero: SLOTS.slice(0, 2),
  villain: SLOTS.slice(2, 4),
}
export const BOARD: readonly Slot[] = SLOTS.slice(4)

const RANKS = Array.from({ length: 13 }, (_, index) => index + 1)

const inAllSuits = (ranks: readonly number[]): CardId[] =>
  ['s', 'h', 'd', 'c'].flatMap(suit => ranks.map(rank => suit + rank))

/** Suit by suit, each from the ace up. */
export const DECK: readonly CardId[] = inAllSuits(RANKS)
/** As it lies there to pick from: each suit from the ace down. */
export const PICKER: readonly CardId[] = inAllSuits([1, ...RANKS.slice(1).reverse()])

export type Cards = Readonly<Partial<Record<Slot, CardId>>>

/** A range stands in for the two cards of its side, and is kept while the side shows cards. */
export interface Side {
  readonly isRange: boolean
  readonly range: SideRange
}

/** What the player has laid out. Every change gives a new one; what it doesn't touch stays the same object. */
export interface Situation extends Readonly<Record<SideName, Side>> {
  readonly cards: Cards
  /** What the next tap changes: the place that takes the picked card, or the range of a side. */
  readonly active: Slot | SideName
}

export function firstSituation(): Situation {
  const side: Side = { isRange: false, range: firstRange() }
  return { cards: {}, hero: side, villain: side, active: 'boardCard1' }
}

/** Whether the same cards and ranges lie there. What is active doesn't matter. */
export const isSameTable = (one: Situation, other: Situation): boolean =>
  one.cards === other.cards && one.hero === other.hero && one.villain === other.villain

/** The side whose range is edited, if it is one. */
export const editedSide = ({ active }: Situation): SideName | undefined =>
  active === 'hero' || active === 'villain' ? active : undefined

export const cardsIn = ({ cards }: Situation, slots: readonly Slot[]): CardId[] =>
  slots.flatMap(slot => cards[slot] ?? [])

export const usedCards = (situation: Situation): ReadonlySet<CardId> => new Set(cardsIn(situation, SLOTS))

function emptied(cards: Cards, slots: readonly Slot[]): Cards {
  if (!slots.some(slot => cards[slot])) return cards
  return Object.fromEntries(Object.entries(cards).filter(([slot]) => !slots.includes(slot as Slot)))
}

/** The places after a hand's are the other hand's and the board's, and then all over again. A range has none. */
function slotAfter({ hero, villain }: Situation, slot: Slot): Slot {
  const hidden = [...(hero.isRange ? HANDS.hero : []), ...(villain.isRange ? HANDS.villain : [])]
  const slots = SLOTS.filter(other => !hidden.includes(other))
  return slots[(slots.indexOf(slot) + 1) % slots.length]
}

export function pickCard(situation: Situation, card: CardId): Situation {
  const { cards, active } = situation
  if (active === 'hero' || active === 'villain' || usedCards(situation).has(card)) return situation
  return { ...situation, cards: { ...cards, [active]: card }, active: slotAfter(situation, active) }
}

/** A tap on a place makes it the active one. The next tap empties it. */
export function setActiveCard(situation: Situation, slot: Slot): Situation {
  if (situation.active !== slot) return { ...situation, active: slot }
  return { ...situation, cards: emptied(situation.cards, [slot]) }
}

/** Ranges stay. */
export const clearAll = (situation: Situation): Situation => ({ ...situation, cards: {}, active: 'boardCard1' })

/** Three random cards in place of the whole board. */
export function dealFlop(situation: Situation): Situation {
  const hands = emptied(situation.cards, BOARD)
  const used = Object.values(hands)
  const [boardCard1, boardCard2, boardCard3] = shuffled(DECK.filter(card => !used.includes(card)))
  return { ...situation, cards: { ...hands, boardCard1, boardCard2, boardCard3 }, active: 'boardCard4' }
}

/** Gives a side as a range, to be edited. */
export function showRange(situation: Situation, name: SideName): Situation {
  const { isRange, range: shown } = situation[name]
  const range = withSomeScenario(shown)
  const side = isRange && range === shown ? situation[name] : { isRange: true, range }
  return { ...situation, cards: emptied(situation.cards, HANDS[name]), [name]: side, active: name }
}

/** Gives the side whose range is edited as cards again; without one, the board is next. */
export function showCards(situation: Situation): Situation {
  const name = editedSide(situation)
  if (!name) return { ...situation, active: 'boardCard1' }
  return { ...situation, [name]: { ...situation[name], isRange: false }, active: HANDS[name][0] }
}

export function changeRange(situation: Situation, name: SideName, change: (range: SideRange) => SideRange): Situation {
  const range = change(situation[name].range)
  return range === situation[name].range ? situation : { ...situation, [name]: { ...situation[name], range } }
}
