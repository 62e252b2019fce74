import { ChangeDetectionStrategy, Component, inject, input, output, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationService, TASKS_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PullToRefreshDirective } from '@kavo/ui/lists/pull-to-refresh.directive';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { filter } from 'rxjs';
import { TaskService } from '../task.service';
import { NoTasksComponent } from './no-tasks.component';

/** Around the lists of one page: scrolls them, refreshes them when they are pulled down, and tells when they are empty. */
@Component({
  selector: 'kavo-task-list-frame',
  imports: [
    ContentComponent,
    LoadFailedComponent,
    NoTasksComponent,
    PullToRefreshDirective,
    SpinnerComponent,
  ],
  template: `
    <kavo-content kavoPullToRefresh (pulledToRefresh)="service.loadLists()" (scroll)="scrolled.emit()">
      <ng-content />
      @if (hasFailed()) {
        <kavo-load-failed (retry)="service.loadLists()" />
      } @else if (isEmpty()) {
        @if (isSettled()) {
          <kavo-no-tasks />
        } @else {
          <kavo-spinner [diameter]="36" [strokeWidth]="4" />
        }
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
      padding: 12px max(0px, (100% - var(--feed-width)) / 2) 76px;
    }

    kavo-spinner {
      margin: 24px auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskListFrameComponent {
  readonly isEmpty = input.required<boolean>();
  readonly scrolled = output();

  protected readonly service = inject(TaskService);
  private readonly tasks = inject(TaskFacade);
  private readonly content = viewChild.required(ContentComponent);

  protected readonly hasFailed = toSignal(this.tasks.hasFailed$);
  protected readonly isSettled = toSignal(this.tasks.isSettled$);

  /** What scrolls. */
  get scroller(): HTMLElement {
    return this.content().element;
  }

  constructor() {
    inject(NavigationService)
      .getScrollableRouteName(TASKS_ROUTE_NAME)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.scroller.scrollTo(0, 0));

    const pullToRefresh = inject(PullToRefreshService);
    this.tasks.isLoading$
      .pipe(
        filter((isLoading) => !isLoading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }
}
