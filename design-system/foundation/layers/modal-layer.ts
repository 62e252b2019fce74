import { createFocusTrap, type FocusTrap } from 'focus-trap';
import { innermostFocus } from '../dom/has-focus-within';
import { aboveLayers } from './above-layers';
import { keepFocus } from './keep-focus';
import { layerInput } from './layer-input';
import { lockScrolling } from './lock-scrolling';
import { rememberOpener, returnTarget } from './return-target';

/** As long as a layer takes to fade. */
const FADE = 150;

interface ModalOptions {
  /** What gets the focus at first, unless a field in the layer asks for it; without it the layer itself. */
  focusFirst?: () => HTMLElement | null | undefined;
  /** Keeps the page behind from scrolling. */
  locksScrolling?: boolean;
  /** Told when the layer begins to fade, and when it is gone or open again. */
  onFade: (isFading: boolean) => void;
}

/**
 * Something that lies over the whole page and keeps the focus until it closes. The browser shows it above everything else,
 * where nothing cuts it off.
 */
export class ModalLayer {
  private trap?: FocusTrap;
  private fade?: ReturnType<typeof setTimeout>;
  private unlockScrolling?: () => void;

  constructor(
    /** Asked from the first opening on. */
    private readonly container: () => HTMLElement,
    private readonly options: ModalOptions,
  ) {}

  /** Also while it fades: then it stays. */
  open() {
    this.endFade();
    const container = this.container();
    if (!container.matches(':popover-open')) {
      const { host } = container.getRootNode() as ShadowRoot;
      rememberOpener(host, innermostFocus());
      container.removeAttribute('aria-hidden');
      container.popover = 'manual';
      container.showPopover();
      layerInput.noteNewPlace();
      aboveLayers.forEach((rise) => rise());
      this.trap ??= this.makeTrap(container, host);
      this.trap.activate();
    }
    if (this.options.locksScrolling) {
      this.unlockScrolling ??= lockScrolling();
    }
  }

  /** Calls back once it is hidden. Nothing happens while it fades already. */
  close(onClosed?: () => void) {
    if (this.fade !== undefined) {
      return;
    }
    layerInput.noteNewPlace();
    this.releaseScrolling();
    this.options.onFade(true);
    this.fade = setTimeout(() => {
      this.hide();
      onClosed?.();
    }, FADE);
  }

  /** At once: the focus returns to where it was. */
  hide() {
    this.endFade();
    this.releaseScrolling();
    if (this.trap) {
      const container = this.container();
      container.setAttribute('aria-hidden', 'true');
      if (container.matches(':popover-open')) {
        container.hidePopover();
        layerInput.noteNewPlace();
      }
      this.trap.deactivate();
    }
  }

  private makeTrap(container: HTMLElement, host: Element) {
    keepFocus(container, () => container.focus());
    container.addEventListener('keydown', pressOnce);
    return createFocusTrap(container, {
      allowOutsideClick: true,
      delayInitialFocus: false,
      // Whoever is told that it has closed may move the focus on.
      delayReturnFocus: false,
      // The element closes by this key, after it has faded.
      escapeDeactivates: false,
      fallbackFocus: container,
      initialFocus: () =>
        host.querySelector<HTMLElement>('[autofocus]') ?? this.options.focusFirst?.() ?? container,
      setReturnFocus: (focusedBefore) => returnTarget(focusedBefore as HTMLElement),
      tabbableOptions: { getShadowRoot: true },
    });
  }

  private endFade() {
    clearTimeout(this.fade);
    this.fade = undefined;
    this.options.onFade(false);
  }

  private releaseScrolling() {
    this.unlockScrolling?.();
    this.unlockScrolling = undefined;
  }
}

/** An action may leave its layer open: held, the key would press it again and again. */
function pressOnce(event: KeyboardEvent) {
  const [target] = event.composedPath() as Element[];
  if (event.repeat && event.key === 'Enter' && target?.matches('a, button, input')) {
    event.preventDefault();
  }
}
