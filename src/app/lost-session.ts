import { inject, Injector } from '@angular/core'
import type { ToastOptions } from '@ionic/core'
import { BACKEND } from '../platform/backend'
import { Overlay } from '../platform/overlay'
import { PlayerSession } from '../services/player-session'

/** Who sets a new password is a guest on his other devices. They tell him so until he logs in. */
export function tellLostSessions(): void {
  const backend = inject(BACKEND)
  const injector = inject(Injector)
  const notice = new Overlay<ToastOptions>({
    async create(options) {
      const { ToastController } = await import('@ionic/angular/toast-controller')
      return injector.get(ToastController).create(options)
    },
  })
  inject(PlayerSession).onChange(player => {
    if (player) return notice.close()
    if (backend.lostAccount === null) return
    void notice.open({
      message: 'Please log in again.',
      position: 'top',
      color: 'warning',
      buttons: [{ text: 'Close', role: 'cancel' }],
    })
  })
}
