import { type EnvironmentProviders } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type ActivitiesLastSeenDTO } from '@kavo/core-api/activities/activities.dto';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { Store } from '@ngrx/store';
import { map } from 'rxjs';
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

  describe('as the server has them, by the minute', () => {
    beforeEach(() => keyValueStore.clearAll());

    function start(...others: EnvironmentProviders[]) {
      const { http, request, store } = startStore([
        provideTranslations(),
        provideActivitiesStore(),
        ...others,
      ]);
      const facade = TestBed.inject(ActivitiesFacade);
      let seenMinute = 0;
      /** The next page, of which the last of all holds the first minute. */
      const answer = async (...minutes: number[]) => {
        const asked = await request('GET', '/activities');
        asked.flush({
          activities: minutes.map((minute) => ({
            id: String(minute),
            created_at: timeOf(minute),
            new_activity: minute > seenMinute,
          })),
          cursor: { after: `after ${minutes.at(-1)}`, has_more: !minutes.includes(1) },
          unread: true,
        });
        return asked.request.params.get('after');
      };
      return {
        answer,
        facade,
        store,
        http,
        request,
        isUnread: latest(facade.isUnread),
        hasFailed: latest(facade.hasFailed),
        refuse: async () =>
          (await request('GET', '/activities')).flush(null, { status: 400, statusText: 'Bad Request' }),
        /** On another device. */
        readUpTo: (minute: number) => (seenMinute = minute),
        /** Until when the server is told that they were seen. */
        seenUntil: async () => {
          const told = await request('POST', '/last-seen');
          told.flush(null);
          seenMinute = Math.max(...latest(store.select(activitiesFeature.selectIds))()!.map(Number));
          return (told.request.body as ActivitiesLastSeenDTO).timestamp;
        },
      };
    }
    const timeOf = (minute: number) => new Date(2026, 2, 1, 12, minute).toISOString();

    it('come with one page at the start, to the end when somebody looks, and then as far as there is news', async () => {
      const { answer, facade, http, isUnread, seenUntil } = start();
      await answer(6, 5);
      http.verify();
      expect(isUnread()).toBe(true);

      facade.requestActivities();
      expect([await answer(6, 5), await answer(4, 3), await answer(2, 1)]).toEqual([
        null,
        'after 5',
        'after 3',
      ]);
      await seenUntil();
      expect(isUnread()).toBe(false);

      facade.requestActivities();
      expect([await answer(7, 6), await answer(5, 4)]).toEqual([null, 'after 6']);
      await seenUntil();
      http.verify();
    });

    it('come to the end again where some are missing in between', async () => {
      const { answer, facade, hasFailed, http, refuse, seenUntil, store } = start();
      await answer(2, 1);
      facade.requestActivities();
      await answer(2, 1);
      await seenUntil();

      facade.requestActivities();
      await answer(6, 5);
      await refuse();
      expect(hasFailed()).toBe(true);
      facade.requestActivities();
      expect([await answer(6, 5), await answer(4, 3), await answer(2, 1)]).toEqual([
        null,
        'after 5',
        'after 3',
      ]);
      await seenUntil();

      store.dispatch(RealTimeActions.socketClosed());
      store.dispatch(RealTimeActions.socketOpened());
      await answer(10, 9);
      http.verify();
      facade.requestActivities();
      expect([await answer(10, 9), await answer(8, 7), await answer(6, 1)]).toEqual([
        null,
        'after 9',
        'after 7',
      ]);
      await seenUntil();
    });

    it('stand under "New" also for whoever opens one of them and comes back', async () => {
      const { answer, facade, seenUntil, store } = start(provideUsersStore(), provideGroupsStore());
      const news = latest(facade.activitiesNew$.pipe(map((items) => items.map(({ id }) => id))));
      await answer(3, 2);
      facade.requestActivities();
      await answer(3, 2);
      await answer(1);
      await seenUntil();
      expect(news()).toEqual(['3', '2', '1']);
      facade.requestActivities();
      await answer(3, 2);
      expect(news()).toEqual(['3', '2', '1']);

      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
      store.dispatch(RealTimeActions.activitiesUnread({ unread: true }));
      facade.requestActivities();
      await answer(4, 3);
      expect(news()).toEqual(['4']);
      vi.useRealTimers();
    });

    it('are new as the bell says, until the answer tells what was read on another device', async () => {
      const { answer, facade, readUpTo } = start(provideUsersStore(), provideGroupsStore());
      const news = latest(facade.activitiesNew$.pipe(map((items) => items.map(({ id }) => id))));
      await answer(3, 2, 1);
      facade.requestActivities();
      expect(news()).toEqual(['3', '2', '1']);
      readUpTo(2);
      await answer(3, 2, 1);
      expect(news()).toEqual(['3']);
    });

    it('are still unread when they cannot be loaded', async () => {
      const { answer, facade, hasFailed, isUnread, refuse } = start();
      await answer(2, 1);
      facade.requestActivities();
      await refuse();
      expect(hasFailed()).toBe(true);
      expect(isUnread()).toBe(true);
    });

    it('are told as seen at each look, though a former answer never comes', async () => {
      const { answer, facade, request, seenUntil } = start();
      await answer(1);
      facade.requestActivities();
      await answer(1);
      await request('POST', '/last-seen');
      facade.requestActivities();
      await answer(1);
      await seenUntil();
    });

    it('are still unread when they come while the older ones load', async () => {
      const { answer, facade, isUnread, seenUntil, store } = start();
      // A visit may begin with the list.
      facade.requestActivities();
      await answer(4, 3);
      const between = Date.now();
      store.dispatch(RealTimeActions.activitiesUnread({ unread: true }));
      await vi.waitUntil(() => Date.now() > between);
      await answer(2, 1);
      expect(Date.parse(await seenUntil())).toBeLessThanOrEqual(between);
      expect(isUnread()).toBe(true);
    });
  });

  it('show the beginning of what was written, without halving an emoji', () => {
    expect(ActivitiesFacade.trimEntityContent(`${'a'.repeat(19)}👩‍🚒 and more`)).toBe(`${'a'.repeat(19)}👩‍🚒...`);
    expect(ActivitiesFacade.trimEntityContent('a'.repeat(20))).toBe('a'.repeat(20));
  });
});
