import { Component, Element, Event, type EventEmitter, Host, Method, Prop, State } from '@stencil/core';
import { debounce } from '../debounce';

/** How many pixels a slide may stick out and still count as wholly in view: its edges can fall between two. */
const TOLERANCE = 1;

/** A strip of `vorno-carousel-slide` elements to scroll through sideways. */
@Component({ tag: 'vorno-carousel', styleUrl: 'vorno-carousel.css', shadow: true })
export class VornoCarousel {
  @Element() private readonly host!: HTMLVornoCarouselElement;

  @Prop() readonly label?: string;
  /** Goes on from the last slide to the first one, and back. */
  @Prop() readonly loopAround: boolean = false;
  @Prop() readonly nextSlideButtonLabel: string = 'Next slide';
  @Prop() readonly previousSlideButtonLabel: string = 'Previous slide';

  /** Carries the slides that are wholly in view, 100 ms after a scroll to others has stopped. */
  @Event() readonly activeSlidesChange!: EventEmitter<HTMLVornoCarouselSlideElement[]>;

  @State() private isScrollable = false;
  @State() private isAtStart = true;
  @State() private isAtEnd = true;
  /** Whether all slides have their width. */
  @State() private isSettled = false;

  private strip?: HTMLElement;
  private activeSlides: HTMLVornoCarouselSlideElement[] = [];
  private readonly sizes = new ResizeObserver(() => this.measure());

  connectedCallback() {
    this.followSizes();
  }

  disconnectedCallback() {
    this.sizes.disconnect();
  }

  /** Brings the slide with this id to the start of the strip, and leaves the page where it is. */
  @Method()
  async scrollToSlide(id: string, behavior?: ScrollBehavior): Promise<void> {
    this.reveal(
      this.slides().find((slide) => slide.id === id),
      behavior,
    );
  }

  render() {
    return (
      <Host aria-label={this.label} aria-roledescription="carousel" role="group">
        <div class="carousel">
          {this.isScrollable && (this.loopAround || !this.isAtStart) && (
            <vorno-button
              class="carousel__button carousel__button--previous"
              hideLabel
              icon="<vorno-icon-arrow-back></vorno-icon-arrow-back>"
              label={this.previousSlideButtonLabel}
              onClick={this.showPrevious}
              pill
              variant="floating"
            />
          )}
          {this.isScrollable && (this.loopAround || !this.isAtEnd) && (
            <vorno-button
              class="carousel__button carousel__button--next"
              hideLabel
              icon="<vorno-icon-arrow-forward></vorno-icon-arrow-forward>"
              label={this.nextSlideButtonLabel}
              onClick={this.showNext}
              pill
              variant="floating"
            />
          )}
          <div
            aria-live="polite"
            class={{ carousel__strip: true, 'carousel__strip--settled': this.isSettled }}
            onFocusin={this.onFocus}
            onScroll={this.onScroll}
            ref={(strip) => (this.strip = strip)}
          >
            <slot onSlotchange={this.onSlidesChange} />
          </div>
        </div>
      </Host>
    );
  }

  private readonly showPrevious = () => {
    const slides = this.slides();
    const [first] = this.slidesInView();
    if (first) {
      this.reveal(slides[slides.indexOf(first) - 1] ?? (this.loopAround ? slides.at(-1) : first));
    }
  };

  private readonly showNext = () => {
    const slides = this.slides();
    const inView = this.slidesInView();
    const [first] = inView;
    if (first) {
      const isAtEnd = inView.at(-1) === slides.at(-1);
      this.reveal(isAtEnd && this.loopAround ? slides[0] : slides[slides.indexOf(first) + 1]);
    }
  };

  /** Shows the whole of a slide that the keyboard has reached: browsers are content with an edge of it. */
  private readonly onFocus = (event: FocusEvent) => {
    const slide = this.slides().find((candidate) => candidate.contains(event.target as Node));
    // What has the focus may lie in a card's own tree.
    const [focused] = event.composedPath() as Element[];
    if (slide && focused?.matches(':focus-visible') && !this.slidesInView().includes(slide)) {
      this.reveal(slide);
    }
  };

  private readonly onScroll = () => {
    this.markEnds();
    this.reportActiveSlides();
  };

  private readonly reportActiveSlides = debounce(() => {
    const slides = this.slidesInView();
    if (slides.some((slide, index) => slide !== this.activeSlides[index])) {
      this.activeSlides = slides;
      this.activeSlidesChange.emit(slides);
    }
  }, 100);

  private readonly onSlidesChange = () => {
    if (this.isAtStart) {
      // The browser keeps the slide in view that was the first one, and would hide what came before it.
      this.strip?.scrollTo({ left: 0, behavior: 'instant' });
    }
    this.followSizes();
  };

  private readonly followSizes = () => {
    this.sizes.disconnect();
    [this.strip, ...this.slides()].forEach((element) => element && this.sizes.observe(element));
  };

  private measure() {
    if (this.strip) {
      const slides = this.slides();
      this.isSettled ||= slides.length > 0 && slides.every(({ offsetWidth }) => offsetWidth > 0);
      this.isScrollable = this.strip.scrollWidth > this.strip.clientWidth + TOLERANCE;
      this.markEnds();
    }
  }

  private markEnds() {
    // Not by where the slides are on the screen: in a dialog that opens, nothing has its size yet.
    const { clientWidth, scrollLeft, scrollWidth } = this.strip!;
    const inset = parseFloat(getComputedStyle(this.strip!).paddingInlineStart) + TOLERANCE;
    const scrolled = Math.abs(scrollLeft);
    this.isAtStart = scrolled <= inset;
    this.isAtEnd = scrollWidth - clientWidth - scrolled <= inset;
    this.keepFocus(this.slidesInView());
  }

  /** A button that has nothing left to show goes, and would leave the focus to the page. */
  private keepFocus(slidesInView: HTMLElement[]) {
    const focused = this.host.shadowRoot?.activeElement;
    if (!this.loopAround && this.isAtStart && focused?.closest('.carousel__button--previous')) {
      focusOn(slidesInView[0]);
    } else if (!this.loopAround && this.isAtEnd && focused?.closest('.carousel__button--next')) {
      focusOn(slidesInView.at(-1));
    }
  }

  /** Scrolls by hand: the browser would bring the strip itself into view, too. */
  private reveal(slide: HTMLElement | undefined, behavior?: ScrollBehavior) {
    if (slide && this.strip) {
      const { direction, scrollPaddingInlineStart } = getComputedStyle(this.strip);
      const [edge, way] = direction === 'rtl' ? (['right', -1] as const) : (['left', 1] as const);
      const distance = slide.getBoundingClientRect()[edge] - this.strip.getBoundingClientRect()[edge];
      this.strip.scrollBy({ left: distance - way * parseFloat(scrollPaddingInlineStart), behavior });
    }
  }

  private slides() {
    return [...this.host.querySelectorAll('vorno-carousel-slide')];
  }

  private slidesInView() {
    const strip = this.strip?.getBoundingClientRect();
    // In a carousel that is hidden or gone, everything would seem to be in view.
    return strip?.width
      ? this.slides().filter((slide) => {
          const { left, right } = slide.getBoundingClientRect();
          return left >= strip.left - TOLERANCE && right <= strip.right + TOLERANCE;
        })
      : [];
  }
}

function focusOn(slide: HTMLElement | undefined) {
  const link = slide?.querySelector('vorno-card')?.shadowRoot?.querySelector('a');
  (link ?? slide)?.focus({ preventScroll: true });
}
