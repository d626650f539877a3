import type { Sql } from './database'
import { invalid } from './refusal'

/** Names that mean something else: the score of a guest, and a step up in a path. */
const RESERVED = ['anonymous', '..']

/** Invisible characters would let two names look the same. */
const UNFIT = /[/@]|\p{Cc}|\p{Cf}|^\s|\s$/u

export function checkName(name: string): void {
  if (name.length < 2 || name.length > 15 || UNFIT.test(name) || RESERVED.includes(name)) {
    throw invalid('A username has 2 to 15 characters and no slash or at sign. Please choose another.')
  }
}

/** Names are unique as written: "Ann" and "ann" are two players. */
export async function isNameTaken(sql: Sql, name: string): Promise<boolean> {
  return RESERVED.includes(name) || (await sql.query('select from "user" where name = $1', [name])).rows.length > 0
}
