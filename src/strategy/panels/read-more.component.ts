/*
 * Swaps a snippet for the projected content and back with one button, whose label follows the same
 * signal.
 */
import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core'

/** A sentence, and on demand the whole text in its place. */
@Component({
  selector: 'app-read-more',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (expanded()) {
      <ng-content />
    } @else {
      {{ snippet() }}
    }
    <button type="button" class="link" (click)="expanded.set(!expanded())">
      {{ expanded() ? 'Read less' : 'Read more' }}
    </button>
  `,
  styleUrl: './gameplan-text.css',
})
export class ReadMoreComponent {
  readonly snippet = input.required<string>()
  /**
   * Starts collapsed. The parent creates the projected content even while it isn't shown.
   */
  protected readonly expanded = signal(false)
}
