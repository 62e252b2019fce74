import { TestBed } from '@angular/core/testing';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { Store } from '@ngrx/store';
import { latest, startStore } from '../store.fixture';
import { provideUsersStore } from '../users/provide-users-store';
import { provideGroupsStore } from '../groups/provide-groups-store';
import { ActivitiesFacade, type ActivityItem } from './activities.facade';
import { activitiesFeature } from './activities.reducer';
import { provideActivitiesStore } from './provide-activities-store';

const liked = (id: string, authorName: string, entityId = 'post'): ActivityItem => ({
  id,
  authorName,
  authorId: authorName,
  entityId,
  activityType: 'post_liked',
  createdAt: new Date(2026, 2, 1, 12, Number(id)),
  isNew: false,
});

describe('activities', () => {
  it('stand together when several people did the same, each once', () => {
    startStore([provideTranslations(), provideUsersStore(), provideGroupsStore(), provideActivitiesStore()]);
    const groups = TestBed.inject(ActivitiesFacade).parseIntoActivityGroup([
      liked('1', 'Ada'),
      liked('2', 'Ben'),
      liked('3', 'Ada'),
      liked('4', 'Ben', 'other post'),
      { ...liked('5', 'Ben'), activityType: 'post_updated' },
    ]);
    expect(groups.map((group) => group.map(({ id }) => id))).toEqual([['5'], ['4'], ['3', '2']]);
  });

  it('come without one that cannot be read', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
    const { request } = startStore([provideTranslations(), provideActivitiesStore()]);
    const activity = { id: '1', author_id: 'ada', created_at: '2026-03-01T12:00:00Z' };
    (await request('GET', '/activities')).flush({ activities: [null, activity], cursor: {}, unread: false });
    const activities = latest(TestBed.inject(Store).select(activitiesFeature.selectAll));
    expect(activities()).toMatchObject([{ id: '1', authorId: 'ada' }]);
  });

  it('count as seen once somebody looks at them, not at every start', async () => {
    const { http, request } = startStore([provideTranslations(), provideActivitiesStore()]);
    const facade = TestBed.inject(ActivitiesFacade);
    const isUnread = latest(facade.isUnread);
    const answer = async () =>
      (await request('GET', '/activities')).flush({
        activities: [],
        cursor: { has_more: false },
        unread: true,
      });
    await answer();
    http.expectNone(({ method }) => method !== 'GET');
    expect(isUnread()).toBe(true);

    facade.requestActivities();
    await answer();
    await request('POST', '/last-seen');
    expect(isUnread()).toBe(false);
  });

  it('show the beginning of what was written, without halving an emoji', () => {
    expect(ActivitiesFacade.trimEntityContent(`${'a'.repeat(19)}👩‍🚒 and more`)).toBe(`${'a'.repeat(19)}👩‍🚒...`);
    expect(ActivitiesFacade.trimEntityContent('a'.repeat(20))).toBe('a'.repeat(20));
  });
});
