import { expect, test, vi } from 'vitest'
import { DeviceIdService } from './device-id.service'

test('a new device gets an identity and its first settings, and says so once', () => {
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 1, 12) })
  const service = new DeviceIdService()
  expect(service.getDeviceId()).toBe('1798804800000')
  expect(localStorage.getItem('startDate')).toBe('Fri, 01 Jan 2027 12:00:00 GMT')
  expect(localStorage.getItem('volume')).toBe('10')
  expect(service.ensureDeviceIdentity()).toEqual({ deviceId: '1798804800000', createdThisSession: true })
  expect(service.consumeDeviceIdentityCreatedThisSession()).toBe(true)
  expect(service.consumeDeviceIdentityCreatedThisSession()).toBe(false)
})

test('what a device has kept stays', () => {
  localStorage.setItem('volume', '3')
  localStorage.setItem('deviceId', '')
  expect(new DeviceIdService().ensureDeviceIdentity().createdThisSession).toBe(true)
  expect(localStorage.getItem('volume')).toBe('3')

  localStorage.removeItem('startDate')
  localStorage.removeItem('volume')
  const next = new DeviceIdService()
  expect(next.ensureDeviceIdentity().createdThisSession).toBe(false)
  expect(next.consumeDeviceIdentityCreatedThisSession()).toBe(false)
  expect(localStorage.getItem('startDate')).not.toBeNull()
  expect(localStorage.getItem('volume')).toBeNull()
})
