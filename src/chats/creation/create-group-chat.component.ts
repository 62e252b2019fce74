import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { AvatarBubblesBarComponent } from '@kavo/ui/people/avatar-bubbles-bar.component';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { UserSelectItemComponent } from '@kavo/ui/people/user-select-item.component';
import { PeoplePages } from '@kavo/users/pickers/people-pages';
import { PickerPageComponent } from '@kavo/users/pickers/picker-page.component';
import {
  CreateGroupChatInfoComponent,
  type CreateGroupChatInfoDialogData,
} from './create-group-chat-info.component';
import { GroupChatCreation } from './group-chat-creation';

/** Picks the members of a new group chat, which gets its name in the next dialog. */
@Component({
  selector: 'kavo-create-group-chat',
  imports: [
    AvatarBubblesBarComponent,
    ContentComponent,
    PickerPageComponent,
    TranslatePipe,
    UserListComponent,
    UserSelectItemComponent,
  ],
  providers: [GroupChatCreation, PeoplePages],
  template: `
    <kavo-picker-page
      titleKey="CHAT.titleSelectPartner"
      [isStep]="true"
      [focusSearch]="true"
      [searchTerm]="pages.term()"
      (searchTermChange)="pages.updateSearchTerm($event)"
      (closed)="dialog.close()"
      (done)="nameChat()"
    >
      <kavo-content>
        <kavo-avatar-bubbles-bar showBottomDivider [users]="selectedUsers()" (userRemoved)="toggle($event)" />
        <kavo-user-list
          role="listbox"
          aria-multiselectable="true"
          [attr.aria-label]="'CHAT.people' | translate"
          [users]="pages.results()"
          [hasMore]="pages.hasMore()"
          [loading]="pages.loading()"
          [userTemplateRef]="row"
          (loadMore)="pages.loadMore()"
        />
      </kavo-content>
    </kavo-picker-page>
    <ng-template #row let-user>
      <kavo-user-select-item [user]="user" [checked]="isSelected(user)" (click)="choose(user)" />
    </ng-template>
  `,
  styles: `
    kavo-content {
      display: flex;
      flex-direction: column;
    }

    kavo-avatar-bubbles-bar {
      flex: none;
    }

    kavo-user-list {
      flex: 1;
      min-height: 0;
      padding-top: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateGroupChatComponent {
  protected readonly dialog = inject(DialogReference);
  protected readonly pages = inject(PeoplePages);
  private readonly dialogs = inject(DialogService);
  /** In the order in which they were picked. */
  protected readonly selectedUsers = signal<readonly User[]>([]);
  private readonly chat = inject(GroupChatCreation);

  constructor() {
    const users = inject(UsersFacade);
    this.pages.list((query) => users.getShortProfilesFromApi$({ ...query, restriction: 'CHAT' }));
  }

  protected isSelected({ id }: User): boolean {
    return this.selectedUsers().some((user) => user.id === id);
  }

  protected toggle(user: User): void {
    this.selectedUsers.update((users) =>
      this.isSelected(user) ? users.filter(({ id }) => id !== user.id) : [...users, user],
    );
  }

  protected choose(user: User): void {
    this.toggle(user);
    this.pages.updateSearchTerm('');
  }

  /** Whoever is dropped there is no longer picked here. */
  protected nameChat(): void {
    this.dialogs
      .modal<unknown, readonly User[]>(CreateGroupChatInfoComponent, {
        members: this.selectedUsers(),
        chat: this.chat,
      } satisfies CreateGroupChatInfoDialogData)
      .afterClosed()
      .subscribe((unSelectedUsers = []) => unSelectedUsers.forEach((user) => this.choose(user)));
  }
}
