import { environment } from './environment'
import { isNative } from './native'

/** Pages beside the app. They open in a window of their own. */
const articleBaseUrl = environment.server
export const READING_CHARTS = `${articleBaseUrl}/preflop-range-charts/`
export const PRINTABLE_CHARTS = `${articleBaseUrl}/printable-range-charts/`
export const PRIVACY_POLICY = `${articleBaseUrl}/privacy-policy/`
export const TERMS = `${articleBaseUrl}/terms-and-conditions/`
export const ROADMAP = `${articleBaseUrl}/roadmap/`

/** The player goes on where he was when he comes back. */
export function openArticle(path: string): void {
  window.open(articleBaseUrl + path, '_blank')
}

/** Where an article can be framed. Null in a phone app that doesn't know its server. */
export function articleAddress(slug: string): string | null {
  if (isNative() && !environment.server) return null
  return `${environment.server || location.origin}/${slug}`
}
