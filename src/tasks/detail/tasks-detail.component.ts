import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { CommentedPageComponent } from '@kavo/comments/commented-page.component';
import { ContentAction } from '@kavo/content/camera/content-action';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Task } from '@kavo/model/tasks/task';
import { zeroOneOrOther } from '@kavo/translations/count-forms';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { TopBarProgressWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { TaskService } from '../task.service';
import { TasksSharedFooterComponent } from './tasks-shared-footer.component';

/** The frame around a task: what its author can do with it, and its comments. */
@Component({
  selector: 'kavo-tasks-detail',
  imports: [
    CommentedPageComponent,
    IconComponent,
    TasksSharedFooterComponent,
    TopBarProgressWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-commented-page
      #page
      pageTitle="TASK.detail"
      [pageAbove]="returnToPath()"
      [parentId]="task()?.id ?? ''"
      [hasComments]="hasComments()"
      [isAdmin]="isAdmin()"
      [isTranslationEnabled]="false"
      [emptyText]="
        task()?.distributed ? 'COMMENT.feed.placeholderEmpty' : 'kavoWeb.comments.placeholderForNotes'
      "
      [composerText]="composerText()"
      [mode]="mode"
    >
      @if (isAdmin()) {
        <button
          #options
          kavoTopBarRight
          type="button"
          class="icon-btn accent"
          aria-haspopup="menu"
          [attr.aria-label]="'SPOKEN.options' | translate"
          [disabled]="!!task()?.pending"
          (click)="openOptions(options)"
        >
          <kavo-icon name="more_horiz" />
        </button>
      }
      @if (service.isCopying()) {
        <kavo-top-bar-progress-widget />
      }
      <ng-content />
      @if (hasComments()) {
        <kavo-tasks-shared-footer
          [commentCount]="task()?.commentCount ?? 0"
          (openComments)="page.showEnd()"
        />
      }
    </kavo-commented-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksDetailComponent {
  readonly task = input<Task>();

  protected readonly service = inject(TaskService);
  private readonly texts = inject(TextService);
  protected readonly mode = ContentAction.TaskComment;

  protected readonly isAdmin = computed(() => this.task()?.authorId === currentActor.id);
  protected readonly returnToPath = computed(() =>
    this.task()?.distributed ? '/tasks/shared' : '/tasks/actor',
  );
  /** The server knows no comments of a task that it does not have yet. */
  protected readonly hasComments = computed(() => !!this.task()?.commentsEnabled && !this.task()?.pending);
  protected readonly composerText = computed(() => {
    const { distributed = false, recipientCount: count = 0 } = this.task() ?? {};
    return distributed || !this.isAdmin()
      ? this.texts.get(`kavoWeb.tasks.commentsInputPlaceholder.${zeroOneOrOther(count)}`, { count })
      : 'FOOTERINPUT.commentsPlaceholderText';
  });

  constructor() {
    this.service.initRestoreGetPhotoForTask();
  }

  protected openOptions(anchor: HTMLElement): void {
    const task = this.task();
    if (task) {
      void this.service.openOptions(anchor, task, {
        isShared: task.distributed,
        returnToPath: this.returnToPath(),
      });
    }
  }
}
