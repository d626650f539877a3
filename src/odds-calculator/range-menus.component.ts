import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import { scenariosOf } from './actions'
import { actionsOf, FAMILIES, withAction, withFamily, withScenario, type SideRange } from './side-range'

interface Menu {
  label: string
  options(range: SideRange): readonly string[]
  chosen(range: SideRange): string
  choose(range: SideRange, option: string): SideRange
}

const MENUS: readonly Menu[] = [
  { label: 'Preflop ranges', options: () => FAMILIES, chosen: range => range.family, choose: withFamily },
  { label: 'Action', options: actionsOf, chosen: range => range.action, choose: withAction },
  {
    label: 'Scenario',
    options: range => scenariosOf(range.action),
    chosen: range => range.scenario,
    choose: withScenario,
  },
]

/** The menus that choose the range of a side. */
@Component({
  selector: 'app-range-menus',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (menu of menus; track menu) {
      <label class="field">
        {{ menu.label }}
        <select (change)="choose(menu, $event)">
          <!-- A family may lack what is still chosen from another one: it shows, but can't be chosen again. -->
          @if (!menu.options(range()).includes(menu.chosen(range()))) {
            <option hidden selected>{{ menu.chosen(range()) }}</option>
          }
          @for (option of menu.options(range()); track option) {
            <option [selected]="option === menu.chosen(range())">{{ option }}</option>
          }
        </select>
      </label>
    }
  `,
  styleUrl: './range-menus.component.css',
})
export class RangeMenusComponent {
  readonly range = input.required<SideRange>()
  readonly changed = output<SideRange>()
  protected readonly menus = MENUS

  protected choose(menu: Menu, { target }: Event): void {
    this.changed.emit(menu.choose(this.range(), (target as HTMLSelectElement).value))
  }
}
