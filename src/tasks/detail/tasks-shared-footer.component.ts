import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { CommentCountPipe } from '@kavo/comments/comment-count.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';

/** Leads from a task to its comments. */
@Component({
  selector: 'kavo-tasks-shared-footer',
  imports: [CommentCountPipe, IconComponent],
  template: `
    <button
      type="button"
      class="btn text num"
      [disabled]="interactionsDisabled()"
      (click)="openComments.emit()"
    >
      <kavo-icon class="s" name="forum" />{{ commentCount() | commentCount }}
    </button>
  `,
  styles: `
    :host {
      display: block;
      margin: 0 16px 8px;
      padding: 4px 0;
      border-top: 1px solid var(--gray-200);
    }

    .btn {
      margin-inline-start: -12px;
      padding-inline: 12px;
    }

    .btn:enabled {
      color: var(--text-medium);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedFooterComponent {
  readonly commentCount = input(0);
  readonly interactionsDisabled = input(false);

  readonly openComments = output();
}
