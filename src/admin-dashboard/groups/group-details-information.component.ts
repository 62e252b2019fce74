import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { type Group } from '@kavo/model/groups/group';
import { firstCharacter } from '@kavo/platform/text/characters';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { CardComponent } from '../frame/card.component';

const LONGEST_NAME = 50;
const LONGEST_DESCRIPTION = 200;

/** What a group is called and looks like. A field is saved when one leaves it. */
@Component({
  selector: 'kavo-group-details-information',
  imports: [AvatarUploadComponent, CardComponent, TranslatePipe],
  providers: [PictureUpload],
  template: `
    <kavo-card icon="group" title="ADMIN_DASHBOARD.GROUP.groupInformation">
      <kavo-avatar-upload
        shape="square"
        [name]="letters()"
        [url]="url()"
        [uploadPrompt]="'PROFILE.changeAvatar' | translate"
        [uploadInProgress]="picture.progress() !== undefined"
        [uploadPercentage]="picture.progress() ?? 0"
        [uploadPreview]="picture.preview()"
        (avatarChange)="upload($event)"
        (avatarRemove)="removePicture()"
      />
      <label class="field-box" [class.error]="nameError()">
        <input
          #nameField
          dir="auto"
          autocomplete="off"
          maxlength="51"
          aria-describedby="group-name-error"
          [attr.aria-invalid]="!!nameError()"
          [value]="name()"
          (input)="typedName.set(nameField.value)"
          (blur)="save()"
        />
        <span>{{ 'ADMIN_DASHBOARD.GROUP.name' | translate }}</span>
        <small id="group-name-error" aria-live="polite">
          @if (nameError(); as error) {
            {{ error | translate }}
          }
        </small>
      </label>
      <label class="field-box" [class.error]="isDescriptionTooLong()">
        <textarea
          #descriptionField
          rows="4"
          dir="auto"
          maxlength="201"
          aria-describedby="group-description-error"
          [attr.aria-invalid]="isDescriptionTooLong()"
          [value]="description()"
          (input)="typedDescription.set(descriptionField.value)"
          (blur)="save()"
        ></textarea>
        <span>{{ 'ADMIN_DASHBOARD.GROUP.description' | translate }}</span>
        <small id="group-description-error" aria-live="polite">
          @if (isDescriptionTooLong()) {
            {{ 'ADMIN_DASHBOARD.GROUP.descriptionMaxlength' | translate }}
          }
        </small>
      </label>
    </kavo-card>
  `,
  styles: `
    textarea {
      resize: none;
    }

    .field-box + .field-box {
      margin-top: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsInformationComponent {
  readonly group = input.required<Pick<Group, 'name' | 'description' | 'avatar'>>();
  /** The id of the stored picture, or nothing. */
  readonly avatarChanged = output<string | undefined>();
  /** Only what was typed: somebody else may have changed the rest. */
  readonly infoChanged = output<Partial<Pick<Group, 'name' | 'description'>>>();

  protected readonly picture = inject(PictureUpload);
  private readonly sources = inject(SrcSetService);
  private readonly untilDestroyed = takeUntilDestroyed<string>();

  protected readonly url = computed(() => this.sources.avatarSrc(this.group().avatar, 'x288'));
  protected readonly letters = computed(() => firstCharacter(this.group().name));
  /** What stands in the fields and is not saved yet. */
  protected readonly typedName = signal<string | undefined>(undefined);
  protected readonly typedDescription = signal<string | undefined>(undefined);
  protected readonly name = computed(() => this.typedName() ?? this.group().name);
  protected readonly description = computed(() => this.typedDescription() ?? this.group().description);

  protected readonly nameError = computed(() => {
    if (this.name().trim() === '') {
      return 'ADMIN_DASHBOARD.GROUP.errorEmpty' as const;
    }
    return this.name().length > LONGEST_NAME ? ('ADMIN_DASHBOARD.GROUP.maxlength' as const) : undefined;
  });
  protected readonly isDescriptionTooLong = computed(() => this.description().length > LONGEST_DESCRIPTION);

  protected save(): void {
    if (!this.nameError() && !this.isDescriptionTooLong()) {
      const [name, description] = [this.typedName()?.trim(), this.typedDescription()?.trim()];
      this.infoChanged.emit({
        ...(name !== undefined && { name }),
        ...(description !== undefined && { description }),
      });
      // From now on the fields follow what is being saved, and what the server makes of it.
      this.typedName.set(undefined);
      this.typedDescription.set(undefined);
    }
  }

  protected upload(image: File): void {
    this.picture
      .upload(image)
      .pipe(this.untilDestroyed)
      .subscribe((fileId) => {
        this.picture.end();
        this.avatarChanged.emit(fileId);
      });
  }

  protected removePicture(): void {
    this.picture.end();
    this.avatarChanged.emit(undefined);
  }
}
