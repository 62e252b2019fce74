/*
 * Asks for the name, description and picture of a new group and hands them back as the result of
 * the dialog; it sends nothing to the server itself. The texts live in a form, the picture in a
 * signal beside it, and both start from a draft if one was given. Submitting joins them into one
 * object and closes the dialog.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { type Group } from '@kavo/model/groups/group';
import { groupAvatarSrcSet } from '@kavo/model/groups/group.mapper';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { CreationDialogComponent } from '../frame/creation-dialog.component';
import { RecordPictureComponent } from '../frame/record-picture.component';
import { nameValidators, TextFieldComponent } from '../frame/text-field.component';

/**
 * Serves as result and as draft alike, so that a group that could not be created can be put back
 * into the dialog as it was.
 */
export type NewGroup = Pick<Group, 'name' | 'description' | 'avatar'>;

/** Closes with what a new group is to be like. */
@Component({
  selector: 'kavo-create-group-dialog',
  imports: [CreationDialogComponent, ReactiveFormsModule, RecordPictureComponent, TextFieldComponent],
  template: `
    <kavo-creation-dialog
      icon="group"
      title="ADMIN_DASHBOARD.GROUP.new"
      hint="ADMIN_DASHBOARD.GROUP.createGroupDescription"
      [formGroup]="form"
      [isWaiting]="picture.isUploading()"
      (ngSubmit)="create()"
    >
      <kavo-record-picture
        #picture
        placeholder="/assets/img/placeholder/group-placeholder.png"
        [name]="form.value.name"
        [picture]="avatar()"
        (changed)="avatar.set(toAvatar($event))"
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

  /**
   * Reads the draft, so it must stay below that field: initialisers run from top to bottom.
   * Without a draft both texts start empty. The limits of length are not set here but passed to
   * the text fields in the template.
   */
  protected readonly form = new FormGroup({
    name: new FormControl(this.draft?.name ?? '', { nonNullable: true, validators: nameValidators }),
    description: new FormControl(this.draft?.description ?? '', { nonNullable: true }),
  });
  /**
   * Stays undefined until a picture is chosen, unless the draft had one.
   */
  protected readonly avatar = signal(this.draft?.avatar);
  protected readonly toAvatar = groupAvatarSrcSet;

  protected create(): void {
    // An invalid form keeps the dialog open. A name of three blanks ends here, as it has no
    // character that \S matches.
    if (this.form.valid) {
      const { name, description } = this.form.getRawValue();
      // Blanks around the texts are dropped only now, not while somebody types: "  Sales " becomes
      // "Sales". A description of blanks alone becomes an empty one.
      this.dialog.close({ name: name.trim(), description: description.trim(), avatar: this.avatar() });
    }
  }
}
