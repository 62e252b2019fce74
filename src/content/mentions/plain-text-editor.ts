import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import Block from 'quill/blots/block';
import Break from 'quill/blots/break';
import Container from 'quill/blots/container';
import Cursor from 'quill/blots/cursor';
import Inline from 'quill/blots/inline';
import Scroll from 'quill/blots/scroll';
import Text from 'quill/blots/text';
import Quill, { Delta, Parchment } from 'quill/core';
import { MENTION_CLASS } from './mention-class';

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

/**
 * Word and mail programs also mark parts of a text with elements that lead nowhere, or only up and down in it; phones
 * mark dates and numbers.
 */
const LINK = ['http', 'mailto:', 'file:'].map((start) => `a[href^="${start}" i]`).join();

/** A word, also behind a sign: of "Plan/Menu" two links would become one address. */
const GOES_ON = /^[!-/:-@[-`{-~]*[\p{L}\p{N}\p{S}]/u;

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
  if (!text || !range || !editor.isEnabled()) {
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

/**
 * The plain text has all lines, spaces and numbers of a list, but not where its links lead: an address takes the place of
 * words that don't say it. They are found behind whatever comes before them in `html`.
 */
function withAddresses(text: string, html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  // Some browsers name an address that is copied by the title of its page, and Outlook puts each behind its words.
  const known = new Set(text.split(/[\s<>]+/));
  const links = Array.from(body.querySelectorAll<HTMLAnchorElement>(LINK)).filter(
    (link) => hidesAddress(link) && !known.has(link.href),
  );
  if (!links.length) {
    return text;
  }
  links.forEach((link) => link.replaceChildren(link.textContent));
  const letters = lettersOf(text);
  const places = Array.from(text.matchAll(/\S/g), ({ index }) => index);
  const parts: string[] = [];
  let read = 0;
  let written = 0;
  const nodes = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const { parentElement, textContent } = nodes.currentNode;
    const words = lettersOf(textContent ?? '');
    const start = letters.indexOf(words, read);
    if (words && start >= 0) {
      read = start + words.length;
      const link = links.find((each) => each === parentElement);
      if (link) {
        // Where words are not parted by spaces, they would become part of the address.
        const before = text.slice(written, places[start]).replace(/[\p{L}\p{N}\p{S}]$/u, '$& ');
        written = (places[read - 1] ?? 0) + 1;
        parts.push(before, link.href, GOES_ON.test(text.slice(written)) ? ' ' : '');
      }
    }
  }
  return parts.join('') + text.slice(written);
}

/** "Plan.pdf" does, though its address may end so. */
function hidesAddress(link: HTMLAnchorElement): boolean {
  const words = withoutFrame(link.textContent.trim());
  const address = link.protocol === 'mailto:' ? link.pathname : (link.getAttribute('href') ?? '');
  return !!words && words !== withoutFrame(address);
}

/** What people write of an address. */
const withoutFrame = (address: string) => address.toLowerCase().replace(/^(https?:\/\/)?(www\.)?|\/$/g, '');

/** Programs break lines in their own ways, and what a page shows in capitals may be written in small letters. */
const lettersOf = (text: string) =>
  text.replace(/\s/g, '').replace(/[^]/g, (letter) => letter.toLowerCase().charAt(0));
