import { Injector, ɵINJECTOR_SCOPE as INJECTOR_SCOPE, type StaticProvider, type Type } from '@angular/core'

/** The app's services as they know each other, with stand-ins for some. */
export function createServices(...standIns: StaticProvider[]): Injector {
  return Injector.create({ providers: [{ provide: INJECTOR_SCOPE, useValue: 'root' }, ...standIns] })
}

/** One service as the app makes it, with stand-ins for some of the services under it. */
export function createService<T>(type: Type<T>, ...standIns: StaticProvider[]): T {
  return createServices(...standIns).get(type)
}
