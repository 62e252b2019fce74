import { inject } from '@angular/core';
import { type CanActivateFn, createUrlTreeFromSnapshot } from '@angular/router';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { filter, map, switchMap, take } from 'rxjs';

/** Only those who lead a group plan posts. What the server says counts; without a network, what is held. */
export const scheduledNewsfeedGuard: CanActivateFn = (route) => {
  const groups = inject(GroupsFacade);
  return groups.isSettled().pipe(
    filter(Boolean),
    take(1),
    switchMap(() => groups.getAllGroups().pipe(take(1))),
    map(
      (all) =>
        all.some(({ actor }) => actor?.role === 'admin') || createUrlTreeFromSnapshot(route, ['/newsfeed']),
    ),
  );
};
