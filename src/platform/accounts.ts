import { inject, InjectionToken } from '@angular/core'
import { BACKEND, BackendError, type Account, type Backend, type Session } from './backend'

export type { Account } from './backend'

/** Accounts with e-mail and password. A failure's message is meant for the player. */
export interface Accounts {
  readonly current: Account | null
  /** Whoever has signed in last on this page, if his account was made just then. */
  readonly created?: string
  /** Calls the listener soon, and again whenever somebody signs in or out. Returns what ends it. */
  onChange(listener: (account: Account | null) => void): () => void
  isNameTaken(name: string): Promise<boolean>
  /** Makes the account together with its name, for good, and signs in. */
  create(email: string, password: string, displayName: string): Promise<Account>
  /**
   * After a creation that failed: the account may have been made all the same, and the answer got lost. Signs in if
   * the same data open an account of this name, and tells whether they do.
   */
  resumeCreation(email: string, password: string, displayName: string): Promise<boolean>
  signIn(email: string, password: string): Promise<Account>
  sendPasswordReset(email: string): Promise<void>
  /** `localOnly` forgets the player on this device without a word to the server. */
  signOut(localOnly?: boolean): Promise<void>
  /** Deletes the account and everything stored for it. */
  delete(): Promise<void>
}

export class ServerAccounts implements Accounts {
  created?: string

  constructor(private readonly backend: Backend) {}

  get current(): Account | null {
    return this.backend.session?.account ?? null
  }

  onChange(listener: (account: Account | null) => void): () => void {
    let ended = false
    const stop = this.backend.onSession(session => listener(session?.account ?? null))
    queueMicrotask(() => ended || listener(this.current))
    return () => {
      ended = true
      stop()
    }
  }

  async isNameTaken(name: string): Promise<boolean> {
    const { taken } = await this.backend.post<{ taken: boolean }>('accounts/is-name-taken', { name })
    return taken
  }

  async create(email: string, password: string, displayName: string): Promise<Account> {
    return this.enterNew(await this.backend.post<Session>('accounts/create', { email, password, displayName }))
  }

  async resumeCreation(email: string, password: string, displayName: string): Promise<boolean> {
    const session = await this.openSession(email, password).catch(() => null)
    if (session?.account.displayName !== displayName.normalize()) return false
    this.enterNew(session)
    return true
  }

  async signIn(email: string, password: string): Promise<Account> {
    return this.enter(await this.openSession(email, password))
  }

  async sendPasswordReset(email: string): Promise<void> {
    await this.backend.post('accounts/send-password-reset', { email })
  }

  async signOut(localOnly = false): Promise<void> {
    await this.backend.leave(async () => {
      if (!localOnly) await this.backend.post('accounts/sign-out', {})
    })
  }

  async delete(): Promise<void> {
    await this.backend.leave(() =>
      this.askToDelete().catch(async failure => {
        if (codeOf(failure) !== 'failed') throw failure
        // The answer may have got lost. Then the account is gone, and its session with it.
        await this.askToDelete().catch(again => {
          if (codeOf(again) !== 'session-ended') throw again
        })
      }),
    )
  }

  private askToDelete(): Promise<void> {
    return this.backend.post('accounts/delete', {})
  }

  private openSession(email: string, password: string): Promise<Session> {
    return this.backend.post('accounts/sign-in', { email, password })
  }

  private enterNew(session: Session): Account {
    return this.enter(session, session.account.uid)
  }

  private enter(session: Session, created?: string): Account {
    const before = this.backend.session
    this.created = created
    this.backend.session = session
    // Without a network the server learns it never, as with any sign-out.
    if (before) this.backend.post('accounts/sign-out', {}, undefined, before).catch(() => undefined)
    return session.account
  }
}

const codeOf = (error: unknown) => (error instanceof BackendError ? error.code : undefined)

export const ACCOUNTS = new InjectionToken<Accounts>('accounts', {
  providedIn: 'root',
  factory: () => new ServerAccounts(inject(BACKEND)),
})
