import { isUuid } from '@kavo/platform/text/uuid';
import { type default as Quill, type Delta } from 'quill/core';

interface Stretch {
  start: number;
  end: number;
}

/** What one change took out of a document, and where it put something in. */
interface Edits {
  deletions: Stretch[];
  /** `at` counts in the document before the change, the stretch in the one after it. */
  insertions: (Stretch & { at: number; isLinked: boolean })[];
}

/**
 * Keeps mentions whole in an editor where they are linked text: whatever takes a part of one, or the space behind it,
 * takes all of it, and what is typed into one or at its edges is no part of it.
 */
export class MentionRepairs {
  /** To be deleted. */
  private remains: Stretch[] = [];
  /** To be plain text. */
  private additions: Stretch[] = [];

  constructor(private readonly editor: Quill) {}

  collect(change: Delta, before: Delta, source: string): void {
    if (this.editor.history.ignoreChange) {
      // Undoing brings back what was whole.
      return;
    }
    const isTyped = source === 'user';
    const { deletions, insertions } = readEdits(change);
    const mentions = findMentions(before).filter(
      (mention) => !this.remains.some((rest) => overlap(rest, mention)),
    );
    const cut = mentions.filter(({ start, end, isSpaceNext }) =>
      deletions.some(
        (deletion) => overlap(deletion, { start, end }) || (isTyped && deletion.start === end && isSpaceNext),
      ),
    );
    const split = mentions.filter(({ start, end }) => insertions.some(({ at }) => at > start && at < end));
    const typed = isTyped ? insertions.filter(({ isLinked }) => isLinked) : [];

    /** Where a stretch is after the change, without what was put into it. */
    const follow = ({ start, end }: Stretch): Stretch[] => {
      const borders = [start, ...insertions.map(({ at }) => at).filter((at) => at > start && at < end), end];
      return borders
        .slice(1)
        .map((border, index) => ({
          start: change.transformPosition(borders[index] ?? start),
          end: change.transformPosition(border, true),
        }))
        .filter((piece) => piece.end > piece.start);
    };
    const wasIdle = !this.isNeeded;
    this.remains = [...this.remains, ...cut].flatMap(follow);
    this.additions = [...[...this.additions, ...split].flatMap(follow), ...typed];
    if (wasIdle && this.isNeeded) {
      // The editor may be in the midst of more changes, as when a selection is typed over.
      queueMicrotask(() => this.repair());
    }
  }

  private get isNeeded(): boolean {
    return this.remains.length + this.additions.length > 0;
  }

  private repair(): void {
    const { editor, remains, additions } = this;
    this.remains = [];
    this.additions = [];
    // One step of undoing takes back both the change and its repair.
    editor.history.lastRecorded = Date.now();
    additions.forEach(({ start, end }) => editor.formatText(start, end - start, 'link', false));
    remains
      .sort((a, b) => b.start - a.start)
      .forEach(({ start, end }) => editor.deleteText(start, end - start));
  }
}

const overlap = (a: Stretch, b: Stretch) => a.start < b.end && a.end > b.start;

function readEdits({ ops }: Delta): Edits {
  const edits: Edits = { deletions: [], insertions: [] };
  let at = 0;
  let start = 0;
  for (const { insert, retain, delete: deleted = 0, attributes } of ops) {
    const kept = typeof retain === 'number' ? retain : 0;
    const inserted = typeof insert === 'string' ? insert.length : 0;
    if (deleted) {
      edits.deletions.push({ start: at, end: at + deleted });
    } else if (inserted) {
      edits.insertions.push({ at, start, end: start + inserted, isLinked: !!attributes?.['link'] });
    }
    at += kept + deleted;
    start += kept + inserted;
  }
  return edits;
}

function findMentions({ ops }: Delta): (Stretch & { isSpaceNext: boolean })[] {
  let end = 0;
  return ops.flatMap(({ insert, attributes }, index) => {
    const start = end;
    end += typeof insert === 'string' ? insert.length : 1;
    const next = ops[index + 1]?.insert;
    return isUuid(attributes?.['link'] as string | undefined)
      ? [{ start, end, isSpaceNext: typeof next === 'string' && next.startsWith(' ') }]
      : [];
  });
}
