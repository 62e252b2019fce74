import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type User } from '@kavo/model/users/user';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { AvatarBubblesBarComponent } from '@kavo/ui/people/avatar-bubbles-bar.component';
import { chatOpener } from './chat-opener';
import { type GroupChatCreation } from './group-chat-creation';
import { GroupChatInfoInputComponent, isChatName } from './group-chat-info-input.component';

export interface CreateGroupChatInfoDialogData {
  members: readonly User[];
  chat: GroupChatCreation;
}

/** Names a new group chat and opens it. Closes with those who were dropped from its members here. */
@Component({
  selector: 'kavo-create-group-chat-info',
  imports: [
    AvatarBubblesBarComponent,
    DialogPageComponent,
    GroupChatInfoInputComponent,
    L10nNumberPipe,
    TranslatePipe,
  ],
  template: `
    <kavo-dialog-page
      title="CHAT.titleGroupchatInfo"
      action="TOPBAR.buttonCreate"
      [canAct]="canCreate()"
      [isBusy]="chat.isRunning()"
      (act)="create()"
    >
      <kavo-group-chat-info-input
        [(name)]="chat.name"
        [(avatarUrl)]="chat.avatarUrl"
        [(avatarId)]="chat.avatarId"
        [(avatarUploadInProgress)]="avatarUploadInProgress"
      />
      <p class="medium num">
        {{ users().length + 1 | l10nNumber }}
        {{ 'CHAT.counterLabelGroupchatInfo' | translate: { count: users().length + 1 } }}
      </p>
      <kavo-avatar-bubbles-bar wrapItems [users]="users()" (userRemoved)="drop($event)" />
    </kavo-dialog-page>
  `,
  styles: `
    p {
      padding-top: 20px;
      font: var(--font-small);
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateGroupChatInfoComponent {
  protected readonly dialog = inject<DialogReference<unknown, readonly User[]>>(DialogReference);
  private readonly snackbars = inject(SnackbarService);
  private readonly dialogs = inject(DialogService);
  /** This one and those below, to which one can go back while the chat is being made. */
  private readonly dialogsOfCreation = [...this.dialogs.openDialogs];
  private readonly openChat = chatOpener();

  private readonly data = inject<CreateGroupChatInfoDialogData>(DIALOG_DATA);
  protected readonly chat = this.data.chat;
  private readonly unSelectedUsers = signal<readonly User[]>([]);
  protected readonly users = computed(() =>
    this.data.members.filter((user) => !this.unSelectedUsers().includes(user)),
  );
  protected readonly avatarUploadInProgress = signal(false);
  protected readonly canCreate = computed(
    () => isChatName(this.chat.name()) && !this.avatarUploadInProgress() && !this.chat.isRunning(),
  );

  constructor() {
    this.dialog.leave = () => this.dialog.close(this.unSelectedUsers());
  }

  protected drop(user: User): void {
    this.unSelectedUsers.update((users) => [...users, user]);
  }

  /** Goes on when the dialogs are closed meanwhile: the chat then waits in the list. */
  protected create(): void {
    this.chat.create(this.users().map(({ id }) => id)).subscribe({
      next: (chatId) => {
        if (this.dialogsOfCreation.some((dialog) => this.dialogs.openDialogs.includes(dialog))) {
          this.openChat(chatId);
        }
      },
      error: (error: unknown) => {
        this.snackbars.dispatchError(refusalText(error), { withTranslation: true });
      },
    });
  }
}
