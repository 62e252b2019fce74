/*
 * Checks what the subjects of a company share: its clock, the live channel, reactions,
 * translations and records. Before each test a new company is built on fake time that starts at
 * 08:00 UTC, and what it publishes is gathered in `told` as pairs of person and update. Time then
 * moves either by `clock.forward` or by advancing the fake timers, and due jobs have to run in
 * both cases.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type RealTimeUpdate } from '../../src/core-api/real-time-update.dto';
import { Company } from './company';
import { Records } from './records';
import { ada, ben, carla } from './users/users.demo';

describe('company', () => {
  const start = Date.parse('2025-03-03T08:00:00Z');
  let company: Company;
  let told: [userId: string, update: RealTimeUpdate][];

  beforeEach(() => {
    // Time is faked before the company is built, because the company reads its clock while its
    // fields are set up.
    vi.useFakeTimers({ now: start });
    told = [];
    company = new Company((...message) => told.push(message));
  });
  afterEach(() => {
    company.close();
    vi.useRealTimers();
  });

  const minute = 60_000;
  const minutesOn = (minutes: number) => new Date(start + minutes * minute);

  it('can begin as every company does, with nobody but its administrator', () => {
    // Has to be set before this company is built, and is taken back right after, so that it can't
    // reach other tests.
    vi.stubEnv('DEMO_EMPTY', '1');
    const { users, groups, posts, chats, tasks, calendar, menuItems, activities } = new Company(
      () => undefined,
    );
    vi.unstubAllEnvs();
    const page = new URLSearchParams({ count: '9' });
    const year = new URLSearchParams({ timeZone: 'UTC', startDate: '2025-01-01', endDate: '2025-12-31' });
    expect(users.present()).toEqual([ada]);
    expect([
      groups.all(ada),
      posts.newsFeed(ada, page).posts,
      chats.list(ada),
      tasks.lists(ada),
      tasks.completed(ada, page).tasks,
      calendar.between(ada, year),
      menuItems.all(),
      activities.of(ada, page).activities,
    ]).toEqual([[], [], [], { received_tasks: [], distributed_tasks: [] }, [], [], [], []]);
  });

  it('does what comes due in its order and at its time, whether time is moved or passes', () => {
    // A job that throws is logged and must not keep the others from running; the silenced log is
    // counted below.
    const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const done: string[] = [];
    // Cuts hours and minutes out of the timestamp: one that begins with "2025-03-03T08:10" gives
    // "08:10".
    const note = (name: string) => () => void done.push(`${name} ${company.clock.timestamp().slice(11, 16)}`);
    company.clock.at(minutesOn(30), note('late'));
    // Registers its follow-up before it throws, for a moment that the same move of time will still
    // reach.
    company.clock.at(minutesOn(10), () => {
      company.clock.at(minutesOn(20), note('follow-up'));
      throw new Error('broken');
    });
    company.clock.at(minutesOn(10), note('second'));
    // `at` returns a function that calls the job off, used here at once.
    company.clock.at(minutesOn(15), note('called off'))();
    // Forty days are 3,456,000,000 milliseconds, more than the 2,147,483,647 that a single timer
    // can wait.
    company.clock.at(minutesOn(60 * 24 * 40), note('in forty days'));
    // Already past, yet it waits until time is moved and then runs at 08:00, not at 07:55.
    company.clock.at(minutesOn(-5), note('overdue'));
    expect(done).toEqual([]);

    company.clock.forward(25 * minute);
    // The move ends at 08:25, so the job of 08:30 is still open. Each job sees the clock at its
    // own time, not at the end of the move.
    expect(done).toEqual(['overdue 08:00', 'second 08:10', 'follow-up 08:20']);
    expect(company.clock.now()).toEqual(minutesOn(25));
    expect(log).toHaveBeenCalledOnce();

    vi.advanceTimersByTime(5 * minute);
    expect(done.at(-1)).toBe('late 08:30');
    vi.advanceTimersByTime(40 * 24 * 60 * minute);
    expect(done.at(-1)).toBe('in forty days 08:00');
  });

  it('tells everybody once, each with a view of their own, and nobody once it is closed', () => {
    const ids = [ada.user_id, ben.user_id, ada.user_id, carla.user_id];
    const update = (unread: boolean) =>
      ({ type: 'ActivitiesUnreadDTO', action: 'UPDATE', entity: { unread } }) as const;
    // Ada is listed twice but told once, and Carla's view is undefined, so four ids make two
    // messages.
    company.tell(ids, (id) => (id === carla.user_id ? undefined : update(id === ben.user_id)));
    expect(told).toEqual([
      [ada.user_id, update(false)],
      [ben.user_id, update(true)],
    ]);
    company.close();
    company.tell(ids, update(true));
    expect(told).toHaveLength(2);
  });

  it('counts one reaction of everybody, and lists who reacted', () => {
    const { reactions } = company;
    reactions.set('post', ada.user_id, 'HEART');
    reactions.set('post', ben.user_id, 'HEART');
    reactions.set('post', carla.user_id, 'HEART');
    // Takes the place of Ben's heart. Of three hearts, his and the one Carla takes back are gone,
    // which leaves one.
    reactions.set('post', ben.user_id, 'SAD');
    expect(reactions.remove('post', carla.user_id)).toBe('HEART');
    expect(reactions.counts('post', ada.user_id)).toEqual([
      { reaction_type: 'HEART', count: 1, by_viewer: true },
      { reaction_type: 'SAD', count: 1, by_viewer: false },
    ]);
    const page = reactions.users('post', new URLSearchParams({ count: '5', reactionType: 'SAD' }));
    expect(page.users).toEqual([{ short_user: ben, reaction_type: 'SAD' }]);
  });

  it('needs a while for each translation', () => {
    const translate = (language: string) =>
      company.translations.translate('post', { target_language: language }, (text) => text('Hello'));
    expect(translate('de')).toMatchObject({ status: 202, body: '' });
    company.clock.forward(1000);
    expect(translate('de')).toBe('[DE] Hello');
    // Each language has a wait of its own, so French starts anew although German is ready.
    expect(translate('fr')).toMatchObject({ status: 202 });
  });

  it('keeps records of its own, and writes what is sent twice only once', () => {
    const start = [{ id: 'one', text: 'from the start' }];
    const notes = new Records('note', (note) => note.id, start);
    // Changes the record but not the start data, so one company can't alter what the next one
    // begins with.
    notes.get('one').text = 'changed';
    expect(start[0]?.text).toBe('from the start');
    expect(() => notes.get('two')).toThrow('404');

    const write = vi.fn(() => notes.add({ id: 'two', text: 'new' }));
    // Compared by identity: the second call has to return the very record that the first one
    // wrote.
    expect(notes.once('client-id', write)).toBe(notes.once('client-id', write));
    expect(write).toHaveBeenCalledOnce();
  });
});
