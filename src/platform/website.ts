/** Pages of the product's web site. They lie beside the app and open in a window of their own. */
export const READING_CHARTS = '/preflop-range-charts/'
