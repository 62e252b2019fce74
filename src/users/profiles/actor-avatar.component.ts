import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { UploadSingleService } from '@kavo/content/uploads/upload-single.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type NormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { UserAvatarLettersPipe } from '@kavo/ui/people/user-avatar-letters.pipe';
import { type MediaGalleryDialogComponent } from '@kavo/ui/viewers/gallery/media-gallery-dialog.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { type Subscription } from 'rxjs';

/** The own picture. What is chosen holds at once, without saving. */
@Component({
  selector: 'kavo-actor-avatar',
  imports: [AvatarUploadComponent, TranslatePipe, UserAvatarLettersPipe],
  template: `
    <kavo-avatar-upload
      [url]="url()"
      [name]="user() | userAvatarLetters"
      [uploadPrompt]="'PROFILE.changeAvatar' | translate"
      [uploadPreview]="preview()"
      [uploadInProgress]="progress() !== undefined"
      [uploadPercentage]="progress() ?? 0"
      (imageClick)="showPicture()"
      (avatarChange)="upload($event)"
      (avatarRemove)="remove()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActorAvatarComponent {
  readonly user = input.required<NormalUser>();

  private readonly uploads = inject(UploadSingleService);
  private readonly users = inject(UsersFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly sources = inject(SrcSetService);
  private readonly texts = inject(TextService);
  private readonly gallery = inject(MediaGalleryService);

  protected readonly url = computed(() => this.sources.avatarSrc(this.user().avatar, 'x288'));
  protected readonly preview = signal<string | undefined>(undefined);
  /** In percent, while a picture is on its way. */
  protected readonly progress = signal<number | undefined>(undefined);
  private running?: Subscription;

  protected showPicture(): void {
    const { avatar, displayName } = this.user();
    if (avatar) {
      const name = this.texts.get('SPOKEN.avatarOf', { name: displayName });
      this.gallery
        .openSingle({ name, imgSrcSet: avatar.srcSet }, true)
        .afterOpened()
        .subscribe((gallery) => gallery.avatarChange.subscribe((image) => this.upload(image, gallery)));
    }
  }

  /** Goes on when the profile is closed meanwhile; the message tells how it ended. */
  protected upload(image: File, gallery?: MediaGalleryDialogComponent): void {
    this.progress.set(0);
    // A picture that was chosen before may arrive later.
    this.running?.unsubscribe();
    this.running = this.uploads.uploadCompressedImage(image).subscribe({
      next: (event) => {
        gallery?.setImage(event);
        this.preview.set(event.previewUrl);
        if (event.status === 'Loading') {
          this.progress.set(event.progress);
        } else if (event.status === 'Done') {
          this.save(event.data.id);
        } else if (event.status === 'Error') {
          this.giveUp('ERROR.fileUploadHttpResponseError');
        }
      },
      error: (error: unknown) => {
        reportError(error);
        gallery?.setImage({ status: 'Error' });
        this.giveUp('ERROR.fileUploadHttpResponseError');
      },
    });
  }

  protected remove(): void {
    this.preview.set(undefined);
    this.progress.set(0);
    this.save(null);
  }

  private save(pictureId: string | null): void {
    this.users.updateActorAvatar(pictureId).subscribe((isTaken) => {
      if (!isTaken) {
        this.giveUp('kavoWeb.global.genericError');
        return;
      }
      this.progress.set(undefined);
      if (pictureId) {
        this.snackbars.dispatchStandard('PROFILE.success.profilePictureSaved', { withTranslation: true });
      }
    });
  }

  /** The picture before stays. */
  private giveUp(reason: TextKey): void {
    this.preview.set(undefined);
    this.progress.set(undefined);
    this.snackbars.dispatchError(reason, { withTranslation: true });
  }
}
