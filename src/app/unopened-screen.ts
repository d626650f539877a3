import { inject } from '@angular/core'
import { Router, type NavigationError } from '@angular/router'
import { AlertController } from '@ionic/angular/alert-controller'
import { isConnected } from '../platform/network'

let lastUnopened = ''

/** A screen's code did not arrive. The player hears of it and can try again. */
export function offerAnotherTry({ url }: NavigationError): void {
  const router = inject(Router)
  const repeated = url === lastUnopened
  lastUnopened = url

  // Missing twice while there is a network: a newer app is out, whose files have other names.
  const tryAgain = async () => (repeated && (await isConnected()) ? location.assign(url) : router.navigateByUrl(url))
  const buttons = [{ text: 'Try again', handler: () => void tryAgain() }]
  // On the very first screen there is nothing to go back to.
  const hasScreen = router.navigated
  void inject(AlertController)
    .create({
      header: 'This screen could not be loaded',
      message: 'Check your connection and try again.',
      backdropDismiss: hasScreen,
      buttons: hasScreen ? [{ text: 'Close', role: 'cancel' }, ...buttons] : buttons,
    })
    .then(alert => alert.present())
}
