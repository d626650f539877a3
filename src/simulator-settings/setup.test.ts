/*
 * Runs SimulatorSetup through whole sequences of choices and checks the settings, the summary
 * lines, what lands in localStorage and what the player is told. Each test opens the setup through
 * open(), which collects header and message of every correction in told. Opening again within a
 * test stands for a later visit, because storage is kept between the two while told starts empty.
 * The tests expect storage to hold nothing at their start but what they put there themselves.
 */
import { expect, test } from 'vitest'
import { SimulatorSetup } from './setup'

let told: string[][]

/** The settings screen opened on this device, perhaps by a player with collections of his own. */
function open(names?: readonly string[]): SimulatorSetup {
  // Emptied on every opening, so a check of told covers only what happened since the last one.
  told = []
  // Without names the function returns undefined, which means not yet known; an empty array means
  // that the player has no collections.
  const setup = new SimulatorSetup(
    ({ header, message }) => told.push([header, message]),
    () => names,
  )
  setup.loadSimulatorSettings()
  return setup
}

test('a new device practises whole hands of a six-handed cash game', () => {
  const setup = open()
  expect(setup.summaryLine).toBe('Full Hand · 6-max · Cash - 100 bb KVX')
  expect(setup.summaryFiltersLine).toBe('')
  const stored = ['preflopRange', 'numberOfPlayers', 'simulatorMode', 'endOnFlop', 'rng'].map(key =>
    localStorage.getItem(key),
  )
  expect(stored).toEqual(['Cash - 100 bb KVX', '6', 'practice', 'false', 'Off'])
  expect(told).toEqual([])
})

test('what was chosen is there again, and unreadable values are not', () => {
  const setup = open()
  setup.choose({ gameType: 'mtt', preflopGameplan: 'GTO' })
  setup.setTrainingMode('preflop')
  setup.choose({ stackSize: 20, pokerSpeed: 7 })
  setup.setTableSize(9)
  expect(open().summaryLine).toBe('Preflop · 9-max · MTT - 20 bb GTO')
  // Seven is no table size on offer and 9 no speed, so both fall back to their defaults, 6 and 2,
  // while the valid stack of 20 stays.
  localStorage.setItem('numberOfPlayers', '7')
  localStorage.setItem('pokerSpeed', '9')
  expect(open().chosen()).toMatchObject({ tableSize: 6, pokerSpeed: 2, stackSize: 20 })
})

// Three corrections in turn: Pro does not exist for tournaments, 20 bb does not exist for full
// hands, and 40 bb does not exist for cash. Each is told once, in the order in which it happened.
test('a choice that no longer fits is corrected, and the player is told', () => {
  const setup = open()
  setup.choose({ preflopGameplan: 'Pro' })
  setup.choose({ gameType: 'mtt' })
  expect(setup.range).toBe('MTT - 100 bb KVX')
  setup.setTrainingMode('preflop')
  setup.choose({ stackSize: 20 })
  setup.setTrainingMode('full-hand')
  expect(setup.range).toBe('MTT - 100 bb KVX')
  setup.setTrainingMode('preflop')
  setup.choose({ stackSize: 40 })
  setup.choose({ gameType: 'cash' })
  expect(told).toEqual([
    ['Preflop Strategy Changed', "Pro gameplan is only available for Cash games. We've switched you to KVX strategy."],
    ['Stack Size Changed to 100 bb', 'Full-hand training only supports 100 bb stacks.'],
    ['Stack Size Changed to 100 bb', '40 bb stacks are not available for Cash games.'],
  ])
})

test('filters end play mode, and clearing them does not bring it back', () => {
  const setup = open()
  setup.setMode('play')
  expect(localStorage.getItem('simulatorMode')).toBe('play')
  setup.toggleYourPosition('BTN')
  expect(setup).toMatchObject({ allowPlayMode: false, summaryFiltersLine: 'BTN vs Any' })
  expect(setup.chosen().mode).toBe('practice')
  expect(told.map(([title]) => title)).toEqual(['Mode Changed to Practice'])
  // With a filter set, play mode is refused. Clearing the filters only allows it again, and the
  // player has to choose it himself.
  setup.setMode('play')
  expect(setup.chosen().mode).toBe('practice')
  setup.resetPreflopFilters()
  expect([setup.chosen().mode, setup.allowPlayMode]).toEqual(['practice', true])
})

test('seats and categories offer only what can be dealt together', () => {
  const setup = open()
  setup.setTrainingMode('preflop')
  setup.setAction('Opponent raised')
  // LJ is missing because it acts first at six seats, so nobody can have raised before it. For the
  // same reason BTN is offered only the seats ahead of it.
  expect(setup.playerPositionOptions).toEqual(['HJ', 'CO', 'BTN', 'SB', 'BB'])
  setup.toggleYourPosition('BTN')
  expect(setup.opponentPositionOptions).toEqual(['LJ', 'HJ', 'CO'])
  setup.toggleOpponentPosition('CO')
  expect(setup.summaryFiltersLine).toBe('BTN vs CO · vs Raise')
  setup.setAction('Unopened pot')
  // An unopened pot has no opponent, so the CO chosen before no longer appears in the summary.
  expect(setup).toMatchObject({ showOpponentPosition: false, summaryFiltersLine: 'BTN vs Any · RFI' })
  setup.resetPreflopFilters()
  setup.toggleYourPosition('BTN')
  setup.toggleYourPosition('BB')
  // A category must fit all the chosen seats. BB cannot open the pot, which rules out the unopened
  // pot and, with it, facing a 3-bet or 5-bet.
  expect(setup.actionOptions).toEqual(['Any', 'Opponent raised', 'Opponent 4-bet'])
  setup.clearYourPositions()
  setup.toggleYourPosition('LJ')
  // The opposite case: LJ always acts first, so it can open and be re-raised but never face a
  // first raise.
  expect(setup.actionOptions).toEqual(['Any', 'Unopened pot', 'Opponent 3-bet', 'Opponent 5-bet'])
})

test('hands from the flop on know fewer spots', () => {
  const setup = open()
  setup.setTrainingMode('flop')
  expect(localStorage.getItem('endOnFlop')).toBe('true')
  expect(setup.playerPositionOptions).toEqual(['LJ', 'HJ', 'CO', 'BTN', 'SB', 'BB'])
  expect(setup.opponentPositionOptions).toEqual(['LJ', 'CO', 'BTN', 'SB', 'BB'])
  expect(setup.actionOptions).not.toContain('Opponent 5-bet')
  setup.toggleYourPosition('HJ')
  // Choosing HJ narrows both lists at once: SB is its only opponent on the flop, and a 3-bet the
  // only kind of spot.
  expect(setup.opponentPositionOptions).toEqual(['SB'])
  expect(setup.actionOptions).toEqual(['Any', 'Opponent 3-bet'])
})

test('each kind of focus area keeps its filters', () => {
  const setup = open()
  setup.setTableSize(9)
  setup.setTrainingMode('preflop')
  setup.toggleYourPosition('EP1')
  setup.setTrainingMode('flop')
  // EP1 has no place on the flop, so the filter is dropped there with a message, but the preflop
  // filters are remembered and return with that mode.
  expect(setup.summaryFiltersLine).toBe('')
  expect(told.map(([title]) => title)).toEqual(['Preflop Filters Updated'])
  setup.setTrainingMode('preflop')
  expect(setup.chosen().filters.yourPositions).toEqual(['EP1'])
  setup.setTableSize(8)
  expect(setup.chosen().filters.yourPositions).toEqual([])
  // The second message comes from the smaller table; going back to preflop told nothing.
  expect(told[1]).toEqual(['Positions Updated', "EP1 removed - this position doesn't exist in 8-max."])
})

test("an opponent's seat that a smaller table lacks takes no seat of the player's with it", () => {
  const setup = open()
  setup.setTrainingMode('preflop')
  setup.setTableSize(9)
  setup.setAction('Opponent raised')
  setup.toggleYourPosition('BB')
  setup.toggleOpponentPosition('EP2')
  setup.toggleOpponentPosition('CO')
  setup.setTableSize(6)
  // EP2 does not exist at six seats and goes alone. CO stays as opponent, and BB keeps its place
  // as the player's seat.
  expect(setup.chosen().filters).toMatchObject({ yourPositions: ['BB'], opponentPositions: ['CO'] })
})

test('a spot that only short stacks lack on the flop is kept, and nothing is told of it', () => {
  const setup = open()
  setup.setTrainingMode('preflop')
  setup.choose({ gameType: 'mtt' })
  setup.choose({ stackSize: 10 })
  setup.toggleYourPosition('HJ')
  // Full stacks are forced on the flop, so HJ has to be judged by 100 bb and not by the 10 bb just
  // left. Only the change of stack is told.
  setup.setTrainingMode('flop')
  expect(setup.chosen().filters.yourPositions).toEqual(['HJ'])
  expect(told.map(([title]) => title)).toEqual(['Stack Size Changed to 100 bb'])
})

test('hands are judged at a table of six, after the flop and by certain ranges', () => {
  const setup = open()
  setup.setTrainingMode('flop')
  setup.setTableSize(9)
  setup.choose({ simulatorMode: 'assess-strength' })
  // Judging strength changes table, training mode and ranges in one step, and a single message
  // names all three.
  expect(setup.summaryLine).toBe('Postflop · 6-max · Cash - 100 bb Pro')
  expect(told[0]).toEqual([
    'Settings Changed',
    expect.stringMatching(/from 9-max to 6-max, .* from flop to postflop, .* KVX to .* Pro\.$/),
  ])
  setup.choose({ gameType: 'mtt' })
  expect(setup.range).toBe('MTT - 100 bb KVX')
  setup.choose({ gameType: 'cash' })
  // Of the two changes of game only one is told, although the ranges differ after each.
  expect([setup.range, told.map(([title]) => title)]).toEqual([
    'Cash - 100 bb Pro',
    ['Settings Changed', 'Preflop Strategy Changed'],
  ])
  // GTO is not among the ranges for judging hands. The player's choice wins, and the trainer mode
  // gives way.
  setup.choose({ preflopGameplan: 'GTO' })
  expect([setup.chosen().simulatorMode, told.at(-1)![0]]).toEqual(['simulated-play', 'Trainer Mode Changed'])
})

test.each([
  ['BTN', 'CO', 6],
  ['EP2', 'BTN', 9],
  ['LJ', undefined, 6],
])('a spot of %s and %s is practised by playing it, at a table that has the seats', (hero, villain, players) => {
  // Stored settings that clash with the spot: judging instead of playing, postflop, and eight
  // seats. All three must be replaced, the table by six seats, or by nine when EP2 takes part.
  localStorage.setItem('simulatorSimulatorMode', 'assess-strength')
  localStorage.setItem('simulatorTrainingMode', 'postflop')
  localStorage.setItem('numberOfPlayers', '8')
  open().prepareSpot([hero, villain])
  const stored = ['simulatorSimulatorMode', 'simulatorTrainingMode', 'numberOfPlayers'].map(key =>
    localStorage.getItem(key),
  )
  expect(stored).toEqual(['simulated-play', 'preflop', String(players)])
})

test('the collection chosen last is played again, and another one in its place when it is gone', () => {
  const names = ['Mine', 'Other']
  const setup = open(names)
  setup.choose({ preflopGameplan: 'Custom' })
  expect([setup.range, setup.showRngSetting]).toEqual(['Mine', true])
  setup.choose({ customRange: 'Other' })
  setup.choose({ preflopGameplan: 'GTO' })
  // Custom comes back with "Other", the collection played last, and not with "Mine", the first in
  // the list.
  setup.choose({ preflopGameplan: 'Custom', gameType: 'mtt' })
  expect(['preflopRange', 'simulatorLastCustomRange'].map(key => localStorage.getItem(key))).toEqual(['Other', 'Other'])
  // Before the names are known, the stored one stands.
  expect(open().range).toBe('Other')
  expect(open(['Third']).range).toBe('Third')
  // With no collection left, a built-in range takes over, and none of these replacements is told.
  expect(open([]).range).toBe('Cash - 100 bb KVX')
  expect(told).toEqual([])
})

test('own ranges have the spots of the chosen stack', () => {
  const setup = open(['Mine'])
  setup.choose({ preflopGameplan: 'Custom', gameType: 'mtt' })
  setup.setTrainingMode('preflop')
  setup.choose({ stackSize: 10 })
  // At 10 bb the list ends with a raise, so own ranges offer no re-raised spots there either.
  expect(setup.categories).toEqual(['Any', 'Unopened pot', 'Opponent raised'])
})

test('range types of older versions play the nearest that there is', () => {
  localStorage.setItem('simulatorPreflopGameplan', 'strong')
  expect(open().range).toBe('Cash - 100 bb Pro')
  localStorage.setItem('simulatorPreflopGameplan', 'exploit')
  expect(open().range).toBe('Cash - 100 bb Simple')
  // Changing another setting must not write over the old range type; the 'exploit' read further
  // down proves it.
  open().choose({ pokerSpeed: 3 })
  localStorage.setItem('simulatorGameType', 'mtt')
  // 'exploit' means Simple in cash games, which tournaments lack, so KVX is played.
  expect(open().range).toBe('MTT - 100 bb KVX')
  expect(localStorage.getItem('simulatorPreflopGameplan')).toBe('exploit')
  expect(told).toEqual([])
  open().choose({ preflopGameplan: 'GTO' })
  // Only an explicit choice of a gameplan replaces the old value, and it is stored in lower case.
  expect(localStorage.getItem('simulatorPreflopGameplan')).toBe('gto')
})
