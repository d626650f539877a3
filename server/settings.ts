import { randomBytes } from 'node:crypto'
import { chmodSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { WelcomeLinks } from '../src/services/welcome-mail'
import { checked } from './give-up'

/** What the operator decides, by environment variables that are read once at the start. */
export interface Settings {
  /** PORT (8080) and HOST: by default only this machine is answered. */
  port: number
  host: string
  /** PUBLIC_URL: where players reach the app. Links in mails begin with it. */
  publicAddress: string
  /**
   * PROXY: the address of the proxy in front, if there is one, or `loopback` for one on this machine. Only its word on
   * who is asking is taken. Without it, all players behind it share the limits of one.
   */
  proxy: string | undefined
  /** DATA_DIR (data): the folder of everything that must not get lost, and of `configuration.json`. */
  dataFolder: string
  /** DATABASE_URL: a PostgreSQL server to use in place of the embedded one. Several of these servers may share it. */
  databaseUrl: string | undefined
  /** SECRET: signs what the accounts hand out. By default it is made at the first start and kept in the data folder. */
  secret: string
  mail: MailSettings
}

export interface MailSettings {
  /** MAIL_SERVER: an smtp:// or smtps:// address. Without it, mails are written to the folder `mail` in the data folder. */
  server: string | undefined
  folder: string
  /** MAIL_FROM: the address that mails come from and are answered to. Without it, nobody is asked to answer. */
  from: string | undefined
  /** MAIL_SENDER: who signs the welcome letter. */
  sender: string
  /**
   * COMMUNITY_URL, RANGES_URL, COACH_URL: places that the welcome letter points to, if they are set. For the ranges it
   * is by default the page of printable charts.
   */
  links: WelcomeLinks
}

export function readSettings(env: NodeJS.ProcessEnv): Settings {
  const port = Number(env['PORT'] || 8080)
  const dataFolder = env['DATA_DIR'] || 'data'
  const publicAddress = checked('PUBLIC_URL', () => webAddress(env['PUBLIC_URL'])) ?? `http://localhost:${port}`
  checked('DATA_DIR', () => openFolder(dataFolder))
  return {
    port,
    host: env['HOST'] || 'localhost',
    publicAddress,
    proxy: env['PROXY'] || undefined,
    dataFolder,
    databaseUrl: env['DATABASE_URL'] || undefined,
    secret: env['SECRET'] || checked('SECRET', () => keptSecret(join(dataFolder, 'secret'))),
    mail: {
      server: env['MAIL_SERVER'] || undefined,
      folder: join(dataFolder, 'mail'),
      from: env['MAIL_FROM'] || undefined,
      sender: env['MAIL_SENDER'] || 'The team',
      links: {
        community: env['COMMUNITY_URL'],
        ranges: env['RANGES_URL'] || `${publicAddress}/printable-range-charts/`,
        coach: env['COACH_URL'],
      },
    },
  }
}

function webAddress(text: string | undefined): string | undefined {
  if (!text) return undefined
  if (!/^https?:/.test(text) || !URL.canParse(text)) throw new Error(`"${text}" is no http:// or https:// address.`)
  return text.replace(/\/$/, '')
}

/** Sessions and passwords lie in it, for no other user of this machine to read. */
function openFolder(folder: string): void {
  mkdirSync(folder, { recursive: true })
  try {
    chmodSync(folder, 0o700)
  } catch (error) {
    console.warn(`Others may be able to read ${folder}: ${(error as Error).message}`)
  }
}

/** Made at the first start. If two servers start at once, both use what the first has written. */
function keptSecret(file: string): string {
  try {
    writeFileSync(file, randomBytes(32).toString('hex'), { mode: 0o600, flag: 'wx' })
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error
  }
  return readFileSync(file, 'utf8')
}
