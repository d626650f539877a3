/** What the operator decides, read once at the start. */
export interface Settings {
  port: number
  /** The address it answers at: this machine alone, unless told otherwise. */
  host: string
  /** The folder that keeps everything the server must not lose. */
  dataFolder: string
}

export function readSettings(env: NodeJS.ProcessEnv): Settings {
  return {
    port: Number(env['PORT'] || 8080),
    host: env['HOST'] || 'localhost',
    dataFolder: env['DATA_DIR'] || 'data',
  }
}
