import { parentOf } from '../dom/closest-element-deep';

const openers = new WeakMap<Element, HTMLElement>();

/** Called by each layer when it opens, with what had the focus before or opens it. */
export function rememberOpener(layer: Element, opener: Element | null | undefined): void {
  if (opener) {
    openers.set(layer, opener as HTMLElement);
  }
}

/**
 * Where the focus returns to: what had it, or, when that lay in a layer that has closed since, what had opened that one.
 * A question asked from a menu ends at the menu's button.
 */
export function returnTarget(focusedBefore: HTMLElement): HTMLElement {
  if (focusedBefore.checkVisibility()) {
    return focusedBefore;
  }
  for (let around: Element | null = focusedBefore; around; around = parentOf(around)) {
    const opener = openers.get(around);
    if (opener) {
      return returnTarget(opener);
    }
  }
  return focusedBefore;
}
