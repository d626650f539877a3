/*
 * Bundles the card code into one module, then times it part by part and yields each figure as a
 * name and a text as soon as it is known. The fresh imports come first; one further copy is then
 * handed to the generators for hands, equities and ranges, which share it and its tables. measure
 * does the timing and repeats the work it is given, so inputs are prepared outside that work.
 * Paths are relative to the working directory, so it has to run in the project's root.
 */
import { build } from 'esbuild'
import { readFileSync } from 'node:fs'
import { pathToFileURL } from 'node:url'
import { measure } from './measure.mjs'

const FILE = 'node_modules/.cache/cards.mjs'
const MODULES = [
  ...['actions', 'cards', 'class-equities', 'classify-hand', 'hero-equity', 'seven-cards', 'starting-hands'].map(
    name => `core/${name}`,
  ),
  ...['gameplan', 'range-filter', 'scenario-types'].map(name => `strategy/${name}`),
]

const FLOP = ['d10', 'c7', 's2']
const TURN = [...FLOP, 'h13']
const RIVER = [...TURN, 'd4']
const BOARDS = {
  'before the flop': [],
  'on a flop of three suits': FLOP,
  'on a flop of two suits': ['d10', 'c7', 'd2'],
  'on a flop of one suit': ['d10', 'd7', 'd2'],
  'on a turn': TURN,
  'on a river': RIVER,
  'on a turn card alone': ['d10'],
}

/** How fast cards are judged, on one core. */
export async function* cards() {
  await build({
    stdin: { contents: MODULES.map(name => `export * from './src/${name}'`).join('\n'), resolveDir: '.' },
    outfile: FILE,
    bundle: true,
    // As in the app: its constants are written where they are used.
    minify: true,
    format: 'esm',
  })
  // Each copy of the module builds its tables anew.
  let copies = 0
  // Each call counts on, so every import has a URL of its own and misses the module cache: measure
  // uses ?0 to ?10, and the copy for the other parts is ?11.
  const load = () => import(`${pathToFileURL(FILE).href}?${copies++}`)
  yield ['The tables, built anew', await measure(load, 11)]

  const core = await load()
  yield* hands(core)
  yield* equities(core)
  yield* ranges(core)
}

async function* hands({ strengthOfSeven }) {
  const HANDS = 100_000
  const deck = Array.from({ length: 52 }, (_, card) => card)
  // Each place from 0 to 6 swaps with itself or a later one, so no card comes twice in a hand,
  // while the deck remains complete for the next.
  const dealt = Uint8Array.from({ length: 7 * HANDS }, (_, index) => {
    const place = index % 7
    const other = place + Math.floor(Math.random() * (52 - place))
    ;[deck[place], deck[other]] = [deck[other], deck[place]]
    return deck[place]
  })
  let strongest = 0
  const judgeAll = () => {
    for (let at = 0; at < dealt.length; at += 7) {
      const strength = strengthOfSeven(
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
  yield [`${HANDS.toLocaleString('en')} hands of seven cards`, await measure(judgeAll)]
}

async function* equities(core) {
  const classEquities = new core.ClassEquities(readFileSync('src/assets/preflopRanges/equities.bin'))
  const aces = { cards: ['h1', 's1'].map(core.convertCardFormat) }
  const kings = { cards: ['d13', 'c13'].map(core.convertCardFormat) }
  const anything = { range: Object.fromEntries(core.ALL_HANDS.map(hand => [hand, 1])) }
  for (const [place, known] of Object.entries(BOARDS)) {
    for (const [name, hero, villain] of [
      ['A hand against a hand', aces, kings],
      ['A hand against all hands', aces, anything],
      ['All hands against all', anything, anything],
    ]) {
      // A single known card is asked about only when the villain has a range.
      if (known.length === 1 && villain === kings) continue
      const question = { board: known.map(core.convertCardFormat), hero, villain }
      // The table is read once and passed through a function, so loading the file stays out of the
      // time.
      yield [`${name} ${place}`, await measure(() => core.heroEquity(question, () => classEquities))]
    }
  }
}

async function* ranges(core) {
  for (const [street, known] of Object.entries({ flop: FLOP, turn: TURN, river: RIVER })) {
    const range = core.ALL_HANDS.map(handType => ({
      handType,
      cards: core.comboIds(handType).filter(combo => !known.some(card => combo.includes(core.convertAcesTo14(card)))),
      weight: 1,
    }))
    const combos = range.flatMap(entry => entry.cards)
    const classify = () => {
      for (const combo of combos) core.identifyHandType([core.getFirstCard(combo), core.getSecondCard(combo)], known)
    }
    yield [`The hand classes of ${combos.length} combos on a ${street}`, await measure(classify)]

    // The spot is read before the timing, so the figure below holds filterRange alone.
    const spot = core.readSpot({
      situation: 'IP facing check',
      scenarioType: core.scenarioTypeOf(1, false, false),
      board: known,
      sequence: { preflop: [], flop: [], turn: [], river: [] },
    })
    const narrow = () => core.filterRange(range, spot, core.PlayerAction.Bet33)
    yield [`${combos.length} combos narrowed by a bet on the ${street}`, await measure(narrow)]
  }
}
