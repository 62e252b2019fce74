import { inject, Injectable } from '@angular/core';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { filter, type Observable } from 'rxjs';
import { type GroupSelectionDialogData } from './group-selection.component';
import { type RecipientSelectionDialogData } from './recipient-selection.component';

/** Opens the dialogs in which people and groups are picked. They emit the ids of all that are chosen, if that was confirmed. */
@Injectable({ providedIn: 'root' })
export class Pickers {
  private readonly dialogs = inject(DialogService);

  pickPeople(data: RecipientSelectionDialogData): Observable<string[]> {
    return this.dialogs
      .modal<unknown, string[]>(
        () => import('./recipient-selection.component').then((m) => m.RecipientSelectionComponent),
        data,
      )
      .afterClosed()
      .pipe(filter((userIds) => userIds !== undefined));
  }

  /** Among those that the user leads. */
  pickGroups(data: GroupSelectionDialogData): Observable<string[]> {
    return this.dialogs
      .modal<unknown, string[]>(
        () => import('./group-selection.component').then((m) => m.GroupSelectionComponent),
        data,
      )
      .afterClosed()
      .pipe(filter((groupIds) => groupIds !== undefined));
  }
}
