import { deviceStorage } from '../platform/device-storage'
import { mapRouteToScreen, normalizeRoutePath } from './screens'

const ROUTE = 'lastResumableRoute'
const SAVED_AT = 'lastResumableRouteSavedAt'
const OLDEST = 30 * 60_000
const SCREENS = ['range-viewer', 'poker_simulator_settings']
const HOME = ['/', '/tabs', '/tabs/lobby', '/lobby']

const isResumable = (url: string) => SCREENS.includes(mapRouteToScreen(normalizeRoutePath(url)))

export const isHome = (url: string): boolean => HOME.includes(normalizeRoutePath(url))

/** Android ends apps in the background. Where the player can go on later is kept; any other screen forgets it. */
export function persistLastResumableRoute(url: string): void {
  if (!isResumable(url)) return clearStoredResumableRoute()
  deviceStorage.set(ROUTE, url)
  deviceStorage.set(SAVED_AT, String(Date.now()))
}

/** The route to go back to. It is offered once. */
export function takeLastResumableRoute(): string | undefined {
  const url = deviceStorage.get(ROUTE)
  const age = Date.now() - parseInt(deviceStorage.get(SAVED_AT) ?? '', 10)
  clearStoredResumableRoute()
  return url && age <= OLDEST && isResumable(url) ? url : undefined
}

function clearStoredResumableRoute(): void {
  deviceStorage.remove(ROUTE)
  deviceStorage.remove(SAVED_AT)
}
