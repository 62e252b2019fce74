import type Quill from 'quill/core';

/**
 * Takes in a word that an input method is still showing. Until then the editor's document lacks it, and a change of the
 * document would lose it.
 */
export function finishWord(editor: Quill): void {
  if (editor.composition.isComposing) {
    // An input method hands over its word when the field is left.
    editor.root.blur();
    // Focused again before the document takes the word in, or the caret would go back to where the word began.
    editor.root.focus({ preventScroll: true });
    editor.scroll.batchEnd();
  }
}
