import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type User } from '@kavo/model/users/user';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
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
    ContentComponent,
    GroupChatInfoInputComponent,
    L10nNumberPipe,
    OnSwipeDirective,
    PageComponent,
    SpinnerComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="dialog.leave()">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="dialog.leave()" />
        <kavo-top-bar-title-widget>{{ 'CHAT.titleGroupchatInfo' | translate }}</kavo-top-bar-title-widget>
        <button
          kavoTopBarRight
          type="button"
          class="btn primary"
          [class.loading]="chat.isRunning()"
          [disabled]="!canCreate()"
          (click)="create()"
        >
          <span>{{ 'TOPBAR.buttonCreate' | translate }}</span>
          @if (chat.isRunning()) {
            <kavo-spinner [diameter]="18" />
          }
        </button>
      </kavo-top-bar>
      <kavo-content [inert]="chat.isRunning()">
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
      </kavo-content>
    </kavo-page>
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
