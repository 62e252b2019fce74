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
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { ContentAction } from '@kavo/content/camera/content-action';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type Post } from '@kavo/model/posts/post';
import { toPostUpdateInput } from '@kavo/model/posts/post.requests';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { map } from 'rxjs';
import { ActivePostHighlightPipe } from '../active-post-highlight.pipe';
import { HighlightedPostButtonComponent } from './highlighted-post-button.component';
import { SentPosts } from './sent-posts.service';
import { ScheduledPostButtonComponent } from './scheduled-post-button.component';
import { WrittenPost } from './written-post';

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
      [submitButtonTranslationKey]="post.scheduledAt() ? 'POST.SCHEDULE.schedule' : 'TOPBAR.buttonEdit'"
      [titleMaxLength]="100"
      [name]="post.group()?.name"
      [mode]="mode"
      [config]="post.config"
      [inProgress]="requests.isRunning(data.post.id)"
      [disableSubmit]="!post.isScheduleValid()"
      [item]="item"
      [setAttachments]="attachments"
      [surveyEditAvailable]="isStillAhead() || !data.post.surveyChoices?.length"
      [(surveyChoices)]="post.surveyChoices"
      (titleInputChanged)="post.title.set($event)"
      (bodyInputContentChanged)="post.body.set($event)"
      (submitCreate)="save($event.attachments)"
      (closeModal)="dialog.close()"
    >
      <div content-area>
        @if (post.isAdmin() && !isPublished()) {
          <kavo-scheduled-post-button
            [disableRemove]="true"
            [scheduledAt]="post.scheduledAt()"
            [isValidDate]="post.isScheduleValid()"
            (scheduledAtChange)="post.scheduledAt.set($event ?? undefined)"
          />
        }
        @if (post.canHighlight()) {
          <kavo-highlighted-post-button
            [highlightedUntil]="post.highlightedUntil() | activePostHighlight"
            (valueChange)="post.highlightedUntil.set($event ?? undefined)"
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
  protected readonly dialog = inject(DialogReference);
  protected readonly requests = inject(SentPosts);

  private readonly editor = viewChild.required(EditItemComponent);
  protected readonly mode = ContentAction.EditPost;
  protected readonly post = new WrittenPost(this.data.post.groupId);
  /** The time of a planned post may come while it is being changed. */
  protected readonly isPublished = toSignal(
    this.posts
      .getPostById(this.data.post.id)
      .pipe(map((post) => !!post?.published || this.data.post.published)),
    { initialValue: this.data.post.published },
  );
  /** Nobody has seen the post yet, nor voted in its survey. */
  protected readonly isStillAhead = computed(
    () => !this.isPublished() && !!this.data.post.scheduledAt && this.data.post.scheduledAt > new Date(),
  );

  private readonly earlier = this.requests.find(this.data.post.id);
  /** What an earlier dialog has sent goes before what the post holds until then. */
  private readonly written = this.earlier?.input ?? toPostUpdateInput(this.data.post);
  protected readonly item = { ...this.written, id: this.data.post.id, title: this.written.title ?? '' };
  protected readonly attachments = this.data.post.attachments.filter(({ file }) =>
    this.written.attachments.some(({ id }) => id === file.id),
  );

  constructor() {
    const { scheduledAt, highlightedUntil, surveyChoices = [] } = this.written;
    this.post.scheduledAt.set(scheduledAt);
    effect(() => {
      if (this.isPublished()) {
        this.post.scheduledAt.set(undefined);
      }
    });
    this.post.highlightedUntil.set(highlightedUntil);
    this.post.surveyChoices.set(surveyChoices);
    const held = this.attachments.map(({ file }) => file.id);
    this.uploads.restore(this.written.attachments.filter(({ id }) => !held.includes(id)));
    this.earlier?.answer$.subscribe(() => this.dialog.close());
    inject(DestroyRef).onDestroy(() => this.requests.leave(this.data.post.id));
    afterNextRender(() => this.editor().nativeUploadPhotos(this.data.photosToRestore ?? []));
  }

  protected save(files: readonly AttachmentFile[]): void {
    if (!this.post.isScheduleValid() || this.requests.isRunning(this.data.post.id)) {
      return;
    }
    const published = this.isPublished();
    // New files stand behind all that there ever were.
    const uploads = this.uploads.getAttachmentResult(
      Math.max(0, ...files.map(({ orderNumber }) => orderNumber)),
    );
    const scheduledAt = this.post.scheduledAt();
    const input = {
      ...this.post.toInput(),
      postId: this.data.post.id,
      published,
      scheduledAt: published ? undefined : (scheduledAt ?? new Date()),
      attachments: [...files.filter(({ deleted }) => !deleted), ...(uploads.ok ? uploads.attachments : [])],
    };
    this.requests
      .update(input, {
        isScheduled: scheduledAt,
        isHighlighted: input.highlightedUntil,
        hasAttachments: uploads,
      })
      .subscribe(() => this.dialog.close());
  }
}
