import { ChangeDetectionStrategy, Component, inject } from '@angular/core'
import { Router } from '@angular/router'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonHeader } from '@ionic/angular/ion-header'
import { IonToolbar } from '@ionic/angular/ion-toolbar'
import { addIcons } from 'ionicons'
import { chevronBackOutline } from 'ionicons/icons'
import { ARTICLES } from '../core/articles'

addIcons({ chevronBackOutline })

/** All articles, each behind its picture. */
@Component({
  selector: 'app-tutorials',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonBackButton, IonContent, IonHeader, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-back-button slot="start" defaultHref="/lobby" icon="chevron-back-outline" text="" aria-label="Back" />
      </ion-toolbar>
    </ion-header>
    <ion-content role="none">
      <main>
        @for (article of articles; track article.slug) {
          <button type="button" (click)="goTutorial(article.route)">
            <img [src]="article.picture" alt="" width="660" height="300" [attr.loading]="$index < 4 ? null : 'lazy'" />
            {{ article.title }}
          </button>
        }
      </main>
    </ion-content>
  `,
  styleUrl: './tutorials.page.css',
})
export class TutorialsPage {
  private readonly router = inject(Router)
  protected readonly articles = ARTICLES

  goTutorial(path: string): void {
    void this.router.navigateByUrl(path)
  }
}
