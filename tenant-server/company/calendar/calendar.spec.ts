/*
 * Tests the calendar through its HTTP routes, with a new company for each test. The helpers build
 * on each other: `create` fills in a draft and posts it with `ask`, which puts the path of the
 * person's own calendar in front. The tests cover on which day an event is found in a time zone,
 * who is told about a change, and who is refused.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import {
  type CalendarEventCreationDTO,
  type CalendarEventDetailsDTO,
} from '../../../src/core-api/calendars/calendars.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { forkliftLicence } from '../groups/groups.demo';
import { AskedCompany } from '../asked-company.fixture';
import { ada, ben, carla, emil } from '../users/users.demo';

describe('calendar', () => {
  let acme: AskedCompany;

  // Events and news are state: each test creates the event `visit`, which would otherwise meet the
  // one from the test before.
  beforeEach(() => {
    acme = new AskedCompany();
  });
  afterEach(() => acme.company.close());

  const slot = (start: string, end: string, isAllDay = false) => ({
    all_day: isAllDay,
    start,
    end,
    time_zone: 'Europe/Berlin',
  });
  const draft: CalendarEventCreationDTO = {
    client_content_id: 'visit',
    title: 'Visit',
    formatted_body: null,
    attachments: [],
    participants: [ada.user_id],
    group_ids: [],
    time_slot: slot('2031-03-10T22:30:00Z', '2031-03-10T23:00:00Z'),
  };
  // The user is both the actor and the owner in the path, so a request for another person's
  // calendar has to use `acme.ask` directly.
  const ask = <Result>(user: UserDTO, method: string, path = '', body?: unknown) =>
    acme.ask<Result>(user, `${method} /api/v1/calendars/${user.user_id}${path}`, body);
  const create = (changes: Partial<CalendarEventCreationDTO> = {}) =>
    ask<CalendarEventDetailsDTO>(ada, 'POST', '', { ...draft, ...changes });

  // Tokyo is nine hours ahead of UTC, so there the draft runs from 7:30 to 8:00 on the 11th.
  it.each([
    // 22:30 to 23:00 UTC: half an hour before midnight in Berlin, which ends the event.
    ['Europe/Berlin', '2031-03-10', draft.time_slot],
    ['Asia/Tokyo', '2031-03-11', draft.time_slot],
    // A whole day stays the day on which it is meant.
    ['Asia/Tokyo', '2031-03-10', slot('2031-03-09T23:00:00Z', '2031-03-10T23:00:00Z', true)],
    ['America/New_York', '2031-03-10', slot('2031-03-09T23:00:00Z', '2031-03-10T23:00:00Z', true)],
  ])('in %s finds an event on %s only', (timeZone, day, timeSlot) => {
    create({ time_slot: timeSlot });
    // Asks for one day at a time, which shows that the right day finds the event and that its
    // neighbours don't.
    const found = ['2031-03-09', '2031-03-10', '2031-03-11'].filter((each) => {
      const query = new URLSearchParams({ timeZone, startDate: each, endDate: each });
      return ask<CalendarEventDetailsDTO[]>(ada, 'GET', `?${query}`).length > 0;
    });
    expect(found).toEqual([day]);
  });

  it('tells everybody who is invited, no longer invited or newly invited', () => {
    const created = create({ group_ids: [forkliftLicence.group_id] });
    // The same `client_content_id` gives the stored event back, though no group is named this
    // time. The news below show that nobody is told twice.
    expect(create()).toEqual(created);
    expect(created).toMatchObject({ event_id: 'visit', participants: 3 });
    expect(acme.news()).toEqual(
      ['Ada', 'Ben', 'Deniz'].map((name) => `${name}: CalendarEventDetailsDTO CREATE`),
    );

    const changes = { [ben.user_id]: 'REMOVE', [carla.user_id]: 'ADD' };
    ask(ada, 'PATCH', '/visit/participants', { participant_updates: changes });
    // The three creations from before are not in the list again, so this shows the news of the
    // last change alone.
    expect(acme.news()).toEqual([
      'Ada: CalendarEventDetailsDTO UPDATE',
      'Ben: CalendarEventDetailsDTO DELETE',
      'Carla: CalendarEventDetailsDTO CREATE',
      'Deniz: CalendarEventDetailsDTO UPDATE',
    ]);
    expect(ask(carla, 'GET', '/visit/participants?count=1&searchStrings=car')).toMatchObject({
      participants: [{ short_user: { first_name: 'Carla' } }],
      cursor: { has_more: false },
    });
    expect(acme.ask(carla, 'GET /api/v1/content/notifications/calendars/events/visit')).toMatchObject({
      author_name: 'Ada Byron',
      body: 'Visit',
    });
    expect(ask(ada, 'DELETE', '/visit')).toMatchObject({ event_id: 'visit' });
    expect(() => ask(ada, 'GET', '/visit')).toThrow('404');
  });

  it('keeps others from reading and changing', () => {
    create({ participants: [ada.user_id, ben.user_id] });
    expect(() => ask(emil, 'GET', '/visit')).toThrow('403');
    expect(() => ask(ben, 'DELETE', '/visit')).toThrow('403');
    // Ben is invited, but the path names Ada as the owner, so the check of the routes refuses him
    // all the same.
    expect(() => acme.ask(ben, `GET /api/v1/calendars/${ada.user_id}/visit`)).toThrow('403');
    expect(() => ask(ada, 'GET', '?timeZone=Nowhere&startDate=2031-03-10&endDate=2031-03-10')).toThrow('400');
  });
});
