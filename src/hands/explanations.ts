import { answeredHand, villainRangeFeedback, type RangeFeedback } from '../ranges/range-feedback'
import type { RangeView } from '../ranges/range-view'
import { GameplanSheets } from '../strategy/panels/gameplan-sheets'
import { mapButtonToPreflopAction, type ActionButton, type PreflopQuestion } from './decision'
import { explainSpot } from './explained-spot'
import { decisionOf, type GradedAnswer } from './graded-answer'
import type { Hand } from './hand'
import { determineVillainPreflopRangeKey } from './villain'

function feedbackOn(hand: Hand, decision: PreflopQuestion, button?: ActionButton): RangeFeedback {
  const { heroHand, range, rangeTable } = hand
  const answer = button && mapButtonToPreflopAction(button.type)
  const answered = answer && answeredHand(heroHand, decision, decision.roll, answer)
  return { scenarioText: decision.scenarioText, range, rangeTable, answered }
}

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
  async showChart(hand: Hand, question: PreflopQuestion, answer?: ActionButton, choosesWhen = false): Promise<void> {
    this.chartOpen = true
    await this.rangeView.show({
      ...feedbackOn(hand, question, answer),
      defaultShowOnlyOnMistakes: choosesWhen ? true : undefined,
    })
    this.chartOpen = false
  }

  /** The chart or the gameplan that answers a mistake. */
  explainMistake(mistake: GradedAnswer): void {
    const { hand, answer } = mistake
    const decision = decisionOf(mistake)
    if (decision.street === 'preflop') void this.rangeView.show(feedbackOn(hand, decision, answer))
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
