import { inject, Injector } from '@angular/core'
import { NavigationStart, Router } from '@angular/router'
import type { ToastOptions } from '@ionic/core'
import { BACKEND } from '../platform/backend'
import { Overlay } from '../platform/overlay'
import { PlayerSession } from '../services/player-session'
import { aboveTabBar } from '../tabs/tab-bar'

/** Who sets a new password is a guest on his other devices. They tell him so, until he goes on or logs in. */
export function tellLostSessions(): void {
  const backend = inject(BACKEND)
  const injector = inject(Injector)
  const notice = new Overlay<ToastOptions>({
    async create(options) {
      const { ToastController } = await import('@ionic/angular/toast-controller')
      return injector.get(ToastController).create(options)
    },
  })
  inject(Router).events.subscribe(event => event instanceof NavigationStart && notice.close())
  inject(PlayerSession).onChange(player => {
    if (player) return notice.close()
    if (backend.lostAccount === null) return
    const isInTabs = !!document.querySelector<HTMLElement>('ion-tab-bar')?.offsetHeight
    void notice.open({
      ...(isInTabs ? aboveTabBar() : { position: 'top' }),
      message: 'Please log in again.',
      color: 'warning',
      buttons: [{ text: 'Close', role: 'cancel' }],
    })
  })
}
