/**
 * Gives TypeScript callers the signature of the plain JavaScript bundler.
 */
export function bundleServer(outfile: string): Promise<unknown>
