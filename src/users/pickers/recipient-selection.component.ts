import { ChangeDetectionStrategy, Component, inject, type Signal, signal } from '@angular/core';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { type TextKey } from '@kavo/translations/text-key';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { PeoplePages } from './people-pages';
import { PickerComponent } from './picker.component';

export interface RecipientSelectionDialogData {
  /** The ids of those who are chosen already. */
  users: readonly string[];
  /** Shows the signed-in user among the chosen ones. */
  isCurrentUserShown: boolean;
  titleTranslationKey?: TextKey;
  options?: {
    /** The signed-in user is always chosen. */
    showActorBubble?: boolean;
    showBubbles?: boolean;
    /** The ids of others who can't be left out, as far as they are known by now. */
    fixed?: Signal<readonly string[]>;
  };
}

/** Picks among all people; closes with the ids of all that are chosen. */
@Component({
  selector: 'kavo-recipient-selection',
  imports: [PickerComponent],
  providers: [PeoplePages],
  template: `
    <kavo-picker
      isStep
      action="TASK.done"
      [title]="data.titleTranslationKey ?? 'TASK.assignTo'"
      [source]="pages"
      [fixed]="options.fixed?.() ?? []"
      [showsBubbles]="options.showBubbles !== false"
      [isCurrentUserShown]="data.isCurrentUserShown"
      [(picked)]="selected"
      (act)="dialog.close([...selected()])"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecipientSelectionComponent {
  protected readonly dialog = inject<DialogReference<unknown, string[]>>(DialogReference);
  protected readonly data = inject<RecipientSelectionDialogData>(DIALOG_DATA);
  protected readonly pages = inject<PeoplePages>(PeoplePages);
  protected readonly options = this.data.options ?? {};
  protected readonly selected = signal<readonly string[]>(
    this.options.showActorBubble && currentActor.id
      ? [...new Set([...this.data.users, currentActor.id])]
      : this.data.users,
  );

  constructor() {
    // Whoever is taken out and picked again stands last.
    const before = this.selected().toSorted();
    askBeforeLeaving(() => !deepEqual(this.selected().toSorted(), before));
    const users = inject(UsersFacade);
    // Whoever was chosen before may stand far down in the list.
    users.requestUsers(this.data.users);
    this.pages.list((query) => users.getShortProfilesFromApi$(query));
  }
}
