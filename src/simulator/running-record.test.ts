import { expect, test } from 'vitest'
import type { Entry } from '../services/road/entry'
import type { SimulatorSessionStats } from '../services/simulator-session'
import { RunningRecord } from './running-record'

const ann = { uid: '1', email: 'ann@example.org', displayName: 'Ann' }

test('a session grows with each answer, and begins anew after what another page has sent', () => {
  /** The range of answers in each record. */
  const onDevice = new Map<string, unknown>()
  const sent: unknown[] = []
  let answers = 0
  const record = new RunningRecord(
    {
      isOpen: ({ id }) => onDevice.has(id),
      gather(kind, { uid }, data, before) {
        const entry = { id: before?.id ?? `${answers}`, uid, kind, data, at: 0 }
        onDevice.set(entry.id, data)
        return entry
      },
      async close({ id, data }: Entry) {
        onDevice.delete(id)
        sent.push(data)
      },
    },
    before => [before.answers, answers] as unknown as SimulatorSessionStats,
  )
  const answer = () => record.keep(ann, { at: 0, hands: ++answers, answers })
  answer()
  answer()
  expect([...onDevice.values()]).toEqual([[0, 2]])
  onDevice.clear()
  answer()
  record.close()
  record.close()
  record.keep(ann, { at: 0, hands: answers, answers })
  answer()
  expect([...sent, ...onDevice.values()]).toEqual([
    [2, 3],
    [3, 4],
  ])
})
