import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type NormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { UserAvatarLettersPipe } from '@kavo/ui/people/user-avatar-letters.pipe';
import { type MediaGalleryDialogComponent } from '@kavo/ui/viewers/gallery/media-gallery-dialog.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';

/** The own picture. What is chosen holds at once, without saving. */
@Component({
  selector: 'kavo-actor-avatar',
  imports: [AvatarUploadComponent, TranslatePipe, UserAvatarLettersPipe],
  providers: [PictureUpload],
  template: `
    <kavo-avatar-upload
      [url]="url()"
      [name]="user() | userAvatarLetters"
      [uploadPrompt]="'PROFILE.changeAvatar' | translate"
      [uploadPreview]="picture.preview()"
      [uploadInProgress]="picture.progress() !== undefined"
      [uploadPercentage]="picture.progress() ?? 0"
      (imageClick)="showPicture()"
      (avatarChange)="upload($event)"
      (avatarRemove)="remove()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActorAvatarComponent {
  readonly user = input.required<NormalUser>();

  protected readonly picture = inject(PictureUpload);
  private readonly users = inject(UsersFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly sources = inject(SrcSetService);
  private readonly texts = inject(TextService);
  private readonly gallery = inject(MediaGalleryService);

  protected readonly url = computed(() => this.sources.avatarSrc(this.user().avatar, 'x288'));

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
    this.picture
      .upload(image, (event) => gallery?.setImage(event))
      .subscribe((pictureId) => this.save(pictureId));
  }

  protected remove(): void {
    this.picture.end();
    this.save(null);
  }

  private save(pictureId: string | null): void {
    this.users.updateActorAvatar(pictureId).subscribe((isTaken) => {
      if (!isTaken) {
        this.picture.end();
        this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        return;
      }
      this.picture.progress.set(undefined);
      if (pictureId) {
        this.snackbars.dispatchStandard('PROFILE.success.profilePictureSaved', { withTranslation: true });
      }
    });
  }
}
