/*
 * Tests PreflopStats together with the Road and the document database against a test server, with
 * Ann as the player throughout. Answers go in through the service, and once `road.arrived()` has
 * resolved they are read back from the two collections or through the service. The server is
 * shared by all tests and keeps its documents, so each test begins with a reset of both range
 * families.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestServer } from '../../tools/testing/server'
import { createServices } from '../../tools/testing/service'
import { BACKEND } from '../platform/backend'
import type { DocumentDatabase } from '../platform/documents'
import { PlayerSession, type Player } from './player-session'
import { PreflopStats } from './preflop-stats'
import { Road } from './road/road'

/**
 * The name by which the app asks for the ranges. Documents written now carry 'cash_100_pro'
 * instead, older ones may still carry this one.
 */
const PRO = 'Cash - 100 bb Pro'
const SPOTS = 'preflopMistakes/Ann/aggregatedPreflopStats'
const SEATS = 'preflopMistakes/Ann/detailedPreflopStats'

let server: TestServer
let device: ReturnType<TestServer['device']>
let documents: DocumentDatabase
let ann: Player
let stats: PreflopStats
let road: Road
beforeAll(async () => {
  server = await TestServer.start()
  device = await server.player('Ann')
  documents = device.documents
})
afterAll(() => server.remove())
beforeEach(async () => {
  // The services are new for each test, while the device's backend and Ann's session on it are
  // shared.
  const app = createServices({ provide: BACKEND, useValue: device.backend })
  ann = app.get(PlayerSession).player!
  stats = app.get(PreflopStats)
  road = app.get(Road)
  await Promise.all([PRO, 'Cash - 100 bb KVX'].map(range => stats.resetPreflopStats(ann, range)))
})

const answer = (correct: boolean, positions = 'BTN vs CO') =>
  stats.updatePreflopStats(ann, PRO, 'Opponent raised', positions, correct)

test('answers travel together: one count for the spot and one for its seats', async () => {
  // Three answers to one range family are gathered in a single open entry, which grows and isn't
  // joined by others.
  for (const correct of [true, false, true]) answer(correct)
  expect(road.open('answers', ann)).toHaveLength(1)
  await road.arrived()
  const counts = { range: 'cash_100_pro', scenario: 'Opponent raised', totalHands: 3, correctHands: 2 }
  expect((await documents.query({ collection: SPOTS })).map(({ data }) => data)).toEqual([counts])
  expect((await documents.query({ collection: SEATS })).map(({ data }) => data)).toEqual([
    { ...counts, positions: 'BTN vs CO' },
  ])
})

test('answers add to what was counted before, also under the older name of their ranges', async () => {
  const older = { range: PRO, scenario: 'Opponent raised', totalHands: 4, correctHands: 1 }
  await documents.commit([
    { kind: 'set', collection: SPOTS, data: older },
    { kind: 'set', collection: SEATS, data: { ...older, positions: 'BTN vs CO' } },
  ])
  // The stored 1 of 4 and these 2 of 3 make 3 of 7; one more right answer makes 4 of 8. There is
  // still one document in each collection, and that of the spot now has the newer range name.
  for (const correct of [true, false, true]) answer(correct)
  await road.arrived()
  answer(true)
  await road.arrived()
  const counts = { totalHands: 8, correctHands: 4 }
  const stored = await Promise.all([SPOTS, SEATS].map(collection => documents.query({ collection })))
  expect(stored).toMatchObject([[{ data: { range: 'cash_100_pro', ...counts } }], [{ data: counts }]])
  expect(await stats.getAggregatedPreflopStats(ann, PRO)).toEqual([{ scenario: 'Opponent raised', ...counts }])
  const seats = await stats.getDetailedStats(ann, PRO, 'Opponent raised')
  expect(seats).toEqual([{ positionPair: 'BTN vs CO', ...counts }])
})

test('the weakest comes first, each name once, and a reset leaves other ranges alone', async () => {
  const stored = (scenario: string, correctHands: number, totalHands: number, range = 'cash_100_pro') =>
    ({ kind: 'set', collection: SPOTS, data: { range, scenario, totalHands, correctHands } }) as const
  // 'Opponent raised' is stored under both names of the range, and 1 of 1 and 0 of 1 add up to 1
  // of 2. The shares 0.5, 0.75 and 0.9 give the expected order. The 4-bet belongs to another
  // family and must stay out.
  await documents.commit([
    stored('Unopened pot', 3, 4),
    stored('Opponent raised', 1, 1),
    stored('Opponent raised', 0, 1, PRO),
    stored('Opponent 3-bet', 9, 10),
    stored('Opponent 4-bet', 0, 9, 'cash_100_kvx'),
  ])
  expect(await stats.getAggregatedPreflopStats(ann, PRO)).toEqual([
    { scenario: 'Opponent raised', totalHands: 2, correctHands: 1 },
    { scenario: 'Unopened pot', totalHands: 4, correctHands: 3 },
    { scenario: 'Opponent 3-bet', totalHands: 10, correctHands: 9 },
  ])

  answer(true)
  answer(false, 'BB vs SB')
  await road.arrived()
  expect(await stats.getDetailedStats(ann, PRO, 'Opponent raised')).toEqual([
    { positionPair: 'BB vs SB', totalHands: 1, correctHands: 0 },
    { positionPair: 'BTN vs CO', totalHands: 1, correctHands: 1 },
  ])
  // The documents above went into the collection of spots alone, so there are no seats to find. A
  // known player gets an empty list, not undefined.
  expect(await stats.getDetailedStats(ann, PRO, 'Unopened pot')).toEqual([])

  // Nothing waits for this answer to arrive before the reset. If the reset removed stored
  // documents only, it could come in later and bring the counts back.
  answer(true)
  await stats.resetPreflopStats(ann, PRO)
  await road.arrived()
  expect(await stats.getAggregatedPreflopStats(ann, PRO)).toEqual([])
  expect(await documents.query({ collection: SEATS })).toEqual([])
  expect(await stats.getAggregatedPreflopStats(ann, 'Cash - 100 bb KVX')).toHaveLength(1)
})
