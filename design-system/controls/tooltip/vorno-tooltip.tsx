import { arrow, type ComputePositionReturn, flip, offset, shift } from '@floating-ui/dom';
import { Component, Element, forceUpdate, Listen, Prop, State } from '@stencil/core';
import { FloatingLayer } from '../../foundation/layers/floating-layer';
import { takeEscape } from '../../foundation/layers/take-escape';
import { cleanMarkup } from '../../foundation/markup/clean-markup';

const PIXELS_PER_REM = 16;
/** In pixels, between the bubble and the edges of the window, and between the arrow and the corners of the bubble. */
const MARGIN = 8;

/**
 * Says more about something while the pointer rests on it or it has the focus.
 *
 * @slot - What there is more to say about.
 */
@Component({ tag: 'vorno-tooltip', styleUrl: 'vorno-tooltip.css', shadow: true })
export class VornoTooltip {
  @Element() private readonly host!: HTMLVornoTooltipElement;

  /** Markup. */
  @Prop() readonly content?: string;
  /** In milliseconds, after which a resting pointer shows it. */
  @Prop() readonly delay: number = 300;
  /** Where there is room. */
  @Prop() readonly position: 'top' | 'right' | 'bottom' | 'left' = 'top';

  @State() private visible = false;
  @State() private place?: ComputePositionReturn;

  private reference!: HTMLElement;
  private bubble!: HTMLElement;
  private arrow?: HTMLElement;
  private layer?: FloatingLayer;
  private waiting?: ReturnType<typeof setTimeout>;

  componentDidLoad() {
    this.bubble.popover = 'manual';
    this.layer = new FloatingLayer(
      this.bubble,
      () => ({
        placement: this.position,
        middleware: [
          offset(distance()),
          shift({ padding: MARGIN }),
          // Beside something on a phone there is room on neither side.
          flip({ fallbackAxisSideDirection: 'start' }),
          this.arrow && arrow({ element: this.arrow, padding: MARGIN }),
        ],
      }),
      (place) => (this.place = place),
    );
  }

  disconnectedCallback() {
    this.hide();
  }

  @Listen('pointerenter')
  onEnter(event: PointerEvent) {
    if (!isTouch(event)) {
      clearTimeout(this.waiting);
      this.waiting = setTimeout(() => this.show(), this.delay);
    }
  }

  /** A finger cannot rest on it: what its tap has shown stays until one taps elsewhere. */
  @Listen('pointerleave')
  hideFor(event: MouseEvent) {
    if (!isTouch(event)) {
      this.hide();
    }
  }

  private hide() {
    clearTimeout(this.waiting);
    this.layer?.release();
    if (this.visible) {
      this.visible = false;
      this.bubble.hidePopover();
    }
  }

  @Listen('keydown')
  onKeyDown(event: KeyboardEvent) {
    if (this.visible ? takeEscape(event) : event.code === 'Escape') {
      this.hide();
    }
  }

  render() {
    const tip = this.place?.middlewareData.arrow;
    // Nothing is there until the code that cleans it has loaded.
    const content = this.visible && cleanMarkup(this.content ?? '', () => forceUpdate(this.host));
    return (
      <span class="tooltip">
        <span
          aria-describedby="tooltip"
          class="tooltip__reference"
          onBlur={() => this.hide()}
          onClick={(event) => this.hideFor(event)}
          onFocus={({ target }) => target === this.reference && this.show()}
          ref={(reference) => (this.reference = reference ?? this.reference)}
          tabindex={0}
        >
          <slot />
        </span>
        <span
          class={`tooltip__layer tooltip__layer--${this.place?.placement}`}
          ref={(bubble) => (this.bubble = bubble ?? this.bubble)}
          style={{
            left: this.place && `${this.place.x}px`,
            top: this.place && `${this.place.y}px`,
          }}
        >
          {content && (
            <span class="tooltip__bubble" dir="auto" id="tooltip" part="tooltip__bubble" role="tooltip">
              <span innerHTML={content} />
              <span
                class="tooltip__arrow"
                ref={(element) => (this.arrow = element)}
                style={{
                  left: tip?.x === undefined ? '' : `${tip.x}px`,
                  top: tip?.y === undefined ? '' : `${tip.y}px`,
                }}
              />
            </span>
          )}
        </span>
      </span>
    );
  }

  private show() {
    clearTimeout(this.waiting);
    if (!this.visible) {
      this.visible = true;
      this.bubble.showPopover();
      requestAnimationFrame(() => this.visible && void this.layer?.follow(this.reference));
    }
  }
}

const isTouch = (event: MouseEvent) => event instanceof PointerEvent && event.pointerType === 'touch';

/** As the page has its spaces at the moment. */
function distance(): number {
  const space = getComputedStyle(document.documentElement).getPropertyValue('--s-space-12');
  return parseFloat(space) * PIXELS_PER_REM;
}
