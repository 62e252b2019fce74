import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { type Group } from '@kavo/model/groups/group';
import { groupAvatarSrcSet } from '@kavo/model/groups/group.mapper';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { CreationDialogComponent } from '../frame/creation-dialog.component';
import { nameValidators, TextFieldComponent } from '../frame/text-field.component';

export type NewGroup = Pick<Group, 'name' | 'description' | 'avatar'>;

/** Closes with what a new group is to be like. */
@Component({
  selector: 'kavo-create-group-dialog',
  imports: [
    AvatarUploadComponent,
    CreationDialogComponent,
    ReactiveFormsModule,
    TextFieldComponent,
    TranslatePipe,
  ],
  providers: [PictureUpload],
  template: `
    <kavo-creation-dialog
      icon="group"
      title="ADMIN_DASHBOARD.GROUP.new"
      hint="ADMIN_DASHBOARD.GROUP.createGroupDescription"
      [formGroup]="form"
      [isWaiting]="isUploading()"
      (ngSubmit)="create()"
    >
      <kavo-avatar-upload
        shape="square"
        [name]="form.value.name"
        [url]="url()"
        [uploadPrompt]="'PROFILE.changeAvatar' | translate"
        [uploadInProgress]="isUploading()"
        [uploadPercentage]="picture.progress() ?? 0"
        (avatarChange)="upload($event)"
        (avatarRemove)="removePicture()"
      />
      <kavo-text-field
        label="ADMIN_DASHBOARD.GROUP.name"
        tooLong="ADMIN_DASHBOARD.GROUP.maxlength"
        [room]="51"
        [control]="form.controls.name"
      />
      <kavo-text-field
        label="ADMIN_DASHBOARD.GROUP.description"
        tooLong="ADMIN_DASHBOARD.GROUP.descriptionMaxlength"
        [isLong]="true"
        [room]="201"
        [control]="form.controls.description"
      />
    </kavo-creation-dialog>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateGroupDialogComponent {
  private readonly dialog = inject<DialogReference<unknown, NewGroup>>(DialogReference);
  /** What could not be created. */
  private readonly draft = inject(DIALOG_DATA) as NewGroup | undefined;
  protected readonly picture = inject(PictureUpload);
  private readonly sources = inject(SrcSetService);
  private readonly untilDestroyed = takeUntilDestroyed<string>();

  protected readonly form = new FormGroup({
    name: new FormControl(this.draft?.name ?? '', { nonNullable: true, validators: nameValidators }),
    description: new FormControl(this.draft?.description ?? '', { nonNullable: true }),
  });
  private readonly avatarId = signal(this.draft?.avatar?.id);
  protected readonly url = computed(
    () =>
      this.picture.preview() ??
      this.sources.avatarSrc(groupAvatarSrcSet(this.avatarId()), 'x288') ??
      '/assets/img/placeholder/group-placeholder.png',
  );
  /** Without waiting, the group would come without the picture. */
  protected readonly isUploading = computed(() => this.picture.progress() !== undefined);

  protected upload(image: File): void {
    this.picture
      .upload(image)
      .pipe(this.untilDestroyed)
      .subscribe((fileId) => {
        this.picture.progress.set(undefined);
        this.avatarId.set(fileId);
      });
  }

  protected removePicture(): void {
    this.picture.end();
    this.avatarId.set(undefined);
  }

  protected create(): void {
    if (this.form.valid && !this.isUploading()) {
      const { name, description } = this.form.getRawValue();
      this.dialog.close({
        name: name.trim(),
        description: description.trim(),
        avatar: groupAvatarSrcSet(this.avatarId()),
      });
    }
  }
}
