// Capacitor runs this when it has copied the app into a phone project. What is compressed for the server stays out:
// Android takes a.js.gz for a second a.js and doesn't build.
import { existsSync, readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'

for (const folder of ['android/app/src/main/assets/public', 'ios/App/App/public'].filter(existsSync)) {
  const compressed = readdirSync(folder, { recursive: true }).filter(file => /\.(br|gz)$/.test(file))
  for (const file of compressed) rmSync(join(folder, file))
}
