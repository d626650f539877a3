// Plays hands out by the gameplan and prints those of 4-bet pots, to be read by other poker tools:
// npm run hand-histories -- 3000
import { readFileSync } from 'node:fs'
import { parseLine } from '../src/core/postflop-lines'
import { getRandomScenarioHandreadingNew } from '../src/core/postflop-draw'
import { answerHand } from '../src/hands/betting'
import { generateScenario } from '../src/hands/deal'
import { actionSequence, type Hand } from '../src/hands/hand'
import { convertToHandHistory } from '../src/hands/history/hand-history'
import { postflopSetup } from '../src/postflop/postflop-game'
import { playToTheRiver } from '../src/postflop/postflop-villain'
import { openRangeTables } from '../src/ranges/range-tables'

const isFourBetScenario = (line: string): boolean =>
  parseLine(line)!.filter(({ action }) => action === 'Raise').length === 3

const playedOut = (hand: Hand): Hand => (hand.ending ? hand : playedOut(answerHand(hand, undefined, playToTheRiver)))

function generateBulkHandHistories(count: number): string[] {
  const histories: string[] = []
  for (let number = 1; number <= count; number++) {
    const line = getRandomScenarioHandreadingNew()
    if (!isFourBetScenario(line)) continue
    const hand = generateScenario(postflopSetup('Cash - 100 bb Pro', number), line, playToTheRiver)
    if (!hand) continue
    const played = playedOut(hand)
    histories.push(convertToHandHistory(played, actionSequence(played)))
  }
  return histories
}

// What the strategy says while it plays is not part of the text.
console.log = () => undefined
openRangeTables(readFileSync('src/assets/preflopRanges/tables.bin'))
process.stdout.write(generateBulkHandHistories(Number(process.argv[2] ?? 3000)).join('\n'))
