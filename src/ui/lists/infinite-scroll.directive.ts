import { DestroyRef, Directive, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isIosDevice } from '@kavo/platform/device/platform-flags';
import { auditTime, fromEvent, startWith, type Subscription } from 'rxjs';

const CHECK_PERIOD = 100;
const END_DISTANCE = 10;
const LONGEST_LEAD = 2000;
const SHORTEST_LEAD = 200;
/** On iOS a list that is being thrown takes no new position. */
const IOS_THROW = 250;

/**
 * Asks for more when one end of a list comes near. The screen sets the scroller, calls `start()`, and `complete()`
 * when the asked-for page has arrived; until then it is not asked again.
 */
@Directive({ selector: '[kavoInfiniteScroll]', exportAs: 'kavoInfiniteScroll' })
export class InfiniteScrollDirective {
  /** How much of the list may still lie ahead, in percent. */
  readonly thresholdPercentage = input(20);
  readonly direction = input<'top' | 'bottom'>('bottom');
  readonly scrollerElementRef = input<HTMLElement>();

  readonly infiniteScroll = output();
  readonly reachedBottom = output<true>();

  private readonly destroyRef = inject(DestroyRef);
  private scrolling?: Subscription;
  private isLoading = false;
  /** The position is being put right after a page has arrived. */
  private isBusy = false;

  start(): void {
    const scroller = this.scrollerElementRef();
    if (scroller) {
      this.scrolling?.unsubscribe();
      this.scrolling = fromEvent(scroller, 'scroll', { passive: true })
        .pipe(startWith(null), auditTime(CHECK_PERIOD), takeUntilDestroyed(this.destroyRef))
        .subscribe(() => this.trigger());
    }
  }

  stop(): void {
    this.scrolling?.unsubscribe();
    this.scrolling = undefined;
  }

  reset(): void {
    this.isLoading = false;
    this.isBusy = false;
  }

  trigger(): void {
    const scroller = this.scrollerElementRef();
    if (!scroller) {
      return;
    }
    const { scrollHeight, scrollTop, clientHeight } = scroller;
    if (scrollHeight - scrollTop - clientHeight < END_DISTANCE) {
      this.reachedBottom.emit(true);
    }
    const isReady = this.scrolling && !this.isBusy && !this.isLoading && clientHeight > 0;
    if (isReady && this.isEndNear(scroller)) {
      this.isLoading = true;
      this.infiniteScroll.emit();
    }
  }

  complete(): void {
    const scroller = this.scrollerElementRef();
    if (!scroller || !this.isLoading) {
      return;
    }
    this.isLoading = false;
    this.isBusy = true;
    if (this.direction() === 'bottom') {
      setTimeout(() => this.goOn());
      return;
    }
    // What is read stays where it is while older entries come in above it.
    const distanceToEnd = scroller.scrollHeight - scroller.scrollTop;
    requestAnimationFrame(() => {
      scroller.scrollTop = scroller.scrollHeight - distanceToEnd;
      if (isIosDevice) {
        setTimeout(() => this.goOn(), IOS_THROW);
      } else {
        this.goOn();
      }
    });
  }

  private goOn(): void {
    this.isBusy = false;
    this.trigger();
  }

  private isEndNear({ scrollHeight, scrollTop, clientHeight }: HTMLElement): boolean {
    const fraction = this.thresholdPercentage() / 100;
    if (this.direction() === 'bottom') {
      return (scrollHeight - clientHeight) * (1 - fraction) <= scrollTop;
    }
    const lead = fraction === 0 ? SHORTEST_LEAD : Math.min(scrollHeight * fraction, LONGEST_LEAD);
    return isIosDevice ? scrollTop === 0 : scrollTop <= lead;
  }
}
