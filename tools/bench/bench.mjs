// How fast the app is, in one run: npm run bench. One part alone: npm run bench cards
import { cards } from './cards.mjs'
import { server } from './server'
import { waits } from './waits.mjs'

/** Each part yields its figures one after the other, as a name and a text. */
const PARTS = { cards, server, waits }

const asked = process.argv.slice(2)
for (const [part, measure] of Object.entries(PARTS)) {
  if (asked.length > 0 && !asked.includes(part)) continue
  for await (const [name, figure] of measure()) console.log(`${name.padEnd(54)}${figure.padStart(36)}`)
}
