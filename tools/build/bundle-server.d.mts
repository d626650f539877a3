/**
 * Types the JavaScript bundler, whose promise settles once esbuild is done.
 */
export function bundleServer(folder: string): Promise<unknown>
