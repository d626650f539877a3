function dropSecondTap(event: MouseEvent): void {
  if (event.detail !== 2) return
  event.preventDefault()
  event.stopImmediatePropagation()
}

/** For what a tap opens or closes: the second one of a double tap was meant for what lay there before. */
export function ignoreSecondTap(): void {
  globalThis.addEventListener?.('click', dropSecondTap, { capture: true, once: true })
}
