import { PlayerAction } from '../core/actions'
import type { CardFace } from '../core/cards'
import type { SeatName } from '../core/seats'
import { convertActionToString, isRaiseAction } from '../strategy/action-helpers'
import { potOf } from '../table/chips'
import { seatsAround } from '../table/places'
import { showChips, type PokerTable, type TableSeat } from '../table/poker-table'
import { seatsOf, toAct, type Hand } from './hand'
import { foldInfoLines, showdownInfoLines, streetInfoLines } from './narration'
import { seenStreets, type Moment } from './script'
import { showdownOf } from './showdown'

const badgeOf = (action: PlayerAction): string => (isRaiseAction(action) ? 'Raise' : convertActionToString(action))

/** The table as it looks at a moment of the hand. */
export function tableView(hand: Hand, moment: Moment): PokerTable {
  const seen: Hand = { ...hand, streets: seenStreets(hand, moment) }
  const states = seatsOf(seen)
  const { heroPosition, villainPosition, players } = hand
  const beforeFlop = moment.street === 'preflop'
  const turn = beforeFlop ? undefined : toAct(seen)
  const heroFolded = states[heroPosition].folded
  const showdown = moment.result ? showdownOf(hand) : undefined

  function cardsOf(position: SeatName): readonly CardFace[] {
    if (position === heroPosition) return hand.heroHand
    if (position === villainPosition && moment.villainCards) return hand.villainHand
    return [states[position].folded ? 'noCard' : 'bc']
  }

  /** After the flop only the two players show one, and neither while he is to act or once the hero has folded. */
  function actionOf(position: SeatName, isPlayer: boolean): string {
    if (showdown && isPlayer) return position === heroPosition ? showdown.heroBadge : showdown.villainBadge
    const { lastAction } = states[position]
    const isShown = beforeFlop || (isPlayer && position !== turn && !heroFolded)
    return isShown && lastAction !== undefined ? badgeOf(lastAction) : ''
  }

  const seats = seatsAround(players, heroPosition).map(({ seat: position, slot }): TableSeat => {
    const { folded, stack, streetBet } = states[position]
    const isPlayer = position === heroPosition || position === villainPosition
    return {
      cssClass: slot,
      position,
      label: position,
      active: !folded || position === heroPosition,
      highlight: isPlayer && !beforeFlop && !folded,
      cards: cardsOf(position),
      stackAmount: (beforeFlop ? !folded : isPlayer) ? stack : undefined,
      streetBet,
      action: actionOf(position, isPlayer),
      isWinner: showdown?.winner === (position === heroPosition ? 'hero' : 'villain') && isPlayer,
      dealer: position === 'BTN',
    }
  })
  return {
    players,
    seats,
    pot: moment.cards > 0 ? showChips(potOf(states, hand.sizes.anteSize)) : undefined,
    board: hand.boardCards.slice(0, moment.cards),
    lines: [...streetInfoLines(hand, moment), ...foldInfoLines(hand, moment), ...showdownInfoLines(hand, moment)],
  }
}
