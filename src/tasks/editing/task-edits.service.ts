import { inject, Injectable } from '@angular/core';
import { type Edit, SentEdits } from '@kavo/content/editors/sent-edits';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type FormattedText, hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { type Task } from '@kavo/model/tasks/task';
import { TaskActions } from '@kavo/store/tasks/task.actions';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { Actions, ofType } from '@ngrx/effects';
import { map } from 'rxjs';
import { type DueDateSelection } from './due-date-selection';

/** What the author of a task can change. */
export interface TaskContent {
  title: string;
  body: FormattedText;
  attachments: readonly AttachmentFile[];
  due: DueDateSelection;
  commentsEnabled: boolean;
}

export function toTaskContent(task: Task): TaskContent {
  return {
    title: task.title,
    body: { text: task.body ?? '', ops: task.formattedBody },
    attachments: task.attachments.map(({ file }) => file),
    due: { date: task.dueDate, time: task.dueTime },
    commentsEnabled: task.commentsEnabled,
  };
}

/** Sends what was changed in the dialogs for tasks. */
@Injectable({ providedIn: 'root' })
export class TaskEdits extends SentEdits<TaskContent> {
  private readonly tasks = inject(TaskFacade);

  constructor() {
    const actions$ = inject(Actions);
    super(
      actions$.pipe(
        ofType(TaskActions.taskUpdated),
        map(({ taskId }) => taskId),
      ),
      actions$.pipe(
        ofType(TaskActions.taskUpdateFailed),
        map(({ taskId }) => taskId),
      ),
    );
  }

  send(taskId: string, edit: Edit<TaskContent>): void {
    this.add(taskId, edit);
    const { title, body, attachments, due, commentsEnabled } = edit.written;
    this.tasks.updateTask(taskId, {
      title,
      body: body.text,
      formattedBody: hasBodyContent(body) ? body.ops : undefined,
      attachments: [...attachments],
      dueDate: due.date ?? null,
      dueTime: due.time || null,
      commentsEnabled,
    });
  }
}
