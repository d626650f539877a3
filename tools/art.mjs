// Exports the app's pictures from the drawings in src/look/art.svg. Run by hand when a drawing changes: npm run art
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { chromium } from '@playwright/test'
import { ensureBrowser } from './browser.mjs'
import { indexedPng } from './indexed-png.mjs'

const IMAGES = 'src/assets/images'
const art = readFileSync('src/look/art.svg', 'utf8')

const numbers = count => Array.from({ length: count }, (_, index) => index + 1)
const cards = [...'shdc'].flatMap(suit => numbers(13).map(rank => suit + rank))

/** The articles' pictures, in the order of the lobby's carousel. */
const TUTORIALS = [
  'Texas-Holdem-Introduction.jpg',
  'The-three-reasons-to-bet.jpg',
  'Preflop-fundamentals-for-beginners-1-1536x698.png',
  'Postflop-fundamentals-for-beginners-1536x698.jpg',
  'Poker-bankroll-management-1536x698.jpg',
  'Poker-positions-1-1536x698.png',
  'Preflop-Range-Charts-1536x698.png',
  'Preflop-bet-sizing-in-2023-1536x698.jpg',
  'Preflop-Hand-Categories-1536x698.jpg',
  'Unopened-pot-1536x698.jpg',
]

/** View, file, and width in pixels: about three times what a phone shows. */
const PICTURES = [
  ...[...cards, 'bc', 'b1fv', 'noCard', 'b1'].map(card => [card, `cards/${card}.png`, 220]),
  ...['dealer', 'redchip', 'bluechip', 'correct', 'mistake'].map(piece => [piece, `${piece}.png`, 96]),
  ...numbers(9).map(level => [`level-${level}`, `levels/${level}.png`, 128]),
  ...['Hand_Ranking', 'Best_Hand', 'Odds'].flatMap(trainer =>
    numbers(9).map(level => [`${trainer}-${level}`, `lobbyButtons/${trainer}/${level}.png`, 1080]),
  ),
  ['simulator', 'lobbyButtons/simulator.png', 1080],
  ['tools-1', 'lobbyButtons/Tools/1.png', 1080],
  ['tools-2', 'lobbyButtons/Tools/2.png', 1080],
  ['googlePlay', 'lobbyButtons/googlePlay.png', 600],
  ['appStore', 'lobbyButtons/appStore.png', 600],
  ['appStore', 'lobbyButtons/appStoreCentered.png', 600],
  ...TUTORIALS.map((file, index) => [`tutorial-${index + 1}`, `tutorials/${file}`, 660]),
  ['logo', 'logo.png', 900],
  ['icon', 'icon.png', 192],
]

const browser = await chromium.launch({ executablePath: ensureBrowser() })
const page = await browser.newPage()
for (const [view, file, width] of PICTURES) {
  const box = new RegExp(`<view id="${view}" viewBox="([^"]+)"`).exec(art)?.[1]
  if (!box) throw new Error(`art.svg has no view "${view}"`)
  const [, , w, h] = box.split(' ').map(Number)
  const height = Math.round((width * h) / w)
  const source = art.replace(/viewBox="[^"]+"/, `viewBox="${box}" width="${width}" height="${height}"`)
  const photo = file.endsWith('.jpg')
  const data = await page.evaluate(
    async ({ source, width, height, photo }) => {
      const image = new Image()
      image.src = URL.createObjectURL(new Blob([source], { type: 'image/svg+xml' }))
      await image.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width, height })
      const context = canvas.getContext('2d')
      context.drawImage(image, 0, 0, width, height)
      const pixels = context.getImageData(0, 0, width, height)
      const bytes = photo
        ? await new Promise(done => canvas.toBlob(blob => blob.arrayBuffer().then(done), 'image/jpeg', 0.86))
        : pixels.data
      return btoa(Array.from(new Uint8Array(bytes.buffer ?? bytes), byte => String.fromCharCode(byte)).join(''))
    },
    { source, width, height, photo },
  )
  const bytes = new Uint8Array(Buffer.from(data, 'base64'))
  const target = join(IMAGES, file)
  mkdirSync(dirname(target), { recursive: true })
  writeFileSync(target, photo ? bytes : indexedPng(bytes, width, height))
}
await browser.close()
console.log(`${PICTURES.length} pictures in ${IMAGES}`)
