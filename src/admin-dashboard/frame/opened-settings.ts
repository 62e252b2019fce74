import { computed, signal } from '@angular/core';
import { type Observable } from 'rxjs';
import { SavedSettings } from './saved-settings';

/** The settings of the record whose pages are open. What is still being saved of the others outlives their pages. */
export class OpenedSettings<Record extends object> {
  private readonly all = new Map<string, SavedSettings<Record>>();
  private readonly opened = signal<SavedSettings<Record> | undefined>(undefined);

  /** With every change that is being saved; nothing while it is being loaded. */
  readonly shown = computed(() => this.opened()?.shown());
  /** What could not be saved of it. */
  readonly refused = computed((): Partial<Record> => this.opened()?.refused() ?? {});

  constructor(
    private readonly read: (id: string) => Observable<Record>,
    private readonly tellFailure: () => void,
  ) {}

  open(id: string): Observable<Record> {
    const settings = this.all.get(id) ?? new SavedSettings(() => this.read(id), this.tellFailure);
    this.all.set(id, settings);
    this.opened.set(settings);
    return settings.load();
  }

  /** It is deleted: what stands in its fields as its page closes has nowhere to go. */
  forget(id: string): void {
    this.all.delete(id);
  }

  /** What was typed into one record is told as its page closes, when the next may be open already. */
  save(id: string, ...change: Parameters<SavedSettings<Record>['save']>): void {
    this.all.get(id)?.save(...change);
  }
}
