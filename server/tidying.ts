import { MONTHLY } from './access'
import type { Database } from './database'

/** Removes what has served its time. */
export function tidy(database: Database, mostEvents = 1_000_000, mostRecords = 100_000): Promise<void> {
  return database.transaction(async sql => {
    await sql.query('set local statement_timeout = 0')
    // Nobody repeats a commit after a day.
    await sql.query(`delete from commits where time < now() - interval '1 day'`)
    await sql.query(
      `delete from documents where collection = any($1::text[]) and written < date_trunc('month', now(), 'UTC')`,
      [MONTHLY],
    )
    await sql.query('delete from session where "expiresAt" < now()')
    await sql.query('delete from verification where "expiresAt" < now()')
    // Who tried to log in from where is known for a minute.
    await sql.query(
      `delete from "rateLimit" where "lastRequest" < extract(epoch from now() - interval '1 minute') * 1000`,
    )

    // What the operator may read in the database is kept for 90 days, and never without limit.
    await sql.query(
      `delete from events where received < greatest(now() - interval '90 days',
         (select received from events order by received desc offset $1 limit 1))`,
      [mostEvents],
    )
    for (const collection of ['logInfo', 'writeErrors']) {
      await sql.query(
        `delete from documents where collection = $1 and written < greatest(now() - interval '90 days',
           (select written from documents where collection = $1 order by written desc offset $2 limit 1))`,
        [collection, mostRecords],
      )
    }
  })
}
