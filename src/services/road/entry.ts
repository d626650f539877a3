import type { Answers } from '../answers'
import type { PaintedHands } from '../painted-hands'
import type { ScoreRecord } from '../scores'
import type { SimulatorSessionStats } from '../simulator-session'
import type { Welcome } from './welcome-commits'

/** What travels to the server, by kind. */
export interface Travelling {
  session: SimulatorSessionStats
  answers: Answers
  score: ScoreRecord
  hands: PaintedHands
  welcome: Welcome
  /** The server has the entry of this id, and a note of it there that may go. */
  receipt: null
}

export type Kind = keyof Travelling

/** Something that a player did and that the server has to learn. */
export interface Entry<K extends Kind = Kind> {
  /** Made here. The commit that stores it has the same. */
  readonly id: string
  /** The account that it belongs to. Another one of the same name is somebody else. */
  readonly uid: string
  readonly kind: K
  readonly data: Travelling[K]
  /** When it was done or added to last, in ms. */
  readonly at: number
  /** The page that still adds to it. */
  readonly page?: string
  /** When it was sent last, in ms. From then on the server may have it, so it never changes again. */
  readonly triedAt?: number
}

/** In ms. What lies in the future is old too: the clock has been set back since. */
export const isOlderThan = (age: number, { at }: Pick<Entry, 'at'>): boolean => Math.abs(Date.now() - at) > age
