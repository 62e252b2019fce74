import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, Injector } from '@angular/core';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import {
  GroupSelectionComponent,
  type GroupSelectionDialogData,
} from '@kavo/users/pickers/group-selection.component';
import {
  RecipientSelectionComponent,
  type RecipientSelectionDialogData,
} from '@kavo/users/pickers/recipient-selection.component';
import { ExampleComponent } from './example.component';

/** Dialogs, shown in the page. */
@Component({
  selector: 'kavo-recipients-examples',
  imports: [ExampleComponent, NgComponentOutlet],
  template: `
    <kavo-example name="People, among them oneself">
      <div class="kavo-modal">
        <ng-container *ngComponentOutlet="people; injector: invitation" />
      </div>
    </kavo-example>
    <kavo-example name="Groups that one leads">
      <div class="kavo-modal">
        <ng-container *ngComponentOutlet="groups; injector: assignment" />
      </div>
    </kavo-example>
  `,
  styles: `
    .kavo-modal {
      --page-height: 100%;

      width: 100%;
      height: 560px;
      border-radius: var(--radius-dialog);
      box-shadow: 0 0 0 1px var(--gray-200);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecipientsExamples {
  private readonly injector = inject(Injector);
  protected readonly people = RecipientSelectionComponent;
  protected readonly groups = GroupSelectionComponent;
  protected readonly invitation = this.dialogWith({
    users: [],
    isCurrentUserShown: true,
    titleTranslationKey: 'CALENDAR.EVENT.invite',
    options: { showActorBubble: true },
  } satisfies RecipientSelectionDialogData);
  protected readonly assignment = this.dialogWith({ groups: [] } satisfies GroupSelectionDialogData);

  private dialogWith(data: object): Injector {
    return Injector.create({
      parent: this.injector,
      providers: [
        { provide: DialogReference, useFactory: () => new DialogReference() },
        { provide: DIALOG_DATA, useValue: data },
      ],
    });
  }
}
