import { expect, test } from 'vitest'
import { CardSet } from './card-set'
import type { CardNumber } from './cards'
import { HandRank, strengthOf } from './hand-strength'
import { strengthOfSeven } from './seven-cards'

test('every hand of five cards has its rank', () => {
  const found = Array<number>(9).fill(0)
  for (let a = 0; a < 48; a++)
    for (let b = a + 1; b < 49; b++)
      for (let c = b + 1; c < 50; c++)
        for (let d = c + 1; d < 51; d++)
          for (let e = d + 1; e < 52; e++) found[strengthOf(new CardSet([a, b, c, d, e])) >> 20]++
  expect(found).toEqual([1_302_540, 1_098_240, 123_552, 54_912, 10_200, 5_108, 3_744, 624, 40])
})

/** Five cards by the rules as a player learns them. */
function judgeFive(cards: CardNumber[]): number[] {
  const ranks = cards.map(card => (card % 13) + 2)
  const times = (rank: number) => ranks.filter(other => other === rank).length
  const order = [...ranks].sort((rank, other) => times(other) - times(rank) || other - rank)
  const flush = cards.every(card => Math.floor(card / 13) === Math.floor(cards[0] / 13))
  const shape = order.map(times).join('')
  if (order.join() === '14,5,4,3,2') order.push(order.shift()! - 13)
  const straight = shape === '11111' && order[0] - order[4] === 4
  if (straight) return [flush ? HandRank.StraightFlush : HandRank.Straight, ...order]
  if (flush) return [HandRank.Flush, ...order]
  const byShape: Record<string, HandRank> = {
    44441: HandRank.FourofaKind,
    33322: HandRank.FullHouse,
    33311: HandRank.ThreeofaKind,
    22221: HandRank.TwoPair,
    22111: HandRank.Pair,
    11111: HandRank.HighCard,
  }
  return [byShape[shape], ...order]
}

function judgeByAllFives(cards: CardNumber[]): number {
  const fives = cards.flatMap((_, i) =>
    cards.slice(i + 1).map((_, j) => cards.filter((_, index) => index !== i && index !== i + 1 + j)),
  )
  return Math.max(...fives.map(five => judgeFive(five).reduce((sum, digit) => sum * 16 + digit)))
}

test('seven cards are worth their best five', () => {
  const deck = Array.from({ length: 52 }, (_, card) => card)
  // Two suits make straights, flushes and full houses common enough to be met often.
  for (const cards of [deck, deck.slice(0, 26)]) {
    for (let hand = 0; hand < 5_000; hand++) {
      for (let place = 0; place < 7; place++) {
        const other = place + Math.floor(Math.random() * (cards.length - place))
        ;[cards[place], cards[other]] = [cards[other], cards[place]]
      }
      const [a, b, c, d, e, f, g] = cards
      const best = judgeByAllFives([a, b, c, d, e, f, g])
      expect([strengthOfSeven(a, b, c, d, e, f, g), strengthOf(new CardSet([a, b, c, d, e, f, g]))]).toEqual([
        best,
        best,
      ])
    }
  }
})
