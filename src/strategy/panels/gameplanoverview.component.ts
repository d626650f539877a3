/*
 * Shows a whole chart and, once a cell is tapped, what that cell asks for. Two signals hold the
 * state, the chart and the selected cell; the tier, the label and the hand lists are computed from
 * them. A cell has meaning only within its own chart, so switching charts clears it.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonSelect } from '@ionic/angular/ion-select'
import { IonSelectOption } from '@ionic/angular/ion-select-option'
import { addIcons } from 'ionicons'
import { closeOutline } from 'ionicons/icons'
import type { BoardTexture } from '../../core/board-texture'
import { PageAlert } from '../../platform/page-alert'
import type { GameplanChart } from '../required-range'
import { BetExplanationComponent } from './bet-explanation.component'
import { boardTextureAlert, handClassAlert } from './explanation-alerts'
import { GAMEPLAN_GRIDS, columnOfCell, getRangeClass, tierOfCell, type GameplanCell } from './gameplan-grid'
import { GameplanGridComponent } from './gameplan-grid.component'
import { MethodologyComponent } from './methodology.component'
import { RangeListComponent } from './range-list.component'
import { listsOfCell, rangeNames, tierGroups, type RangeList } from './range-lists'
import { getBoardTextureExplanation } from './texture-explanations'

addIcons({ closeOutline })

/** The whole gameplan: what each tier plays and, for a cell that is tapped, what it asks for. */
@Component({
  selector: 'app-gameplanoverview',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    IonIcon,
    IonSelect,
    IonSelectOption,
    BetExplanationComponent,
    GameplanGridComponent,
    MethodologyComponent,
    RangeListComponent,
  ],
  templateUrl: './gameplanoverview.component.html',
  styleUrls: ['./gameplan-text.css', './gameplan-panel.css'],
})
export class GameplanoverviewComponent {
  readonly closeRequest = output()

  protected readonly chart = signal<GameplanChart>('noBet')
  /** The cell that is told about. None in overview mode. */
  protected readonly cell = signal<GameplanCell | undefined>(undefined)
  protected readonly tier = computed(() => {
    const cell = this.cell()
    return cell && tierOfCell(this.chart(), cell)
  })
  /**
   * An unknown column key would give the index -1 and reading its label would throw. The key must
   * therefore belong to the current chart.
   */
  protected readonly betsLabel = computed(() => {
    const cell = this.cell()
    return cell ? GAMEPLAN_GRIDS[this.chart()].columns[columnOfCell(this.chart(), cell)].label : ''
  })
  /**
   * No street is passed, unlike in the panel of a spot, so the draws stay in the lists.
   */
  protected readonly lists = computed((): RangeList[] => {
    const [cell, tier] = [this.cell(), this.tier()]
    return cell && tier ? listsOfCell(this.chart(), tier, rangeNames(tier, cell.texture as BoardTexture)) : []
  })

  protected readonly selectOptions = { cssClass: 'gameplan-select-popover' }
  protected readonly getRangeClass = getRangeClass
  protected readonly getBoardTextureExplanation = getBoardTextureExplanation
  protected readonly tierGroups = tierGroups

  private readonly alert = inject(PageAlert)

  private readonly recommendation = viewChild<ElementRef<HTMLElement>>('recommendation')

  /**
   * The query is undefined until the template renders the element, and the effect runs again when
   * that changes. With 'nearest' the page moves only as far as needed, and not at all if the
   * element is already in view.
   */
  constructor() {
    // What a tapped cell asks for may stand far above or below what is being read.
    effect(() => this.recommendation()?.nativeElement.scrollIntoView({ block: 'nearest' }))
  }

  /**
   * Both signals are set before anything computed is read again, so no lookup sees the old cell
   * with the new chart.
   */
  onChartTypeChange(chart: GameplanChart): void {
    this.chart.set(chart)
    this.cell.set(undefined)
  }

  /** A second tap leads back to the overview. */
  onCellClick(tapped: GameplanCell): void {
    // Cells are compared by their two fields, since a tap may bring a new object for the same
    // cell.
    this.cell.update(cell =>
      cell?.texture === tapped.texture && cell.columnKey === tapped.columnKey ? undefined : tapped,
    )
  }

  showHandTypeExplanations(): void {
    void this.alert.show(handClassAlert())
  }

  showBoardTextureExplanations(): void {
    void this.alert.show(boardTextureAlert())
  }
}
