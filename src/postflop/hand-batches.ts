import { inject, Injectable } from '@angular/core'
import type { RangeFamilyName } from '../core/range-families'
import { getHandreadingHandsLocal, type HandreadingHand } from '../hands/handreading-hands'
import { deviceIdSetting } from '../services/device-id.service'
import { PlayerSession } from '../services/player-session'
import { Reports } from '../services/reports'
import { ScoreService } from '../services/score.service'
import { UserDocuments } from '../services/user-document'

/** Where the list is read from when it ended too early. */
const FALLBACK = 900

/** Hands from the built-in list. A player goes on in it where he stopped, on whatever device. */
@Injectable({ providedIn: 'root' })
export class HandBatches {
  private readonly session = inject(PlayerSession)
  private readonly userDocuments = inject(UserDocuments)
  private readonly scoreService = inject(ScoreService)
  private readonly reports = inject(Reports)

  /** None when even the fallback has too few. */
  async next(family: RangeFamilyName, count: number): Promise<readonly HandreadingHand[]> {
    const { player } = this.session
    // Comes first: hands of a list that can't be loaded aren't handed out.
    const others = (await getHandreadingHandsLocal(family, FALLBACK, count)) ?? []
    const start = await this.userDocuments.getHandreadingIndex(player, count)
    const deviceId = deviceIdSetting.read()
    if (deviceId) this.scoreService.saveHandreadingIndex(deviceId)
    const hands = (await getHandreadingHandsLocal(family, start, count)) ?? []
    if (hands.length === count) return hands

    void this.reports.addLogMessage('postflopLoadingIssue, ', 'noHandsLoaded')
    void this.userDocuments.resetHandreadingIndex(player)
    return others.length === count ? others : []
  }
}
