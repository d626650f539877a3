import { environment } from '../platform/environment'
import type { Player } from '../services/player-session'

/** What the styles of every screen may ask for: a phone's browser, and an account that takes pictures for the stores. */
export function markBody(player: Player | null, isPhoneBrowser: boolean): void {
  const takesPictures = environment.screenshotAccounts.includes(player?.email.toLowerCase() ?? '')
  document.body.classList.toggle('screenshot-user', takesPictures)
  document.body.classList.toggle('mobile-web', isPhoneBrowser && !takesPictures)
}
