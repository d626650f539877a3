/*
 * Lets Chromium draw SVG text and saves the result as picture files. `openPainter` starts one
 * browser with one page, `paint` sends a drawing there and gets its bytes back, and `close` has to
 * follow the last picture. PNGs go through `indexedPng`, while JPEGs are kept as the browser packs
 * them.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { chromium } from '@playwright/test'
import { ensureBrowser } from '../testing/browser.mjs'
import { indexedPng } from './indexed-png.mjs'

const IMAGES = 'src/assets/images'

/** A picture can't reach the fonts beside it, and not every machine has this one. */
const font = readFileSync('src/assets/fonts/roboto-latin.woff2', 'base64')
const FONT = `@font-face{font-family:Roboto;font-weight:400 600;src:url(data:font/woff2;base64,${font})}`

/** The drawings that every picture is laid from. */
export const art = readFileSync('src/look/art.svg', 'utf8').replace('<style>', `<style>${FONT}`)

/** Turns drawings into the files of the app's pictures. */
export async function openPainter() {
  const browser = await chromium.launch({ executablePath: ensureBrowser() })
  const page = await browser.newPage()
  return {
    /** `box` is the part of the drawing that the picture shows. */
    async paint(file, drawing, box, width) {
      const [, , w, h] = box.split(' ').map(Number)
      const height = Math.round((width * h) / w)
      // Only the first viewBox is replaced, the one of the drawing itself. Width and height make
      // the browser draw at the final size.
      const source = drawing.replace(/viewBox="[^"]+"/, `viewBox="${box}" width="${width}" height="${height}"`)
      const photo = file.endsWith('.jpg')
      const data = await page.evaluate(
        async ({ source, width, height, photo }) => {
          const image = new Image()
          image.src = URL.createObjectURL(new Blob([source], { type: 'image/svg+xml' }))
          // Drawn before it is decoded, the picture would be missing from the canvas.
          await image.decode()
          const canvas = Object.assign(document.createElement('canvas'), { width, height })
          const context = canvas.getContext('2d')
          context.drawImage(image, 0, 0, width, height)
          const pixels = context.getImageData(0, 0, width, height)
          const bytes = photo
            ? await new Promise(done => canvas.toBlob(blob => blob.arrayBuffer().then(done), 'image/jpeg', 0.7))
            : pixels.data
          // The JPEG comes as an ArrayBuffer, the pixels as a view on one, hence the `??`. Base64
          // brings the bytes out of the page as plain text.
          return btoa(Array.from(new Uint8Array(bytes.buffer ?? bytes), byte => String.fromCharCode(byte)).join(''))
        },
        { source, width, height, photo },
      )
      // The copy starts at offset 0 of its own buffer, which `indexedPng` needs to read whole
      // 32-bit words.
      const bytes = new Uint8Array(Buffer.from(data, 'base64'))
      const target = join(IMAGES, file)
      mkdirSync(dirname(target), { recursive: true })
      writeFileSync(target, photo ? bytes : indexedPng(bytes, width, height))
    },
    close: () => browser.close(),
  }
}
