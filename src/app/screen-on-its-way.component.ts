import { ChangeDetectionStrategy, Component, inject } from '@angular/core'
import { Router } from '@angular/router'

/** Tells that a tap was heard while the code of the next screen loads. Quick ones go without. */
@Component({
  selector: 'app-screen-on-its-way',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (navigation() && router.navigated) {
      <div role="progressbar" aria-label="Loading"></div>
    }
  `,
  styles: `
    div {
      position: fixed;
      z-index: 1000;
      inset: 0;
      width: 56px;
      height: 56px;
      margin: auto;
      border-radius: 50%;
      background: var(--surface-raised);
      box-shadow: var(--shadow-sheet);
      pointer-events: none;
      animation: appear 0.1s 0.3s both;
    }
    div::after {
      content: '';
      position: absolute;
      inset: 14px;
      border: 2px solid var(--line);
      border-top-color: var(--text);
      border-radius: 50%;
      animation: turn 0.9s linear infinite;
    }
    @keyframes appear {
      from {
        opacity: 0;
      }
    }
    @keyframes turn {
      to {
        rotate: 1turn;
      }
    }
  `,
})
export class ScreenOnItsWayComponent {
  protected readonly router = inject(Router)
  protected readonly navigation = this.router.currentNavigation
}
