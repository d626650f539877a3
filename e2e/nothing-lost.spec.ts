import { expect, test, type BrowserContext, type Page } from '@playwright/test'
import { createAccount, press, remember } from './player'

/** Opens the simulator and makes one mistake: nobody should limp from there. */
async function play(context: BrowserContext, beforeAnswer?: () => Promise<void>): Promise<Page> {
  const page = await context.newPage()
  await page.goto('/poker-simulator?spotAction=Unopened%20pot&spotHeroPos=LJ')
  await expect(page.getByRole('button', { name: 'Call', exact: true })).toBeEnabled()
  await beforeAnswer?.()
  await press(page, 'Call')
  await expect(page.locator('.range-modal[open]')).toContainText('You Called')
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
  await remember(context, {
    session: await createAccount(context.request, 'Mia'),
    webFirstHandPlayed: 'true',
    simulatorTrainingMode: 'preflop',
    simulatorMode: 'practice',
  })

  const closed = await play(context)
  await closed.close()
  await expectSessions(context, 1)

  const cutOff = await play(context, () => context.setOffline(true))
  await cutOff.close()
  await context.setOffline(false)
  await expectSessions(context, 2)
})
