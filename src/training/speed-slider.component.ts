import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonRange } from '@ionic/angular/ion-range'
import { addIcons } from 'ionicons'
import { speedometerOutline } from 'ionicons/icons'

addIcons({ speedometerOutline })

/** How fast everything goes at the table, from slow on the left to without delay on the right. */
@Component({
  selector: 'app-speed-slider',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonIcon, IonRange],
  template: `
    <ion-range
      aria-label="Animation speed"
      min="0"
      max="7"
      step="1"
      snaps
      [ticks]="false"
      [value]="speed()"
      (ionChange)="changed.emit(+$event.detail.value)"
    >
      <ion-icon slot="start" class="slow" name="speedometer-outline" aria-hidden="true" />
      <ion-icon slot="end" name="speedometer-outline" aria-hidden="true" />
    </ion-range>
  `,
  styles: `
    ion-range {
      padding: 0;
    }
    ion-icon {
      color: var(--text-soft);
      font-size: 22px;
    }
    /* Its needle stands low. */
    .slow {
      transform: scaleX(-1);
    }
  `,
})
export class SpeedSliderComponent {
  readonly speed = input.required<number>()
  readonly changed = output<number>()
}
