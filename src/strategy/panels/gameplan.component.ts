import { ChangeDetectionStrategy, Component, EventEmitter, Input, Output } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { closeOutline } from 'ionicons/icons'
import type { BoardTexture } from '../../core/board-texture'
import { getHandTypeExplanation } from '../../core/hand-classes'
import { SPECIAL_CASE_REASONS } from '../gameplan'
import type { RangeRequirement } from '../hand-class-ranges'
import type { GameplanChart } from '../required-range'
import { BetExplanationComponent } from './bet-explanation.component'
import { getRangeClass, mapBetsToColumnKey, tierOfCell, type GameplanCell } from './gameplan-grid'
import { GameplanGridComponent } from './gameplan-grid.component'
import { MethodologyComponent } from './methodology.component'
import { explainRange } from './range-explanations'
import { RangeListComponent } from './range-list.component'
import { listsOfCell, membership, rangeNames, type RangeNames } from './range-lists'
import { getBoardTextureExplanation } from './texture-explanations'

addIcons({ closeOutline })

const given = (images: (string | undefined)[]): string[] => images.filter((image): image is string => !!image)

/** What the gameplan recommends in one spot after the flop, and why. The screen shows it in a modal view. */
@Component({
  selector: 'app-gameplan',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonIcon, BetExplanationComponent, GameplanGridComponent, MethodologyComponent, RangeListComponent],
  templateUrl: './gameplan.component.html',
  styleUrls: ['./gameplan-text.css', './gameplan-panel.css'],
})
export class GameplanComponent {
  @Input() chart: GameplanChart = 'noBet'
  /** The count as text: "0", "1.5". */
  @Input() betsInPot = '0'
  @Input() boardTexture = 'High Card'
  /** The display name of the hero's hand class. */
  @Input() handType = ''
  @Input() stage = 'flop'
  /** As buttons and badges name it: "Bet 33%". */
  @Input() plannedAction = ''
  @Input() handCard1Image?: string
  @Input() handCard2Image?: string
  @Input() boardCard1Image?: string
  @Input() boardCard2Image?: string
  @Input() boardCard3Image?: string
  @Input() boardCard4Image?: string
  @Input() boardCard5Image?: string
  /** What happened so far, line by line. */
  @Input() completeScenario?: string
  @Input() reason?: string

  @Output() readonly closeRequest = new EventEmitter<void>()
  @Output() readonly viewOverviewRequest = new EventEmitter<void>()

  protected readonly getRangeClass = getRangeClass
  protected readonly getBoardTextureExplanation = getBoardTextureExplanation
  protected readonly getHandTypeExplanation = getHandTypeExplanation
  protected readonly membership = membership
  protected readonly listsOfCell = listsOfCell
  protected readonly explainRange = explainRange

  /** The reason stands above the chart: whatever range it asks for, the hand is played this way. */
  get isSpecialCase(): boolean {
    return Object.values(SPECIAL_CASE_REASONS).some(reason => reason === this.reason)
  }

  get cell(): GameplanCell {
    return { texture: this.boardTexture, columnKey: mapBetsToColumnKey(this.chart, this.betsInPot) }
  }

  /** None on a board that the gameplan doesn't know. */
  get tier(): RangeRequirement | undefined {
    return tierOfCell(this.chart, this.cell)
  }

  get range(): RangeNames | undefined {
    return this.tier && rangeNames(this.tier, this.boardTexture as BoardTexture, this.stage === 'river')
  }

  get handImages(): string[] {
    return given([this.handCard1Image, this.handCard2Image])
  }

  get boardImages(): string[] {
    const flop = [this.boardCard1Image, this.boardCard2Image, this.boardCard3Image]
    const turn = this.stage === 'flop' ? undefined : this.boardCard4Image
    const river = this.stage === 'river' ? this.boardCard5Image : undefined
    return given([...flop, turn, river])
  }

  requestClose(): void {
    this.closeRequest.emit()
  }

  requestViewOverview(): void {
    console.log('requestViewOverview called, emitting viewOverviewRequest event.')
    this.viewOverviewRequest.emit()
  }
}
