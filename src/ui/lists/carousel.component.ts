import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../icon/icon.component';

/** After so long without a movement the strip has come to rest. */
const REST = 100;

/** The strip of what is highlighted. Its slides are the elements in it; those that can be returned to have ids. */
@Component({
  selector: 'kavo-carousel',
  imports: [IconComponent, TranslatePipe],
  template: `
    @if (hasMoreBefore()) {
      <button
        type="button"
        class="icon-btn small before"
        [attr.aria-label]="'GALLERY.previous' | translate"
        (click)="move(-1)"
      >
        <kavo-icon class="way s" name="chevron_left" />
      </button>
    }
    <div #strip class="strip" (scroll)="onScroll()"><ng-content /></div>
    @if (hasMoreAfter()) {
      <button
        type="button"
        class="icon-btn small after"
        [attr.aria-label]="'GALLERY.next' | translate"
        (click)="move(1)"
      >
        <kavo-icon class="way s" name="chevron_right" />
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .strip {
      display: flex;
      gap: 12px;
      padding: 16px 12px 4px;
      overflow: auto hidden;
      overscroll-behavior-x: contain;
      scroll-padding: 12px;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    /* No buttons for going on: fingers move the strip itself. */
    .icon-btn {
      display: none;
    }

    @media (min-width: 601px) {
      :host {
        width: 568px;
        max-width: 100%;
        margin: 24px auto 8px;
        border-radius: 24px;
        background: var(--surface);
        box-shadow: var(--shadow-m);
      }

      .strip {
        padding: 24px;
        border-radius: inherit;
        scroll-padding: 24px;
      }
    }

    @media (min-width: 768px) and (hover: hover) {
      .icon-btn {
        position: absolute;
        top: calc(50% - 16px);
        z-index: 1;
        display: grid;
        background: var(--surface);
        box-shadow: var(--shadow-m);
        opacity: 0;
        transition: opacity var(--motion-enter);
      }

      .before {
        inset-inline-start: 4px;
      }

      .after {
        inset-inline-end: 4px;
      }

      :host(:hover) .icon-btn,
      .icon-btn:focus-visible {
        opacity: 1;
      }
    }
  `,
  host: { role: 'region', '(pointerenter)': 'measure()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CarouselComponent {
  /** The id of the first slide in view, each time the strip has come to rest at another one. */
  readonly activeSlideChange = output<string>();

  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private activeSlide?: Element;
  private rest?: ReturnType<typeof setTimeout>;

  protected readonly hasMoreBefore = signal(false);
  protected readonly hasMoreAfter = signal(false);

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.rest));
  }

  /** Does nothing where no slide has this id. */
  scrollToPost(id: string): void {
    this.scrollTo(id ? this.slides().find((slide) => slide.id === id) : undefined, 'instant');
  }

  /** Goes one slide on or back. */
  protected move(way: 1 | -1): void {
    const slides = this.slides();
    this.scrollTo(slides[slides.indexOf(this.firstSlide()!) + way], 'smooth');
  }

  protected onScroll(): void {
    this.measure();
    clearTimeout(this.rest);
    this.rest = setTimeout(() => {
      const slide = this.firstSlide();
      if (slide && slide !== this.activeSlide) {
        this.activeSlide = slide;
        this.activeSlideChange.emit(slide.id);
      }
    }, REST);
  }

  protected measure(): void {
    const { clientWidth, scrollLeft, scrollWidth } = this.strip().nativeElement;
    // Where one reads from right to left, it counts down from zero. Parts of a pixel may always be left.
    const before = Math.abs(scrollLeft);
    this.hasMoreBefore.set(before > 1);
    this.hasMoreAfter.set(before + clientWidth < scrollWidth - 1);
  }

  private slides(): Element[] {
    return [...this.strip().nativeElement.children];
  }

  /** The one nearest to the start of the strip, where slides come to rest. */
  private firstSlide(): Element | undefined {
    const distance = (slide: Element) => Math.abs(this.distanceTo(slide));
    return this.slides().sort((a, b) => distance(a) - distance(b))[0];
  }

  /** Only sideways: the strip itself may be out of view. */
  private scrollTo(slide: Element | undefined, behavior: ScrollBehavior): void {
    if (slide) {
      this.strip().nativeElement.scrollBy({ left: this.distanceTo(slide), behavior });
    }
  }

  private distanceTo(slide: Element): number {
    const { nativeElement: strip } = this.strip();
    const { direction, scrollPaddingLeft } = getComputedStyle(strip);
    const [edge, way] = direction === 'rtl' ? (['right', -1] as const) : (['left', 1] as const);
    const distance = slide.getBoundingClientRect()[edge] - strip.getBoundingClientRect()[edge];
    return distance - way * parseFloat(scrollPaddingLeft);
  }
}
