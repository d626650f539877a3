import { computed, signal } from '@angular/core'
import type { RemoteConfig } from '../platform/remote-config'
import { jsonSetting } from '../platform/setting'
import { pokerKnowledge } from '../services/poker-experience'

interface NewsCard {
  readonly text: string
  readonly buttonText: string
  readonly buttonLink: string
}

interface News {
  /** Missing as long as the operator hasn't written any. */
  readonly card?: NewsCard
  readonly isOnTop: boolean
}

/** What the card says until the operator has news. */
const FOR_NEWCOMERS: NewsCard = {
  text: 'New to poker? Seven short lessons show you how to play.',
  buttonText: 'Start learning',
  buttonLink: 'fundamentals',
}

const lastNews = jsonSetting<News>('lastNews', { isOnTop: false }, value => value as News)

/** In ms: the lobby is looked at before the news in it. */
const NEWS_DELAY = 2000

const isNewToPoker = () => ['None', 'Rules'].includes(pokerKnowledge.read())

/**
 * What the operator tells all players, with a way into the app or out of it. Until he does, the way to the lessons, which
 * comes first for who is new to poker. Unseen, the card has its place from the first picture on, as this device last had
 * it: the lobby doesn't move under the finger when the news arrive.
 */
export class LobbyNews {
  private readonly news = signal(lastNews.read())
  readonly card = computed(() => this.news().card ?? FOR_NEWCOMERS)
  readonly isLoaded = signal(false)

  /** Asked anew each time: on the first start the player says only after the news have come what he knows. */
  isOnTop(): boolean {
    return this.news().isOnTop || this.isForNewcomer()
  }

  load(config: Pick<RemoteConfig, 'getBoolean' | 'getString' | 'has'>): void {
    const card = {
      text: config.getString('news'),
      buttonText: config.getString('newsButtonText'),
      buttonLink: config.getString('newsButtonLink'),
    }
    const news = { card: config.has('news') ? card : undefined, isOnTop: config.getBoolean('showAlertMessageOnTop') }
    lastNews.write(news)
    this.news.set(news)
    if (this.isForNewcomer()) this.isLoaded.set(true)
    else setTimeout(() => this.isLoaded.set(true), NEWS_DELAY)
  }

  /** None will come: the lobby closes up. */
  drop(): void {
    this.news.set({ card: { text: '', buttonText: '', buttonLink: '' }, isOnTop: false })
  }

  private isForNewcomer(): boolean {
    return !this.news().card && isNewToPoker()
  }
}

/** Only a page of the web lies outside. Any other address can only be one of the app's own. */
export const leadsOutside = (link: string): boolean => /^https?:\/\//i.test(link)
