import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { openOutline } from 'ionicons/icons'
import { PokerTableComponent } from '../../table/poker-table.component'
import type { ScenePlayer } from '../player/scene-player'
import { cardPanels, faceDown } from './card-panels'
import { CardPanelsComponent } from './card-panels.component'
import { IllustrationComponent } from './illustration.component'

addIcons({ openOutline })

/** What a scene shows: a table, cards, or a picture. */
@Component({
  selector: 'app-stage',
  imports: [CardPanelsComponent, IllustrationComponent, IonIcon, PokerTableComponent],
  templateUrl: './stage.component.html',
  styleUrl: './stage.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StageComponent {
  readonly player = input.required<ScenePlayer>()

  readonly isFaceDown = computed(() => {
    const { scene, awaitsTap } = this.player().shown()
    return !!scene.hand && awaitsTap()
  })
  readonly cards = computed(() => {
    const { scene, answerFeedback } = this.player().shown()
    if (this.isFaceDown()) return faceDown(scene.hand!, scene.hint!)
    return cardPanels(scene, answerFeedback() && scene.quiz!.correct)
  })
}
