import { randomUUID } from 'node:crypto'
import { MONTHLY, OWNED } from './access'
import type { Database } from './database'
import { lockPlayerOf } from './players'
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

    // Everything below these paths; "0" is what follows "/".
    const owned = OWNED.map(root => `collection > '${root}/' || $1 || '/' and collection < '${root}/' || $1 || '0'`)
    const { rows } = await sql.query<{ collection: string }>(
      `delete from documents
       where ${owned.join(' or ')}
         or (collection = any($2::text[]) and id = $1)
         or (collection in ('users', 'mail') and id = $3)
         or (collection = 'scores' and data->'userName' = to_jsonb($1::text))
       returning collection`,
      [name, [...MONTHLY, 'userRanges'], id],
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
