import { inject, Injectable, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { type Group } from '@kavo/model/groups/group';
import { fromGroupDto } from '@kavo/model/groups/group.mapper';
import { readAll } from '@kavo/model/read-all';
import { catchError, finalize, map, type Observable, of, switchMap, tap } from 'rxjs';
import { GroupUiStateService } from './group-ui-state.service';

/** The groups that everybody may join; loaded anew whenever they are chosen. */
@Injectable({ providedIn: 'root' })
export class OpenGroupsDataService {
  private readonly api = inject(GroupsApiService);
  private readonly ui = inject(GroupUiStateService);
  private readonly isLoading = signal(false);
  readonly loading = this.isLoading.asReadonly();

  /** None while the user's own groups are listed; null when they could not be loaded. */
  readonly openGroups = toSignal(
    toObservable(this.ui.uiState).pipe(
      switchMap((state) => (state === 'openGroups' ? this.fetchData() : of(undefined))),
    ),
  );

  /** Whether everybody may join it; undefined while that can't be told. */
  isOpen(groupId: string): Observable<boolean | undefined> {
    return this.ui.hasOpenGroups
      ? this.api.getOpenGroups().pipe(
          map((groups) => groups.some(({ group_id: id }) => id === groupId)),
          catchError(() => of(undefined)),
        )
      : of(false);
  }

  private fetchData(): Observable<Group[] | null> {
    this.isLoading.set(true);
    const groups$ = this.api
      .getOpenGroups()
      .pipe(map((groups) => readAll(groups, (group) => fromGroupDto(group))));
    return loadPatiently(groups$, () => null).pipe(
      catchError((error: unknown) => {
        reportError(error);
        return of(null);
      }),
      tap(() => this.isLoading.set(false)),
      finalize(() => this.isLoading.set(false)),
    );
  }
}
