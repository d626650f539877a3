// Draws ranges of a table side by side, for the eye: npm run ranges:draw -- cash_100_kvx opens.png
// Named ranges instead of the opens: … -- cash_100_kvx answers.png 3BetBBvsBTN "Call 5BetCOvsBTN"
import { readFileSync, writeFileSync } from 'node:fs'
import { Resvg } from '@resvg/resvg-js'
import { ALL_HANDS, combosOf, type RangeKey, type RangeTable } from '../../src/core/starting-hands'
import { NODES, type PreflopNode } from './nodes'

const CELL = 26
const COLUMNS = 4
const WIDTH = 13 * CELL + 18
const HEIGHT = 13 * CELL + 34
const COLOURS = { raise: '#ff6a6a', call: '#4be488', fold: '#bdb8b8', absent: '#eceaea' }

const rect = (x: number, y: number, width: number, height: number, colour: string): string =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${colour}"/>`

/** Each cell is filled as high as the hand gets there, and split into raise, call and fold. */
function drawNode(table: RangeTable, { raise, call, height }: PreflopNode): string {
  const weight = (key: RangeKey | undefined, hand: number) => (key && table[key]?.[ALL_HANDS[hand]]) || 0
  const cells = ALL_HANDS.map((key, hand) => {
    const [x, y] = [(hand % 13) * CELL, Math.floor(hand / 13) * CELL]
    const reached = height ? weight(height, hand) : 1
    const [raised, called] = [weight(raise, hand), weight(call, hand)].map(part =>
      reached ? (CELL * part) / reached : 0,
    )
    const top = y + CELL * (1 - reached)
    return [
      rect(x, y, CELL, CELL, COLOURS.absent),
      rect(x, top, CELL, CELL * reached, COLOURS.fold),
      rect(x, top, raised, CELL * reached, COLOURS.raise),
      rect(x + raised, top, called, CELL * reached, COLOURS.call),
      `<rect x="${x}" y="${y}" width="${CELL}" height="${CELL}" fill="none" stroke="white"/>`,
      `<text x="${x + CELL / 2}" y="${y + 17}" text-anchor="middle" font-size="9">${key}</text>`,
    ].join('')
  })
  const percent = (key?: RangeKey) =>
    (ALL_HANDS.reduce((sum, hand, number) => sum + weight(key, number) * combosOf(hand), 0) / 13.26).toFixed(1)
  const title = `${raise ?? call}: ${percent(raise)} % raise, ${percent(call)} % call${height ? ` of ${percent(height)} %` : ''}`
  return `<text y="-7" font-size="13" font-weight="bold">${title}</text>${cells.join('')}`
}

const [name, file, ...keys] = process.argv.slice(2)
if (!file) throw new Error('Say which table, which PNG file and, unless it is the opens, which ranges')
const table = JSON.parse(readFileSync(`src/assets/preflopRanges/${name}.json`, 'utf8')) as RangeTable
const nodes = NODES.filter(node => (keys.length ? keys.includes(node.raise ?? node.call) : node.bets === 1))
const charts = nodes.map((node, place) => {
  const [x, y] = [10 + (place % COLUMNS) * WIDTH, 24 + Math.floor(place / COLUMNS) * HEIGHT]
  return `<g transform="translate(${x} ${y})">${drawNode(table, node)}</g>`
})
const size = `width="${10 + COLUMNS * WIDTH}" height="${10 + Math.ceil(nodes.length / COLUMNS) * HEIGHT}"`
const sheet = `<svg xmlns="http://www.w3.org/2000/svg" ${size} font-family="sans-serif">${charts.join('')}</svg>`
writeFileSync(file, new Resvg(sheet, { background: 'white' }).render().asPng())
