import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type SrcSetImage } from '@kavo/model/attachments/src-set';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';

/** The picture of a record. Another one is uploaded as soon as it is chosen. */
@Component({
  selector: 'kavo-record-picture',
  imports: [AvatarUploadComponent, TranslatePipe],
  providers: [PictureUpload],
  template: `
    <kavo-avatar-upload
      shape="square"
      [name]="name()"
      [url]="url()"
      [canRemove]="!!picture()"
      [uploadPrompt]="'PROFILE.changeAvatar' | translate"
      [uploadInProgress]="isUploading()"
      [uploadPercentage]="upload.progress() ?? 0"
      [uploadPreview]="upload.preview()"
      (avatarChange)="replace($event)"
      (avatarRemove)="remove()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecordPictureComponent {
  readonly picture = input.required<SrcSetImage | undefined>();
  /** Its letters stand in the place of a picture where there is no placeholder either. */
  readonly name = input.required<string | undefined>();
  /** The address of what stands there without a picture. */
  readonly placeholder = input<string>();
  /** The id of the stored file, or nothing once the picture is taken away. */
  readonly changed = output<string | undefined>();

  protected readonly upload = inject(PictureUpload);
  private readonly sources = inject(SrcSetService);
  private readonly untilDestroyed = takeUntilDestroyed<string>();

  readonly isUploading = computed(() => this.upload.progress() !== undefined);
  protected readonly url = computed(
    () => this.sources.avatarSrc(this.picture(), 'x288') ?? this.placeholder(),
  );

  constructor() {
    const page = inject(DestroyRef);
    const snackbars = inject(SnackbarService);
    // Dialogs ask before they are left.
    const isInDialog = !!inject(DialogReference, { optional: true });
    page.onDestroy(holdPage(() => this.isUploading()));
    page.onDestroy(() => {
      if (this.isUploading() && !isInDialog) {
        snackbars.dispatchError('ERROR.fileUploadHttpResponseError', { withTranslation: true });
      }
    });
  }

  protected replace(image: File): void {
    this.upload
      .upload(image)
      .pipe(this.untilDestroyed)
      .subscribe((fileId) => {
        this.upload.end();
        this.changed.emit(fileId);
      });
  }

  protected remove(): void {
    this.upload.end();
    this.changed.emit(undefined);
  }
}
