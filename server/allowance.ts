import { tooMany } from './refusal'

const MINUTE = 60_000

/** So much a minute for each client, and no more. */
export class Allowance {
  private readonly spent = new Map<string, number>()
  private minute = 0

  constructor(private readonly amount: number) {}

  take(client: string, amount = 1): void {
    const minute = Math.floor(Date.now() / MINUTE)
    if (minute !== this.minute) this.spent.clear()
    this.minute = minute
    const spent = (this.spent.get(client) ?? 0) + amount
    if (spent > this.amount) throw tooMany()
    this.spent.set(client, spent)
  }
}
