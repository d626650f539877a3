export type Suit = 'c' | 'd' | 'h' | 's'

/** A suit letter and the rank 1 to 13, the ace as 1: "h1", "s13". */
export type CardId = string

/** Two cards in one text, each with the ace as 14: "c14d14". */
export type ComboId = string

export enum StartingHandKind {
  PocketPair,
  Suited,
  Offsuit,
}

/** What a place for a card can show: a card, its back, or an empty place. */
export type CardFace = CardId | 'bc' | 'noCard'

export const cardPicture = (face: string): string => `assets/images/cards/${face}.png`
