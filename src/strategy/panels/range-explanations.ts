/*
 * Gives the reason behind the range of a cell, as a ready-made sentence or two. The texts are held
 * by chart, then by texture, then by position, and the position is that of the column in the grid
 * the panels show. Each text also names its tier in words and in brackets, such as "a tight range
 * (Tight)". That tier isn't looked up from the chart, so a change of a tier in the charts needs a
 * change of the text here, and moving or adding a column needs the same in every list.
 */
import { BoardTexture } from '../../core/board-texture'
import type { GameplanChart } from '../required-range'
import { columnOfCell, type GameplanCell } from './gameplan-grid'

/** Why a cell of the gameplan asks for its range, column by column. */
const EXPLANATIONS: Readonly<Record<GameplanChart, Readonly<Record<BoardTexture, readonly string[]>>>> = {
  noBet: {
    [BoardTexture.ThreePairedCards]: [
      'On a paired board with no bets postflop, bet with a tight range (Tight). Full houses are possible, and your opponent has the paired cards too, so to bet for value you need a good hand of your own.',
      'On a paired board with some bets in the pot, bet with a tight range (Tight). An opponent who is still in the pot has a full house more often than on other boards, so check the hands that lie between value bet and bluff.',
      'In a large pot on a paired board, bet with a very tight range (Tight+). Both ranges are well defined by now, and for value you need one of the best full houses or better.',
    ],
    [BoardTexture.FourFlushCards]: [
      'With four cards of one suit on the board and no bets postflop, bet with a tight range (Tight). One card of that suit makes a flush, but nobody has shown strength yet, so good hands still get called by worse ones.',
      'With four cards of one suit on the board and some bets in the pot, bet with a very tight range (Tight+). Your opponent has put money in and often holds a flush, so for value you need the nut flush or better.',
      'In a large pot with four cards of one suit on the board, bet with a very tight range (Tight+). Both ranges are full of flushes by now, and a lower flush does better by checking.',
    ],
    [BoardTexture.FourStraightCards]: [
      'With four cards to a straight on the board and no bets postflop, bet with a tight range (Tight). One card makes the straight, but nobody has shown strength yet, so good hands still get called by worse ones.',
      'With four cards to a straight on the board and some bets in the pot, bet with a very tight range (Tight+). An opponent who has put money in holds the straight often enough that even a set is better checked.',
      'In a large pot with four cards to a straight on the board, bet with a very tight range (Tight+). Both ranges are narrow by now and hold many straights, so for value you need a strong straight or better.',
    ],
    [BoardTexture.ThreeFlushCards]: [
      'With three cards of one suit on the board and no bets postflop, bet with a tight range (Tight). Flushes are possible, so a medium pair could not call a raise and does better by checking.',
      'With three cards of one suit on the board and some bets in the pot, bet with a tight range (Tight). An opponent who is still in the pot has a flush more often than on other boards, and a flush never folds.',
      'In a large pot with three cards of one suit on the board, bet with a tight range (Tight). Both ranges are well defined by now, and a bet with a medium pair runs into a flush too often.',
    ],
    [BoardTexture.LowCards]: [
      'On a low-card board with no bets postflop, bet with a wide range (Loose). Low cards favor the preflop caller, who has more sets, two pairs and straights here, so check hands like second pair and ace-king.',
      'On a low-card board with some bets in the pot, bet with a wide range (Loose). Low cards favor the preflop caller, but a good top pair is still ahead of most hands that call.',
      'In a large pot on a low-card board, bet with a tight range (Tight). Low cards favor the preflop caller, and by now both ranges are full of overpairs, two pairs and sets.',
    ],
    [BoardTexture.HighCard]: [
      'On a high-card board with no bets postflop, bet with a very wide range (Loose+). High cards favor the preflop raiser, and many hands miss such a board, so a bet often wins the pot at once.',
      'On a high-card board with some bets in the pot, bet with a wide range (Loose). The weakest hands have folded by now, but a good top pair is still called by many worse pairs.',
      'In a large pot on a high-card board, bet with a tight range (Tight). Both ranges are well defined by now, and for value you need top pair with the best kicker or better.',
    ],
  },
  bet: {
    [BoardTexture.ThreePairedCards]: [
      'Facing a small bet on a paired board, respond by calling or raising with a tight range (Tight). Your opponent can bet many hands here, but has the paired cards too, so ace high is not enough to call.',
      'Facing a bet on a paired board with some bets in the pot, respond by calling or raising with a tight range (Tight). As the pot grows there are more full houses and fewer bluffs, so fold when you have nothing beside the paired cards.',
      'Facing a bet in a large pot on a paired board, respond by calling or raising with a very tight range (Tight+). Few opponents bluff with this much money in, and you need a full house or better to continue.',
    ],
    [BoardTexture.FourFlushCards]: [
      'Facing a small bet with four cards of one suit on the board, respond by calling or raising with a tight range (Tight). Your opponent can still bet many hands, but flushes are so likely that weak pairs should fold.',
      'Facing a bet with four cards of one suit on the board and some bets in the pot, respond by calling or raising with a very tight range (Tight+). An opponent who bets now often holds a flush, so continue only with a flush or better.',
      'Facing a bet in a large pot with four cards of one suit on the board, respond by calling or raising with a very tight range (Tight+). Hardly anyone bets this much without a flush, and even sets and straights should fold.',
    ],
    [BoardTexture.FourStraightCards]: [
      'Facing a small bet with four cards to a straight on the board, respond by calling or raising with a tight range (Tight). Your opponent can still bet many hands, but one card makes the straight, so weak pairs should fold.',
      'Facing a bet with four cards to a straight on the board and some bets in the pot, respond by calling or raising with a tight range (Tight). Straights are likely, but your opponent also bets worse hands, so a good pair is worth a call.',
      'Facing a bet in a large pot with four cards to a straight on the board, respond by calling or raising with a very tight range (Tight+). Both ranges hold many straights by now, and two pair or a set is no longer enough.',
    ],
    [BoardTexture.ThreeFlushCards]: [
      'Facing a small bet with three cards of one suit on the board, respond by calling or raising with a tight range (Tight). Your opponent can bet many hands here, but flushes are possible, and a weak pair is behind too often to call.',
      'Facing a bet with three cards of one suit on the board and some bets in the pot, respond by calling or raising with a tight range (Tight). Flushes bet here, but so do many worse hands, so a good pair is worth a call.',
      'Facing a bet in a large pot with three cards of one suit on the board, respond by calling or raising with a tight range (Tight). Flushes are likely by now, but your opponent can also bluff with a single high card of the suit, so a good pair can still call.',
    ],
    [BoardTexture.LowCards]: [
      'Facing a small bet on a low-card board, respond by calling or raising with a very wide range (Loose+). Low cards favor the preflop caller, and a small bet often comes from high cards that missed, so any pair is worth a call.',
      'Facing a bet on a low-card board with some bets in the pot, respond by calling or raising with a wide range (Loose). Your opponent can still be betting high cards that missed, so most pairs are worth a call.',
      'Facing a bet in a large pot on a low-card board, respond by calling or raising with a tight range (Tight). Both ranges are well defined by now, and your opponent has overpairs, two pairs and sets too often for a weak pair to call.',
    ],
    [BoardTexture.HighCard]: [
      'Facing a small bet on a high-card board, respond by calling or raising with a wide range (Loose). High cards favor the preflop raiser, who bets this board with a great many hands, so second and third pair are good enough to call.',
      'Facing a bet on a high-card board with some bets in the pot, respond by calling or raising with a tight range (Tight). High cards favor the preflop raiser, and the weaker hands stop betting as the pot grows, so second pair is no longer enough.',
      'Facing a bet in a large pot on a high-card board, respond by calling or raising with a tight range (Tight). Both ranges are well defined by now and hold few bluffs, so second and third pair should fold.',
    ],
  },
}

/**
 * The column key is turned into an index by the grid of the same chart, which leaves out the
 * column of a lone all-in, so the lists must not hold a text for it. For example, in the chart bet
 * the key 2.5+ is the third column, index 2; with the texture HighCard that gives the text on
 * facing a bet in a large pot on a high-card board, which asks for Tight. The chart and the cell
 * must belong together, as the two charts have different column keys.
 */
export function explainRange(chart: GameplanChart, cell: GameplanCell): string {
  // The cast only satisfies the type checker, since the texture of a cell may be any text. An
  // unknown texture finds no list, and the optional chaining turns that into undefined instead of
  // an error. An unknown column key gives the index -1, where an array holds nothing, so it ends
  // up undefined as well. Both cases get the general text, which names no tier and so can't
  // contradict the grid. The caller therefore receives a string either way and can't tell a
  // fallback from a cell's own text.
  return (
    EXPLANATIONS[chart][cell.texture as BoardTexture]?.[columnOfCell(chart, cell)] ??
    'The recommended range is based on general GTO principles for this board texture and pot size, aiming to balance value betting and bluffing frequencies.'
  )
}
