import { getRandomIntInclusive } from '../core/chance'
import { inPercent } from '../core/percent'

/** One answer in both forms: the break-even percentage, and the odds against. */
export interface PotOddsAnswer {
  percentage: number
  odds: string
}

export interface PotOddsQuestion {
  /** Before the bet. */
  pot: number
  bet: number
  correct: PotOddsAnswer
  wrong: [PotOddsAnswer, PotOddsAnswer]
}

/** A bet by its share of the pot, how its odds are written, and the pairs of wrong answers that go with it. */
interface BetSize {
  bet(pot: number): number
  odds: 'whole' | 'one decimal' | 'fixed'
  /** The two wrong odds, then the two wrong percentages. */
  wrong: [string, string, number, number][]
}

const BET_SIZES: readonly BetSize[] = [
  {
    bet: pot => pot / 10,
    odds: 'whole',
    wrong: [
      ['6:1', '5:1', 17, 5],
      ['12:10', '5:1', 15, 25],
      ['4:1', '15:1', 15, 20],
      ['6:1', '4:1', 19, 17],
      ['14:1', '6:1', 11, 29],
    ],
  },
  {
    bet: pot => pot / 4,
    odds: 'whole',
    wrong: [
      ['7:1', '3:1', 25, 33],
      ['6:1', '2:1', 8, 29],
      ['7:1', '3:1', 13, 33],
      ['3:1', '11:1', 8, 25],
      ['7:1', '6:1', 13, 28],
    ],
  },
  {
    bet: pot => pot / 3,
    odds: 'whole',
    wrong: [
      ['3:1', '2.5:1', 25, 29],
      ['2:1', '6:1', 16, 29],
      ['3:1', '2:1', 25, 33],
      ['9:1', '6:1', 29, 8],
      ['6:1', '1.8:1', 33, 29],
    ],
  },
  {
    bet: pot => pot / 2,
    odds: 'whole',
    wrong: [
      ['4:1', '2.3:1', 20, 30],
      ['2.3:1', '5:1', 9, 17],
      ['1.8:1', '2.5:1', 33, 29],
      ['2.1:1', '2.3:1', 20, 29],
      ['11:1', '4:1', 17, 29],
    ],
  },
  {
    bet: pot => pot * 0.75,
    odds: 'one decimal',
    wrong: [
      ['2:1', '3:1', 20, 34],
      ['4:1', '2.8:1', 17, 9],
      ['11:1', '2:1', 17, 38],
      ['2.9:1', '2.6:1', 45, 25],
      ['1.8:1', '2.6:1', 20, 36],
    ],
  },
  {
    bet: pot => pot,
    odds: 'whole',
    wrong: [
      ['2.5:1', '6:5', 20, 25],
      ['2.5:1', '3:1', 29, 25],
      ['3:1', '1.8:1', 17, 25],
    ],
  },
  {
    bet: pot => pot * 1.25,
    odds: 'one decimal',
    wrong: [
      ['2.2:1', '6:5', 45, 33],
      ['3:1', '2.3:1', 33, 45],
      ['1.6:1', '2:1', 30, 45],
      ['3:1', '2.1:1', 25, 45],
    ],
  },
  {
    bet: pot => pot * 1.5,
    odds: 'one decimal',
    wrong: [
      ['2.5:1', '2:1', 33, 45],
      ['3:1', '1.4:1', 25, 45],
      ['3:1', '2:1', 25, 34],
    ],
  },
  {
    bet: pot => pot * 5,
    odds: 'fixed',
    wrong: [
      ['3:1', '2:1', 38, 50],
      ['4:1', '2:1', 38, 33],
      ['1.5:1', '5:1', 49, 40],
    ],
  },
]

/** Every pair of wrong answers is as likely as the others. */
const CASES = BET_SIZES.flatMap(({ bet, odds, wrong }) =>
  wrong.map(([firstOdds, secondOdds, first, second]) => ({
    bet,
    odds,
    wrong: [
      { percentage: first, odds: firstOdds },
      { percentage: second, odds: secondOdds },
    ] as PotOddsQuestion['wrong'],
  })),
)
/** How many more chances a bet of any size has, where percentages are asked. */
const ANY_SIZE = 7

const ODDS_OF_FIVE_POTS = '6:5'

function writeOdds(pot: number, bet: number, form: BetSize['odds']): string {
  const quotient = (bet + pot) / bet
  if (form === 'fixed') return ODDS_OF_FIVE_POTS
  return `${form === 'whole' ? Math.round(quotient) : quotient.toFixed(1)}:1`
}

const solve = (pot: number, bet: number, form: BetSize['odds']): PotOddsAnswer => ({
  percentage: inPercent(bet, bet + bet + pot),
  odds: writeOdds(pot, bet, form),
})

/** In tenths of the pot, up to two and a half pots. Bets above the pot come less often. */
function drawSize(): number {
  const tenths = getRandomIntInclusive(1, 25)
  return tenths > 10 ? getRandomIntInclusive(1, 25) : tenths
}

/** How far a wrong percentage lies off: never so near that it could be right. */
function getRandomDeviation(): number {
  const deviation = getRandomIntInclusive(-15, 0)
  return deviation >= -5 ? 12 : deviation
}

function betAnySize(pot: number): PotOddsQuestion {
  const tenths = drawSize()
  const first = getRandomDeviation()
  const other = getRandomDeviation()
  const second = other === first ? -first : other
  const bet = Math.round((pot * tenths) / 10)
  const correct = solve(pot, bet, 'whole')
  const [low, high] = correct.percentage + Math.min(first, second) <= 0 ? [7, 12] : [first, second]
  const wrong: PotOddsQuestion['wrong'] = [
    { percentage: correct.percentage + low, odds: '4:1' },
    { percentage: correct.percentage + high, odds: '2:1' },
  ]
  return { pot, bet, correct, wrong }
}

function betting(percentage: boolean): PotOddsQuestion {
  const pot = getRandomIntInclusive(6, 100)
  const drawn = CASES[getRandomIntInclusive(1, CASES.length + (percentage ? ANY_SIZE : 0)) - 1]
  if (!drawn) return betAnySize(pot)
  const bet = Math.round(drawn.bet(pot))
  return { pot, bet, correct: solve(pot, bet, drawn.odds), wrong: drawn.wrong }
}

/** A question whose three answers differ in both forms. */
export function drawPotOdds(percentage: boolean): PotOddsQuestion {
  for (;;) {
    const question = betting(percentage)
    const answers = [question.correct, ...question.wrong]
    const differ = (form: keyof PotOddsAnswer) => new Set(answers.map(answer => answer[form])).size === 3
    if (differ('percentage') && differ('odds')) return question
  }
}
