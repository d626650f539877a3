import { expect, test, type Page, type Route } from '@playwright/test'
import { HAND_LISTS, RANGE_FAMILIES } from '../src/core/range-families'
import { remember } from './player'

// All choices lie beside the chart. A screen that is held upright folds some away.
test.use({ viewport: { width: 1366, height: 768 } })

const RED = 'rgb(255, 106, 106)'
const LIGHT_BLUE = 'rgb(190, 226, 255)'

const query = (page: Page) => new URL(page.url()).search.slice(1)
const title = (page: Page) => page.locator('h1')
const choose = (page: Page, row: string, option: string) =>
  page.getByRole('group', { name: row }).getByRole('button', { name: option, exact: true }).click()

/** The colour at the left edge of a hand's cell. */
const colorOf = (page: Page, hand: string) =>
  page
    .locator('app-range-chart')
    .getByText(hand, { exact: true })
    .evaluate(cell => {
      const { left, bottom } = cell.getBoundingClientRect()
      return getComputedStyle(
        document.elementsFromPoint(left + 2, bottom - 2).find(({ tagName }) => tagName === 'path')!,
      ).fill
    })

/** Another address inside the running app, as the browser's back and forward buttons bring it. */
const goTo = (page: Page, address: string) =>
  page.evaluate(target => {
    history.pushState({}, '', target)
    dispatchEvent(new PopStateEvent('popstate'))
  }, address)

test('a link opens its range in the stored colours, and a later change of colours shows at once', async ({ page }) => {
  await remember(page, { theme: 'theme_2' })
  await page.goto('/range-viewer?format=mtt&rangeType=gto&players=8&stack=40&scenario=vs-raise&hero=CO&villain=EP2')
  await expect(title(page)).toHaveText('CO vs EP2 Open')
  await expect(page.getByText('MTT • GTO • 40bb • 3-bet 6.9bb')).toBeVisible()
  expect(await colorOf(page, 'AA')).toBe(LIGHT_BLUE)

  await page.getByRole('button', { name: 'Red and green' }).click()
  expect(await colorOf(page, 'AA')).toBe(RED)
  await page.reload()
  await expect(title(page)).toHaveText('CO vs EP2 Open')
  expect(await colorOf(page, 'AA')).toBe(RED)
})

test('the address follows the choices without filling the history', async ({ page }) => {
  await page.goto('/range-viewer')
  await expect(title(page)).toHaveText('LJ Open')
  await expect.poll(() => query(page)).toBe('format=cash&rangeType=kvx&players=6&stack=100&scenario=open&hero=LJ')
  const entries = await page.evaluate(() => history.length)

  await choose(page, 'Scenario', 'vs 3bet')
  await choose(page, 'Hero', 'CO')
  await choose(page, 'Villain', 'BTN')
  await expect(title(page)).toHaveText('CO vs BTN 3-bet')
  await expect
    .poll(() => query(page))
    .toBe('format=cash&rangeType=kvx&players=6&stack=100&scenario=vs-3bet&hero=CO&villain=BTN')
  expect(await page.evaluate(() => history.length)).toBe(entries)
})

test('an address that the page wrote itself changes nothing: a hidden villain keeps his seat', async ({ page }) => {
  await page.goto('/range-viewer?scenario=vs-raise&hero=BTN&villain=CO')
  await choose(page, 'Scenario', 'Open')
  await expect.poll(() => query(page)).toContain('scenario=open&hero=BTN')
  await choose(page, 'Scenario', 'vs raise')
  await expect(title(page)).toHaveText('BTN vs CO Open')
})

test('an address that the player goes back to is shown, also right after the page wrote its own', async ({ page }) => {
  await page.goto('/range-viewer?scenario=open&hero=CO')
  await expect(title(page)).toHaveText('CO Open')
  // Choosing what is chosen already writes an equal address, of which the router says nothing.
  await choose(page, 'Format', 'Cash')
  await choose(page, 'Format', 'Cash')
  await goTo(page, '/range-viewer?scenario=vs-raise&hero=BB&villain=BTN')
  await expect(title(page)).toHaveText('BB vs BTN Open')
  await page.goBack()
  await expect(title(page)).toHaveText('CO Open')
  await page.goForward()
  await expect(title(page)).toHaveText('BB vs BTN Open')
})

test('a player who goes elsewhere at once is not called back by the address that the page still writes', async ({
  page,
}) => {
  /** Nothing counts as painted until the answer is called. */
  const keepBusy = () =>
    page.evaluateHandle(() => {
      const { requestAnimationFrame } = window
      const waiting: FrameRequestCallback[] = []
      window.requestAnimationFrame = callback => waiting.push(callback)
      return () => {
        window.requestAnimationFrame = requestAnimationFrame
        for (const callback of waiting) requestAnimationFrame(callback)
        return new Promise(done => requestAnimationFrame(() => setTimeout(done)))
      }
    })
  // On a slow line the code of another screen comes when it is opened.
  await page.addInitScript(() => Object.defineProperty(navigator, 'connection', { value: { effectiveType: '3g' } }))
  await page.goto('/range-viewer?scenario=open&hero=CO')
  await expect(title(page)).toHaveText('CO Open')

  let paint = await keepBusy()
  await choose(page, 'Hero', 'BTN')
  await goTo(page, '/range-viewer?scenario=vs-raise&hero=BB&villain=BTN')
  await expect(title(page)).toHaveText('BB vs BTN Open')
  await paint.evaluate(paint => paint())
  expect(query(page)).toBe('scenario=vs-raise&hero=BB&villain=BTN')

  paint = await keepBusy()
  await choose(page, 'Villain', 'CO')
  const code = new Promise<Route>(resolve => void page.route('**/chunk-*.js', resolve, { times: 1 }))
  await page.getByText('Your Ranges').click()
  await page.getByRole('button', { name: 'Log in' }).click()
  const underWay = await code
  await paint.evaluate(paint => paint())
  await underWay.continue()
  await expect(page).toHaveURL('/account/signup')
})

test('after a quick run of choices title, chart and address show the last', async ({ page }) => {
  await page.goto('/range-viewer')
  await expect(title(page)).toHaveText('LJ Open')
  await page.evaluate(async () => {
    for (const text of [
      'MTT',
      'GTO',
      '20',
      'vs raise',
      'BB',
      'CO',
      'Cash',
      'KVX',
      'vs 3bet',
      'vs raise',
      'BB',
      'BTN',
    ]) {
      const chips = [...document.querySelectorAll<HTMLElement>('.chip')].filter(chip => chip.innerText.trim() === text)
      chips.at(-1)!.click()
      await new Promise(requestAnimationFrame)
    }
  })
  await expect(title(page)).toHaveText('BB vs BTN Open')
  await expect(page.locator('.chart-legend')).toContainText('Raise 14.2%')
  await expect
    .poll(() => query(page))
    .toBe('format=cash&rangeType=kvx&players=6&stack=100&scenario=vs-raise&hero=BB&villain=BTN')
  await expect(title(page)).toHaveText('BB vs BTN Open')
})

test('held upright, a phone has the whole chart in sight, and the line over it opens the choices that it names', async ({
  page,
}) => {
  for (const [width, height, rowsOfKinds] of [
    [820, 1180, 2],
    [390, 844, 2],
    [360, 640, 0],
  ]) {
    await page.setViewportSize({ width, height })
    await page.goto('/range-viewer?rangeType=gto&scenario=vs-3bet&hero=CO&villain=BTN')
    await expect(page.getByRole('group', { name: /Format|Range Type/ })).toHaveCount(rowsOfKinds)
    await expect(page.locator('.chart-legend')).toBeInViewport({ ratio: 1 })
  }
  await page.goto('/range-viewer?scenario=vs-3bet&hero=CO&villain=BTN')
  await page.getByRole('button', { name: 'Cash • KVX • 6-max • 100bb • 4-bet' }).click()
  await choose(page, 'Format', 'MTT')
  await choose(page, 'Players', '9')
  await page.getByRole('button', { name: 'MTT • KVX • 9-max • 100bb • Open' }).click()
  await expect(page.getByRole('group', { name: 'Players' })).toHaveCount(0)
  await expect(page.getByText('22', { exact: true })).toBeInViewport({ ratio: 1 })
})

test('on a phone held sideways every text fits, and the chart stays in sight beside the choices', async ({ page }) => {
  for (const [width, height] of [
    [640, 360],
    [844, 390],
  ]) {
    await page.setViewportSize({ width, height })
    await page.goto('/range-viewer?players=9')
    await choose(page, 'Range Type', 'GTO')
    await choose(page, 'Scenario', 'vs 3bet')
    const cutOff = await page
      .locator('.chip, app-range-chart button')
      .evaluateAll(buttons => buttons.filter(button => button.scrollWidth > button.clientWidth).length)
    expect(cutOff).toBe(0)
    await page.getByRole('link', { name: 'How to read chart' }).scrollIntoViewIfNeeded()
    await expect(title(page)).toBeInViewport({ ratio: 1 })
    await expect(page.locator('.chart-legend')).toBeInViewport({ ratio: 1 })
  }
})

test('a change of seat, scenario or family gives the cells of the chart other colours, and builds none anew', async ({
  page,
}) => {
  await page.goto('/range-viewer?scenario=vs-raise')
  await expect(title(page)).toHaveText('HJ vs LJ Open')
  const rebuilt = await page.locator('app-range-chart').evaluateHandle(chart => {
    const changes: MutationRecord[] = []
    new MutationObserver(records => changes.push(...records)).observe(chart, { childList: true, subtree: true })
    return changes
  })
  for (const [row, option] of [
    ['Hero', 'BB'],
    ['Villain', 'BTN'],
    ['Scenario', 'vs 4bet'],
    ['Range Type', 'GTO'],
    ['Format', 'MTT'],
  ]) {
    const before = await page.locator('app-range-chart').innerHTML()
    await choose(page, row, option)
    await expect.poll(() => page.locator('app-range-chart').innerHTML()).not.toBe(before)
  }
  expect(await rebuilt.evaluate(changes => changes.length)).toBe(0)
})

test('a guest finds the charts to print on the page that explains them', async ({ page, context }) => {
  await page.goto('/range-viewer?rangeType=simple')
  const article = context.waitForEvent('page')
  await page.getByRole('link', { name: 'PDF' }).click()
  const toTheCharts = (await article).getByRole('link', { name: 'tournaments' })
  const window = context.waitForEvent('page')
  await toTheCharts.click()
  const charts = await window
  await expect(charts.locator('h1')).toHaveText('Preflop ranges: MTT - 100 bb KVX')
  await expect(charts.locator('figure')).toHaveCount(65)
})

test('other programs find every table, and the hands that are dealt from them, as JSON', async ({ request }) => {
  const read = async (file: string) => (await request.get(`/assets/${file}.json`)).json()
  for (const { table } of RANGE_FAMILIES) {
    expect(await read(`preflopRanges/${table}`), table).toMatchObject({ WideRange: { AA: 1 }, EmptyRange: { AA: 0 } })
  }
  for (const list of Object.keys(HAND_LISTS)) {
    const hands = await read(`postflopHands/${list}`)
    expect(hands.at(-1), list).toMatchObject({
      board: { length: 5 },
      yourCards: { length: 2 },
      riverEquity: expect.any(Number),
    })
  }
})
