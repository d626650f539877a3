import { PlayerAction } from '../core/actions'
import { findFamily } from '../core/range-families'
import { IN_THE_PAST, type PreflopAnswer } from '../ranges/preflop-decision'
import { convertActionToString, isAllInAction } from '../strategy/action-helpers'
import type { StreetRecord } from '../table/street'
import type { PostflopQuestion } from './decision'
import { formatActionDisplay } from './decision-texts'
import { decisionOf, type GradedAnswer } from './graded-answer'
import type { Hand } from './hand'
import { buildPreflopInfo, describeStreet, STREET_NAMES } from './narration'

/** What the hero answered, and what would have been right: "Folded" and "Raise or Call", "Bet 33%" and "Check". */
export function answersTo(mistake: GradedAnswer): { selected: string; recommended: string } {
  const { label } = mistake.answer
  const decision = decisionOf(mistake)
  return decision.street === 'preflop'
    ? { selected: IN_THE_PAST[label as PreflopAnswer], recommended: decision.correctAnswer }
    : { selected: formatActionDisplay(label), recommended: convertActionToString(decision.action) }
}

/** "Bet 33%" as "Bet". */
export const stripActionSize = (text: string): string => text.replace(/\b(bet|raise)\s+[\d.]+(%|bb|x)?/gi, '$1').trim()

const ENDINGS: Readonly<Partial<Record<PlayerAction, string>>> = {
  [PlayerAction.Check]: 'Check-through',
  [PlayerAction.Call]: 'Call closed action',
}

/** How a street ended that the hand has left behind. */
function describeCompletionReason({ actions }: StreetRecord): string | undefined {
  if (actions.some(({ action }) => isAllInAction(action))) return 'All-in resolved action'
  const last = actions.at(-1)
  return last && ENDINGS[last.action]
}

const guidance = ({ action, reason }: PostflopQuestion): string => `${convertActionToString(action)} — ${reason}`

/** The hand up to the mistake, street by street: what was done, and what the gameplan had said before. */
export function mistakeContext(hand: Hand): { label: string; rows: readonly string[] }[] {
  const earlier = hand.decisions.slice(0, -1)
  const sections = hand.streets.map((record, index) => {
    const { street } = record
    const label = STREET_NAMES[street]
    if (street === 'preflop') return { label, rows: buildPreflopInfo(hand) }
    const rows = describeStreet(record)
    const completion = index < hand.streets.length - 1 && describeCompletionReason(record)
    if (completion) rows.push(`Street resolved by: ${completion}`)
    const guided = earlier.filter((decision): decision is PostflopQuestion => decision.street === street)
    if (guided.length > 0) rows.push(`Hero guidance: ${guided.map(guidance).join(' → ')}`)
    return { label, rows }
  })
  return sections.filter(({ rows }) => rows.length > 0)
}

/** The text format knows cash games at a table of six. */
export const canCopyHandHistory = ({ players, range }: Hand): boolean =>
  players === 6 && findFamily(range)?.game === 'Cash'
