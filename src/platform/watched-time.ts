let away = 0
let leftAt = globalThis.document?.hidden ? Date.now() : undefined

globalThis.document?.addEventListener('visibilitychange', () => {
  if (document.hidden) leftAt ??= Date.now()
  else if (leftAt !== undefined) {
    away += Date.now() - leftAt
    leftAt = undefined
  }
})

/** A clock (in ms) that stands while the player looks at something else. */
export const watchedTime = (): number => (leftAt ?? Date.now()) - away
