import { signal } from '@angular/core'
import type { RemoteConfig } from '../platform/remote-config'
import { pokerKnowledge } from '../services/poker-experience'

/** What the news say as long as the operator hasn't written any. */
const NEWS_FOR_NEWCOMERS = {
  news: 'New to poker? Seven short lessons show you how to play.',
  newsButtonText: 'Start learning',
  newsButtonLink: 'fundamentals',
}

/** News don't push the lobby around while it is still being built up. */
const NEWS_DELAY = 2000

const isNewToPoker = () => ['None', 'Rules'].includes(pokerKnowledge.read())

/**
 * What the operator tells all players, with a way into the app or out of it. Until he does, the way to the lessons, which
 * comes first for who is new to poker.
 */
export class LobbyNews {
  readonly text = signal('')
  readonly buttonText = signal('')
  readonly buttonLink = signal('')
  readonly isLoaded = signal(false)
  readonly isOnTop = signal(false)

  load(config: Pick<RemoteConfig, 'getBoolean' | 'getString' | 'has'>): void {
    const hasNews = config.has('news')
    const comesFirst = !hasNews && isNewToPoker()
    const read = (key: keyof typeof NEWS_FOR_NEWCOMERS) => (hasNews ? config.getString(key) : NEWS_FOR_NEWCOMERS[key])
    const show = () => {
      this.text.set(read('news'))
      this.buttonText.set(read('newsButtonText'))
      this.buttonLink.set(read('newsButtonLink'))
      this.isLoaded.set(true)
    }
    this.isOnTop.set(hasNews ? config.getBoolean('showAlertMessageOnTop') : comesFirst)
    if (comesFirst) show()
    else setTimeout(show, NEWS_DELAY)
  }
}

/** Only a page of the web lies outside. Any other address can only be one of the app's own. */
export const leadsOutside = (link: string): boolean => /^https?:\/\//i.test(link)
