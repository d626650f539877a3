import { ChangeDetectionStrategy, Component, inject, type WritableSignal } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { ScoreService } from '../services/score.service'
import { AVAILABLE_GAMES, AVAILABLE_LIMITS, AVAILABLE_START_DATES, ScoreStatistics } from './score-statistics'

interface Choice {
  readonly label: string
  readonly options: () => readonly string[]
  readonly selected: WritableSignal<string>
}

/** Asks for the scores of a month. */
@Component({
  selector: 'app-score-statistics',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton],
  template: `
    @for (choice of choices; track choice.label) {
      <label class="field">
        {{ choice.label }}
        <select [value]="choice.selected()" (change)="select(choice, $event)">
          @for (option of choice.options(); track option) {
            <option [value]="option">{{ option }}</option>
          }
        </select>
      </label>
    }
    <ion-button size="small" (click)="statistics.loadSkillIncrease()">Load Skill Increase</ion-button>
    <ion-button size="small" (click)="statistics.loadScoreDistribution()">Load Score Distribution</ion-button>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(150px, 1fr));
      gap: var(--space-2);
    }
  `,
})
export class ScoreStatisticsComponent {
  protected readonly statistics = new ScoreStatistics(inject(ScoreService))
  protected readonly choices = [
    { label: 'Game', options: () => AVAILABLE_GAMES, selected: this.statistics.selectedGame },
    { label: 'Startdate', options: () => AVAILABLE_START_DATES, selected: this.statistics.selectedStartDate },
    { label: 'Limit', options: () => AVAILABLE_LIMITS, selected: this.statistics.selectedLimit },
    {
      label: 'Device',
      options: () => ['', ...this.statistics.availableDevices()],
      selected: this.statistics.selectedDevice,
    },
  ] as readonly Choice[]

  protected select({ selected }: Choice, event: Event): void {
    selected.set((event.target as HTMLSelectElement).value)
  }
}
