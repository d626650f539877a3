import { signal } from '@angular/core'
import type { ScoreGame, ScoreRecord, ScoreService } from '../services/score.service'

export const AVAILABLE_GAMES = ['Preflop', 'Odds', 'Handreading', 'Handranking', 'Besthand'] as const
export const AVAILABLE_START_DATES = [
  'One month back',
  'Two months back',
  'Three months back',
  'Four months back',
] as const
export const AVAILABLE_LIMITS = ['100', '500', '1000'] as const

/** The highest scores of the first three bands; the fourth has no end. */
const BANDS = [4, 15, 50]
/** In seconds. A longer game says little of the player's skill. */
const LONGEST_GAME = 1000

/** What all players scored in a month: on which devices, and how well. */
export class ScoreStatistics {
  readonly selectedGame = signal<(typeof AVAILABLE_GAMES)[number]>('Preflop')
  readonly selectedStartDate = signal<(typeof AVAILABLE_START_DATES)[number]>('One month back')
  readonly selectedLimit = signal<(typeof AVAILABLE_LIMITS)[number]>('100')
  /** Empty for all devices. */
  readonly selectedDevice = signal('')
  readonly availableDevices = signal<readonly string[]>([])
  /** How many games ended in each band of scores. */
  readonly distribution = signal<readonly number[]>([0, 0, 0, 0])

  constructor(
    private readonly scoreService: Pick<ScoreService, 'getAllScoresForDates' | 'getScoresForDevice'>,
    private readonly today = new Date(),
  ) {}

  async loadSkillIncrease(): Promise<void> {
    const device = this.selectedDevice()
    const [from, to] = this.window()
    this.addDevices(
      device
        ? await this.scoreService.getScoresForDevice(this.game, device, this.limit, from, this.today)
        : await this.scoreService.getAllScoresForDates(this.game, this.limit, from, to),
    )
  }

  async loadScoreDistribution(): Promise<void> {
    this.distribution.set([0, 0, 0, 0])
    const records = await this.scoreService.getAllScoresForDates(this.game, this.limit, ...this.window())
    this.addDevices(records)
    const counts = [0, 0, 0, 0]
    for (const { score } of records.filter(({ totalSecondsPlayed }) => totalSecondsPlayed < LONGEST_GAME)) {
      const band = BANDS.findIndex(highest => score <= highest)
      counts[band < 0 ? BANDS.length : band]++
    }
    this.distribution.set(counts)
  }

  private get game(): ScoreGame {
    return this.selectedGame().toLowerCase() as ScoreGame
  }

  private get limit(): number {
    return parseInt(this.selectedLimit(), 10)
  }

  private window(): [from: Date, to: Date] {
    const months = AVAILABLE_START_DATES.indexOf(this.selectedStartDate()) + 1
    return [this.monthsAgo(months), months === 1 ? this.today : this.monthsAgo(months - 1)]
  }

  private monthsAgo(months: number): Date {
    return new Date(this.today.getFullYear(), this.today.getMonth() - months, this.today.getDate())
  }

  private addDevices(records: readonly ScoreRecord[]): void {
    this.availableDevices.update(known => [...new Set([...known, ...records.map(({ deviceId }) => deviceId)])])
  }
}
