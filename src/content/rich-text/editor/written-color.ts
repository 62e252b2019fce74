import { Parchment } from 'quill/core';

const PROPERTY = '--written-color';

/**
 * Colours are kept as they were written, where the browser would rewrite them, and the styles make them readable on
 * light and dark paper alike.
 */
class WrittenColor extends Parchment.StyleAttributor {
  override add(element: HTMLElement, value: string): boolean {
    element.style.setProperty(PROPERTY, value);
    return true;
  }

  override remove(element: HTMLElement): void {
    element.style.removeProperty(PROPERTY);
    if (!element.getAttribute('style')) {
      element.removeAttribute('style');
    }
  }

  override value(element: HTMLElement): string {
    return element.style.getPropertyValue(PROPERTY);
  }
}

export const writtenColor = new WrittenColor('color', PROPERTY, { scope: Parchment.Scope.INLINE });
