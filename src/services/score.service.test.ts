import { ErrorHandler } from '@angular/core'
import { firstValueFrom } from 'rxjs'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { TestServer } from '../../tools/testing/server'
import { createService } from '../../tools/testing/service'
import { deviceStorage } from '../platform/device-storage'
import { DOCUMENTS, type DocumentDatabase, type Get } from '../platform/documents'
import { PlayerSession, type Player } from './player-session'
import { ScoreService } from './score.service'

const ANN = { uid: '1', email: 'ann@example.org', displayName: 'Ann' }
const handleError = vi.fn()

const scoreService = (documents: object) =>
  createService(
    ScoreService,
    { provide: DOCUMENTS, useValue: documents },
    { provide: ErrorHandler, useValue: { handleError } },
    { provide: PlayerSession, useValue: { run: (player: Player, work: (player: Player) => unknown) => work(player) } },
  )

describe('with the server', () => {
  let server: TestServer
  let devices: ReturnType<TestServer['device']>[]
  beforeAll(async () => {
    server = await TestServer.start()
    const ann = await server.player('Ann')
    const tablet = server.device()
    await tablet.accounts.signIn('ann@example.org', 'secret of Ann')
    devices = [ann, tablet]
  })
  afterAll(() => server.remove())

  test('a new best of the month goes into both boards, any score into the records', async () => {
    deviceStorage.set('accountCreationDate', 'Fri, 01 Jan 2027 12:00:00 GMT')
    deviceStorage.set('startDate', 'Fri, 01 Jan 2027 11:00:00 GMT')
    const service = scoreService(devices[0].documents)
    const total = async () => (await service.getTotalHiscoreForUser(ANN))?.totalScore
    const start = new Date()

    expect(await service.saveScore(ANN, 0, 'preflop', 60)).toBe(false)
    expect(await total()).toBeUndefined()
    expect(await service.saveScore(ANN, 120, 'preflop', 60)).toBe(true)
    expect(await service.saveScore(ANN, 120, 'preflop', 60)).toBe(false)
    expect(await service.saveScore(ANN, 180, 'odds', 60)).toBe(true)
    expect(await total()).toBe(300)
    expect(await service.saveScore(ANN, 150, 'preflop', 3000)).toBe(true)
    expect(await total()).toBe(330)

    const [best] = await firstValueFrom(service.getGameHiScores('preflop'))
    expect(best).toMatchObject({ userName: 'Ann', totalScore: 150 })
    expect(best.accountCreationDate).toBe('Fri, 01 Jan 2027 12:00:00 GMT')
    const last = await firstValueFrom(service.getScoresForUser('preflop', ANN, 2))
    expect(last.map(record => record.score)).toEqual([120, 150])
    expect(last[1]).toMatchObject({ totalSecondsPlayed: 3000, startDate: new Date('2027-01-01T11:00:00Z') })
    const first = await service.getAllScoresForDates('preflop', 2, start, new Date())
    expect(first.map(record => record.score)).toEqual([0, 120])
    expect(await service.getScoresForDevice('preflop', 'another', 9, start, new Date())).toEqual([])
  })

  test('two devices that save at the same moment agree on the total', async () => {
    const [phone, tablet] = devices.map(({ documents }) => scoreService(documents))
    const before = (await phone.getTotalHiscoreForUser(ANN))?.totalScore ?? 0
    const saves = [10, 20, 30].flatMap(score => [
      phone.saveScore(ANN, score, 'besthand', 60),
      tablet.saveScore(ANN, score + 5, 'handranking', 60),
    ])
    await Promise.all(saves)
    expect((await phone.getTotalHiscoreForUser(ANN))?.totalScore).toBe(before + 30 + 35)
  })
})

test('guests and endless games leave only the device’s counts', async () => {
  const service = scoreService({})
  expect(await service.saveScore(null, 7, 'odds', 60)).toBe(false)
  expect([deviceStorage.get('oldHiScore'), deviceStorage.get('gamesPlayed')]).toEqual(['7', '2'])
  expect(await service.saveScore(ANN, 5, 'odds', 3001)).toBe(false)
  expect([deviceStorage.get('oldHiScore'), deviceStorage.get('gamesPlayed')]).toEqual(['7', '3'])
})

test('what can’t be read fails, what can’t be written is no new best', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const failure = new Error('offline')
  const database = (get: Get): Partial<DocumentDatabase> => ({
    async transaction(work) {
      await work(get)
      throw failure
    },
  })
  const unreadable = scoreService(database(() => Promise.reject(failure)))
  await expect(unreadable.saveScore(ANN, 5, 'odds', 60)).rejects.toBe(failure)
  expect(handleError).not.toHaveBeenCalled()

  const unwritable = scoreService(database(async () => null))
  expect(await unwritable.saveScore(ANN, 5, 'odds', 60)).toBe(false)
  expect(handleError).toHaveBeenCalledWith(failure)
  await expect(unwritable.saveScore(ANN, 5, 'chess' as 'odds', 60)).rejects.toThrow('Invalid game type: chess')
})

test('the month is the one that the server counts, also when it ends while the app is open', () => {
  vi.useFakeTimers({ now: new Date('2026-12-31T23:59:59Z') })
  const service = scoreService({})
  expect(service.monthName).toBe('December')
  vi.advanceTimersByTime(1000)
  expect(service.monthName).toBe('January')
  vi.useRealTimers()
})
