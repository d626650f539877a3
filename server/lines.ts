import { IncomingMessage, ServerResponse, type Server, type ServerOptions } from 'node:http'
import type { Socket } from 'node:net'
import { Places } from './allowance'
import { networkOf, proxiesAt } from './clients'

/** For each client. Each line takes a file handle and memory, also if nothing is ever said on it. */
const MOST_LINES = 1000
/** Who waits for his answers may be one ahead: he has read the last one before the server hears that it has left. */
const MOST_UNANSWERED = 2
const unanswered = new WeakMap<Socket, number>()

/**
 * Browsers and proxies ask again on a line when they have their answer, while thousands of requests fit into one packet:
 * nobody else would be heard until all of them are dealt with. So whoever sends them in heaps is cut off.
 */
class Request extends IncomingMessage {
  constructor(line: Socket) {
    super(line)
    const count = (unanswered.get(line) ?? 0) + 1
    unanswered.set(line, count)
    if (count <= MOST_UNANSWERED) return
    ignoreRest(line)
    line.destroy()
  }
}

class Answer<To extends IncomingMessage> extends ServerResponse<To> {
  constructor(...to: ConstructorParameters<typeof ServerResponse<To>>) {
    super(...to)
    const { socket } = to[0]
    this.once('close', () => unanswered.set(socket, unanswered.get(socket)! - 1))
  }
}

/** Node reads a packet to its end, also when the line is closed. After 2, which means an upgrade, it leaves the rest. */
function ignoreRest(line: Socket & { parser?: object }): void {
  Object.assign(line.parser ?? {}, { onIncoming: () => 2 })
}

/** For the options of Node's server. Some requests it answers by itself, so they are counted before it has a look. */
export const LINES: ServerOptions = { IncomingMessage: Request, ServerResponse: Answer }

/** The lines of a proxy are those of everybody. */
export function limitLines(server: Server, proxy: string | undefined, most = MOST_LINES): void {
  const isProxy = proxiesAt(proxy)
  const places = new Places(most)
  server.on('connection', line => {
    const address = line.remoteAddress ?? ''
    if (isProxy(address, 0)) return
    try {
      line.once('close', places.take(networkOf(address)))
    } catch {
      line.destroy()
    }
  })
}
