import { Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, BaseRouteReuseStrategy } from '@angular/router';
import { deepEqual } from '@kavo/platform/values/deep-equal';

/**
 * Each record that an address names gets a page of its own: nothing stays of the one before, such as how far it was
 * scrolled. A page that is made to stay says so in its route: `data: { staysForNext: true }`.
 */
@Injectable({ providedIn: 'root' })
export class PagePerRecord extends BaseRouteReuseStrategy {
  override shouldReuseRoute(next: ActivatedRouteSnapshot, current: ActivatedRouteSnapshot): boolean {
    return (
      super.shouldReuseRoute(next, current) &&
      (!!next.routeConfig?.data?.['staysForNext'] || deepEqual(next.params, current.params))
    );
  }
}
