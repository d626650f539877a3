// Writes the hands of the postflop trainer into the built app as JSON, for other programs. The build runs it.
import { readFileSync, writeFileSync } from 'node:fs'
import { HAND_LISTS, type HandList } from '../../src/core/range-families'
import { readHands } from '../../src/hands/handreading-hands'

const FOLDER = 'assets/postflopHands'

for (const list of Object.keys(HAND_LISTS) as HandList[]) {
  const hands = readHands(list, readFileSync(`src/${FOLDER}/${list}.bin`))
  writeFileSync(`dist/app/${FOLDER}/${list}.json`, JSON.stringify(hands))
}
