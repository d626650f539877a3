import { PlayerAction } from '../../core/actions'
import { convertCardsToCalcCompatible, type CardId } from '../../core/cards'
import { roundChips } from '../../core/preflop-sizes'
import { seatsOfTable, type SeatName } from '../../core/seats'
import type { ActionSequence, Street } from '../../strategy/action-sequence'
import { calculateSeatStates, highestBet, type SeatStates } from '../../table/chips'
import type { SeatAction } from '../../table/street'
import { BOARD_CARDS, seatsOf, streetOf, type Hand } from '../hand'
import { STREET_NAMES } from '../narration'
import { playOut } from './play-out'
import { settle, type Settlement } from './settle'

const SEATS = seatsOfTable(6)
const OTHER_PLAYERS = ['Mike', 'Alice', 'Bob', 'Charlie', 'Eve']

/** By seat. */
type Names = Readonly<Record<string, string>>

const SEAT_TITLES: Readonly<Partial<Record<SeatName, string>>> = {
  BTN: ' (button)',
  SB: ' (small blind)',
  BB: ' (big blind)',
}

/** The big blind is $0.10. */
const dollars = (bigBlinds: number): string => `$${(bigBlinds / 10).toFixed(2)}`

const show = (cards: readonly CardId[]): string => `[${cards.map(convertCardsToCalcCompatible).join(' ')}]`

const showHand = ({ heroPosition, heroHand, villainHand }: Hand, seat: SeatName): string =>
  show(seat === heroPosition ? heroHand : villainHand)

/** "2024/05/17 14:03:09" */
const timeIn = (timeZone: string, time: Date): string =>
  new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' })
    .format(time)
    .replaceAll('-', '/')

/** Other tools skip a hand whose number they know, so it follows the clock. */
export const generateHandId = (): number => 255_000_000_000 + (Date.now() % 1_000_000_000)

/** `seats` are as the player found them. */
function actionToText({ position, action, to = 0 }: SeatAction, seats: SeatStates): string {
  if (action === PlayerAction.Fold) return 'folds'
  const { streetBet, stack } = seats[position]
  const bet = highestBet(seats)
  const paid = roundChips(to - streetBet)
  if (paid === 0) return 'checks'
  const allIn = paid === stack ? ' and is all-in' : ''
  if (to <= bet) return `calls ${dollars(paid)}${allIn}`
  if (bet === 0) return `bets ${dollars(to)}${allIn}`
  return `raises ${dollars(to - bet)} to ${dollars(to)}${allIn}`
}

function streetHeader(street: Street, boardCards: readonly CardId[]): string {
  const count = BOARD_CARDS[street]
  const known = street === 'flop' ? 0 : count - 1
  const board = [boardCards.slice(0, known), boardCards.slice(known, count)].filter(cards => cards.length > 0)
  return `*** ${STREET_NAMES[street].toUpperCase()} *** ${board.map(show).join(' ')}`
}

/** Every action on a line of its own. */
function storyOf({ streets, boardCards, stackSize }: Hand, names: Names): string[] {
  return streets.flatMap(({ street, actions }, index) => {
    const lines = actions.map((action, turn) => {
      const before = [...streets.slice(0, index), { street, actions: actions.slice(0, turn) }]
      return `${names[action.position]}: ${actionToText(action, calculateSeatStates(before, stackSize))}`
    })
    return street === 'preflop' ? lines : [streetHeader(street, boardCards), ...lines]
  })
}

/** How the chips come back to the players. */
function endingOf(hand: Hand, { uncalled, collected }: Settlement, names: Names): string[] {
  const collects = Array.from(collected, ([seat, won]) => `${names[seat]} collected ${dollars(won)} from pot`)
  if (hand.ending === 'fold') {
    const [winner] = collected.keys()
    return [`Uncalled bet (${dollars(uncalled)}) returned to ${names[winner]}`, ...collects]
  }
  const shows = [hand.heroPosition, hand.villainPosition].map(seat => `${names[seat]}: shows ${showHand(hand, seat)}`)
  return ['*** SHOW DOWN ***', ...shows, ...collects]
}

function outcomeOf(hand: Hand, seat: SeatName, won?: number): string {
  const folded = hand.streets.find(({ actions }) =>
    actions.some(({ position, action }) => position === seat && action === PlayerAction.Fold),
  )
  if (folded?.street === 'preflop') {
    return seatsOf(hand)[seat].total > 0 ? 'folded before Flop' : "folded before Flop (didn't bet)"
  }
  if (folded) return `folded on the ${STREET_NAMES[folded.street]}`
  if (hand.ending === 'fold') return `collected (${dollars(won!)})`
  const showed = `showed ${showHand(hand, seat)}`
  return won === undefined ? showed : `${showed} and won (${dollars(won)})`
}

function summaryOf(hand: Hand, { total, rake, collected }: Settlement, names: Names): string[] {
  const board = hand.boardCards.slice(0, BOARD_CARDS[streetOf(hand).street])
  return [
    '*** SUMMARY ***',
    `Total pot ${dollars(total)} | Rake ${dollars(rake)}`,
    ...(board.length > 0 ? [`Board ${show(board)}`] : []),
    ...SEATS.map((seat, index) => {
      const title = SEAT_TITLES[seat] ?? ''
      return `Seat ${index + 1}: ${names[seat]}${title} ${outcomeOf(hand, seat, collected.get(seat))}`
    }),
  ]
}

/** The hand as text, in the format that other poker tools read. What isn't known of it is played out. */
export function convertToHandHistory(hand: Hand, known: ActionSequence, number = generateHandId()): string {
  const played = playOut(hand, known)
  const settlement = settle(played)
  const others = SEATS.filter(seat => seat !== hand.heroPosition)
  const names = Object.fromEntries(SEATS.map(seat => [seat, OTHER_PLAYERS[others.indexOf(seat)] ?? 'Hero']))
  const time = new Date()
  const times = `${timeIn('Europe/Stockholm', time)} CET [${timeIn('America/New_York', time)} ET]`
  const lines = [
    `PokerStars Zoom Hand #${number}:  Hold'em No Limit ($0.05/$0.10) - ${times}`,
    "Table 'Aludra' 6-max Seat #4 is the button",
    ...SEATS.map((seat, index) => `Seat ${index + 1}: ${names[seat]} (${dollars(hand.stackSize)} in chips)`),
    `${names['SB']}: posts small blind $0.05`,
    `${names['BB']}: posts big blind $0.10`,
    '*** HOLE CARDS ***',
    `Dealt to Hero ${show(hand.heroHand)}`,
    ...storyOf(played, names),
    ...endingOf(played, settlement, names),
    ...summaryOf(played, settlement, names),
  ]
  return lines.map(line => `${line}\n`).join('')
}
