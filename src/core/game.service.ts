import { Injectable } from '@angular/core'
import { isConnected } from '../platform/network'
import { SoundPlayer } from '../platform/sounds'
import { readLevel, type LevelField } from './levels'
import { DEFAULT_FAMILY, RANGE_FAMILIES, type RangeFamilyName } from './range-families'
import type { PlayerCount, SeatFilter, SeatName } from './seats'
import { parseSpot, type PreflopScenarioCategory, type PreflopScenarioKey } from './spots'

const SOUNDS: Readonly<Record<string, string>> = {
  warning: 'assets/sounds/warning.mp3',
  chip: 'assets/sounds/chipPlaced.mp3',
  wrongAnswer: 'assets/sounds/wrongAnswer.mp3',
  cardDealt: 'assets/sounds/cardDealt.mp3',
  check: 'assets/sounds/check.mp3',
  gameOver: 'assets/sounds/gameOver.mp3',
  fanfare: 'assets/sounds/fanfare.mp3',
}

export type RngMode = 'Off' | 'Low' | 'High'

/**
 * What the screens share while the app runs: the trainers' settings, the level of each track, and the sounds.
 * Nothing here is stored; the screen that changes a setting also writes its device key.
 */
@Injectable({ providedIn: 'root' })
export class GameService implements Record<LevelField, number> {
  readonly builtInRangeList: readonly RangeFamilyName[] = RANGE_FAMILIES.map(family => family.name)
  /** The families that menus offer: the built-in ones and the player's own collections. */
  ranges: readonly RangeFamilyName[] = this.builtInRangeList
  range: RangeFamilyName = DEFAULT_FAMILY
  rangeVillain: RangeFamilyName = DEFAULT_FAMILY

  players: PlayerCount = 6
  /** The filters of a draw. Drawing a spot writes the drawn category and seats back. */
  action: PreflopScenarioCategory = 'Any'
  yourPosition: SeatFilter = 'Any'
  opponentPosition: SeatFilter = 'Any'
  yourPositions: SeatName[] = []
  opponentPositions: SeatName[] = []
  /** Chosen by the player, and so not drawn. */
  fixedPosition = false
  fixedAction = false
  fixedSpot = false
  yourPositionText = ''
  opponentPositionText = ''

  RNG: RngMode = 'Off'
  RNGNumber = 0

  practice = false
  replay = false
  endOnFlop = true
  betaTester = false
  /** The start sequence has run; until then the tab bar is hidden. */
  initiated = false
  /** Set when a trainer is left, cleared when one starts. */
  leftGame = false
  /** A simulator session still being saved while its settings show again. */
  pendingSessionSave?: Promise<void>
  pendingSettingsStatsRefresh = false

  levelPreflop = readLevel(null)
  levelPostflop = readLevel(null)
  levelHandRanking = readLevel(null)
  levelBestHand = readLevel(null)
  levelOdds = readLevel(null)
  levelFullHand = readLevel(null)

  private readonly sounds = new SoundPlayer()

  networkConnected(): Promise<boolean> {
    return isConnected()
  }

  /** The two seats of a spot, to be shown one after the other. An open shows as its key. */
  setPositionsFromScenario(key: PreflopScenarioKey): void {
    const { hero, opponent } = parseSpot(key) ?? {}
    this.yourPositionText = opponent ? `${hero} vs ` : key
    this.opponentPositionText = opponent ?? ''
  }

  /** Silent for a name without a file ("fold" is one), and after the player has left the game. */
  playSound(name: string): void {
    const file = SOUNDS[name]
    if (file && !this.leftGame) this.sounds.play(file)
  }

  unlockAudio(): void {
    this.sounds.unlock(SOUNDS['chip'])
  }
}
