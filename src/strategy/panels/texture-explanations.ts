/*
 * Holds one sentence for each board texture and looks it up by the texture's text.
 */
import { BoardTexture } from '../../core/board-texture'

/**
 * The Record type makes a texture without a sentence a compile error.
 */
const SENTENCES: Readonly<Record<BoardTexture, string>> = {
  [BoardTexture.ThreePairedCards]:
    'The board is paired (trips, two pair, full house, or quads). This makes very strong hands likely.',
  [BoardTexture.FourFlushCards]: 'The board has four cards of the same suit, making flushes very likely.',
  [BoardTexture.FourStraightCards]:
    'The board has four cards to a straight, either in a row or with one gap. This makes straights fairly likely.',
  [BoardTexture.ThreeFlushCards]: 'There are three cards of the same suit on the board, making a flush possible.',
  [BoardTexture.LowCards]: 'The board consists only of low cards (9 or lower).',
  [BoardTexture.HighCard]:
    'The board has at least one high card (Ten or higher) and does not fit the other categories.',
}

/**
 * Keeps the order in which SENTENCES is written, so moving an entry there moves it here.
 */
export const TEXTURES = Object.keys(SENTENCES) as BoardTexture[]

export function getBoardTextureExplanation(texture: string): string {
  // The cast is not checked at runtime: text without an entry gives undefined and gets the general
  // sentence.
  return SENTENCES[texture as BoardTexture] ?? 'The board texture influences hand strength and potential draws.'
}
