import type pg from 'pg'

/** How many statements stay prepared. */
const MOST = 200

/** Planning a statement takes longer than running it. Those with values come again, so they get a name and stay prepared. */
export class Prepared {
  private readonly names = new Map<string, string>()

  statement(text: string, values?: unknown[]): pg.QueryConfig {
    return { text, values, name: values && this.nameOf(text) }
  }

  private nameOf(text: string): string | undefined {
    const name = this.names.get(text)
    if (name || this.names.size === MOST) return name
    this.names.set(text, `statement ${this.names.size}`)
    return this.names.get(text)
  }
}
