import { expect, test } from 'vitest'
import { stackDepth } from './simulator-options'

test('own ranges are as deep as the simulator plays', () => {
  localStorage.setItem('simulatorStackSize', '40')
  expect([stackDepth('Mine'), stackDepth('MTT - 20 bb Simple')]).toEqual([40, 20])
  localStorage.setItem('simulatorStackSize', '30')
  expect(stackDepth('Mine')).toBe(100)
})
