import { inject, Injectable, signal } from '@angular/core';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isForbidden, isGone } from '@kavo/core/http/error-status';
import { retryHttp } from '@kavo/core/http/retry-http';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Post } from '@kavo/model/posts/post';
import { keepChanges } from '@kavo/model/changes';
import {
  emptyPostContent,
  isAsWritten,
  type PostContent,
  type PostCreateInput,
} from '@kavo/model/posts/post.requests';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import {
  catchError,
  EMPTY,
  firstValueFrom,
  type Observable,
  of,
  ReplaySubject,
  switchMap,
  tap,
  timeout,
} from 'rxjs';
import {
  contentOfDraft,
  type CreatePostDialogData,
  emptyPostDraft,
  isPublished,
  type PostDraft,
  postDraftIdentity,
  signatureOf,
} from './post-draft';
import { asSent } from './written-post';

/** In milliseconds: a lost connection may never say so. Sending the same again is safe. */
const LONGEST_TRY = 60_000;
/** In milliseconds: somebody waits for the dialog. Sending the draft again is safe as well. */
const LONGEST_LOOK = 3000;

/** What has been written, and what was there before. */
interface PostEdit {
  before: PostContent;
  written: PostContent;
}

interface SentPost extends PostEdit {
  isRunning: boolean;
  /** Completes without the post when that was refused. */
  answer$: Observable<Post>;
}

/**
 * Sends what the dialogs for posts hold. One that is closed meanwhile does not stop it: the next one for the same post
 * finds here what is on its way, or was refused when nobody could see it any more.
 */
@Injectable({ providedIn: 'root' })
export class SentPosts {
  private readonly drafts = inject(DraftsService);
  private readonly posts = inject(PostsFacade);
  private readonly snackbars = inject(SnackbarService);

  /** By the id of the post, or the one that a new post was given by its dialog. */
  private readonly sent = signal<ReadonlyMap<string, SentPost>>(new Map());
  /** Of the new posts that this page has sent, also when their dialogs are gone. */
  private readonly groups = new Map<string, string>();
  /** The page and the sign-out wait for what exists nowhere else. */
  private letGo?: () => void;

  isRunning(id: string): boolean {
    return !!this.sent().get(id)?.isRunning;
  }

  find(id: string): SentPost | undefined {
    return this.sent().get(id);
  }

  /** Where this page has sent a new post. */
  groupOf(clientContentId = ''): string | undefined {
    return this.groups.get(clientContentId);
  }

  /**
   * The answer to a new post may have got lost, with its page or on the way. A draft that was published as it is goes before
   * anybody sees it again.
   */
  async forgetPublished(data: CreatePostDialogData): Promise<void> {
    const identity = postDraftIdentity(data);
    const draft = { ...emptyPostDraft, ...(await this.drafts.getDraft<Partial<PostDraft>>(identity)) };
    const { sent } = draft;
    if (!sent || this.find(sent.clientContentId)) {
      return;
    }
    const { groupId, scheduledAt } = JSON.parse(sent.content) as { groupId: string; scheduledAt?: string };
    if (signatureOf(groupId, asSent(contentOfDraft(draft))) !== sent.content) {
      return;
    }
    const posts$ = this.groupOf(sent.clientContentId)
      ? // Sent from this page: as long as its feed doesn't show the post, the dialog can still correct it.
        this.posts.getAllPosts()
      : this.posts.loadNewest(groupId, !scheduledAt);
    const posts = await firstValueFrom(
      posts$.pipe(
        timeout(LONGEST_LOOK),
        catchError(() => of([])),
      ),
    );
    if (isPublished(sent, posts)) {
      await this.drafts.clearDraft(identity);
    }
  }

  /** A dialog was closed. What was refused in it has been seen there. */
  leave(id: string): void {
    if (!this.isRunning(id)) {
      this.set(id, undefined);
    }
  }

  /** Whether something else was sent as the same post before. */
  isCorrection(input: PostCreateInput): boolean {
    const earlier = this.find(input.clientContentId);
    return !!earlier && !deepEqual(earlier.written, input);
  }

  /** Of a corrected post the server may have taken an earlier try, whose answer got lost: it answers with that one. */
  create(input: PostCreateInput, isCorrected: boolean, report: Record<string, unknown>): Observable<Post> {
    const request = this.posts.createPost(input).pipe(
      tap((post) => this.posts.postCreated(post)),
      switchMap((post) =>
        isCorrected && !isAsWritten(post, input) ? this.change(post, () => input) : of(post),
      ),
    );
    const edit = { before: emptyPostContent, written: input };
    this.groups.set(input.clientContentId, input.groupId);
    return this.send(input.clientContentId, edit, request, 'CREATE_POST', report);
  }

  update(post: Post, edit: PostEdit, report: Record<string, unknown>): Observable<Post> {
    const request = this.change(post, (newest) => keepChanges(newest, edit.before, edit.written));
    return this.send(post.id, edit, request, 'EDIT_POST', report);
  }

  private change(post: Post, change: (newest: PostContent) => PostContent): Observable<Post> {
    return this.posts.changePost(post, change).pipe(tap((changed) => this.posts.editPost(changed)));
  }

  /** A failure is told to the user and reported together with what `report` says. */
  private send(
    id: string,
    edit: PostEdit,
    request: Observable<Post>,
    texts: 'CREATE_POST' | 'EDIT_POST',
    report: Record<string, unknown>,
  ): Observable<Post> {
    const answer$ = new ReplaySubject<Post>(1);
    this.set(id, { ...edit, isRunning: true, answer$ });
    request
      .pipe(
        timeout(LONGEST_TRY),
        retryHttp({ retryableStatus: [401, 500], retryLimit: 3, startDelay: 500, backOffFactor: 2 }),
        tap(() => this.set(id, undefined)),
        catchError((error: unknown) => {
          this.set(id, { ...edit, isRunning: false, answer$ });
          const failure = `${texts}.failure.${isForbidden(error) ? '403' : 'default'}` as const;
          this.snackbars.dispatchError(isGone(error) ? 'ACTIVITIES.deletedContent' : failure, {
            withTranslation: true,
          });
          const action = texts === 'CREATE_POST' ? 'creating' : 'editing';
          reportError(
            `[POST CREATION FAILED] There was an error while ${action} a post! ${JSON.stringify({ error, ...report })}`,
          );
          return EMPTY;
        }),
      )
      .subscribe(answer$);
    return answer$;
  }

  private set(id: string, post: SentPost | undefined): void {
    this.sent.update((sent) => {
      const others = [...sent].filter(([other]) => other !== id);
      return new Map(post ? [...others, [id, post]] : others);
    });
    if (this.sent().size > 0) {
      this.letGo ??= holdPage();
    } else {
      this.letGo?.();
      this.letGo = undefined;
    }
  }
}
