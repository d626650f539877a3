import { randomBytes } from 'node:crypto'
import { mkdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { createTransport } from 'nodemailer'
import type { Letter } from '../src/services/welcome-mail'
import type { MailSettings } from './settings'

export type Post = (to: string, letter: Letter) => Promise<void>

/** Sends letters; without a mail server, they are written to a folder that only the operator can read. */
export function openPost({ server, from = 'Tavrun <noreply@localhost>', folder }: MailSettings): Post {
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
