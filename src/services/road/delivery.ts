import { BackendError, type Account } from '../../platform/backend'
import { collectionOf, type DocumentDatabase, type Get, type Write } from '../../platform/documents'
import { answerCommits } from './answer-commits'
import { paintCommits } from './paint-commits'
import { scoreCommits } from './score-commits'
import { sessionCommits } from './session-commits'
import { welcomeCommits } from './welcome-commits'
import type { Entries } from './entries'
import { isOlderThan, type Entry, type Kind } from './entry'

/** What one commit writes. It is asked again when another device was quicker. */
export type Commit = (get: Get) => Promise<readonly Write[]>

/** An entry that is too much for one commit is several. */
type CommitsOf<K extends Kind> = (data: Entry<K>['data'], player: Account, documents: DocumentDatabase) => Commit[]

const COMMITS: { readonly [K in Exclude<Kind, 'receipt'>]: CommitsOf<K> } = {
  session: sessionCommits,
  answers: answerCommits,
  score: scoreCommits,
  hands: paintCommits,
  welcome: welcomeCommits,
}

type Sent = keyof typeof COMMITS

/** What the server won't take at the next try either. */
const FOR_GOOD = ['forbidden', 'invalid', 'too-much']

/** In ms. The server tells a repeat by its id for twice as long. */
const SURELY_KNOWN = 12 * 3_600_000
/** In ms. Browsers write down what a page stores up to a minute later. */
const SURELY_STORED = 120_000
/** Every commit has room for them, and for its own. */
const MOST_RECEIPTS = 10

export interface Delivery {
  readonly entries: Entries
  readonly account: Account
  readonly documents: DocumentDatabase
  /** What is being sent, by its id. */
  readonly underWay: Map<string, Promise<boolean>>
  mayGo(entry: Entry): boolean
  refused(entry: Entry, error: BackendError): void
}

/** Sends what may go, each kind on its own. Answers whether nothing failed. */
export async function deliver(delivery: Delivery): Promise<boolean> {
  const kinds = Object.keys(COMMITS) as Sent[]
  return (await Promise.all(kinds.map(kind => sendKind(kind, delivery)))).every(Boolean)
}

/**
 * Oldest first. The first failure ends it, so what has failed before comes last and holds nothing up; but not with hands,
 * of which the last tap has to win.
 */
async function sendKind(kind: Sent, delivery: Delivery): Promise<boolean> {
  const { entries, account, underWay, mayGo } = delivery
  const lastTry = ({ triedAt = 0 }: Entry) => (kind === 'hands' ? 0 : triedAt)
  const waiting = entries
    .of(kind)
    .filter(({ uid }) => uid === account.uid)
    .sort((one, other) => lastTry(one) - lastTry(other) || one.at - other.at)
  for (const { id } of waiting) {
    // It may have grown since, or gone.
    const entry = entries.get(kind, id)
    if (!entry || !mayGo(entry)) continue
    const sending = send(entry, delivery).finally(() => underWay.delete(id))
    underWay.set(id, sending)
    if (!(await sending)) return false
  }
  return true
}

async function send<K extends Sent>(entry: Entry<K>, delivery: Delivery): Promise<boolean> {
  const { entries, account, documents, refused } = delivery
  const { id, uid, kind, data } = entry
  const mayBeThere = entry.triedAt !== undefined || isOlderThan(SURELY_KNOWN, entry)
  entries.keep({ ...entry, page: undefined, triedAt: Date.now() })
  const stored: string[] = []
  try {
    for (const commit of (COMMITS[kind] as CommitsOf<K>)(data, account, documents)) {
      const part = stored.length === 0 ? id : `${id}-${stored.length}`
      await store(commit, part, mayBeThere, delivery)
      stored.push(part)
    }
  } catch (error) {
    if (!(error instanceof BackendError) || !FOR_GOOD.includes(error.code)) {
      console.warn(`[Road] A ${kind} waits for another try:`, error)
      return false
    }
    refused(entry, error)
  }
  entries.remove(entry)
  for (const id of stored) entries.keep({ id, uid, kind: 'receipt', data: null, at: Date.now() })
  return true
}

/**
 * Each commit leaves a receipt, which tells a repeat at any time, and takes along those of what has arrived before. But
 * when a battery dies, its device finds again what it sent in the last minute, as if it hadn't. So receipts stay longer.
 */
async function store(commit: Commit, id: string, mayBeThere: boolean, delivery: Delivery): Promise<void> {
  const { entries, account, documents } = delivery
  const collection = collectionOf('simulatorStats', account.displayName, 'received')
  const settled = entries
    .of('receipt')
    .filter(receipt => receipt.uid === account.uid && isOlderThan(SURELY_STORED, receipt))
    .slice(0, MOST_RECEIPTS)
  let isThere = false
  await documents.transaction(async get => {
    isThere = mayBeThere && (await get(collection, id)) !== null
    if (isThere) return []
    return [
      ...(await commit(get)),
      { kind: 'set', collection, id, data: {} },
      ...settled.map(({ id }): Write => ({ kind: 'delete', collection, id })),
    ]
  }, id)
  if (!isThere) for (const receipt of settled) entries.remove(receipt)
}
