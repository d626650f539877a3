/**
 * Types the JavaScript function that resolves to the empty database's folder.
 */
export function emptyDatabase(): Promise<string>
