import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

/** The switches and texts that the operator keeps in a file of the data folder. An edit holds from the next look on. */
export class Configuration {
  private last: object = {}
  private complaint = ''

  constructor(private readonly folder: string) {}

  /** While the file can't be read, what it said before holds. */
  async read(): Promise<object> {
    try {
      const content = JSON.parse(await readFile(join(this.folder, 'configuration.json'), 'utf8'))
      if (typeof content !== 'object' || content === null) throw new Error('It is no list of settings.')
      this.last = content
      this.complain('')
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException
      if (code === 'ENOENT') return (this.last = {})
      this.complain(message)
    }
    return this.last
  }

  /** Once, and not at every visit. */
  private complain(message: string): void {
    if (message && message !== this.complaint) console.error('configuration.json can not be read:', message)
    this.complaint = message
  }
}
