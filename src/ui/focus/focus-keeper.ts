import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { isFirefox } from '@kavo/platform/device/platform-flags';
import { FocusPlace } from './focus-place';

/** In milliseconds: how long a list may take to show again what one has left it for. */
const PATIENCE = 3000;

/** Whoever uses the keyboard goes on where they were when a button vanishes, a page is left, or one comes back to it. */
@Injectable({ providedIn: 'root' })
export class FocusKeeper {
  private readonly router = inject(Router);
  /** Where the link leads that had the focus when it went. */
  private lostPath: string | undefined;
  private search = new AbortController();

  start(): void {
    document.addEventListener('focusout', (event) => this.onFocusOut(event));
    if (isFirefox) {
      this.noticeRemovals();
    }
    let leftPath: string | undefined;
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) {
        // The comments are a part of their post's page.
        leftPath =
          event.navigationTrigger === 'popstate'
            ? this.router.url.replace(/\?.*/, '').replace(/\/comments$/, '')
            : undefined;
        this.lostPath = undefined;
      } else if (event instanceof NavigationEnd) {
        this.lookFor(leftPath ?? this.lostPath);
      }
    });
  }

  private onFocusOut({ target, relatedTarget }: FocusEvent): void {
    if (!relatedTarget && document.hasFocus() && target instanceof Element) {
      this.keep(new FocusPlace(target), target);
    }
  }

  private keep(place: FocusPlace, element: Element): void {
    this.lostPath = pathOf(element);
    // Whoever takes the element away may lead the focus somewhere.
    setTimeout(() => place.isGone && place.takeFocus());
  }

  /** There an element that is taken away loses the focus without a word. */
  private noticeRemovals(): void {
    let focused: { place: FocusPlace; element: Element } | undefined;
    document.addEventListener('focusin', ({ target }) => {
      focused = target instanceof Element ? { place: new FocusPlace(target), element: target } : undefined;
    });
    const removals = new MutationObserver(() => {
      if (focused && !focused.element.isConnected) {
        this.keep(focused.place, focused.element);
        focused = undefined;
      }
    });
    removals.observe(document.body, { childList: true, subtree: true });
  }

  /** The link to the page that one comes back from, or the one just followed, in a navigation that is drawn anew. */
  private lookFor(path: string | undefined): void {
    this.search.abort();
    this.search = new AbortController();
    const { signal } = this.search;
    const stop = () => this.search.abort();
    const look = () => {
      const link = [...document.querySelectorAll<HTMLElement>('a[href], [data-path]')].find(
        (each) => pathOf(each) === path && !each.closest('[inert]'),
      );
      if (!hasLostFocus()) {
        stop();
      } else if (link) {
        link.focus({ preventScroll: true });
        stop();
      }
    };
    if (path && hasLostFocus()) {
      const changes = new MutationObserver(look);
      changes.observe(document.body, { childList: true, subtree: true });
      signal.addEventListener('abort', () => changes.disconnect());
      ['keydown', 'pointerdown'].forEach((name) => addEventListener(name, stop, { signal, capture: true }));
      setTimeout(() => changes.disconnect(), PATIENCE);
      look();
    }
  }
}

const hasLostFocus = () => !document.activeElement || document.activeElement === document.body;

const pathOf = (element: Element): string | undefined =>
  element.getAttribute('data-path') ?? element.getAttribute('href') ?? undefined;
