import { randomUUID } from 'node:crypto'
import { MONTHLY } from './access'
import type { Database } from './database'
import { DOCUMENTS_OF_PLAYER, lockPlayerOf } from './players'
import { sessionEnded } from './refusal'

/** Documents that go at once. To delete those of years takes many seconds, for which nobody else should wait. */
const PORTION = 300

/**
 * Deletes an account and all that carries its id, name or e-mail address. Its documents go in portions, and the account
 * with the last of them. From then on nothing is written in its name. Until then it can be asked for again, also while it
 * goes on. Answers the collections that have changed.
 */
export async function deleteAccount(database: Database, token: string | undefined): Promise<string[]> {
  // Everybody may look at the boards, and another request that deletes him may have taken him off them.
  const collections = new Set(MONTHLY)
  let isGone = false
  while (!isGone) {
    isGone = await database.transaction(async sql => {
      // Whoever else deletes it waits, and finds what is left.
      const player = await lockPlayerOf(sql, token)
      if (!player) throw sessionEnded()
      const { id, name, email } = player
      const { rows } = await sql.query<{ collection: string }>(
        `delete from documents where (collection, id) in (
           select collection, id from documents where ${DOCUMENTS_OF_PLAYER} limit ${PORTION}
         ) returning collection`,
        [name, id],
      )
      rows.forEach(({ collection }) => collections.add(collection))
      if (rows.length === PORTION) return false

      await sql.query('delete from "user" where id = $1', [id])
      await sql.query(`delete from verification where value = $1`, [id])
      const keys = [id.toLowerCase(), email.toLowerCase()]
      await sql.query('delete from documents where mentions && $1::text[]', [keys])
      await sql.query('delete from events where mentions && $1::text[]', [keys])
      await sql.query(`insert into commits (id, ids, collections) values ($1, '[]', $2::text[])`, [
        randomUUID(),
        [...collections],
      ])
      return true
    })
  }
  return [...collections]
}
