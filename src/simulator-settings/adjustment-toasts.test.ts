/*
 * Checks against a fake toast controller that queued adjustments show one at a time, and that
 * ending the queue keeps the rest from showing. A fake toast stays open until the test dismisses
 * it, so the second header can't turn up in `seen` before that.
 */
import type { ToastController } from '@ionic/angular/toast-controller'
import type { ToastOptions } from '@ionic/core'
import { expect, test } from 'vitest'
import { AdjustmentToasts } from './adjustment-toasts'

/** Toasts that take a moment to make, and stay until they are dismissed. */
function kit() {
  const seen: string[] = []
  // Each toast puts its own function here, so `kit` returns a closure that looks it up when
  // called; the bare variable would hand out the first no-op.
  let dismiss: () => void = () => undefined
  const create = async ({ header }: ToastOptions) => {
    await new Promise(process.nextTick)
    const dismissed = new Promise<object>(resolve => (dismiss = () => resolve({})))
    return {
      present: async () => seen.push(header!),
      onWillDismiss: () => dismissed,
      dismiss: async () => dismiss(),
      remove: () => undefined,
    }
  }
  const toasts = new AdjustmentToasts({ create } as unknown as ToastController)
  return { seen, toasts, dismiss: () => dismiss() }
}

const settle = () => new Promise(resolve => setTimeout(resolve, 5))
const adjustment = (header: string) => ({ header, message: '' })

test('corrections are told one after the other, and none when the screen has been left', async () => {
  const { seen, toasts, dismiss } = kit()
  toasts.queue(adjustment('stack'))
  toasts.queue(adjustment('range'))
  await settle()
  expect(seen).toEqual(['stack'])
  dismiss()
  await settle()
  expect(seen).toEqual(['stack', 'range'])
  dismiss()
  await settle()

  // 'mode' has already left the queue when `end` runs and 'seats' still waits, so both cases are
  // covered.
  toasts.queue(adjustment('mode'))
  toasts.queue(adjustment('seats'))
  toasts.end()
  await settle()
  expect(seen).toHaveLength(2)
})
