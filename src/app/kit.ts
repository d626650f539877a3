import {
  DOCUMENT,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
  type EnvironmentProviders,
} from '@angular/core'
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common'
import { initialize } from '@ionic/core/components'
import type { IonicConfig } from '@ionic/core'

/**
 * Does what `provideIonicAngular` does, without its modals and popovers: they would be a sixth of the code that the
 * app starts with. Who opens a modal provides its controller.
 */
export function provideKit(config: IonicConfig & { useSetInputAPI?: boolean }): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      // The kit hides its elements until they are set up, unless it finds this.
      inject(DOCUMENT).documentElement.classList.add('ion-ce')
      initialize(config)
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ])
}
