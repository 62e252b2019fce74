import { inject } from '@angular/core';
import { type CanActivateFn, NavigationStart, Router } from '@angular/router';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group } from '@kavo/model/groups/group';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { filter, first, map, skip, switchMap, take, takeUntil, tap, withLatestFrom } from 'rxjs';
import { GroupUiStateService } from './group-ui-state.service';
import { OpenGroupsDataService } from './open-groups-data.service';

/** Lets a page of a group open once it is known what the user has to do with that group. */
const whenGroup =
  (isAllowed: (group: Group | undefined) => boolean, refuge: (groupId: string) => string): CanActivateFn =>
  ({ params }) => {
    const groups = inject(GroupsFacade);
    const router = inject(Router);
    const snackbars = inject(SnackbarService);
    const openGroups = inject(OpenGroupsDataService);
    const ui = inject(GroupUiStateService);
    const groupId = params['groupId'] as string;
    // Whoever has just left a group, or was removed, knows.
    const isStepBack = router.currentNavigation()?.trigger === 'popstate';
    const group$ = groups.getGroupById(groupId).pipe(take(1));
    const reloaded$ = groups.reloadGroups().pipe(
      switchMap(() => group$),
      withLatestFrom(groups.hasFailed()),
      tap(([group, hasFailed]) => {
        // Colleagues pass on links, also to those who are not in the group. An open one is listed for them to join.
        if (!group && !hasFailed && !isStepBack) {
          // The way to the refuge is the first start that follows; after the next one the reader is elsewhere.
          const hasGoneOn$ = router.events.pipe(
            filter((event) => event instanceof NavigationStart),
            skip(1),
          );
          openGroups
            .isOpen(groupId)
            .pipe(takeUntil(hasGoneOn$))
            .subscribe((isOpen) => {
              if (isOpen) {
                ui.setOpenGroups();
              } else if (isOpen === false) {
                snackbars.dispatchError('ACTIVITIES.deletedContent', { withTranslation: true });
              }
            });
        }
      }),
      map(([group]) => group),
    );
    return groups.isSettled().pipe(
      first(Boolean),
      switchMap(() => group$),
      // A push message may tell of a new group before the live channel is back.
      switchMap((group) => (group || !navigator.onLine ? [group] : reloaded$)),
      map((group) => isAllowed(group) || router.parseUrl(refuge(groupId))),
    );
  };

export const groupExistsGuard = whenGroup(
  (group) => !!group,
  () => '/groups',
);

export const groupAdminGuard = whenGroup(
  (group) => group?.actor?.role === 'admin',
  (groupId) => `/groups/${groupId}`,
);
