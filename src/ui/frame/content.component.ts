import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
  type OnInit,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { WindowResizeService } from '@kavo/core/window/window-resize.service';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import {
  auditTime,
  debounceTime,
  distinctUntilChanged,
  filter,
  fromEvent,
  map,
  merge,
  Observable,
  withLatestFrom,
} from 'rxjs';

const QUIET = 250;
/** A list this near to its end counts as being at the end. */
const REST_DISTANCE = 5;
/** Whoever writes below a list, and is no further from its end, has what is said there before them. */
const NEAR_END = 300;

const FIELD = 'input, textarea, [contenteditable=true]';

/** Of an empty composer: one line, which grows with the reader's text size, and what surrounds it. */
function emptyComposerHeight(): number {
  const textSize = Number.parseFloat(getComputedStyle(document.documentElement).fontSize) || 16;
  return 43 + 1.375 * textSize;
}

/** What scrolls on a page. A list that is read at its end stays there when the window or the composer changes. */
@Component({
  selector: 'kavo-content',
  template: `<ng-content />`,
  styles: `
    :host {
      position: relative;
      flex: 1;
      min-height: 0;
    }
  `,
  host: {
    class: 'scroll',
    '(click)': 'elementClicked.emit()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContentComponent implements OnInit {
  /** Reports the distances to both ends, at most four times a second. Decided when the page is built. */
  readonly trackScrolling = input(false);
  /** Near its end the list jumps there when the composer grows, instead of moving by as much. */
  readonly autoScrollToBottom = input(true);

  readonly elementClicked = output();
  readonly distanceToBottomChange = output<number>();
  readonly distanceToTopChange = output<number>();

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  distanceToBottom = 0;
  distanceToTop = 0;

  /** Whether there is more than fits. Finding out takes a layout, so it waits until somebody asks. */
  readonly isScrollable$ = new Observable<boolean>((subscriber) => {
    const look = () => subscriber.next(this.element.scrollHeight > this.element.clientHeight);
    const content = new MutationObserver(look);
    content.observe(this.element, { childList: true, subtree: true });
    look();
    return () => content.disconnect();
  }).pipe(distinctUntilChanged(), takeUntilDestroyed());

  private readonly scroll$ = fromEvent(this.element, 'scroll', { passive: true }).pipe(takeUntilDestroyed());
  private footerHeight = emptyComposerHeight();
  /** One writes below what is read. */
  private hasComposer = false;

  /** One has the latest of a chat in view, and on a phone the keyboard opens over what one answers. */
  private get isReadAtEnd(): boolean {
    return this.hasComposer && (this.autoScrollToBottom() || isMobileDevice());
  }

  constructor() {
    const isWithin = (distance: number) => ContentComponent.bottomDistance(this.element) < distance;
    const isAtEnd$ = merge(
      this.scroll$.pipe(
        debounceTime(QUIET),
        // What fits into the window is at its top as well.
        map(() => (this.element.scrollTop > 0 || this.isReadAtEnd) && isWithin(REST_DISTANCE)),
      ),
      fromEvent<FocusEvent>(document, 'focusin').pipe(
        filter(() => this.isReadAtEnd),
        filter(({ target }) => (target as Element).matches(FIELD)),
        map(() => isWithin(NEAR_END)),
      ),
    );
    inject(WindowResizeService)
      .resize$.pipe(
        withLatestFrom(isAtEnd$),
        // A field in what is read has to stay in sight itself.
        filter(([, isAtEnd]) => {
          const { activeElement } = document;
          return isAtEnd && !(activeElement?.matches(FIELD) && this.element.contains(activeElement));
        }),
        takeUntilDestroyed(),
      )
      // The lists in it take their new place first, in the next frame.
      .subscribe(() => requestAnimationFrame(() => setTimeout(() => this.scrollBottom())));
  }

  static bottomDistance({ clientHeight, scrollTop, scrollHeight }: HTMLElement): number {
    return Math.abs(clientHeight + scrollTop - scrollHeight);
  }

  ngOnInit(): void {
    if (this.trackScrolling()) {
      this.scroll$.pipe(auditTime(QUIET)).subscribe(() => {
        this.distanceToTop = this.element.scrollTop;
        this.distanceToBottom = ContentComponent.bottomDistance(this.element);
        this.distanceToTopChange.emit(this.distanceToTop);
        this.distanceToBottomChange.emit(this.distanceToBottom);
      });
    }
  }

  scrollBottom(): void {
    this.element.scrollTop = this.element.scrollHeight;
  }

  /** Smoothly; positive is down. */
  scrollBy(delta: number): void {
    this.element.scrollBy({ top: delta, behavior: 'smooth' });
  }

  scrollAccordingFooterHeight(delta: number, threshold = NEAR_END): void {
    const distance = ContentComponent.bottomDistance(this.element);
    if (this.autoScrollToBottom() && distance <= threshold) {
      this.scrollBottom();
    } else if (distance > 1) {
      // Elsewhere than at the end, where the browser itself follows a composer that shrinks.
      // At once: a smooth one would be cut off by the next line.
      this.element.scrollTop += delta;
    }
  }

  footerInputElementChanged(height: number): void {
    const growth = height - this.footerHeight;
    this.footerHeight = height;
    this.hasComposer = true;
    // The composer takes its new height first.
    setTimeout(() => this.scrollAccordingFooterHeight(growth));
  }
}
