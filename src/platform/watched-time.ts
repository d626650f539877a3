let away = 0
let leftAt = globalThis.document?.hidden ? performance.now() : undefined

globalThis.document?.addEventListener('visibilitychange', () => {
  if (document.hidden) leftAt ??= performance.now()
  else if (leftAt !== undefined) {
    away += performance.now() - leftAt
    leftAt = undefined
  }
})

/** A clock (in ms) that stands while the player looks at something else. Nobody can set it. */
export const watchedTime = (): number => (leftAt ?? performance.now()) - away
