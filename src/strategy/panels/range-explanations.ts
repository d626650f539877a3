import { BoardTexture } from '../../core/board-texture'
import type { GameplanChart } from '../required-range'
import { columnOfCell, type GameplanCell } from './gameplan-grid'

/** Why a cell of the gameplan asks for its range, column by column. */
const EXPLANATIONS: Readonly<Record<GameplanChart, Readonly<Record<BoardTexture, readonly string[]>>>> = {
  noBet: {
    [BoardTexture.ThreePairedCards]: [
      'On a paired board with no bets postflop, bet with a tight range (Tight). Full houses are possible and everyone shares the paired cards, so a weak pair of your own is worth little.',
      'On a paired board with some bets in the pot, keep betting with a tight range (Tight). The hands still in the pot are strong pairs and full houses more often than on other boards.',
      'In a large pot on a paired board, bet with a very tight range (Tight+). Both ranges are well defined by now, and for value you need one of the best full houses or better.',
    ],
    [BoardTexture.FourFlushCards]: [
      'With four cards of one suit on the board and no bets postflop, bet with a tight range (Tight). One card of that suit makes a flush, but nobody has shown strength yet, so good hands still get called by worse ones.',
      'With four cards of one suit on the board and some bets in the pot, bet with a very tight range (Tight+). Your opponent has put money in and often holds a flush, so for value you need the nut flush or better.',
      'In a large pot with four cards of one suit on the board, bet with a very tight range (Tight+). The ranges left are full of flushes, and a lower flush does better by checking.',
    ],
    [BoardTexture.FourStraightCards]: [
      'With four cards to a straight on the board and no bets postflop, bet with a tight range (Tight). One card makes the straight, but nobody has shown strength yet, so good hands still get called by worse ones.',
      'With four cards to a straight on the board and some bets in the pot, bet with a very tight range (Tight+). An opponent who has put money in holds the straight often enough that even a set is better checked.',
      'In a large pot with four cards to a straight on the board, bet with a very tight range (Tight+). The ranges left are narrow and hold many straights, so for value you need the high end of it or better.',
    ],
    [BoardTexture.ThreeFlushCards]: [
      'With three cards of one suit on the board and no bets postflop, bet with a tight range (Tight). Flushes are already possible, so a weak pair that bets is rarely called by worse hands.',
      "With three cards of one suit on the board and some bets in the pot, keep betting with a tight range (Tight). The hands still in the pot are flushes more often than on other boards, and they don't fold.",
      'In a large pot with three cards of one suit on the board, bet with a tight range (Tight). Ranges are well defined by now, and a thin value bet runs into flushes too often.',
    ],
    [BoardTexture.LowCards]: [
      'On a low-card board with no bets postflop, bet with a wide range (Loose). Low cards favor the preflop caller, who holds more sets, two pairs and straights here, so check second pair and bare overcards.',
      'On a low-card board with some bets in the pot, keep betting with a wide range (Loose). Low cards help the preflop caller, but your good top pairs are still ahead of most hands that call.',
      'In a large pot on a low-card board, bet with a tight range (Tight). Low cards favor the preflop caller, and the ranges that come this far are full of overpairs, two pairs and sets.',
    ],
    [BoardTexture.HighCard]: [
      'On a high-card board with no bets postflop, bet with a very wide range (Loose+). High cards favor the preflop raiser, and most hands have missed, so a bet often wins the pot at once.',
      'On a high-card board with some bets in the pot, bet with a wide range (Loose). The weakest hands have folded by now, but your good top pairs still get called by many worse pairs.',
      'In a large pot on a high-card board, bet with a tight range (Tight). Both ranges are well defined by now, and only top pair with the best kicker or better is called by enough worse hands.',
    ],
  },
  bet: {
    [BoardTexture.ThreePairedCards]: [
      'Facing a small bet on a paired board, respond by calling or raising with a tight range (Tight). Your opponent can bet many hands here, but everyone shares the paired cards, and a weak pair of your own rarely wins.',
      'Facing a bet on a paired board with some bets in the pot, respond by calling or raising with a tight range (Tight). Opponents who keep betting have fewer bluffs and more full houses, so let the weak pairs go.',
      'Facing a bet in a large pot on a paired board, respond by calling or raising with a very tight range (Tight+). Few opponents bluff with this much money in, and you need a full house or better to go on.',
    ],
    [BoardTexture.FourFlushCards]: [
      'Facing a small bet with four cards of one suit on the board, respond by calling or raising with a tight range (Tight). Your opponent can still bet many hands, but flushes are so likely that weak pairs should fold.',
      'Facing a bet with four cards of one suit on the board and some bets in the pot, respond by calling or raising with a very tight range (Tight+). An opponent who bets now often holds a flush, so go on only with a flush or better.',
      'Facing a bet in a large pot with four cards of one suit on the board, respond by calling or raising with a very tight range (Tight+). Hardly anyone bets this much without a flush, and even sets and straights should fold.',
    ],
    [BoardTexture.FourStraightCards]: [
      'Facing a small bet with four cards to a straight on the board, respond by calling or raising with a tight range (Tight). Your opponent can still bet many hands, but one card makes the straight, so weak pairs should fold.',
      'Facing a bet with four cards to a straight on the board and some bets in the pot, respond by calling or raising with a tight range (Tight). Straights are likely, but your opponent also bets worse hands, and a good pair is worth a call.',
      'Facing a bet in a large pot with four cards to a straight on the board, respond by calling or raising with a very tight range (Tight+). The ranges left hold many straights, and two pair or a set is no longer enough.',
    ],
    [BoardTexture.ThreeFlushCards]: [
      'Facing a small bet with three cards of one suit on the board, respond by calling or raising with a tight range (Tight). Your opponent can bet many hands here, but flushes are possible and a weak pair has little to hope for.',
      'Facing a bet with three cards of one suit on the board and some bets in the pot, respond by calling or raising with a tight range (Tight). Flushes keep betting here, but so do many worse hands, and a good pair is worth a call.',
      'Facing a bet in a large pot with three cards of one suit on the board, respond by calling or raising with a tight range (Tight). Flushes are likely by now, but your opponent can also bluff with a single high card of the suit.',
    ],
    [BoardTexture.LowCards]: [
      'Facing a small bet on a low-card board, respond by calling or raising with a very wide range (Loose+). Low cards favor the preflop caller, and a small bet often comes from two high cards that missed.',
      'Facing a bet on a low-card board with some bets in the pot, respond by calling or raising with a wide range (Loose). Your opponent can still be betting high cards that missed, so most pairs are worth a call.',
      'Facing a bet in a large pot on a low-card board, respond by calling or raising with a tight range (Tight). Ranges are well defined by now, and your opponent shows up with overpairs, two pairs and sets too often for a weak pair.',
    ],
    [BoardTexture.HighCard]: [
      'Facing a small bet on a high-card board, respond by calling or raising with a wide range (Loose). High cards favor the preflop raiser, who bets this board with a great many hands, so second and third pair are good enough to call.',
      'Facing a bet on a high-card board with some bets in the pot, respond by calling or raising with a tight range (Tight). High cards favor the preflop raiser, and an opponent who keeps betting usually has top pair or better.',
      'Facing a bet in a large pot on a high-card board, respond by calling or raising with a tight range (Tight). Ranges are well defined by now and few bluffs are left in them, so second pair is a fold.',
    ],
  },
}

export function explainRange(chart: GameplanChart, cell: GameplanCell): string {
  return (
    EXPLANATIONS[chart][cell.texture as BoardTexture]?.[columnOfCell(chart, cell)] ??
    'The recommended range is based on general GTO principles for this board texture and pot size, aiming to balance value betting and bluffing frequencies.'
  )
}
