import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EditItemComponent } from '@kavo/content/editors/edit-item.component';
import { ItemChanges } from '@kavo/content/editors/item-changes';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { ContentAction } from '@kavo/content/camera/content-action';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { changesOf, keepChanges } from '@kavo/model/changes';
import { groupFileSrcSet } from '@kavo/model/groups/group-files';
import { type Post } from '@kavo/model/posts/post';
import { toPostContent } from '@kavo/model/posts/post.requests';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { filter } from 'rxjs';
import { ActivePostHighlightPipe } from '../active-post-highlight.pipe';
import { HighlightedPostButtonComponent } from './highlighted-post-button.component';
import { SentPosts } from './sent-posts.service';
import { ScheduledPostButtonComponent } from './scheduled-post-button.component';
import { asSent, WrittenPost } from './written-post';

export interface EditPostDialogData {
  post: Post;
  /** Data URLs of photos that were taken before the app had to start anew. */
  photosToRestore?: readonly string[];
}

/** Changes a post. */
@Component({
  selector: 'kavo-edit-post',
  imports: [
    ActivePostHighlightPipe,
    EditItemComponent,
    HighlightedPostButtonComponent,
    ScheduledPostButtonComponent,
  ],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-edit-item
      titleTranslationKey="EDIT_POST.editPost"
      [submitButtonTranslationKey]="
        post.content().scheduledAt ? 'POST.SCHEDULE.schedule' : 'TOPBAR.buttonEdit'
      "
      [titleMaxLength]="100"
      [name]="post.group()?.name"
      [mode]="mode"
      [config]="post.config"
      [inProgress]="requests.isRunning(data.post.id)"
      [disableSubmit]="!post.isScheduleValid()"
      [item]="item()"
      [setAttachments]="changes.attachments()"
      [surveyEditAvailable]="isStillAhead() || !newest().surveyChoices?.length"
      [surveyChoices]="post.content().surveyChoices"
      (surveyChoicesChange)="post.write({ surveyChoices: $event })"
      (titleInputChanged)="post.write({ title: $event })"
      (bodyInputContentChanged)="post.write({ body: $event })"
      (submitCreate)="save($event.attachments)"
      (closeModal)="leave()"
    >
      <div content-area>
        @if (post.isAdmin() && !newest().published) {
          <kavo-scheduled-post-button
            [disableRemove]="true"
            [scheduledAt]="post.content().scheduledAt"
            [isValidDate]="post.isScheduleValid()"
            (scheduledAtChange)="post.write({ scheduledAt: $event ?? undefined })"
          />
        }
        @if (post.canHighlight()) {
          <kavo-highlighted-post-button
            [highlightedUntil]="post.highlightedUntil() | activePostHighlight"
            [scheduledAt]="post.content().scheduledAt"
            (valueChange)="post.write({ highlightedUntil: $event ?? undefined })"
          />
        }
      </div>
    </kavo-edit-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EditPostComponent {
  protected readonly data = inject<EditPostDialogData>(DIALOG_DATA);
  private readonly posts = inject(PostsFacade);
  private readonly uploads = inject(UploadListService);
  private readonly dialog = inject(DialogReference);
  protected readonly requests = inject(SentPosts);

  private readonly editor = viewChild.required(EditItemComponent);
  protected readonly mode = ContentAction.EditPost;
  protected readonly newest = toSignal(
    this.posts.getPostById(this.data.post.id).pipe(filter((post) => post !== undefined)),
    { initialValue: this.data.post },
  );
  private readonly before = computed(() => toPostContent(this.newest()));
  protected readonly post = new WrittenPost(this.data.post.groupId, this.before);
  protected readonly changes = new ItemChanges(this.newest, this.before, this.post.content);
  protected readonly item = computed(() => {
    const { title, body } = this.post.content();
    return { id: this.data.post.id, title, body: body.text, formattedBody: body.ops };
  });
  /** Nobody has seen the post yet, nor voted in its survey. */
  protected readonly isStillAhead = computed(() => {
    const { published, scheduledAt } = this.newest();
    return !published && !!scheduledAt && scheduledAt > new Date();
  });

  protected readonly leave = askBeforeLeaving(() => this.isChanged(), {
    isBeingSaved: () => this.requests.isRunning(this.data.post.id),
  });

  constructor() {
    this.posts.refreshPost(this.data.post);
    const earlier = this.requests.find(this.data.post.id);
    if (earlier) {
      this.changes.restore(keepChanges(this.before(), earlier.before, earlier.written), (file) =>
        groupFileSrcSet(this.data.post.groupId, file),
      );
      earlier.answer$.subscribe(() => this.dialog.close());
    }
    // The time of a planned post may come while it is being changed.
    effect(() => {
      if (this.newest().published) {
        this.post.write({ scheduledAt: undefined });
      }
    });
    inject(DestroyRef).onDestroy(() => this.requests.leave(this.data.post.id));
    afterNextRender(() => this.editor().nativeUploadPhotos(this.data.photosToRestore ?? []));
  }

  private isChanged(): boolean {
    const changes = changesOf(asSent(this.before()), asSent(this.post.content()));
    return Object.keys(changes).length > 0 || this.editor().hasOtherFiles();
  }

  protected save(files: readonly AttachmentFile[]): void {
    if (!this.post.isScheduleValid() || this.requests.isRunning(this.data.post.id)) {
      return;
    }
    const written = asSent(this.changes.finish(files));
    // A highlight that was to end before the post comes out is sent as it is shown here.
    const before = { ...asSent(this.before()), highlightedUntil: this.before().highlightedUntil };
    this.requests
      .update(
        this.newest(),
        { before, written },
        {
          isScheduled: written.scheduledAt,
          isHighlighted: written.highlightedUntil,
          hasAttachments: this.uploads.getAttachmentResult(),
        },
      )
      .subscribe(() => this.dialog.close());
  }
}
