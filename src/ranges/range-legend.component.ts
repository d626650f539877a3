import { ChangeDetectionStrategy, Component, Input } from '@angular/core'

export interface LegendItem {
  color: 'raise' | 'call' | 'fold'
  text: string
}

/** What the colours of a chart mean. */
@Component({
  selector: 'app-range-legend',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (item of items; track item.color) {
      <span [class]="item.color">{{ item.text }}</span>
    }
  `,
  styleUrl: './range-legend.component.css',
})
export class RangeLegendComponent {
  @Input({ required: true }) items: readonly LegendItem[] = []
}
