import { expect, type APIRequestContext, type BrowserContext, type Page } from '@playwright/test'

/** Makes an account. Answers the session that a device keeps of a player who is signed in. */
export async function createAccount(request: APIRequestContext, displayName: string): Promise<string> {
  const email = `${displayName.replace(' ', '.')}@example.org`.toLowerCase()
  const created = await request.post('/api/accounts/create', {
    data: { email, password: 'a long secret', displayName },
  })
  await expect(created).toBeOK()
  return created.text()
}

/** What a device has kept of earlier visits. What the app stores from now on replaces it. */
export const remember = (device: Page | BrowserContext, items: Record<string, string>) =>
  device.addInitScript(items => {
    for (const [key, value] of Object.entries(items)) localStorage[key] ??= value
  }, items)

/** The app as an Android phone has it installed. The phone itself answers nothing. */
export const inPhoneApp = (page: Page) =>
  page.addInitScript(() => Object.assign(window, { androidBridge: { postMessage: () => undefined } }))

export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** A spinner covers an article for a while. When it has gone, the article has the focus. */
export const articleOpened = (page: Page) => expect(page.locator('iframe[name=eventsPage]')).toBeFocused()
