import { parentOf } from '../dom/closest-element-deep';

const openers = new WeakMap<Element, HTMLElement>();

/** Called by each layer when it opens, with what had the focus before or opens it. */
export function rememberOpener(layer: Element, opener: Element | null | undefined): void {
  // Two questions may lead to each other and back: then what has opened the first one counts.
  if (opener && !leadsBackTo(layer, opener)) {
    openers.set(layer, opener as HTMLElement);
  }
}

function leadsBackTo(layer: Element, start: Element): boolean {
  let around: Element | null = start;
  while (around && around !== layer) {
    around = openers.get(around) ?? parentOf(around);
  }
  return !!around;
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
