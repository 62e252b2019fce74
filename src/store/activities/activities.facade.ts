import { inject, Injectable } from '@angular/core';
import { type Activity } from '@kavo/model/activities/activity';
import { type Group } from '@kavo/model/groups/group';
import { isDeletedUser, isNormalUser, type User } from '@kavo/model/users/user';
import { cutAfter } from '@kavo/platform/text/characters';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { createSelector, Store } from '@ngrx/store';
import { isThisWeek, isToday } from 'date-fns';
import { combineLatest, map, type Observable, shareReplay } from 'rxjs';
import { GroupsFacade } from '../groups/groups.facade';
import { UsersFacade } from '../users/users.facade';
import { ActivitiesActions } from './activities.actions';
import { activitiesFeature } from './activities.reducer';

/** An activity with the names that it is shown with. */
export interface ActivityItem extends Pick<
  Activity,
  | 'id'
  | 'authorId'
  | 'parentId'
  | 'activityType'
  | 'entityId'
  | 'entityContent'
  | 'createdAt'
  | 'isNew'
  | 'topicType'
> {
  authorName: string;
  /** Of the group, for what happened to posts. */
  parentName?: string;
}

export interface ActivityHeader {
  id: TextKey;
  header: TextKey;
}

/** What several people did to the same thing, the latest first; or the header of a section. */
export type ActivityGroupRow = ActivityItem[] | [ActivityHeader];

const TEN_MINUTES = 600_000;
const LONGEST_CONTENT = 20;

/** While something is unread, the server has yet to tell what. */
const selectMarked = createSelector(
  activitiesFeature.selectAll,
  activitiesFeature.selectIsUnread,
  (activities, isUnread) => ({ activities, isUnread }),
);

type Section = 'new' | 'today' | 'week' | 'earlier';

@Injectable({ providedIn: 'root' })
export class ActivitiesFacade {
  private readonly store = inject(Store);
  private readonly users = inject(UsersFacade);
  private readonly groups = inject(GroupsFacade);
  private readonly texts = inject(TextService);
  private readonly newUntil = new Map<string, number>();

  readonly activities$ = combineLatest([
    this.store.select(selectMarked),
    this.users.getUserDictionary(),
    this.groups.getGroupDictionary(),
  ]).pipe(
    map(([{ activities, isUnread }, users, groups]) =>
      activities.map((activity): ActivityItem => ({
        ...activity,
        isNew: this.isListedAsNew(activity, isUnread),
        authorName: this.getAuthorName(users[activity.authorId]),
        parentName: this.getParentName(activity, groups),
      })),
    ),
    shareReplay({ bufferSize: 1, refCount: true }),
  );

  readonly activitiesNew$ = this.section('new');
  readonly activitiesDay$ = this.section('today');
  readonly activitiesWeek$ = this.section('week');
  readonly activitiesEarlier$ = this.section('earlier');
  readonly activitiesTotalCount$ = this.activities$.pipe(map(({ length }) => length));

  readonly groupedActivitiesWithHeader$: Observable<ActivityGroupRow[]> = this.activities$.pipe(
    map((items) => {
      const sections = items.map(sectionOf);
      return SECTIONS.flatMap(([section, header]) => {
        const groups = this.parseIntoActivityGroup(items.filter((_, index) => sections[index] === section));
        return groups.length > 0 ? [[{ id: header, header }] satisfies ActivityGroupRow, ...groups] : [];
      });
    }),
  );

  readonly isReloading = this.store.select(activitiesFeature.selectIsReloading);
  readonly isLoading = this.store.select(activitiesFeature.selectIsLoading);
  readonly hasFailed = this.store.select(activitiesFeature.selectHasFailed);
  readonly isUnread = this.store.select(activitiesFeature.selectIsUnread);
  readonly newsfeedIsUnread = this.store.select(activitiesFeature.selectNewsfeedIsUnread);

  requestActivities(): void {
    this.store.dispatch(ActivitiesActions.activitiesReloadRequested());
  }

  setIsUnreadByNewsfeed(unread = false): void {
    this.store.dispatch(ActivitiesActions.activitiesSetUnreadByNewsfeed({ unread }));
  }

  /** What was done to the same thing, once for each name. */
  parseIntoActivityGroup(items: readonly ActivityItem[]): ActivityItem[][] {
    const groups = new Map<string, ActivityItem[]>();
    for (const item of items.toSorted(ActivitiesFacade.sortByCreatedAt)) {
      const key = `${item.activityType ?? ''}${item.entityId}`;
      const group = groups.get(key) ?? [];
      groups.set(key, group);
      if (!group.some(({ authorName }) => authorName === item.authorName)) {
        group.push(item);
      }
    }
    return [...groups.values()];
  }

  static sortByCreatedAt(this: void, a: Pick<Activity, 'createdAt'>, b: Pick<Activity, 'createdAt'>): number {
    return b.createdAt.getTime() - a.createdAt.getTime();
  }

  static trimEntityContent(content?: string | null): string | null | undefined {
    return content && cutAfter(content, LONGEST_CONTENT);
  }

  static activityIsOlderTenMinutes({ createdAt }: Pick<Activity, 'createdAt'>): boolean {
    return createdAt.getTime() + TEN_MINUTES < Date.now();
  }

  /** Whoever opens one of them and comes back still finds the others. */
  private isListedAsNew({ id, isNew }: Activity, isUnread: boolean): boolean {
    const now = Date.now();
    if (isNew && !this.newUntil.has(id)) {
      if (isUnread || document.visibilityState === 'hidden') {
        // The answer may tell that it was read on another device, or nobody has seen it yet.
        return true;
      }
      this.newUntil.set(id, now + TEN_MINUTES);
    }
    return (this.newUntil.get(id) ?? 0) > now;
  }

  private section(section: Section): Observable<ActivityItem[]> {
    return this.activities$.pipe(map((items) => items.filter((item) => sectionOf(item) === section)));
  }

  private getAuthorName(user: User | undefined): string {
    if (isNormalUser(user)) {
      return user.displayName ?? '';
    }
    return this.texts.get(isDeletedUser(user) ? 'USER.DELETED.name' : 'USER.DEFAULT.name');
  }

  private getParentName(
    { activityType, parentId }: Activity,
    groups: Partial<Record<string, Group>>,
  ): string | undefined {
    return parentId && activityType?.startsWith('post_')
      ? (groups[parentId]?.name ?? this.texts.get('GROUP.DEFAULT.name'))
      : undefined;
  }
}

const SECTIONS: [Section, TextKey][] = [
  ['new', 'ACTIVITIES.new'],
  ['today', 'ACTIVITIES.today'],
  ['week', 'ACTIVITIES.week'],
  ['earlier', 'ACTIVITIES.earlier'],
];

function sectionOf(item: ActivityItem): Section {
  if (item.isNew || !ActivitiesFacade.activityIsOlderTenMinutes(item)) {
    return 'new';
  }
  if (isToday(item.createdAt)) {
    return 'today';
  }
  return isThisWeek(item.createdAt, { weekStartsOn: 1 }) ? 'week' : 'earlier';
}
