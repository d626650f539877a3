import { jsonSetting } from '../platform/setting'

/** After so long (in ms) an account may have been deleted elsewhere. */
const LONG_AWAY = 90 * 86_400_000

/** When each account was signed in here last, in ms, by its id. */
const lastSignIns = jsonSetting<Readonly<Record<string, number>>>('lastSignIns', {}, value => value as never)
/** Those that have seemed long away once. */
const doubted = jsonSetting<readonly string[]>('doubtedSignIns', [], value => value as never)

const beginAnew = (uid: string) => lastSignIns.write({ ...lastSignIns.read(), [uid]: Date.now() })

export function noteSignIn(uid: string): void {
  beginAnew(uid)
  if (doubted.read().includes(uid)) doubted.write(doubted.read().filter(other => other !== uid))
}

/**
 * Whether what waits on this device for an account has waited in vain. The first time the clock may be wrong, so the time
 * begins anew; and so it does for an account that isn't known.
 */
export function isLongAway(uid: string): boolean {
  const last = lastSignIns.read()[uid]
  if (last !== undefined) {
    // The clock has been wrong, and is no longer.
    if (last > Date.now()) noteSignIn(uid)
    if (Date.now() - last <= LONG_AWAY) return false
    if (doubted.read().includes(uid)) return true
    doubted.write([...doubted.read(), uid])
  }
  beginAnew(uid)
  return false
}
