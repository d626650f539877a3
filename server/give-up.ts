/** Ends the server with one line for the operator. */
export function giveUp(error: Error): never {
  console.error(`The server can't run: ${error.message}`)
  process.exit(1)
}

/** What is made from a setting. If nothing can be, the operator learns which one it is. */
export function checked<T>(setting: string, make: () => T): T {
  try {
    return make()
  } catch (error) {
    return giveUp(new Error(`${setting}: ${(error as Error).message}`))
  }
}
