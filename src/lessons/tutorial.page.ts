import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
  type ElementRef,
  type OnInit,
} from '@angular/core'
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser'
import { ActivatedRoute, Router } from '@angular/router'
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonHeader } from '@ionic/angular/ion-header'
import { IonToolbar } from '@ionic/angular/ion-toolbar'
import { LoadingController } from '@ionic/angular/loading-controller'
import { NavController } from '@ionic/angular/nav-controller'
import { addIcons } from 'ionicons'
import { chevronBackOutline } from 'ionicons/icons'
import { ARTICLES } from '../core/articles'
import { isConnected } from '../platform/network'
import { SPINNER } from '../platform/overlay'
import { PageAlert } from '../platform/page-alert'
import { articleAddress } from '../platform/website'
import { AnalyticsService } from '../services/analytics.service'

addIcons({ chevronBackOutline })

/** In ms, however long the article takes. */
const LOADING_TIME = 1500

/** One article, in a frame of its own below the way back. */
@Component({
  selector: 'app-tutorial',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonBackButton, IonButton, IonContent, IonHeader, IonToolbar],
  host: { '(window:message)': 'openScreen($event)' },
  templateUrl: './tutorial.page.html',
  styleUrl: './tutorial.page.css',
})
export class TutorialPage implements OnInit, ViewWillEnter, ViewWillLeave {
  private readonly alert = inject(PageAlert)
  private readonly analytics = inject(AnalyticsService)
  private readonly loadingController = inject(LoadingController)
  private readonly navigation = inject(NavController)
  private readonly route = inject(ActivatedRoute)
  private readonly router = inject(Router)
  private readonly sanitizer = inject(DomSanitizer)
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame')

  /** Null where there is no such article, or a phone app doesn't know the server that has it. */
  private readonly address = signal<string | null | undefined>(undefined)
  protected readonly safeURL = computed(() => this.address() && this.getSafeUrl(this.address()!))
  protected readonly isMissing = computed(() => this.address() === null)

  /** Goes with the screen. */
  private loading?: HTMLIonLoadingElement

  ngOnInit(): void {
    void this.checkInternet()
  }

  ionViewWillEnter(): void {
    this.analytics.logEvent('tutorial_begin')
    const section = this.route.snapshot.paramMap.get('section')
    const article = ARTICLES.find(({ slug }) => slug === section)
    const address = article ? articleAddress(article.slug) : null
    if (address) void this.presentLoadingHands()
    this.address.set(address)
  }

  ionViewWillLeave(): void {
    this.analytics.logEvent('tutorial_complete')
    void this.loading?.dismiss()
  }

  /** A button in the article leads to a screen of the app. */
  protected openScreen({ source, data }: MessageEvent<{ openScreen?: string } | undefined>): void {
    if (source !== this.frame()?.nativeElement.contentWindow || !data?.openScreen) return
    void this.router.navigateByUrl(data.openScreen)
  }

  protected goList(): void {
    void this.navigation.navigateBack('/tutorials')
  }

  private async checkInternet(): Promise<void> {
    if (await isConnected()) return
    void this.alert.show({
      header: 'No internet connection',
      message: 'You need internet to read tutorials',
      buttons: ['Ok'],
    })
  }

  /** The page builds itself up behind it. */
  private async presentLoadingHands(): Promise<void> {
    this.loading = await this.loadingController.create({ ...SPINNER, duration: LOADING_TIME })
    await this.loading.present()
    await this.loading.onDidDismiss()
    // The keys that scroll belong to the article, unless an alert has come up meanwhile.
    if (document.activeElement === document.body) this.frame()?.nativeElement.focus()
  }

  private getSafeUrl(address: string): SafeResourceUrl {
    return this.sanitizer.bypassSecurityTrustResourceUrl(address)
  }
}
