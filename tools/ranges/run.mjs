// Runs one of the programs here, written in TypeScript: node tools/ranges/run.mjs draw …
import { build } from 'esbuild'

const [program] = process.argv.splice(2, 1)
const outfile = `node_modules/.cache/ranges/${program}.mjs`
await build({
  entryPoints: [`tools/ranges/${program}.ts`],
  outfile,
  bundle: true,
  packages: 'external',
  platform: 'node',
  format: 'esm',
  target: 'node20',
  sourcemap: 'inline',
})
await import(`../../${outfile}`)
