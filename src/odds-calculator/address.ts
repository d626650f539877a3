import type { CardId } from '../core/cards'
import { withAction, withFamily, withScenario } from './side-range'
import {
  BOARD,
  cardsIn,
  changeRange,
  DECK,
  editedSide,
  HANDS,
  showRange,
  SIDES,
  type Cards,
  type SideName,
  type Situation,
  type Slot,
} from './situation'

/** The parameters of a link. A missing one is left out. */
export type Query = Readonly<Record<string, string>>

const encodeCards = (cards: readonly CardId[]): string => cards.join()

function queryOfSide(situation: Situation, name: SideName): Query {
  const { isRange, range } = situation[name]
  if (isRange) {
    return {
      [`${name}Mode`]: 'range',
      [`${name}Pack`]: range.family,
      [`${name}Action`]: range.action,
      [`${name}Scenario`]: range.scenario,
    }
  }
  const cards = cardsIn(situation, HANDS[name])
  return cards.length > 0 ? { [`${name}Mode`]: 'cards', [name]: encodeCards(cards) } : {}
}

/** Everything that a link needs to open the same cards and ranges. Changes made to a range by hand stay here. */
export function addressOf(situation: Situation): Query {
  const board = cardsIn(situation, BOARD)
  return {
    ...queryOfSide(situation, 'hero'),
    ...queryOfSide(situation, 'villain'),
    ...(board.length > 0 && { board: encodeCards(board) }),
  }
}

const PARAMETERS = [
  'board',
  ...SIDES.flatMap(name => [name, ...['Mode', 'Pack', 'Action', 'Scenario'].map(part => name + part)]),
]

/** Lays out what a link names. An address without any of the parameters changes nothing. */
export function applyQueryParams(situation: Situation, parameter: (name: string) => string): Situation {
  if (!PARAMETERS.some(parameter)) return situation

  const isRange = (name: SideName) =>
    parameter(`${name}Mode`).toLowerCase() === 'range' ||
    ['Pack', 'Action', 'Scenario'].some(part => parameter(name + part))

  let cards: Cards = {}
  /** Only real cards count, and each of them once. */
  const fill = (slots: readonly Slot[], text: string) => {
    const entries = new Set(text.split(',').map(entry => entry.trim()))
    const free = [...entries].filter(card => DECK.includes(card) && !Object.values(cards).includes(card))
    cards = { ...cards, ...Object.fromEntries(slots.slice(0, free.length).map((slot, place) => [slot, free[place]])) }
  }
  fill(BOARD, parameter('board'))
  for (const name of SIDES) if (!isRange(name)) fill(HANDS[name], parameter(name))

  const active = editedSide(situation) ? 'boardCard1' : situation.active
  // The hero comes last: of two ranges his is the one to edit.
  return [...SIDES].reverse().reduce(
    (laidOut: Situation, name) => {
      if (!isRange(name)) return { ...laidOut, [name]: { ...laidOut[name], isRange: false } }
      return changeRange(showRange(laidOut, name), name, shown => {
        const ofFamily = parameter(`${name}Pack`) ? withFamily(shown, parameter(`${name}Pack`)) : shown
        const ofAction = withAction(ofFamily, parameter(`${name}Action`))
        const scenario = parameter(`${name}Scenario`)
        return scenario ? withScenario(ofAction, scenario) : ofAction
      })
    },
    { ...situation, cards, active },
  )
}
