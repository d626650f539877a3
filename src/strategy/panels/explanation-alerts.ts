/*
 * Builds the options of two alerts, one for the hand classes and one for the board textures. Each
 * puts a few introductory sentences before one entry for each name, with the explanations looked
 * up by name. The message is a single HTML string, and nothing is shown here: the caller hands the
 * options to whatever presents the alert.
 */
import type { AlertOptions } from '@ionic/angular'
import { getAllHandTypeDisplayNames, getHandTypeExplanation } from '../../core/hand-classes'
import { getBoardTextureExplanation, TEXTURES } from './texture-explanations'

/**
 * The texts go in as they are, without escaping, which is what lets the bold tags from entries
 * through. A literal angle bracket in a text would therefore be read as markup.
 */
const paragraphs = (texts: readonly string[]): string => texts.map(text => `<p>${text}</p>`).join('')

const entries = (names: readonly string[], explain: (name: string) => string): string[] =>
  names.map(name => `<b>${name}:</b> ${explain(name)}`)

/**
 * The Set drops display names that occur more than once and keeps the order of their first
 * appearance, so a name shared by several hand classes is explained once.
 */
export const handClassAlert = (): AlertOptions => ({
  header: 'Hand Class Explanations',
  message: paragraphs([
    'A hand class is a category of hands with similar characteristics that can usually be played in the same way. It is not the ranking of your best five-card hand.',
    'For example, when the board is paired and your hand makes one more pair, it is classed with the one-pair hands (top pair, underpair and so on) and not as two pair. Its relative strength, and the way to play it, are closer to one pair. Think of the hand class as how your hand improves the board.',
    'Here are the explanations for each class:',
    ...entries([...new Set(getAllHandTypeDisplayNames())], getHandTypeExplanation),
  ]),
  cssClass: 'hand-types-alert',
  buttons: ['OK'],
})

export const boardTextureAlert = (): AlertOptions => ({
  header: 'Board Texture Explanations',
  message: paragraphs([
    'Board texture describes the community cards. It affects how strong your hand is compared with others, and with it the strategy. Low-card boards usually favor the defender, who has more low cards in the preflop range. High-card boards favor the aggressor, whose preflop range is stronger.',
    'Here are the explanations for each board texture:',
    ...entries(TEXTURES, getBoardTextureExplanation),
  ]),
  cssClass: 'board-texture-alert',
  buttons: ['OK'],
})
