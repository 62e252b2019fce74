import { flip, limitShift, offset, shift, size } from '@floating-ui/dom';
import {
  Component,
  Element,
  Event,
  type EventEmitter,
  Host,
  Listen,
  Method,
  Prop,
  State,
} from '@stencil/core';
import { elementsById } from '../../foundation/dom/elements-by-id';
import { hasFocusWithin } from '../../foundation/dom/has-focus-within';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { querySelectorDeep } from '../../foundation/dom/query-selector-deep';
import { joinClassNames } from '../../foundation/join-class-names';
import { FloatingLayer } from '../../foundation/layers/floating-layer';
import { keepFocus } from '../../foundation/layers/keep-focus';
import { layerInput } from '../../foundation/layers/layer-input';
import { lockScrolling } from '../../foundation/layers/lock-scrolling';
import { rememberOpener } from '../../foundation/layers/return-target';
import { takeEscape } from '../../foundation/layers/take-escape';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';
import { type Placement } from './placement';

/** As long as the panel takes to fade. */
const CLOSING_TIME = 150;

/** Of a panel, in pixels, however little room there is beside its trigger. */
const LEAST_HEIGHT = 160;

/** What a browser would pass on a click to, were it not on these themselves. */
const CONTROLS = 'a[href], button, input, select, textarea, label';

/**
 * A panel beside the element that opens it, such as a menu; on phones a sheet at the bottom of the screen. What is chosen in it
 * doesn't close it: the page does, by `close()`.
 *
 * @slot - What the panel shows. The first menu item or list box in it gets the focus.
 */
@Component({ tag: 'vorno-popover', styleUrl: 'vorno-popover.css', shadow: true })
export class VornoPopover {
  @Element() private readonly host!: HTMLVornoPopoverElement;

  /** How the panel grows when it opens. */
  @Prop() readonly animation: 'scale-in-xy' | 'scale-in-y' = 'scale-in-xy';
  /** Lets the page scroll behind the sheet. */
  @Prop() readonly disableScrollLock?: boolean;
  /** Moves the panel to the other side of its trigger where it doesn't fit. */
  @Prop() readonly enableSideSwitch: boolean = true;
  @Prop() readonly label?: string;
  /** Pixels between trigger and panel; of two, the second moves the panel along the trigger. */
  @Prop() readonly offset: number | [number, number] = 8;
  @Prop() readonly placement: Placement = 'bottom-start';
  /** The id that this element gets. */
  @Prop() readonly popoverId?: string;
  /** The id of the element that opens and closes the panel. */
  @Prop() readonly trigger?: string;
  /** As wide as the parent element, or as the nearest element around it that this selector fits. */
  @Prop() readonly useContainerWidth?: boolean | string;

  @State() private active = false;
  @State() private closing = false;

  @Event() popoverOpen!: EventEmitter<void>;
  @Event() popoverClose!: EventEmitter<void>;

  private frame!: HTMLElement;
  private panel!: HTMLElement;
  private scroller!: HTMLElement;
  private layer?: FloatingLayer;
  private unlockScrolling?: () => void;
  private triggerObserver?: MutationObserver;
  private fade?: ReturnType<typeof setTimeout>;
  /** When the latest click began, which may be the one that opens it. */
  private wasActive = false;
  private wasPressedInside = false;

  componentDidLoad() {
    // The browser shows it above the whole page, where nothing cuts it off.
    this.frame.popover = 'manual';
    keepFocus(this.panel, () => this.takeFocus());
    this.layer = new FloatingLayer(
      this.panel,
      () =>
        isMobileViewport()
          ? undefined
          : {
              placement: this.placement,
              middleware: [
                offset(this.distance()),
                shift(),
                this.enableSideSwitch && flip(),
                size({ apply: this.fitHeight }),
                // Rather over its trigger than out of the window.
                shift({ mainAxis: false, crossAxis: true, limiter: limitShift() }),
              ],
            },
      (place) => {
        // At once: what gets the focus would otherwise be scrolled to where it isn't.
        this.panel.style.left = place ? `${place.x}px` : '';
        this.panel.style.top = place ? `${place.y}px` : '';
      },
    );
    void this.awaitTrigger();
  }

  disconnectedCallback() {
    this.triggerObserver?.disconnect();
    this.layer?.release();
    this.unlockScrolling?.();
    if (this.active) {
      this.hide();
      this.returnFocus();
    }
  }

  @Method()
  async open(): Promise<void> {
    if (this.active) {
      return;
    }
    this.adjustWidth();
    this.active = true;
    this.frame.showPopover();
    this.noteLayer();
    this.popoverOpen.emit();
    this.describeTrigger();
    rememberOpener(this.host, this.nativeTrigger());
    requestAnimationFrame(() => void this.settle());
  }

  @Method()
  async close(): Promise<void> {
    if (!this.active || this.closing) {
      return;
    }
    this.popoverClose.emit();
    this.noteLayer(this.wasPressedInside);
    this.layer?.release();
    this.closing = true;
    this.fade = setTimeout(() => this.hide(), CLOSING_TIME);
    this.unlockScrolling?.();
    this.returnFocus();
    // Whoever goes on at once gets to the next field, not into what is fading.
    this.panel.inert = true;
  }

  /** Whoever selects a text in it may let go outside, which the browser takes for a click there. */
  @Listen('pointerdown', { target: 'window', capture: true })
  onPointerDown(event: PointerEvent) {
    this.wasPressedInside = event.composedPath().includes(this.host);
  }

  /** Looks for the trigger at each click: it may have come later than the popover, or anew. */
  @Listen('click', { target: 'document', capture: true })
  onDocumentClick(event: MouseEvent) {
    this.wasActive = this.active;
    const path: Partial<Element>[] = event.composedPath();
    // A long list may have a menu for each of its items: none of them searches the page for a click that is not for it.
    const trigger = path.some(({ id }) => id === this.trigger) ? this.findTrigger() : undefined;
    if (trigger && path.includes(trigger)) {
      trigger.addEventListener('click', this.toggle, { once: true });
    }
  }

  @Listen('click', { target: 'window' })
  onWindowClick(event: MouseEvent) {
    if (this.wasActive && !this.wasPressedInside && !event.composedPath().includes(this.host)) {
      void this.close();
    }
    // The next click may come without a press, as from a screen reader.
    this.wasPressedInside = false;
  }

  @Listen('focusin', { target: 'window' })
  onWindowFocusIn(event: FocusEvent) {
    // A press on the trigger brings it the focus before the click, which closes by itself.
    if (this.active && !event.composedPath().includes(this.host) && !this.findTrigger()?.matches(':active')) {
      void this.close();
    }
  }

  render() {
    return (
      // Without one, it keeps the id that its page has given it.
      <Host id={this.popoverId ?? (this.host.id || undefined)}>
        <div
          class={joinClassNames('popover', `popover--animation-${this.animation}`, {
            'popover--active': this.active,
            'popover--inactive': !this.active,
            'popover--closing': this.closing,
          })}
          onKeyDown={this.onKeyDown}
          ref={(frame) => (this.frame = frame ?? this.frame)}
        >
          <div
            aria-hidden={`${!this.active}`}
            aria-label={this.label}
            class="popover__panel"
            onClick={keepFromLabel}
            ref={(panel) => (this.panel = panel ?? this.panel)}
            role="dialog"
            tabindex={-1}
          >
            <div class="popover__handle" />
            <div class="popover__scroller" ref={(scroller) => (this.scroller = scroller ?? this.scroller)}>
              <slot />
            </div>
          </div>
          {this.active && (
            <div
              class="popover__backdrop"
              onClick={() => void this.close()}
              // Or a second tap would take the focus out of the panel, and Escape with it.
              onMouseDown={(event) => event.preventDefault()}
            />
          )}
        </div>
      </Host>
    );
  }

  private readonly toggle = (event: Event) => {
    event.stopPropagation();
    void (this.active ? this.close() : this.open());
  };

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (this.active && takeEscape(event)) {
      void this.close();
    }
  };

  /** What an opened panel needs once it is drawn. */
  private async settle() {
    const trigger = this.findTrigger();
    if (trigger) {
      await this.layer?.follow(trigger);
    }
    if (!this.active || this.closing) {
      this.layer?.release();
      return;
    }
    this.takeFocus();
    this.scroller.scrollTop = 0;
    if (isMobileViewport() && !this.disableScrollLock) {
      this.unlockScrolling = lockScrolling();
    }
  }

  /** Beside the panel one may click on as quickly as one likes, but on a phone it lies over the whole page. */
  private noteLayer(wasPressedInside = false) {
    if (wasPressedInside || isMobileViewport()) {
      layerInput.noteNewPlace();
    } else {
      layerInput.noteNewPanel();
    }
  }

  private takeFocus() {
    const targets = querySelectorAllDeep(this.host, '[role="menuitem"], [role="listbox"]') as HTMLElement[];
    // Not all take the focus: an item may be disabled, a list closed.
    [...targets, this.panel].find((target) => {
      target.focus();
      return hasFocusWithin(this.host);
    });
  }

  private hide() {
    clearTimeout(this.fade);
    this.active = false;
    this.closing = false;
    this.panel.inert = false;
    if (this.frame.matches(':popover-open')) {
      this.frame.hidePopover();
    }
    this.describeTrigger();
  }

  /** Whoever has gone on to another field stays there. */
  private returnFocus() {
    if (hasFocusWithin(this.host) || document.activeElement === document.body) {
      this.nativeTrigger()?.focus();
    }
  }

  private readonly fitHeight = ({ availableHeight }: { availableHeight: number }) => {
    const height = Math.max(availableHeight, LEAST_HEIGHT);
    this.panel.style.setProperty('--popover-room', `${height}px`);
  };

  private distance() {
    const [mainAxis, crossAxis] = Array.isArray(this.offset) ? this.offset : [this.offset, 0];
    return { mainAxis, crossAxis };
  }

  private adjustWidth() {
    const wanted = `${this.useContainerWidth || 'false'}`;
    const { style } = this.panel;
    style.width = '';
    style.maxWidth = '';
    if (wanted !== 'false' && !isMobileViewport()) {
      const container =
        (wanted !== 'true' && this.host.closest<HTMLElement>(wanted)) || this.host.parentElement;
      // Not `clientWidth`: elements that stand in a line have none.
      style.width = `${container?.offsetWidth}px`;
      style.maxWidth = 'none';
    }
  }

  /** Elements in different parts of a page may have the same id: the nearest is meant. */
  private findTrigger(): HTMLElement | undefined {
    return (
      this.findNearTrigger() ??
      (this.trigger ? querySelectorDeep(document, idSelector(this.trigger)) : undefined)
    );
  }

  private findNearTrigger() {
    const root = this.host.getRootNode() as Document | ShadowRoot;
    return (this.trigger && root.querySelector<HTMLElement>(idSelector(this.trigger))) || undefined;
  }

  /** Of an element of the kit that has no focus of its own, what it has drawn: that gets it, and is read out. */
  private nativeTrigger(trigger = this.findTrigger()): HTMLElement | undefined {
    const isFrame = trigger?.localName.startsWith('vorno-') && !trigger.hasAttribute('tabindex');
    const inner = isFrame && (trigger?.firstElementChild ?? trigger?.shadowRoot?.firstElementChild);
    return (inner as HTMLElement | null) || trigger;
  }

  private async awaitTrigger() {
    if (!this.trigger) {
      return;
    }
    const trigger = this.findNearTrigger() ?? (await elementsById()).get(this.trigger);
    if (trigger) {
      // Until then, an element of the kit has drawn nothing to describe.
      await (trigger as Partial<HTMLVornoButtonElement>).componentOnReady?.();
      this.describeTrigger(trigger);
    } else if (this.host.isConnected) {
      this.triggerObserver = new MutationObserver((changes) => {
        if (changes.some(bringsElements)) {
          this.triggerObserver?.disconnect();
          void this.awaitTrigger();
        }
      });
      this.triggerObserver.observe(this.host.getRootNode(), {
        attributeFilter: ['class'],
        attributeOldValue: true,
        childList: true,
        subtree: true,
      });
    }
  }

  private describeTrigger(found?: HTMLElement) {
    const trigger = this.nativeTrigger(found);
    if (this.host.id) {
      trigger?.setAttribute('aria-controls', this.host.id);
    }
    trigger?.setAttribute('aria-expanded', `${this.active}`);
    trigger?.setAttribute('aria-haspopup', 'dialog');
  }
}

/** Either new ones, or what an element of the kit has drawn: it gets this class then. No other change is worth a search of the page. */
const bringsElements = ({ addedNodes, oldValue, target, type }: MutationRecord) =>
  type === 'childList'
    ? [...addedNodes].some((node) => node instanceof HTMLElement)
    : (target as HTMLElement).matches('.hydrated') && !oldValue?.includes('hydrated');

const idSelector = (id: string) => `#${CSS.escape(id)}`;

/** Within a label, the browser would pass the click on to the field, which would open the panel again. */
const keepFromLabel = (event: MouseEvent) => {
  const [target] = event.composedPath();
  if (!(target instanceof HTMLElement && target.closest(CONTROLS))) {
    event.preventDefault();
  }
};
