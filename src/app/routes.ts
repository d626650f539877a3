import type { Routes } from '@angular/router'

/** Every screen is code of its own, loaded when it is first opened. */
export const appRoutes: Routes = []
