import { PlayerAction, PlayerRole } from '../../core/actions'
import { ALL_CARDS, convertCardsToCalcCompatible, type CardId } from '../../core/cards'
import { getRandomIntInclusive, shuffled } from '../../core/chance'
import { compareHands, evaluateHand } from '../../core/made-hands'
import type { SeatName } from '../../core/seats'
import type { ActionSequence } from '../../strategy/action-sequence'
import { BIG_BLIND, dollars, percentOf, SMALL_BLIND, type Cents } from './amounts'
import { calculateStreetPotSize, processPostflopActions } from './postflop'
import { completePreflopActionsForExport, playPreflop, SEATS, type PlayedPreflop } from './preflop'

/** A hand at a table of six, as far as it is told. */
export interface HandHistoryData {
  actionSequence: ActionSequence
  heroHand: readonly CardId[]
  /** Where it isn't known, two cards that nobody else has are shown. */
  villainHand?: readonly CardId[]
  /** The board of the streets that were reached. */
  boardCards: readonly CardId[]
  heroPosition: SeatName
  villainPosition: SeatName
  /** In big blinds. */
  stackSize: number
}

const STREETS = [
  { street: 'flop', name: 'Flop', before: 0, cards: 3 },
  { street: 'turn', name: 'Turn', before: 3, cards: 4 },
  { street: 'river', name: 'River', before: 4, cards: 5 },
] as const

const OTHER_PLAYERS = ['Mike', 'Alice', 'Bob', 'Charlie', 'Eve']

const SEAT_TITLES: Readonly<Partial<Record<SeatName, string>>> = {
  BTN: ' (button)',
  SB: ' (small blind)',
  BB: ' (big blind)',
}

const RAKE_PERCENT = 4.5

type Names = Readonly<Record<string, string>>

const show = (cards: readonly CardId[]): string => `[${cards.map(convertCardsToCalcCompatible).join(' ')}]`

/** "2024/05/17 14:03:09" */
const timeIn = (timeZone: string, time: Date): string =>
  new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' })
    .format(time)
    .replaceAll('-', '/')

const generateHandId = (time: Date): number =>
  255_000_000_000 + (time.getTime() % 1_000_000_000) + getRandomIntInclusive(0, 9999)

/** What follows the betting before the flop, and what each seat is said to have got out of it. */
interface Ending {
  lines: readonly string[]
  pot: Cents
  rake: Cents
  outcomes: Readonly<Partial<Record<SeatName, string>>>
}

/** The hand as text, in the format that other poker tools read. Its stacks and bets follow from the actions' names. */
export function convertToHandHistory(hand: HandHistoryData): string {
  const { actionSequence, heroPosition, heroHand, boardCards, stackSize } = hand
  const others = SEATS.filter(seat => seat !== heroPosition)
  const names = Object.fromEntries(SEATS.map(seat => [seat, OTHER_PLAYERS[others.indexOf(seat)] ?? 'Hero']))
  const preflop = playPreflop(completePreflopActionsForExport(actionSequence.preflop), names)
  const left = SEATS.filter(seat => !preflop.folded.has(seat))
  const ending = left.length === 1 ? walkOver(left[0], preflop, names) : playStreets(hand, preflop.pot, names)

  const time = new Date()
  const blinds = `${dollars(SMALL_BLIND)}/${dollars(BIG_BLIND)}`
  const times = `${timeIn('Europe/Stockholm', time)} CET [${timeIn('America/New_York', time)} ET]`
  const foldOf = (seat: SeatName) => {
    if (!preflop.folded.has(seat)) return ''
    return preflop.paid[seat] > 0 ? ' folded before Flop' : " folded before Flop (didn't bet)"
  }
  const lines = [
    `PokerStars Zoom Hand #${generateHandId(time)}:  Hold'em No Limit (${blinds}) - ${times}`,
    `Table 'Aludra' 6-max Seat #${SEATS.indexOf('BTN') + 1} is the button`,
    ...SEATS.map((seat, index) => `Seat ${index + 1}: ${names[seat]} (${dollars(stackSize * BIG_BLIND)} in chips)`),
    `${names['SB']}: posts small blind ${dollars(SMALL_BLIND)}`,
    `${names['BB']}: posts big blind ${dollars(BIG_BLIND)}`,
    '*** HOLE CARDS ***',
    `Dealt to Hero ${show(heroHand)}`,
    ...preflop.lines,
    ...ending.lines,
    '*** SUMMARY ***',
    `Total pot ${dollars(ending.pot)} | Rake ${dollars(ending.rake)}`,
    ...(boardCards.length > 0 ? [`Board ${show(boardCards)}`] : []),
    ...SEATS.map((seat, index) => {
      const title = SEAT_TITLES[seat] ?? ''
      return `Seat ${index + 1}: ${names[seat]}${title}${ending.outcomes[seat] ?? foldOf(seat)}`
    }),
  ]
  return lines.map(line => `${line}\n`).join('')
}

function walkOver(winner: SeatName, { pot, paid }: PlayedPreflop, names: Names): Ending {
  const called = Math.max(...SEATS.filter(seat => seat !== winner).map(seat => paid[seat]))
  const uncalled = Math.max(paid[winner] - called, 0)
  const won = pot - uncalled
  const lines = [`${names[winner]} collected ${dollars(won)} from pot`]
  if (uncalled > 0) lines.unshift(`Uncalled bet (${dollars(uncalled)}) returned to ${names[winner]}`)
  return { lines, pot: won, rake: 0, outcomes: { [winner]: ` collected (${dollars(won)})` } }
}

function playStreets(hand: HandHistoryData, preflopPot: Cents, names: Names): Ending {
  const { actionSequence, boardCards, heroPosition, villainPosition } = hand
  const seats = { [PlayerRole.Hero]: heroPosition, [PlayerRole.Villain]: villainPosition }
  const players = { [PlayerRole.Hero]: names[heroPosition], [PlayerRole.Villain]: names[villainPosition] }
  const lines: string[] = []
  let pot = preflopPot
  for (const { street, name, before, cards } of STREETS) {
    if (boardCards.length < cards) break
    const actions = actionSequence[street]
    const board = [boardCards.slice(0, before), boardCards.slice(before, cards)].filter(part => part.length > 0)
    lines.push(`*** ${name.toUpperCase()} *** ${board.map(show).join(' ')}`)
    lines.push(...processPostflopActions(actions, players, pot))
    pot = calculateStreetPotSize(actions, pot)
    const fold = actions.find(({ action }) => action === PlayerAction.Fold)
    if (fold) return { ...ended(lines, pot), outcomes: { [seats[fold.actor]]: ` folded on the ${name}` } }
  }
  if (boardCards.length < 5 || actionSequence.river.length === 0) return ended(lines, pot)
  const shown = showDown(hand, pot)
  lines.push('*** SHOW DOWN ***', ...shown.map(({ seat, cards }) => `${names[seat]}: shows ${show(cards)}`))
  const outcomes: Record<string, string> = {}
  for (const { seat, cards, won } of shown) {
    outcomes[seat] = ` showed ${show(cards)}`
    if (won === 0) continue
    lines.push(`${names[seat]} collected ${dollars(won)} from pot`)
    outcomes[seat] += ` and won (${dollars(won)})`
  }
  return { ...ended(lines, pot), outcomes }
}

const ended = (lines: readonly string[], pot: Cents): Ending => ({
  lines,
  pot,
  rake: percentOf(pot, RAKE_PERCENT),
  outcomes: {},
})

/** The better hand takes the pot; equal ones share it. */
function showDown({ heroHand, villainHand, boardCards, heroPosition, villainPosition }: HandHistoryData, pot: Cents) {
  const unseen = ALL_CARDS.filter(card => ![...heroHand, ...boardCards].includes(card))
  const other = villainHand ?? shuffled(unseen).slice(0, 2)
  const difference = compareHands(evaluateHand(...boardCards, ...heroHand), evaluateHand(...boardCards, ...other))
  const won = difference === 0 ? Math.ceil(pot / 2) : difference > 0 ? pot : 0
  return [
    { seat: heroPosition, cards: heroHand, won },
    { seat: villainPosition, cards: other, won: pot - won },
  ]
}
