import { inject, Injectable } from '@angular/core'
import { BackendError } from '../platform/backend'
import { environment } from '../platform/environment'
import { messageOf } from '../platform/text-of'
import { PlayerSession, type Player } from '../services/player-session'
import { Reports } from '../services/reports'
import { Road } from '../services/road/road'
import { createSignupContext, failureReason, SignupEvents, type SignupContext } from '../services/signup-events'
import { UserDocuments } from '../services/user-document'

export interface SignUpForm {
  readonly name: string
  readonly email: string
  readonly password: string
  readonly newsletter: boolean
}

const RETRY_DELAY = 2000

/** The user document is written at once or two seconds later. After that it waits on the device. */
const ATTEMPTS = [
  {
    phase: 'initial',
    recovery: 'immediate_retry',
    logType: 'registrationError',
    logText: (message: string) => `Auth succeeded but write failed: ${message}`,
  },
  {
    phase: 'immediate_retry',
    recovery: 'background_retry',
    logType: 'registrationErrorPermanent',
    logText: (message: string) => `Write failed after retry: ${message}. Added to pending queue.`,
  },
] as const

/** What is wrong with a form, for its player. The server judges the rest. */
export function faultOf({ name, email, password }: SignUpForm): string | undefined {
  if (name.includes('@')) return 'You can not use email as username'
  if (name.includes('/')) return 'You can not use a slash in the username'
  if (!email || password.length < 6 || name.length < 2) {
    return 'Please enter username, email and a password with at least 6 characters'
  }
  return undefined
}

/** One sign-up from the checked form to the letter that welcomes the player. */
@Injectable({ providedIn: 'root' })
export class SignUp {
  private readonly session = inject(PlayerSession)
  private readonly userDocuments = inject(UserDocuments)
  private readonly road = inject(Road)
  private readonly reports = inject(Reports)
  private readonly events = inject(SignupEvents)

  /** Fails when there is no account. Answers whether the user document is written too; otherwise that follows. */
  async register(form: SignUpForm): Promise<boolean> {
    const start = new Date()
    const context = createSignupContext(form.newsletter)
    this.events.started(context)
    const player = await this.createAccount(form, context)
    this.events.userCreated(context)
    const { persisted, attempts, profile } = await this.persistProfile(player, context)
    // Whoever signs up again is signed in, and has had his letter.
    this.welcome(player, form, !profile || profile.accountCreationDate >= start)
    this.events.completed(context, persisted, attempts)
    return persisted
  }

  private async createAccount({ name, email, password }: SignUpForm, context: SignupContext): Promise<Player> {
    try {
      return await this.session.register(name, email, password)
    } catch (error) {
      const isTaken = error instanceof BackendError && error.code === 'name-taken'
      if (isTaken) this.events.failed(context, 'username_check', 'username_taken')
      else this.events.failed(context, 'auth_create', failureReason(error))
      throw error
    }
  }

  private async persistProfile(player: Player, context: SignupContext) {
    for (const [index, { phase, recovery, logType, logText }] of ATTEMPTS.entries()) {
      const attempts = index + 1
      if (index > 0) await new Promise(resolve => setTimeout(resolve, RETRY_DELAY))
      try {
        const profile = await this.userDocuments.addUser(player, context)
        this.events.profilePersisted(context, phase, attempts)
        return { persisted: true, attempts, profile }
      } catch (error) {
        this.events.profileFailed(context, phase, attempts, error, recovery)
        const message = messageOf(error)
        void this.reports.addLogMessage(logType, `User ${player.uid} (${player.email}) - ${logText(message)}`)
      }
    }
    return { persisted: false, attempts: ATTEMPTS.length }
  }

  private welcome(player: Player, { newsletter }: SignUpForm, isNew: boolean): void {
    const letter = environment.production && isNew
    if (!environment.production) console.log('Not sending mail in development')
    if (letter || newsletter) void this.road.add('welcome', player, { letter, newsletter, timestamp: new Date() })
  }
}
