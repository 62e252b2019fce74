/*
 * Listens for refused and newly created tasks and moves refused texts from a stored queue into the
 * draft of the dialog. Both kinds of event run through the same method, one at a time, and no
 * action is dispatched. Queue and dialog draft are kept per author.
 */
import { inject, Injectable } from '@angular/core';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatMap, map, merge, tap } from 'rxjs';
import { type TaskDraft, taskDraftIdentity, toTaskDraft } from './task-draft';
import { TaskActions } from './task.actions';

/**
 * The text of a refused task waits in the dialog for new ones. There is room for one text, so whatever finds another there
 * follows when a task has been created.
 */
@Injectable()
export class RefusedTasksEffects {
  private readonly actions = inject(Actions);
  private readonly drafts = inject(DraftsService);
  private readonly snackbars = inject(SnackbarService);

  private readonly refused$ = this.actions.pipe(
    ofType(TaskActions.pendingTaskRemoved),
    tap(() => this.snackbars.dispatchError('TASKS.RECIPIENTS.error.default', { withTranslation: true })),
    map(({ submitted: { task, authorId } }) => ({ authorId, refused: [toTaskDraft(task, authorId)] })),
  );
  /**
   * Brings no text of its own; it only prompts another look at the queue.
   */
  private readonly created$ = this.actions.pipe(
    ofType(TaskActions.addPendingTaskOwn, TaskActions.addPendingTaskDistributed),
    map(({ authorId }) => ({ authorId, refused: [] })),
  );

  /**
   * concatMap matters because giveBack reads the queue before it writes it: two refusals running
   * side by side could start from the same list, and one text would be lost.
   */
  readonly giveBack$ = createEffect(
    () =>
      merge(this.refused$, this.created$).pipe(
        concatMap(({ authorId, refused }) => this.giveBack(authorId, refused)),
      ),
    { dispatch: false },
  );

  private async giveBack(authorId: string, refused: TaskDraft[]): Promise<void> {
    const queue = { owner: 'refused-tasks', ID: authorId };
    // Earlier refusals stay in front, so texts come back in the order they were refused.
    const waiting = [...(await this.drafts.getDraft<TaskDraft[], TaskDraft[]>(queue, [])), ...refused];
    const [next, ...others] = waiting;
    if (next) {
      const dialog = taskDraftIdentity(authorId);
      const begun = await this.drafts.getDraft<TaskDraft>(dialog);
      // No draft, or one with nothing but white space in both fields, counts as free.
      const isFree = !begun?.summary.trim() && !begun?.body.trim();
      if (isFree) {
        this.drafts.saveDraft(dialog, next);
      }
      // With A waiting and B just refused, a free dialog takes A and [B] is stored; an occupied
      // one leaves [A, B].
      this.drafts.saveDraft(queue, isFree ? others : waiting);
    }
  }
}
