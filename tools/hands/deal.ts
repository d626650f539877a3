import { cardOfNumber, type CardNumber } from '../../src/core/cards'
import { gridOfHand, type ClassEquities } from '../../src/core/class-equities'
import { COMBOS, type ComboWeights, type HoleCards } from '../../src/core/combos'
import { continuesOnFlop, continuesWithInScenario } from '../../src/core/draw-filter'
import { combosIn } from '../../src/core/equity'
import {
  getMyRangeHandreadingNew,
  getOpponentRangeHandreadingNew,
  type PostflopScenario,
} from '../../src/core/postflop-lines'
import { equityAgainstRange } from '../../src/core/showdowns'
import { ALL_HANDS, keepCombos, rangeEntries, type HandWeights, type RangeTable } from '../../src/core/starting-hands'
import { inPercent } from '../../src/core/percent'

interface DealtHand {
  hero: HoleCards
  board: readonly CardNumber[]
  /** The hero's, in whole percent: before the flop, on the flop, the turn and the river. */
  equities: readonly number[]
}

/** Numbers from 0 to 1 that follow from a text. */
export function chanceFrom(text: string): () => number {
  let seed = [...text].reduce((hash, letter) => Math.imul(hash ^ letter.charCodeAt(0), 16_777_619), 2_166_136_261)
  return () => {
    seed = (Math.imul(seed, 1_664_525) + 1_013_904_223) >>> 0
    return seed / 2 ** 32
  }
}

/** So near to 50 % nobody can tell who is ahead, and being wrong teaches nothing. */
const TOO_CLOSE = 3
/** So far from 50 % nobody has to think. */
const OBVIOUS = 35

const distance = (equity: number): number => Math.abs(equity - 50)

/** Whether these streets of a hand ask something, all but one at most. Against an empty range there is no equity. */
const isWorthAsking = (equities: readonly number[]): boolean =>
  equities.every(equity => distance(equity) >= TOO_CLOSE) &&
  equities.filter(equity => distance(equity) > OBVIOUS).length <= 1

/**
 * Who is ahead on flop, turn and river, and in how many of ten hands it goes so. Each street has as many hands ahead as
 * behind, so that no answer is the better guess, and in four of ten the board turns the hand around.
 */
const COURSES: Readonly<Record<string, number>> = { '+++': 3, '---': 3, '++-': 1, '--+': 1, '+--': 1, '-++': 1 }
/** How many hands more than its share of those so far a course may have. */
const LEAD = 5

class Courses {
  private taken = 0
  private readonly takenOf = new Map<string, number>()

  /** Whether there is room for one more hand that goes like this. If so, it is counted. */
  take(equities: readonly number[]): boolean {
    const course = equities.map(equity => (equity > 50 ? '+' : '-')).join('')
    const taken = this.takenOf.get(course) ?? 0
    const share = (COURSES[course] ?? 0) / 10
    if (share === 0 || taken >= share * this.taken + LEAD) return false
    this.takenOf.set(course, taken + 1)
    this.taken++
    return true
  }
}

function drawCombo(range: ComboWeights, chance: () => number): HoleCards {
  let rest = chance() * range.reduce((sum, weight) => sum + weight, 0)
  return COMBOS[range.findIndex(weight => weight > 0 && (rest -= weight) <= 0)]
}

function drawBoard(hero: HoleCards, chance: () => number): CardNumber[] {
  const board: CardNumber[] = []
  while (board.length < 5) {
    const card = Math.floor(52 * chance())
    if (!hero.includes(card) && !board.includes(card)) board.push(card)
  }
  return board
}

/** The opponent's range after the flop. */
function goingOn(range: HandWeights, line: PostflopScenario, flop: readonly CardNumber[]): ComboWeights {
  const cards = flop.map(cardOfNumber)
  const filter = continuesWithInScenario(line)
  return combosIn(rangeEntries(range).map(entry => keepCombos(entry, combo => continuesOnFlop(cards, combo, filter))))
}

/**
 * Hands of a line that are worth a question on every street. The ranges decide the deal, so that other ranges always make
 * other hands.
 */
export function* dealHands(
  table: RangeTable,
  line: PostflopScenario,
  classEquities: ClassEquities,
): Generator<DealtHand> {
  const [mine, theirs] = [getMyRangeHandreadingNew(line)!, getOpponentRangeHandreadingNew(line)!].map(key => table[key])
  const chance = chanceFrom(JSON.stringify([line, mine, theirs]))
  const [myCombos, theirCombos] = [mine, theirs].map(range => combosIn(rangeEntries(range)))
  const grid = ALL_HANDS.map(hand => theirs[hand] ?? 0)
  const courses = new Courses()

  for (;;) {
    const hero = drawCombo(myCombos, chance)
    const board = drawBoard(hero, chance)
    const flop = board.slice(0, 3)
    const opponent = goingOn(theirs, line, flop)
    const equityOn = (cards: readonly CardNumber[], range: ComboWeights) =>
      inPercent(equityAgainstRange(cards, hero, range))

    // The flop takes the longest by far, so it comes last.
    const later = [equityOn(board.slice(0, 4), opponent), equityOn(board, opponent)]
    if (!isWorthAsking(later)) continue
    const streets = [equityOn(flop, theirCombos), ...later]
    if (!isWorthAsking(streets) || !courses.take(streets)) continue
    yield { hero, board, equities: [inPercent(classEquities.equity(gridOfHand(hero), grid)), ...streets] }
  }
}
