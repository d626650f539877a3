import { tooMany } from './refusal'

export const MINUTE = 60_000
export const DAY = 1440 * MINUTE

/** So much a minute or a day for each client, and no more. */
export class Allowance {
  private readonly spent = new Map<string, number>()
  private turn = 0

  constructor(
    private readonly amount: number,
    private readonly time: number,
  ) {}

  take(client: string, amount = 1): void {
    const turn = Math.floor(Date.now() / this.time)
    if (turn !== this.turn) this.spent.clear()
    this.turn = turn
    const spent = (this.spent.get(client) ?? 0) + amount
    if (spent > this.amount) throw tooMany()
    this.spent.set(client, spent)
  }
}
