import { Component, Input } from '@angular/core'

/** A sentence, and on demand the whole text in its place. */
@Component({
  selector: 'app-read-more',
  template: `
    @if (expanded) {
      <ng-content />
    } @else {
      {{ snippet }}
    }
    <button type="button" class="link" (click)="expanded = !expanded">
      {{ expanded ? 'Read less' : 'Read more' }}
    </button>
  `,
  styleUrl: './gameplan-text.css',
})
export class ReadMoreComponent {
  @Input({ required: true }) snippet = ''
  expanded = false
}
