import { inject, Injectable, reflectComponentType } from '@angular/core'
import { NavigationEnd, Router } from '@angular/router'
import { UsageAnalytics } from '../platform/usage-analytics'
import { normalizeRoutePath } from './screens'
import { titleOf } from './titles'

interface Screen {
  /** The pattern of its address: "account/:parameter". */
  name: string
  /** The element that it is. */
  element: string
  path: string
}

/** Tells the usage analytics by itself which screen shows. */
@Injectable({ providedIn: 'root' })
export class UsageTracking {
  private readonly router = inject(Router)
  private readonly usageAnalytics = inject(UsageAnalytics)
  private readonly elements: string[] = []

  start(): void {
    let screen: Screen | undefined
    this.router.events.subscribe(event => {
      if (!(event instanceof NavigationEnd)) return
      const next = this.screenAt(event.urlAfterRedirects)
      if (next.path !== screen?.path) this.trackScreen(next, screen)
      screen = next
    })
  }

  private screenAt(url: string): Screen {
    let route = this.router.routerState.snapshot.root
    const segments: string[] = []
    while (route.firstChild) {
      route = route.firstChild
      if (route.routeConfig?.path) segments.push(route.routeConfig.path)
    }
    const component = route.component && reflectComponentType(route.component)
    return { name: segments.join('/') || '/', element: component?.selector ?? '', path: normalizeRoutePath(url) }
  }

  private trackScreen(screen: Screen, previous: Screen | undefined): void {
    this.usageAnalytics.logEvent('screen_view', {
      screen_name: screen.name,
      screen_class: screen.element,
      screen_id: this.numberOf(screen),
      page_path: screen.path,
      page_title: titleOf(screen.path),
      outlet: 'primary',
      ...(previous && {
        previous_screen_name: previous.name,
        previous_screen_class: previous.element,
        previous_screen_id: this.numberOf(previous),
      }),
    })
  }

  private numberOf({ element }: Screen): number {
    if (!this.elements.includes(element)) this.elements.push(element)
    return this.elements.indexOf(element) + 1
  }
}
