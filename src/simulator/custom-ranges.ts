import type { AlertOptions } from '@ionic/core'
import { DEFAULT_FAMILY, type RangeFamilyName } from '../core/range-families'
import type { RangeTable } from '../core/starting-hands'
import { escapeText } from '../platform/markup'
import type { OwnRanges } from '../services/own-ranges'

/** Nothing for a collection that the player doesn't have. One that can't be read is an error, and so is an empty one. */
export async function readCustomRanges(
  name: RangeFamilyName,
  ownRanges: Pick<OwnRanges, 'read'>,
): Promise<RangeTable | undefined> {
  const collection = await ownRanges.read(name)
  if (collection && Object.keys(collection.ranges).length === 0) {
    throw new Error(`Custom range "${name}" is empty or failed to load`)
  }
  return collection?.table
}

/** Why other ranges are played than those that were chosen. */
export function customRangeAlert(name: RangeFamilyName, reason: string, isOnline: boolean): AlertOptions {
  const [header, what, more] = isOnline
    ? ['Custom Range Error', `Could not load your custom range "${escapeText(name)}".`, `Error: ${escapeText(reason)}`]
    : [
        'Offline Mode',
        'You appear to be offline. Custom ranges require an internet connection to load.',
        'Tip: When offline, you can only use built-in ranges.',
      ]
  const message = `${what}<br><br>Training will continue with <b>${DEFAULT_FAMILY}</b>.<br><br><small>${more}</small>`
  return { header, message, cssClass: 'alertStyle', buttons: ['OK'] }
}
