import { inject, Injectable, signal } from '@angular/core'
import { fromWire, toWire } from '../platform/backend'
import { DOCUMENTS } from '../platform/documents'
import { Errand } from '../platform/errand'
import { isConnected } from '../platform/network'
import { dateSetting, numberSetting, setting } from '../platform/setting'
import { messageOf } from '../platform/text-of'
import { deviceIdSetting, startDateSetting } from './device-id.service'
import { isLongAway } from './last-sign-in'
import { PlayerSession, type Player } from './player-session'
import { Reports } from './reports'
import { createSignupContext, SignupEvents, type SignupContext } from './signup-events'

/** What is kept of every account, under its id. Only the operator makes somebody a `betaTester`. */
export interface UserDocument {
  readonly id: string
  readonly name: string
  readonly email: string
  readonly password: '***'
  /** The first start of the device that the account was made on. */
  readonly startDate: Date
  readonly accountCreationDate: Date
  readonly timestamp: Date
  /** Where the next hands of the postflop trainer's list begin. */
  readonly indexHandreading: number
  readonly deviceId: string
  readonly levels?: readonly number[]
  readonly betaTester?: boolean
}

/** A document that could not be written when the account was made. */
interface PendingUserWrite {
  readonly id: string
  readonly userData: UserDocument
  readonly attempts: number
  readonly lastAttempt: string
  readonly error: string
  readonly analyticsContext?: SignupContext
}

const MAX_RETRY_ATTEMPTS = 5
/** In ms. A server that starts anew must not use up all attempts. */
const RETRY_PAUSE = 30_000
/** The list of hands that the postflop trainer takes its questions from ends here. */
const MAX_HANDREADING_HANDS = 9999

/** That of the player who is signed in. */
export const accountCreationDate = dateSetting('accountCreationDate')
/** Where the device stands in that list. */
export const handreadingIndex = numberSetting('indexHandreading')

const pendingUserWrites = setting<readonly PendingUserWrite[]>('pendingUserWrites', [], parseQueue, toWire)

function parseQueue(text: string): PendingUserWrite[] | undefined {
  try {
    const queue = fromWire(text)
    return Array.isArray(queue) ? queue : undefined
  } catch {
    return undefined
  }
}

/** The one way to a player's own document: whoever needs it and finds none makes it. */
@Injectable({ providedIn: 'root' })
export class UserDocuments {
  private readonly documents = inject(DOCUMENTS)
  private readonly session = inject(PlayerSession)
  private readonly reports = inject(Reports)
  private readonly events = inject(SignupEvents)
  private readonly pendingWrite = new Errand(() => this.processOwnWrite(), RETRY_PAUSE)
  private latest: Promise<unknown> = Promise.resolve()

  readonly betaTester = signal(false)

  constructor() {
    for (const { id } of pendingUserWrites.read()) if (isLongAway(id)) this.removePendingUserWrite({ uid: id })
    this.session.onChange((now, before) => {
      this.betaTester.set(false)
      if (before) accountCreationDate.clear()
      if (now) void this.processPendingUserWrites()
    })
  }

  /** What waits goes at once, whichever screen comes first. */
  start(): void {
    void this.processPendingUserWrites()
  }

  /**
   * Reads the document, makes it if it is missing, and stores what `change` answers of it; for this, `change` may run
   * more than once. Answers the document as it is then, and whether it was made just now.
   */
  update(
    player: Player,
    change: (document: UserDocument) => Partial<UserDocument> = () => ({}),
  ): Promise<{ document: UserDocument; isNew: boolean }> {
    // One after the other: a sign-up and its first look at the levels would only get in each other's way.
    const update = this.latest.then(() => this.store(player, change))
    this.latest = update.catch(() => undefined)
    return update
  }

  private async store(player: Player, change: (document: UserDocument) => Partial<UserDocument>) {
    if (player !== this.session.player) throw new Error('The player has left.')
    let result!: { document: UserDocument; isNew: boolean }
    await this.documents.transaction(async get => {
      const found = await get<UserDocument>('users', player.uid)
      const before = found ?? this.pendingWriteOf(player)?.userData ?? this.prepareUserData(player)
      const changes = change(before)
      const document = { ...before, ...changes }
      result = { document, isNew: !found }
      if (!found) return [{ kind: 'set', collection: 'users', id: player.uid, data: { ...document } }]
      if (Object.keys(changes).length === 0) return []
      return [{ kind: 'update', collection: 'users', id: player.uid, data: changes }]
    })
    if (player === this.session.player) accountCreationDate.write(result.document.accountCreationDate)
    return result
  }

  /** Writes the document of a new account. When that fails, it waits on the device to be written later. */
  async addUser(player: Player, context: SignupContext): Promise<UserDocument | undefined> {
    return this.session.run(player, async () => {
      try {
        const { document } = await this.update(player)
        this.removePendingUserWrite(player)
        return document
      } catch (error) {
        this.addPendingUserWrite(player, error, context)
        this.pendingWrite.runSoon()
        throw error
      }
    })
  }

  /** Tries once more to write the document that waits for the signed-in player. Others wait for their own accounts. */
  processPendingUserWrites(): Promise<void> {
    return this.pendingWrite.run()
  }

  /** The account is gone, and what waits for it with it. */
  removePendingUserWrite({ uid }: Pick<Player, 'uid'>): void {
    pendingUserWrites.write(pendingUserWrites.read().filter(({ id }) => id !== uid))
  }

  async checkIfBetaUser(): Promise<void> {
    const found = await this.session.run(this.session.player, ({ uid }) =>
      this.documents.get<UserDocument>('users', uid),
    )
    if (found) this.betaTester.set(found.betaTester === true)
  }

  /** Where the next `count` hands of the list begin. They are handed out once, on whatever device. */
  async getHandreadingIndex(player: Player | null, count: number): Promise<number> {
    const startAfter = (last: number) => (last > 0 && last + count + 1 < MAX_HANDREADING_HANDS ? last : 0)
    let start = startAfter(handreadingIndex.read() ?? 0)
    await this.setHandreadingIndex(player, stored => {
      start = startAfter(stored)
      return start + count
    })
    handreadingIndex.write(start + count)
    return start
  }

  async resetHandreadingIndex(player: Player | null): Promise<void> {
    handreadingIndex.write(0)
    await this.setHandreadingIndex(player, () => 0)
  }

  /** A failure is reported, and the device goes on counting alone. */
  private async setHandreadingIndex(player: Player | null, next: (stored: number) => number): Promise<void> {
    let index = 0
    try {
      await this.session.run(player, own =>
        this.update(own, ({ indexHandreading }) => {
          index = next(indexHandreading || 0)
          return { indexHandreading: index }
        }),
      )
    } catch (error) {
      const report = { collection_name: 'users', target_user_id: player?.uid, handreading_index: index }
      this.reports.trackWriteFailure('set_handreading_index', error, report)
    }
  }

  private prepareUserData({ uid, displayName, email }: Player): UserDocument {
    const now = new Date()
    return {
      id: uid,
      name: displayName,
      email,
      password: '***',
      startDate: startDateSetting.read() ?? now,
      accountCreationDate: now,
      timestamp: now,
      indexHandreading: handreadingIndex.read() ?? 0,
      deviceId: JSON.stringify(deviceIdSetting.read()),
    }
  }

  private async processOwnWrite(): Promise<boolean | undefined> {
    const { player } = this.session
    const pending = player && this.pendingWriteOf(player)
    if (!pending || !(await isConnected())) return true
    const { attempts, error, userData, analyticsContext: context = createSignupContext() } = pending
    if (attempts >= MAX_RETRY_ATTEMPTS) {
      this.removePendingUserWrite(player)
      this.events.profileFailed(context, 'background_retry', attempts, error, 'manual_review')
      const message =
        `CRITICAL: User ${player.uid} (${userData.email}) could not be written after ${attempts} attempts. ` +
        `Last error: ${error || 'unknown'}. The account exists but NOT in users collection.`
      await this.reports.addLogMessage('registrationFailedPermanently', message)
      return true
    }
    return this.session.run(player, async () => {
      try {
        const { isNew } = await this.update(player)
        this.removePendingUserWrite(player)
        if (isNew) this.events.profilePersisted(context, 'background_retry', attempts + 1)
        return true
      } catch (failure) {
        this.addPendingUserWrite(player, failure, context)
        return false
      }
    })
  }

  private pendingWriteOf({ uid }: Player): PendingUserWrite | undefined {
    return pendingUserWrites.read().find(({ id }) => id === uid)
  }

  private addPendingUserWrite(player: Player, error: unknown, analyticsContext: SignupContext): void {
    const before = this.pendingWriteOf(player)
    const entry = {
      id: player.uid,
      userData: before?.userData ?? this.prepareUserData(player),
      attempts: (before?.attempts ?? 0) + 1,
      lastAttempt: new Date().toISOString(),
      error: messageOf(error),
      analyticsContext,
    }
    pendingUserWrites.write([...pendingUserWrites.read().filter(({ id }) => id !== player.uid), entry])
  }
}
