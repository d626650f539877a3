// Runs a program of this folder that is written in TypeScript, or reads some: node tools/run.mjs ranges/draw.ts …
import { build } from 'esbuild'

const [program] = process.argv.splice(2, 1)
const outfile = `node_modules/.cache/tools/${program.replace(/\.\w+$/, '.mjs')}`
await build({
  entryPoints: [`tools/${program}`],
  outfile,
  bundle: true,
  packages: 'external',
  platform: 'node',
  format: 'esm',
  target: 'node20',
  sourcemap: 'inline',
})
await import(`../${outfile}`)
