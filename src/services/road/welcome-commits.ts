import type { Account } from '../../platform/backend'
import type { Write } from '../../platform/documents'
import { deviceIdSetting } from '../device-id.service'
import { welcomeLetter } from '../welcome-mail'

/** What a new player has asked for. */
export interface Welcome {
  readonly letter: boolean
  readonly newsletter: boolean
  readonly timestamp: Date
}

export function welcomeCommits({ letter, newsletter, timestamp }: Welcome, { uid, email, displayName: name }: Account) {
  const mail = { to: email, timestamp, message: { ...welcomeLetter(name) } }
  const subscriber = { deviceId: deviceIdSetting.read(), email, name, timestamp }
  const writes: Write[] = [
    ...(letter ? [{ kind: 'set', collection: 'mail', id: uid, data: mail } as const] : []),
    ...(newsletter ? [{ kind: 'set', collection: 'newsletterSubscribers', data: subscriber } as const] : []),
  ]
  return [async () => writes]
}
