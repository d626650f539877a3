import { highest } from './card-set'
import type { CardNumber } from './cards'
import type { HoleCards } from './combos'
import { flushStrength } from './hand-strength'
import { deckWithout } from './runouts'
import { lookUpRanks, RANK_KEYS, SUITED_RANKS } from './seven-cards'

/** Five of the 48 cards that two hands leave. */
const BOARDS = 1_712_304

const suitOf = (card: CardNumber): number => Math.floor(card / 13)

/** How many cards of a suit the better one of two hands has. */
const mostOfSuit = (suit: number, ...hands: HoleCards[]): number =>
  Math.max(...hands.map(cards => cards.filter(card => suitOf(card) === suit).length))

/**
 * The hero's equity (0 to 1) against a known hand before the flop, with every board counted. The sums that tell a hand's
 * strength grow from card to card. Four bits for each suit count how near it is to a flush: at 8, somebody has one.
 */
export function preflopEquity(hero: HoleCards, villain: HoleCards): number {
  const deck = deckWithout(hero, villain)
  const ranks = Int32Array.from(deck, card => RANK_KEYS[card])
  const suits = Int32Array.from(deck, card => 1 << (4 * suitOf(card)))
  const myRanks = RANK_KEYS[hero[0]] + RANK_KEYS[hero[1]]
  const theirRanks = RANK_KEYS[villain[0]] + RANK_KEYS[villain[1]]
  const start = [0, 1, 2, 3].reduce((sum, suit) => sum + ((3 + mostOfSuit(suit, hero, villain)) << (4 * suit)), 0)

  let points = 0
  for (let a = 0; a < 44; a++) {
    for (let b = a + 1; b < 45; b++) {
      const ranksOfTwo = ranks[a] + ranks[b]
      const suitsOfTwo = start + suits[a] + suits[b]
      for (let c = b + 1; c < 46; c++) {
        for (let d = c + 1; d < 47; d++) {
          const ranksOfFour = ranksOfTwo + ranks[c] + ranks[d]
          const suitsOfFour = suitsOfTwo + suits[c] + suits[d]
          for (let e = d + 1; e < 48; e++) {
            const board = ranksOfFour + ranks[e]
            let mine = 0
            let theirs = 0
            const flush = (suitsOfFour + suits[e]) & 0x8888
            if (flush) {
              const suited = SUITED_RANKS[highest(flush) >> 2]
              const onBoard = suited[deck[a]] | suited[deck[b]] | suited[deck[c]] | suited[deck[d]] | suited[deck[e]]
              mine = flushStrength(onBoard | suited[hero[0]] | suited[hero[1]])
              theirs = flushStrength(onBoard | suited[villain[0]] | suited[villain[1]])
            }
            mine ||= lookUpRanks(board + myRanks)
            theirs ||= lookUpRanks(board + theirRanks)
            points += (mine > theirs ? 1 : 0) + (mine >= theirs ? 1 : 0)
          }
        }
      }
    }
  }
  return points / (2 * BOARDS)
}
