import { ElementRef, Injector, runInInjectionContext } from '@angular/core'
import { ModalController } from '@ionic/angular/modal-controller'
import { expect, test, vi } from 'vitest'
import { PrefloppracticePage } from './prefloppractice.page'

test('any key closes the view, but Tab leads to its controls and their keys are their own', async () => {
  const view = {} as HTMLElement
  const dismiss = vi.fn()
  const injector = Injector.create({
    providers: [
      { provide: ModalController, useValue: { getTop: async () => ({ dismiss }) } },
      { provide: ElementRef, useValue: new ElementRef(view) },
    ],
  })
  const page = runInInjectionContext(injector, () => new PrefloppracticePage())
  const press = async (key: string, target: unknown, repeat = false) => {
    dismiss.mockClear()
    page.handleKeyPress({ key, target, repeat } as KeyboardEvent)
    await Promise.resolve()
    return dismiss.mock.calls.length
  }
  expect([await press('a', view), await press('Tab', view), await press(' ', {})]).toEqual([1, 0, 0])
  expect(await press('a', view, true), 'the key of the answer, still held').toBe(0)
})
