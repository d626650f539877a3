// Capacitor runs this when it has copied the app into a phone project. What is there for the server alone stays out.
import { existsSync, readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'

const UNUSED = [
  // Compressed files. Android takes a.js.gz for a second a.js and doesn't build.
  /\.(br|gz)$/,
  // Ranges and hands for other programs. The app has them packed.
  /\b(preflopRanges|postflopHands)\b.*\.json$/,
]

for (const folder of ['android/app/src/main/assets/public', 'ios/App/App/public'].filter(existsSync)) {
  const unused = readdirSync(folder, { recursive: true }).filter(file => UNUSED.some(name => name.test(file)))
  for (const file of unused) rmSync(join(folder, file))
}
