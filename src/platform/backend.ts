import { InjectionToken } from '@angular/core'
import { deviceStorage, type DeviceStorage } from './device-storage'
import { environment } from './environment'

export interface Account {
  readonly uid: string
  readonly email: string
  readonly displayName: string
}

/** Who is signed in on this device, and the token that proves it to the server. */
export interface Session {
  readonly token: string
  readonly account: Account
}

/** The server refused, and says why: the code for the app, the message for the player. */
export class BackendError extends Error {
  override readonly name = 'BackendError'

  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

const SESSION_KEY = 'session'
const LEAVING_KEY = 'leaving'
const LOST_KEY = 'lostAccount'

/** Our server as the app reaches it, in the name of whoever is signed in. */
export class Backend {
  private readonly listeners = new Set<(session: Session | null) => void>()
  private current: Session | null

  constructor(
    readonly address: string,
    private readonly storage: DeviceStorage = deviceStorage,
  ) {
    this.current = this.stored()
    // Another tab signed in or out.
    globalThis.addEventListener?.('storage', ({ key }) => {
      if (key === SESSION_KEY || key === null) this.use(this.stored())
    })
  }

  get session(): Session | null {
    return this.current
  }

  set session(session: Session | null) {
    this.storage.remove(LOST_KEY)
    if (session) this.storage.set(SESSION_KEY, JSON.stringify(session))
    else this.storage.remove(SESSION_KEY)
    this.use(session)
  }

  /** Whose session the server has ended, until somebody signs in on this device. */
  get lostAccount(): string | null {
    return this.storage.get(LOST_KEY)
  }

  /** Called after every sign-in and sign-out, in whichever tab. */
  onSession(listener: (session: Session | null) => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /** This token is worth nothing any more. A later session is left alone, also one that another tab has just begun. */
  endSession(token: string | undefined): void {
    if (!token || this.session?.token !== token) return
    if (this.stored()?.token === token) this.storage.remove(SESSION_KEY)
    this.use(this.stored())
  }

  /** The server doesn't take this token any more: another device has set a new password or deleted the account. */
  loseSession(token: string | undefined): void {
    const stored = this.stored()
    const isLost = stored && stored.token === token && this.storage.get(LEAVING_KEY) !== token
    if (isLost) this.storage.set(LOST_KEY, stored.account.uid)
    this.endSession(token)
  }

  /** The player himself has the server end his session. A tab that hears of it before this one has not lost it. */
  async leave(tellServer: () => Promise<void>): Promise<void> {
    const token = this.session?.token
    if (token) this.storage.set(LEAVING_KEY, token)
    try {
      await tellServer()
      this.endSession(token)
    } finally {
      this.storage.remove(LEAVING_KEY)
    }
  }

  /** On a dead line nobody says no, so after `patience` (in ms) it has failed. */
  async post<T>(path: string, body: unknown, patience = 30_000, asker = this.session): Promise<T> {
    const token = asker?.token
    const request: RequestInit = {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) },
      body: toWire(body),
      signal: AbortSignal.timeout(patience),
    }
    const { ok, answer } = await fetch(`${this.address}/api/${path}`, request)
      .then(async response => ({
        ok: response.ok,
        answer: response.status === 204 ? undefined : fromWire(await response.text()),
      }))
      .catch(() => {
        throw unreachable()
      })
    if (ok) return answer as T
    const refusal = refusalIn(answer)
    if (refusal.code === 'session-ended') this.loseSession(token)
    throw refusal
  }

  private stored(): Session | null {
    try {
      return JSON.parse(this.storage.get(SESSION_KEY) ?? 'null')
    } catch {
      return null
    }
  }

  private use(session: Session | null): void {
    this.current = session
    for (const listener of this.listeners) listener(session)
  }
}

const unreachable = () =>
  new BackendError('failed', 'The server could not be reached. Please check your connection and try again.')

/** What stands between the app and the server may answer in its own words. */
function refusalIn(answer: unknown): BackendError {
  const { error, message } = (answer ?? {}) as Partial<Record<string, unknown>>
  return typeof error === 'string' && typeof message === 'string' ? new BackendError(error, message) : unreachable()
}

/** JSON in which a date stays a date. */
export function toWire(value: unknown): string {
  return JSON.stringify(value, function (this: Record<string, unknown>, key, plain) {
    const original = this[key]
    return original instanceof Date ? { $date: original.getTime() } : plain
  })
}

export function fromWire(text: string): unknown {
  return JSON.parse(text, (_, value) => (typeof value?.$date === 'number' ? new Date(value.$date) : value))
}

export const BACKEND = new InjectionToken<Backend>('backend', {
  providedIn: 'root',
  factory: () => new Backend(environment.server),
})
