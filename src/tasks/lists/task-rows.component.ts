import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Task } from '@kavo/model/tasks/task';
import { type TaskListItem } from '@kavo/store/tasks/task-list-item';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { ListPositionsService } from './list-positions.service';
import { TaskRowComponent } from './task-row.component';

type ListedTask = Task | TaskListItem;

/** A list that grows over the years: it draws the rows near the view, and whoever comes back finds it where they left it. */
@Component({
  selector: 'kavo-task-rows',
  imports: [TaskRowComponent, VirtualListComponent],
  template: `
    <kavo-virtual-list
      [items]="tasks()"
      [scroller]="scroller()"
      [key]="keyOf"
      [estimate]="heightOf"
      (firstIndexChange)="firstInView.set((positions.scrollPosition = $event))"
      (lastIndexChange)="lastInView.set($event)"
    >
      <ng-template let-task><kavo-task-row [task]="task" [isShared]="isShared()" /></ng-template>
    </kavo-virtual-list>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskRowsComponent {
  readonly tasks = input.required<readonly ListedTask[]>();
  /** What scrolls. */
  readonly scroller = input.required<HTMLElement>();
  readonly isShared = input(false, { transform: booleanAttribute });

  protected readonly positions = inject(ListPositionsService);
  private readonly list = viewChild.required(VirtualListComponent);

  readonly firstInView = signal(0);
  readonly lastInView = signal(0);

  protected readonly keyOf = ({ id }: ListedTask) => id;
  protected readonly heightOf = ({ body, dueDate, authorId }: ListedTask) => {
    const hasChips = !!dueDate || this.isShared() || authorId !== currentActor.id;
    return 48 + (body ? 20 : 0) + (hasChips ? 36 : 0);
  };

  constructor() {
    const { scrollPosition } = this.positions;
    afterNextRender(() => {
      if (scrollPosition) {
        this.list().scrollToIndex(scrollPosition);
      }
    });
  }
}
