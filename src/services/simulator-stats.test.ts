import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestServer } from '../../tools/testing/server'
import { createServices } from '../../tools/testing/service'
import type { StartingHandKey } from '../core/starting-hands'
import { BACKEND } from '../platform/backend'
import type { DocumentDatabase } from '../platform/documents'
import { PlayerSession, type Player } from './player-session'
import { Road } from './road/road'
import type { PostflopSessionDecision, PreflopSessionDecision, SimulatorSessionStats } from './simulator-session'
import { SimulatorStats } from './simulator-stats'

const KVX = 'Cash - 100 bb KVX'

let server: TestServer
let device: ReturnType<TestServer['device']>
let documents: DocumentDatabase
let ann: Player
let stats: SimulatorStats
let road: Road
beforeAll(async () => {
  server = await TestServer.start()
  device = await server.player('Ann')
  documents = device.documents
})
afterAll(() => server.remove())
beforeEach(async () => {
  const app = createServices({ provide: BACKEND, useValue: device.backend })
  ann = app.get(PlayerSession).player!
  stats = app.get(SimulatorStats)
  road = app.get(Road)
  await stats.resetSimulatorStats(ann, KVX)
})

const misplayed = (hand: StartingHandKey, heroAction = 'Fold', correct = false): PreflopSessionDecision => ({
  street: 'preflop',
  correct,
  heroAction,
  correctAction: 'Raise or Call',
  heroPosition: 'BTN',
  villainPosition: 'CO',
  preflopActionType: 'Facing open',
  preflopScenarioText: '2BetCOvsBTN',
  handDescription: hand,
})

const onTheTurn = (correct: boolean): PostflopSessionDecision => ({
  street: 'turn',
  correct,
  heroAction: 'CALL',
  correctAction: correct ? 'CALL' : 'Fold',
  heroPosition: 'BTN',
  villainPosition: 'CO',
  ...(!correct && { mistakeType: 'overcalling' }),
  handType: 'Top pair',
  boardTexture: 'Low Cards' as PostflopSessionDecision['boardTexture'],
  potType: 'In Position, facing a bet',
  numBetsOnStreet: 1,
  heroOOP: false,
  facingAction: 'bet',
})

const played = (given: Partial<SimulatorSessionStats> = {}): SimulatorSessionStats => ({
  range: KVX,
  rangeDisplay: KVX,
  focusArea: 'fullhand',
  mode: 'practice',
  gameType: 'cash',
  players: '6-max',
  stackSize: 100,
  level: 'beginner',
  totalHands: 3,
  totalDecisions: 5,
  correctDecisions: 4,
  mistakes: 1,
  preflopStats: { decisions: 3, correct: 3 },
  flopStats: { decisions: 1, correct: 1 },
  turnStats: { decisions: 1, correct: 0 },
  riverStats: { decisions: 0, correct: 0 },
  score: 0,
  durationSeconds: 60,
  timestamp: new Date('2027-03-01T12:00:00Z'),
  appVersion: '1',
  platform: 'web',
  decisions: [],
  handLog: [],
  ...given,
})

test('a session and what it adds to are stored together, and sessions saved at once lose no count', async () => {
  expect(await stats.getSimulatorKpi(ann, KVX)).toBeNull()
  const decisions = [misplayed('A5s'), misplayed('A5s'), misplayed('A5s', 'Call'), misplayed('AKo', 'Raise', true)]
  const first = played({ decisions: [...decisions, onTheTurn(true), onTheTurn(false)] })
  const second = played({ decisions: [misplayed('A5s')], timestamp: new Date('2027-03-02T12:00:00Z') })
  await Promise.all([road.add('session', ann, first), road.add('session', ann, second)])

  expect(await stats.getSimulatorKpi(ann, KVX)).toMatchObject({
    range: 'cash_100_kvx',
    totalSessions: 2,
    totalDecisions: 10,
    totalMistakes: 2,
    preflopCorrect: 6,
    turnDecisions: 2,
    turnCorrect: 0,
  })
  const spot = { range: 'cash_100_kvx', scenario: 'Opponent raised', positionPair: 'BTN vs CO', hand: 'A5s' }
  const deviations = await stats.loadHandDeviations(ann, KVX, 'Opponent raised', 'BTN vs CO')
  expect(deviations).toHaveLength(2)
  expect(deviations).toContainEqual(expect.objectContaining({ ...spot, heroAction: 'Fold', count: 3 }))
  expect(deviations).toContainEqual(expect.objectContaining({ ...spot, heroAction: 'Call', count: 1 }))
  expect(await stats.loadHandDeviations(ann, KVX, 'Opponent raised', 'BTN vs HJ')).toEqual([])
})

test('counts after the flop join older ones, which were plain numbers', async () => {
  const collection = 'simulatorStats/Ann/postflopAggregates'
  const id = 'cash_100_kvx'
  await documents.commit([{ kind: 'set', collection, id, data: { mistakeTypes: { overcalling: 4, overfolding: 2 } } }])
  await road.add('session', ann, played({ decisions: [onTheTurn(true), onTheTurn(false)] }))
  const none = { decisions: 0, correct: 0 }
  expect(await documents.get(collection, id)).toMatchObject({
    range: id,
    mistakeTypes: {
      overcalling: { count: 5, byStreet: { flop: 0, turn: 1, river: 0 } },
      overfolding: { count: 2, byStreet: { flop: 0, turn: 0, river: 0 } },
    },
    handTypes: {
      'Top pair': { total: 2, correct: 1, byStreet: { flop: none, turn: { decisions: 2, correct: 1 }, river: none } },
    },
  })
})

test('a long session is cut, but counted whole; all its mistakes are kept', async () => {
  const decisions = Array.from({ length: 1200 }, (_, n) => misplayed(`hand ${n}` as StartingHandKey))
  await road.add('session', ann, played({ decisions, totalDecisions: 1200 }))
  const [stored] = await documents.query<SimulatorSessionStats>({ collection: 'simulatorStats/Ann/sessions' })
  expect(stored.data.decisions).toHaveLength(200)
  expect(stored.data).not.toHaveProperty('handLog')
  expect(await stats.getSimulatorKpi(ann, KVX)).toMatchObject({ totalDecisions: 1200 })
  expect(await stats.loadAllHandDeviations(ann, KVX)).toHaveLength(1200)
})

test('the last sessions come oldest first; a reset leaves other ranges alone', async () => {
  const PRO = 'Cash - 100 bb Pro'
  const days = [3, 1, 2]
  for (const day of days) await road.add('session', ann, played({ timestamp: new Date(2027, 2, day) }))
  await road.add('session', ann, played({ range: PRO }))
  const recent = await stats.getRecentSessions(ann, KVX, 2)
  expect(recent?.map(({ timestamp }) => timestamp.getDate())).toEqual([2, 3])
  expect(recent?.[0]).toMatchObject({ totalDecisions: 5, correctDecisions: 4 })

  await stats.resetSimulatorStats(ann, KVX)
  expect(await stats.getRecentSessions(ann, KVX, 50)).toEqual([])
  expect(await stats.getSimulatorKpi(ann, KVX)).toBeNull()
  expect(await stats.getSimulatorKpi(ann, PRO)).toMatchObject({ totalSessions: 1 })
})
