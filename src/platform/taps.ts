/** The second tap of a double tap was meant for what lay there before. Who taps on means what he sees. */
export function dropSecondTap(event: MouseEvent): void {
  if (event.detail !== 2) return
  event.preventDefault()
  event.stopImmediatePropagation()
}

/** To be called when a tap closes something: the second one was not meant for what lies below it. */
export function spareWhatLiesBelow(): void {
  globalThis.addEventListener?.('click', dropSecondTap, { capture: true, once: true })
}
