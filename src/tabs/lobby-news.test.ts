import { afterEach, expect, test, vi } from 'vitest'
import { RemoteConfig } from '../platform/remote-config'
import { pokerKnowledge } from '../services/poker-experience'
import { LobbyNews } from './lobby-news'

vi.useFakeTimers()
afterEach(() => vi.unstubAllGlobals())

const ON_TOP = { showAlertMessageOnTop: true }

test.each([
  ['None', {}, 'New to poker?', 'top', 0],
  ['Rules', {}, 'New to poker?', 'top', 0],
  ['Basic', {}, 'New to poker?', 'bottom', 2000],
  ['Undefined', ON_TOP, 'New to poker?', 'top', 2000],
  ['None', { news: 'Hello' }, 'Hello', 'bottom', 2000],
  ['None', { news: 'Hello', ...ON_TOP }, 'Hello', 'top', 2000],
] as const)(
  'a player who knows "%s" reads of %o: %s, at the %s, after %d ms',
  async (known, values, text, place, ms) => {
    pokerKnowledge.write(known)
    vi.stubGlobal('fetch', async () => Response.json(values))
    const config = new RemoteConfig()
    await config.fetchAndActivate()
    const news = new LobbyNews()
    news.load(config)
    if (ms) {
      vi.advanceTimersByTime(ms - 1)
      expect(news.isLoaded()).toBe(false)
      vi.advanceTimersByTime(1)
    }
    expect(news.isLoaded()).toBe(true)
    const atNextStart = new LobbyNews()
    for (const lobby of [news, atNextStart]) {
      expect(lobby.card().text).toContain(text)
      expect(lobby.isOnTop()).toBe(place === 'top')
    }
  },
)
