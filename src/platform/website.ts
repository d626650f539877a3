import { environment } from './environment'

/** Pages beside the app. They open in a window of their own. */
const articleBaseUrl = environment.server
export const READING_CHARTS = `${articleBaseUrl}/preflop-range-charts/`
export const PRINTABLE_CHARTS = `${articleBaseUrl}/printable-range-charts/`

/** The player goes on where he was when he comes back. */
export function openArticle(path: string): void {
  window.open(articleBaseUrl + path, '_blank')
}
