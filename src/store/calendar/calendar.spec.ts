import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import {
  type CalendarEventCreationDTO,
  type CalendarEventDetailsDTO,
  type CalendarEventUpdateDTO,
} from '@kavo/core-api/calendars/calendars.dto';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import {
  type CalendarEventCreationRequest,
  type CalendarTimeRange,
} from '@kavo/model/calendar/calendar-event';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import { getDatePeriod } from '@kavo/model/calendar/date-period';
import { fromTimeSlotDto } from '@kavo/model/calendar/time-slot';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type Action } from '@ngrx/store';
import { map } from 'rxjs';
import { latest, startStore } from '../store.fixture';
import { CalendarActions } from './calendar.actions';
import { CalendarFacade } from './calendar.facade';
import { calendarFeature } from './calendar.reducer';
import { type CalendarState } from './calendar.state';
import { calendarWrites } from './calendar.writes';

const dto = (id: string, month = '03', title = id): CalendarEventDetailsDTO => ({
  event_id: id,
  title,
  owner_id: 'ada',
  created_at: '2026-01-01T10:00:00Z',
  time_slot: {
    all_day: false,
    start: `2026-${month}-10T10:00:00Z`,
    end: `2026-${month}-10T11:00:00Z`,
    time_zone: 'Europe/Berlin',
  },
  participants: 1,
  attachments: [],
});
const event = (...details: Parameters<typeof dto>) => fromCalendarEventDetailsDto(dto(...details));
const newEvent: CalendarEventCreationRequest = {
  authorId: 'ada',
  clientContentId: 'c',
  title: 'Fair',
  attachments: [],
  participants: new Set(['ada', 'ben']),
  groupIds: [],
  isAllDay: true,
  startDate: new Date(2026, 2, 10),
  startTime: '10:00',
  endDate: new Date(2026, 2, 12),
  endTime: '11:00',
};
const submission = CalendarActions.addPendingCalendarEvent({
  event: newEvent,
  clientMessageId: 'c',
  authorId: 'ada',
});

/** The state after these actions. */
const after = (...actions: Action[]): CalendarState =>
  actions.reduce<CalendarState | undefined>(calendarFeature.reducer, undefined) as CalendarState;
const told = (...args: Parameters<typeof dto>) =>
  RealTimeActions.calendarEventCreated({ event: event(...args) });

describe('the appointments around a date', () => {
  const period = getDatePeriod(new Date(2026, 2, 15));
  const before = [told('a'), told('moved'), told('gone'), told('open'), told('later', '09'), submission];

  it.each<{ meanwhile: string; actions: Action[]; held: string[] }>([
    { meanwhile: 'nothing', actions: [], held: ['Fair', 'a', 'later', 'new', 'open'] },
    {
      meanwhile: 'a change, an invitation and a deletion',
      actions: [
        RealTimeActions.calendarEventUpdated({ event: event('a', '03', 'changed') }),
        RealTimeActions.calendarEventUpdated({ event: event('gone', '03', 'invited again') }),
        told('invited'),
        RealTimeActions.calendarEventDeleted({ eventId: 'moved' }),
      ],
      held: ['Fair', 'changed', 'invited', 'invited again', 'later', 'new', 'open'],
    },
  ])('are those of the answer and what is newer: $meanwhile', ({ actions, held }) => {
    const answer = CalendarActions.calendarEventsLoaded({
      events: [event('a'), event('new'), ...(actions.length > 0 ? [event('moved')] : [])],
      period,
      asked: after(...before).entities,
      openEventId: 'open',
    });
    const { entities, isLoading } = after(...before, ...actions, answer);
    expect(
      Object.values(entities)
        .map((each) => each?.title)
        .sort(),
    ).toEqual(held);
    expect(isLoading).toBe(false);
  });

  it.each(['c', 's'])('hold a new one once, whoever confirms it first (named %s)', (id) => {
    const answer = CalendarActions.calendarEventAdded({ event: event(id), pendingEventId: 'c' });
    const change = RealTimeActions.calendarEventUpdated({ event: event(id, '03', 'changed') });
    expect(after(submission).entities).toMatchObject({ c: { pending: true, numberOfParticipants: 2 } });
    for (const [actions, title] of [
      [[answer, told(id)], id],
      [[told(id), answer], id],
      [[told(id), change, answer], 'changed'],
    ] as const) {
      const { entities } = after(submission, ...actions);
      expect(entities).toEqual({ [id]: event(id, '03', title) });
    }
  });
});

/** Whether the browser leaves the page without a question. */
const canLeave = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

describe('the calendar', () => {
  function start(config = { calendarEnabled: true }) {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const started = startStore([calendarWrites], config);
    TestBed.inject(OptimisticContentHandlerService).init();
    const facade = TestBed.inject(CalendarFacade);
    const events = latest(facade.calendarEvents$);
    facade.updateCalendarDate(new Date(2026, 2, 15));
    return {
      ...started,
      facade,
      ids: () => events()?.map(({ id }) => id),
      isLoading: latest(facade.isLoading()),
      isEventLoading: latest(facade.isEventLoading()),
      load: async (...answer: CalendarEventDetailsDTO[]) => {
        facade.requestCalendarEvents();
        (await started.request('GET', '/calendars/ada')).flush(answer);
      },
    };
  }
  const refusal = (status: number) => [null, { status, statusText: 'Refused' }] as const;

  beforeEach(async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'warn').mockReturnValue();
    await Promise.all([keyValueStore.remove('calendar'), pendingActionsTable.clearAll()]);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    vi.unstubAllEnvs();
  });

  it('asks for five months around its date, and for others as soon as one turns on to them', async () => {
    const { facade, store, request, isLoading, ids, http } = start();
    facade.requestCalendarEvents();
    const march = await request('GET', '/calendars/ada');
    const days = ['startDate', 'endDate'].map((name) => march.request.params.get(name)?.slice(0, 7));
    expect(march.request.urlWithParams).toContain('timeZone=');
    expect(days[1]).toMatch(/2026-0[56]/);

    facade.updateCalendarDate(new Date(2026, 8, 15));
    facade.requestCalendarEvents();
    const september = await request('GET', '/calendars/ada');
    expect(march.cancelled).toBe(true);
    september.flush([dto('a', '09')]);
    expect([isLoading(), ids()]).toEqual([false, ['a']]);

    // Nobody has told of what happened before.
    store.dispatch(RealTimeActions.socketOpened());
    (await request('GET', '/calendars/ada')).flush([]);
    expect(ids()).toEqual([]);
    http.verify();
  });

  it('says once that it cannot load, goes on trying, and tries anew when asked', async () => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    const { facade, request, shown, isLoading, ids } = start();
    facade.requestCalendarEvents();
    for (let failures = 0; failures < 6; failures++) {
      (await request('GET', '/calendars/ada')).flush(...refusal(502));
      vi.advanceTimersByTime(5000);
    }
    expect([shown, isLoading()]).toEqual([['CALENDAR.error.default'], false]);
    const next = await request('GET', '/calendars/ada');
    facade.requestCalendarEvents();
    expect(next.cancelled).toBe(true);
    (await request('GET', '/calendars/ada')).flush([dto('a')]);
    expect(ids()).toEqual(['a']);
  });

  it('loads nothing by itself where the company has none', async () => {
    const { facade, request, http } = start({ calendarEnabled: false });
    facade.requestCalendarEvents();
    facade.requestCalendarEvent('ada', 'a');
    await request('GET', '/calendars/ada/a');
    http.verify();
  });

  it.each([
    { status: 403, isKept: false },
    { status: 404, isKept: false },
    { status: 410, isKept: false },
    { status: 400, isKept: true },
  ])('knows from $status whether an appointment is gone', async ({ status, isKept }) => {
    const { facade, load, request, ids, isLoading, isEventLoading } = start();
    await load(dto('a'));
    facade.requestCalendarEvent('ada', 'a');
    const single = await request('GET', '/calendars/ada/a');
    await load(dto('a'));
    expect([isLoading(), isEventLoading()]).toEqual([false, true]);
    facade.requestCalendarEvents();
    single.flush(...refusal(status));
    expect([isLoading(), isEventLoading()]).toEqual([true, false]);
    expect(ids()).toEqual(isKept ? ['a'] : []);
  });

  it('leaves the appointment whose page is open to that page', async () => {
    const { load, ids } = start();
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/calendar/event/a%20b?x=1');
    await load(dto('a b'), dto('c'));
    await load();
    expect(ids()).toEqual(['a b']);
  });

  it('gives back what the server refuses, and sends what comes after it', async () => {
    const { facade, load, request, shown, ids } = start();
    await load(dto('a'), dto('b'));
    const invitations = latest(facade.refusedParticipantUpdates$);

    const titles = latest(facade.calendarEvents$.pipe(map((events) => events.map(({ title }) => title))));
    facade.updateCalendarEvent('ada', 'a', newEvent);
    expect(titles()).toEqual(['Fair', 'b']);
    (await request('GET', '/ada/a')).flush({ ...dto('a'), title: 'Changed elsewhere' });
    (await request('PATCH', '/ada/a')).flush(...refusal(400));
    await vi.waitFor(() => expect(titles()).toEqual(['a', 'b']));
    const givenBack = await new Promise((resolve) => {
      facade.giveBackEdits('a', async ({ title }) => resolve(title)).subscribe();
    });
    expect(givenBack).toBe('Fair');

    const removal = { eventId: 'a', participantUpdates: { ben: 'REMOVE' } } as const;
    facade.updateParticipantListOfEvent(removal);
    facade.updateParticipantListOfEvent(removal);
    // No other appointment waits for this one.
    facade.updateParticipantListOfEvent({ ...removal, eventId: 'b' });
    expect(canLeave()).toBe(false);
    (await request('PATCH', '/b/participants')).flush(...refusal(502));
    (await request('PATCH', '/b/participants')).flush(dto('b'));
    (await request('PATCH', '/a/participants')).flush(...refusal(403));
    expect(invitations()).toEqual(removal);
    (await request('PATCH', '/a/participants')).flush({ ...dto('a'), participants: 0 });
    expect(canLeave()).toBe(true);

    facade.deleteCalendarEvent('a');
    expect(ids()).toEqual(['b']);
    (await request('DELETE', '/ada/a')).flush(...refusal(403));
    await vi.waitFor(() => expect(ids()).toEqual(['a', 'b']));
    facade.updateCalendarEvent('ada', 'b', newEvent);
    (await request('GET', '/ada/b')).flush(...refusal(404));
    await vi.waitFor(() => expect(ids()).toEqual(['a']));
    const forbidden = 'CALENDAR.error.403';
    expect(shown).toEqual(['CALENDAR.error.default', forbidden, forbidden, 'ACTIVITIES.deletedContent']);
  });

  it('shows new appointments at once, also after a reload, until the server has taken or refused them', async () => {
    const first = start();
    await first.load(dto('a'));
    first.facade.addPendingCalendarEvent(newEvent);
    const refused = await first.request('POST', '/calendars/ada');
    expect(first.ids()).toEqual(['a', 'c']);
    refused.flush(...refusal(400));
    await vi.waitFor(() => expect(first.shown).toEqual(['CALENDAR.error.default']));
    first.facade.addPendingCalendarEvent({ ...newEvent, clientContentId: 'd' });
    await first.request('POST', '/calendars/ada');
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toHaveLength(2));

    TestBed.resetTestingModule();
    const { facade, request, ids, shown } = start();
    const creation = await request('POST', '/calendars/ada');
    expect(creation.request.body).toMatchObject({ participants: ['ada', 'ben'] });
    await vi.waitFor(() => expect(ids()).toContain('d'));
    creation.flush(dto('server'));
    await vi.waitFor(() => expect(shown).toEqual(['CALENDAR.EVENT.success.create']));
    expect(ids()?.filter((id) => id !== 'a')).toEqual(['server']);
    expect(latest(facade.refusedEvents$)()).toMatchObject([{ event: { title: 'Fair' } }]);
  });

  it('shows nothing of what was deleted, also after a reload before the server knows that', async () => {
    const first = start();
    await first.load(dto('a'), dto('b'));
    await vi.waitFor(async () => expect(await keyValueStore.get('calendar')).toBeTruthy());
    first.facade.deleteCalendarEvent('a');
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toHaveLength(1));

    TestBed.resetTestingModule();
    const { load, request, ids } = start();
    await vi.waitFor(() => expect(ids()).toEqual(['b']));
    await load(dto('a'), dto('b'));
    expect(ids()).toEqual(['b']);
    (await request('DELETE', '/ada/a')).flush(dto('a'));
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
    expect(ids()).toEqual(['b']);
  });

  it('keeps another month for the next visit, but no day of the current one', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 31) });
    const { facade, load } = start();
    await load();
    for (const [date, kept] of [
      [new Date(2026, 1, 10), new Date(2026, 1, 10)],
      [new Date(2026, 0, 30), null],
    ] as const) {
      facade.updateCalendarDate(date);
      await vi.waitFor(async () =>
        expect(await keyValueStore.get('calendar')).toMatchObject({ currentDate: kept }),
      );
    }
  });

  it('means the same days and hours when the device has travelled before it could send', async () => {
    vi.stubEnv('TZ', 'Europe/Berlin');
    const first = start();
    const fair = { ...dto('fair').time_slot, all_day: true, start: '2026-03-09T23:00:00Z' };
    await first.load({ ...dto('fair'), time_slot: fair }, dto('a'));
    const days = { startDate: new Date(2026, 2, 10), endDate: new Date(2026, 2, 12) };
    first.facade.addPendingCalendarEvent({ ...newEvent, ...days });
    first.facade.updateCalendarEvent('ada', 'a', { ...newEvent, ...days, isAllDay: false });
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toHaveLength(2));
    await vi.waitFor(async () => expect(await keyValueStore.get('calendar')).toBeTruthy());

    TestBed.resetTestingModule();
    vi.stubEnv('TZ', 'America/New_York');
    const { facade, request } = start();
    const shown = latest(facade.calendarEvents$);
    await vi.waitFor(() => expect(shown()).toHaveLength(3));
    const range = ({ startDate, endDate, startTime }: CalendarTimeRange) => [
      startDate.getDate(),
      endDate.getDate(),
      startTime,
    ];
    expect(Object.fromEntries((shown() ?? []).map((each) => [each.id, range(each)]))).toMatchObject({
      fair: [10, 10, expect.anything()],
      c: [10, 12, expect.anything()],
      a: [10, 12, '05:00'],
    });
    const { body } = (await request('POST', '/calendars/ada')).request as { body: CalendarEventCreationDTO };
    expect(range(fromTimeSlotDto(body.time_slot))).toEqual([10, 12, expect.anything()]);
    (await request('GET', '/ada/a')).flush(dto('a'));
    const change = (await request('PATCH', '/ada/a')).request as { body: CalendarEventUpdateDTO };
    expect(change.body.time_slot).toMatchObject({
      start: '2026-03-10T09:00:00.000Z',
      end: '2026-03-12T10:00:00.000Z',
    });
  });
});
