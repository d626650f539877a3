// Draws the pictures of the first start from the pieces of src/look/art.svg. Run by hand: npm run art
import { art, openPainter } from './painter.mjs'
import { card, draw, piece, pile } from './pieces.mjs'

/** The app's name as the lobby shows it. */
const logo = (x, y, width) => {
  // The dot stops at a line's end, so the logo's drawing must stand on the same line as its view.
  // Without a match this throws.
  const [, box, drawing] = /<view id="logo" viewBox="([^"]+)"\/>(.*)/.exec(art)
  return `<svg x="${x}" y="${y}" width="${width}" height="${(width * 70) / 266}" viewBox="${box}">${drawing}</svg>`
}

/** The table from above, with a hand that one would like to have. The lower end is quiet: the button lies there. */
const hero = (width, height) => {
  // Everything hangs on the middle and the top, so one drawing serves phone and tablet. The table
  // is 324 wide on a width of 360 and stops growing at 400.
  const middle = width / 2
  const top = height * 0.2
  const wide = Math.min(width - 36, 400)
  // Cards 66 high are about 47 wide, so steps of 56 leave gaps of 9, and the row of about 159 is
  // centred by starting 79 left of the middle.
  const board = ['s10', 'h11', 'd12'].map((id, place) => card(id, middle - 79 + place * 56, top + 46, 66)).join('')
  return `<rect width="${width}" height="${height}" fill="#000"/>
    ${logo(middle - 90, height * 0.08, 180)}
    <rect x="${middle - wide / 2}" y="${top}" width="${wide}" height="430" rx="${wide / 2}" class="green" stroke="#14191d"
      stroke-width="14"/>
    <rect x="${middle - wide / 2 + 22}" y="${top + 22}" width="${wide - 44}" height="386" rx="${wide / 2 - 22}" fill="none"
      stroke="#fff" stroke-opacity=".14" stroke-width="1.5"/>
    ${board}
    ${card('s1', middle - 98, top + 142, 150, -8)}
    ${card('h1', middle - 8, top + 142, 150, 8)}
    ${pile(4, middle - 62, top + 340, 'blue', 40)}
    ${pile(2, middle - 16, top + 340, 'red', 40)}
    ${piece('button', middle + 34, top + 342, 34)}`
}

/** Spots in a list: how often each is answered right. */
const leaks = [
  { hand: ['s1', 'h13'], share: 0.96, colour: '#4be488' },
  { hand: ['d9', 'c9'], share: 0.88, colour: '#4be488' },
  { hand: ['h12', 'd10'], share: 0.71, colour: '#ffd534' },
  { hand: ['c7', 'c6'], share: 0.42, colour: '#ff6a6a' },
]
  .map(({ hand: [first, second], share, colour }, row) => {
    // Boxes of 54 in steps of 62 leave 8 between them. The fourth ends at 254, inside the
    // picture's 270.
    const y = 22 + row * 62
    return `<rect x="14" y="${y - 8}" width="332" height="54" rx="14" fill="#1e262d"/>
      ${card(first, 26, y, 38, -5)}${card(second, 44, y, 38, 5)}
      <rect x="92" y="${y + 14}" width="232" height="10" rx="5" fill="#303b45"/>
      <rect x="92" y="${y + 14}" width="${232 * share}" height="10" rx="5" fill="${colour}"/>`
  })
  .join('')

const sliders = [0.25, 0.7, 0.45]
  .map((at, row) => {
    const y = 60 + row * 60
    // The track runs from 30 to 210. At 0.7 the blue part ends at 156, and the chip, 40 wide,
    // starts at 136 so that its centre lies there.
    return `<path d="M30 ${y}H210" stroke="#303b45" stroke-width="10" stroke-linecap="round"/>
      <path d="M30 ${y}H${30 + 180 * at}" stroke="#007cff" stroke-width="10" stroke-linecap="round"/>
      ${piece('chip', 10 + 180 * at, y - 20, 40, 40, `class="${['red', 'blue', 'white'][row]}-chip"`)}`
  })
  .join('')

/**
 * Drawing, width and height in its own units, then the file's width in pixels: 360 by 780 at 1080
 * becomes 1080 by 2340.
 */
const PICTURES = {
  onboardingHero: [hero(360, 780), 360, 780, 1080],
  onboardingHeroTablet: [hero(540, 720), 540, 720, 1200],
  preflop_leaks: [`<rect width="360" height="270" rx="22" fill="#12171b"/>${leaks}`, 360, 270, 960],
  personalization: [sliders, 240, 240, 480],
}

const painter = await openPainter()
for (const [name, [drawing, width, height, pixels]] of Object.entries(PICTURES)) {
  // One at a time, since all share the painter's page. The box starts at 0 0 because these
  // drawings are laid out from that corner.
  await painter.paint(`${name}.png`, draw(drawing), `0 0 ${width} ${height}`, pixels)
}
await painter.close()
console.log(`${Object.keys(PICTURES).length} pictures`)
