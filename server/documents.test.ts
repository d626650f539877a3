/*
 * Drives a running test server through the documents client, as a guest and as two players, and
 * checks who may write and read what, how values survive storage, where the limits lie and how
 * commits, transactions and watches behave under competition. The server and its database are
 * shared by all tests here and not emptied between them. So a test that counts documents or
 * numbers keeps to a collection or id of its own, and some find what earlier ones have left.
 * Refusals are told apart by their `code`. A few requests go to the backend directly, where the
 * client would hide the commit's id or the pages.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestServer } from '../tools/testing/server'
import {
  collectionOf,
  increment,
  serverTime,
  type Doc,
  type Fields,
  type Query,
  type Write,
} from '../src/platform/documents'

let server: TestServer
let devices: Record<'guest' | 'Ann' | 'Bob', ReturnType<TestServer['device']>>

beforeAll(async () => {
  server = await TestServer.start({ PROXY: '127.0.0.1,::1' })
  devices = { guest: server.device(), Ann: await server.player('Ann'), Bob: await server.player('Bob') }
})
afterAll(() => server.remove())

/**
 * Without an `id` the key is still there but undefined, and the server draws an id for the new
 * document.
 */
const set = (collection: string, data: Fields, id?: string): Write => ({ kind: 'set', collection, data, id })

const forbidden = { code: 'forbidden' }

test('everybody reads and writes what is theirs, and nothing else', async () => {
  const { uid, email } = devices.Ann.accounts.current!
  const everybody = ['guest', 'Ann', 'Bob']
  // Writers and readers stand in the order of `devices`, guest, Ann, Bob, because the lists are
  // compared in order at the end.
  const rules: [collection: string, id: string | undefined, data: Fields, writers: string[], readers: string[]][] = [
    ['preflopMistakes/Ann/handDeviations', 'a|b', {}, ['Ann'], ['Ann']],
    ['simulatorStats/Ann/sessions', 'a', {}, ['Ann'], ['Ann']],
    ['userRanges/Ann/My ranges', 'OpenBTN', {}, ['Ann'], ['Ann']],
    ['userRanges', 'Ann', { userName: 'Ann' }, ['Ann'], ['Ann']],
    ['oddsMonthlyHiScore', 'Ann', { userName: 'Ann', totalScore: 1 }, ['Ann'], everybody],
    ['totalMonthlyHiScore', 'Ann', { userName: 'Ann', totalScore: 1 }, ['Ann'], everybody],
    ['scores', undefined, { userName: 'Ann' }, ['Ann'], ['Ann']],
    ['users', uid, { id: uid, name: 'Ann', email }, ['Ann'], ['Ann']],
    ['mail', uid, { to: 'eve@example.org' }, ['Ann'], []],
    ['logInfo', undefined, {}, everybody, []],
    ['writeErrors', undefined, {}, everybody, []],
    ['indexHandreadingV2', undefined, {}, everybody, []],
    ['newsletterSubscribers', undefined, {}, everybody, []],
    ['preflopMistakes', 'Ann', {}, [], []],
    ['preflopMistakes/Ann/a/b/c', 'a', {}, [], []],
    ['feedback', undefined, {}, [], []],
    ['constructor', 'a', {}, [], []],
  ]
  for (const [collection, id, data, writers, readers] of rules) {
    const wrote = []
    const read = []
    for (const [name, { documents }] of Object.entries(devices)) {
      // Each device tries the very same write, Ann's name and id included. So a row shows who may
      // write this document, not who may write one like it of his own.
      const attempt = documents.commit([set(collection, data, id)])
      if (writers.includes(name)) wrote.push(await attempt.then(() => name))
      else await expect(attempt, `${name} writes ${collection}`).rejects.toMatchObject(forbidden)
    }
    // Reading starts when all have written, so that there is something to find wherever anybody
    // may write.
    for (const [name, { documents }] of Object.entries(devices)) {
      // A refusal and an empty answer both count as not reading. Any other error fails the test
      // inside the `catch`.
      const found = await documents.query({ collection }).catch(error => {
        expect(error).toMatchObject(forbidden)
        return []
      })
      if (found.length > 0) read.push(name)
    }
    expect([collection, wrote, read]).toEqual([collection, writers, readers])
  }
})

test('nobody writes in another name, or what only the operator may', async () => {
  const { uid, email } = devices.Bob.accounts.current!
  const profile = { id: uid, name: 'Bob', email }
  const refused: Write[] = [
    set('oddsMonthlyHiScore', { userName: 'Ann', totalScore: 1 }, 'Bob'),
    set('oddsMonthlyHiScore', { userName: 'Bob', totalScore: 1 }, 'Ann'),
    { kind: 'delete', collection: 'oddsMonthlyHiScore', id: 'Ann' },
    set('scores', { userName: 'Ann' }),
    set('scores', { userName: 'Bob' }, 'an id of his own'),
    set('users', { ...profile, email: 'ann@example.org' }, uid),
    set('users', { ...profile, name: 'Ann' }, uid),
    set('users', { ...profile, betaTester: true }, uid),
    set('logInfo', {}, 'an id of his own'),
    set('mail', {}),
  ]
  // One commit for each write: a single refused write turns down its whole commit and would hide
  // that another had been let through.
  for (const write of refused) await expect(devices.Bob.documents.commit([write])).rejects.toMatchObject(forbidden)
  // The unchanged profile is accepted. So the three refused above failed for the one field in
  // which they differ from it.
  await devices.Bob.documents.commit([set('users', profile, uid)])
  // An update names only the field it changes, and is refused as well as the whole profile with
  // that field.
  const change: Write = { kind: 'update', collection: 'users', id: uid, data: { betaTester: true } }
  await expect(devices.Bob.documents.commit([change])).rejects.toMatchObject(forbidden)
  expect(() => collectionOf('userRanges', 'Ann/Mine')).toThrow()
})

test('a transaction tells nothing of what others keep', async () => {
  const { uid, email } = devices.Ann.accounts.current!
  // Ann's profile has to exist for certain. Otherwise the answer to Bob below would be true and
  // prove nothing.
  await devices.Ann.documents.commit([set('users', { id: uid, name: 'Ann', email }, uid)])
  // Claims to have seen that there is no such document, and writes nothing. If the server compared
  // this with the real state, the answer `changed` would give the document away.
  const probe = (collection: string, id: string) =>
    devices.Bob.backend.post('documents/commit', {
      id: `probe ${id}`,
      writes: [],
      seen: [{ collection, id, commit: null }],
    })
  await expect(probe('userRanges/Ann/My ranges', 'OpenBTN')).rejects.toMatchObject(forbidden)
  // Bob may ask about profiles, but to him Ann's looks absent. His claim of `null` therefore holds
  // and the empty commit succeeds.
  await expect(probe('users', uid)).resolves.toEqual({ ids: [] })
})

test('documents come back as they were written', async () => {
  const { documents } = devices.Ann
  const collection = 'userRanges/Ann/Kept'
  const date = new Date('2026-02-03T04:05:06.789Z')
  // The awkward values: `slice` cuts the emoji's pair of code units in half, which comes back as
  // the replacement character U+FFFD, and `gone` must leave no key behind. `toStrictEqual` would
  // notice a key that holds undefined, `toEqual` would not.
  const data = {
    text: 'A "♠"',
    cut: 'Well played 🎉'.slice(0, -1),
    list: [1, [true, null], { date }],
    map: { AKs: 0.25, 'Fold & call': false },
    gone: undefined,
  }
  await documents.commit([set(collection, data, 'a')])
  const { text, list, map } = data
  expect(await documents.get(collection, 'a')).toStrictEqual({ text, cut: 'Well played \ufffd', list, map })

  // Both writes meet the same document in one commit, and the second builds on the first. In the
  // map 0.25 + 0.5 gives 0.75, `new` starts from nothing and becomes 1, and the key not named
  // stays.
  await documents.commit([
    { kind: 'merge', collection, id: 'a', data: { map: { AKs: increment(0.5), new: increment(1) }, at: serverTime() } },
    { kind: 'update', collection, id: 'a', data: { list: [] } },
  ])
  const merged = await documents.get<{ at: Date }>(collection, 'a')
  expect(merged).toMatchObject({ text: data.text, list: [], map: { AKs: 0.75, 'Fold & call': false, new: 1 } })
  expect(Math.abs(merged!.at.getTime() - Date.now())).toBeLessThan(5000)

  // To delete what isn't there is no error, whereas the update below needs a document to change.
  await documents.commit([
    { kind: 'delete', collection, id: 'a' },
    { kind: 'delete', collection, id: 'never there' },
  ])
  expect(await documents.get(collection, 'a')).toBeNull()
  const late = documents.commit([{ kind: 'update', collection, id: 'a', data: {} }])
  await expect(late).rejects.toMatchObject({ code: 'not-found' })
  await expect(documents.commit([set(collection, {}, 'a/b')])).rejects.toMatchObject({ code: 'invalid' })
  await expect(documents.get(collection, 'a/b')).rejects.toMatchObject({ code: 'invalid' })
  // PostgreSQL can't store the character U+0000 in text or `jsonb`, so it has to be turned down as
  // invalid input before it gets there.
  await expect(documents.commit([set(collection, { text: '\0' }, 'a')])).rejects.toMatchObject({ code: 'invalid' })
})

test('a query filters, orders and limits', async () => {
  const { documents } = devices.Ann
  const collection = 'simulatorStats/Ann/queried'
  // Written in the order 3, 1, 2, so that no expected order can come from the order of writing.
  // The dates lie n milliseconds after 1970, and 1 and 3 are odd.
  const rows = [3, 1, 2].map(n => set(collection, { n, at: new Date(n), kind: n === 2 ? 'even' : 'odd' }, `${n}`))
  await documents.commit(rows)
  // Joins the ids found to one word: '32' means first document 3, then document 2.
  const ids = async (query: object) => (await documents.query({ collection, ...query })).map(({ id }) => id).join('')
  expect(await ids({ orderBy: { field: 'n' } })).toBe('123')
  expect(await ids({ orderBy: { field: 'at', descending: true }, limit: 2 })).toBe('32')
  expect(await ids({ where: [['kind', '==', 'odd']], orderBy: { field: 'n' } })).toBe('13')
  expect(await ids({ where: [['n', 'in', [2, 3, 4]]], orderBy: { field: 'n' } })).toBe('23')
  // Both ends belong to the range, and dates are compared as dates: 1 and 2 remain, 3 is too late.
  expect(
    await ids({
      where: [
        ['at', '>=', new Date(1)],
        ['at', '<=', new Date(2)],
      ],
      orderBy: { field: 'n' },
    }),
  ).toBe('12')
  // A field that no document has, here `gone`, is left out of the answer and is no error.
  const some = await documents.query({ collection, orderBy: { field: 'n' }, limit: 2, fields: ['at', 'gone'] })
  expect(some.map(({ data }) => data)).toEqual([{ at: new Date(1) }, { at: new Date(2) }])
  // The field's name would become part of the SQL text, so one with a quote must not get that far.
  // The others ask for too much: 1001 documents, 11 conditions, 31 values to choose from.
  const unfit: Partial<Query>[] = [
    { orderBy: { field: "n' or 'a'='a" } },
    { limit: 1001 },
    { where: Array(11).fill(['n', '==', 1]) },
    { where: [['n', 'in', Array(31).fill(1)]] },
  ]
  for (const query of unfit) await expect(ids(query)).rejects.toMatchObject({ code: 'invalid' })
})

test('large documents come in pages, in order and whole', async () => {
  const { documents } = devices.Ann
  const collection = 'simulatorStats/Ann/large'
  // As JSON one such list takes about 119,000 bytes, so the 25 sessions come to nearly 3 million,
  // more than one page holds.
  const hands = Array.from({ length: 10_000 }, (_, n) => `hand ${n}`)
  // As 7 and 25 share no divisor, n takes each value from 0 to 24 once, but out of order. Every
  // fifth session is even: those with n = 0, 10, 20, 5 and 15.
  const sessions = Array.from({ length: 25 }, (_, n) => ({ n: (n * 7) % 25, hands, kind: n % 5 ? 'odd' : 'even' }))
  for (const session of sessions) await documents.commit([set(collection, session)])
  const query: Query = { collection, orderBy: { field: 'n', descending: true } }
  const found = await documents.query(query)
  expect(found.map(({ data }) => data['n'])).toEqual(sessions.map((_, n) => 24 - n))
  expect(found.every(({ data }) => (data['hands'] as string[]).length === hands.length)).toBe(true)

  // Asks for the first page only, past the client that puts pages together. `more` is empty when
  // everything fitted, as it does for the numbers alone but not for the lists.
  const pageOf = (field: string) =>
    devices.Ann.backend.post<{ more: string[] }>('documents/read', { collection, fields: [field] })
  expect((await pageOf('n')).more).toEqual([])
  expect((await pageOf('hands')).more).not.toEqual([])
  // Filter, order and limit must hold across pages too: of the even sessions the two highest are
  // 20 and 15.
  const even = await documents.query({ ...query, where: [['kind', '==', 'even']], limit: 2, fields: ['n', 'hands'] })
  expect(even.map(({ data }) => data)).toEqual([20, 15].map(n => ({ n, hands })))
  const [{ id }] = found
  // The first one found has n = 24, which becomes 25. A merge replaces a list as a whole, and
  // `kind`, which it doesn't name, stays.
  await documents.commit([{ kind: 'merge', collection, id, data: { hands: [], n: increment(1) } }])
  expect(await documents.get(collection, id)).toEqual({ n: 25, hands: [], kind: found[0].data['kind'] })
  const huge = set(collection, { text: 'x'.repeat(1_000_000) })
  await expect(documents.commit([huge])).rejects.toMatchObject({ code: 'too-much' })

  const ids = ['a', 'b', 'c', 'd', 'e']
  for (const id of ids) await documents.commit([set(collection, { text: 'x'.repeat(900_000) }, id)])
  // Each merge carries a single number, but the five documents behind them hold 4.5 million
  // characters, which is too much for one commit. Deleting the same five must still work, or
  // nobody could get rid of them.
  const all = (kind: 'merge' | 'delete') => ids.map((id): Write => ({ kind, collection, id, data: { n: 1 } }))
  await expect(documents.commit(all('merge'))).rejects.toMatchObject({ code: 'too-much' })
  await documents.commit(all('delete'))
  // With no fields asked for, the documents come without content, which is enough to count them.
  // Only the 25 sessions are left.
  expect(await documents.query({ collection, fields: [] })).toHaveLength(sessions.length)
})

test('fifty writers at once lose no count', async () => {
  const { documents } = devices.Ann
  const add: Write = { kind: 'merge', collection: 'simulatorStats/Ann/counts', id: 'a', data: { n: increment(1) } }
  // Each commit reads the number and writes it back with one added. If two could read the same
  // value unnoticed, the sum would stay below 50. The first also has to create the document.
  await Promise.all(Array.from({ length: 50 }, () => documents.commit([add])))
  expect(await documents.get('simulatorStats/Ann/counts', 'a')).toEqual({ n: 50 })
})

/** Reads a board from another place than all other devices. */
const readElsewhere = () =>
  fetch(`${server.address}/api/documents/read`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-forwarded-for': '192.0.2.1' },
    body: '{ "collection": "oddsMonthlyHiScore" }',
  })

test('a client with hundreds of commits at once keeps nobody else waiting, and is told to come later', async () => {
  const collection = 'simulatorStats/Ann/flood'
  const answers: string[] = []
  // Starts 300 commits without waiting in between. Each catches its own refusal and notes the
  // code, so that `flood` as a whole can't reject.
  const flood = Array.from({ length: 300 }, async (_, n) => {
    const commit = devices.Ann.documents.commit([set(collection, {}, `${n}`)])
    answers.push(await commit.then(() => 'stored').catch(error => error.code))
  })
  // As soon as the first has its answer, somebody from elsewhere asks. He must be served while
  // some of the 300 still wait, whatever speed the machine has.
  await Promise.race(flood)
  await readElsewhere()
  expect(answers.length).toBeLessThan(300)
  await Promise.all(flood)
  expect(answers).toContain('too-many')
  const stored = answers.filter(answer => answer === 'stored')
  expect(stored.length).toBeGreaterThan(0)
  // What was reported as stored must be there. It is a lower bound: the test doesn't demand that a
  // commit answered otherwise left nothing.
  expect((await devices.Ann.documents.query({ collection })).length).toBeGreaterThanOrEqual(stored.length)
})

test('a device that watches whatever it can think of keeps nobody else waiting', async () => {
  const orders = ['totalScore', 'userName'].flatMap(field => [true, false].map(descending => ({ field, descending })))
  // Two fields in two directions give four orders, and the limit grows from 1 to 160. So no two
  // queries are alike and none can be served with another's answer.
  const queries = Array.from({ length: 160 }, (_, n): Query => {
    return { collection: 'oddsMonthlyHiScore', orderBy: orders[n % 4], limit: n + 1 }
  })
  let answers = 0
  const stops = queries.map(query => devices.Bob.documents.watch(query, () => answers++))
  // Waits until the server has begun to answer the watches. Before that, the read could come first
  // without any competition.
  while (answers === 0) await new Promise(resolve => setTimeout(resolve, 1))
  await readElsewhere()
  expect(answers).toBeLessThan(160)
  // Without this the watches would go on and burden the tests that follow.
  stops.forEach(stop => stop())
})

test('a commit is whole, of at most 500 writes and 100,000 fields, and done once', async () => {
  const { documents, backend } = devices.Ann
  const collection = 'simulatorStats/Ann/batch'
  const fields = (count: number) => Array.from({ length: count }, (_, n) => [`hand ${n}`, 0.5])
  const many = (count: number) => Array.from({ length: count }, (_, n) => set(collection, { n }, `${n}`))
  await expect(documents.commit(many(501))).rejects.toMatchObject({ code: 'invalid' })
  // Ten writes that would be fine and one that is not: the query after it shows that none of the
  // ten was kept.
  await expect(documents.commit([...many(10), set('feedback', {})])).rejects.toMatchObject(forbidden)
  expect(await documents.query({ collection })).toEqual([])
  const add: Write = { kind: 'merge', collection: 'simulatorStats/Ann/counts', id: 'b', data: { n: increment(1) } }
  // The same write twice in one commit counts twice. The refused commit adds nothing and the last
  // one adds one, which makes 3.
  await documents.commit([add, add])
  await expect(documents.commit([add, set('feedback', {})])).rejects.toMatchObject(forbidden)
  await documents.commit([add])
  expect(await documents.get(add.collection, 'b')).toEqual({ n: 3 })
  await documents.commit(many(500))
  expect(await documents.query({ collection })).toHaveLength(500)
  // 270 documents of 169 fields are 45,630 fields, a large commit that must pass. Below, 100,000
  // entries and the map around them are 100,001.
  const ranges = Array.from({ length: 270 }, (_, n) => set(collection, Object.fromEntries(fields(169)), `range ${n}`))
  await documents.commit(ranges)
  const endless = set(collection, { map: Object.fromEntries(fields(100_000)) })
  await expect(documents.commit([endless])).rejects.toMatchObject({ code: 'too-much' })
  // Each step wraps the object once more, which ends in 25 levels around an empty one.
  const deep = Array.from({ length: 25 }).reduce<Fields>(inner => ({ inner }), {})
  await expect(documents.commit([set(collection, deep)])).rejects.toMatchObject({ code: 'invalid' })

  // The id is given by hand, so both posts are one commit sent twice, as after a lost answer. The
  // score has no id of its own: equal answers show that the second got the ids drawn for the
  // first.
  const commit = { id: 'twice', writes: [set('scores', { userName: 'Ann', game: 'twice' })] }
  const answers = await Promise.all([1, 2].map(() => backend.post('documents/commit', commit)))
  expect(answers[0]).toEqual(answers[1])
  // Knowing the id of Ann's commit doesn't get Bob the answer to it.
  await expect(devices.Bob.backend.post('documents/commit', commit)).rejects.toMatchObject(forbidden)
  const where = [['game', '==', 'twice']] as const
  expect(await documents.query({ collection: 'scores', where })).toHaveLength(1)
})

test('a guest may write a little', async () => {
  const { documents } = devices.guest
  // The text alone has 32,000 characters, and the JSON around it takes the commit over the limit.
  // The second attempt is tiny, but has one write more than the ten allowed.
  const much = [set('logInfo', { message: 'x'.repeat(32_000) })]
  await expect(documents.commit(much)).rejects.toMatchObject({ code: 'too-much' })
  const many = Array.from({ length: 11 }, () => set('logInfo', {}))
  await expect(documents.commit(many)).rejects.toMatchObject({ code: 'too-much' })
})

test('a transaction runs again when somebody was quicker', async () => {
  const { documents } = devices.Ann
  const collection = 'simulatorStats/Ann/transactions'
  const seen: unknown[] = []
  await documents.transaction(async get => {
    const before = await get<{ n: number }>(collection, 'a')
    seen.push(before)
    // In its first two runs the transaction is overtaken by a write of its own device from
    // outside. It sees null, then 1, then 2, and only the third run can store 2 + 10 = 12.
    if (seen.length < 3) await documents.commit([set(collection, { n: seen.length }, 'a')])
    return [set(collection, { n: (before?.n ?? 0) + 10 }, 'a')]
  })
  expect(seen).toEqual([null, { n: 1 }, { n: 2 }])
  expect(await documents.get(collection, 'a')).toEqual({ n: 12 })
})

test('a place on a board takes a possible score, and little room', async () => {
  const enter = (data: Fields) =>
    devices.Ann.documents.commit([set('preflopMonthlyHiScore', { userName: 'Ann', ...data }, 'Ann')])
  // Wrong for different reasons: absent, of another type, not a finite number, beyond a million,
  // broken or negative.
  for (const totalScore of [undefined, true, '9', [9], { best: 9 }, NaN, 1e308, 1_000_001, 9.5, -1]) {
    await expect(enter({ totalScore })).rejects.toMatchObject({ code: 'invalid' })
  }
  // The score is valid here, so only the long note can be the reason. Elsewhere documents of
  // 900,000 characters are accepted.
  await expect(enter({ totalScore: 9, note: 'x'.repeat(1000) })).rejects.toMatchObject({ code: 'too-much' })
})

/** Collects what a watch delivers and waits for the next delivery. */
function deliveries() {
  const results: unknown[] = []
  // Does nothing at first, since a delivery may come before anybody waits for one.
  let wake: () => void = () => undefined
  return {
    next: (documents: Doc[]) => {
      results.push(documents.map(({ data }) => data['totalScore'] ?? data))
      wake()
    },
    async until(count: number) {
      // Looks at the count before it waits, so deliveries that came earlier are not missed. There
      // is one `wake` only: two callers waiting at once would leave the first asleep.
      while (results.length < count) await new Promise<void>(resolve => (wake = resolve))
      return results
    },
  }
}

test('a watched query delivers now, after every change, and not after its end', async () => {
  const board = { collection: 'besthandMonthlyHiScore', orderBy: { field: 'totalScore', descending: true }, limit: 1 }
  const { next, until } = deliveries()
  const stop = devices.guest.documents.watch(board, next)
  // The empty board has to be delivered before Ann writes. Otherwise the first delivery could
  // already contain her score.
  await until(1)
  const best = (name: 'Ann' | 'Bob', totalScore: number) =>
    devices[name].documents.commit([set(board.collection, { userName: name, totalScore }, name)])
  await best('Ann', 5)
  await until(2)
  // With 3 points Bob doesn't reach the top, and as the query shows only the best, nothing may be
  // delivered. Only his 7 changes the answer.
  await best('Bob', 3)
  await best('Bob', 7)
  expect(await until(3)).toEqual([[], [5], [7]])
  stop()
  await best('Ann', 9)

  // Resolves with the error the watch reports. These watches share `next`, so a delivery in spite
  // of the refusal would be counted too.
  const refusal = (query: Query) => new Promise(resolve => devices.Bob.documents.watch(query, next, resolve))
  expect(await refusal({ collection: 'logInfo' })).toMatchObject(forbidden)
  expect(await refusal({ ...board, limit: 1e300 })).toMatchObject({ code: 'invalid' })
  // Returns at once, as three are there already. The requests since `stop` gave a stray delivery
  // of Ann's 9 time to arrive.
  expect(await until(3)).toHaveLength(3)
})
