/*
 * Starts the built server, opens it in Chromium as a phone, and yields how many bytes the lobby
 * loads and how many frames of work lie between a tap and its effect. Each page gets a browser
 * context of its own, with settings already in its storage, so no page profits from another's
 * cache. framesUntil measures a single tap; the functions here bring the page to where it can be
 * tapped and repeat until enough figures are there. It needs dist/server.mjs and a free port, and
 * ends browser and server when it is done.
 */
import { chromium } from '@playwright/test'
import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { findBrowser } from '../testing/browser.mjs'
import { framesUntil } from './frames.mjs'

const PORT = process.env.PORT ?? '4173'
const APP = `http://localhost:${PORT}`

/** A phone whose player knows the app, and practises at a table that doesn't keep him waiting. */
const PHONE = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true }
const STORED = {
  deviceId: '1798750000000',
  genericTourShown: 'yes',
  preflopTourShown: 'yes',
  playOrPractice: 'practice',
  pokerSpeed: '7',
  simulatorTrainingMode: 'preflop',
}

const TRAINERS = { 'preflop trainer': 'preflop-trainer', simulator: 'poker-simulator' }
const SCREENS = {
  'Poker Simulator': 'app-poker-simulator-settings',
  'Pot Odds': 'app-odds',
  'Range Viewer': 'app-rangeeditor',
}

/** How often each is measured. */
const TIMES = 5
const COLOUR = '.correctButton, .errorButton'
const CHART = '.range-modal[open]'

const middle = figures => figures.sort((a, b) => a - b)[figures.length >> 1]

async function startServer() {
  if (!existsSync('dist/server.mjs')) throw new Error('There is no app to measure yet: npm run build')
  // Any answer counts, even an error status; only a failed request gives undefined. A port in use
  // is refused, as the figures would be those of another program.
  const isThere = () => fetch(APP).catch(() => undefined)
  if (await isThere()) throw new Error(`Port ${PORT} is taken. Name another one in PORT.`)
  const env = { ...process.env, PORT, DATA_DIR: mkdtempSync(join(tmpdir(), 'tavrun-bench-')) }
  const server = spawn(process.execPath, ['dist/server.mjs'], { env, stdio: 'ignore' })
  while (!(await isThere())) await new Promise(done => setTimeout(done, 200))
  return server
}

async function openPage(browser, path, connection) {
  const localStorage = Object.entries(STORED).map(([name, value]) => ({ name, value }))
  const context = await browser.newContext({
    ...PHONE,
    storageState: { cookies: [], origins: [{ origin: APP, localStorage }] },
  })
  const page = await context.newPage()
  // Runs before the page's own scripts, so the app finds this value from the start. Without a
  // connection given, navigator.connection is undefined.
  await page.addInitScript(value => Object.defineProperty(navigator, 'connection', { value }), connection)
  await page.goto(`${APP}/${path}`)
  return page
}

/** What a visit of the lobby loads: until its first picture is asked for, and afterwards. */
async function bytesOfLobby(browser, connection) {
  const page = await openPage(browser, 'lobby', connection)
  await page.getByRole('button', { name: 'Pot Odds' }).waitFor()
  // The network may have been idle already, and then waiting for idleness returns at once. The
  // pause lets later downloads begin.
  await page.waitForTimeout(5000)
  await page.waitForLoadState('networkidle')
  const files = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .map(({ name, startTime, transferSize }) => ({ name, startTime, transferSize })),
  )
  await page.context().close()
  // The start of this picture's download is the border, and the picture itself counts as after.
  // The page's HTML is no resource entry, so it isn't part of either sum.
  const picture = files.find(({ name }) => name.endsWith('logo.png')).startTime
  const sum = some => some.reduce((bytes, { transferSize }) => bytes + transferSize, 0) / 1000
  return {
    start: sum(files.filter(({ startTime }) => startTime < picture)),
    after: sum(files.filter(({ startTime }) => startTime >= picture)),
  }
}

/**
 * Keeps the first figure apart from the median of the rest: 9, 4, 6, 5 and 3 give 9.0 first and
 * 5.0 later, the upper middle of four.
 */
function tell([first, ...later]) {
  return `${first.toFixed(1)} frames first, ${middle(later).toFixed(1)} later`
}

/** How long it takes from an answer until the page has what the selector names. Answers without it are left out. */
async function answerUntil(page, selector) {
  const answers = page.locator(
    "app-game-footer .answers:not([aria-disabled='true']) ion-button:not([hidden], .button-disabled)",
  )
  for (let tap = 0; ; tap++) {
    await answers.first().waitFor()
    await page.waitForTimeout(1000)
    // Walks through the buttons in turn, as not every answer brings up what is waited for: with
    // three buttons, taps 0 to 3 press 0, 1, 2 and 0.
    const answer = answers.nth(tap % (await answers.count()))
    const taken = await framesUntil(page, selector, () => answer.tap())
    await page.keyboard.press('Escape')
    if (taken) return taken
  }
}

async function tapsOf(browser, trainer) {
  const page = await openPage(browser, trainer)
  const frames = []
  while (frames.length < TIMES) frames.push(await answerUntil(page, COLOUR))
  await page.context().close()
  return frames
}

async function firstChart(browser) {
  const frames = []
  while (frames.length < TIMES) {
    // A new page for every figure, as only the first chart is wanted.
    const page = await openPage(browser, TRAINERS.simulator)
    frames.push(await answerUntil(page, CHART))
    await page.context().close()
  }
  return middle(frames)
}

async function visitsOf(browser, button, screen) {
  const page = await openPage(browser, 'lobby')
  const frames = []
  while (frames.length < TIMES) {
    const tile = page.getByRole('button', { name: button })
    await tile.waitFor()
    // The longer first wait gives what the lobby loads afterwards time to arrive before the tap.
    await page.waitForTimeout(frames.length === 0 ? 6000 : 1000)
    // Ionic hides a page with this class until it is ready, so the element alone isn't yet a
    // screen in view.
    const taken = await framesUntil(page, `${screen}:not(.ion-page-invisible)`, () => tile.tap())
    if (taken) frames.push(taken)
    await page.goBack()
  }
  await page.context().close()
  return frames
}

/** What a player waits for: the bytes of the start, a screen after a tap, and the colour of an answer. */
export async function* waits() {
  const server = await startServer()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const quick = await bytesOfLobby(browser)
    const slow = await bytesOfLobby(browser, { effectiveType: '3g' })
    yield ['The start over the wire', `${quick.start.toFixed(0)} kB`]
    yield ['What follows the lobby, on a slow line', `${quick.after.toFixed(0)} kB, ${slow.after.toFixed(0)} kB`]
    for (const [name, trainer] of Object.entries(TRAINERS)) {
      yield [`From a tap to its colour, ${name}`, tell(await tapsOf(browser, trainer))]
    }
    yield ['From a mistake to the first chart, simulator', `${(await firstChart(browser)).toFixed(1)} frames`]
    for (const [name, screen] of Object.entries(SCREENS)) {
      yield [`From the lobby to ${name}`, tell(await visitsOf(browser, name, screen))]
    }
  } finally {
    await browser.close()
    server.kill()
  }
}
