import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Timeline } from './timeline'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const frames = (...times: number[]) => times.map((at, index) => ({ at, name: `${index}@${at}` }))

test('shows what is due before it returns, the rest at its time, equal times as listed', () => {
  const seen: string[] = []
  new Timeline().play(frames(0, 200, 0, 100, 200), frame => seen.push(frame.name))
  expect(seen).toEqual(['0@0', '2@0'])
  vi.advanceTimersByTime(100)
  expect(seen.slice(2)).toEqual(['3@100'])
  vi.advanceTimersByTime(100)
  expect(seen.slice(3)).toEqual(['1@200', '4@200'])
})

test('finishing shows the last frame at once and those before it never', () => {
  const seen: string[] = []
  const timeline = new Timeline()
  timeline.play(frames(0, 100, 200), frame => seen.push(frame.name))
  timeline.finish()
  vi.runAllTimers()
  expect(seen).toEqual(['0@0', '2@200'])
  timeline.finish()
  timeline.play(frames(50), frame => seen.push(frame.name))
  vi.runAllTimers()
  expect(seen).toEqual(['0@0', '2@200', '0@50'])
})

test('a cancelled timeline is dead, with all that hang on it, also for frames still being shown', () => {
  const seen: string[] = []
  const screen = new Timeline()
  const hand = new Timeline(screen)
  hand.play(frames(100, 200), frame => seen.push(frame.name))
  screen.play(frames(0, 0, 300), frame => {
    seen.push(frame.name)
    screen.cancel()
  })
  vi.runAllTimers()
  hand.play(frames(0), frame => seen.push(frame.name))
  new Timeline(screen).play(frames(0), frame => seen.push(frame.name))
  expect(seen).toEqual(['0@0'])
})

test('a new hand can start from within the last frame of the old one', () => {
  const seen: string[] = []
  const screen = new Timeline()
  const first = new Timeline(screen)
  first.play(frames(100), frame => {
    seen.push(frame.name)
    first.cancel()
    new Timeline(screen).play(frames(100), next => seen.push(`next ${next.name}`))
  })
  vi.runAllTimers()
  expect(seen).toEqual(['0@100', 'next 0@100'])
})
