/** How long (in ms) something may take to show on a busy machine. */
const PATIENCE = 1500

/** Tasks, frames and marks. */
const CATEGORIES = ['disabled-by-default-devtools.timeline', 'devtools.timeline', 'blink.user_timing']

/** A phone's processor is four times as slow, and a frame lasts a sixtieth of a second. */
const framesOf = milliseconds => (milliseconds * 4) / (1000 / 60)

/** Notes in the page's trace when it is tapped, and when it first has what the selector names. */
function watch(selector) {
  performance.clearMarks()
  addEventListener('pointerdown', () => performance.mark('tapped'), { capture: true, once: true })
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)) return
    performance.mark('shown')
    observer.disconnect()
  })
  observer.observe(document.body, { subtree: true, childList: true, attributes: true })
}

/**
 * How long the page's main thread works from a tap until what the selector names is painted, in frames. Time in which
 * other programs are at work doesn't count. Undefined when something else came of the tap.
 */
export async function framesUntil(page, selector, tap) {
  const browser = page.context().browser()
  await page.evaluate(watch, selector)
  await browser.startTracing(page, { categories: CATEGORIES })
  await tap()
  const isShown = () => performance.getEntriesByName('shown').length > 0
  await page.waitForFunction(isShown, undefined, { polling: 200, timeout: PATIENCE }).catch(() => undefined)
  await page.waitForTimeout(200)
  const { traceEvents } = JSON.parse(await browser.stopTracing())
  const [tapped, shown] = ['tapped', 'shown'].map(mark => traceEvents.find(({ name }) => name === mark))
  if (!shown) return undefined
  const ofThread = traceEvents.filter(({ pid, tid }) => pid === tapped.pid && tid === tapped.tid)
  const painted = ofThread.find(({ name, ts }) => name === 'Commit' && ts >= shown.ts) ?? shown
  const time = ofThread
    .filter(({ name, ts, dur }) => name === 'RunTask' && ts + dur >= tapped.ts && ts <= painted.ts)
    .reduce((sum, { tdur = 0 }) => sum + tdur, 0)
  return framesOf(time / 1000)
}
