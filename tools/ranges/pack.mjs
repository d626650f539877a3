// Packs the range tables in src/assets/preflopRanges into the one file that the app loads. Run it after a table changed.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { ALL_HANDS } from '../../src/core/starting-hands'

const FOLDER = 'src/assets/preflopRanges'

const files = readdirSync(FOLDER).filter(file => file.endsWith('.json'))
const tables = files.map(file => [basename(file, '.json'), JSON.parse(readFileSync(join(FOLDER, file), 'utf8'))])
const ranges = Object.keys(tables[0][1])

/** Neighbours of equal weight as one [weight, hands]. A hand that the range doesn't list has the weight null. */
function runsOf(range) {
  const runs = []
  for (const hand of ALL_HANDS) {
    const weight = range[hand] ?? null
    if (runs.at(-1)?.[0] === weight) runs.at(-1)[1]++
    else runs.push([weight, 1])
  }
  return runs
}

const packed = tables.map(([name, table]) => {
  if (Object.keys(table).sort().join() !== [...ranges].sort().join()) throw new Error(`${name} has other ranges`)
  return [name, ranges.flatMap(range => runsOf(table[range]))]
})

// The weights used most come first: their places fit into one byte, all others into two.
const uses = new Map()
for (const [weight] of packed.flatMap(([, runs]) => runs)) uses.set(weight, (uses.get(weight) ?? 0) + 1)
const weights = [...uses.keys()].sort((a, b) => uses.get(b) - uses.get(a))
const places = new Map(weights.map((weight, place) => [weight, place]))
if (weights.length > 1 << 14) throw new Error('More different weights than two bytes can name')

const bytes = []
const starts = {}
for (const [name, runs] of packed) {
  starts[name] = bytes.length
  for (const [weight, hands] of runs) {
    const place = places.get(weight)
    bytes.push(...(place < 128 ? [place] : [128 | (place & 127), place >> 7]), hands)
  }
}

const contents = JSON.stringify({ ranges, weights, starts })
writeFileSync(join(FOLDER, 'tables.bin'), Buffer.concat([Buffer.from(`${contents}\n`), Buffer.from(bytes)]))
console.log(`${tables.length} tables, ${weights.length} different weights, ${contents.length + 1 + bytes.length} bytes`)
