import { randomBytes } from 'node:crypto'
import { mkdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { createTransport } from 'nodemailer'
import type { Letter } from '../src/services/welcome-mail'
import { Allowance, HOUR } from './allowance'
import type { MailSettings } from './settings'

/** `client` is who has asked for the letter. A welcome letter goes by itself. */
export type Post = (to: string, letter: Letter, client?: string) => Promise<void>

/**
 * In an hour, to one person, for each client. Anybody can sign up with an address that isn't his, and again and again;
 * but he asks from elsewhere than its owner, whose letters he can't use up.
 */
const MOST_LETTERS = 4
/** However many clients ask. */
const MOST_IN_ALL = 20

export function openPost(settings: MailSettings): Post {
  const letters = new Allowance(MOST_LETTERS, HOUR)
  const lettersInAll = new Allowance(MOST_IN_ALL, HOUR)
  const deliver = openDelivery(settings)
  return async (to, letter, client = '') => {
    // Whatever follows a plus, and wherever it has dots, it is the same person's.
    const person = to.replace(/\+.*(?=@)|\.(?=.*@)/g, '')
    const byClient = `${client} ${person}`
    // Those above the limit are for nobody, also later.
    if (!letters.allows(byClient) || !lettersInAll.allows(person)) return
    await deliver(to, letter).catch(error => {
      letters.take(byClient, -1)
      lettersInAll.take(person, -1)
      throw error
    })
  }
}

/** Without a mail server, letters are written to a folder that only the operator can read. */
function openDelivery({ server, from = 'Tavrun <noreply@localhost>', folder }: MailSettings): Post {
  if (server) {
    const transport = createTransport(server)
    return async (to, letter) => {
      // The error's own words name the player's address, which has no place in a log.
      await transport.sendMail({ from, to, ...letter }).catch(({ code, responseCode = '' }) => {
        throw new Error(`The mail server refused it: ${code} ${responseCode}`)
      })
    }
  }
  return async (to, { subject, html }) => {
    await mkdir(folder, { recursive: true, mode: 0o700 })
    const name = `${new Date().toISOString().replace(/\W/g, '-')}${randomBytes(2).toString('hex')}.eml`
    const head = [`From: ${from}`, `To: ${to}`, `Subject: ${subject}`, 'Content-Type: text/html; charset=utf-8']
    await writeFile(join(folder, name), `${head.join('\n')}\n\n${html}\n`, { mode: 0o600 })
  }
}
