import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { catchError, map, throwError } from 'rxjs';
import { type Member, type MembersQuery, type MembersSource } from './members-source';

const PAGE_SIZE = 50;

/** The people that a dialog about members lists, without the signed-in user. Provided by the dialog. */
@Injectable()
export class MemberPages extends PaginationStore<Member> {
  private readonly snackbars = inject(SnackbarService);
  private readonly dialog = inject(DialogReference);

  readonly results = toSignal(this.results$, { initialValue: [] });
  readonly term = toSignal(this.searchTerm$, { initialValue: '' });
  readonly loading = toSignal(this.loading$, { initialValue: false });
  readonly hasMore = toSignal(this.hasMore$);

  open(
    source: MembersSource,
    query: Pick<MembersQuery, 'filter' | 'adminsFirst'>,
    onPage?: (members: Member[]) => void,
  ): void {
    this.connect({
      selectId: ({ id }) => id,
      onLocalFilter: filterUsersBySearchTerm,
      onSearch: ({ searchTerm, cursor }) =>
        source.getPage({ ...query, count: PAGE_SIZE, after: cursor, searchTerm }).pipe(
          map(({ members, cursor: next }) => {
            onPage?.(members);
            return {
              results: members.filter(({ id }) => id !== currentActor.id),
              cursor: next.after,
              hasMore: next.has_more,
              searchTerm,
            };
          }),
          catchError((error: unknown) => {
            if (error instanceof HttpErrorResponse && error.status >= 400 && error.status < 500) {
              this.tell(source, error);
              this.dialog.close();
            }
            return throwError(() => error);
          }),
        ),
    });
  }

  /** What has gone wrong. */
  tell({ texts }: MembersSource, error: unknown): void {
    const isForbidden = error instanceof HttpErrorResponse && error.status === 403;
    this.snackbars.dispatchError(`${texts}.MEMBERS.error.${isForbidden ? '403' : 'default'}`, {
      withTranslation: true,
    });
  }
}
