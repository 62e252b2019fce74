import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { PullToRefreshService } from './pull-to-refresh.service';

/** Lets people pull a scroll container down to refresh it. Whoever refreshes it calls `finish()` of the service. */
@Directive({ selector: '[kavoPullToRefresh]' })
export class PullToRefreshDirective {
  private readonly service = inject(PullToRefreshService);

  readonly pulledToRefresh = outputFromObservable(this.service.pulled$);

  constructor() {
    const pulls = this.service
      .track(inject<ElementRef<HTMLElement>>(ElementRef))
      .subscribe((value) => this.service.init(value));
    inject(DestroyRef).onDestroy(() => {
      this.service.finish();
      pulls.unsubscribe();
      this.service.init(0);
    });
  }
}
