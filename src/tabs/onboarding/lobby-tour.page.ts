import { ChangeDetectionStrategy, Component, inject } from '@angular/core'
import { Router } from '@angular/router'
import { IonButton } from '@ionic/angular/ion-button'
import { ModalController } from '@ionic/angular/modal-controller'
import { ignoreSecondTap } from '../../platform/taps'
import { simulatorSettings } from '../../training/simulator-options'
import { recommendation, type Start } from './recommended-start'

/** A card over the lobby that says what is where, and where to begin. */
@Component({
  selector: 'app-lobby-tour',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton],
  providers: [ModalController],
  template: `
    <main class="panel stack">
      <h1>Welcome onboard!</h1>
      <p>This is the lobby where you find exercises, poker tools and tutorials (scroll down).</p>
      @if (recommendation().text) {
        <p>{{ recommendation().text }}</p>
      }
      @for (start of recommendation().starts; track start.label) {
        <ion-button class="main" expand="block" (click)="goRecommendedStart(start)">{{ start.label }}</ion-button>
      }
      <ion-button expand="block" (click)="closeModal()">Explore on my own</ion-button>
    </main>
  `,
  styleUrl: './lobby-tour.page.css',
})
export class LobbyTourPage {
  private readonly router = inject(Router)
  private readonly modalController = inject(ModalController)
  protected readonly recommendation = recommendation

  protected goRecommendedStart({ route, trainingMode }: Start): void {
    if (trainingMode) simulatorSettings.trainingMode.write(trainingMode)
    void this.closeModal()
    void this.router.navigateByUrl(route)
  }

  /** Shown as a page, it has nothing to close. */
  protected async closeModal(): Promise<void> {
    ignoreSecondTap()
    await (await this.modalController.getTop())?.dismiss()
  }
}
