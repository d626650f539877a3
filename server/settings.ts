import { randomBytes } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** What the operator decides, read once at the start. */
export interface Settings {
  port: number
  /** The address it answers at: this machine alone, unless told otherwise. */
  host: string
  /** Where players reach the app; links in mails begin with it. */
  publicAddress: string
  /** The proxy in front, if there is one. Only its word on a client's address is taken. */
  proxy: string | undefined
  /** The folder that keeps everything the server must not lose. */
  dataFolder: string
  /** A PostgreSQL server to use in place of the embedded one. */
  databaseUrl: string | undefined
  /** Signs what the accounts hand out. */
  secret: string
  mail: MailSettings
}

export interface MailSettings {
  /** An smtp:// or smtps:// address. Without it, mails are written to a folder. */
  server: string | undefined
  from: string
  folder: string
  /** Who signs the welcome letter. */
  sender: string
  /** The letter leaves out what has no address. */
  links: { community?: string; ranges?: string; coach?: string }
}

export function readSettings(env: NodeJS.ProcessEnv): Settings {
  const port = Number(env['PORT'] || 8080)
  const dataFolder = env['DATA_DIR'] || 'data'
  mkdirSync(dataFolder, { recursive: true, mode: 0o700 })
  return {
    port,
    host: env['HOST'] || 'localhost',
    publicAddress: (env['PUBLIC_URL'] || `http://localhost:${port}`).replace(/\/$/, ''),
    proxy: env['PROXY'] || undefined,
    dataFolder,
    databaseUrl: env['DATABASE_URL'] || undefined,
    secret: env['SECRET'] || keptSecret(join(dataFolder, 'secret')),
    mail: {
      server: env['MAIL_SERVER'] || undefined,
      from: env['MAIL_FROM'] || 'Tavrun <noreply@localhost>',
      folder: join(dataFolder, 'mail'),
      sender: env['MAIL_SENDER'] || 'The team',
      links: { community: env['COMMUNITY_URL'], ranges: env['RANGES_URL'], coach: env['COACH_URL'] },
    },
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
