import { TestBed } from '@angular/core/testing';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { latest, startStore } from '../store.fixture';
import { AbsenceNoteFacade } from './absence-note.facade';
import { absenceNoteWrites } from './absence-notes.writes';

const PATH = '/api/v2/users/@me/absences';
const note = {
  startDateTime: '2030-01-01T00:00:00.000Z',
  endDateTime: '2030-01-05T00:00:00.000Z',
  description: 'Skiing',
};
const dto = { start_date_time: note.startDateTime, end_date_time: note.endDateTime, description: 'Skiing' };

describe('absence notes', () => {
  function start() {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const started = startStore(absenceNoteWrites, { onLeaveMessageEnabled: true });
    TestBed.inject(OptimisticContentHandlerService).init();
    const facade = TestBed.inject(AbsenceNoteFacade);
    return {
      ...started,
      facade,
      upcoming: latest(facade.upcomingActorAbsenceNote$),
      state: latest(facade.state$),
      request: (method: string) => started.request(method, PATH),
    };
  }

  beforeEach(() => pendingActionsTable.clearAll());

  it('are created once, also when the first answer gets lost and the user looks again meanwhile', async () => {
    const { facade, shown, upcoming, state, request } = start();
    facade.initActorAbsence();
    (await request('GET')).flush([]);
    facade.createAbsenceNote(note);
    (await request('GET')).flush([]);
    const creation = await request('POST');
    facade.initActorAbsence();
    const early = await request('GET');
    creation.error(new ProgressEvent('error'));
    const stored = [{ ...dto, id: 'a', mentions: [] }];
    (await request('GET')).flush(stored);

    await vi.waitFor(() => expect(upcoming()).toMatchObject({ id: 'a', description: 'Skiing' }));
    // The list that was on its way may be older than the note.
    expect([early.cancelled, state()]).toEqual([true, 'loading']);
    (await request('GET')).flush(stored);
    await vi.waitFor(() => expect([state(), shown]).toEqual(['ready', ['kavoWeb.profile.absenceNoteSaved']]));
  });

  it('are there once a server in trouble is back', async () => {
    const { facade, state, request } = start();
    facade.initActorAbsence();
    (await request('GET')).flush(null, { status: 502, statusText: 'Bad Gateway' });
    (await request('GET')).flush([]);
    await vi.waitFor(() => expect(state()).toBe('ready'));
  });

  it('that an earlier page has left unsent are waited for, and not written again', async () => {
    const first = start();
    first.facade.createAbsenceNote(note);
    await first.request('GET');
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toHaveLength(1));

    TestBed.resetTestingModule();
    const { facade, upcoming, state, request } = start();
    const creation = await request('GET');
    facade.initActorAbsence();
    creation.flush([]);
    const answer = await request('POST');
    expect(state()).toBe('initial');
    answer.flush({ id: 'a' });
    (await request('GET')).flush([{ ...dto, id: 'a', mentions: [] }]);
    await vi.waitFor(() => expect([state(), upcoming()?.id]).toEqual(['ready', 'a']));
  });

  it('that are gone already when an earlier page or another tab deletes them hold nothing up', async () => {
    const first = start();
    first.facade.deleteAbsenceNote('a');
    await first.request('DELETE');
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toHaveLength(1));

    TestBed.resetTestingModule();
    const { facade, upcoming, state, request } = start();
    facade.initActorAbsence();
    (await request('DELETE')).flush(null, { status: 404, statusText: 'Not Found' });
    (await request('GET')).flush([{ ...dto, id: 'b', mentions: [] }]);
    await vi.waitFor(() => expect(state()).toBe('ready'));

    facade.deleteAbsenceNote('b');
    (await request('DELETE')).flush(null, { status: 404, statusText: 'Not Found' });
    await vi.waitFor(() => expect([state(), upcoming()]).toEqual(['ready', null]));
  });

  it('come back when the server refuses them, and others go on', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'warn').mockReturnValue();
    const { facade, shown, request } = start();
    const refused = latest(facade.refusedNote$);
    facade.updateAbsenceNote('a', note);
    facade.deleteAbsenceNote('a');
    (await request('PUT')).flush(null, { status: 403, statusText: 'Forbidden' });
    (await request('DELETE')).flush(null);
    await vi.waitFor(() =>
      expect(shown).toEqual(['kavoWeb.profile.absenceNoteSaveFailed', 'kavoWeb.profile.absenceNoteDeleted']),
    );
    await vi.waitFor(() => expect(refused()?.absenceNote).toEqual(note));
    facade.giveBack(refused()!, () => Promise.resolve(true));
    await vi.waitFor(() => expect(refused()).toBeUndefined());
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
  });
});
