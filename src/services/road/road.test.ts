/*
 * Runs `Road` against a test server to check that what a player did is counted there once at most,
 * whatever happens to commits, pages, the clock or the storage on the way. A `Device` holds the
 * storage and the set of open pages, which its pages share, while each page gets services of its
 * own, like another tab or a restarted app. Its `fate`, `line` and `sleepForDays` decide how
 * commits end. `sessionsOf` then reads back the stored sessions and the total in the key figures,
 * where a repeat would show.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { memory, TestServer } from '../../../tools/testing/server'
import { createServices } from '../../../tools/testing/service'
import { BACKEND, BackendError, type Session } from '../../platform/backend'
import type { DeviceStorage } from '../../platform/device-storage'
import { DOCUMENTS, type DocumentDatabase } from '../../platform/documents'
import type { PaintedHands } from '../painted-hands'
import { PlayerSession } from '../player-session'
import { Reports } from '../reports'
import type { SimulatorSessionStats } from '../simulator-session'
import { Entries, ENTRIES } from './entries'
import { PAGES, Road } from './road'

/**
 * One server serves all tests, so each test takes a player of its own name; with a shared one the
 * sessions would add up across tests.
 */
let server: TestServer
beforeAll(async () => {
  server = await TestServer.start()
})
afterAll(() => server.remove())
// `sleepForDays` and some tests leave a false `Date` behind, which would make the next test's
// entries look old or new.
afterEach(() => vi.useRealTimers())

type Player = Awaited<ReturnType<TestServer['player']>>

/** What becomes of a commit: stored and confirmed, stored without an answer, or refused with this code. */
type Fate = 'confirmed' | 'unanswered' | 'too-many' | 'session-ended' | 'forbidden'

/** A phone or a laptop with the pages of the app that are open on it. */
class Device {
  readonly open = new Set<string>()
  readonly refusals: string[] = []
  fate: Fate = 'confirmed'
  /** Commits wait for it. */
  line?: Promise<void>
  /**
   * Counts the commits that were begun, also those that are held up or refused afterwards.
   */
  sent = 0
  /** Over plain http browsers don't tell. */
  knowsPages = true
  private isDayLater = false

  constructor(
    readonly player: Player,
    readonly storage: DeviceStorage = memory(),
  ) {}

  /** The server has forgotten the commits that it knew. */
  sleepForDays(): void {
    this.isDayLater = true
    // Two days are more than `SURELY_KNOWN` and `SURELY_STORED`, so waiting entries get their
    // receipt looked up and older receipts may be cleared away. Only `Date` is faked: real timers
    // must go on, or requests and `vi.waitFor` could hang.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 172_800_000 })
  }

  page(own: string) {
    this.open.add(own)
    // The storage and `open` are the device's, the rest is new for each page. So pages learn of
    // each other through what is stored and who is open, not through memory.
    const app = createServices(
      { provide: BACKEND, useValue: this.player.backend },
      { provide: DOCUMENTS, useValue: { as: (session: Session) => this.documentsOf(session) } },
      { provide: ENTRIES, useValue: new Entries(this.storage) },
      { provide: PAGES, useValue: { own, open: async () => (this.knowsPages ? this.open : undefined) } },
      { provide: Reports, useValue: { trackWriteFailure: (operation: string) => this.refusals.push(operation) } },
    )
    return { road: app.get(Road), player: app.get(PlayerSession).player! }
  }

  private documentsOf(session: Session): DocumentDatabase {
    const documents = this.player.documents.as(session)
    // The order matters. `sent` goes up before the wait, so a test can see that a commit is held
    // up. A refusal comes before the server is reached and stores nothing, whereas `unanswered`
    // throws after the commit is stored. Its code `failed` isn't one of those in `FOR_GOOD`, so
    // the entry is kept and sent again.
    const transaction: DocumentDatabase['transaction'] = async (work, id) => {
      this.sent++
      await this.line
      if (this.fate !== 'confirmed' && this.fate !== 'unanswered') throw new BackendError(this.fate, 'No.')
      // Without the id the server can't tell a repeat by itself, which leaves only the receipt
      // document to prevent a double count.
      await documents.transaction(work, this.isDayLater ? undefined : id)
      if (this.fate === 'unanswered') throw new BackendError('failed', 'No answer')
    }
    // Everything but `transaction` is inherited, so queries and plain commits are untouched by the
    // fate.
    return Object.assign(Object.create(documents), { transaction })
  }
}

const played = (totalDecisions: number, given: Partial<SimulatorSessionStats> = {}) =>
  ({
    range: 'Cash - 100 bb KVX',
    totalDecisions,
    preflopStats: { decisions: 0, correct: 0 },
    flopStats: { decisions: 0, correct: 0 },
    turnStats: { decisions: 0, correct: 0 },
    riverStats: { decisions: 0, correct: 0 },
    timestamp: new Date(),
    decisions: [],
    handLog: [],
    ...given,
  }) as unknown as SimulatorSessionStats

/** How many decisions each stored session has, and all together by the key figures. */
async function sessionsOf({ accounts, documents }: Player) {
  const stats = `simulatorStats/${accounts.current!.displayName}`
  const sessions = await documents.query<SimulatorSessionStats>({ collection: `${stats}/sessions` })
  const [kpi] = await documents.query<SimulatorSessionStats>({ collection: `${stats}/kpiAggregates` })
  // Sorted, so that the order in which the query answers doesn't matter. The default sort compares
  // as text, which is enough for the one-digit numbers used here.
  return [sessions.map(({ data }) => data.totalDecisions).sort(), kpi?.data.totalDecisions ?? 0]
}

/**
 * These are the notes on the server, not the `receipt` entries on the device that allow them to be
 * deleted.
 */
const receiptsOf = ({ accounts, documents }: Player) =>
  documents.query({ collection: `simulatorStats/${accounts.current!.displayName}/received` })

test('a repeat counts once, also when the server has forgotten the first try', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const phone = new Device(await server.player('Ann'))
  const { road, player } = phone.page('one')
  phone.fate = 'unanswered'
  await road.add('session', player, played(3))
  // The session was stored at the first try, but the device only knows that no answer came, so it
  // sends it again.
  await road.go()
  phone.sleepForDays()
  await road.go()
  expect(await sessionsOf(phone.player)).toEqual([[3], 3])

  phone.fate = 'confirmed'
  // Now the repeat finds its receipt, writes nothing and is confirmed. Only then does the entry
  // leave the device and become a receipt there.
  await phone.page('two').road.go()
  await road.add('session', player, played(4))
  expect(await sessionsOf(phone.player)).toEqual([[3, 4], 7])
  phone.sleepForDays()
  await road.add('session', player, played(5))
  // The commit of the third session deletes the receipts of the first two, by now two days old,
  // and adds its own: 2 - 2 + 1 = 1.
  expect(await receiptsOf(phone.player)).toHaveLength(1)
})

test('what a device has sent before it died of a sudden, and finds again as if it hadn’t, counts once', async () => {
  const phone = new Device(await server.player('Kay'))
  const { road, player } = phone.page('one')
  const session = road.gather('session', player, played(3))
  // Copied before anything is sent, so the session in it has no `triedAt`. Putting it back later
  // makes the device forget both the sending and the receipt.
  const written = phone.storage.keys().map(key => [key, phone.storage.get(key)!] as const)
  await road.close(session)
  await road.add('session', player, played(4))
  for (const key of phone.storage.keys()) phone.storage.remove(key)
  for (const [key, text] of written) phone.storage.set(key, text)
  phone.open.clear()
  // Without `triedAt` only the age of the entry, over 12 hours, makes `store` look for the
  // receipt. It is still on the server, because the second session was sent within two minutes and
  // so didn't delete it.
  phone.sleepForDays()
  await phone.page('two').road.go()
  expect(await sessionsOf(phone.player)).toEqual([[3, 4], 7])
  expect(phone.storage.keys()).toEqual([expect.stringMatching('receipt')])
})

test('a session of a living page is left alone; that of a dead one is sent by the next', async () => {
  const phone = new Device(await server.player('Bob'))
  const [one, two] = [phone.page('one'), phone.page('two')]
  const first = one.road.gather('session', one.player, played(1))
  // Given the id of the first call, this replaces the same entry instead of adding one. That is
  // why one session with 2 decisions arrives, not two with 3 in all.
  one.road.gather('session', one.player, played(2), first)
  await Promise.all([one.road.go(), two.road.go()])
  expect(await sessionsOf(phone.player)).toEqual([[], 0])
  // Only the set of open pages changes; the entry itself still carries the name of page one.
  phone.open.delete('one')
  await two.road.go()
  expect(await sessionsOf(phone.player)).toEqual([[2], 2])
  // It wasn't dead, only silent.
  expect(one.road.open('session', one.player)).toEqual([])
})

test('two pages that send the same at the same moment count it once', async () => {
  const phone = new Device(await server.player('Lou'))
  const [one, two, three] = [phone.page('one'), phone.page('two'), phone.page('three')]
  one.road.gather('session', one.player, played(5))
  phone.open.delete('one')
  // Both pages find the same entry in the shared storage. Its id is the same for both, and so are
  // the commit's and the receipt's, by which the second can be told from a new session.
  await Promise.all([two.road.go(), three.road.go()])
  expect(await sessionsOf(phone.player)).toEqual([[5], 5])
})

test('what the server refuses for good goes and holds nothing up; anything else waits', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const phone = new Device(await server.player('Max'))
  const { road, player } = phone.page('one')
  phone.fate = 'too-many'
  // The fate refuses this try before it reaches the server, with a code that means a later try may
  // work. Only under `confirmed` does the server itself see the 1.1 million characters and turn
  // them down for good.
  await road.add('session', player, played(1, { rangeDisplay: 'x'.repeat(1_100_000) as never }))
  phone.fate = 'session-ended'
  await road.add('session', player, played(2))
  await road.go()
  expect(phone.refusals).toEqual([])
  phone.fate = 'confirmed'
  await road.go()
  expect(phone.refusals).toEqual(['send_session'])
  expect(await sessionsOf(phone.player)).toEqual([[2], 2])
})

test('of one hand the last tap wins, also when the first has failed', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const phone = new Device(await server.player('Ida'))
  const { road, player } = phone.page('one')
  // From and to hold one weight for each of the `ranges`, here a single one.
  const tap = (from: number, to: number): PaintedHands => ({
    collection: 'Mine',
    ranges: ['OpenLJ'],
    hands: { AA: [[from], [to]] },
    timestamp: new Date(),
  })
  phone.fate = 'too-many'
  await road.add('hands', player, tap(0, 1))
  phone.fate = 'confirmed'
  // Hands are sorted by `at` alone, so 0 to 1 goes before 1 to 0.5. Were they sorted by `triedAt`,
  // as other kinds are, the failed first tap would come last and leave 1.
  await road.add('hands', player, tap(1, 0.5))
  expect(await phone.player.documents.get('userRanges/Ida/Mine', 'OpenLJ')).toMatchObject({ range: { AA: 0.5 } })
})

test('a reset waits for what it resets, and for nothing else; if it fails, what waited is there again', async () => {
  const phone = new Device(await server.player('Ron'))
  const { road, player } = phone.page('one')
  let release!: () => void
  phone.line = new Promise(resolve => (release = resolve))
  // Not awaited, because neither can finish before `release` is called.
  void road.add('session', player, played(1))
  void road.add('session', player, played(2, { range: 'Mine' }))
  // One commit, not two: sessions are sent one after the other, so the second still waits on the
  // device while the first is under way.
  await vi.waitFor(() => expect(phone.sent).toBe(1))
  const dropped: string[] = []
  const drop = (range: string, work = async () => void dropped.push(range)) =>
    road.drop('session', player, session => session.range === range, work)
  const first = drop('Cash - 100 bb KVX')
  await drop('Mine')
  expect(dropped).toEqual(['Mine'])
  release()
  await first
  expect(dropped).toEqual(['Mine', 'Cash - 100 bb KVX'])
  // The first session had already been sent and was stored, as the work given to `drop` deletes
  // nothing here. The second was dropped before its turn and never arrives.
  expect(await sessionsOf(phone.player)).toEqual([[1], 1])

  vi.stubGlobal('navigator', { onLine: false })
  await road.add('session', player, played(3))
  await expect(drop('Cash - 100 bb KVX', () => Promise.reject(new Error('No.')))).rejects.toThrow('No.')
  expect(road.waiting('session', player)).toMatchObject([{ totalDecisions: 3 }])
})

test('what waits for an account outlives a wrong clock, but not two times 90 days without it', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // Has just the one method, so a `start` that needs more of the document fails here.
  vi.stubGlobal('document', { addEventListener: () => undefined })
  const phone = new Device(await server.player('Tom'))
  const { road, player } = phone.page('one')
  phone.fate = 'too-many'
  await road.add('session', player, played(1))
  await phone.player.accounts.signOut()
  const now = Date.now()
  const waitsAfter = (days: number) => {
    vi.useFakeTimers({ toFake: ['Date'], now: now + days * 86_400_000 })
    phone.page('two').road.start()
    return road.waiting('session', player).length
  }
  // The days run in this order, each with what the one before left in the storage. The leap from
  // 89 to 4000 may be a wrong clock and drops nothing; the further 91 days to 4091 do.
  expect([4000, 0, 89, 4000, 4091].map(waitsAfter)).toEqual([1, 1, 1, 1, 0])
})

test('nothing reaches another account, not even one made again under the same name', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const eve = await server.player('Eve')
  const phone = new Device(eve)
  const { road, player } = phone.page('one')
  // Taken before the account is deleted, so it keeps the old session, which the server must refuse
  // even though the name exists again.
  const documents = eve.documents.as(eve.backend.session!)
  phone.fate = 'too-many'
  await road.add('session', player, played(1))
  await eve.accounts.delete()
  await eve.accounts.create('eve@example.org', 'another secret', 'Eve')
  phone.fate = 'confirmed'
  await road.go()
  await expect(
    documents.commit([{ kind: 'set', collection: 'simulatorStats/Eve/sessions', data: {} }]),
  ).rejects.toThrow()
  expect(await sessionsOf(eve)).toEqual([[], 0])
  // The entry has the old `uid`, so it isn't sent for the new account but stays until `forget` is
  // called with the old player.
  expect(phone.storage.keys()).toHaveLength(1)
  road.forget(player)
  expect(phone.storage.keys()).toEqual([])
})

test('without a network nothing is tried; on a full device hand logs go first', async () => {
  const storage = memory()
  const lengthOf = (key: string) => storage.get(key)?.length ?? 0
  const used = () => storage.keys().reduce((sum, key) => sum + lengthOf(key), 0)
  let room = Infinity
  const full: DeviceStorage = {
    ...storage,
    // What the key held before is taken off, since it gets replaced; otherwise even a shorter text
    // couldn't be stored on a full device.
    set: (key, text) => used() - lengthOf(key) + text.length <= room && storage.set(key, text),
  }
  const phone = new Device(await server.player('Pam'), full)
  const { road, player } = phone.page('one')
  vi.stubGlobal('navigator', { onLine: false })
  const handLog = [{ handNumber: 1, scenarioText: 'x'.repeat(3000) }] as never
  await road.add('session', player, played(1, { handLog }))
  // From here on there is no room for a second session of that length. `keep` then strips the hand
  // log of the stored one and also that of the new one, so both come back empty.
  room = used()
  await road.add('session', player, played(2, { handLog }))
  expect(road.waiting('session', player).map(({ handLog }) => handLog)).toEqual([[], []])
  expect(await sessionsOf(phone.player)).toEqual([[], 0])
  vi.stubGlobal('navigator', { onLine: true })
  await road.go()
  expect(await sessionsOf(phone.player)).toEqual([[1, 2], 3])
})

test('what fails again and again holds up nothing that failed once', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const phone = new Device(await server.player('Sue'))
  const { road, player } = phone.page('one')
  phone.fate = 'too-many'
  // Without its `decisions` this session fails at every try, even when the fate is `confirmed`.
  await road.add('session', player, played(1, { decisions: undefined }))
  await road.add('session', player, played(2))
  await road.add('session', player, played(3))
  phone.fate = 'confirmed'
  // One round isn't enough. The first session has the oldest `triedAt`, so it goes first, fails
  // and ends the round. That makes its `triedAt` the newest, and the next round sends 2 and 3
  // before it.
  await vi.waitFor(async () => {
    await road.go()
    expect(await sessionsOf(phone.player)).toEqual([[2, 3], 5])
  })
})

test.each([
  ['after a long silence', 600_000],
  ['when the clock was set back', -86_400_000],
])('where nobody can tell which pages are open, a page counts as closed %s', async (_, passed) => {
  const phone = new Device(await server.player(`Uma${passed}`))
  phone.knowsPages = false
  const [one, two] = [phone.page('one'), phone.page('two')]
  one.road.gather('session', one.player, played(1))
  await two.road.go()
  expect(await sessionsOf(phone.player)).toEqual([[], 0])
  // With no list of open pages only the time since `at` can tell. It counts in both directions, so
  // a clock one day back closes the page just as ten minutes of silence do.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + passed })
  await two.road.go()
  expect(await sessionsOf(phone.player)).toEqual([[1], 1])
})
