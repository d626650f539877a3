import { deviceStorage } from '../platform/device-storage'

/** Two presses nearer than this (in ms) are one. */
const DEBOUNCE = 140

/** The player's own key for an answer. Empty when none is set, which no key press matches. */
export function hotkey(name: 'foldKey' | 'callKey' | 'raiseKey' | 'checkKey' | 'betKey'): string {
  const key = deviceStorage.get(name) ?? ''
  return key === 'NaN' ? '' : key.toLowerCase()
}

type KeyPress = Pick<KeyboardEvent, 'key' | 'repeat' | 'target'> &
  Partial<Pick<KeyboardEvent, 'ctrlKey' | 'metaKey' | 'altKey'>>

/** Whether the key belongs to what has the focus: text goes into a field, and Enter and Space press a button. */
function isTaken(key: string, target: EventTarget | null): boolean {
  const element = target as Partial<HTMLElement> | null
  if (element?.isContentEditable || element?.matches?.('input, textarea')) return true
  // Only who goes from button to button by keyboard means that button. After a click it has the focus unseen.
  return ['Enter', ' '].includes(key) && Boolean(element?.matches?.('.ion-focused, button:focus-visible'))
}

/** Reads the keys pressed on a trainer's screen: a held key counts once, and what is meant for others not at all. */
export class KeyReader {
  private lockedUntil = -Infinity

  /** The key in lower case, or nothing for a press that doesn't count. */
  read({ key, repeat, target, ctrlKey, metaKey, altKey }: KeyPress): string | undefined {
    const isShortcut = ctrlKey || metaKey || altKey
    if (repeat || isShortcut || isTaken(key, target) || performance.now() < this.lockedUntil) return undefined
    return key.toLowerCase()
  }

  /** A key did something. One that follows too soon is the same press. */
  lock(): void {
    this.lockedUntil = performance.now() + DEBOUNCE
  }
}
