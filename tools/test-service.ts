import { Injector, ɵINJECTOR_SCOPE as INJECTOR_SCOPE, type StaticProvider, type Type } from '@angular/core'

/** A service as the app makes it, with stand-ins for some of the services under it. */
export function createService<T>(type: Type<T>, ...standIns: StaticProvider[]): T {
  return Injector.create({ providers: [{ provide: INJECTOR_SCOPE, useValue: 'root' }, ...standIns] }).get(type)
}
