import { isSeatName, type SeatFilter } from '../core/seats'
import { CATEGORIES, type PreflopScenarioCategory } from '../core/spots'

/** What the settings screen hands to the trainer. It holds for one visit and is never stored. */
export interface ChosenSpots {
  action: PreflopScenarioCategory
  yourPosition: SeatFilter
  opponentPosition: SeatFilter
}

export const ANY_SPOT: ChosenSpots = { action: 'Any', yourPosition: 'Any', opponentPosition: 'Any' }

/** The choice travels in the state of the browser's history. Whoever comes by address or link gets any spot. */
export function readChosenSpots(state: unknown): ChosenSpots {
  const given = (state ?? {}) as Partial<Record<keyof ChosenSpots, unknown>>
  const seat = (value: unknown): SeatFilter => (typeof value === 'string' && isSeatName(value) ? value : 'Any')
  return {
    action: CATEGORIES.find(category => category === given.action) ?? 'Any',
    yourPosition: seat(given.yourPosition),
    opponentPosition: seat(given.opponentPosition),
  }
}
