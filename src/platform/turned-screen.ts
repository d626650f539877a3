/**
 * On a screen with container queries that is turned, Safari goes on with the media queries of before, until it lays
 * something out once more. This is something.
 */
export function followTurns(): void {
  const something = document.createElement('i')
  document.body.append(something)
  new ResizeObserver(() => (something.hidden = !something.hidden)).observe(document.body)
}
