import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { informationCircleOutline } from 'ionicons/icons'
import type { Setup } from '../hands/hand'

addIcons({ informationCircleOutline })

type Label = NonNullable<Setup['guidedScenarioLabel']>

const EXPLANATIONS: Readonly<Record<Label, string>> = {
  'Trouble hand': 'This hand is selected because you have had trouble with it in this spot before.',
  'Trouble spot': 'This spot is selected because you have had trouble with it before.',
}

/** Tells that a hand was chosen for the player and, when pressed, why. */
@Component({
  selector: 'app-guided-badge',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" [attr.aria-expanded]="explains()" (click)="explains.set(!explains())">
      {{ text() }}
      @if (!explains()) {
        <ion-icon name="information-circle-outline" aria-hidden="true" />
      }
    </button>
  `,
  styles: `
    button {
      display: inline-flex;
      align-items: center;
      gap: 4px;
      min-height: 28px;
      padding: 3px 12px;
      border: 1px solid var(--line);
      border-radius: var(--radius-m);
      background: var(--surface-raised);
      color: var(--text-soft);
      font: var(--strong) var(--text-s) / var(--leading-tight) var(--font);
    }
    ion-icon {
      font-size: 16px;
    }
  `,
})
export class GuidedBadgeComponent {
  readonly label = input.required<Label>()
  protected readonly explains = signal(false)
  protected readonly text = computed(() => (this.explains() ? EXPLANATIONS[this.label()] : this.label()))
}
