import { DestroyRef, inject, signal, type Signal } from '@angular/core'

/** Whether the screen is as the query says, now and after it was turned. For a field of a component: it injects. */
export function mediaQuery(query: string): Signal<boolean> {
  const media = matchMedia(query)
  const matches = signal(media.matches)
  const update = () => matches.set(media.matches)
  media.addEventListener('change', update)
  inject(DestroyRef).onDestroy(() => media.removeEventListener('change', update))
  return matches.asReadonly()
}
