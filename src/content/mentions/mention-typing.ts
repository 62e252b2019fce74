import { signal } from '@angular/core';
import { type NormalUser } from '@kavo/model/users/user';
import { type default as Quill, type Delta } from 'quill/core';
import { finishWord } from './finish-word';
import { MENTION_CLASS } from './mention-class';
import { MentionRepairs } from './mention-repairs';

/** An "@" that starts a word, and fewer than 25 characters up to the caret. */
const SEARCH = /(?:^|\s)@([^@,]{0,24})$/;

/**
 * How people are mentioned in a plain-text editor: "@" starts a search, and the person chosen takes its place. The
 * host gives `searchTerm` to a list of candidates and what is chosen there to `insert`.
 */
export class MentionTyping {
  private readonly term = signal<string | undefined>(undefined);
  private readonly repairs: MentionRepairs;
  private readonly listening = new AbortController();

  /** What was typed after the "@", while somebody is being searched for. */
  readonly searchTerm = this.term.asReadonly();

  constructor(private readonly editor: Quill) {
    this.repairs = new MentionRepairs(editor);
    editor.on('text-change', this.onChange);
    editor.on('selection-change', this.onMove);
    const { signal } = this.listening;
    // The editor's own events wait until an input method has finished its word.
    editor.root.addEventListener('input', () => this.search(true), { signal });
    editor.root.addEventListener('blur', () => this.close(), { signal });
  }

  insert(user: Pick<NormalUser, 'id' | 'displayName'>): void {
    const term = this.term() ?? '';
    finishWord(this.editor);
    this.replaceSearch(term, user);
  }

  close(): void {
    this.term.set(undefined);
  }

  dispose(): void {
    this.listening.abort();
    this.editor.off('text-change', this.onChange);
    this.editor.off('selection-change', this.onMove);
  }

  private readonly onMove = () => this.search(false);

  private readonly onChange = (change: Delta, before: Delta, source: string) => {
    this.repairs.collect(change, before, source);
    // The editor puts the caret back when it is done with the change. What comes from another window searches for nobody.
    queueMicrotask(() => this.search(source === 'user'));
  };

  private search(mayStart: boolean): void {
    const term = SEARCH.exec(textBeforeCaret(this.editor.root, mayStart))?.[1];
    if (this.term() !== undefined || (mayStart && term === '')) {
      this.term.set(term);
    }
  }

  private replaceSearch(term: string, { id, displayName }: Pick<NormalUser, 'id' | 'displayName'>): void {
    const { editor } = this;
    const caret = editor.getSelection(true).index;
    const start = Math.max(0, editor.getText().lastIndexOf('@', caret - 1));
    const name = `@${displayName}`;
    editor.updateContents([
      ...(start ? [{ retain: start }] : []),
      { insert: name, attributes: { link: id } },
      { insert: ' ' },
      { delete: term.length + 1 },
    ]);
    editor.setSelection(start + name.length + 1, 'user');
    this.close();
  }
}

/** In the caret's line. A mention counts as one character, whose "@" starts nothing. */
function textBeforeCaret(root: HTMLElement, isTyped: boolean): string {
  const selection = getSelection();
  // While an input method is at work, Safari selects what it has put in. An undo may select the "@" as well.
  const isCaret = selection?.isCollapsed || (isTyped && !String(selection).includes('@'));
  const caret = isCaret ? selection?.focusNode : null;
  const line = (caret instanceof Element ? caret : caret?.parentElement)?.closest('p');
  if (!selection || !caret || !line || !root.contains(line)) {
    return '';
  }
  const range = document.createRange();
  range.setStart(line, 0);
  range.setEnd(caret, selection.focusOffset);
  const content = range.cloneContents();
  content.querySelectorAll(`.${MENTION_CLASS}`).forEach((mention) => mention.replaceWith('\uFFFC'));
  return content.textContent;
}
