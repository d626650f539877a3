import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
} from '@angular/core'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonContent } from '@ionic/angular/ion-content'
import { addIcons } from 'ionicons'
import { chevronBackOutline } from 'ionicons/icons'
import type { ScenePlayer } from '../player/scene-player'
import { cardPanels } from './card-panels'
import { ControlCardComponent } from './control-card.component'
import { StageComponent } from './stage.component'

addIcons({ chevronBackOutline })

/** The screen of a lesson: what it shows, and a card with everything there is to press. */
@Component({
  selector: 'app-lesson',
  imports: [ControlCardComponent, IonBackButton, IonContent, StageComponent],
  template: `
    <ion-content role="none" [scrollY]="false">
      <main [class.words-only]="hasWordsOnly()" [class.words-above]="player().lesson.wordsOnStage">
        <header>
          <ion-back-button defaultHref="/fundamentals" icon="chevron-back-outline" text="" aria-label="Back" />
          @if (!player().lesson.wordsOnStage) {
            <span>{{ player().progressText() }}</span>
          }
        </header>
        <app-stage [player]="player()" />
        <app-control-card [player]="player()" />
      </main>
    </ion-content>
  `,
  styleUrl: './lesson.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LessonComponent {
  readonly player = input.required<ScenePlayer>()

  /** Nothing is shown beside them. */
  readonly hasWordsOnly = computed(() => {
    const { lesson, currentScene, table } = this.player()
    const scene = currentScene()
    return !lesson.wordsOnStage && !table() && !scene.allActions && !scene.betSizes && !cardPanels(scene)
  })

  constructor() {
    const lesson = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement
    // Large text scrolls. The next scene begins with its first words.
    afterRenderEffect(() => {
      this.player().currentScene()
      for (const words of lesson.querySelectorAll('article, app-control-card')) words.scrollTop = 0
    })
  }
}
