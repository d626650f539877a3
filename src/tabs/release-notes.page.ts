import { ChangeDetectionStrategy, Component } from '@angular/core'
import { IonAccordion } from '@ionic/angular/ion-accordion'
import { IonAccordionGroup } from '@ionic/angular/ion-accordion-group'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonHeader } from '@ionic/angular/ion-header'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonItem } from '@ionic/angular/ion-item'
import { IonTitle } from '@ionic/angular/ion-title'
import { IonToolbar } from '@ionic/angular/ion-toolbar'
import { addIcons } from 'ionicons'
import { chevronBackOutline, openOutline } from 'ionicons/icons'
import { ROADMAP } from '../platform/website'
import { dateText, notes, sortedNotes } from './release-notes'

addIcons({ chevronBackOutline, openOutline })

/** What is new, and what comes next. */
@Component({
  selector: 'app-release-notes',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    IonAccordion,
    IonAccordionGroup,
    IonBackButton,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    IonItem,
    IonTitle,
    IonToolbar,
  ],
  templateUrl: './release-notes.page.html',
  styleUrl: './release-notes.page.css',
})
export class ReleaseNotesPage {
  protected readonly roadmapUrl = ROADMAP
  protected readonly notes = sortedNotes(notes)
  protected readonly dateText = dateText

  protected openLink(url: string): void {
    if (!url) return
    try {
      open(url, '_blank', 'noopener')
    } catch (error) {
      console.warn('Unable to open link', url, error)
    }
  }
}
