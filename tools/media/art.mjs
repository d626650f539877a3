// Exports the app's pictures from the drawings in src/look/art.svg. Run by hand when a drawing changes: npm run art
import { ARTICLES } from '../../src/core/articles'
import { art, openPainter } from './painter.mjs'

const numbers = count => Array.from({ length: count }, (_, index) => index + 1)
const cards = [...'shdc'].flatMap(suit => numbers(13).map(rank => suit + rank))

/** View, file, and width in pixels: about three times what a phone shows. */
const PICTURES = [
  ...[...cards, 'bc', 'b1fv', 'noCard', 'b1'].map(card => [card, `cards/${card}.png`, 220]),
  ...['dealer', 'redchip', 'bluechip', 'correct', 'mistake'].map(piece => [piece, `${piece}.png`, 96]),
  ...numbers(9).map(level => [`level-${level}`, `levels/${level}.png`, 288]),
  ...['Hand_Ranking', 'Best_Hand', 'Odds'].flatMap(trainer =>
    numbers(9).map(level => [`${trainer}-${level}`, `lobbyButtons/${trainer}/${level}.png`, 1080]),
  ),
  ['simulator', 'lobbyButtons/simulator.png', 1080],
  ['tools-1', 'lobbyButtons/Tools/1.png', 1080],
  ['tools-2', 'lobbyButtons/Tools/2.png', 1080],
  ['googlePlay', 'lobbyButtons/googlePlay.png', 600],
  ['appStore', 'lobbyButtons/appStore.png', 600],
  ['appStore', 'lobbyButtons/appStoreCentered.png', 600],
  ...ARTICLES.map(({ picture }, index) => [`tutorial-${index + 1}`, picture.replace('assets/images/', ''), 660]),
  ['logo', 'logo.png', 900],
  ['icon', 'icon.png', 192],
]

const painter = await openPainter()
for (const [view, file, width] of PICTURES) {
  const box = new RegExp(`<view id="${view}" viewBox="([^"]+)"`).exec(art)?.[1]
  if (!box) throw new Error(`art.svg has no view "${view}"`)
  await painter.paint(file, art, box, width)
}
await painter.close()
console.log(`${PICTURES.length} pictures`)
