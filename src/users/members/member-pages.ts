import { inject, Injectable } from '@angular/core';
import { isForbidden, isRefused } from '@kavo/core/http/error-status';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { catchError, map, throwError } from 'rxjs';
import { PeoplePages } from '../pickers/people-pages';
import { type Member, type MembersQuery, type OpenToPeople } from './members-source';

/** The people that a dialog about members lists. Provided by the dialog. */
@Injectable()
export class MemberPages extends PeoplePages<Member> {
  private readonly snackbars = inject(SnackbarService);
  private readonly dialog = inject(DialogReference);

  open(
    source: OpenToPeople,
    query: Pick<MembersQuery, 'filter' | 'adminsFirst'>,
    onPage?: (members: Member[]) => void,
  ): void {
    this.list(({ cursor: after, ...page }) =>
      source.getPage({ ...query, ...page, after }).pipe(
        map(({ members, cursor }) => {
          onPage?.(members);
          return { users: members, cursor };
        }),
        catchError((error: unknown) => {
          if (isRefused(error)) {
            this.tell(source, error);
            this.dialog.close();
          }
          return throwError(() => error);
        }),
      ),
    );
  }

  /** What has gone wrong. */
  tell({ texts }: OpenToPeople, error: unknown): void {
    this.snackbars.dispatchError(`${texts}.error.${isForbidden(error) ? '403' : 'default'}`, {
      withTranslation: true,
    });
  }
}
