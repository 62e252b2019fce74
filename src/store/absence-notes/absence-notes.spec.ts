import { TestBed } from '@angular/core/testing';
import { latest, startStore } from '../store.fixture';
import { AbsenceNoteFacade } from './absence-note.facade';

const PATH = '/api/v2/users/@me/absences';
const note = {
  startDateTime: '2030-01-01T00:00:00.000Z',
  endDateTime: '2030-01-05T00:00:00.000Z',
  description: 'Skiing',
};
const dto = { start_date_time: note.startDateTime, end_date_time: note.endDateTime, description: 'Skiing' };

describe('absence notes', () => {
  function start() {
    const started = startStore([], { onLeaveMessageEnabled: true });
    const facade = TestBed.inject(AbsenceNoteFacade);
    return {
      ...started,
      facade,
      upcoming: latest(facade.upcomingActorAbsenceNote$),
      state: latest(facade.state$),
      request: (method: string) => started.request(method, PATH),
    };
  }

  it('are created once, also when the first answer gets lost and the user looks again meanwhile', async () => {
    const { facade, shown, upcoming, state, request } = start();
    facade.initActorAbsence();
    (await request('GET')).flush([]);
    facade.createAbsenceNote(note);
    facade.initActorAbsence();
    const stored = [{ ...dto, id: 'a', mentions: [] }];
    (await request('POST')).error(new ProgressEvent('error'));
    (await request('GET')).flush(stored);

    await vi.waitFor(() => expect(upcoming()).toMatchObject({ id: 'a', description: 'Skiing' }));
    expect(state()).toBe('loading');
    (await request('GET')).flush(stored);
    expect([state(), shown]).toEqual(['ready', ['kavoWeb.profile.absenceNoteSaved']]);
  });

  it('say when the server refuses them, and go on', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const { facade, shown, request } = start();
    facade.updateAbsenceNote('a', note);
    (await request('PUT')).flush(null, { status: 403, statusText: 'Forbidden' });
    facade.deleteAbsenceNote('a');
    (await request('DELETE')).flush(null);
    expect(shown).toEqual(['kavoWeb.profile.absenceNoteSaveFailed', 'kavoWeb.profile.absenceNoteDeleted']);
  });
});
