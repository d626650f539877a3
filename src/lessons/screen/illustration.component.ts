import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import type { Illustration } from '../player/lesson'

/** A picture of figures: a number, a share, a run of results, or the line at which to move down. */
@Component({
  selector: 'app-illustration',
  template: `
    @switch (illustration().kind) {
      @case ('number') {
        <strong>{{ illustration().number }}</strong>
      }
      @case ('sixty-forty') {
        <div class="bar" style="--left: 60%"><span class="good">60%</span><span class="bad">40%</span></div>
      }
      @case ('swing') {
        <svg viewBox="0 0 200 60" preserveAspectRatio="none" role="img" aria-label="Results that swing up and down">
          <path class="base" d="M0 30H200" />
          <polyline points="0,30 20,18 40,38 60,12 80,35 100,20 120,40 140,15 160,32 180,22 200,28" />
        </svg>
      }
      @case ('meter') {
        <div class="bar" style="--left: 40%"><span class="bad">MOVE DOWN</span><span class="good">STAY</span></div>
        <div class="scale"><span>0 BI</span><b>40 BI</b><span>100 BI</span></div>
      }
    }
    @if (illustration().label; as label) {
      <small>{{ label }}</small>
    }
  `,
  styleUrl: './illustration.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IllustrationComponent {
  readonly illustration = input.required<Illustration>()
}
