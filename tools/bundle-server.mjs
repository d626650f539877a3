import { build } from 'esbuild'

/** The server as one file. Packages stay outside it: some bring files of their own that they look for beside them. */
export function bundleServer(outfile) {
  return build({
    entryPoints: ['server/main.ts'],
    outfile,
    bundle: true,
    packages: 'external',
    platform: 'node',
    format: 'esm',
    target: 'node20',
    sourcemap: true,
  })
}
