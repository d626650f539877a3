// Draws every decision of a six-handed table. Both tables have one answer for each hand, so a cell has one colour.
const TABLES = { cash_100: 'Cash - 100 bb Simple', mtt_100: 'MTT - 100 bb KVX' }
const RANKS = [...'AKQJT98765432']
const SEATS = ['LJ', 'HJ', 'CO', 'BTN', 'SB', 'BB']

const openers = SEATS.slice(0, -1).map(hero => [hero])
const pairs = SEATS.flatMap((first, place) => SEATS.slice(place + 1).map(later => [first, later]))
const swapped = pairs.map(([first, later]) => [later, first])

const SECTIONS = [
  { title: 'Unopened pot', spots: openers, raise: hero => `Open${hero}`, call: hero => `Limp${hero}` },
  { title: 'Facing a raise', spots: swapped, raise: (a, b) => `3Bet${a}vs${b}`, call: (a, b) => `Call${a}vs${b}` },
  { title: 'Facing a 3-bet', spots: pairs, raise: (a, b) => `4Bet${a}vs${b}`, call: (a, b) => `Call 3Bet${a}vs${b}` },
  { title: 'Facing a 4-bet', spots: swapped, raise: (a, b) => `5Bet${a}vs${b}`, call: (a, b) => `Call 4Bet${a}vs${b}` },
  { title: 'Facing an all-in 5-bet', spots: pairs, raise: () => 'EmptyRange', call: (a, b) => `Call 5Bet${a}vs${b}` },
]

function element(name, className, ...content) {
  const made = document.createElement(name)
  made.className = className
  made.append(...content)
  return made
}

function chart(title, raise, call) {
  const cells = RANKS.flatMap((high, row) =>
    RANKS.map((low, column) => {
      const hand = row === column ? high + low : column > row ? `${high}${low}s` : `${low}${high}o`
      return element('i', raise[hand] ? 'raise' : call[hand] ? 'call' : '', hand)
    }),
  )
  return element('figure', '', element('figcaption', '', title), element('div', 'chart', ...cells))
}

const asked = new URLSearchParams(location.search).get('table')
const name = Object.hasOwn(TABLES, asked) ? asked : 'cash_100'
const table = await (await fetch(`../assets/preflopRanges/${name}.json`)).json()

document.querySelector('h1').textContent = `Preflop ranges: ${TABLES[name]}`
document.querySelector(`a[href="?table=${name}"]`).ariaCurrent = 'page'
document.querySelector('#print').onclick = () => print()
document
  .querySelector('main')
  .append(
    ...SECTIONS.map(({ title, spots, raise, call }) =>
      element(
        'section',
        '',
        element('h2', '', title),
        ...spots.map(seats => chart(seats.join(' vs '), table[raise(...seats)], table[call(...seats)])),
      ),
    ),
  )
