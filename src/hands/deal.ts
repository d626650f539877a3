import { PlayerAction } from '../core/actions'
import type { CardId } from '../core/cards'
import type { CardsService } from '../core/cards.service'
import { pickOne, pickWeightedActionIndex } from '../core/chance'
import { parseLine, rangeAfter, type LineAction } from '../core/postflop-lines'
import { seatsOfTable, TablePosition, type PlayerCount, type SeatName } from '../core/seats'
import { opponentSeats } from '../core/spot-categories'
import { getstartingHandsPreflop, parseSpot, type PreflopScenarioKey, type PreflopSpot } from '../core/spots'
import { rangeEntries, type RangeEntry, type RangeKey, type StartingHandKey } from '../core/starting-hands'
import type { Street } from '../strategy/action-sequence'
import { determinePreflopRaiseToAmount } from '../table/chips'
import { walkPreflop } from '../table/preflop-walk'
import type { SeatAction } from '../table/street'
import type { SimulatorTrainingMode } from '../training/simulator-options'
import { playOn } from './betting'
import { roleOf, type Hand } from './hand'
import type { Rules } from './rules'

/** What is settled before the cards are dealt. */
export interface Setup {
  number: number
  players: PlayerCount
  trainingMode: SimulatorTrainingMode
  stackSize: number
  streetOrder: readonly Street[]
}

/** The two players, and how they got to where the hand starts. Everybody else folds. */
interface Story {
  scenarioText: string
  hero: SeatName
  villain: SeatName
  line: readonly LineAction[]
  /** The line ends with the hero's decision before the flop, and not on the flop. */
  asksPreflop?: boolean
}

type HoleCards = readonly CardId[]

const rangeOf = ({ rangeService }: Rules, key: RangeKey | undefined): RangeEntry[] =>
  rangeEntries((key === 'WideRange' ? rangeService.heightRange1 : key && rangeService.selectedPreflopRange[key]) || {})

/** Two cards of a range, each combo as likely as its hand is heavy. */
function drawWeightedHandFromRange(cardsService: CardsService, range: readonly RangeEntry[]): HoleCards | null {
  const combos = range.flatMap(entry =>
    entry.cards.filter(combo => cardsService.cardsNotDealt(combo)).map(combo => ({ ...entry, cards: [combo] })),
  )
  const weights = combos.map(({ weight }) => weight)
  const drawn = combos[pickWeightedActionIndex(weights)]
  return drawn ? cardsService.dealCardsFromRange([drawn]) : null
}

function dealCards(cardsService: CardsService, count: number): CardId[] {
  return Array.from({ length: count }, () => cardsService.dealCard())
}

function openDeck(cardsService: CardsService): void {
  cardsService.cardsDealt = 0
  cardsService.shuffleDeck()
}

/** Deals the board, plays the story, and goes on to the hero's first decision. */
function begin(rules: Rules, setup: Setup, story: Story, heroHand: HoleCards, villainHand: HoleCards): Hand {
  const { cardsService, preflopSizingService } = rules
  const boardCards = dealCards(cardsService, 5)
  const hand: Hand = {
    ...setup,
    scenarioText: story.scenarioText,
    heroPosition: TablePosition[story.hero],
    villainPosition: TablePosition[story.villain],
    heroHand,
    villainHand,
    boardCards,
    deck: cardsService.deck.slice(cardsService.cardsDealt),
    anteSize: preflopSizingService.getAnteSize(),
    streets: [],
    decisions: [],
  }
  const steps = walkPreflop({
    players: setup.players,
    taken: story.line,
    hero: story.asksPreflop ? story.hero : undefined,
    sizeOf: determinePreflopRaiseToAmount(preflopSizingService),
    stack: setup.stackSize,
  })
  const actions = steps.map(({ seat, action, chips }): SeatAction => {
    const position = TablePosition[seat]
    const raise = chips === setup.stackSize ? PlayerAction.AllIn : PlayerAction.Raise3x
    return {
      actor: roleOf(hand, position),
      position,
      action: action === 'Raise' ? raise : PlayerAction[action],
      ...(chips !== undefined && { to: chips }),
    }
  })
  return playOn(rules, { ...hand, streets: [{ street: 'preflop', actions }] })
}

/** The raises before the hero's decision, taken in turns. */
function raisesBefore({ bets, hero, opponent = hero }: PreflopSpot): LineAction[] {
  return Array.from({ length: bets - 1 }, (_, index) => {
    const byHero = (bets - index) % 2 === 1
    return { actor: byHero ? 'u' : 'o', action: 'Raise', seat: byHero ? hero : opponent }
  })
}

/** A hand that starts with a decision before the flop. */
export function generateFullHandScenario(
  rules: Rules,
  setup: Setup,
  scenarioText: PreflopScenarioKey,
  forcedHand?: StartingHandKey,
): Hand {
  const { cardsService } = rules
  const spot = parseSpot(scenarioText)!
  const { hero, opponent } = spot
  const seats = seatsOfTable(setup.players)
  const line = raisesBefore(spot)
  const villain = opponent ?? seats[seats.indexOf(hero) + 1]

  openDeck(cardsService)
  const heroRange = rangeOf(rules, getstartingHandsPreflop(scenarioText))
  const heroHand =
    cardsService.dealCardsFromRange(heroRange.filter(({ handType }) => handType === forcedHand)) ??
    cardsService.dealCardsFromRange(heroRange) ??
    dealCards(cardsService, 2)
  const villainRange = rangeOf(rules, rangeAfter(line, 'o'))
  const villainHand = drawWeightedHandFromRange(cardsService, villainRange) ?? dealCards(cardsService, 2)
  return begin(rules, setup, { scenarioText, hero, villain, line, asksPreflop: true }, heroHand, villainHand)
}

/** Short stacks can be all in before the flop comes. There is nothing to ask then. */
const ifAsked = (hand: Hand): Hand | undefined => (hand.decisions.length > 0 ? hand : undefined)

/** A hand that starts on the flop, after one of the heads-up lines that lead there. */
export function generateScenario(rules: Rules, setup: Setup, scenarioText: string): Hand | undefined {
  const { cardsService } = rules
  const line = parseLine(scenarioText)!
  const seatOf = (player: LineAction['actor']) => line.find(({ actor }) => actor === player)!.seat
  openDeck(cardsService)
  const draw = (player: LineAction['actor']) =>
    cardsService.dealCardsFromRange(rangeOf(rules, rangeAfter(line, player))) ?? dealCards(cardsService, 2)
  const [heroHand, villainHand] = [draw('u'), draw('o')]
  const story: Story = { scenarioText, hero: seatOf('u'), villain: seatOf('o'), line }
  return ifAsked(begin(rules, setup, story, heroHand, villainHand))
}

/**
 * A hand that starts on the flop and came there from a spot that the player has chosen. Nothing when the ranges let
 * nobody go on to the flop from it.
 */
export function generatePostflopScenarioFromPreflopScenario(
  rules: Rules,
  setup: Setup,
  scenarioText: PreflopScenarioKey,
  requestedVillain?: SeatName,
): Hand | undefined {
  const { cardsService } = rules
  const spot = parseSpot(scenarioText)!
  const { bets, hero, opponent } = spot
  if (bets === 5) return undefined
  const callers = opponentSeats(1, hero, setup.players).filter(
    seat => rangeOf(rules, `Call${seat}vs${hero}`).length > 0 && [seat, undefined].includes(requestedVillain),
  )
  const villain = opponent ?? pickOne(callers)
  if (!villain) return undefined
  const line: LineAction[] = opponent
    ? [...raisesBefore(spot), { actor: 'u', action: 'Call', seat: hero }]
    : [
        { actor: 'u', action: 'Raise', seat: hero },
        { actor: 'o', action: 'Call', seat: villain },
      ]
  openDeck(cardsService)
  const heroHand = cardsService.dealCardsFromRange(rangeOf(rules, rangeAfter(line, 'u')))
  const villainHand = drawWeightedHandFromRange(cardsService, rangeOf(rules, rangeAfter(line, 'o')))
  if (!heroHand || !villainHand) return undefined
  return ifAsked(begin(rules, setup, { scenarioText, hero, villain, line }, heroHand, villainHand))
}

/** What a new visitor gets first: two aces, nobody before him, and after him only the big blind. */
export function loadFirstWebUserHand(rules: Rules, setup: Setup): Hand {
  const { cardsService } = rules
  openDeck(cardsService)
  const heroHand = ['s1', 'h1']
  heroHand.forEach(card => cardsService.markCardDealt(card))
  const story: Story = { scenarioText: 'OpenLJ', hero: 'LJ', villain: 'BB', line: [], asksPreflop: true }
  return begin(rules, setup, story, heroHand, dealCards(cardsService, 2))
}
