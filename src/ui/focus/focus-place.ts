import { isMobileDevice } from '@kavo/platform/device/device-kind';

const REACHABLE = 'a[href], button, input, select, textarea, [tabindex], [contenteditable=true]';
const TYPED_INTO =
  'textarea, [contenteditable=true], input:not([type=checkbox], [type=radio], [type=button], [readonly])';
/** What is complete in itself: whoever loses their place in it does not look for it elsewhere. */
const REGION = 'kavo-page, main, [role=dialog], [role=menu]';
const TITLE = ':is(main, [role=main]) :is(h1, [role=heading][aria-level="1"])';

/** Where the focus is or was, and what lies around it. */
export class FocusPlace {
  private readonly neighbours: readonly HTMLElement[];

  constructor(private readonly element: Element | null) {
    const region = element?.closest(REGION) ?? document.body;
    const all = [...region.querySelectorAll<HTMLElement>(REACHABLE)];
    const position = all.findIndex((each) => each === element);
    this.neighbours = position < 0 ? [] : [...all.slice(position + 1), ...all.slice(0, position).reverse()];
  }

  get isGone(): boolean {
    return !canTakeFocus(this.element);
  }

  /**
   * Puts the focus back, or to what follows where that is gone, unless somebody has led it elsewhere. Nobody finds
   * themselves in a field that they have not chosen, and on a phone none calls up the keyboard.
   */
  takeFocus(): boolean {
    if (document.activeElement && document.activeElement !== document.body) {
      return true;
    }
    const isOwn = canTakeFocus(this.element) && !(isMobileDevice() && this.element.matches(TYPED_INTO));
    const target = isOwn
      ? this.element
      : this.neighbours.find((each) => each.tabIndex >= 0 && !each.matches(TYPED_INTO) && canTakeFocus(each));
    target?.focus({ preventScroll: true });
    return !!target;
  }
}

/** Whether nobody has led the focus anywhere: a new page begins with its title only for want of anything better. */
export function isFocusFree(): boolean {
  const focused = document.activeElement;
  // What has just gone out of reach, as the list does in a narrow window, is about to lose it.
  return !focused || focused === document.body || focused.matches(`${TITLE}, [inert] *`);
}

/** That of the page, which can take the focus from then on. */
export function findTitle(): HTMLElement | undefined {
  // A list may stand before it.
  const title = [...document.querySelectorAll<HTMLElement>(TITLE)].findLast(canTakeFocus);
  title?.setAttribute('tabindex', '-1');
  return title;
}

function canTakeFocus(element: Element | null): element is HTMLElement {
  return (
    element instanceof HTMLElement &&
    element !== document.body &&
    element.isConnected &&
    !element.matches(':disabled') &&
    !element.closest('[inert]') &&
    (element.checkVisibility?.({ visibilityProperty: true }) ?? true)
  );
}
