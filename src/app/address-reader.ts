import { DefaultUrlSerializer, type UrlTree } from '@angular/router'

/** "/tutorial/poker-positions/" is the same address as the one without the closing slash. */
export class AddressReader extends DefaultUrlSerializer {
  override parse(url: string): UrlTree {
    return super.parse(url.replace(/^([^?#]*)\/(?=$|[?#])/, '$1'))
  }
}
