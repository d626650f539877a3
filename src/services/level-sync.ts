import type { ScoreGame } from './score.service'

/** The level before the first change that the account doesn't know yet, and the newest. */
export type Change = readonly [from: number, to: number]
export type Changes = Readonly<Partial<Record<ScoreGame, Change>>>

/** What a device knows of levels besides the levels themselves. */
export interface LevelSync {
  /** Whose levels the device shows: an account's id, or null for a guest's. They stay when the player signs out. */
  readonly owner: string | null
  /** The guest's account: he has made it in the middle of a game, or its session has ended elsewhere. */
  readonly knownGuest?: string
  /** Changes that no account has confirmed yet, by its id. A guest's lie under "guest". */
  readonly unsent: Readonly<Record<string, Changes>>
}

/** A change counts from the level that it began at, so a device that lags behind can't pull the account down. */
export const settle = (account: number, [from, to]: Change): number =>
  account === from || (account > from && account < to) ? to : account

export function noteChange(changes: Changes, game: ScoreGame, from: number, to: number): Changes {
  return { ...changes, [game]: [changes[game]?.[0] ?? from, to] }
}

/** What is left once the account has taken `sent`: changes made meanwhile, which begin where those ended. */
export function withoutConfirmed(changes: Changes, sent: Changes): Changes {
  const left = Object.entries(changes).flatMap(([game, [from, to]]) => {
    const confirmed = sent[game as ScoreGame]
    if (!confirmed) return [[game, [from, to]]]
    return confirmed[1] === to ? [] : [[game, [confirmed[1], to]]]
  })
  return Object.fromEntries(left)
}
