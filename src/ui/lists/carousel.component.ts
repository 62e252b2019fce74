import { ChangeDetectionStrategy, Component, DestroyRef, ElementRef, inject, output } from '@angular/core';

/** Almost all of a slide: parts of a pixel may always be out of view. */
const WHOLE = 0.98;

/** The strip of what is highlighted. Its slides are the elements in it; those that can be returned to have ids. */
@Component({
  selector: 'kavo-carousel',
  template: `<ng-content />`,
  styles: `
    :host {
      display: flex;
      gap: 12px;
      max-width: 100%;
      padding: 16px 12px 4px;
      overflow: auto hidden;
      overscroll-behavior-x: contain;
      scroll-padding: 12px;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    @media (min-width: 601px) {
      :host {
        width: 568px;
        margin: 24px auto 8px;
        padding: 24px;
        border-radius: 24px;
        background: var(--surface);
        box-shadow: var(--shadow-m);
        scroll-padding: 24px;
      }
    }
  `,
  host: { role: 'region', tabindex: '0' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CarouselComponent {
  /** The id of the first slide that is wholly in view. */
  readonly activeSlideChange = output<string>();

  private readonly strip = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly inView = new Set<Element>();

  constructor() {
    const views = new IntersectionObserver((entries) => this.onViews(entries), {
      root: this.strip,
      threshold: WHOLE,
    });
    const watch = () => [...this.strip.children].forEach((slide) => views.observe(slide));
    const slides = new MutationObserver(watch);
    slides.observe(this.strip, { childList: true });
    inject(DestroyRef).onDestroy(() => {
      slides.disconnect();
      views.disconnect();
    });
  }

  /** Does nothing where no slide has this id. */
  scrollToPost(id: string): void {
    const slide = id && [...this.strip.children].find((each) => each.id === id);
    if (slide) {
      // Only sideways: the strip itself may be out of view.
      const { direction, scrollPaddingLeft } = getComputedStyle(this.strip);
      const [edge, way] = direction === 'rtl' ? (['right', -1] as const) : (['left', 1] as const);
      const distance = slide.getBoundingClientRect()[edge] - this.strip.getBoundingClientRect()[edge];
      this.strip.scrollBy({ left: distance - way * parseFloat(scrollPaddingLeft), behavior: 'instant' });
    }
  }

  private onViews(entries: readonly IntersectionObserverEntry[]): void {
    for (const { target, intersectionRatio } of entries) {
      if (intersectionRatio >= WHOLE) {
        this.inView.add(target);
      } else {
        this.inView.delete(target);
      }
    }
    const first = [...this.strip.children].find((slide) => this.inView.has(slide));
    if (first) {
      this.activeSlideChange.emit(first.id);
    }
  }
}
