import { type ReactionCount, type ReactionType } from '@kavo/model/reactions';
import { type UsersPage } from '@kavo/store/users/users.facade';
import { type Observable } from 'rxjs';

/** Whoever can tell who reacted to something. What names that thing is up to the facade. */
export interface ReactionUsersFacade<Item extends object> {
  requestUserReactions$: (
    requestParams: Item & { reactionType?: ReactionType },
    count: number,
    cursor: string | null | undefined,
    searchTerm: string,
  ) => Observable<UsersPage>;
}

export interface ReactionUsersDialogData<Item extends object = object> {
  reaction: readonly ReactionCount[];
  requestParams: Item;
  facade: ReactionUsersFacade<Item>;
}
