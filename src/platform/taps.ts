/** The second tap of a double tap was meant for what lay there before. Who taps on means what he sees. */
export function dropSecondTap(event: MouseEvent): void {
  if (event.detail !== 2) return
  event.preventDefault()
  event.stopImmediatePropagation()
}
