import { expect, test } from 'vitest'
import { networkOf } from './clients'

test.each([
  ['192.0.2.7', '192.0.2.7'],
  ['::ffff:192.0.2.7', '192.0.2.7'],
  ['::1', '0:0:0:0::'],
  ['2001:db8::7', '2001:db8:0:0::'],
  ['2001:0DB8:0:1:2:3:4:5', '2001:db8:0:1::'],
  ['2001:db8:0:1::', '2001:db8:0:1::'],
  ['2001:db8:0:2::7', '2001:db8:0:2::'],
  ['fe80::1%eth0', 'fe80:0:0:0::'],
])('%s counts as %s', (address, client) => expect(networkOf(address)).toBe(client))
