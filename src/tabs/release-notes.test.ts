import { expect, test } from 'vitest'
import { dateText, notes, sortedNotes } from './release-notes'

test('versions are compared number by number', () => {
  const versions = ['4.6.9', '4.10.0', '4.6.16', '4.9.9']
  const list = versions.map(version => ({ version, date: '', changes: [] }))
  expect(sortedNotes(list).map(({ version }) => version)).toEqual(['4.10.0', '4.9.9', '4.6.16', '4.6.9'])
  expect(list.map(({ version }) => version)).toEqual(versions)
  expect(sortedNotes(notes)).toEqual(notes)
})

test('a date is the day that it names, wherever it is read', () => {
  expect(dateText('2027-01-31')).toBe('Jan 31, 2027')
})
