import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { memory, TestServer } from '../../tools/testing/server'
import { createServices } from '../../tools/testing/service'
import { RANGE_FAMILIES } from '../core/range-families'
import { rangeEntries, type RangeTable } from '../core/starting-hands'
import { BACKEND, BackendError } from '../platform/backend'
import { DOCUMENTS, type DocumentDatabase, type Write } from '../platform/documents'
import { rangeTable } from '../ranges/range-tables'
import { NAME_TAKEN, OwnRanges } from './own-ranges'
import { Entries, ENTRIES } from './road/entries'
import { Road } from './road/road'

/** A busy machine may take its time (in ms). */
const PATIENCE = 30_000

let server: TestServer
let ann: Awaited<ReturnType<TestServer['player']>>
beforeAll(async () => {
  server = await TestServer.start()
  ann = await server.player('Ann')
})
afterAll(() => server.remove())

type Device = ReturnType<TestServer['device']>

const rangesOn = ({ backend }: Device) => createServices({ provide: BACKEND, useValue: backend }).get(OwnRanges)

async function open(device: Device): Promise<OwnRanges> {
  const ranges = rangesOn(device)
  await vi.waitUntil(() => ranges.names(), PATIENCE)
  return ranges
}

const range = (rangeName: string, scenario: string, range: object): Write => ({
  kind: 'set',
  collection: `userRanges/Ann/${rangeName}`,
  id: scenario,
  data: { userName: 'Ann', rangeName, scenario, range },
})

/** As it is played: hands at 0 may be listed or not. */
const played = (table: RangeTable = {}) =>
  Object.fromEntries(
    Object.entries(table).map(([key, range]) => [key, rangeEntries(range).map(hand => [hand.handType, hand.weight])]),
  )

test('a copy plays as its source, and a change of it changes nobody else’s ranges', async () => {
  const ranges = await open(ann)
  const elsewhere = await open(ann)
  const [mine] = await Promise.all([
    ranges.create('Mine', 'Cash - 100 bb Pro'),
    elsewhere.create('Other', 'MTT - 10 bb Simple'),
  ])
  await vi.waitFor(() => expect([...ranges.names()!].sort()).toEqual(['Mine', 'Other']), PATIENCE)
  expect(ranges.families()).toEqual([...RANGE_FAMILIES.map(({ name }) => name), ...ranges.names()!])
  expect(played(await ranges.tableOf('Other'))).toEqual(played(rangeTable('mtt_10')))

  void ranges.paint(mine!.paintedBy({ OpenLJ: { AA: 0.5 }, LimpLJ: {} }))
  const changed = { ...rangeTable('cash_100_pro'), OpenLJ: { AA: 0.5 }, LimpLJ: {} }
  await vi.waitFor(async () => expect(played(await elsewhere.tableOf('Mine'))).toEqual(played(changed)), PATIENCE)
  expect(played((await ranges.create('Copy', 'Mine'))!.table)).toEqual(played(changed))
  expect(rangeTable('cash_100_pro')['OpenLJ'].AA).toBe(1)
})

test('a name is taken once, and used again it starts without its former ranges', async () => {
  const ranges = await open(ann)
  await ranges.create('Again', 'Cash - 100 bb KVX')
  await expect(ranges.create('Again', 'Cash - 100 bb Pro')).rejects.toThrow(NAME_TAKEN)
  await ann.documents.commit([range('Again', 'Open5Seats', { AA: 1 }), range('Again', 'OpenUTG', { AA: 1 })])

  await ranges.delete('Again')
  expect(ranges.names()).not.toContain('Again')
  expect(await ranges.tableOf('Again')).toBeUndefined()
  await ranges.create('Again', 'Cash - 100 bb Pro')
  expect(played(await ranges.tableOf('Again'))).toEqual(played(rangeTable('cash_100_pro')))
})

test('ranges under older names of the seats are found, and saved where they are', async () => {
  const ranges = await open(ann)
  await ranges.create('Old', 'Cash - 100 bb KVX')
  const collection = 'userRanges/Ann/Old'
  await ann.documents.commit([
    { kind: 'delete', collection, id: '3BetHJvsLJ' },
    range('Old', '3BetMPvsUTG', { AA: true, KK: false }),
    range('Old', 'OpenUTG', { '72o': 1 }),
  ])
  const old = (await ranges.read('Old'))!
  expect(old.table['3BetHJvsLJ']).toEqual({ AA: 1, KK: 0 })
  expect(old.table['OpenLJ']).toEqual(expect.objectContaining({ AA: 1 }))

  void ranges.paint(old.paintedBy({ '3BetHJvsLJ': { KK: 1 } }))
  const stored = () => ann.documents.get(collection, '3BetMPvsUTG')
  await vi.waitFor(async () => expect(await stored()).toMatchObject({ range: { AA: 0, KK: 1 } }), PATIENCE)
  expect(await ann.documents.get(collection, '3BetHJvsLJ')).toBeNull()
  expect((await ranges.read('Old'))!.table['3BetHJvsLJ']).toEqual({ AA: 0, KK: 1 })
})

test('two devices paint one chart, and neither erases the other’s work', async () => {
  const device = async () => {
    const storage = { provide: ENTRIES, useValue: new Entries(memory()) }
    const app = createServices({ provide: BACKEND, useValue: ann.backend }, storage)
    await vi.waitUntil(() => app.get(OwnRanges).names(), PATIENCE)
    return { ranges: app.get(OwnRanges), road: app.get(Road) }
  }
  const [phone, laptop] = [await device(), await device()]
  const mine = (await phone.ranges.create('Shared', 'Cash - 100 bb Simple'))!
  const facing4bet = (raise: object, call: object = {}) => ({ '5BetCOvsBTN': raise, 'Call 4BetCOvsBTN': call })
  const paint = ({ ranges }: typeof phone, from: object, to: object) =>
    ranges.paint(mine.with(from as RangeTable).paintedBy(to as RangeTable))
  const stored = async () => {
    const { table } = (await laptop.ranges.renewed(mine, Object.keys(facing4bet({}))))!
    return Object.keys(facing4bet({})).map(key =>
      Object.fromEntries(Object.entries(table[key]).filter(([, weight]) => weight)),
    )
  }
  const nothing = facing4bet({})
  void paint(phone, {}, nothing)
  await phone.road.arrived()
  void paint(phone, nothing, facing4bet({ AA: 1 }))
  void paint(laptop, nothing, facing4bet({ KK: 1 }))
  await Promise.all([phone.road.arrived(), laptop.road.arrived()])
  expect(await stored()).toEqual([{ AA: 1, KK: 1 }, {}])

  // What is held up leaves a hand alone that was painted meanwhile, whether to raise or to call with.
  vi.stubGlobal('navigator', { onLine: false })
  vi.setSystemTime(Date.now() - 3_600_000)
  void paint(phone, facing4bet({ AA: 1, KK: 1 }), nothing)
  vi.useRealTimers()
  expect((await phone.ranges.renewed(mine, Object.keys(nothing)))!.table).toMatchObject({
    '5BetCOvsBTN': { AA: 0, KK: 0 },
  })
  vi.stubGlobal('navigator', { onLine: true })
  void paint(laptop, facing4bet({ AA: 1 }), facing4bet({}, { AA: 1 }))
  await laptop.road.arrived()
  await phone.road.arrived()
  expect(await stored()).toEqual([{}, { AA: 1 }])
})

test('what the server refuses for good is told, and stays painted until something else is saved there', async () => {
  let refuses = true
  const transaction = () => Promise.reject(new BackendError('too-much', 'There is no room left.'))
  const as: DocumentDatabase['as'] = session =>
    refuses ? Object.assign(Object.create(ann.documents), { transaction }) : ann.documents.as(session)
  const app = createServices(
    { provide: BACKEND, useValue: ann.backend },
    { provide: DOCUMENTS, useValue: Object.assign(Object.create(ann.documents), { as }) },
    { provide: ENTRIES, useValue: new Entries(memory()) },
  )
  const ranges = app.get(OwnRanges)
  const told: string[] = []
  ranges.onRefused(({ message }) => told.push(message))
  const mine = (await ranges.create('Full', 'Cash - 100 bb Simple'))!
  const shown = async () => (await ranges.renewed(mine, ['OpenLJ']))!.table['OpenLJ']

  const painted = mine.with({ OpenLJ: { '72o': 1, '83o': 1 } })
  expect(await ranges.paint(mine.paintedBy({ OpenLJ: { ...mine.table['OpenLJ'], '72o': 1, '83o': 1 } }))).toBe(false)
  expect([told, await shown()]).toMatchObject([['There is no room left.'], { '72o': 1, '83o': 1 }])
  refuses = false
  expect(await ranges.paint(painted.paintedBy({ OpenLJ: { '83o': 1 } }))).toBe(true)
  expect(await shown()).toMatchObject({ '72o': 0, '83o': 1 })
})

test('collections go with their player', async () => {
  const ben = await server.player('Ben')
  const ranges = await open(ben)
  await ranges.create('His', 'Cash - 100 bb KVX')
  const late = ranges.create('Late', 'Cash - 100 bb KVX')
  await ben.accounts.signOut()
  expect(await late).toBeUndefined()
  expect(ranges.names()).toEqual([])
  expect(await ranges.tableOf('His')).toBeUndefined()
  expect(await ranges.tableOf('Cash - 100 bb KVX')).toBe(rangeTable('cash_100_kvx'))
})
