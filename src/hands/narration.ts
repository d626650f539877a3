import { PlayerAction, PlayerRole } from '../core/actions'
import { isBetAction } from '../strategy/action-helpers'
import type { Street } from '../strategy/action-sequence'
import { uncalledBet } from '../table/chips'
import { showChips } from '../table/poker-table'
import type { SeatAction, StreetRecord } from '../table/street'
import { BOARD_CARDS, potSize, raisesIn, seatsOf, type Hand } from './hand'
import { isOver, seenStreets, type Moment } from './script'
import { showdownOf } from './showdown'

export const STREET_NAMES: Readonly<Record<Street, string>> = {
  preflop: 'Preflop',
  flop: 'Flop',
  turn: 'Turn',
  river: 'River',
}

const PHRASES: Partial<Record<PlayerAction, string>> = {
  [PlayerAction.Fold]: 'folded',
  [PlayerAction.Call]: 'called',
  [PlayerAction.Check]: 'checked',
  [PlayerAction.AllIn]: 'went all-in',
}

/** The raises after the open have names of their own. */
const RERAISES = ['3-bet', '4-bet', '5-bet']

const isHero = ({ actor }: SeatAction): boolean => actor === PlayerRole.Hero

/** How the two players came to the flop: "CO raised.", "You 3-bet in BTN.", "CO called." */
export function buildPreflopInfo({ preflopInfo, streets, heroPosition, villainPosition }: Hand): readonly string[] {
  if (preflopInfo) return preflopInfo
  const byThem = streets[0].actions.filter(({ position }) => position === heroPosition || position === villainPosition)
  const raises = raisesIn(byThem)
  return byThem.map(entry => {
    const phrase = PHRASES[entry.action] ?? RERAISES[raises.indexOf(entry) - 1] ?? 'raised'
    return isHero(entry) ? `You ${phrase} in ${entry.position}.` : `${entry.position} ${phrase}.`
  })
}

/** "You bet flop.", "BTN called flop." What is done twice is told once. */
export function describeStreet({ street, actions }: StreetRecord): string[] {
  const sentences = actions.map(entry => {
    const phrase = PHRASES[entry.action] ?? (isBetAction(entry.action) ? 'bet' : 'raised')
    return `${isHero(entry) ? 'You' : entry.position} ${phrase} ${street}.`
  })
  return [...new Set(sentences)]
}

/** What came before the street on the table. It stands from the street's last card to the hero's first answer. */
export function streetInfoLines(hand: Hand, moment: Moment): string[] {
  const [current, before] = seenStreets(hand, moment).reverse()
  if (!before || moment.result || moment.cards < BOARD_CARDS[moment.street]) return []
  if (current.actions.some(isHero)) return []
  const isFirst = before.street === 'preflop'
  const story = isFirst ? buildPreflopInfo(hand) : describeStreet(before)
  // Where the hand begins on the flop, the villain's first action belongs to how it begins.
  const beginsHere = isFirst && hand.decisions[0]?.street === 'flop'
  return beginsHere || hand.tellsOpenings ? [...story, ...describeStreet(current)] : [...story]
}

export function showdownInfoLines(hand: Hand, { result }: Moment): string[] {
  if (!result) return []
  const [hero, villain] = [hand.heroPosition, hand.villainPosition]
  const { heroHand, villainHand, winner } = showdownOf(hand)
  const outcome = { hero: `Winner: ${hero}`, villain: `Winner: ${villain}`, split: 'Result: Split Pot' }[winner]
  return [`${villain}: ${villainHand}`, `${hero}: ${heroHand}`, outcome]
}

/** How a hand ended in which nobody had to show. */
export function foldInfoLines(hand: Hand, moment: Moment): string[] {
  if (hand.ending !== 'fold' || !isOver(hand, moment)) return []
  const { heroPosition, villainPosition } = hand
  const seats = seatsOf(hand)
  const won = showChips(potSize(hand) - uncalledBet(seats))
  const beforeFlop = moment.street === 'preflop'
  if (seats[heroPosition].folded) return beforeFlop ? [] : [`You folded. ${villainPosition} wins ${won}.`]
  const isUncontested = beforeFlop && raisesIn(hand.streets[0].actions).length === 1
  return [isUncontested ? 'Everybody folded. You win the blinds.' : `${villainPosition} folded. You win ${won}.`]
}

/** What had happened when the decision with this index came up, a line for each action. */
export function gameplanCompleteScenario(hand: Hand, index: number): string {
  const { street } = hand.decisions[index]
  const answered = hand.decisions.slice(0, index).filter(decision => decision.street === street).length
  const place = hand.streets.findIndex(record => record.street === street)
  const { actions } = hand.streets[place]
  const answer = actions.indexOf(actions.filter(isHero)[answered])
  const current = { street, actions: answer < 0 ? actions : actions.slice(0, answer) }
  const earlier = hand.streets.slice(1, place).flatMap(describeStreet)
  return [...buildPreflopInfo(hand), ...earlier, ...describeStreet(current)].join('\n')
}
