import { randomUUID } from 'node:crypto'
import type { Database } from './database'
import { DOCUMENTS_OF_PLAYER, lockPlayerOf } from './players'
import { sessionEnded } from './refusal'

/**
 * Deletes an account and all that carries its id, name or e-mail address. The account goes first: from then on nothing
 * is written in its name. Answers the collections that have changed.
 */
export function deleteAccount(database: Database, token: string | undefined): Promise<string[]> {
  return database.transaction(async sql => {
    const player = await lockPlayerOf(sql, token)
    if (!player) throw sessionEnded()
    const { id, name, email } = player
    await sql.query('delete from "user" where id = $1', [id])
    await sql.query(`delete from verification where value = $1`, [id])

    const { rows } = await sql.query<{ collection: string }>(
      `delete from documents where ${DOCUMENTS_OF_PLAYER} returning collection`,
      [name, id],
    )
    const keys = [id.toLowerCase(), email.toLowerCase()]
    await sql.query('delete from documents where mentions && $1::text[]', [keys])
    await sql.query('delete from events where mentions && $1::text[]', [keys])

    const collections = [...new Set(rows.map(row => row.collection))]
    await sql.query(`insert into commits (id, ids, collections) values ($1, '[]', $2::text[])`, [
      randomUUID(),
      collections,
    ])
    return collections
  })
}
