import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** Stands for the name of somebody who has left. */
@Component({
  selector: 'kavo-deleted-user-name',
  imports: [TranslatePipe],
  template: `{{ 'USER.DELETED.name' | translate }}`,
  styles: `
    :host {
      color: var(--text-disabled);
      user-select: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeletedUserNameComponent {}
