import { expect, test, type Page } from '@playwright/test'
import { doubleTap } from './player'

const panel = (page: Page) => page.locator('app-gameplanoverview')
const cell = (page: Page, texture: string, column: number) =>
  panel(page).getByRole('row', { name: texture }).getByRole('button').nth(column)

test('the gameplan opens from the settings, tells about a cell, and goes back to the overview', async ({ page }) => {
  await page.goto('/poker-simulator-settings')
  await doubleTap(page.getByRole('button', { name: 'View Postflop Gameplan' }), 'app-gameplanoverview')
  await expect(panel(page)).toContainText('Overview of ranges when facing a check / first to act:')
  await expect(panel(page)).not.toContainText('Recommended range is')

  await panel(page).getByText('Note: This is one strong').scrollIntoViewIfNeeded()
  await cell(page, 'High Card', 0).click()
  await expect(panel(page).getByText('Recommended range is Loose+.')).toBeInViewport()
  await expect(panel(page)).toContainText('No bet made on this street. There are 0 bets in the pot postflop.')
  await expect(panel(page)).toContainText('Loose+ Betting Range: Straight Flush, Four of a Kind,')
  await cell(page, 'Low Cards', 0).click()
  await expect(panel(page)).toContainText('Recommended range is Loose.')
  await cell(page, 'Low Cards', 0).click()
  await expect(panel(page)).not.toContainText('Recommended range is')

  await cell(page, 'High Card', 0).click()
  await page.locator('ion-select').click()
  await page.locator('ion-popover').getByText('Facing a bet').click()
  await expect(panel(page)).toContainText('Overview of ranges when facing a bet:')
  await expect(panel(page)).not.toContainText('Special cases')

  await panel(page).getByRole('button', { name: 'Hand Classes' }).click()
  await expect(page.locator('ion-alert b')).toHaveCount(33)
  await page.getByRole('button', { name: 'OK' }).click()

  await panel(page).getByRole('button', { name: 'Close' }).click()
  await expect(panel(page)).toHaveCount(0)
})

test('a gameplan that is open goes with its screen, and so does a menu', async ({ page }) => {
  await page.goto('/lobby')
  await page.getByRole('button', { name: 'Poker Simulator' }).click()
  await page.getByRole('button', { name: 'View Postflop Gameplan' }).click()
  await page.locator('ion-select').click()
  await expect(page.locator('ion-popover')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('heading', { name: 'Exercises' })).toBeVisible()
  await expect(page.locator('ion-popover, ion-modal')).toHaveCount(0)
})
