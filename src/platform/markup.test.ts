import { expect, test } from 'vitest'
import { escapeText } from './markup'

test('a name can not bring markup into a message', () => {
  expect(escapeText(`<img src=x onerror="a('&')">`)).toBe('&lt;img src=x onerror=&quot;a(&#39;&amp;&#39;)&quot;&gt;')
})
