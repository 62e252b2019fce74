import { merge, type Observable, tap } from 'rxjs';

/** What has been written, and what was there before. */
export interface Edit<Content> {
  before: Content;
  written: Content;
}

/**
 * What was written in dialogs that have closed and is not in the store yet: it is on its way, or the server would not take
 * it. The next dialog for the same thing has it back.
 */
export class SentEdits<Content> {
  /** By what they are about. A later edit holds those before it. */
  private readonly latest = new Map<string, Edit<Content> & { unanswered: number }>();

  /** Both tell by the id what the server has answered. */
  constructor(taken$: Observable<string>, refused$: Observable<string>) {
    merge(
      taken$.pipe(tap((id) => this.answer(id, true))),
      refused$.pipe(tap((id) => this.answer(id))),
    ).subscribe();
  }

  find(id: string): Edit<Content> | undefined {
    return this.latest.get(id);
  }

  isOnItsWay(id: string): boolean {
    return !!this.latest.get(id)?.unanswered;
  }

  add(id: string, edit: Edit<Content>): void {
    const unanswered = (this.latest.get(id)?.unanswered ?? 0) + 1;
    this.latest.set(id, { ...edit, unanswered });
  }

  /** A dialog was closed. What was refused before has been seen there. */
  leave(id: string): void {
    if (!this.isOnItsWay(id)) {
      this.latest.delete(id);
    }
  }

  private answer(id: string, isTaken = false): void {
    const edit = this.latest.get(id);
    if (edit && --edit.unanswered === 0 && isTaken) {
      this.latest.delete(id);
    }
  }
}
