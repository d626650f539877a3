import { ALL_HANDS, type HandWeights, type StartingHandKey } from '../core/starting-hands'

const HAND_CLASS = /^[AKQJT2-9]{2}[so]?$/
const COMBO = /^([AKQJT2-9])([cdhs])([AKQJT2-9])([cdhs])$/

/** A range as other tools write it: "AA, AKo:0.5", or "8d8c:0.47, 7h7c:1". What can't be read whole is an error. */
export function parseRange(text: string): HandWeights {
  const entries = text.split(',').filter(entry => entry.trim())
  if (entries.length === 0) throw new Error('There is no hand in this text.')
  return isSimplifiedRangeFormat(entries) ? parseSimplifiedRangeFormat(entries) : parseDetailedRangeFormat(entries)
}

const handOf = (entry: string): string => entry.split(':')[0].trim()

/** The first entry that is a hand or a combo tells. Without any, nothing can be read in either format. */
function isSimplifiedRangeFormat(entries: readonly string[]): boolean {
  const hands = entries.map(handOf)
  return !COMBO.test(hands.find(hand => HAND_CLASS.test(hand) || COMBO.test(hand)) ?? '')
}

/** Hands without a weight are always played. Of a hand that stands there twice, the last entry counts. */
function parseSimplifiedRangeFormat(entries: readonly string[]): HandWeights {
  return Object.fromEntries(
    entries.map(entry => {
      const hand = handOf(entry)
      return [knownHand(hand), entry.includes(':') ? weightOf(hand, entry) : 1]
    }),
  )
}

/** A hand weighs as much as its listed combos do on average. The others don't count. */
function parseDetailedRangeFormat(entries: readonly string[]): HandWeights {
  const weights = new Map<StartingHandKey, number[]>()
  for (const entry of entries) {
    const combo = handOf(entry)
    const hand = handOfCombo(combo)
    weights.set(hand, [...(weights.get(hand) ?? []), weightOf(combo, entry)])
  }
  return Object.fromEntries([...weights].map(([hand, listed]) => [hand, average(listed)]))
}

function handOfCombo(combo: string): StartingHandKey {
  const [, high, firstSuit, low, secondSuit] = COMBO.exec(combo) ?? []
  if (!high) throw new Error(`Invalid hand format: ${named(combo)}. Expected format like 8d8c, AsKh.`)
  return knownHand(high + low + (high === low ? '' : firstSuit === secondSuit ? 's' : 'o'))
}

function knownHand(text: string): StartingHandKey {
  const hand = ALL_HANDS.find(hand => hand === text)
  if (!hand) throw new Error(`Invalid hand format: ${named(text)}. Expected format like AA, AKs, AKo.`)
  return hand
}

/** Without commas a piece can be a whole column of hands. */
const named = (piece: string): string => (piece.length > 30 ? `${piece.slice(0, 30)}…` : piece)

function weightOf(hand: string, entry: string): number {
  const text = entry.slice(entry.indexOf(':') + 1).trim()
  const weight = entry.includes(':') && text ? Number(text) : NaN
  if (Number.isNaN(weight)) throw new Error(`Invalid weight format for hand ${hand}. Weight should be a number.`)
  if (weight < 0 || weight > 1) throw new Error(`Invalid weight for hand ${hand}. Weight should lie between 0 and 1.`)
  return weight
}

const average = (weights: readonly number[]): number =>
  Math.round((10_000 * weights.reduce((sum, weight) => sum + weight)) / weights.length) / 10_000
