// Plays hands out by the gameplan and prints those of 4-bet pots, to be read by other poker tools:
// npm run hand-histories -- 3000
import { readFileSync } from 'node:fs'
import { parseLine } from '../../src/core/postflop-lines'
import { getRandomScenarioHandreadingNew } from '../../src/core/postflop-draw'
import { answerHand } from '../../src/hands/betting'
import { generateScenario } from '../../src/hands/deal'
import { actionSequence, type Hand } from '../../src/hands/hand'
import { convertToHandHistory, generateHandId } from '../../src/hands/history/hand-history'
import { postflopSetup } from '../../src/postflop/postflop-game'
import { playToTheRiver } from '../../src/postflop/postflop-villain'
import { openRangeTables } from '../../src/ranges/range-tables'

const isFourBetScenario = (line: string): boolean =>
  parseLine(line)!.filter(({ action }) => action === 'Raise').length === 3

const playedOut = (hand: Hand): Hand => (hand.ending ? hand : playedOut(answerHand(hand, undefined, playToTheRiver)))

/** The texts of a run count on from one number: other tools skip a hand whose number they know. */
function generateBulkHandHistories(count: number): string[] {
  const firstNumber = generateHandId()
  const histories: string[] = []
  for (let number = 1; number <= count; number++) {
    const line = getRandomScenarioHandreadingNew()
    if (!isFourBetScenario(line)) continue
    const dealt = generateScenario(postflopSetup('Cash - 100 bb Pro', number, line), line, playToTheRiver)
    if (!dealt) continue
    const hand = playedOut(dealt)
    histories.push(convertToHandHistory(hand, actionSequence(hand), firstNumber + number))
  }
  return histories
}

const wanted = process.argv[2] ?? '3000'
if (/^\d+$/.test(wanted) && Number(wanted) > 0) {
  openRangeTables(readFileSync('src/assets/preflopRanges/tables.bin'))
  const histories = generateBulkHandHistories(Number(wanted))
  process.stdout.write(`

=== ALL GENERATED HAND HISTORIES ===
Total hand histories generated: ${histories.length}
Copy the text below:

${histories.join('\n')}
=== END OF HAND HISTORIES ===
`)
} else {
  console.error(`How many hands? A whole number from 1 up, not "${wanted}".`)
  process.exitCode = 1
}
