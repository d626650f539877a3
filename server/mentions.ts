/**
 * E-mail addresses, and ids of accounts, each in a group of its own. PostgreSQL reads this pattern the same way. An
 * address begins where its run of letters does: tried from every letter of it, a long text would take minutes.
 */
export const MENTION = [
  `(?<![a-z\\d_+.'-])'*([a-z\\d_+.-][a-z\\d_+.'-]*@[a-z\\d-]+(?:\\.[a-z\\d-]+)+)`,
  `(?<![a-z\\d])([a-z\\d]{32})(?![a-z\\d])`,
].join('|')

const MOST = 50

/**
 * Whom a record names, be it in the middle of a message: the keys by which it is found when the account is deleted. An
 * address is also the end of a longer one, and the beginning of another; only whole ones count.
 */
export function mentionsIn(json: string): string[] {
  // The n of a line break is no letter of the address after it.
  const text = json.replace(/\\u....|\\./g, ' ').toLowerCase()
  const found = [...text.matchAll(new RegExp(MENTION, 'g'))].map(([, address, id]) => address ?? id)
  return [...new Set(found)].slice(0, MOST)
}
