import { tooMany } from './refusal'

export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** A rate limit: so much in a time for each client, and no more. */
export class Allowance {
  private readonly spent = new Map<string, number>()
  private turn = 0

  constructor(
    private readonly amount: number,
    private readonly time: number,
  ) {}

  take(client: string, amount = 1): void {
    if (!this.allows(client, amount)) throw tooMany()
  }

  /** Takes it, if there is so much left. */
  allows(client: string, amount = 1): boolean {
    const turn = Math.floor(Date.now() / this.time)
    if (turn !== this.turn) this.spent.clear()
    this.turn = turn
    const spent = (this.spent.get(client) ?? 0) + amount
    if (spent > this.amount) return false
    this.spent.set(client, spent)
    return true
  }
}

/** So many things of each client at the same time, and no more. */
export class Places {
  private readonly taken = new Map<string, number>()

  constructor(private readonly most: number) {}

  /** Answers how the places are given back. */
  take(client: string, places = 1): () => void {
    const taken = (this.taken.get(client) ?? 0) + places
    if (taken > this.most) throw tooMany()
    this.taken.set(client, taken)
    return () => {
      const others = this.taken.get(client)! - places
      if (others > 0) this.taken.set(client, others)
      else this.taken.delete(client)
    }
  }
}
