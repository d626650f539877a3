import { MONTHLY, OWNED, type Player } from './access'
import type { Sql } from './database'
import { sessionEnded } from './refusal'

const PLAYER = `select player.id, player.name, player.email
  from session join "user" player on player.id = session."userId"
  where session.token = $1 and session."expiresAt" > now()`

/** Everything below these paths; "0" is what follows "/". */
const below = (root: string) => `collection > '${root}/' || $1 || '/' and collection < '${root}/' || $1 || '0'`

/** All that is kept for the player with the name $1 and the id $2. */
export const DOCUMENTS_OF_PLAYER = `(
  ${OWNED.map(below).join(' or ')}
  or (collection = any('{${MONTHLY},userRanges}') and id = $1)
  or (collection in ('users', 'mail') and id = $2)
  or (collection = 'scores' and indexed->'userName' = to_jsonb($1::text))
)`

/** The condition that a session is that of a player. Both are placeholders. */
export const isSessionOf = (token: string, name: string) =>
  `exists (${PLAYER.replace('$1', token)} and player.name = ${name})`

/** Whose session it is, or nobody without a token. */
export async function playerOf(sql: Sql, token: string | undefined): Promise<Player | null> {
  return token ? found(await sql.query<Player>(PLAYER, [token])) : null
}

/**
 * The same for a transaction that writes. The player's other commits wait until it ends, so each sees what the one
 * before has left; and an account that is being deleted takes no more commits.
 */
export async function lockPlayerOf(sql: Sql, token: string | undefined): Promise<Player | null> {
  return token ? found(await sql.query<Player>(`${PLAYER} for no key update of player`, [token])) : null
}

/** Who plays stays signed in: a sign-in ends after a year without him. */
export async function renewSession(sql: Sql, token: string): Promise<void> {
  await sql.query(
    `update session set "expiresAt" = now() + interval '1 year'
     where token = $1 and "expiresAt" between now() and now() + interval '11 months'`,
    [token],
  )
}

function found({ rows: [player] }: { rows: Player[] }): Player {
  if (!player) throw sessionEnded()
  return player
}
