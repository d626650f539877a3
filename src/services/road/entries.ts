import { InjectionToken } from '@angular/core'
import { fromWire, toWire } from '../../platform/backend'
import { deviceStorage, type DeviceStorage } from '../../platform/device-storage'
import type { Entry, Kind } from './entry'

const PREFIX = 'road'

const keyOf = ({ kind, id }: Pick<Entry, 'kind' | 'id'>) => [PREFIX, kind, id].join(':')

/** What waits for the server. Each entry has a device key of its own, so that pages never overwrite each other's. */
export class Entries {
  constructor(private readonly storage: DeviceStorage = deviceStorage) {}

  get<K extends Kind>(kind: K, id: string): Entry<K> | undefined {
    return this.read(keyOf({ kind, id })) as Entry<K> | undefined
  }

  of<K extends Kind>(kind: K): Entry<K>[] {
    return this.below(keyOf({ kind, id: '' })) as Entry<K>[]
  }

  all(): Entry[] {
    return this.below(`${PREFIX}:`)
  }

  /** On a full device the hand logs of sessions go first: they are long, and nobody reads them. */
  keep(entry: Entry): void {
    if (this.store(entry)) return
    for (const session of this.of('session')) if (session.data.handLog.length > 0) this.store(withoutHandLog(session))
    this.store(withoutHandLog(entry))
  }

  remove(entry: Pick<Entry, 'kind' | 'id'>): void {
    this.storage.remove(keyOf(entry))
  }

  private below(start: string): Entry[] {
    const keys = this.storage.keys().filter(key => key.startsWith(start))
    return keys.flatMap(key => this.read(key) ?? [])
  }

  private read(key: string): Entry | undefined {
    try {
      return (fromWire(this.storage.get(key) ?? 'null') as Entry | null) ?? undefined
    } catch {
      return undefined
    }
  }

  private store(entry: Entry): boolean {
    return this.storage.set(keyOf(entry), toWire(entry))
  }
}

const withoutHandLog = (entry: Entry): Entry =>
  entry.kind === 'session' ? { ...entry, data: { ...(entry as Entry<'session'>).data, handLog: [] } } : entry

export const ENTRIES = new InjectionToken<Entries>('entries', { providedIn: 'root', factory: () => new Entries() })
