import type { IncomingMessage } from 'node:http'
import { isIPv6 } from 'node:net'
import proxyAddress from '@fastify/proxy-addr'

/** In bytes. */
export const LARGEST_REQUEST = 4_000_000

/** Who sent a request, as far as limits are concerned. */
export type ClientOf = (request: IncomingMessage) => string

/** Tells the proxies in front by their addresses. */
export const proxiesAt = (proxy: string | undefined) =>
  proxyAddress.compile(proxy?.split(',').map(address => address.trim()) ?? [])

/** Only the proxy in front is believed when it reports for whom it asks. */
export function clientsBehind(proxy: string | undefined): ClientOf {
  const isProxy = proxiesAt(proxy)
  let told = proxy !== undefined
  return request => {
    if (!told && request.headers['x-forwarded-for']) {
      told = true
      const address = request.socket.remoteAddress ?? ''
      // A proxy that asks at localhost may come from two addresses.
      const name = proxiesAt('loopback')(address, 0) ? 'loopback' : address
      console.warn(`If ${address} is your proxy, set PROXY=${name}. Until then all players share the limits of one.`)
    }
    return networkOf(proxyAddress(request, isProxy))
  }
}

/** In bytes: how long a request's body is. Who doesn't say so is taken for the longest. */
export const lengthOf = ({ headers }: IncomingMessage): number =>
  Number(headers['content-length'] ?? (headers['transfer-encoding'] ? LARGEST_REQUEST : 0))

/** An IPv6 connection comes with a whole network of addresses, which count as one. */
export function networkOf(address: string): string {
  const [, version4] = /^::ffff:([\d.]+)$/i.exec(address) ?? []
  if (version4 || !isIPv6(address)) return version4 ?? address
  const [before, after] = address.split('::').map(part => part.split(':').filter(Boolean))
  const groups = after ? [...before, ...Array(8 - before.length - after.length).fill('0'), ...after] : before
  const network = groups.slice(0, 4).map(group => parseInt(group, 16).toString(16))
  return `${network.join(':')}::`
}
