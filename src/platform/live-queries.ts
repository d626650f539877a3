import { BackendError, fromWire, toWire, type Backend } from './backend'
import { onConnected } from './network'
import type { Doc, Query } from './query'

interface Watcher {
  readonly query: Query
  readonly next: (documents: Doc[]) => void
  readonly error?: (error: Error) => void
}

/** The server's words on the socket, each about one watched query. An empty one only says that the line is alive. */
type Message =
  | { readonly watch?: undefined }
  | { readonly watch: number; readonly documents: Doc[] }
  | { readonly watch: number; readonly error: string; readonly message: string }

const FIRST_WAIT = 1000
const LONGEST_WAIT = 30_000
/** Refusals that don't last: the server is busy, or others on the same line watch too much. */
const FOR_NOW = ['too-many', 'too-long']
/** What takes longer to open is held up on its way. */
const LONGEST_OPENING = 10_000
/** The server says something every 20 s. */
const LONGEST_SILENCE = 30_000

/**
 * All watched queries on one socket, which is open while anything is watched. A lost connection is made again, and
 * then every query delivers afresh; the same when somebody else signs in.
 */
export class LiveQueries {
  private readonly watchers = new Map<number, Watcher>()
  private lastWatch = 0
  private socket?: WebSocket
  /** Something has come on this line. */
  private isHeard = false
  private wait = FIRST_WAIT
  private retry?: ReturnType<typeof setTimeout>
  private silence?: ReturnType<typeof setTimeout>

  constructor(private readonly backend: Backend) {
    backend.onSession(() => this.reconnect())
    // What was open before is dead, and nobody tells.
    onConnected(() => this.reconnect())
  }

  watch(query: Query, next: Watcher['next'], error?: Watcher['error']): () => void {
    const watch = ++this.lastWatch
    this.watchers.set(watch, { query, next, error })
    if (this.socket) this.ask(watch)
    else this.connect()
    return () => this.unwatch(watch)
  }

  /** Before the socket is open there is nobody to ask. Then everything is. */
  private ask(watch: number): void {
    const watcher = this.watchers.get(watch)
    if (watcher && this.socket?.readyState === WebSocket.OPEN) this.socket.send(toWire({ watch, query: watcher.query }))
  }

  private unwatch(watch: number): void {
    if (!this.watchers.delete(watch)) return
    if (this.watchers.size === 0) this.disconnect()
    else if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(toWire({ watch }))
  }

  private connect(): void {
    clearTimeout(this.retry)
    const address = new URL(`${this.backend.address}/api/live`, globalThis.location?.href)
    address.protocol = address.protocol.replace('http', 'ws')
    const socket = new WebSocket(address)
    this.socket = socket
    this.isHeard = false
    this.expectNews(LONGEST_OPENING)
    const token = this.backend.session?.token
    socket.onopen = () => {
      this.wait = FIRST_WAIT
      this.expectNews()
      socket.send(toWire({ token }))
      for (const watch of this.watchers.keys()) this.ask(watch)
    }
    socket.onmessage = ({ data }) => {
      this.isHeard = true
      this.expectNews()
      this.receive(fromWire(data) as Message, token)
    }
    socket.onclose = () => {
      if (this.socket === socket) this.giveUp()
    }
  }

  /** A line can die without a word. */
  private expectNews(patience = LONGEST_SILENCE): void {
    clearTimeout(this.silence)
    this.silence = setTimeout(() => this.giveUp(), patience)
  }

  private giveUp(): void {
    this.disconnect()
    if (!this.isHeard) this.readInstead()
    this.retry = setTimeout(() => this.connect(), this.wait)
    this.wait = Math.min(this.wait * 2, LONGEST_WAIT)
  }

  /** Some networks let no sockets through, but requests. There, every try brings what there is by now. */
  private readInstead(): void {
    for (const [watch, { query }] of this.watchers) {
      this.backend.post<{ documents: Doc[] }>('documents/read', query).then(
        // What has come on a line since is newer.
        ({ documents }) => !this.isHeard && this.watchers.get(watch)?.next(documents),
        () => undefined,
      )
    }
  }

  private disconnect(): void {
    clearTimeout(this.retry)
    clearTimeout(this.silence)
    const socket = this.socket
    this.socket = undefined
    // A browser complains about a socket that is closed before it is open.
    if (socket?.readyState === WebSocket.CONNECTING) socket.onopen = () => socket.close()
    else socket?.close()
  }

  private reconnect(): void {
    this.disconnect()
    if (this.watchers.size > 0) this.connect()
  }

  private receive(message: Message, token: string | undefined): void {
    const watcher = message.watch && this.watchers.get(message.watch)
    if (!watcher) return
    if ('documents' in message) return watcher.next(message.documents)
    if (message.error === 'session-ended') return this.backend.loseSession(token)
    if (FOR_NOW.includes(message.error)) return void setTimeout(() => this.ask(message.watch), LONGEST_WAIT)
    this.unwatch(message.watch)
    watcher.error?.(new BackendError(message.error, message.message))
  }
}
