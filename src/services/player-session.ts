import { inject, Injectable, signal } from '@angular/core'
import { ACCOUNTS, type Account } from '../platform/accounts'
import { BackendError } from '../platform/backend'
import { isConnected } from '../platform/network'
import { jsonSetting } from '../platform/setting'
import { noteSignIn } from './last-sign-in'

/** Somebody who is signed in. Every sign-in gives out a new object, so `===` tells whether it is still the same turn. */
export interface Player {
  readonly uid: string
  readonly email: string
  readonly displayName: string
}

type Listener = (now: Player | null, before: Player | null) => void

const storedPlayer = jsonSetting<Player | null>('user', null, value => value as Player | null)

/** How long (in ms) the look-up of a name may take, and how long a sign-out waits for work under way. */
const LOOKUP_PATIENCE = 10_000
const SIGN_OUT_PATIENCE = 3000

/** Who plays on this device. */
@Injectable({ providedIn: 'root' })
export class PlayerSession {
  private readonly accounts = inject(ACCOUNTS)
  private readonly current = signal<Player | null>(null)
  private readonly listeners = new Set<Listener>()
  private readonly underWay = new Set<Promise<unknown>>()
  private account: Account | null = null
  private lastWords?: () => void

  constructor() {
    this.follow(this.accounts.current)
    this.accounts.onChange(account => this.follow(account))
  }

  /** Null for a guest. A template that reads it follows it. */
  get player(): Player | null {
    return this.current()
  }

  /** Called after every change, until the function that it returns is called. */
  onChange(listener: Listener): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /**
   * Work in a player's name. Nothing is done for a guest or for a player who has left; and when the player has changed
   * by the end, result and failure are dropped. A sign-out waits for work under way, but not for long.
   */
  async run<T>(player: Player | null, work: (player: Player) => Promise<T>): Promise<T | undefined> {
    if (!player || player !== this.player) return undefined
    const result = work(player)
    this.underWay.add(result)
    try {
      const value = await result
      return player === this.player ? value : undefined
    } catch (error) {
      if (player === this.player) throw error
      return undefined
    } finally {
      this.underWay.delete(result)
    }
  }

  /** Makes the account and signs in. A name that somebody else has fails with the code "name-taken". */
  async register(displayName: string, email: string, password: string): Promise<Player> {
    const taken = await Promise.race([this.accounts.isNameTaken(displayName), lookupTimeout()])
    try {
      if (taken) throw new BackendError('name-taken', 'This username is already taken, please choose another')
      await this.accounts.create(email, password, displayName)
    } catch (error) {
      if (!(await this.accounts.resumeCreation(email, password, displayName))) throw error
    }
    return this.player!
  }

  async login(email: string, password: string): Promise<void> {
    await this.accounts.signIn(email, password)
  }

  /** Waits also for `lastWork`. Without a network only this device forgets the player. */
  async logout(lastWork?: Promise<void>): Promise<'everywhere' | 'here'> {
    try {
      await Promise.race([Promise.allSettled([lastWork, ...this.underWay]), pause(SIGN_OUT_PATIENCE)])
      await this.accounts.signOut()
      return 'everywhere'
    } catch (error) {
      if (await isConnected()) throw error
      await this.accounts.signOut(true)
      return 'here'
    }
  }

  /** Deletes the account and all that is stored for it. `lastWords` are said before anybody learns that it is gone. */
  async deleteUser(lastWords?: () => void): Promise<void> {
    this.lastWords = lastWords
    try {
      await this.accounts.delete()
    } finally {
      this.lastWords = undefined
    }
  }

  private follow(account: Account | null): void {
    const before = this.current()
    const now = account === this.account ? before : playerOf(account)
    this.account = account
    storedPlayer.write(now)
    for (const { uid } of new Set([now, before].filter(player => player !== null))) noteSignIn(uid)
    if (now === before) return
    if (!now) this.lastWords?.()
    this.current.set(now)
    for (const listener of this.listeners) listener(now, before)
  }
}

const playerOf = (account: Account | null): Player | null =>
  account && { uid: account.uid, email: account.email, displayName: account.displayName }

const pause = (milliseconds: number) => new Promise<void>(resolve => setTimeout(resolve, milliseconds))

async function lookupTimeout(): Promise<never> {
  await pause(LOOKUP_PATIENCE)
  throw new Error('getUser timeout after 10s')
}
