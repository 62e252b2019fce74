import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { type ReactingUsers } from '@kavo/core-api/request/list-queries';
import { type Comment } from '@kavo/model/comments/comment';
import { type CommentSubmitInput, pendingPostComment } from '@kavo/model/comments/pending-comment';
import { ThreadFacade } from '../comments/thread.facade';
import { registerLate } from '../register-late';
import { PostCommentActions } from './post-comment.actions';
import { postCommentsFeature } from './post-comments';
import { providePostCommentsStore } from './provide-post-comments-store';

/** The comments on the post whose page is open; all of them are loaded at once. */
@Injectable({ providedIn: 'root' })
export class PostCommentsFacade extends ThreadFacade {
  /** For the queue of pending writes. */
  readonly api = inject(GroupsApiService);
  protected readonly actions = PostCommentActions;
  protected readonly feature = postCommentsFeature;

  constructor() {
    super();
    registerLate(providePostCommentsStore());
  }

  protected addressOf({ groupId = '', parentId, id }: Comment) {
    return { groupId, postId: parentId, commentId: id };
  }

  protected buildPending({ groupId = '', ...input }: CommentSubmitInput & { groupId?: string }) {
    return pendingPostComment({ ...input, groupId });
  }

  protected getReactingUsers({ groupId = '', parentId, id }: Comment, ...query: ReactingUsers) {
    return this.api.getCommentReactions(groupId, parentId, id, ...query);
  }
}
