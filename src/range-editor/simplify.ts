import { ALL_HANDS, combosOf, type HandWeights, type StartingHandKey } from '../core/starting-hands'

/** What is done at a decision, hand by hand. What neither raises nor calls folds. */
export interface Actions {
  readonly raise: HandWeights
  readonly call: HandWeights
}

type Action = keyof Actions | 'fold'

interface Hand {
  readonly key: StartingHandKey
  readonly combos: number
  /** How often it was raised and called. */
  readonly raised: number
  readonly called: number
  /** What it may end with. */
  readonly options: readonly Action[]
  action: Action
}

type Change = readonly [hand: Hand, to: Action]

/** From here on a hand counts as pure: four fifths, and a hair less for rounded weights. */
const PURE = 0.799
const NOTHING = 0.001
/** A hand that also folds takes no action that it took less often. */
const OFTEN = 0.2

/** In combos. */
const CLOSE_ENOUGH = 0.5
const MOST_ROUNDS = 200

/**
 * Gives every hand one action, and keeps the numbers of raised and called combos as near as possible to what they were.
 * `reaching` is the range that the hero came here with. What it lacks folds.
 */
export function simplify({ raise, call }: Actions, reaching?: HandWeights): Actions {
  const hands = ALL_HANDS.map(key => {
    const isThere = !reaching || (reaching[key] ?? 0) >= NOTHING
    return readHand(key, isThere ? (raise[key] ?? 0) : 0, isThere ? (call[key] ?? 0) : 0)
  })
  const wanted = {
    raise: sum(hands, ({ combos, raised }) => raised * combos),
    call: sum(hands, ({ combos, called }) => called * combos),
  }
  const now = { raise: 0, call: 0, fold: 0 }
  for (const { action, combos } of hands) now[action] += combos

  const distance = (...changes: Change[]): number => {
    const then = { ...now }
    for (const [{ action, combos }, to] of changes) {
      then[action] -= combos
      then[to] += combos
    }
    return Math.abs(then.raise - wanted.raise) + Math.abs(then.call - wanted.call)
  }
  const apply = ([hand, to]: Change) => {
    now[hand.action] -= hand.combos
    now[to] += hand.combos
    hand.action = to
  }

  const alwaysPlayed = hands.filter(({ options }) => options.length > 1 && !options.includes('fold'))
  const foldedToo = hands
    .filter(({ options }) => options.includes('fold'))
    .sort((one, other) => other.raised + other.called - (one.raised + one.called))

  for (const hand of foldedToo) {
    const [best] = [...hand.options].sort((one, other) => distance([hand, one]) - distance([hand, other]))
    apply([hand, best])
  }
  for (let round = 0; round < MOST_ROUNDS && distance() >= CLOSE_ENOUGH; round++) {
    const better = findBetter(alwaysPlayed, foldedToo, distance)
    if (!better) break
    better.forEach(apply)
  }

  const allThat = (action: Action): HandWeights =>
    Object.fromEntries(hands.filter(hand => hand.action === action).map(({ key }) => [key, 1]))
  return { raise: allThat('raise'), call: allThat('call') }
}

function readHand(key: StartingHandKey, raised: number, called: number): Hand {
  const options = optionsOf(raised, called)
  const prefersCall = options.length > 1 && called > raised
  const action = options.includes('fold') ? 'fold' : prefersCall ? 'call' : options[0]
  return { key, combos: combosOf(key), raised, called, options, action }
}

function optionsOf(raised: number, called: number): Action[] {
  if (raised >= PURE) return ['raise']
  if (called >= PURE) return ['call']
  if (Math.abs(raised + called - 1) < NOTHING) return ['raise', 'call']
  return [...(raised >= OFTEN ? ['raise' as const] : []), ...(called >= OFTEN ? ['call' as const] : []), 'fold']
}

/** The first change that helps: of one hand, or of one that folds while another takes its action over. */
function findBetter(
  alwaysPlayed: readonly Hand[],
  foldedToo: readonly Hand[],
  distance: (...changes: Change[]) => number,
): Change[] | undefined {
  const best = distance()
  for (const hand of [...alwaysPlayed, ...foldedToo]) {
    const to = hand.options.find(option => distance([hand, option]) < best)
    if (to) return [[hand, to]]
  }
  for (const action of ['raise', 'call'] as const) {
    for (const leaving of foldedToo.filter(hand => hand.action === action)) {
      const joining = alwaysPlayed.find(
        hand => hand.action !== action && distance([leaving, 'fold'], [hand, action]) < best,
      )
      if (joining)
        return [
          [leaving, 'fold'],
          [joining, action],
        ]
    }
  }
  return undefined
}

const sum = (hands: readonly Hand[], of: (hand: Hand) => number): number =>
  hands.reduce((total, hand) => total + of(hand), 0)
