import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome']

/** The browser for the journeys: CHROMIUM, or the first that PATH knows. */
export function findBrowser() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const places = (process.env.PATH ?? '').split(delimiter)
  return NAMES.flatMap(name => places.map(place => join(place, name))).find(file => {
    try {
      accessSync(file, constants.X_OK)
      return true
    } catch {
      return false
    }
  })
}

/** On a bare Debian machine the browser is a package away. */
export function ensureBrowser() {
  const found = findBrowser()
  if (found) return found
  const asRoot = process.getuid?.() === 0 ? [] : ['sudo']
  const run = (...command) => {
    const [program, ...args] = [...asRoot, ...command]
    execFileSync(program, args, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })
  }
  run('apt-get', 'update')
  run('apt-get', 'install', '--yes', '--no-install-recommends', 'chromium')
  const installed = findBrowser()
  if (!installed) throw new Error('No Chromium found. Install one, or name it in CHROMIUM.')
  return installed
}
