// Deals the hands of which players say whether they are ahead. Run it after a range has changed: npm run hands
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { ClassEquities } from '../../src/core/class-equities'
import type { RangeTable } from '../../src/core/starting-hands'
import { dealList, HAND_LISTS, pack } from './hand-list'

const RANGES = 'src/assets/preflopRanges'
const FOLDER = 'src/assets/postflopHands'

const classEquities = new ClassEquities(readFileSync(`${RANGES}/equities.bin`))
mkdirSync(FOLDER, { recursive: true })
for (const [name, tableName] of Object.entries(HAND_LISTS)) {
  const table = JSON.parse(readFileSync(`${RANGES}/${tableName}.json`, 'utf8')) as RangeTable
  const hands = [...dealList(table, classEquities)]
  const file = pack(hands)
  writeFileSync(`${FOLDER}/${name}.bin`, file)
  console.log(`${name}: ${hands.length} hands, ${file.length} bytes`)
}
