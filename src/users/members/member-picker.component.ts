import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { PickerComponent } from '../pickers/picker.component';
import { MemberPages } from './member-pages';
import { type OpenToPeople } from './members-source';

/** Adds people to a group, a group chat or a task; closes with true once they are in. */
@Component({
  selector: 'kavo-member-picker',
  imports: [PickerComponent],
  providers: [MemberPages],
  template: `
    <kavo-picker
      [title]="source.pickerTitleKey"
      [action]="addKey"
      [canAct]="picked().length > 0"
      [isBusy]="isSending()"
      [source]="pages"
      [fixed]="members()"
      [showsBubbles]="false"
      [(picked)]="picked"
      (act)="save()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MemberPickerComponent {
  private readonly dialog = inject<DialogReference<unknown, boolean>>(DialogReference);
  protected readonly pages = inject(MemberPages);
  protected readonly source = inject<OpenToPeople>(DIALOG_DATA);
  protected readonly addKey = `${this.source.texts}.add` as const;

  protected readonly members = signal<readonly string[]>([]);
  /** In the order in which they were picked. */
  protected readonly picked = signal<readonly string[]>([]);
  protected readonly isSending = signal(false);

  constructor() {
    askBeforeLeaving(() => this.picked().length > 0, { isBeingSaved: () => this.isSending() });
    this.pages.open(this.source, { filter: 'ALL', adminsFirst: false }, (people) => {
      const members = people.filter(({ role, isMember = !!role }) => isMember).map(({ id }) => id);
      this.members.update((known) => [...new Set([...known, ...members])]);
    });
  }

  protected save(): void {
    this.isSending.set(true);
    this.source.add([...this.picked()]).subscribe({
      complete: () => this.dialog.close(true),
      error: (error: unknown) => {
        this.isSending.set(false);
        this.pages.tell(this.source, error);
      },
    });
  }
}
