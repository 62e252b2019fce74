import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CreateItemComponent } from '@kavo/content/editors/create-item.component';
import { ItemDraftKeeper } from '@kavo/content/editors/item-draft';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { ContentAction } from '@kavo/content/camera/content-action';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Post } from '@kavo/model/posts/post';
import { withPreview } from '@kavo/model/attachments/attachment.mapper';
import { groupFileSrcSet } from '@kavo/model/groups/group-files';
import { type PostContent } from '@kavo/model/posts/post.requests';
import { generateUuid } from '@kavo/platform/text/uuid';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { askBeforeLeaving, discardFiles } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { compareDesc } from 'date-fns';
import { type Observable } from 'rxjs';
import { HighlightedPostButtonComponent } from './highlighted-post-button.component';
import {
  contentOfDraft,
  type CreatePostDialogData,
  emptyPostDraft,
  isPublished,
  type PostDraft,
  postDraftIdentity,
  signatureOf,
} from './post-draft';
import { SentPosts } from './sent-posts.service';
import { ScheduledPostButtonComponent } from './scheduled-post-button.component';
import { asSent, WrittenPost } from './written-post';

/** Writes a post for a group; closes with it. */
@Component({
  selector: 'kavo-create-post',
  imports: [CreateItemComponent, HighlightedPostButtonComponent, ScheduledPostButtonComponent],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-create-item
      titleTranslationKey="CREATE_POST.newPost"
      [submitButtonTranslationKey]="
        post.content().scheduledAt ? 'POST.SCHEDULE.schedule' : 'TOPBAR.buttonCreate'
      "
      [titleMaxLength]="100"
      [name]="post.group()?.name"
      [mode]="mode"
      [config]="post.config"
      [inProgress]="requests.isRunning(clientContentId())"
      [disableSubmit]="!isValid()"
      [initialDraft]="draft.initial()"
      [surveyChoices]="post.content().surveyChoices"
      (surveyChoicesChange)="post.write({ surveyChoices: $event })"
      (titleInputChanged)="post.write({ title: $event })"
      (bodyInputContentChanged)="post.write({ body: $event })"
      (contentIsReady)="continue()"
      (submitCreate)="create()"
      (closeModal)="leave()"
    >
      <div content-area>
        @if (canSchedule() || post.content().scheduledAt) {
          <kavo-scheduled-post-button
            [scheduledAt]="post.content().scheduledAt"
            [isValidDate]="isScheduleValid()"
            (scheduledAtChange)="post.write({ scheduledAt: $event ?? undefined })"
          />
        }
        @if (post.canHighlight()) {
          <kavo-highlighted-post-button
            [highlightedUntil]="post.highlightedUntil()"
            [scheduledAt]="post.content().scheduledAt"
            [isValidDate]="post.isHighlightValid()"
            (valueChange)="post.write({ highlightedUntil: $event ?? undefined })"
          />
        }
      </div>
    </kavo-create-item>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreatePostComponent {
  private readonly data = inject<CreatePostDialogData>(DIALOG_DATA);
  private readonly uploads = inject(UploadListService);
  private readonly scheduledPostsEnabled = inject(RuntimeConfigService).scheduledPostsEnabled;
  private readonly dialog = inject<DialogReference<unknown, Post>>(DialogReference);
  protected readonly requests = inject(SentPosts);
  private readonly posts = toSignal(inject(PostsFacade).getAllPosts(), { requireSync: true });

  private readonly editor = viewChild.required(CreateItemComponent);
  protected readonly mode = ContentAction.CreatePost;

  protected readonly post = new WrittenPost(this.data.groupId, (): PostContent =>
    contentOfDraft(this.draft.initial()),
  );
  private readonly signature = computed(() => signatureOf(this.data.groupId, asSent(this.post.content())));
  private readonly sent = linkedSignal((): PostDraft['sent'] => this.draft.initial()?.sent);
  private readonly ownId = signal(generateUuid());
  /** The feed shows what was sent. Its author knows now, and writes another post over the text that is still here. */
  private readonly isSeen = computed(() => isPublished(this.sent(), this.posts()));
  /**
   * By this id the server takes a post once, however often it is sent. The answer to "Meeting at 9" gets lost: sent again, it has
   * the same id. "Meeting at 10" has it, too, and corrects that post, as long as the feed has not shown it.
   */
  protected readonly clientContentId = computed(() => {
    const sent = this.sent();
    const isSame =
      sent?.content === this.signature() ||
      (this.requests.groupOf(sent?.clientContentId) === this.data.groupId && !this.isSeen());
    return sent && isSame ? sent.clientContentId : this.ownId();
  });
  protected readonly canSchedule = computed(() => this.post.isAdmin() && this.scheduledPostsEnabled);
  protected readonly draft = new ItemDraftKeeper<PostDraft>(
    postDraftIdentity(this.data),
    emptyPostDraft,
    (): PostDraft => {
      const { title, body, scheduledAt, surveyChoices, highlightedUntil } = this.post.content();
      const begun = this.draft.initial();
      return {
        ...{ summary: title, body: body.text, formattedBody: body.ops, surveyChoices, sent: this.sent() },
        scheduledAt,
        // What only another group allows stays for that one, which may be open in another tab.
        highlightedUntil: this.post.canHighlight() ? highlightedUntil : begun?.highlightedUntil,
      } satisfies EveryFieldOf<Omit<PostDraft, 'attachments'>>;
    },
  );

  protected readonly leave = askBeforeLeaving(this.draft.lacksFiles, {
    isBeingSaved: () => this.requests.isRunning(this.clientContentId()),
    question: discardFiles,
  });

  constructor() {
    afterNextRender(() => this.editor().nativeUploadPhotos(this.data.photosToRestore ?? []));
    inject(DestroyRef).onDestroy(() => this.requests.leave(this.clientContentId()));
    // What the draft of another group or of earlier days brings along could neither be seen nor taken back.
    effect(() => {
      const { highlightedUntil } = this.post.content();
      if (highlightedUntil && this.post.group() && !this.post.canHighlight()) {
        this.post.write({ highlightedUntil: undefined });
      }
    });
  }

  protected isValid(): boolean {
    return this.isScheduleValid() && this.post.isHighlightValid();
  }

  /**
   * "New prices" was planned for New Year in a group that one leads, and is now to go to another one: without its time it would be
   * out at once. So that stays until somebody takes it away.
   */
  protected isScheduleValid(): boolean {
    const isAllowed = this.canSchedule() || !this.post.group() || !this.post.content().scheduledAt;
    return isAllowed && this.post.isScheduleValid();
  }

  protected continue(): void {
    this.draft.keep();
    const earlier = this.requests.find(this.clientContentId());
    if (earlier) {
      this.ownId.set(this.clientContentId());
      const { attachments } = earlier.written;
      this.uploads.restore(attachments.map((file) => withPreview(groupFileSrcSet(this.data.groupId, file))));
      this.closeWith(earlier.answer$);
    }
  }

  protected create(): void {
    if (!this.sent()) {
      this.ownId.set(this.draft.itemId());
    }
    const clientContentId = this.clientContentId();
    if (!this.isValid() || this.requests.isRunning(clientContentId)) {
      return;
    }
    const uploads = this.uploads.getAttachmentResult();
    const input = {
      ...asSent(this.post.content()),
      attachments: uploads.ok ? uploads.attachments : [],
      groupId: this.data.groupId,
      clientContentId,
    };
    const former = this.sent();
    const isSentAgain = former?.clientContentId === clientContentId;
    const isCorrected =
      (isSentAgain && (former.isCorrected || former.content !== this.signature())) ||
      this.requests.isCorrection(input);
    this.ownId.set(clientContentId);
    const [newest] = this.posts()
      .map(({ createdAt }) => createdAt)
      .sort(compareDesc);
    const after = isSentAgain ? former.after : newest;
    this.sent.set({ content: this.signature(), clientContentId, isCorrected, after });
    this.closeWith(
      this.requests.create(input, isCorrected, {
        isScheduled: input.scheduledAt,
        hasAttachments: uploads,
      }),
    );
  }

  private closeWith(answer$: Observable<Post>): void {
    answer$.subscribe((post) => void this.draft.clear().then(() => this.dialog.close(post)));
  }
}
