import { Location } from '@angular/common';
import { inject, type Signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { type Task } from '@kavo/model/tasks/task';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { distinctUntilChanged, first, map, switchMap } from 'rxjs';

/** The task that the address of a page names. Once it is gone, the page is left for the one before or for its list. */
export function openTask(list: string): Signal<Task | undefined> {
  const tasks = inject(TaskFacade);
  const navigation = inject(NavigationService);
  const location = inject(Location);
  const id$ = inject(ActivatedRoute).paramMap.pipe(
    map((params) => params.get('id') ?? ''),
    distinctUntilChanged(),
  );
  id$
    .pipe(
      switchMap((id) =>
        tasks.getTaskById$(id).pipe(
          first((task) => !task),
          map(() => id),
        ),
      ),
      takeUntilDestroyed(),
    )
    .subscribe((id) => {
      // Whoever has deleted it here is on the way back already.
      if (location.path().includes(id)) {
        void navigation.navigateBackwards(list);
      }
    });
  return toSignal(id$.pipe(switchMap((id) => tasks.getTaskById$(id))));
}
