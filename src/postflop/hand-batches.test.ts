import { readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { createService } from '../../tools/testing/service'
import { PlayerSession } from '../services/player-session'
import { Reports } from '../services/reports'
import { ScoreService } from '../services/score.service'
import { UserDocuments } from '../services/user-document'
import { HandBatches } from './hand-batches'

test('a list that could not be loaded costs no hands', async () => {
  const fetchList = vi.fn(async (file: string) => new Response(readFileSync(`src/${file}`)))
  vi.stubGlobal('fetch', fetchList.mockRejectedValueOnce(new TypeError('Failed to fetch')))
  let next = 0
  const getHandreadingIndex = async (_player: unknown, count: number) => (next += count) - count
  const batches = createService(
    HandBatches,
    { provide: PlayerSession, useValue: { player: null } },
    { provide: UserDocuments, useValue: { getHandreadingIndex } },
    { provide: ScoreService, useValue: { saveHandreadingIndex: () => undefined } },
    { provide: Reports, useValue: {} },
  )
  await expect(batches.next('MTT - 100 bb KVX', 13)).rejects.toThrow('Failed to fetch')
  expect((await batches.next('MTT - 100 bb KVX', 13))[0].index).toBe(0)
})
