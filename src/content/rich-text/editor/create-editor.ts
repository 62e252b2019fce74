import Quill, { Delta, Parchment } from 'quill/core';
import Block from 'quill/blots/block';
import Break from 'quill/blots/break';
import Cursor from 'quill/blots/cursor';
import Inline from 'quill/blots/inline';
import Scroll from 'quill/blots/scroll';
import Text from 'quill/blots/text';
import Bold from 'quill/formats/bold';
import Header from 'quill/formats/header';
import Indent from 'quill/formats/indent';
import Italic from 'quill/formats/italic';
import List, { ListContainer } from 'quill/formats/list';
import Script from 'quill/formats/script';
import Strike from 'quill/formats/strike';
import Underline from 'quill/formats/underline';
import { BodyImageEmbed, BodyVideoEmbed } from './body-embeds';
import { pasteCell } from './clean-paste';
import { EditorClipboard } from './editor-clipboard';
import { EditorLink } from './editor-link';
import { EditorLinkHandler } from './editor-link-handler';
import { listBeginning } from './list-beginning';
import { PastedFiles } from './pasted-files';
import { writtenColor } from './written-color';

export { AddressQuestions } from './address-questions';
export { BodyImageUploads } from './body-image-uploads';

Quill.debug('error');
Quill.register(
  {
    'modules/clipboard': EditorClipboard,
    'modules/linkify': EditorLinkHandler,
    'modules/uploader': PastedFiles,
  },
  true,
);

/** Its numbers and dots stand where its own words begin, as they do for readers. */
class DocumentList extends ListContainer {
  static override create(value?: unknown): HTMLElement {
    const list = super.create(value) as HTMLElement;
    list.dir = 'auto';
    return list;
  }
}

/** All that a document may hold. Other editors of the page have lists of their own. */
const registry = new Parchment.Registry();
registry.register(Scroll, Block, Break, Cursor, Inline, Text);
registry.register(Bold, Italic, Underline, Strike, Script, EditorLink, writtenColor);
registry.register(Header, DocumentList, List, Indent, BodyImageEmbed, BodyVideoEmbed);

export function createEditor(container: HTMLElement, onFiles: (files: File[]) => void): Quill {
  return new Quill(container, {
    registry,
    modules: {
      linkify: true,
      clipboard: {
        matchers: [
          ['script, noscript, template, title, br.Apple-interchange-newline', () => new Delta()],
          ['td, th', pasteCell],
        ],
      },
      uploader: { onFiles },
      history: { userOnly: true },
      keyboard: {
        bindings: {
          // The key leads on to the next control; it only indents the items of lists.
          tab: null,
          'list autofill': listBeginning,
        },
      },
    },
  });
}
