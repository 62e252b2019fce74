import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group } from '@kavo/model/groups/group';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { catchError, EMPTY, filter, from, map, mergeMap, type Observable, of, switchMap } from 'rxjs';
import { GroupService } from './group.service';

/** Deletes groups for good, wherever that is offered. */
@Injectable({ providedIn: 'root' })
export class GroupDeletionService {
  private readonly groups = inject(GroupService);
  private readonly dialogs = inject(DialogService);
  private readonly snackbars = inject(SnackbarService);
  private readonly texts = inject(TextService);

  /** Asks first, and names them. Emits the id of each group that is gone; what fails is told. */
  delete(groups: readonly Pick<Group, 'id' | 'name'>[]): Observable<string> {
    const names = groups.map(({ name }) => name).join('\n');
    return this.dialogs
      .confirm$({
        titleText: 'ADMIN_DASHBOARD.GROUP.deleteQuestion',
        contentText:
          `${this.texts.get('ADMIN_DASHBOARD.GROUP.deleteDescription')}\n\n${names}` as TranslatedText,
        confirmButtonText: 'ADMIN_DASHBOARD.GENERAL.delete',
      })
      .pipe(
        filter(Boolean),
        switchMap(() => from(groups)),
        mergeMap(({ id }) =>
          this.groups.deleteGroupById(id).pipe(
            map(() => id),
            catchError((error: unknown) => {
              if (error instanceof HttpErrorResponse && error.status === 404) {
                // Somebody else was quicker.
                return of(id);
              }
              reportError(error);
              this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
              return EMPTY;
            }),
          ),
        ),
      );
  }
}
