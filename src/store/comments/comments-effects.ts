/*
 * Loads the thread of a post or task page by page, adds the comments that still wait to be sent,
 * and shows a message when a write was refused. The `wanted` state of the feature drives the
 * loading: each new value starts a request, and the reducer answers `commentsLoaded` by setting
 * the next wanted page or clearing it. The loop over the pages therefore ends in the reducer, not
 * here. Results carry their `parentId`, by which the reducer drops those of a thread it no longer
 * holds.
 */
import { inject } from '@angular/core';
import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { isForbidden } from '@kavo/core/http/error-status';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Asked, note } from '@kavo/model/answers';
import { type Comment } from '@kavo/model/comments/comment';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';
import { readAll } from '@kavo/model/read-all';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, createSelector, Store } from '@ngrx/store';
import { catchError, defer, filter, map, type Observable, of, switchMap, tap } from 'rxjs';
import { type CommentActions, type WantedPages } from './comment.actions';
import { type CommentsFeature } from './comments-feature';

interface ThreadAddress {
  /** The post or task. */
  parentId: string;
  /** Of the post. */
  groupId: string;
}

/** Asks the server for a page; a thread that comes as a whole has no cursor. */
type GetPage = (
  address: ThreadAddress,
  after?: string,
) => Observable<{ comments: CommentDTO[]; cursor?: CursorDTO }>;

/** Keeps a thread as the server has it; `create` is called once, where things can be injected. */
export function createCommentsEffects(
  actions: CommentActions,
  feature: CommentsFeature,
  readComment: (dto: CommentDTO) => Comment,
  create: () => GetPage,
) {
  // Memoized, so it yields a new object only when the page, the parent or the group changes; other
  // changes to the thread do not restart a load. Tasks have no group and get an empty `groupId`.
  const selectWanted = createSelector(
    feature.selectWanted,
    feature.selectParentId,
    feature.selectGroupId,
    (page, parentId, groupId = '') =>
      page && parentId ? { page, address: { parentId, groupId } } : undefined,
  );

  const load$ = createEffect(
    (
      store = inject(Store),
      writes = inject(OptimisticContentHandlerService),
      snackbars = inject(SnackbarService),
      getPage = create(),
    ) => {
      const state = store.selectSignal(feature.selectComments);

      // Pending comments are left out, because the server cannot be expected to return them. The
      // reducer narrows this note to the range of the page before it merges the answer.
      const noteHeld = (): Asked<ThreadComment> => {
        const taken = state().filter(({ pending }) => !pending);
        return note(Object.fromEntries(taken.map((comment) => [comment.id, comment])), (id) =>
          writes.fieldsUnderWay<ThreadComment>(id),
        );
      };

      const load = ({ address, page }: { address: ThreadAddress; page: WantedPages }): Observable<Action> => {
        const { parentId } = address;
        const failed = () => actions.commentsFailed({ parentId });
        // Deferred so that the note is taken when a request starts: a repeated subscription
        // compares its answer with what is held by then.
        const request = defer(() => {
          const asked = noteHeld();
          return getPage(address, page.after).pipe(
            map(({ comments: dtos, cursor }) => {
              const comments = readAll(dtos, readComment);
              const requestUserIds = comments.map(({ authorId }) => authorId);
              // An empty page ends the thread even if the server announces more. Otherwise the
              // reducer would keep asking: with `place` -1 and `until` 0, an empty first page
              // leaves -1 < 0.
              const next = cursor?.has_more && dtos.length > 0 ? cursor.after : undefined;
              return actions.commentsLoaded({ parentId, comments, page, next, asked, requestUserIds });
            }),
          );
        });
        return loadPatiently(request, failed).pipe(
          catchError((error: unknown) => {
            // Of a post or task that is gone its page tells, if it is open at all.
            if (isForbidden(error)) {
              snackbars.dispatchError('COMMENT.error.403', { withTranslation: true });
            }
            // The failure becomes an action, so the outer stream lives on. `wanted` stays set, and
            // `loadMore` replaces it with a new object, which starts the next try.
            return of(failed());
          }),
        );
      };

      // A new wish cancels the request under way. When `loadRest` raises `until` during a load,
      // the same cursor is asked for again, now with the farther goal.
      return store.select(selectWanted).pipe(switchMap((wanted) => (wanted ? load(wanted) : [])));
    },
    { functional: true },
  );

  /** The server does not know of them yet. */
  const findUnsent$ = createEffect(
    (store = inject(Store), writes = inject(OptimisticContentHandlerService)) =>
      store.select(feature.selectParentId).pipe(
        filter(Boolean),
        switchMap(async (parentId) => {
          // The list covers other threads too, hence the filter by parent. If the thread changes
          // while it is being read, `switchMap` drops the late result.
          const unsent = await writes.listUnsent(actions.addPendingComment);
          const comments = unsent.map(({ comment }) => comment);
          return actions.unsentCommentsFound({
            parentId,
            comments: comments.filter((comment) => comment.parentId === parentId),
          });
        }),
      ),
    { functional: true },
  );

  // Without `dispatch: false` these actions would be dispatched again and come back here
  // endlessly. A deleted pending comment carries no `error`, so it gets the default text.
  const sayRefused$ = createEffect(
    (all = inject(Actions), snackbars = inject(SnackbarService)) =>
      all.pipe(
        ofType(
          actions.pendingCommentDeleted,
          actions.commentDeletedFailure,
          actions.actorAddedReactionFailure,
          actions.actorRemovedReactionFailure,
        ),
        tap((action) =>
          snackbars.dispatchError(
            'error' in action && isForbidden(action.error) ? 'COMMENT.error.403' : 'COMMENT.error.default',
            { withTranslation: true },
          ),
        ),
      ),
    { functional: true, dispatch: false },
  );

  return { load$, findUnsent$, sayRefused$ };
}
