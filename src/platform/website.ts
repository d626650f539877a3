import { environment } from './environment'

/** Pages beside the app. They open in a window of their own. */
export const READING_CHARTS = `${environment.server}/preflop-range-charts/`
export const PRINTABLE_CHARTS = `${environment.server}/printable-range-charts/`
