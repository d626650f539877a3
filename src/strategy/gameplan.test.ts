import { expect, test } from 'vitest'
import { cards, hand, scenarioType } from '../../tools/testing/hands'
import { PlayerAction } from '../core/actions'
import { determinePostflopScenarioHero, identifyStreet, wasVillainAggressorOnStreet } from './action-sequence'
import { determinePostflopAction, type PostflopSpot } from './gameplan'

/** The streets are parted by "/". What stands before the flop follows from the type. */
function spotOf(typeText: string, board: string, streets: string): PostflopSpot {
  const type = scenarioType(typeText)
  const [flop, turn, river] = streets.split('/').map(street => street.trim())
  const preflop = type.heroRaisedLast ? 'h Raise2_5bb, v Call' : 'v Raise2_5bb, h Call'
  const sequence = hand(flop, turn, river, preflop)
  const street = identifyStreet(cards(board))
  const before = ({ flop: 'preflop', turn: 'flop', river: 'turn' } as const)[street]
  return {
    situation: determinePostflopScenarioHero(type, street, sequence),
    scenarioType: type,
    opponentAggressedPreviousStreet: wasVillainAggressorOnStreet(sequence, before),
    board: cards(board),
    sequence,
  }
}

/** "Raise3x: why". A check tells the bet that it is preferred to: "Check (Bet33): why". */
function answer(spot: PostflopSpot, holeCards: string): string {
  const { action, reason, recommendedBetSize } = determinePostflopAction(spot, cards(holeCards))
  const size = recommendedBetSize === undefined ? '' : ` (${PlayerAction[recommendedBetSize]})`
  return `${PlayerAction[action]}${size}: ${reason.replace('In this scenario, you should usually ', '')}`
}

const SITUATIONS = `
  High cards: nearly everything bets the flop. With more bets in the pot less and less does.
  SRP IP PFR  | Kd 7c 2h       | v Check | Ah Ks | Bet33: bet your good pair for value.
  SRP IP PFR  | Kd 7c 2h       | v Check | Ah 7s | Bet33: bet your vulnerable pair for value and protection.
  SRP IP PFR  | Kd 7c 2h       | v Check | Ah 2s | Check (Bet33): check a hand that is not strong enough to bet for value.
  SRP IP PFR  | Kd 7c 2h       | v Check | Qh 5s | Bet33: bluff with a weak hand that has little showdown value but can win by making better hands fold.
  SRP IP PFR  | Kd 7c 2h 4s    | v Check, h Bet33, v Call / v Check | Ah 7s | Check (Bet130): check a hand that is not strong enough to bet for value.
  SRP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Bet33, v Call / v Check, h Bet66, v Call / v Check | Ks Qh | Check (Bet100): check a hand that is not strong enough to bet for value.
  SRP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Bet33, v Call / v Check, h Bet66, v Call / v Check | Ah Ks | Bet100: bet your good pair for value.

  Out of position the aggressor is checked to, whatever the hand. Sets are checked on the flop only.
  SRP OOP PFC | Kd 7c 2h       |  | Ah Ks | Check (Bet33): When out of position, you should usually check to aggressor on the previous street.
  4BP OOP PFC | Kd 7c 2h       |  | Kh Ks | Check (Bet25): When out of position, you should usually check to aggressor on the previous street.
  SRP OOP PFR | Kd 7c 2h       |  | Ah Ks | Bet33: bet your good pair for value.
  SRP OOP PFR | Kd 7c 2h       |  | 7h 7s | Check (Bet33): When out of position, you should usually check sets on the flop to strengthen checking range.
  SRP OOP PFR | Kd 7c 2h 4s    | h Check, v Check / | 7h 7s | Bet130: bet your very strong hand for value.

  The turn bet is large only where the pot is small, the cards are high and none is paired.
  SRP IP PFR  | Kd 7c 2h 7h    | v Check, h Bet33, v Call / v Check | Ah Ks | Bet66: bet your good pair for value.
  3BP IP PFR  | Kd 7c 2h 4s    | v Check, h Bet33, v Call / v Check | Ah Ks | Bet66: bet your good pair for value.
  4BP IP PFR  | Kd 7c 2h 4s    | v Check, h Bet25, v Call / v Check | Ah Ks | Bet25: bet your good pair for value.
  SRP IP PFR  | Kd 7c 2h 4s    | v Check, h Bet33, v Raise3x, h Call / v Check | Ah Ks | Bet25: bet your good pair for value.

  On the river the bets in the pot decide whether the last one is all-in.
  SRP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Bet33, v Call / v Check, h Bet130, v Call / v Check | Ah Ks | Bet100: bet your good pair for value.
  SRP IP PFR  | Kd 7c 2h 4s Jd | v Bet33, h Raise3x, v Call / v Check, h Bet25, v Call / v Check | Ah Ks | AllIn: bet your good pair for value.
  3BP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Bet33, v Call / v Check, h Check / v Check | Ah Ks | Bet100: bet your good pair for value.
  3BP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Check / v Check, h Bet66, v Call / v Check | Ah Ks | AllIn: bet your good pair for value.
  4BP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Check / v Check, h Check / v Check | Ah Ks | Bet100: bet your good pair for value.
  4BP IP PFR  | Kd 7c 2h 4s Jd | v Check, h Bet25, v Call / v Check, h Check / v Check | Ah Ks | AllIn: bet your good pair for value.

  Low cards against a small bet: nearly everything goes on.
  3BP OOP PFR | 9d 7c 2h       | h Check, v Bet33 | Ah 7s | Call: call your marginal pair.
  3BP OOP PFR | 9d 7c 2h       | h Check, v Bet33 | Ah 2s | Call: call your marginal pair.
  3BP OOP PFR | 9d 7c 2h       | h Check, v Bet33 | 9s 7s | Raise3x: raise your strong hand for value.
  3BP OOP PFR | 9d 7c 2h       | h Check, v Bet33 | Ac 5s | Fold: fold your weak hand.

  Draws.
  SRP IP PFC  | Ks 7s 2h       | v Bet33 | As 5s | Raise3x: raise as a semi-bluff with a strong draw that has good equity when called and can win immediately when villain folds.
  SRP IP PFC  | Ks 7s 2h       | v Bet33 | Qs 5s | Call: call to realize your drawing equity.
  SRP IP PFC  | Ks 7s 2h       | v Check | Qs 5s | Check (Bet33): check to see a cheap turn and realize your equity.
  SRP IP PFC  | Ks 7s 2h 3c    | v Check, h Check / v Check | Qs 5s | Check (Bet130): check to see a cheap river and realize your equity.
  SRP IP PFC  | 9d 8c 2h       | v Check | Jh Ts | Check (Bet33): check to see a cheap turn and realize your equity.

  An all-in as the first bet is called by some weak pairs, also where flushes are possible.
  SRP IP PFR  | Ks 7s 2s       | v AllIn | Ah 7d | Call: call your marginal pair.
  SRP IP PFR  | Ks 7s 2s       | v Bet33 | Ah 7d | Fold: fold against villain's aggression.

  The best hand lies on the board.
  SRP IP PFC  | As Kd Qh Js Tc | v Bet33, h Call / v Bet66, h Call / v Bet100 | 3s 3h | Call: The best hand lies on the board, so nobody can win. With a call you get your half of the pot.
  SRP IP PFC  | As Ks Qh Js Tc | v Bet33, h Call / v Bet66, h Call / v Bet100 | 3d 3h | Fold: fold your weak hand that has minimal showdown value.
  SRP IP PFC  | 7d 7c 7h 7s    | v Bet33, h Call / v Bet66 | As 5h | Call: Four of a kind lies on the board, and nobody can have a better card beside it than you. With a call you win, or get your half of the pot.
  SRP IP PFC  | 7d 7c 7h 7s Kd | v Bet33, h Call / v Bet66, h Call / v Bet100 | As 5h | Call: Four of a kind lies on the board, and nobody can have a better card beside it than you. With a call you win, or get your half of the pot.
  SRP IP PFC  | 7d 7c 7h 7s 2d | v Bet33, h Call / v Bet66, h Call / v Bet100 | Ks 5h | Fold: fold your weak hand.
  SRP IP PFC  | Ad Ac Ah As 2d | v Bet33, h Call / v Bet66, h Call / v Bet100 | Ks 5h | Call: Four of a kind lies on the board, and nobody can have a better card beside it than you. With a call you win, or get your half of the pot.

  Boards that make strong hands likely ask for them.
  SRP IP PFC  | 7d 7c 7h Kd    | v Bet33, h Call / v Bet66 | 9s 9h | Raise3x: raise your very strong hand for value.
  SRP IP PFC  | Kd Kc Kh 5d 5c | v Bet33, h Call / v Bet66, h Call / v Bet100 | 3s 3h | Call: call
  SRP IP PFC  | Ks 9s 4s 2s    | v Bet33, h Call / v Bet66 | Qs Jh | Call: call, your hands relative strength is not enough to raise.
  SRP IP PFC  | Ks 9s 4s 2s    | v Bet33, h Call / v Bet66 | Kh Kc | Fold: fold due to unfavorable board texture.
  SRP IP PFC  | Ks 9s 4s 2s    | v Bet33, h Call / v Check | Qs Jh | Check (Bet66): check a hand that is marginal hand on a scary board.
  SRP IP PFR  | Ts 9h 8c 7d    | v Check, h Bet33, v Call / v Check | Jh 2c | Bet66: bet your very strong hand for value.
  SRP IP PFR  | Ts 9h 8c 7d    | v Check, h Bet33, v Call / v Check | 6h 2c | Check (Bet66): check a hand that is marginal hand on a scary board.
`
const rows = SITUATIONS.split('\n')
  .filter(line => line.includes('|'))
  .map(line => line.split('|').map(cell => cell.trim()))

test.each(rows)('%s on %s after "%s": %s', (type, board, streets, holeCards, expected) => {
  expect(answer(spotOf(type, board, streets), holeCards)).toBe(expected)
})

test.each([
  // The pot of 10 is 0.44 of the stack at 66 %, and 0.67 at 100 %.
  ['turn bet', 15, 10, 'Kd 7c 2h 7h', 'v Check, h Bet33, v Call / v Check', 'Bet66: bet your good pair for value.'],
  [
    'river bet',
    15,
    10,
    'Kd 7c 2h 7h 3s',
    'v Check, h Check / v Check, h Check / v Check',
    'AllIn: bet your good pair for value.',
  ],
  ['overbet', 20, 10, 'Kd 7c 2h 4s', 'v Check, h Bet33, v Call / v Check', 'Bet100: bet your good pair for value.'],
  [
    'all-in into a small pot',
    50,
    10,
    'Kd 7c 2h 4s Jd',
    'v Bet33, h Raise3x, v Call / v Check, h Bet25, v Call / v Check',
    'Bet100: bet your good pair for value.',
  ],
  [
    'raise',
    11,
    7,
    'Kd 8c 5h',
    'v Bet33',
    'AllIn: go all-in your strong hand for value. (Raise would use 60%+ of stack, so we go all-in.)',
  ],
  ['raise', 12, 7, 'Kd 8c 5h', 'v Bet33', 'Raise3x: raise your strong hand for value.'],
])('a %s with %d behind and %d in the pot', (_, heroStack, pot, board, streets, expected) => {
  const holeCards = streets === 'v Bet33' ? 'Kh 8h' : 'Ah Ks'
  expect(answer({ ...spotOf('SRP IP PFR', board, streets), stackPot: { heroStack, pot } }, holeCards)).toBe(expected)
})

test.each([
  ['Kh 8h', 'call your strong hand for value. (Facing All-In, so we call instead of raise/bet.)'],
  ['8h 5h', 'call with your strong hand.'],
  ['Ah Ks', 'call to strengthen you calling range.'],
  ['9s 8s', 'call your marginal pair.'],
  ['Ad 4d', 'call to realize your drawing equity. (Facing All-In, so we call instead of raise/bet.)'],
  ['Jd 4d', 'call to realize your drawing equity.'],
])('%s calls an all-in, whatever it does with a bet', (holeCards, reason) => {
  const allIn = spotOf('SRP IP PFR', 'Kd 8c 5d', 'v AllIn')
  const lastChips = { ...spotOf('SRP IP PFR', 'Kd 8c 5d', 'v Bet33'), facingAllIn: true }
  for (const spot of [allIn, lastChips]) expect(answer(spot, holeCards)).toBe(`Call: ${reason}`)
  expect(answer(allIn, 'Ah 4s')).toBe('Fold: fold your weak hand.')
})

test('the gameplan has no answer on a street that is over', () => {
  const spot = spotOf('SRP IP PFR', 'Kd 8c 5h', 'v Check, h Bet33, v Call')
  expect(determinePostflopAction({ ...spot, situation: 'OOP facing check' }, cards('Ah Ks'))) //
    .toEqual({ action: PlayerAction.Waiting, betCount: 0, reason: 'Scenario undefined.' })
})
