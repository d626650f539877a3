/** Reports call a screen by its address, with underscores for dashes. These are called otherwise. */
const NAMES: Readonly<Record<string, string>> = {
  'odds-trainer': 'odds',
  'besthand-trainer': 'besthand',
  'handranking-trainer': 'handranking',
  'preflop-trainer': 'preflop',
  'postflop-trainer': 'handreading',
  'range-viewer': 'range-viewer',
  'preflop-settings': 'preflop-settings',
  'postflop-settings': 'postflop-settings',
}

/** An address without query and fragment. */
export function normalizeRoutePath(url = ''): string {
  return url.split(/[?#]/, 1)[0].trim() || '/'
}

/** Parameters in an address don't count: the screen is the same. */
export function mapRouteToScreen(path: string): string {
  const segments = path.split('/').filter(segment => segment)
  const key = (segments[0] === 'tabs' ? segments[1] : segments[0]) ?? 'lobby'
  return NAMES[key] ?? key.replaceAll('-', '_')
}
