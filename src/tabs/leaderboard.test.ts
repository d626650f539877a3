import { Subject } from 'rxjs'
import { beforeEach, expect, test, vi } from 'vitest'
import type { MonthlyHiScore, ScoreRecord } from '../services/score.service'
import { Leaderboard } from './leaderboard'
import { ScoreStatistics } from './score-statistics'

const player = (displayName: string) => ({ uid: displayName, email: '', displayName })
const row = (userName: string, totalScore: number) => ({ userName, totalScore }) as MonthlyHiScore

let totals: ((total: MonthlyHiScore | null) => void)[]
let ownScores: Subject<ScoreRecord[]>
const bringScores = vi.fn(async () => false)
const readHiScores = vi.fn(async (game: string) => [row(game, 9)])
const getTotalHiscoreForUser = vi.fn(() => new Promise<MonthlyHiScore | null>(resolve => totals.push(resolve)))
const getScoresForUser = vi.fn(() => ownScores)
let leaderboard: Leaderboard

beforeEach(() => {
  vi.clearAllMocks()
  totals = []
  ownScores = new Subject()
  leaderboard = new Leaderboard({ bringScores, readHiScores, getTotalHiscoreForUser, getScoresForUser })
})

test('each table is read once in a visit, and a guest’s figures not at all', async () => {
  await leaderboard.enter(null)
  for (const segment of ['odds', 'total', 'odds'] as const) await leaderboard.select(segment)
  expect(leaderboard.board()).toEqual([row('odds', 9)])
  expect(readHiScores.mock.calls).toEqual([['total'], ['odds']])
  expect(getTotalHiscoreForUser).not.toHaveBeenCalled()
  expect(getScoresForUser).not.toHaveBeenCalled()
  await leaderboard.enter(null)
  expect(leaderboard.segmentSelected()).toBe('total')
  await leaderboard.select('odds')
  expect(readHiScores).toHaveBeenCalledTimes(4)
})

test('figures of a player who has gone are dropped, late ones too', async () => {
  void leaderboard.enter(player('Ann'))
  void leaderboard.select('odds')
  ownScores.next([{ score: 3 }, { score: 5 }] as ScoreRecord[])
  expect(leaderboard.scores()).toEqual([3, 5])
  void leaderboard.enter(player('Ben'))
  expect(ownScores.observed).toBe(false)
  void leaderboard.select('odds')
  expect(leaderboard.scores()).toBeUndefined()
  totals[0](row('Ann', 40))
  await Promise.resolve()
  expect(leaderboard.usersTotalScore()).toBeUndefined()
  totals[1](row('Ben', 7))
  await vi.waitFor(() => expect(leaderboard.usersTotalScore()).toBe(7))
})

test('what could not be read is no zero, and is read again when it is chosen or when the network is back', async () => {
  let comeBack = () => undefined
  vi.stubGlobal('addEventListener', (_: string, listener: typeof comeBack) => (comeBack = listener))
  const dead = new Error('The line is dead')
  readHiScores.mockRejectedValueOnce(dead).mockRejectedValueOnce(dead)
  getTotalHiscoreForUser.mockRejectedValueOnce(dead).mockRejectedValueOnce(dead)
  await expect(leaderboard.enter(player('Ann'))).rejects.toThrow(dead)
  await expect(leaderboard.select('total')).rejects.toThrow(dead)
  expect([leaderboard.board(), leaderboard.usersTotalScore()]).toEqual([null, null])
  comeBack()
  totals[0](row('Ann', 42))
  await vi.waitFor(() => expect(leaderboard.usersTotalScore()).toBe(42))
  expect(leaderboard.board()).toEqual([row('total', 9)])

  vi.stubGlobal('navigator', { onLine: false })
  readHiScores.mockRejectedValueOnce(dead)
  await leaderboard.select('odds')
  expect(leaderboard.board()).toBeNull()
})

test('a game that was played without a network comes into the table, which doesn’t wait for it', async () => {
  let arrive!: (isNew: boolean) => void
  bringScores.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  void leaderboard.enter(player('Ann'))
  totals[0](row('Ann', 3))
  await vi.waitFor(() => expect(leaderboard.board()).toEqual([row('total', 9)]))
  readHiScores.mockResolvedValueOnce([row('Ann', 12)])
  arrive(true)
  await vi.waitFor(() => expect(leaderboard.board()).toEqual([row('Ann', 12)]))
})

test('games of a month fall into four bands, long ones into none', async () => {
  const game = (score: number, totalSecondsPlayed = 999) => ({ score, totalSecondsPlayed, deviceId: `${score % 2}` })
  const records = [4, 5, 15, 16, 50, 51].map(score => game(score)).concat(game(4, 1000)) as ScoreRecord[]
  const getAllScoresForDates = vi.fn(async () => records)
  const statistics = new ScoreStatistics(
    { getAllScoresForDates, getScoresForDevice: vi.fn() },
    new Date(2027, 2, 31, 12),
  )
  statistics.selectedStartDate.set('Two months back')
  await statistics.loadScoreDistribution()
  await statistics.loadScoreDistribution()
  expect(statistics.distribution()).toEqual([1, 2, 2, 1])
  expect(statistics.availableDevices()).toEqual(['0', '1'])
  const [from, to] = [new Date(2027, 0, 31), new Date(2027, 1, 31)]
  expect(getAllScoresForDates).toHaveBeenLastCalledWith('preflop', 100, from, to)
})
