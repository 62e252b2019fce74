import { Directive, inject, input } from '@angular/core';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { DialogService } from '../dialogs/dialog.service';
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

  private readonly navigation = inject(NavigationService);
  private readonly dialogs = inject(DialogService);

  constructor() {
    inject(OnSwipeDirective).swipeRightTriggered.subscribe(() => this.leave());
  }

  leave(): void {
    void this.navigation.navigateBackwards(this.kavoLeavePage());
  }

  /** It closes what lies over the page first. */
  protected onEscape(event: Event): void {
    if (!event.defaultPrevented && this.dialogs.openDialogs.length === 0) {
      this.leave();
    }
  }
}
