/** E-mail addresses, and ids of accounts. PostgreSQL reads this pattern the same way. */
export const MENTION = `[a-z\\d_+.-][a-z\\d_+.'-]*@[a-z\\d-]+(?:\\.[a-z\\d-]+)+|(?<![a-z\\d])[a-z\\d]{32}(?![a-z\\d])`

const MOST = 50

/**
 * Whom a record names, be it in the middle of a message: the keys by which it is found when the account is deleted. An
 * address is also the end of a longer one, and the beginning of another; only whole ones count.
 */
export function mentionsIn(json: string): string[] {
  // The n of a line break is no letter of the address after it.
  const text = json.replace(/\\u....|\\./g, ' ').toLowerCase()
  return [...new Set(text.match(new RegExp(MENTION, 'g')))].slice(0, MOST)
}
