import { deviceStorage } from '../platform/device-storage'

/** Two presses nearer than this (in ms) are one. */
const DEBOUNCE = 140

/** The player's own key for an answer. Empty when none is set, which no key press matches. */
export function hotkey(name: 'foldKey' | 'callKey' | 'raiseKey' | 'checkKey' | 'betKey'): string {
  const key = deviceStorage.get(name) ?? ''
  return key === 'NaN' ? '' : key.toLowerCase()
}

type KeyPress = Pick<KeyboardEvent, 'key' | 'repeat' | 'target'>

function isField(target: EventTarget | null): boolean {
  const element = target as Partial<HTMLElement> | null
  return Boolean(element?.isContentEditable || element?.matches?.('input, textarea'))
}

/** Reads the keys pressed on a trainer's screen: a held key counts once, and what is typed into a field not at all. */
export class KeyReader {
  private lastAccepted = -Infinity

  /** The key in lower case, or nothing for a press that doesn't count. */
  read({ key, repeat, target }: KeyPress): string | undefined {
    const now = performance.now()
    if (repeat || isField(target) || now - this.lastAccepted < DEBOUNCE) return undefined
    this.lastAccepted = now
    return key.toLowerCase()
  }
}
