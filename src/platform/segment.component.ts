import { afterNextRender, ChangeDetectionStrategy, Component, inject, Injector, input, output } from '@angular/core'
import { IonSegment } from '@ionic/angular/ion-segment'
import { IonSegmentButton } from '@ionic/angular/ion-segment-button'
import type { Option } from './options'

/**
 * One choice from a few, side by side. What is lit is what holds, also after a choice that was refused. Only a tap
 * chooses: a finger that scrolls the page may start here.
 */
@Component({
  selector: 'app-segment',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonSegment, IonSegmentButton],
  template: `
    <ion-segment
      [attr.aria-label]="label()"
      [scrollable]="scrollable()"
      [swipeGesture]="false"
      [value]="chosen()"
      (ionChange)="choose($event)"
    >
      @for (option of options(); track option.value) {
        <ion-segment-button [value]="option.value">{{ option.label }}</ion-segment-button>
      }
    </ion-segment>
  `,
  styles: `
    :host {
      display: block;
      container-type: inline-size;
      min-width: 0;
      /* Its own. Safari lays a container out before what is in it: when an option came or went, the page jumped. */
      min-height: 48px;
    }
    /* Large text grows as far as the words fit side by side. */
    ion-segment-button {
      min-width: min-content;
      font-size: min(var(--text-m), 6cqi);
    }
    /* The kit means to hide the bar, but no browser understands how. */
    .segment-scrollable {
      scrollbar-width: none;
    }
    .segment-scrollable ion-segment-button {
      min-width: max-content;
      --padding-start: 12px;
      --padding-end: 12px;
    }
  `,
})
export class SegmentComponent<T extends string | number> {
  readonly label = input.required<string>()
  readonly options = input.required<readonly Option<T>[]>()
  readonly chosen = input.required<T>()
  /** For options too many to stand side by side on a phone. */
  readonly scrollable = input(false)
  readonly pick = output<T>()

  private readonly injector = inject(Injector)

  protected choose({ target, detail }: Event & { detail: { value?: unknown } }): void {
    this.pick.emit(detail.value as T)
    const light = () => ((target as HTMLIonSegmentElement).value = this.chosen())
    afterNextRender(light, { injector: this.injector })
  }
}
