import { ElementRef, Injector, runInInjectionContext } from '@angular/core'
import { ModalController } from '@ionic/angular/modal-controller'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PrefloppracticePage } from './prefloppractice.page'
import type { RangeFeedback } from './present-range'
import { rangeSize } from './range-size'
import { RangeService } from './range.service'

const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined)

beforeEach(() => {
  const stored = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  })
  warn.mockClear()
})
afterEach(() => vi.unstubAllGlobals())

const view = {} as HTMLElement
const dismiss = vi.fn()

function open(feedback: RangeFeedback) {
  const injector = Injector.create({
    providers: [
      RangeService,
      { provide: ModalController, useValue: { getTop: async () => ({ dismiss }) } },
      { provide: ElementRef, useValue: new ElementRef(view) },
    ],
  })
  const page = runInInjectionContext(injector, () => Object.assign(new PrefloppracticePage(), feedback))
  page.ngOnInit()
  return { page, ranges: injector.get(RangeService) }
}

const BUTTON_FACES_3BET: RangeFeedback = {
  raiseScenario: '4BetBTNvsBB',
  callScenario: 'Call 3BetBTNvsBB',
  previousNodeRangeKey: 'OpenBTN',
  rangeCategoryProp: 'Facing a 3-bet',
  positionsProp: 'BTN vs BB',
}

test.each([
  ['Raise', 'Raise', 'Raised', true],
  ['Fold', 'Raise or Fold', 'Folded', false],
  ['Raised', 'Raise', 'Raised', false],
])('the answer %s where %s is right', (answer, correctAnswer, shown, right) => {
  const { page } = open({ ...BUTTON_FACES_3BET, answer, correctAnswer })
  expect([page.answer, page.answerWasCorrect]).toEqual([shown, right])
})

test('sizes and cells count what the earlier raise range holds', () => {
  const { page, ranges } = open(BUTTON_FACES_3BET)
  const table = ranges.selectedPreflopRange
  expect(ranges.calculatedHeightRange1).toBe(table['OpenBTN'])
  expect(table['OpenBTN']['72o']).toBe(0)
  expect(ranges.buttonStyles['72o']?.['--action-height']).toBe('0%')
  expect(page.raiseCount).toBe(rangeSize(table['4BetBTNvsBB']))
  expect(page.raiseCount).toBeGreaterThan(1)
})

test('nobody can raise an all-in', () => {
  const { page } = open({
    raiseScenario: 'WideRange',
    callScenario: 'WideRange',
    rangeCategoryProp: 'Facing an all-in 5-bet',
    positionsProp: 'BTN vs BB',
  })
  expect([page.raiseCount, page.callCount]).toEqual([0, 100.1])
})

test.each([
  [false, 1, 0],
  [true, 0, 1],
])('one range of the villain, a call: %s', (villainActionWasCall, raise, call) => {
  const { page, ranges } = open({ raiseScenario: 'WideRange', showVillainRangeOnly: true, villainActionWasCall })
  expect(page.villainRangeCount).toBe(100.1)
  expect([ranges.buttonStyles.AA?.['--raise-percentage'], ranges.buttonStyles.AA?.['--call-percentage']]) //
    .toEqual([raise, call])
})

test('a range that the table has not is told in the console, and the chart is empty', () => {
  const { page } = open({})
  expect([page.raiseCount, page.callCount]).toEqual([0, 0])
  expect(warn.mock.calls.flat()).toContain('[PrefloppracticePage] raise scenario key is undefined')
})

test('the switch starts as the opener wants until the player has chosen', () => {
  const { page } = open({ defaultShowOnlyOnMistakes: true })
  expect(page.showOnlyOnMistakes).toBe(true)
  page.toggleShowOnlyOnMistakes()
  expect(localStorage.getItem('showRangeOnlyOnMistakes')).toBe('no')
  expect(open({ defaultShowOnlyOnMistakes: true }).page.showOnlyOnMistakes).toBe(false)
})

test('any key closes the view, but Tab leads to its controls and their keys are their own', async () => {
  const { page } = open({})
  const press = async (key: string, target: unknown, repeat = false) => {
    dismiss.mockClear()
    page.handleKeyPress({ key, target, repeat } as KeyboardEvent)
    await Promise.resolve()
    return dismiss.mock.calls.length
  }
  expect([await press('a', view), await press('Tab', view), await press(' ', {})]).toEqual([1, 0, 0])
  expect(await press('a', view, true), 'the key of the answer, still held').toBe(0)
})
