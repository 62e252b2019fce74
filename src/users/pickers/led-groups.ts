import { computed, effect, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';

/**
 * For the dialog of something that goes to groups, to be called as it is built: gives the ids of those that the user leads, once
 * they are known. A chosen group that is none of them any more could not be taken back: `keep` gets the others.
 */
export function followLedGroups(
  chosen: () => readonly string[],
  keep: (groupIds: string[]) => void,
): Signal<string[] | undefined> {
  const groups = inject(GroupsFacade);
  const snackbars = inject(SnackbarService);
  const known = toSignal(groups.getAllGroups());
  /** What is known of an earlier visit may be nothing. */
  const hasServerTold = toSignal(groups.isFresh());
  const ledIds = computed(() =>
    known()
      ?.filter(({ actor }) => actor?.role === 'admin')
      .map(({ id }) => id),
  );
  effect(() => {
    const lostIds = chosen().filter((id) => !ledIds()?.includes(id));
    if (hasServerTold() && lostIds.length) {
      keep(chosen().filter((id) => !lostIds.includes(id)));
      // Without a word, it might become the user's own.
      const isMember = known()?.some(({ id }) => lostIds.includes(id));
      snackbars.dispatchError(isMember ? 'TASKS.RECIPIENTS.error.403' : 'GROUP.memberNoLonger', {
        withTranslation: true,
      });
    }
  });
  return ledIds;
}
