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
export const tooMany = () => new Refusal(429, 'too-many', 'Too many requests. Please try again later.')
