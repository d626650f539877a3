import type { Routes } from '@angular/router'
import { withRangeTables } from '../ranges/range-tables'

/** Every screen is code of its own, loaded when it is first opened. */
export const appRoutes: Routes = [
  {
    path: 'prefloppractice',
    loadComponent: () => withRangeTables(import('../ranges/prefloppractice.page').then(m => m.PrefloppracticePage)),
  },
  {
    path: 'range-viewer',
    loadComponent: () => withRangeTables(import('../range-editor/rangeeditor.page').then(m => m.RangeeditorPage)),
  },
]
