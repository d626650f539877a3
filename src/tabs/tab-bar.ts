import { signal } from '@angular/core'
import type { ToastOptions } from '@ionic/core'

/** The tab bar is hidden until a tab's screen is ready for it, and stays from then on. */
export const tabBarShown = signal(false)

/** Where a tab tells something: over the bar. */
export const aboveTabBar = (): ToastOptions => ({
  position: 'bottom',
  positionAnchor: document.querySelector('ion-tab-bar') ?? undefined,
})
