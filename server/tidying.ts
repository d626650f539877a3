import { MONTHLY } from './access'
import type { Sql } from './database'

/** Removes what has served its time. */
export async function tidy(sql: Sql): Promise<void> {
  // Nobody repeats a commit after a day.
  await sql.query(`delete from commits where time < now() - interval '1 day'`)
  await sql.query(
    `delete from documents where collection = any($1::text[]) and written < date_trunc('month', now(), 'UTC')`,
    [MONTHLY],
  )
  await sql.query('delete from session where "expiresAt" < now()')
  await sql.query('delete from verification where "expiresAt" < now()')
}
