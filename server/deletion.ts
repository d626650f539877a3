import { randomUUID } from 'node:crypto'
import type { Database, Sql } from './database'
import { DOCUMENTS_OF_PLAYER, lockPlayerOf, playerOf } from './players'
import { sessionEnded } from './refusal'

/** Documents that go at once. To delete those of years takes many seconds, for which nobody else should wait. */
const PORTION = 300

/**
 * Deletes an account and all that carries its id, name or e-mail address. Its documents go first, in portions; then the
 * account, with what was written meanwhile. From then on nothing is written in its name. Until then it can be asked for
 * again. Answers the collections that have changed.
 */
export async function deleteAccount(database: Database, token: string | undefined): Promise<string[]> {
  const player = await playerOf(database, token)
  if (!player) throw sessionEnded()
  const { id, name, email } = player
  const collections = new Set<string>()
  const deleteDocuments = async (sql: Sql) => {
    for (let deleted = PORTION; deleted === PORTION;) {
      const { rows } = await sql.query<{ collection: string }>(
        `delete from documents where (collection, id) in (
           select collection, id from documents where ${DOCUMENTS_OF_PLAYER} limit ${PORTION}
         ) returning collection`,
        [name, id],
      )
      rows.forEach(({ collection }) => collections.add(collection))
      deleted = rows.length
    }
  }

  await deleteDocuments(database)
  await database.transaction(async sql => {
    await lockPlayerOf(sql, token)
    await sql.query('delete from "user" where id = $1', [id])
    await sql.query(`delete from verification where value = $1`, [id])
    await deleteDocuments(sql)
    const keys = [id.toLowerCase(), email.toLowerCase()]
    await sql.query('delete from documents where mentions && $1::text[]', [keys])
    await sql.query('delete from events where mentions && $1::text[]', [keys])
    await sql.query(`insert into commits (id, ids, collections) values ($1, '[]', $2::text[])`, [
      randomUUID(),
      [...collections],
    ])
  })
  return [...collections]
}
