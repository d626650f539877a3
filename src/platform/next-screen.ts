import { signal } from '@angular/core'

/** Whether the code of the screen that most players open first is there. What can wait leaves it the network. */
export const nextScreenLoaded = signal(false)
