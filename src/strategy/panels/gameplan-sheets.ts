import { signal } from '@angular/core'
import { ignoreSecondTap } from '../../platform/taps'
import type { ExplainedSpot } from './explained-spot'

/** Which sheet of the gameplan lies over a screen: that of one spot, or the overview. */
export class GameplanSheets {
  readonly open = signal<'spot' | 'overview' | undefined>(undefined)
  /** It stays while its sheet closes, though the hand may go on behind it. */
  readonly spot = signal<ExplainedSpot | undefined>(undefined)

  explain(spot: ExplainedSpot): void {
    this.spot.set(spot)
    this.show('spot')
  }

  showOverview(): void {
    this.show('overview')
  }

  close(): void {
    this.show(undefined)
  }

  private show(sheet: 'spot' | 'overview' | undefined): void {
    ignoreSecondTap()
    this.open.set(sheet)
  }
}
