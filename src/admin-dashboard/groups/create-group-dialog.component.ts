import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  inject,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { type Group } from '@kavo/model/groups/group';
import { groupAvatarSrcSet } from '@kavo/model/groups/group.mapper';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { MaxLengthDirective } from '@kavo/ui/inputs/max-length.directive';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { CardComponent } from '../frame/card.component';

export type NewGroup = Pick<Group, 'name' | 'description' | 'avatar'>;

/** Closes with what a new group is to be like. */
@Component({
  selector: 'kavo-create-group-dialog',
  imports: [
    AvatarUploadComponent,
    CardComponent,
    IconComponent,
    MaxLengthDirective,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  providers: [PictureUpload],
  template: `
    <kavo-card icon="group" title="ADMIN_DASHBOARD.GROUP.new" [bordered]="false">
      <button
        kavoCardOption
        type="button"
        class="icon-btn"
        [attr.aria-label]="'SPOKEN.close' | translate"
        (click)="dialog.leave()"
      >
        <kavo-icon name="close" />
      </button>
      <form [formGroup]="form" (ngSubmit)="create()">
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
        <label class="field-box" [class.error]="isWrong('name')">
          <input
            cdkFocusInitial
            dir="auto"
            autocomplete="off"
            formControlName="name"
            aria-describedby="new-group-name-error"
            [attr.aria-invalid]="isWrong('name')"
            [kavoMaxLength]="51"
          />
          <span>{{ 'ADMIN_DASHBOARD.GROUP.name' | translate }}</span>
          <small id="new-group-name-error" aria-live="polite">
            @if (isWrong('name')) {
              {{
                (form.controls.name.hasError('maxlength')
                  ? 'ADMIN_DASHBOARD.GROUP.maxlength'
                  : 'ADMIN_DASHBOARD.GROUP.errorEmpty'
                ) | translate
              }}
            }
          </small>
        </label>
        <label class="field-box" [class.error]="isWrong('description')">
          <textarea
            rows="4"
            dir="auto"
            formControlName="description"
            aria-describedby="new-group-description-error"
            [attr.aria-invalid]="isWrong('description')"
            [kavoMaxLength]="201"
          ></textarea>
          <span>{{ 'ADMIN_DASHBOARD.GROUP.description' | translate }}</span>
          <small id="new-group-description-error" aria-live="polite">
            @if (isWrong('description')) {
              {{ 'ADMIN_DASHBOARD.GROUP.descriptionMaxlength' | translate }}
            }
          </small>
        </label>
        <p class="hint">{{ 'ADMIN_DASHBOARD.GROUP.createGroupDescription' | translate }}</p>
        <button class="btn primary" [disabled]="form.invalid || isUploading()">
          {{ 'ADMIN_DASHBOARD.GENERAL.create' | translate }}
        </button>
      </form>
    </kavo-card>
  `,
  styles: `
    form {
      display: grid;
      gap: 20px;
    }

    .icon-btn {
      margin: -8px -12px -8px 0;
    }

    .field-box + .field-box {
      margin-top: 0;
    }

    textarea {
      resize: none;
    }

    .hint {
      color: var(--text-medium);
      font: var(--font-small);
      text-wrap: pretty;
    }

    .btn {
      justify-self: end;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateGroupDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, NewGroup>>(DialogReference);
  protected readonly picture = inject(PictureUpload);
  private readonly untilDestroyed = takeUntilDestroyed<string>();

  protected readonly form = new FormGroup({
    name: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.pattern(/\S/)],
    }),
    description: new FormControl('', { nonNullable: true }),
  });
  private readonly avatarId = signal<string | undefined>(undefined);
  protected readonly url = computed(
    () => this.picture.preview() ?? '/assets/img/placeholder/group-placeholder.png',
  );
  /** Without waiting, the group would come without the picture. */
  protected readonly isUploading = computed(() => this.picture.progress() !== undefined);

  constructor() {
    const changes = inject(ChangeDetectorRef);
    this.form.events.pipe(takeUntilDestroyed()).subscribe(() => changes.markForCheck());
  }

  protected isWrong(field: 'name' | 'description'): boolean {
    const { invalid, touched, dirty } = this.form.controls[field];
    return invalid && (touched || dirty);
  }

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
