/*
 * Translates the different ways in which a scene can describe cards into one form, a list of
 * panels with words, that a single component can draw. cardPanels() picks the display that is
 * filled in and sets each card's and panel's look; faceDown() makes the hidden form of a hand.
 * Both build new objects and leave the lesson's data as it is.
 */
import type { CardFace } from '../../core/cards'
import type { CardDisplays, LessonHand } from '../player/card-displays'

interface PanelCard {
  card: CardFace
  isFaceDown?: boolean
  /** `raised`: it stands out. `faded`: it doesn't count. */
  look?: 'raised' | 'faded'
}

/** A hand with its name. */
interface CardPanel {
  rank?: number
  name?: string
  cards: readonly PanelCard[]
  /** `right`: the answer of a quiz. */
  look?: 'winner' | 'loser' | 'right'
}

export interface CardPanels {
  panels: readonly CardPanel[]
  /** "VS" stands between two panels. */
  versus?: boolean
  /** Under the cards. */
  title?: string
  text?: string
}

const plain = (cards: readonly CardFace[]): PanelCard[] => cards.map(card => ({ card }))

/**
 * The indices count from 0 within this hand. Cards that aren't listed get no look, rather than
 * `faded`.
 */
const highlighted = ({ cards, highlightIndices = [] }: LessonHand): PanelCard[] =>
  cards.map((card, index) => ({ card, look: highlightIndices.includes(index) ? 'raised' : undefined }))

/** `answered`: the place of a quiz's right option, once there is a verdict. */
export function cardPanels(displays: CardDisplays, answered?: number): CardPanels | undefined {
  // The first display found in the order below wins, and any others in the same scene are ignored.
  // Without one the result is undefined.
  const { hand, quizHands, rankingPreview, moreHands, best5, comparison } = displays
  if (hand) return { panels: [{ cards: highlighted(hand) }], title: hand.name, text: hand.description }
  if (quizHands) {
    const panels = quizHands.map(({ label, cards }, index): CardPanel => ({
      name: label,
      cards: plain(cards),
      look: index === answered ? 'right' : undefined,
    }))
    return { panels }
  }
  if (rankingPreview) {
    const panels = rankingPreview.map(({ rank, name, cards }) => ({ rank, name, cards: plain(cards) }))
    return { panels, text: moreHands ? `+ ${moreHands} more hands to learn` : undefined }
  }
  if (best5) {
    const { holeCards, boardCards, bestFiveIndices, resultName, note } = best5
    // The indices run through the hole cards first and then the board: [0, 2, 3, 4, 5] raises the
    // first hole card and the first four of the board, and fades the other two. The slices below
    // rely on there being exactly two hole cards.
    const seven = [...holeCards, ...boardCards].map((card, index): PanelCard => ({
      card,
      look: bestFiveIndices.includes(index) ? 'raised' : 'faded',
    }))
    const panels = [
      { name: 'Your Hole Cards', cards: seven.slice(0, 2) },
      { name: 'Board', cards: seven.slice(2) },
    ]
    return { panels, title: resultName, text: note }
  }
  if (comparison) {
    const { hand1, hand2, winnerHand } = comparison
    const panels = [hand1, hand2].map((hand, index): CardPanel => ({
      name: hand.name,
      cards: highlighted(hand),
      look: winnerHand && (winnerHand === index + 1 ? 'winner' : 'loser'),
    }))
    return { panels, versus: true }
  }
  return undefined
}

/** A hand that hasn't been looked at yet. */
export const faceDown = ({ cards }: LessonHand, hint: string): CardPanels => ({
  panels: [{ cards: cards.map(card => ({ card, isFaceDown: true })) }],
  text: `👆 ${hint}`,
})
