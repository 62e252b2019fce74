import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { hasOnlyFiles } from '@kavo/platform/page/files-from-event';
import Block from 'quill/blots/block';
import Break from 'quill/blots/break';
import Container from 'quill/blots/container';
import Cursor from 'quill/blots/cursor';
import Inline from 'quill/blots/inline';
import Scroll from 'quill/blots/scroll';
import Text from 'quill/blots/text';
import Quill, { Delta, Parchment } from 'quill/core';
import { MENTION_CLASS } from './mention-class';
import { withAddresses } from './with-addresses';

/** A linked name. As an element of its own direction it leaves the words around it in their order. */
class MentionBlot extends Inline {
  static override readonly blotName = 'link';
  static override readonly tagName = 'BDI';
  static override readonly className = MENTION_CLASS;

  static override create(userId: string): HTMLElement {
    const element = super.create() as HTMLElement;
    element.dataset['user'] = userId;
    return element;
  }

  static override formats(element: HTMLElement): string | undefined {
    return element.dataset['user'];
  }
}

const registry = new Parchment.Registry();
registry.register(Block, Break, Container, Cursor, Inline, Scroll, Text, MentionBlot);

/**
 * An editor that holds nothing but text and mentions. Load it when somebody may write; its keys, other than those for
 * moving and deleting, are up to the host.
 */
export function createPlainTextEditor(container: HTMLElement, placeholder: string): Quill {
  const editor: Quill = new Quill(container, {
    registry,
    placeholder,
    modules: {
      keyboard: {
        bindings: {
          // Tab leaves the editor, as it does every field.
          tab: null,
          'remove tab': null,
          indent: null,
          outdent: null,
          start: { key: 'PageUp', handler: () => editor.setSelection(0, 'user') },
          end: { key: 'PageDown', handler: () => editor.setSelection(editor.getLength(), 'user') },
        },
      },
      uploader: { handler: () => undefined },
    },
  });
  editor.root.role = 'textbox';
  editor.root.translate = false;
  editor.root.addEventListener('beforeinput', (event) => {
    if (event.inputType.startsWith('format')) {
      event.preventDefault();
    }
  });
  // On its way down, before the editor's own way of pasting, which takes away spaces.
  container.addEventListener('paste', (event) => paste(editor, event), { capture: true });
  return editor;
}

function paste(editor: Quill, event: ClipboardEvent): void {
  const text = event.clipboardData?.getData('text/plain').replace(/\r\n?/g, '\n');
  const range = editor.getSelection();
  if (!text || hasOnlyFiles(event) || !range || !editor.isEnabled()) {
    return;
  }
  event.preventDefault();
  const html = event.clipboardData?.getData('text/html') ?? '';
  const isTable = text.includes('\t') && /<td[\s>]/i.test(html);
  const words = isMobileDevice() || isNativeApp ? text : withAddresses(text, html);
  const pasted =
    html.includes(MENTION_CLASS) && !isTable
      ? editor.clipboard.convert({ html })
      : // With tabs a short name would shift the columns, so that somebody reads the wrong day.
        new Delta().insert(isTable ? words.replaceAll('\t', ' | ') : words);
  const { index, length } = range;
  const rest = editor.getLength() - index - length;
  editor.updateContents(new Delta().retain(index).delete(length).concat(pasted));
  // The host may have cut what was pasted.
  editor.setSelection(editor.getLength() - rest, 'user');
}
