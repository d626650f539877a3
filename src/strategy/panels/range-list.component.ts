/*
 * Renders a tier's title in the class from getRangeClass, then either the lead and the names,
 * parted by commas and closed with a full stop, or the text for an empty list.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import { getRangeClass } from './gameplan-grid'
import type { RangeList } from './range-lists'

/** The hand classes of a range as one paragraph, the player's own underlined. */
@Component({
  selector: 'app-range-list',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <span class="highlight-hand-type" [class]="getRangeClass(list().tier)">{{ list().title }}</span>:
    {{ list().names.length ? list().lead : list().none }}
    @for (name of list().names; track name) {
      <span [class]="name === handType() ? 'highlight-hand-type user-hand-type-match' : ''">{{ name }}</span>{{
        $last ? '.' : ', '
      }}
    }
  `,
  styleUrl: './gameplan-text.css',
})
export class RangeListComponent {
  readonly list = input.required<RangeList>()
  /**
   * Compared with the names letter by letter, so a different spelling underlines nothing.
   */
  readonly handType = input('')
  /**
   * Templates reach only members of their component, so the imported function needs this field.
   */
  protected readonly getRangeClass = getRangeClass
}
