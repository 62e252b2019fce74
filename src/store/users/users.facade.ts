import { inject, Injectable } from '@angular/core';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type UsersPageDTO } from '@kavo/core-api/users/users.dto';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { statusOf } from '@kavo/core/http/error-status';
import { readAll } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { compareByFirstName, type NormalUser, type User, type UserProfile } from '@kavo/model/users/user';
import { mapDeletedUser, mapUser, mapUserOrDeleted } from '@kavo/model/users/user.mapper';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { searchWords } from '@kavo/platform/text/search-words';
import { Actions, ofType } from '@ngrx/effects';
import { Store, type Action, type ActionCreator } from '@ngrx/store';
import { AsyncSubject, catchError, filter, map, merge, of, skip, take, tap, type Observable } from 'rxjs';
import { UsersActions, UsersApiActions } from './users.actions';
import { UsersSelectors } from './users.selectors';

export interface UsersPage {
  users: NormalUser[];
  cursor: CursorDTO;
}

interface ShortProfilesQuery {
  count?: number;
  orderBy?: string;
  searchTerm?: string | null;
  cursor?: string | null;
  /** "CHAT" gives only people with whom the user may chat. */
  restriction?: string | null;
}

/** The tenant's directory, as far as this browser has met it. */
@Injectable({ providedIn: 'root' })
export class UsersFacade {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly api = inject(UsersApiService);
  /** How many writes of each kind are on their way. */
  private readonly unanswered: Record<string, number> = {};

  getAllUserIds(): Observable<string[]> {
    return this.store.select(UsersSelectors.selectUserIds) as Observable<string[]>;
  }

  getAllUsers(): Observable<User[]> {
    return this.store.select(UsersSelectors.selectAllUsers);
  }

  getSortedAllUsers(): Observable<User[]> {
    return this.getAllUsers().pipe(map((users) => users.toSorted(compareByFirstName)));
  }

  getUserDictionary(): Observable<Partial<Record<string, User>>> {
    return this.store.select(UsersSelectors.selectUserEntities);
  }

  getUserById(id: string): Observable<User | undefined> {
    return this.store.select((state) => UsersSelectors.selectUserEntities(state)[id]);
  }

  /**
   * Sends it at once, also without a subscriber; emits whether the server has taken it. Fields that are left out stay as
   * they are.
   */
  updateActorProfile(profile: UserProfile): Observable<boolean> {
    return this.write(
      UsersApiActions.updateActorProfile({ profile }),
      UsersActions.actorProfileUpdated,
      UsersActions.actorProfileUpdateError,
    );
  }

  /** The same for the avatar; without a file it is removed. */
  updateActorAvatar(avatarId: string | null): Observable<boolean> {
    return this.write(
      UsersApiActions.updateActorAvatar({ avatarId }),
      UsersActions.actorAvatarUpdated,
      UsersApiActions.updateActorAvatarError,
    );
  }

  emailUpdated(userId: string, email: string): void {
    this.store.dispatch(UsersActions.emailUpdated({ userId, email }));
  }

  upsertUser(user: User): void {
    this.store.dispatch(UsersActions.userUpserted({ user, timestamp: new Date() }));
  }

  /** Whether the server has told nothing of somebody when it was last asked. */
  isMissing(userId: string): Observable<boolean> {
    return this.actions.pipe(
      ofType(UsersActions.userRequested, UsersApiActions.userNotFound),
      filter((action) => ('id' in action ? action.id : action.userId) === userId),
      map(({ type }) => type === UsersApiActions.userNotFound.type),
    );
  }

  requestUser(userId: string): void {
    this.store.dispatch(UsersActions.userRequested({ userId }));
  }

  /** Those who are not held yet, or not lately, all at once. */
  requestUsers(requestUserIds: readonly string[]): void {
    this.store.dispatch(UsersActions.usersRequested({ requestUserIds }));
  }

  /** What is held, with its later changes, and once what the server says. */
  getUserMergedFromStoreAndApi$(id: string): Observable<User | undefined> {
    return merge(this.getUserById(id), this.getUserFromApi$(id));
  }

  /** Emits once and never fails; without an answer there is no user. */
  getUserFromApi$(id: string): Observable<User | undefined> {
    return this.api.getV2(id).pipe(
      endSilentTries(),
      map(mapUserOrDeleted),
      catchError((error: unknown) => of(statusOf(error) === 410 ? mapDeletedUser(id) : undefined)),
    );
  }

  getShortProfilesFromApi$(query: ShortProfilesQuery): Observable<UsersPage> {
    const { count = 50, orderBy = 'FIRSTNAME', searchTerm, cursor, restriction } = query;
    return this.api
      .getShortProfilesV2(count, cursor, orderBy, splitSearchTerm(searchTerm), restriction)
      .pipe(map(toPage));
  }

  getUsersForMentions(query: {
    count: number;
    after?: string | null;
    searchTerm?: string | null;
  }): Observable<UsersPage> {
    return this.getShortProfilesFromApi$({ ...query, cursor: query.after, restriction: undefined });
  }

  private write(write: Action, taken: ActionCreator, refused: ActionCreator): Observable<boolean> {
    const isTaken = new AsyncSubject<boolean>();
    // Writes are answered in the order in which they were sent.
    const earlier = this.unanswered[write.type] ?? 0;
    this.unanswered[write.type] = earlier + 1;
    this.actions
      .pipe(
        ofType<Action>(taken, refused),
        skip(earlier),
        take(1),
        tap(() => this.unanswered[write.type]!--),
        map(({ type }) => type === taken.type),
      )
      .subscribe(isTaken);
    this.store.dispatch(write);
    return isTaken;
  }
}

const toPage = ({ users, cursor }: UsersPageDTO): UsersPage => ({
  users: readAll(users, mapUser),
  cursor: readCursor(cursor),
});

export function splitSearchTerm(term: string | null | undefined): string[] | undefined {
  return term ? searchWords(term) : undefined;
}
