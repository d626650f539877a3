import { Observable } from 'rxjs'
import type { DocumentDatabase, Fields, Query } from './documents'

/** A watched query as an observable: the documents' data now and after every change, until the last subscriber leaves. */
export function liveList<T = Fields>(documents: DocumentDatabase, query: Query): Observable<T[]> {
  return new Observable(subscriber =>
    documents.watch<T>(
      query,
      found => subscriber.next(found.map(({ data }) => data)),
      error => subscriber.error(error),
    ),
  )
}
