/*
 * Shows the text on the gameplan and its use from a template, and gives that template the support
 * address from the environment settings.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { environment } from '../../platform/environment'
import { ReadMoreComponent } from './read-more.component'

/** What the gameplan is, and how to use it. */
@Component({
  selector: 'app-methodology',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [ReadMoreComponent],
  templateUrl: './methodology.component.html',
  styleUrl: './methodology.component.css',
})
export class MethodologyComponent {
  protected readonly supportEmail = environment.supportEmail
}
