import {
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
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { COMPLETED_PAGE_SIZE } from '../task.service';
import { NoTasksComponent } from './no-tasks.component';
import { StrayTicksDirective } from './stray-ticks.directive';
import { TaskRowsComponent } from './task-rows.component';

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
    StrayTicksDirective,
    TaskRowsComponent,
  ],
  template: `
    <kavo-content #content [kavoStrayTicks]="count()">
      @if (count()) {
        <kavo-task-rows [tasks]="tasksCompleted()" [scroller]="content.element" />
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
  private readonly rows = viewChild(TaskRowsComponent);

  protected readonly tasksCompleted = toSignal(this.tasks.myTasksCompleted$, { requireSync: true });
  protected readonly count = computed(() => this.tasksCompleted().length);
  protected readonly isLoading = toSignal(this.tasks.isCompletedTasksLoading$);
  private readonly hasMore = toSignal(this.tasks.hasMoreCompletedTasks$);
  private readonly cursor = toSignal(this.tasks.cursorForCompletedTasks$);

  protected readonly isEndNear = computed(() => {
    const [first, last] = [this.rows()?.firstInView() ?? 0, this.rows()?.lastInView() ?? 0];
    return last + (first > 0 ? SCROLLING_LEAD : LEAD) > this.count();
  });
  /** Where the page began that was asked for last. The first one, from the start, is asked for when the area opens. */
  private readonly askedFrom = signal<string | null | undefined>(undefined);
  private readonly isMoreWanted = computed(() => this.isEndNear() && this.hasMore() && !this.isLoading());
  protected readonly hasFailed = computed(() => this.isMoreWanted() && this.cursor() === this.askedFrom());

  constructor() {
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
