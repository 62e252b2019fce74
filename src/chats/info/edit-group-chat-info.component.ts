import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type UpdatedChatDTO } from '@kavo/core-api/chats/chats.dto';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { changesOf } from '@kavo/model/changes';
import { type Chat } from '@kavo/model/chats/chat';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { editedRecord } from '@kavo/ui/inputs/edited-record';
import { filter } from 'rxjs';
import { GroupChatInfoInputComponent, isChatName } from '../creation/group-chat-info-input.component';

/** Changes the name and the picture of a group chat; closes with what has changed. */
@Component({
  selector: 'kavo-edit-group-chat-info',
  imports: [DialogPageComponent, GroupChatInfoInputComponent],
  template: `
    <kavo-dialog-page
      wayOut="close"
      title="CHAT.titleEditChat"
      action="CHAT.saveGroupChat"
      [canAct]="canSave()"
      [isBusy]="isSaving()"
      (act)="save()"
    >
      <kavo-group-chat-info-input
        [avatarUrl]="avatarUrl()"
        [name]="info().title"
        (nameChange)="info.set({ title: $event })"
        [(avatarId)]="newAvatarId"
        [(avatarUploadInProgress)]="avatarUploadInProgress"
      />
    </kavo-dialog-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EditGroupChatInfoComponent {
  protected readonly dialog = inject<DialogReference<unknown, UpdatedChatDTO>>(DialogReference);
  private readonly chats = inject(ChatsFacade);
  private readonly snackbars = inject(SnackbarService);

  private readonly opened = inject<Chat>(DIALOG_DATA);
  private readonly chat = toSignal(this.chats.getChatById(this.opened.id).pipe(filter((chat) => !!chat)), {
    initialValue: this.opened,
  });
  private readonly sources = inject(SrcSetService);
  protected readonly avatarUrl = computed(() => this.sources.avatarSrc(this.chat().avatar, 'x288'));
  private readonly before = computed(() => ({ title: this.chat().title ?? '' }));
  protected readonly info = editedRecord(this.before);
  protected readonly newAvatarId = signal<string | undefined>(undefined);
  protected readonly avatarUploadInProgress = signal(false);
  protected readonly isSaving = signal(false);
  private readonly changes = computed<UpdatedChatDTO>(() => {
    const avatarId = this.newAvatarId();
    return { ...changesOf(this.before(), this.info()), ...(avatarId && { avatar_id: avatarId }) };
  });
  protected readonly canSave = computed(
    () =>
      isChatName(this.info().title) &&
      Object.keys(this.changes()).length > 0 &&
      !this.avatarUploadInProgress() &&
      !this.isSaving(),
  );

  constructor() {
    askBeforeLeaving(() => this.avatarUploadInProgress() || Object.keys(this.changes()).length > 0, {
      isBeingSaved: this.isSaving,
    });
  }

  /** Goes on when the dialog is closed meanwhile. */
  protected save(): void {
    const changes = this.changes();
    this.isSaving.set(true);
    this.chats.updateChat(this.opened.id, changes).subscribe({
      next: () => this.dialog.close(changes),
      error: (error: unknown) => {
        this.isSaving.set(false);
        this.snackbars.dispatchError(refusalText(error), { withTranslation: true });
      },
    });
  }
}
