/*
 * Keeps who was told of what, pages it for one user and works out what is unread. `report` adds a
 * record for each recipient, `of` reads them back, `markSeen` moves the user's mark. Unread is not
 * stored but follows from creation times and that mark; after `report` or `markSeen` the users
 * concerned are told through `company.tell`.
 */
import { randomUUID } from 'node:crypto';
import {
  type ActivitiesLastSeenDTO,
  type ActivitiesPageDTO,
  type ActivityDTO,
} from '../../../src/core-api/activities/activities.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Company } from '../company';
import { newestFirst, pageOf } from '../paging';
import { Records } from '../records';
import { demoActivities } from './activities.demo';

/** What somebody did, told to one of those whom it concerns. */
export type Activity = Omit<ActivityDTO, 'new_activity'> & { recipientId: string };

/** What was done, and to what. */
export type NewActivity = Pick<
  ActivityDTO,
  'activity_type' | 'entity_id' | 'entity_content' | 'parent_id' | 'parent_content'
>;

export class Activities {
  private readonly activities: Records<Activity>;
  /** By user. */
  private readonly lastSeen = new Map<string, string>();

  /**
   * `company.past` has to exist by now, as the demo activities are made from its posts.
   */
  constructor(private readonly company: Company) {
    this.activities = new Records('activity', (activity) => activity.id, demoActivities(company.past.posts));
  }

  of({ user_id: userId }: UserDTO, query: URLSearchParams): ActivitiesPageDTO {
    const own = this.activities.all().filter(({ recipientId }) => recipientId === userId);
    const { entries, cursor } = pageOf(own, query, (each) => newestFirst(each.created_at, each.id), 'start');
    const lastSeen = this.lastSeenOf(userId);
    // `unread` covers all of the user's activities, not just this page.
    return {
      activities: entries.map(({ recipientId: _, ...activity }) => ({
        ...activity,
        new_activity: activity.created_at > lastSeen,
      })),
      cursor,
      unread: this.isUnread(userId),
    };
  }

  /** Whoever is named more than once is told once, for the last of the reasons; the actor isn't told. */
  report(
    { user_id: actorId }: UserDTO,
    activity: NewActivity,
    recipients: (readonly [userId: string, reason: ActivityDTO['topic_type']])[],
  ): void {
    const reasons = new Map(recipients);
    reasons.delete(actorId);
    for (const [recipientId, reason] of reasons) {
      this.activities.add({
        ...activity,
        id: randomUUID(),
        recipientId,
        author_id: actorId,
        topic_type: reason,
        created_at: this.company.clock.timestamp(),
      });
    }
    this.tellUnread(reasons.keys(), true);
  }

  markSeen({ user_id: userId }: UserDTO, { timestamp }: ActivitiesLastSeenDTO): void {
    // Brought into the form of `toISOString`, because times are compared as strings: 10:00 with
    // the offset `+02:00` becomes 08:00 with `Z`. A time that can't be read throws here, before
    // the mark changes.
    this.lastSeen.set(userId, new Date(timestamp).toISOString());
    // Something may have come since that time.
    this.tellUnread([userId], this.isUnread(userId));
  }

  private lastSeenOf(userId: string): string {
    // Until the user's first mark, whatever came after the last visit in the demo past counts as
    // new.
    return this.lastSeen.get(userId) ?? this.company.past.lastVisit;
  }

  private isUnread(userId: string): boolean {
    const lastSeen = this.lastSeenOf(userId);
    // An activity created exactly at the mark counts as seen.
    return this.activities
      .all()
      .some(({ recipientId, created_at: createdAt }) => recipientId === userId && createdAt > lastSeen);
  }

  private tellUnread(userIds: Iterable<string>, unread: boolean): void {
    this.company.tell(userIds, { type: 'ActivitiesUnreadDTO', action: 'UPDATE', entity: { unread } });
  }
}
