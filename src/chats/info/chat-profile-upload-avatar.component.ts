import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Chat } from '@kavo/model/chats/chat';
import { firstCharacter } from '@kavo/platform/text/characters';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { switchMap, tap } from 'rxjs';

/** The picture of a group chat for its administrators. What they choose holds at once, without saving. */
@Component({
  selector: 'kavo-chat-profile-upload-avatar',
  imports: [AvatarUploadComponent, TranslatePipe],
  providers: [PictureUpload],
  template: `
    <kavo-avatar-upload
      [canRemove]="false"
      [name]="letters()"
      [url]="url()"
      [uploadPrompt]="'PROFILE.changeAvatar' | translate"
      [uploadPreview]="preview()"
      [uploadInProgress]="picture.progress() !== undefined"
      [uploadPercentage]="picture.progress() ?? 0"
      (imageClick)="imageClick.emit($event)"
      (avatarChange)="upload($event)"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatProfileUploadAvatarComponent {
  readonly chat = input.required<Chat>();
  readonly imageClick = output<Event>();

  protected readonly picture = inject(PictureUpload);
  private readonly chats = inject(ChatsFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly sources = inject(SrcSetService);

  protected readonly letters = computed(() => firstCharacter(this.chat().title));
  protected readonly url = computed(() => this.sources.avatarSrc(this.chat().avatar, 'x288'));

  private readonly storedId = signal<string | undefined>(undefined);
  /** Stands for the picture that was chosen here until the chat gets another one. */
  protected readonly preview = computed(() =>
    this.picture.progress() !== undefined || this.chat().avatar?.id === this.storedId()
      ? this.picture.preview()
      : undefined,
  );

  /** Goes on when the dialog is closed meanwhile. */
  protected upload(image: File): void {
    const { id } = this.chat();
    this.picture
      .upload(image)
      .pipe(
        tap((fileId) => this.storedId.set(fileId)),
        switchMap((fileId) => this.chats.updateChat(id, { avatar_id: fileId })),
      )
      .subscribe({
        next: () => this.picture.progress.set(undefined),
        error: (error: unknown) => {
          this.picture.end();
          this.snackbars.dispatchError(refusalText(error), { withTranslation: true });
        },
      });
  }
}
