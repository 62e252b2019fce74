import { inject, Injectable } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { ChatsActions } from '@kavo/store/chats/chats.actions';
import { chatsFeature } from '@kavo/store/chats/chats.reducer';
import { GroupsActions, GroupsApiActions } from '@kavo/store/groups/groups.actions';
import { groupsFeature } from '@kavo/store/groups/groups.reducer';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { filter, map, merge, mergeMap, type Observable, of, tap, timeInterval, timer } from 'rxjs';
import { closeNotifications } from '../close-notifications';

/** In milliseconds: so much later than the live channel a push may come. */
const LONGEST_DELAY = 10_000;

/**
 * The notification about new messages or posts goes once they have been read, here or on another device: the next push
 * would count on from it.
 */
@Injectable()
export class ReadNotificationsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly chats = this.store.selectSignal(chatsFeature.selectEntities);
  private readonly groups = this.store.selectSignal(groupsFeature.selectEntities);
  private readonly isLive = this.store.selectSignal(realTimeFeature.selectSocketOpen);

  readonly close$ = createEffect(
    () =>
      merge(
        this.actions.pipe(
          ofType(ChatsActions.markChatAsSeen),
          map(({ chatId }) => [chatId]),
        ),
        this.actions.pipe(
          ofType(RealTimeActions.chatLastSeen),
          map(({ chat }) => [chat.id]),
        ),
        this.actions.pipe(
          ofType(GroupsActions.groupSeen),
          map(({ groupId }) => [groupId]),
        ),
        this.actions.pipe(
          ofType(RealTimeActions.groupLastSeen),
          map(({ lastSeen }) => [lastSeen.groupId]),
        ),
        this.actions.pipe(
          ofType(ChatsActions.chatsLoaded),
          map(() => Object.keys(this.chats())),
        ),
        this.actions.pipe(
          ofType(GroupsApiActions.loaded),
          map(() => Object.keys(this.groups())),
        ),
      ).pipe(
        mergeMap((ids) => merge(of(ids), this.afterLatePushes(ids))),
        map((ids) => ids.filter((id) => (this.chats()[id] ?? this.groups()[id])?.unreadCount === 0)),
        tap((read) => void closeNotifications((shown) => isAbout(shown, read)).catch(reportError)),
      ),
    { dispatch: false },
  );

  /** Not without a live channel, nor on a device that has slept meanwhile: something new may have come unnoticed. */
  private afterLatePushes(ids: string[]): Observable<string[]> {
    return timer(LONGEST_DELAY).pipe(
      timeInterval(),
      filter(({ interval }) => this.isLive() && interval < 2 * LONGEST_DELAY),
      map(() => ids),
    );
  }
}

/** A comment on a post has the tag of its group, too, and is not read with the posts. */
function isAbout({ tag, data }: Notification, ids: string[]): boolean {
  const { contentType = '' } = (data ?? {}) as { contentType?: string };
  return ['message', 'post'].includes(contentType) && ids.includes(tag);
}
