import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { ItemDocumentComponent } from '@kavo/content/documents/item-document.component';
import { parseDueDate } from '@kavo/model/tasks/due-date';
import { type Task } from '@kavo/model/tasks/task';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';

/**
 * What somebody has written down as a task. A check box stands before the title, an element marked `taskFact` beside the due
 * date, everything else below the title.
 */
@Component({
  selector: 'kavo-task-article',
  imports: [IconComponent, ItemDocumentComponent, TranslatePipe, WriteDatePipe],
  templateUrl: './task-article.component.html',
  styleUrl: './task-article.component.scss',
  host: { '[class.done]': 'isDone()', '[class.pending]': 'task().pending' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskArticleComponent {
  readonly task = input.required<Task>();
  readonly isDone = input(false);

  protected readonly dueDay = computed(() => parseDueDate(this.task().dueDate));
}
