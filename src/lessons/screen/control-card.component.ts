import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  viewChild,
} from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonSpinner } from '@ionic/angular/ion-spinner'
import { addIcons } from 'ionicons'
import { chevronBackOutline, chevronForwardOutline } from 'ionicons/icons'
import type { ScenePlayer } from '../player/scene-player'

addIcons({ chevronBackOutline, chevronForwardOutline })

/** The words of a scene, and everything there is to press. */
@Component({
  selector: 'app-control-card',
  imports: [IonButton, IonIcon, IonSpinner],
  templateUrl: './control-card.component.html',
  styleUrl: './control-card.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ControlCardComponent {
  readonly player = input.required<ScenePlayer>()

  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text')

  /** Short answers stand side by side. Where the screen is low, so do others whose words aren't too long for that. */
  readonly optionsLength = computed(() => {
    const options = this.player().currentScene().quiz?.options ?? []
    const longest = (texts: readonly string[]) => Math.max(...texts.map(text => text.length))
    if (longest(options) <= 8) return 'short'
    if (longest(options.flatMap(option => option.split(' '))) > 11) return ''
    return longest(options) <= 15 ? 'medium' : 'long'
  })

  constructor() {
    // A button that was pressed may be gone. The keyboard then goes on from the words, not from the top of the page.
    afterRenderEffect(() => {
      const shown = this.player().shown()
      shown.offersContinue()
      shown.answerFeedback()
      if (document.activeElement === document.body) this.text().nativeElement.focus({ preventScroll: true })
    })
  }

  optionClass(option: number): string {
    const { scene, selectedAnswer, answerFeedback } = this.player().shown()
    const feedback = answerFeedback()
    if (selectedAnswer() === option) return feedback === 'correct' ? 'correctButton' : 'errorButton'
    return feedback === 'incorrect' && option === scene.quiz!.correct ? 'answerButton reveal-correct' : 'answerButton'
  }
}
