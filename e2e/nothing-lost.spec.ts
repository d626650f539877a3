import { expect, test, type BrowserContext, type Page } from '@playwright/test'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Opens the simulator and makes one mistake: nobody should limp from there. */
async function play(context: BrowserContext, beforeAnswer?: () => Promise<void>): Promise<Page> {
  const page = await context.newPage()
  await page.goto('/poker-simulator?spotAction=Unopened%20pot&spotHeroPos=LJ')
  await expect(page.getByRole('button', { name: 'Call', exact: true })).toBeEnabled()
  await beforeAnswer?.()
  await press(page, 'Call')
  await expect(page.locator('.range-modal')).toContainText('You Called')
  return page
}

async function expectSessions(context: BrowserContext, count: number): Promise<void> {
  const page = await context.newPage()
  await page.goto('/poker-simulator-settings')
  await press(page, 'View Details')
  await expect(page.locator('app-dashboard')).toContainText(new RegExp(`${count} sessions? played`))
  await expect(page.locator('app-dashboard').getByRole('button', { name: /Unopened pot/ })).toContainText(`${count}`)
  await page.close()
}

test('a session arrives, also when its page is closed in mid-hand or the network has gone', async ({ context }) => {
  const account = { email: 'mia@example.org', password: 'secret of Mia', displayName: 'Mia' }
  const session = await (await context.request.post('/api/accounts/create', { data: account })).text()
  const stored = { session, webFirstHandPlayed: 'true', simulatorTrainingMode: 'preflop', simulatorMode: 'practice' }
  await context.addInitScript(items => {
    for (const [key, value] of Object.entries(items)) if (!localStorage.getItem(key)) localStorage.setItem(key, value)
  }, stored)

  const closed = await play(context)
  await closed.close()
  await expectSessions(context, 1)

  const cutOff = await play(context, () => context.setOffline(true))
  await cutOff.close()
  await context.setOffline(false)
  await expectSessions(context, 2)
})
