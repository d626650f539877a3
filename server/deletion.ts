import { randomUUID } from 'node:crypto'
import { MONTHLY, RECORDS } from './access'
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

    const { rows } = await sql.query<{ collection: string }>(
      `delete from documents
       where split_part(collection, '/', 2) = $1
         or (collection = any($2::text[]) and id = $1)
         or (collection in ('users', 'mail') and id = $3)
         or (collection = 'scores' and data->'userName' = to_jsonb($1::text))
       returning collection`,
      [name, [...MONTHLY, 'userRanges'], id],
    )
    // Records and events that name a player hold the id or the address too, be it in the middle of a message. An address
    // is also the end of a longer one, and the beginning of another.
    const mention = `${id}|(^|[^\\w.+-])${email.replace(/\W/g, '\\$&')}($|[^\\w-])`
    await sql.query('delete from documents where collection = any($2::text[]) and data::text ~* $1', [mention, RECORDS])
    await sql.query('delete from events where properties::text ~* $1', [mention])

    const collections = [...new Set(rows.map(row => row.collection))]
    await sql.query(`insert into commits (id, ids, collections) values ($1, '[]', $2::text[])`, [
      randomUUID(),
      collections,
    ])
    return collections
  })
}
