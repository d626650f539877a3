import { ChangeDetectionStrategy, Component, ElementRef, EventEmitter, inject, Output, ViewChild } from '@angular/core'
import { AlertController } from '@ionic/angular/alert-controller'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonSelect } from '@ionic/angular/ion-select'
import { IonSelectOption } from '@ionic/angular/ion-select-option'
import { addIcons } from 'ionicons'
import { closeOutline } from 'ionicons/icons'
import type { BoardTexture } from '../../core/board-texture'
import type { RangeRequirement } from '../hand-class-ranges'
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
  @Output() readonly closeRequest = new EventEmitter<void>()

  chart: GameplanChart = 'noBet'
  /** The cell that is told about. None in overview mode. */
  cell?: GameplanCell

  protected readonly selectOptions = { cssClass: 'gameplan-select-popover' }
  protected readonly getRangeClass = getRangeClass
  protected readonly getBoardTextureExplanation = getBoardTextureExplanation
  protected readonly tierGroups = tierGroups

  private readonly alertController = inject(AlertController)

  /** What a tapped cell asks for may stand far above or below what is being read. */
  @ViewChild('recommendation') set recommendation(paragraph: ElementRef<HTMLElement> | undefined) {
    paragraph?.nativeElement.scrollIntoView({ block: 'nearest' })
  }

  requestClose(): void {
    this.closeRequest.emit()
  }

  onChartTypeChange(chart: GameplanChart): void {
    this.chart = chart
    this.cell = undefined
  }

  /** A second tap leads back to the overview. */
  onCellClick(cell: GameplanCell): void {
    const isSelected = this.cell?.texture === cell.texture && this.cell.columnKey === cell.columnKey
    this.cell = isSelected ? undefined : cell
  }

  get tier(): RangeRequirement | undefined {
    return this.cell && tierOfCell(this.chart, this.cell)
  }

  get betsLabel(): string {
    return this.cell ? GAMEPLAN_GRIDS[this.chart].columns[columnOfCell(this.chart, this.cell)].label : ''
  }

  get lists(): RangeList[] {
    if (!this.cell || !this.tier) return []
    return listsOfCell(this.chart, this.tier, rangeNames(this.tier, this.cell.texture as BoardTexture))
  }

  async showHandTypeExplanations(): Promise<void> {
    const alert = await this.alertController.create(handClassAlert())
    await alert.present()
  }

  async showBoardTextureExplanations(): Promise<void> {
    const alert = await this.alertController.create(boardTextureAlert())
    await alert.present()
  }
}
