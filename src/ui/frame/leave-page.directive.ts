import { booleanAttribute, Directive, inject, input } from '@angular/core';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { OnSwipeDirective } from '../gestures/on-swipe.directive';

/**
 * A swipe to the right or the Escape key leave the page for the one before; its back button calls `leave()`.
 *   <kavo-page kavoLeavePage #page="kavoLeavePage">
 */
@Directive({
  selector: 'kavo-page[kavoLeavePage]',
  exportAs: 'kavoLeavePage',
  hostDirectives: [{ directive: OnSwipeDirective }],
  host: { '(document:keydown.escape)': 'onEscape($event)' },
})
export class LeavePageDirective {
  /** Where to go when there is no page before. */
  readonly kavoLeavePage = input('newsfeed', { transform: (route: string) => route || 'newsfeed' });

  /** Goes there whatever page was before. */
  readonly alwaysUp = input(false, { transform: booleanAttribute });

  /** Beside its list a page has no way back, and no key or swipe leads out of it. */
  readonly canLeave = input(true);

  private readonly navigation = inject(NavigationService);

  constructor() {
    inject(OnSwipeDirective).swipeRightTriggered.subscribe(() => this.canLeave() && this.leave());
  }

  leave(): void {
    const pageAbove = this.kavoLeavePage();
    void (this.alwaysUp()
      ? this.navigation.navigateUp(pageAbove)
      : this.navigation.navigateBackwards(pageAbove));
  }

  /** Unless it has closed something over the page. */
  protected onEscape(event: Event): void {
    if (!event.defaultPrevented && this.canLeave()) {
      this.leave();
    }
  }
}
