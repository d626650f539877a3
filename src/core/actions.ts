export enum PlayerRole {
  Hero,
  Villain,
}

/** The numbers are stored with played hands and never change. */
export enum PlayerAction {
  NotDefined,
  Waiting,
  Bet25,
  Bet33,
  Bet50,
  Bet66,
  Bet100,
  Bet130,
  Check,
  Raise2_1x,
  Raise2_5bb,
  Raise2_7x,
  Raise3bb,
  Raise3x,
  Raise5x,
  AllIn,
  Fold,
  Call,
}
