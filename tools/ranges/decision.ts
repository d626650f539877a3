import { HAND_COUNT, perHand, type PerHand, type Range } from './hands'

export const CALL = 1
export const RAISE = 2

/**
 * One decision of every hand, learned by regret matching: an action collects what it would have won more than the
 * strategy did, never less than nothing, and is taken in proportion to it.
 */
export class Decision {
  /** How often each action is taken in this round: fold, call and raise. */
  readonly frequencies: Range[]
  /** The strategy that counts: the average of all rounds, in which the later ones weigh more. */
  readonly averages: Range[]
  private readonly regrets: PerHand[]

  constructor(...start: number[]) {
    this.frequencies = start.map(frequency => perHand(() => frequency))
    this.regrets = start.map(() => perHand(() => 0))
    this.averages = start.map(() => perHand(() => 0))
  }

  /** The values are in big blinds, by action; nothing for one that may not be taken. */
  learn(values: readonly (PerHand | undefined)[], round: number): void {
    const { frequencies, regrets, averages } = this
    const step = 2 / (round + 2)
    for (let hand = 0; hand < HAND_COUNT; hand++) {
      let expected = 0
      let best = -1
      values.forEach((value, action) => {
        if (!value) return
        expected += frequencies[action][hand] * value[hand]
        if (best < 0 || value[hand] > values[best]![hand]) best = action
      })
      let regretted = 0
      values.forEach((value, action) => {
        regrets[action][hand] = value ? Math.max(0, regrets[action][hand] + value[hand] - expected) : 0
        regretted += regrets[action][hand]
      })
      frequencies.forEach((frequency, action) => {
        frequency[hand] = regretted > 0 ? regrets[action][hand] / regretted : action === best ? 1 : 0
        averages[action][hand] += step * (frequency[hand] - averages[action][hand])
      })
    }
  }
}
