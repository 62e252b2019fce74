import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { AppHistory } from '@kavo/core/navigation/app-history';
import { isChrome } from '@kavo/platform/device/platform-flags';
import { FocusMark } from './focus-mark';
import { findTitle, FocusPlace, isFocusFree } from './focus-place';

/** In milliseconds: how long a list may take to show again what one has left it for. */
const PATIENCE = 3000;

/**
 * Whoever uses the keyboard or a screen reader goes on where they were when a button vanishes or they come back to a page, and
 * begins a new page with its title.
 */
@Injectable({ providedIn: 'root' })
export class FocusKeeper {
  private readonly router = inject(Router);
  private readonly history = inject(AppHistory);
  private search?: AbortController;

  start(): void {
    document.addEventListener('focusout', (event) => this.onFocusOut(event));
    if (!isChrome) {
      this.noticeRemovals();
    }
    this.followPages();
  }

  private followPages(): void {
    /** What had the focus when a page was left, by the page's place in the history. */
    const marks = new Map<number, FocusMark | undefined>();
    let shown: { page: number; path: string } | undefined;
    let isBack = false;
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) {
        isBack = event.navigationTrigger === 'popstate';
        if (shown) {
          marks.set(shown.page, FocusMark.ofFocused());
        }
      } else if (event instanceof NavigationEnd) {
        const left = shown;
        const { page } = this.history;
        shown = { page, path: event.urlAfterRedirects.replace(/\?.*/, '') };
        if (left && isBack) {
          // The comments are a part of their post's page.
          const mark = marks.get(page) ?? new FocusMark(left.path.replace(/\/comments$/, ''));
          this.lookFor(() => mark.find());
        } else if (left && left.path !== shown.path) {
          // The link just followed may stand in a navigation that is drawn anew.
          const followed = marks.get(left.page);
          this.lookFor(() => (followed?.isLink && followed.find()) || findTitle());
        }
      }
    });
  }

  private onFocusOut({ target, relatedTarget }: FocusEvent): void {
    if (!relatedTarget && document.hasFocus() && target instanceof Element) {
      this.keep(new FocusPlace(target));
    }
  }

  private keep(place: FocusPlace): void {
    // Whoever takes the element away may lead the focus somewhere, and a new page has a better place for it.
    setTimeout(() => !this.search && place.isGone && place.takeFocus());
  }

  /** Other browsers than Chrome don't say that an element with the focus was taken away. */
  private noticeRemovals(): void {
    let focused: { place: FocusPlace; element: Element } | undefined;
    document.addEventListener('focusin', ({ target }) => {
      focused = target instanceof Element ? { place: new FocusPlace(target), element: target } : undefined;
    });
    const removals = new MutationObserver(() => {
      if (focused && !focused.element.isConnected) {
        this.keep(focused.place);
        focused = undefined;
      }
    });
    removals.observe(document.body, { childList: true, subtree: true });
  }

  /** What gets the focus as soon as the page shows it, unless somebody has led it elsewhere. */
  private lookFor(find: () => HTMLElement | undefined): void {
    this.search?.abort();
    const search = new AbortController();
    const { signal } = search;
    const stop = () => search.abort();
    this.search = search;
    const look = () => {
      const found = isFocusFree() ? find() : undefined;
      found?.focus({ preventScroll: true });
      if (found || !isFocusFree()) {
        stop();
      }
    };
    const changes = new MutationObserver(look);
    signal.addEventListener('abort', () => {
      changes.disconnect();
      this.search = undefined;
    });
    ['keydown', 'pointerdown'].forEach((name) => addEventListener(name, stop, { signal, capture: true }));
    setTimeout(stop, PATIENCE);
    // The page is about to be drawn. Until then the link just followed may be in reach.
    setTimeout(() => {
      if (!signal.aborted) {
        changes.observe(document.body, { childList: true, subtree: true });
        look();
      }
    });
  }
}
