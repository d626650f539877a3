import { DestroyRef, inject } from '@angular/core'
import { ActivatedRoute, Router, type ParamMap, type Params } from '@angular/router'
import { painted } from './painted'

export const pageOf = (url: string): string => url.split('?')[0]

/** Marks a navigation that only writes down what the page already shows. */
const WRITTEN_BY_PAGE = Symbol('written by the page')

/** What a page shows, in its address: to be shared as a link. For a field of the page: it injects. */
export class PageAddress {
  private readonly router = inject(Router)
  private readonly route = inject(ActivatedRoute)
  private readonly destroyed = inject(DestroyRef)
  /** Still to be written. */
  private newest?: Params

  /** Reads the address at the start, and when the player goes back or edits it. */
  follow(read: (query: ParamMap) => void): void {
    const reading = this.route.queryParamMap.subscribe(query => {
      if (this.router.currentNavigation()?.extras.info === WRITTEN_BY_PAGE) return
      // What the page showed before counts no longer.
      this.newest = undefined
      read(query)
    })
    this.destroyed.onDestroy(() => reading.unsubscribe())
  }

  /** Once the page shows what it says: nobody waits for an address. */
  write(queryParams: Params): void {
    this.newest = queryParams
    void painted().then(() => queryParams === this.newest && this.writeNow(queryParams))
  }

  /** What comes late must not call a player back who has left, or is about to. */
  private writeNow(queryParams: Params): void {
    if (this.router.currentNavigation()) return
    const own = this.router.createUrlTree([], { relativeTo: this.route })
    if (pageOf(this.router.url) !== pageOf(own.toString())) return
    void this.router.navigate([], { relativeTo: this.route, queryParams, replaceUrl: true, info: WRITTEN_BY_PAGE })
  }
}
