import { signal } from '@angular/core'

/**
 * Whether the code of the screen that most players open first is there, and the line quick. Pictures that nobody sees
 * yet leave it the network.
 */
export const nextScreenLoaded = signal(false)
