import { Component, Element, Listen, Method, Prop, State } from '@stencil/core';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { joinClassNames } from '../../foundation/join-class-names';
import { ModalLayer } from '../../foundation/layers/modal-layer';
import { takeEscape } from '../../foundation/layers/take-escape';
import { fileName } from '../file-viewer/save-file';
import { isOnPlayerControls, pointerOf, scrolls } from './pointer';

/** As long as a slide takes to move, in milliseconds. */
const SLIDE_TIME = 300;
/** Of the width of a slide: whoever drags it further goes on to the next one. */
const FAR_ENOUGH = 0.2;
/** In pixels: whoever moves the mouse further while holding its button doesn't mean a click. */
const STILL_A_CLICK = 5;

/**
 * Shows files over the whole page, one at a time. The next one comes by buttons, by arrow keys or by dragging.
 *
 * @slot - A `vorno-file-viewer` for each file, and nothing else.
 * @slot menu-items - Further `vorno-action-list-item` elements for the menu of a slide.
 */
@Component({
  tag: 'vorno-lightbox',
  styleUrls: ['../../foundation/layers/modal-layer.css', 'vorno-lightbox.css'],
  shadow: true,
})
export class VornoLightbox {
  @Element() private readonly host!: HTMLVornoLightboxElement;

  @Prop() readonly closeButtonLabel: string = 'Close modal';
  @Prop() readonly downloadButtonLabel: string = 'Download';
  @Prop() readonly label?: string;
  @Prop() readonly menuLabel: string = 'Slide options';
  @Prop() readonly menuTriggerLabel: string = 'Open slide menu';
  @Prop() readonly nextSlideButtonLabel: string = 'Next slide';
  @Prop() readonly previousSlideButtonLabel: string = 'Previous slide';

  @State() private slides: HTMLVornoFileViewerElement[] = [];
  @State() private activeSlideIndex = 0;
  @State() private closing = false;

  private section!: HTMLElement;
  private menu!: HTMLVornoPopoverElement;
  private readonly layer = new ModalLayer(() => this.section, {
    locksScrolling: true,
    onFade: (isFading) => (this.closing = isFading),
  });
  /** While a slide is held: where that began, and how far it has come. */
  private drag?: { x: number; y: number; distance: number; isOfContent: boolean };

  componentWillLoad() {
    this.registerSlides();
  }

  componentDidRender() {
    // The button that leads no further would keep the keys from the slides.
    if (this.host.shadowRoot?.activeElement?.matches(':disabled')) {
      this.section.focus();
    }
  }

  disconnectedCallback() {
    this.layer.hide();
  }

  @Method()
  async open(): Promise<void> {
    this.layer.open();
    this.calm();
  }

  @Method()
  async close(): Promise<void> {
    void this.menu.close();
    this.layer.close(() => this.calm());
  }

  /** Counted from 0. */
  @Method()
  async activateSlide(index: number): Promise<void> {
    void this.menu?.close();
    this.drag = undefined;
    this.activeSlideIndex = index;
    const hasFocus = this.slides.some((slide) => slide.matches(':focus-within'));
    this.arrange();
    // Until then they can be seen leaving.
    setTimeout(() => this.emptyFarSlides(), SLIDE_TIME);
    if (hasFocus) {
      this.section.focus();
    }
    this.calm();
  }

  /** Its viewer has come. */
  @Listen('activate')
  onActivate({ target }: Event) {
    playInView(target as HTMLElement);
  }

  render() {
    const { activeSlideIndex: index, slides } = this;
    return (
      <section
        aria-hidden="true"
        aria-label={this.label}
        aria-modal="true"
        class={joinClassNames('modal-layer', 'lightbox', { 'modal-layer--closing': this.closing })}
        id="lightbox"
        onKeyDown={this.onKeyDown}
        ref={(section) => (this.section = section ?? this.section)}
        role="dialog"
        tabindex={-1}
      >
        <div class="lightbox__body" role="document">
          <header>
            <button aria-label={this.closeButtonLabel} onClick={() => void this.close()} type="button">
              <vorno-icon-close />
            </button>
            <button aria-label={this.menuTriggerLabel} id="slide-menu-trigger" type="button">
              <vorno-icon-more-vertikal />
            </button>
          </header>
          <div aria-roledescription="carousel" class="lightbox__content" role="group">
            <div aria-atomic="false" aria-live="polite" class="lightbox__strip">
              <slot onSlotchange={() => this.registerSlides()} />
            </div>
          </div>
          <div class="lightbox__controls">
            <button
              aria-label={this.previousSlideButtonLabel}
              disabled={index === 0}
              onClick={() => this.go(-1)}
              type="button"
            >
              <vorno-icon-arrow-left />
            </button>
            <button
              aria-label={this.nextSlideButtonLabel}
              disabled={index >= slides.length - 1}
              onClick={() => this.go(1)}
              type="button"
            >
              <vorno-icon-arrow-right />
            </button>
          </div>
          {slides.length > 1 && (
            <div class="lightbox__counter">
              <span aria-current="page">{index + 1}</span> / {slides.length}
            </div>
          )}
        </div>
        {this.slideMenu(slides[index])}
      </section>
    );
  }

  private slideMenu(slide: HTMLVornoFileViewerElement | undefined) {
    return (
      <vorno-popover
        animation="scale-in-y"
        disableScrollLock
        label={this.menuLabel}
        placement="bottom-end"
        popoverId="slide-menu"
        ref={(menu) => (this.menu = menu ?? this.menu)}
        trigger="slide-menu-trigger"
      >
        <vorno-stack align="stretch">
          <div class="lightbox__file">
            {slide?.thumbnailUrl && <vorno-thumbnail alt="" src={slide.thumbnailUrl} />}
            <div>
              <vorno-text truncate weight="semibold">
                {fileName(slide?.file ?? '')}
              </vorno-text>
              <vorno-text color="subdued" size="sm" truncate>
                {slide?.type}
              </vorno-text>
            </div>
          </div>
          <vorno-separator />
          <vorno-action-list>
            <vorno-action-list-item
              icon="<vorno-icon-download></vorno-icon-download>"
              label={this.downloadButtonLabel}
              onClick={() => {
                void slide?.download();
                void this.menu.close();
              }}
            />
            <slot name="menu-items" />
          </vorno-action-list>
        </vorno-stack>
      </vorno-popover>
    );
  }

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (event.composedPath().includes(this.menu)) {
      return;
    }
    if (takeEscape(event)) {
      void this.close();
    } else if (event.code === 'ArrowLeft') {
      this.go(-1);
    } else if (event.code === 'ArrowRight') {
      this.go(1);
    }
  };

  @Listen('mousedown')
  @Listen('touchstart')
  onPress(event: MouseEvent | TouchEvent) {
    if (event.composedPath().includes(this.menu) || isOnPlayerControls(event)) {
      return;
    }
    const { clientX: x, clientY: y } = pointerOf(event);
    const drag = { x, y, distance: 0, isOfContent: false };
    this.drag = drag;
    // An enlarged image is moved itself.
    void imageIn(this.slides[this.activeSlideIndex])
      ?.getZoom()
      .then((zoom) => (drag.isOfContent = zoom > 1));
  }

  @Listen('mousemove', { passive: false })
  @Listen('touchmove', { passive: false })
  onMove(event: MouseEvent | TouchEvent) {
    const { drag } = this;
    if (!drag || drag.isOfContent || ('touches' in event && event.touches.length > 1)) {
      return;
    }
    const { clientX, clientY } = pointerOf(event);
    if ('touches' in event && !drag.distance && scrolls(event, drag.x - clientX, drag.y - clientY)) {
      drag.isOfContent = true;
      return;
    }
    if (event.cancelable) {
      event.preventDefault();
    }
    drag.distance = clientX - drag.x;
    this.place(drag.distance);
  }

  @Listen('mouseup', { target: 'window' })
  @Listen('touchend')
  @Listen('touchcancel')
  // Its menu keeps the release of the button.
  @Listen('contextmenu')
  onRelease() {
    const { drag } = this;
    if (!drag) {
      return;
    }
    this.drag = undefined;
    const slide = this.slides[this.activeSlideIndex];
    if (Math.abs(drag.distance) > STILL_A_CLICK) {
      // It comes right after this event, and would start a film that has just been dragged away.
      slide?.addEventListener('click', dropEvent, { capture: true, signal: AbortSignal.timeout(0) });
    }
    const part = slide?.offsetWidth ? drag.distance / slide.offsetWidth : 0;
    if (Math.abs(part) > FAR_ENOUGH) {
      this.go(part > 0 ? -1 : 1);
    } else {
      this.place();
    }
  }

  /** The current slide stays as it is, as long as it is there: others may come while it plays. */
  private registerSlides() {
    const current = this.slides[this.activeSlideIndex];
    this.slides = [...this.host.querySelectorAll<HTMLVornoFileViewerElement>(':scope > vorno-file-viewer')];
    for (const slide of this.slides) {
      slide.role = 'group';
      slide.ariaRoleDescription = 'slide';
      slide.ariaLabel = slide.file ?? slide.getAttribute('file');
    }
    if (current && this.slides.includes(current)) {
      this.activeSlideIndex = this.slides.indexOf(current);
      this.arrange();
    } else {
      void this.activateSlide(Math.max(0, Math.min(this.activeSlideIndex, this.slides.length - 1)));
    }
    this.emptyFarSlides();
  }

  private arrange() {
    this.slides.forEach((slide, place) => {
      const isCurrent = place === this.activeSlideIndex;
      slide.ariaHidden = isCurrent ? null : 'true';
      // Or the Tab key would lead to what is out of sight.
      slide.inert = !isCurrent;
      if (this.isNear(place)) {
        slide.setAttribute('active', 'true');
      }
    });
    this.place();
  }

  private go(by: 1 | -1) {
    const index = this.activeSlideIndex + by;
    void this.activateSlide(Math.max(0, Math.min(index, this.slides.length - 1)));
  }

  /** The current slide fills the strip, or is held so many pixels beside it. */
  private place(distance?: number) {
    for (const { style } of this.slides) {
      style.transition = distance === undefined ? '' : 'none';
      style.transform = `translate3d(calc(${-100 * this.activeSlideIndex}% + ${distance ?? 0}px), 0, 0)`;
    }
  }

  private emptyFarSlides() {
    this.slides
      .filter((_, place) => !this.isNear(place))
      .forEach((slide) => slide.setAttribute('active', 'false'));
  }

  private isNear(place: number) {
    return Math.abs(place - this.activeSlideIndex) <= 1;
  }

  /** Nothing plays out of sight, and no image stays enlarged. */
  private calm() {
    for (const slide of this.slides) {
      playInView(slide);
      void imageIn(slide)?.resetZoom();
    }
  }
}

const imageIn = (slide: Element | undefined) => slide?.shadowRoot?.querySelector('vorno-file-viewer-image');

function dropEvent(event: Event) {
  event.preventDefault();
  event.stopPropagation();
}

/** What plays by itself does so once it is in view; everything else waits to be started. */
function playInView(slide: HTMLElement) {
  const isInView = !slide.inert && slide.checkVisibility();
  for (const player of querySelectorAllDeep(slide, 'audio, video') as HTMLMediaElement[]) {
    if (isInView && player.autoplay) {
      // Browsers may leave it to the user.
      player.play().catch(() => undefined);
    } else {
      player.pause();
    }
  }
}
