import { numberSetting, textSetting } from '../platform/setting'
import { mapRouteToScreen, normalizeRoutePath } from './screens'

const lastRoute = textSetting('lastResumableRoute')
const savedAt = numberSetting('lastResumableRouteSavedAt')
const OLDEST = 30 * 60_000
const SCREENS = ['range-viewer', 'poker_simulator_settings']
const HOME = ['/', '/tabs', '/tabs/lobby', '/lobby']

const isResumable = (url: string) => SCREENS.includes(mapRouteToScreen(normalizeRoutePath(url)))

export const isHome = (url: string): boolean => HOME.includes(normalizeRoutePath(url))

/** Android ends apps in the background. Where the player can go on later is kept; any other screen forgets it. */
export function persistLastResumableRoute(url: string): void {
  if (!isResumable(url)) return clearStoredResumableRoute()
  lastRoute.write(url)
  savedAt.write(Date.now())
}

/** The route to go back to. It is offered once. */
export function takeLastResumableRoute(): string | undefined {
  const url = lastRoute.read()
  const age = Date.now() - (savedAt.read() ?? 0)
  clearStoredResumableRoute()
  return url && age <= OLDEST && isResumable(url) ? url : undefined
}

function clearStoredResumableRoute(): void {
  lastRoute.clear()
  savedAt.clear()
}
