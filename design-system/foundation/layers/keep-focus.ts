import { innermostFocus } from '../dom/has-focus-within';

/**
 * When what has the focus in a layer is taken away or disabled, the layer takes it: no key, not even Escape, would reach it
 * any more.
 */
export function keepFocus(layer: HTMLElement, takeFocus: () => void): void {
  layer.addEventListener('focusout', (event) => {
    const [left] = event.composedPath() as HTMLElement[];
    // Whoever takes it away may lead the focus on.
    setTimeout(() => {
      const isGone = !left?.checkVisibility() || left.matches(':disabled');
      if (isGone && innermostFocus() === document.body && layer.checkVisibility()) {
        takeFocus();
      }
    });
  });
}
