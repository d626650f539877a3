// Draws the pictures of the trainers' tours from the pieces of src/look/art.svg. Run by hand: npm run art
// They are quiet on the left, where the app writes the step's text; the app also points at the control they speak of.
import { openPainter } from './painter.mjs'
import { card, draw, piece, pile } from './pieces.mjs'

const SIZE = '0 0 360 120'

const faint = drawing => `<g opacity=".3">${drawing}</g>`

const onFelt = (felt, drawing) =>
  `<rect width="360" height="120" class="${felt}"/>
   <circle cx="352.8" cy="150" r="170.4" fill="#fff" fill-opacity=".05"/>
   <circle cx="352.8" cy="150" r="156" fill="none" stroke="#fff" stroke-opacity=".14" stroke-width="1.2"/>${drawing}`

const clock = `<circle cx="298" cy="60" r="30" fill="none" stroke="#f1f4f6" stroke-width="6"/>
  <path d="M298 42v18l12 9" fill="none" stroke="#f1f4f6" stroke-width="6" stroke-linecap="round"/>`

const PICTURES = {
  '1_timeLeft': onFelt(
    'slate',
    `<rect x="206" y="53" width="130" height="14" rx="7" fill="#0b1014"/>
     <rect x="206" y="53" width="64" height="14" rx="7" fill="#428cff"/>`,
  ),
  '2_usePractice': onFelt(
    'green',
    card('s1', 204, 34, 54, -7) +
      card('h13', 224, 34, 54, 7) +
      faint(clock) +
      `<path d="M274 84 322 36" stroke="#ff4961" stroke-width="7" stroke-linecap="round"/>`,
  ),
  '3_correctAnswers': onFelt('blue', piece('right', 222, 38, 44) + faint(piece('right', 276, 38, 44))),
  '4_wrongAnswers': onFelt(
    'wine',
    piece('wrong', 200, 40, 40) + piece('wrong', 248, 40, 40) + faint(piece('wrong', 296, 40, 40)),
  ),
  '5_readTutorial': onFelt(
    'plum',
    `<circle cx="272" cy="60" r="32" fill="none" stroke="#f1f4f6" stroke-width="6"/>
     <path d="M272 57v18M272 44v.1" stroke="#f1f4f6" stroke-width="7" stroke-linecap="round"/>`,
  ),
  preflopTour: onFelt('green', pile(2, 214, 60, 'blue') + card('s1', 266, 30, 62, -7) + card('s13', 290, 30, 62, 7)),
  handRankingTour: onFelt(
    'blue',
    ['s10', 's11', 's12', 's13', 's1'].map((id, place) => card(id, 198 + place * 25, 35, 50, place * 5 - 10)).join(''),
  ),
  bestHandTour: onFelt(
    'wine',
    card('c9', 194, 62, 36, -5) +
      card('d9', 208, 62, 36, 5) +
      card('s8', 302, 62, 38, -5) +
      card('h7', 318, 62, 38, 5) +
      card('h1', 232, 20, 62, -6) +
      card('c1', 258, 20, 62, 6),
  ),
  potOddsTour1: onFelt('plum', faint(pile(5, 204, 70, 'blue') + pile(5, 242, 70, 'blue')) + pile(3, 300, 70, 'red')),
  potOddsTour2: onFelt('plum', pile(5, 204, 70, 'blue') + pile(5, 242, 70, 'blue') + pile(3, 300, 70, 'red')),
  potOddsTour3: onFelt(
    'plum',
    pile(5, 190, 70, 'blue') +
      pile(5, 226, 70, 'blue') +
      pile(3, 262, 70, 'red') +
      `<circle cx="307" cy="62" r="3.5" fill="#fff"/><circle cx="307" cy="80" r="3.5" fill="#fff"/>` +
      pile(3, 316, 70, 'red'),
  ),
}

const SKIP = `<path d="M14 14 50 50M50 14 14 50" fill="none" stroke="#f1f4f6" stroke-width="7"
  stroke-linecap="round" stroke-linejoin="round"/>`

const painter = await openPainter()
for (const [name, drawing] of Object.entries(PICTURES)) {
  await painter.paint(`productTour/${name}.png`, draw(drawing), SIZE, 1080)
}
await painter.paint('skipIntro.png', draw(SKIP), '0 0 64 64', 96)
await painter.close()
console.log(`${Object.keys(PICTURES).length + 1} pictures`)
