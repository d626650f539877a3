import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

/** The switches and texts that the operator keeps in a file of the data folder. An edit holds from the next look on. */
export async function readConfiguration(dataFolder: string): Promise<object> {
  try {
    return JSON.parse(await readFile(join(dataFolder, 'configuration.json'), 'utf8'))
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return {}
    throw error
  }
}
