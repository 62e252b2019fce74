import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { writeStanding } from '@kavo/model/tasks/task-standing';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { openTask } from './open-task';
import { TaskArticleComponent } from './task-article.component';
import { TasksDetailComponent } from './tasks-detail.component';

/** A task for whoever has handed it out. */
@Component({
  selector: 'kavo-tasks-shared-detail',
  imports: [IconComponent, RouterLink, TaskArticleComponent, TasksDetailComponent, TranslatePipe],
  providers: [DeferLoadService],
  template: `
    <kavo-tasks-detail [task]="task()">
      @if (task(); as task) {
        <kavo-task-article [task]="task">
          <a taskFact class="fact" [routerLink]="task.pending ? null : ['/tasks/shared', task.id, 'pending']">
            <kavo-icon name="group" />
            <span>{{ writeStanding(task) }} {{ 'TASK.shared.done' | translate }}</span>
            @if (!task.pending) {
              <kavo-icon class="way" name="chevron_right" />
            }
          </a>
        </kavo-task-article>
      }
    </kavo-tasks-detail>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedDetailComponent {
  protected readonly task = openTask('/tasks/shared');
  protected readonly writeStanding = writeStanding;
}
