import { jsonSetting } from '../platform/setting'

/** After so long (in ms) an account may have been deleted elsewhere. */
const LONG_AWAY = 90 * 86_400_000

/** When each account was signed in here last, in ms, by its id. */
const lastSignIns = jsonSetting<Readonly<Record<string, number>>>('lastSignIns', {}, value => value as never)

export function noteSignIn(uid: string): void {
  lastSignIns.write({ ...lastSignIns.read(), [uid]: Date.now() })
}

/** Whether what waits on this device for an account has waited in vain. For an unknown one the time begins now. */
export function isLongAway(uid: string): boolean {
  const last = lastSignIns.read()[uid]
  if (last === undefined) noteSignIn(uid)
  return last !== undefined && Date.now() - last > LONG_AWAY
}
