import { signal } from '@angular/core'

/** The tab bar is hidden until a tab's screen is ready for it, and stays from then on. */
export const tabBarShown = signal(false)
