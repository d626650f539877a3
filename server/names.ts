import type { Sql } from './database'
import { invalid } from './refusal'

/** Names that mean something else: the score of a guest, and a step up in a path. */
const RESERVED = ['anonymous', '..']

/**
 * What can't be seen would let two names look the same: control characters, fillers, blanks other than one space. And
 * no language stacks five accents, which would cover the names above.
 */
const UNFIT = /[/@\u2800]|[\p{Cc}\p{Cf}\p{Co}\p{Cs}\p{Default_Ignorable_Code_Point}]|[^\S ]|^ | $| {2}|\p{M}{5}/u

/** The name as it is stored: "é" is one character, however it was typed. */
export function checkName(typed: string): string {
  const name = typed.normalize()
  if (name.length < 2 || name.length > 15 || UNFIT.test(name) || RESERVED.includes(name)) {
    throw invalid('A username has 2 to 15 visible characters and no slash or at sign. Please choose another.')
  }
  return name
}

/** Names are unique as written: "Ann" and "ann" are two players. */
export async function isNameTaken(sql: Sql, typed: string): Promise<boolean> {
  const name = typed.normalize()
  return RESERVED.includes(name) || (await sql.query('select from "user" where name = $1', [name])).rows.length > 0
}
