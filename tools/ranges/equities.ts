// Writes the all-in equity of every starting hand against every other, as the app looks them up before the flop.
import { writeFileSync } from 'node:fs'
import { equityBetween } from './equity'
import { HAND_COUNT } from './hands'

/** Each hand against those before it in the grid: the other way round it has the rest, against itself one half. */
const equities = Array.from({ length: HAND_COUNT }, (_, hand) =>
  Array.from({ length: hand }, (_, other) => Math.round(10_000 * equityBetween(hand, other))),
).flat()

// All low bytes, then all high ones: so they compress by a sixth more.
const file = Buffer.from([...equities.map(equity => equity & 255), ...equities.map(equity => equity >> 8)])
writeFileSync('src/assets/preflopRanges/equities.bin', file)
console.log(`${equities.length} equities, ${file.length} bytes`)
