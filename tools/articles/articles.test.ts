import { expect, test } from 'vitest'
import { environment } from '../../src/platform/environment'
import { readArticle } from './markdown'

const read = (...lines: string[]) =>
  readArticle(['---', 'title: Seats', 'description: All of them', '---', '', ...lines].join('\n'), {
    pages: ['odds', 'printable-range-charts'],
    screens: ['range-viewer'],
  }).body

test('cards, charts and buttons stand between the paragraphs, shares within them', () => {
  const body = read(
    'You open {raise cash_100_kvx OpenBTN} of your hands.',
    '::cards s13 d11 / (h11) | You hold a **king**.',
    '::chart cash_100_kvx 3BetBBvsBTN | Big blind',
    '::says cash_100_kvx 3BetBBvsBTN | raise AA KK, call K9s, fold 72o',
    '',
    '::try /range-viewer?hero=BTN | Look',
  )
  expect(body).toMatch(/<p>You open \d\d% of your hands.<\/p>/)
  expect(body).toMatch(/src="\.\.\/assets\/images\/cards\/s13\.png" alt="King of spades"/)
  expect(body).toMatch(/<\/span><span><img class="idle" [^>]*alt="Jack of hearts"/)
  expect(body).toContain('<figcaption>You hold a <strong>king</strong>.</figcaption>')
  expect(body.match(/<i[ >]/g)).toHaveLength(169)
  expect(body).toContain('<i class="raise">AA</i>')
  expect(body).toMatch(/<i class="call">/)
  expect(body).toContain('<a class="into-app" href="../range-viewer?hero=BTN" target="_top">Look</a>')
})

test('chances are counted against the ranges, on any street', () => {
  const chances = (...all: string[]) =>
    read(all.map(what => `{win ${what}}`).join(', '))
      .match(/\d+(?=%)/g)!
      .map(Number)
  const [aces, flush, behind, called] = chances(
    'cash_100_kvx OpenLJ s1 h1',
    'cash_100_kvx OpenBTN s1 s2 / s13 s9 s4 d2 h7',
    'cash_100_kvx CallBTNvsCO c1 d9 / h13 s9 c4',
    'cash_100_kvx CallBTNvsCO called c1 d9 / h13 s9 c4 d2',
  )
  expect([aces > 80, flush > 98, behind > 50, called < 40]).toEqual([true, true, true, true])
})

test('articles follow each other in one window, the printable charts have their own', () => {
  expect(read('[Odds](../odds/)')).toContain('<a href="../odds/">Odds</a>')
  expect(read('[Charts](../printable-range-charts/?table=cash_100)')).toContain('target="_blank"')
})

test('who writes to us finds the address that the app names', () => {
  const link = `<a href="mailto:${environment.supportEmail}?subject=Charts">${environment.supportEmail}</a>`
  expect(read('[{support}](mailto:{support}?subject=Charts)')).toContain(link)
})

test.each([
  ['::cards s14', /no card/],
  ['::cards s1 h1 / s1', /lies twice/],
  ['::chart cash_100_kvx OpenBB', /no decision/i],
  ['::chart cash_100_gto OpenCO', /several answers/],
  ['::chart cash OpenCO', /no range table/i],
  ['::video intro', /nothing is drawn/i],
  ['{fold cash_100_kvx OpenCO}', /no share/],
  ['{win cash_100_kvx OpenBB s1 h1}', /names no range/],
  ['{win cash_100_kvx OpenCO s1 h14}', /no card/],
  ['::says cash_100_kvx OpenLJ | raise AA, fold KK', /says fold for KK .* raise/],
  ['[Odds](../ods/)', /leads to no page/],
  ['[Odds](https://localhost/odds/)', /leads to no page/],
  ['::try /ranges | Look', /no screen/i],
])('what leads to nothing fails the build: %s', (line, problem) => {
  expect(() => read(line)).toThrow(problem)
})
