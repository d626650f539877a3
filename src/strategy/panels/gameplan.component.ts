/*
 * Turns one explained spot into what its panel shows. From the spot's chart, texture and bet count
 * comes a cell, from the cell a tier, and from the tier the names of the hands to play. These are
 * computed signals, so a new spot renews the whole chain. Closing and opening the overview are
 * only requested; the parent carries them out.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { closeOutline } from 'ionicons/icons'
import { PlayerAction } from '../../core/actions'
import { CardDirective } from '../../core/card.directive'
import { getHandTypeExplanation } from '../../core/hand-classes'
import { convertActionToString } from '../action-helpers'
import { BetExplanationComponent } from './bet-explanation.component'
import type { ExplainedSpot } from './explained-spot'
import { getRangeClass, mapBetsToColumnKey, tierOfCell, type GameplanCell } from './gameplan-grid'
import { GameplanGridComponent } from './gameplan-grid.component'
import { MethodologyComponent } from './methodology.component'
import { explainRange } from './range-explanations'
import { RangeListComponent } from './range-list.component'
import { listsOfCell, membership, rangeNames } from './range-lists'
import { getBoardTextureExplanation } from './texture-explanations'

addIcons({ closeOutline })

/** What the gameplan recommends in one spot after the flop, and why. */
@Component({
  selector: 'app-gameplan',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    IonIcon,
    BetExplanationComponent,
    CardDirective,
    GameplanGridComponent,
    MethodologyComponent,
    RangeListComponent,
  ],
  templateUrl: './gameplan.component.html',
  styleUrls: ['./gameplan-text.css', './gameplan-panel.css'],
})
export class GameplanComponent {
  readonly spot = input.required<ExplainedSpot>()
  readonly closeRequest = output()
  readonly viewOverviewRequest = output()

  /**
   * The bet count becomes a column key here, so that the grid and the lookups work on the same
   * cell. For example, 1.5 bets in the chart noBet give the column 0.5-1.5.
   */
  protected readonly cell = computed((): GameplanCell => {
    const { chart, boardTexture, betCount } = this.spot()
    return { texture: boardTexture, columnKey: mapBetsToColumnKey(chart, betCount) }
  })
  /**
   * The assertion relies on the texture being one of the gameplan's own and on the key coming from
   * the same chart's columns, so that the lookup finds a tier.
   */
  protected readonly tier = computed(() => tierOfCell(this.spot().chart, this.cell())!)
  /**
   * The river is passed on because no cards are to come: draws then drop out of the range.
   */
  protected readonly range = computed(() => {
    const { boardTexture, street } = this.spot()
    return rangeNames(this.tier(), boardTexture, street === 'river')
  })
  protected readonly plannedAction = computed(() => convertActionToString(this.spot().action))
  protected readonly isOverbet = computed(() => this.spot().action === PlayerAction.Bet130)

  /**
   * Angular templates reach only members of the class, so the imported functions are passed on as
   * fields.
   */
  protected readonly getRangeClass = getRangeClass
  protected readonly getBoardTextureExplanation = getBoardTextureExplanation
  protected readonly getHandTypeExplanation = getHandTypeExplanation
  protected readonly membership = membership
  protected readonly listsOfCell = listsOfCell
  protected readonly explainRange = explainRange
}
