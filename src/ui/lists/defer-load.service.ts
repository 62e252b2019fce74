import { Injectable, type OnDestroy } from '@angular/core';
import { BehaviorSubject, distinctUntilChanged, of, type Observable } from 'rxjs';

/** Tells which elements of a scroll area are in sight. Whoever owns the area provides one of its own. */
@Injectable()
export class DeferLoadService implements OnDestroy {
  readonly isSupported = 'IntersectionObserver' in globalThis;

  private readonly watched = new Map<Element, BehaviorSubject<boolean>>();
  private observer?: IntersectionObserver;

  /** Elements handed over earlier are watched from now on too. */
  init(root: Element, options: IntersectionObserverInit = {}): void {
    if (this.isSupported) {
      this.observer = new IntersectionObserver(
        (entries) =>
          entries.forEach(({ target, isIntersecting }) => this.watched.get(target)?.next(isIntersecting)),
        { rootMargin: '250px', threshold: 0, ...options, root },
      );
      this.watched.forEach((_, element) => this.observer?.observe(element));
    }
  }

  /** Ends when the element is unobserved. */
  observe(element: Element): Observable<boolean> {
    if (!this.isSupported) {
      return of(true);
    }
    const isVisible = new BehaviorSubject(false);
    this.watched.set(element, isVisible);
    this.observer?.observe(element);
    return isVisible.pipe(distinctUntilChanged());
  }

  unobserve(element: Element): void {
    this.observer?.unobserve(element);
    this.watched.get(element)?.complete();
    this.watched.delete(element);
  }

  ngOnDestroy(): void {
    this.observer?.disconnect();
    this.watched.forEach((isVisible) => isVisible.complete());
  }
}
