import { expect, test, type Browser } from '@playwright/test'
import { createAccount, remember } from './player'

/** A player with three scores in the odds trainer, signed in on a device of his own. */
async function openAs(browser: Browser, session: string, viewport: { width: number; height: number }) {
  const page = await (await browser.newContext({ viewport })).newPage()
  await remember(page, { session })
  await page.goto('/leaderboard')
  return page
}

test('a player finds himself on the boards, and the same on phone and laptop; a guest finds the way in', async ({
  page,
  browser,
  request,
}) => {
  const userName = 'Curve'
  const session = await createAccount(request, userName)
  const headers = { authorization: `Bearer ${JSON.parse(session).token}` }
  const time = (minute: number) => ({ $date: Date.now() - minute * 60_000 })
  const set = (collection: string, id: string | undefined, data: object) => ({ kind: 'set', collection, id, data })
  const writes = [
    ...[9, 4, 7].map((score, n) => set('scores', undefined, { userName, game: 'odds', score, timestamp: time(n) })),
    set('oddsMonthlyHiScore', userName, { userName, totalScore: 9, timestamp: time(0) }),
    set('totalMonthlyHiScore', userName, { userName, totalScore: 9, timestamp: time(0) }),
  ]
  await request.post('/api/documents/commit', { headers, data: { id: 'scores of a curve', writes, seen: [] } })

  for (const viewport of [
    { width: 360, height: 640 },
    { width: 1366, height: 768 },
  ]) {
    const device = await openAs(browser, session, viewport)
    await expect(device.locator('ion-badge')).toHaveText('9')
    await device.getByText('Odds', { exact: true }).click()
    await expect(device.locator('.markUser')).toHaveText(`${userName}9`)
    await expect(device.getByRole('img', { name: 'Chart of 3 values, the last 9' })).toBeVisible()
  }

  await page.goto('/leaderboard')
  await page.getByRole('button', { name: 'Login to compete and track your progress' }).click()
  await expect(page.getByLabel('Username')).toBeVisible()
})
