import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { PeoplePages } from '@kavo/users/pickers/people-pages';
import { PickerComponent } from '@kavo/users/pickers/picker.component';
import {
  CreateGroupChatInfoComponent,
  type CreateGroupChatInfoDialogData,
} from './create-group-chat-info.component';
import { GroupChatCreation } from './group-chat-creation';

/** Picks the members of a new group chat, which gets its name in the next dialog. */
@Component({
  selector: 'kavo-create-group-chat',
  imports: [PickerComponent],
  providers: [GroupChatCreation, PeoplePages],
  template: `
    <kavo-picker
      #picker
      isStep
      title="CHAT.titleSelectPartner"
      action="TOPBAR.buttonContinue"
      [source]="pages"
      [(picked)]="picked"
      (act)="nameChat(picker.people())"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateGroupChatComponent {
  protected readonly pages = inject<PeoplePages>(PeoplePages);
  protected readonly picked = signal<readonly string[]>([]);
  private readonly dialogs = inject(DialogService);
  private readonly chat = inject(GroupChatCreation);

  constructor() {
    // Once the chat is there, all dialogs are left for it.
    askBeforeLeaving(() => this.picked().length > 0, { isBeingSaved: () => this.chat.isRunning() });
    const users = inject(UsersFacade);
    this.pages.list((query) => users.getShortProfilesFromApi$({ ...query, restriction: 'CHAT' }));
  }

  /** Whoever is dropped there is no longer picked here. */
  protected nameChat(members: readonly User[]): void {
    this.dialogs
      .modal<unknown, readonly User[]>(CreateGroupChatInfoComponent, {
        members,
        chat: this.chat,
      } satisfies CreateGroupChatInfoDialogData)
      .afterClosed()
      .subscribe((dropped = []) =>
        this.picked.update((ids) => ids.filter((id) => !dropped.some((user) => user.id === id))),
      );
  }
}
