import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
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
import { TaskListFrameComponent } from './task-list-frame.component';
import { TaskRowComponent } from './task-row.component';

/** So long nobody has seen yet that the rows have moved; in milliseconds. */
const REACTION_TIME = 300;

/** What the signed-in user has to do, and the ways to what they have handed out or done. */
@Component({
  selector: 'kavo-tasks-actor',
  imports: [IconComponent, RouterLink, TaskListFrameComponent, TaskRowComponent, TranslatePipe],
  template: `
    <kavo-task-list-frame
      #frame
      [isEmpty]="!totalCount()"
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
  host: { '(click)': 'dropStrayTick($event)' },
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
  protected readonly totalCount = toSignal(this.tasks.myTasksTotalCount$);
  protected readonly completedCount = toSignal(this.tasks.myTasksCompletedCount$);
  protected readonly sharedTasks = toSignal(this.tasks.distributedTasks$);

  protected readonly positions = inject(ListPositionsService);
  private readonly frame = viewChild.required(TaskListFrameComponent);
  /** When a row has gone and those below have moved up. */
  private movedAt = -Infinity;

  constructor() {
    const rows = new MutationObserver((changes) => {
      if (changes.some(({ removedNodes }) => [...removedNodes].some(hasTask))) {
        this.movedAt = performance.now();
      }
    });
    rows.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement, {
      childList: true,
      subtree: true,
    });
    inject(DestroyRef).onDestroy(() => rows.disconnect());
    const seen = inject(SeenTasksService);
    inject(DestroyRef).onDestroy(() => seen.noteSeen());
    const { scrollPosition } = this.positions;
    afterNextRender(() => this.frame().scroller.scrollTo(0, scrollPosition));
  }

  /** It was meant for the task that stood there before. Keys follow the focus, wherever that has moved. */
  protected dropStrayTick(event: MouseEvent): void {
    const isByKey = event.detail === 0;
    const isTick = !!(event.target as Element).closest('kavo-checkbox');
    if (isTick && !isByKey && performance.now() - this.movedAt < REACTION_TIME) {
      event.preventDefault();
    }
  }
}

const hasTask = (node: Node) => node instanceof Element && !!node.querySelector('kavo-task-row');
