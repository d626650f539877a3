/** The answer to a request that can't be met: a code for the app, a message for the player. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

export const sessionEnded = () => new Refusal(401, 'session-ended', 'Please log in again.')
export const forbidden = () => new Refusal(403, 'forbidden', 'This is not allowed.')
export const invalid = (message: string) => new Refusal(400, 'invalid', message)
export const tooMuch = (message = 'This is too much to store at once.') => new Refusal(413, 'too-much', message)
export const tooLong = () => new Refusal(503, 'too-long', 'This takes too long.')
export const tooMany = () => new Refusal(429, 'too-many', 'Too many requests. Please try again later.')

/** The database's names for values that it can't hold, and for values that are too large. */
const UNFIT_VALUE = /^(22|54)/
/** Its name for a statement that took longer than it may. */
const TOO_LONG = '57014'

/** What an error says about the request that led to it. Nothing, if the fault is ours. */
export function refusalOf(error: Error & { code?: string; statusCode?: number }): Refusal | undefined {
  if (error instanceof Refusal) return error
  const { code = '', statusCode = 500, message } = error
  if (statusCode === 413) return tooMuch()
  if (statusCode < 500) return new Refusal(statusCode, 'invalid', message)
  if (code === TOO_LONG) return tooLong()
  // What is nested too deeply to be written as JSON ends in a RangeError.
  const unfit = error instanceof RangeError || UNFIT_VALUE.test(code)
  return unfit ? invalid('There is something in this that can not be stored.') : undefined
}
