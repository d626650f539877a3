import { randomUUID } from 'node:crypto'
import { MONTHLY, RECORDS } from './access'
import type { Database } from './database'
import { lockPlayerOf } from './players'
import { sessionEnded } from './refusal'

/** Records and events name a player anywhere: in a field of their own, or in the middle of a message. */
const NAMES_PLAYER = (data: string) => `(
  ${data}::text ~ $1
  or jsonb_path_exists(${data}, '$.** ? (@.userName == $name || @.name == $name || @.display_name == $name)', $2::jsonb)
)`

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
    // An address is also the end of a longer one, and the beginning of another.
    const mention = `${id}|(^|[^\\w.+-])${email.replace(/\W/g, '\\$&')}($|[^\\w-])`
    const named = [mention, JSON.stringify({ name })]
    await sql.query(`delete from documents where collection = any($3::text[]) and ${NAMES_PLAYER('data')}`, [
      ...named,
      RECORDS,
    ])
    await sql.query(`delete from events where ${NAMES_PLAYER('properties')}`, named)

    const collections = [...new Set(rows.map(row => row.collection))]
    await sql.query(`insert into commits (id, ids, collections) values ($1, '[]', $2::text[])`, [
      randomUUID(),
      collections,
    ])
    return collections
  })
}
