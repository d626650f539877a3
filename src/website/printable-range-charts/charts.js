// Draws every decision of a six-handed table. The page links to tables with one answer for each hand: a cell has one
// colour.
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

const tableOf = ({ search }) => new URLSearchParams(search).get('table')
const links = [...document.querySelectorAll('nav a')]
const link = links.find(link => tableOf(link) === tableOf(location)) ?? links[0]
const table = await (await fetch(`../assets/preflopRanges/${tableOf(link)}.json`)).json()

document.querySelector('h1').textContent = `Preflop ranges: ${link.textContent}`
link.setAttribute('aria-current', 'page')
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
