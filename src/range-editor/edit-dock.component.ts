import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonRange } from '@ionic/angular/ion-range'
import { addIcons } from 'ionicons'
import { arrowUpOutline, codeSlashOutline, funnelOutline, swapHorizontalOutline, trashOutline } from 'ionicons/icons'
import type { YourRanges } from './your-ranges'

addIcons({ arrowUpOutline, codeSlashOutline, funnelOutline, swapHorizontalOutline, trashOutline })

/** What can be done to the decision on show: a tap paints a hand, and a few tools change all of them. */
@Component({
  selector: 'app-edit-dock',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, IonIcon, IonRange],
  templateUrl: './edit-dock.component.html',
  styleUrl: './edit-dock.component.css',
})
export class EditDockComponent {
  readonly ranges = input.required<YourRanges>()
  protected readonly actions = [
    { action: 'raise', label: 'Raise', note: 'Set raise %' },
    { action: 'call', label: 'Call', note: 'Set call %' },
    { action: 'fold', label: 'Fold', note: 'Remove hand' },
  ] as const
  protected readonly slider = computed(() => {
    const action = this.ranges().editAction()
    if (!action || action === 'fold') return undefined
    return {
      action,
      title: action === 'raise' ? 'Raise frequency' : 'Call frequency',
      value: this.ranges().frequencies[action],
    }
  })
}
