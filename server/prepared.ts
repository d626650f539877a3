import type pg from 'pg'

/** Begins a statement whose words depend on what a client asks for. */
export const AS_ASKED = '/* as asked */'
/** How many of these stay prepared. Of all others there are few. */
const MOST = 200

/** Planning a statement takes longer than running it. Those with values come again, so they get a name and stay prepared. */
export class Prepared {
  private readonly names = new Map<string, string>()
  private asked = 0

  statement(text: string, values?: unknown[]): pg.QueryConfig {
    return { text, values, name: values && this.nameOf(text) }
  }

  private nameOf(text: string): string | undefined {
    const name = this.names.get(text)
    if (name || (text.startsWith(AS_ASKED) && ++this.asked > MOST)) return name
    this.names.set(text, `statement ${this.names.size}`)
    return this.names.get(text)
  }
}
