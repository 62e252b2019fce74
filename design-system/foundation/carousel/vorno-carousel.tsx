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

  private strip?: HTMLElement;
  private activeSlides: HTMLVornoCarouselSlideElement[] = [];
  private readonly sizes = new ResizeObserver(() => this.measure());

  connectedCallback() {
    this.followSizes();
  }

  disconnectedCallback() {
    this.sizes.disconnect();
  }

  /** Brings the slide with this id to the start of the strip. */
  @Method()
  async scrollToSlide(id: string): Promise<void> {
    reveal(this.slides().find((slide) => slide.id === id));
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
            class="carousel__strip"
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
      reveal(slides[slides.indexOf(first) - 1] ?? (this.loopAround ? slides.at(-1) : first));
    }
  };

  private readonly showNext = () => {
    const slides = this.slides();
    const inView = this.slidesInView();
    const [first] = inView;
    if (first) {
      const isAtEnd = inView.at(-1) === slides.at(-1);
      reveal(isAtEnd && this.loopAround ? slides[0] : slides[slides.indexOf(first) + 1]);
    }
  };

  /** Shows the whole of a slide that the keyboard has reached: browsers are content with an edge of it. */
  private readonly onFocus = ({ target }: FocusEvent) => {
    const slide = this.slides().find((candidate) => candidate === target);
    if (slide?.matches(':focus-visible') && !this.slidesInView().includes(slide)) {
      reveal(slide);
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
      this.isScrollable = this.strip.scrollWidth > this.strip.clientWidth + TOLERANCE;
      this.markEnds();
    }
  }

  private markEnds() {
    const slides = this.slides();
    const inView = this.slidesInView();
    this.isAtStart = inView[0] === slides[0];
    this.isAtEnd = inView.at(-1) === slides.at(-1);
    this.keepFocus(inView);
  }

  /** A button that has nothing left to show goes, and would leave the focus to the page. */
  private keepFocus(slidesInView: HTMLElement[]) {
    const focused = this.host.shadowRoot?.activeElement;
    if (!this.loopAround && this.isAtStart && focused?.closest('.carousel__button--previous')) {
      slidesInView[0]?.focus({ preventScroll: true });
    } else if (!this.loopAround && this.isAtEnd && focused?.closest('.carousel__button--next')) {
      slidesInView.at(-1)?.focus({ preventScroll: true });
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

function reveal(slide: HTMLElement | undefined) {
  slide?.scrollIntoView({ block: 'nearest', inline: 'start' });
}
