import { expect, test, vi } from 'vitest'
import { deviceStorage } from './device-storage'

test('what a full or forbidden storage refuses stays as long as the page', () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const { setItem } = localStorage
  expect(deviceStorage.set('level', '1')).toBe(true)
  localStorage.setItem = () => {
    throw new Error('Full')
  }
  expect(deviceStorage.set('level', '2')).toBe(false)
  expect([deviceStorage.get('level'), deviceStorage.keys()]).toEqual(['2', ['level']])
  localStorage.setItem = setItem
  deviceStorage.set('level', '3')
  expect([deviceStorage.get('level'), localStorage.getItem('level')]).toEqual(['3', '3'])

  vi.stubGlobal('localStorage', undefined)
  deviceStorage.set('mode', 'play')
  expect([deviceStorage.get('mode'), deviceStorage.get('level'), deviceStorage.keys()]).toEqual([
    'play',
    null,
    ['mode'],
  ])
  deviceStorage.remove('mode')
  expect(deviceStorage.get('mode')).toBeNull()
})
