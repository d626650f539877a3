import { findFamily, type RangeFamilyName } from '../core/range-families'
import type { Properties } from '../platform/event-reports'
import { toSnakeCase } from './event-properties'

/** Where ranges come from. The player's own collections are not named. */
export function getRangeAnalyticsMetadata(range: RangeFamilyName): Properties {
  const isBuiltIn = findFamily(range) !== undefined
  return {
    range_source: isBuiltIn ? 'built_in' : 'custom',
    range_family: isBuiltIn ? toSnakeCase(range) : 'custom',
  }
}
