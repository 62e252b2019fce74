/*
 * Lets one edit the name, description and picture of an existing group without a save button. Each
 * text has its own SavedText, which is told to save when the focus leaves the field and again when
 * the component goes; a new picture is reported at once. Changes leave as events with only the
 * changed part, and refused values come back in through an input. A changed text that breaks its
 * rules makes the page ask before it is left.
 */
import { ChangeDetectionStrategy, Component, computed, input, type OnDestroy, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Validators } from '@angular/forms';
import { type Group } from '@kavo/model/groups/group';
import { firstCharacter } from '@kavo/platform/text/characters';
import { askBeforeLeavingPage } from '@kavo/ui/dialogs/ask-before-leaving';
import { map, merge } from 'rxjs';
import { CardComponent } from '../frame/card.component';
import { RecordPictureComponent } from '../frame/record-picture.component';
import { SavedText } from '../frame/saved-text';
import { nameValidators, TextFieldComponent } from '../frame/text-field.component';

/** What a group is called and looks like. */
@Component({
  selector: 'kavo-group-details-information',
  imports: [CardComponent, RecordPictureComponent, TextFieldComponent],
  template: `
    <kavo-card icon="group" title="ADMIN_DASHBOARD.GROUP.groupInformation">
      <kavo-record-picture
        [name]="letters()"
        [picture]="group().avatar"
        (changed)="avatarChanged.emit($event)"
      />
      <kavo-text-field
        label="ADMIN_DASHBOARD.GROUP.name"
        tooLong="ADMIN_DASHBOARD.GROUP.maxlength"
        [room]="51"
        [isStored]="true"
        [control]="name.control"
        (focusout)="name.save()"
      />
      <kavo-text-field
        label="ADMIN_DASHBOARD.GROUP.description"
        tooLong="ADMIN_DASHBOARD.GROUP.descriptionMaxlength"
        [isLong]="true"
        [room]="201"
        [isStored]="true"
        [control]="description.control"
        (focusout)="description.save()"
      />
    </kavo-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsInformationComponent implements OnDestroy {
  readonly group = input.required<Pick<Group, 'name' | 'description' | 'avatar'>>();
  /** What could not be saved. */
  readonly refused = input<Partial<Group>>({});
  /** The id of the stored picture, or nothing. */
  readonly avatarChanged = output<string | undefined>();
  /** Only what was typed: somebody else may have changed the rest. */
  readonly infoChanged = output<Partial<Pick<Group, 'name' | 'description'>>>();

  /**
   * Follows the stored name, not what is being typed.
   */
  protected readonly letters = computed(() => firstCharacter(this.group().name));
  /**
   * The first two arguments are functions because the inputs have no values yet while fields are
   * set up. The limit is one below the room of the field: 50 characters are valid, while a 51st
   * can still be typed and brings up the error.
   */
  protected readonly name = new SavedText(
    () => this.group().name,
    () => this.refused().name,
    [...nameValidators, Validators.maxLength(50)],
    (name) => this.infoChanged.emit({ name }),
  );
  /**
   * May be empty, unlike the name. Here too the field takes one character more than is valid, 201
   * against 200.
   */
  protected readonly description = new SavedText(
    () => this.group().description,
    () => this.refused().description,
    [Validators.maxLength(200)],
    (description) => this.infoChanged.emit({ description }),
  );

  constructor() {
    const controls = [this.name.control, this.description.control];
    // Both conditions are needed: a stored name of 60 characters is invalid from the start, but
    // must not hold up somebody who has changed nothing.
    const isUnfit = () => controls.some(({ dirty, invalid }) => dirty && invalid);
    // A text that is too long is not saved, however one leaves its field.
    askBeforeLeavingPage(
      toSignal(merge(...controls.map(({ events }) => events)).pipe(map(isUnfit)), { initialValue: false }),
    );
  }

  ngOnDestroy(): void {
    // Going back by a key leaves the page, but not the field.
    this.name.save();
    // Which field was being edited is not known here, so both are told to save.
    this.description.save();
  }
}
