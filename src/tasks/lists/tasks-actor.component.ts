import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { ListPositionsService } from './list-positions.service';
import { SeenTasksService } from './seen-tasks.service';
import { StrayTicksDirective } from './stray-ticks.directive';
import { TaskListFrameComponent } from './task-list-frame.component';
import { TaskRowComponent } from './task-row.component';

/** What the signed-in user has to do, and the ways to what they have handed out or done. */
@Component({
  selector: 'kavo-tasks-actor',
  imports: [
    IconComponent,
    RouterLink,
    StrayTicksDirective,
    TaskListFrameComponent,
    TaskRowComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-task-list-frame
      #frame
      [isEmpty]="!totalCount()"
      [kavoStrayTicks]="rowCount()"
      (scrolled)="positions.scrollPosition = frame.scroller.scrollTop"
    >
      @if (sharedTasks()?.length) {
        <div class="facts">
          <a class="fact" routerLink="/tasks/shared">
            <kavo-icon name="assignment_ind" /><span>{{ 'TASK.delegated' | translate }}</span
            ><kavo-icon class="way" name="chevron_right" />
          </a>
        </div>
      }
      @for (list of lists(); track list.heading) {
        @if (list.tasks?.length) {
          <h2>{{ list.heading | translate }}</h2>
          <ul>
            @for (task of list.tasks; track task.id) {
              <li animate.leave="leaving"><kavo-task-row [task]="task" /></li>
            }
          </ul>
        }
      }
      @if (completedCount()) {
        <div class="facts">
          <a class="fact" routerLink="/tasks/completed">
            <kavo-icon name="inventory_2" /><span>{{ 'TASK.completed' | translate }}</span
            ><kavo-icon class="way" name="chevron_right" />
          </a>
        </div>
      }
    </kavo-task-list-frame>
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      padding: 20px 16px 4px;
      color: var(--text-medium);
      font: var(--font-label);
    }

    .facts {
      margin-inline: 8px;
    }

    /* One sees that it is ticked, and does not hit the next one when it moves up. */
    .leaving {
      animation: leave var(--motion-fade) forwards;
      pointer-events: none;
    }

    @keyframes leave {
      to {
        opacity: 0;
      }
    }

    /* Icon and text stand where the ticks and the titles do. */
    .fact {
      gap: 20px;
    }

    ul + .facts {
      margin-top: 20px;
    }

    .facts + .facts {
      margin-top: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksActorComponent {
  private readonly tasks = inject(TaskFacade);

  private readonly myTasksNew = toSignal(this.tasks.myTasksNew$);
  private readonly myTasksOpen = toSignal(this.tasks.myTasksOpen$);
  protected readonly lists = computed(
    () =>
      [
        { heading: 'TASK.actor.new', tasks: this.myTasksNew() },
        { heading: 'TASK.open', tasks: this.myTasksOpen() },
      ] as const,
  );
  protected readonly rowCount = computed(() =>
    this.lists().reduce((sum, { tasks }) => sum + (tasks?.length ?? 0), 0),
  );
  protected readonly totalCount = toSignal(this.tasks.myTasksTotalCount$);
  protected readonly completedCount = toSignal(this.tasks.myTasksCompletedCount$);
  protected readonly sharedTasks = toSignal(this.tasks.distributedTasks$);

  protected readonly positions = inject(ListPositionsService);
  private readonly frame = viewChild.required(TaskListFrameComponent);

  constructor() {
    const seen = inject(SeenTasksService);
    inject(DestroyRef).onDestroy(() => seen.noteSeen());
    const { scrollPosition } = this.positions;
    afterNextRender(() => this.frame().scroller.scrollTo(0, scrollPosition));
  }
}
