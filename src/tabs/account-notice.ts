import { inject, Injectable, Injector } from '@angular/core'
import { NavigationStart, Router } from '@angular/router'
import type { ToastOptions } from '@ionic/core'
import { escapeText } from '../platform/markup'
import { Overlay } from '../platform/overlay'
import { aboveTabBar } from './tab-bar'

/** What has become of the player's account is told wherever he is by then, until he goes on. */
@Injectable({ providedIn: 'root' })
export class AccountNotice {
  private readonly injector = inject(Injector)
  private readonly toast = new Overlay<ToastOptions>({
    create: async options => {
      const { ToastController } = await import('@ionic/angular/toast-controller')
      return this.injector.get(ToastController).create(options)
    },
  })

  constructor() {
    inject(Router).events.subscribe(event => event instanceof NavigationStart && this.close())
  }

  tell(message: string): void {
    // Elsewhere the answers lie at the bottom.
    const isInTabs = !!document.querySelector<HTMLElement>('ion-tab-bar')?.offsetHeight
    void this.toast.open({
      ...(isInTabs ? aboveTabBar() : { position: 'top' }),
      message: escapeText(message),
      color: 'warning',
      buttons: [{ text: 'Close', role: 'cancel' }],
    })
  }

  close(): void {
    this.toast.close()
  }
}
