import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { type TaskListItem } from '@kavo/store/tasks/task-list-item';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { COMPLETED_PAGE_SIZE } from '../task.service';
import { ListPositionsService } from './list-positions.service';
import { NoTasksComponent } from './no-tasks.component';
import { TaskRowComponent } from './task-row.component';

/** The next page is asked for when so few rows follow those in view; earlier once somebody goes back through the list. */
const LEAD = 6;
const SCROLLING_LEAD = COMPLETED_PAGE_SIZE;

/** What the signed-in user has done, the latest first. */
@Component({
  selector: 'kavo-tasks-completed',
  imports: [
    ContentComponent,
    LoadFailedComponent,
    NoTasksComponent,
    SpinnerComponent,
    TaskRowComponent,
    VirtualListComponent,
  ],
  template: `
    <kavo-content #content>
      @if (count()) {
        <kavo-virtual-list
          [items]="tasksCompleted()"
          [scroller]="content.element"
          [key]="keyOf"
          [estimate]="heightOf"
          (firstIndexChange)="firstInView.set((positions.scrollPosition = $event))"
          (lastIndexChange)="lastInView.set($event)"
        >
          <ng-template let-task><kavo-task-row [task]="task" /></ng-template>
        </kavo-virtual-list>
      }
      @if (hasFailed()) {
        <kavo-load-failed (retry)="loadMore()" />
      } @else if (isLoading() && isEndNear()) {
        <kavo-spinner [diameter]="36" [strokeWidth]="4" />
      } @else if (!count()) {
        <kavo-no-tasks />
      }
    </kavo-content>
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
      min-height: 0;
    }

    kavo-content {
      padding: 12px max(0px, (100% - var(--feed-width)) / 2) 24px;
    }

    kavo-spinner {
      margin: 24px auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksCompletedComponent {
  private readonly tasks = inject(TaskFacade);
  protected readonly positions = inject(ListPositionsService);
  private readonly list = viewChild(VirtualListComponent);

  protected readonly tasksCompleted = toSignal(this.tasks.myTasksCompleted$, { requireSync: true });
  protected readonly count = computed(() => this.tasksCompleted().length);
  protected readonly isLoading = toSignal(this.tasks.isCompletedTasksLoading$);
  private readonly hasMore = toSignal(this.tasks.hasMoreCompletedTasks$);
  private readonly cursor = toSignal(this.tasks.cursorForCompletedTasks$);

  protected readonly firstInView = signal(0);
  protected readonly lastInView = signal(0);
  protected readonly isEndNear = computed(
    () => this.lastInView() + (this.firstInView() > 0 ? SCROLLING_LEAD : LEAD) > this.count(),
  );
  /** Where the page began that was asked for last. The first one, from the start, is asked for when the area opens. */
  private readonly askedFrom = signal<string | null | undefined>(undefined);
  private readonly isMoreWanted = computed(() => this.isEndNear() && this.hasMore() && !this.isLoading());
  protected readonly hasFailed = computed(() => this.isMoreWanted() && this.cursor() === this.askedFrom());

  protected readonly keyOf = ({ id }: TaskListItem) => id;
  protected readonly heightOf = ({ body, dueDate, authorId }: TaskListItem) =>
    48 + (body ? 20 : 0) + (dueDate || authorId !== currentActor.id ? 36 : 0);

  constructor() {
    const { scrollPosition } = this.positions;
    afterNextRender(() => {
      if (scrollPosition) {
        this.list()?.scrollToIndex(scrollPosition);
      }
    });
    // Of a page all of whose tasks are held already nobody sees anything: the next one follows at once.
    effect(() => {
      if (this.isMoreWanted() && !this.hasFailed()) {
        untracked(() => this.loadMore());
      }
    });
  }

  protected loadMore(): void {
    this.askedFrom.set(this.cursor());
    this.tasks.fetchCompletedTasks(COMPLETED_PAGE_SIZE, this.cursor());
  }
}
