import { ElementRef, Injector, runInInjectionContext } from '@angular/core'
import { expect, test, vi } from 'vitest'
import { PrefloppracticePage } from './prefloppractice.page'

test('any key closes the view, but Tab leads to its controls and their keys are their own', () => {
  const view = {} as HTMLElement
  const injector = Injector.create({ providers: [{ provide: ElementRef, useValue: new ElementRef(view) }] })
  const page = runInInjectionContext(injector, () => new PrefloppracticePage())
  const closed = vi.spyOn(page.closed, 'emit').mockReturnValue()
  const press = (key: string, target: unknown, repeat = false) => {
    closed.mockClear()
    page.handleKeyPress({ key, target, repeat, preventDefault: () => undefined } as unknown as KeyboardEvent)
    return closed.mock.calls.length
  }
  expect([press('a', view), press('Tab', view), press(' ', {})]).toEqual([1, 0, 0])
  expect(press('a', view, true), 'the key of the answer, still held').toBe(0)
})
