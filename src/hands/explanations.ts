import { villainRangeFeedback, type AnsweredHand, type RangeFeedback } from '../ranges/range-feedback'
import type { RangeView } from '../ranges/range-view'
import { GameplanSheets } from '../strategy/panels/gameplan-sheets'
import type { PreflopQuestion } from './decision'
import { explainSpot } from './explained-spot'
import { decisionOf, type GradedAnswer } from './graded-answer'
import type { Hand } from './hand'
import { determineVillainPreflopRangeKey } from './villain'

const feedbackOn = (
  { range, rangeTable }: Hand,
  { scenarioText }: PreflopQuestion,
  answered?: AnsweredHand,
): RangeFeedback => ({ scenarioText, range, rangeTable, answered })

/** What explains hands over one screen: a chart before the flop, the gameplan after it. */
export class Explanations {
  private chartOpen = false

  constructor(
    private readonly rangeView: Pick<RangeView, 'show' | 'close'>,
    readonly gameplan = new GameplanSheets(),
  ) {}

  get isOpen(): boolean {
    return this.chartOpen || this.gameplan.open() !== undefined
  }

  /** The chart of a question, and what was answered. Settles when it is closed. */
  async showChart(hand: Hand, question: PreflopQuestion, answered?: AnsweredHand, choosesWhen = false): Promise<void> {
    this.chartOpen = true
    await this.rangeView.show({
      ...feedbackOn(hand, question, answered),
      defaultShowOnlyOnMistakes: choosesWhen ? true : undefined,
    })
    this.chartOpen = false
  }

  /** The chart or the gameplan that answers a mistake. */
  explainMistake(mistake: GradedAnswer): void {
    const { hand, answered } = mistake
    const decision = decisionOf(mistake)
    if (decision.street === 'preflop') void this.rangeView.show(feedbackOn(hand, decision, answered))
    else this.gameplan.explain(explainSpot(hand, hand.decisions.length - 1)!)
  }

  /** The range that the villain went to the flop with. */
  showVillainRange(hand: Hand): void {
    const key = determineVillainPreflopRangeKey(hand)
    if (key) void this.rangeView.show(villainRangeFeedback(key, hand))
  }

  close(): void {
    this.rangeView.close()
    this.gameplan.close()
  }
}
