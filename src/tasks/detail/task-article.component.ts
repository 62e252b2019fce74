import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { LinkifyContentDirective } from '@kavo/content/links/linkify-content.directive';
import { PostMediaComponent } from '@kavo/content/media/post-media.component';
import { QuillReaderDirective } from '@kavo/content/rich-text/quill-reader.directive';
import { filterMedia } from '@kavo/model/attachments/attachment';
import { type Task } from '@kavo/model/tasks/task';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { TaskFilesComponent } from './task-files.component';

/**
 * What somebody has written down as a task. A check box stands before the title, an element marked `taskFact` beside the due
 * date, everything else below the title.
 */
@Component({
  selector: 'kavo-task-article',
  imports: [
    IconComponent,
    LinkHandlerDirective,
    LinkifyContentDirective,
    PostMediaComponent,
    QuillReaderDirective,
    TaskFilesComponent,
    TranslatePipe,
    WriteDatePipe,
  ],
  templateUrl: './task-article.component.html',
  styleUrl: './task-article.component.scss',
  host: { '[class.done]': 'isDone()', '[class.pending]': 'task().pending' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskArticleComponent {
  readonly task = input.required<Task>();
  readonly isDone = input(false);
  /** Of the column, in px. */
  readonly width = input.required<number>();

  protected readonly media = computed(() => filterMedia(this.task().attachments));
}
