import { InjectionToken } from '@angular/core'
import { fromWire, toWire } from '../../platform/backend'
import { deviceStorage, type DeviceStorage } from '../../platform/device-storage'
import type { Entry, Kind } from './entry'

const PREFIX = 'road'

const keyOf = ({ kind, id }: Pick<Entry, 'kind' | 'id'>) => [PREFIX, kind, id].join(':')

/**
 * What waits for the server. Each entry has a device key of its own, so that pages never overwrite each other's. What
 * the device can't store is kept in memory, as long as the page lives.
 */
export class Entries {
  private readonly inMemory = new Map<string, Entry>()

  constructor(private readonly storage: DeviceStorage = deviceStorage) {}

  get<K extends Kind>(kind: K, id: string): Entry<K> | undefined {
    return this.read(keyOf({ kind, id })) as Entry<K> | undefined
  }

  of<K extends Kind>(kind: K): Entry<K>[] {
    return this.keys(keyOf({ kind, id: '' })).flatMap(key => this.read(key) ?? []) as Entry<K>[]
  }

  all(): Entry[] {
    return this.keys(`${PREFIX}:`).flatMap(key => this.read(key) ?? [])
  }

  /** On a full device the hand logs of sessions go first: they are long, and nobody reads them. */
  keep(entry: Entry): void {
    const isStored = this.store(entry) || this.storeWithoutHandLogs(entry)
    if (isStored) this.inMemory.delete(keyOf(entry))
    else this.inMemory.set(keyOf(entry), entry)
  }

  remove(entry: Pick<Entry, 'kind' | 'id'>): void {
    this.inMemory.delete(keyOf(entry))
    this.storage.remove(keyOf(entry))
  }

  private keys(start: string): string[] {
    return [...new Set([...this.storage.keys(), ...this.inMemory.keys()])].filter(key => key.startsWith(start))
  }

  private read(key: string): Entry | undefined {
    const kept = this.inMemory.get(key)
    if (kept) return kept
    try {
      return (fromWire(this.storage.get(key) ?? 'null') as Entry | null) ?? undefined
    } catch {
      return undefined
    }
  }

  private store(entry: Entry): boolean {
    return this.storage.set(keyOf(entry), toWire(entry))
  }

  private storeWithoutHandLogs(entry: Entry): boolean {
    for (const session of this.of('session')) if (session.data.handLog.length > 0) this.store(withoutHandLog(session))
    return this.store(withoutHandLog(entry))
  }
}

const withoutHandLog = (entry: Entry): Entry =>
  entry.kind === 'session' ? { ...entry, data: { ...(entry as Entry<'session'>).data, handLog: [] } } : entry

export const ENTRIES = new InjectionToken<Entries>('entries', { providedIn: 'root', factory: () => new Entries() })
