// How fast cards are judged, on one core: the median of many runs, warm. Then how many answers the server counts.
import { build } from 'esbuild'
import { readFileSync } from 'node:fs'
import { pathToFileURL } from 'node:url'

const FILE = 'node_modules/.cache/cards.mjs'
const modules = [
  ...['actions', 'cards', 'class-equities', 'classify-hand', 'hand-strength', 'hero-equity', 'starting-hands'].map(
    name => `core/${name}`,
  ),
  ...['gameplan', 'range-filter', 'scenario-types'].map(name => `strategy/${name}`),
]
// The entry is a generated text that re-exports every module, so one bundle offers all their names
// side by side. The paths start at the working directory, which has to be the project's root.
await build({
  stdin: { contents: modules.map(name => `export * from './src/${name}'`).join('\n'), resolveDir: '.' },
  outfile: FILE,
  bundle: true,
  format: 'esm',
})

/** Each copy of the module builds its tables anew. */
async function load(copy) {
  const start = performance.now()
  // Node caches modules by their whole URL, so another query makes it evaluate the same file once
  // more. The time covers reading and parsing, too.
  const module = await import(`${pathToFileURL(FILE).href}?${copy}`)
  return { module, time: performance.now() - start }
}

/**
 * Sorts the given array in place. An odd number of runs has a true middle: index 50 of 101, index
 * 5 of 11.
 */
const middle = times => times.sort((a, b) => a - b)[times.length >> 1]

/** In milliseconds. */
async function median(work) {
  const times = []
  // The first runs count as well. When they are slow, they end up at the far end of the sorted
  // times and hardly move the median.
  while (times.length < 101) {
    const start = performance.now()
    await work()
    times.push(performance.now() - start)
  }
  return middle(times)
}

const print = (name, value) => console.log(`${name.padEnd(58)}${value.padStart(18)}`)
const time = async (name, work) => print(name, `${(await median(work)).toFixed(3)} ms`)

const loads = []
for (let copy = 0; copy < 11; copy++) loads.push(await load(copy))
const cards = loads[0].module
print('The tables, built anew', `${middle(loads.map(({ time }) => time)).toFixed(1)} ms`)

const HANDS = 100_000
const deck = Array.from({ length: 52 }, (_, card) => card)
/**
 * A partial shuffle: place runs from 0 to 6 and swaps in a card from itself or further on, so the
 * seven cards of a hand differ. The deck stays a permutation of 0 to 51 and needs no reset between
 * hands.
 */
const dealt = Uint8Array.from({ length: 7 * HANDS }, (_, index) => {
  const place = index % 7
  const other = place + Math.floor(Math.random() * (52 - place))
  ;[deck[place], deck[other]] = [deck[other], deck[place]]
  return deck[place]
})
let strongest = 0
const judgeAll = () => {
  for (let at = 0; at < dealt.length; at += 7) {
    const strength = cards.strengthOfSeven(
      dealt[at],
      dealt[at + 1],
      dealt[at + 2],
      dealt[at + 3],
      dealt[at + 4],
      dealt[at + 5],
      dealt[at + 6],
    )
    if (strength > strongest) strongest = strength
  }
}
// Hands per millisecond, divided by 1000, are millions per second: 100,000 hands in 2 ms are
// 50,000 per ms, or 50 million/s.
print('Hands of seven cards', `${(HANDS / (await median(judgeAll)) / 1000).toFixed(0)} million/s`)

const board = ['d10', 'c7', 's2', 'h13', 'd4']

/**
 * Leaves out the combos that hold a known card. Each known card goes through convertAcesTo14
 * first, so that an ace is looked for in the form the combos use.
 */
const rangeWithout = known =>
  cards.ALL_HANDS.map(handType => ({
    handType,
    cards: cards.comboIds(handType).filter(combo => !known.some(card => combo.includes(cards.convertAcesTo14(card)))),
    weight: 1,
  }))

const classEquities = new cards.ClassEquities(readFileSync('src/assets/preflopRanges/equities.bin'))
const aces = { cards: ['h1', 's1'].map(cards.convertCardFormat) }
const kings = { cards: ['d13', 'c13'].map(cards.convertCardFormat) }
const anything = { range: Object.fromEntries(cards.ALL_HANDS.map(hand => [hand, 1])) }
for (const [street, known] of Object.entries({
  'before the flop': [],
  'on a flop': board.slice(0, 3),
  'on a turn': board.slice(0, 4),
  'on a river': board,
  'on a turn card alone': board.slice(0, 1),
})) {
  for (const [name, hero, villain] of [
    ['Equity of a hand against a hand', aces, kings],
    ['Equity of a hand against all hands', aces, anything],
    ['Equity of all hands against all', anything, anything],
  ]) {
    // The lone turn card is asked about only when the villain has a range. The comparison is by
    // identity, so villain has to be the kings object itself.
    if (known.length === 1 && villain === kings) continue
    const question = { board: known.map(cards.convertCardFormat), hero, villain }
    await time(`${name} ${street}`, () => cards.heroEquity(question, () => classEquities))
  }
}

for (const [street, length] of Object.entries({ flop: 3, turn: 4, river: 5 })) {
  const known = board.slice(0, length)
  const combos = rangeWithout(known).flatMap(entry => entry.cards)
  await time(`The hand classes of ${combos.length} combos on a ${street}`, () => {
    for (const combo of combos) cards.identifyHandType([cards.getFirstCard(combo), cards.getSecondCard(combo)], known)
  })
}

for (const [street, length] of Object.entries({ flop: 3, turn: 4, river: 5 })) {
  const known = board.slice(0, length)
  const range = rangeWithout(known)
  const combos = range.flatMap(entry => entry.cards).length
  const spot = {
    situation: 'IP facing check',
    scenarioType: cards.scenarioTypeOf(1, false, false),
    board: known,
    sequence: { preflop: [], flop: [], turn: [], river: [] },
  }
  // Whatever is logged during the runs is silenced. print looks console.log up at each call, so it
  // has to be put back before the figure is told.
  const { log } = console
  console.log = () => undefined
  const narrowed = await median(() => cards.filterRange(range, cards.readSpot(spot), cards.PlayerAction.Bet33))
  console.log = log
  print(`A range of ${combos} combos narrowed by a bet on the ${street}`, `${narrowed.toFixed(3)} ms`)
}

const SERVER_FILE = 'node_modules/.cache/answers-per-second.mjs'
await build({
  entryPoints: ['tools/answers-per-second.ts'],
  outfile: SERVER_FILE,
  bundle: true,
  packages: 'external',
  platform: 'node',
  format: 'esm',
})
/**
 * Imported at run time, because the build above has to write the file first.
 */
const { answersPerSecond } = await import(pathToFileURL(SERVER_FILE).href)
const count = async (name, databaseUrl) =>
  print(name, `${(await answersPerSecond({ DATABASE_URL: databaseUrl })).toFixed(0)}/s`)
await count('Answers counted by the server', '')
if (process.env.DATABASE_URL) await count('The same on PostgreSQL', process.env.DATABASE_URL)
