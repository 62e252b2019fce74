import { HttpErrorResponse } from '@angular/common/http';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { map, NEVER, of, Subject, throwError } from 'rxjs';
import { SavedSettings } from './saved-settings';

interface Settings {
  name: string;
  isOpen: boolean;
  isLoud: boolean;
}

/** Whether the browser would go to another page without a question. */
const canLeave = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));

describe('settings that are saved one by one', () => {
  async function start() {
    let stored: Settings = { name: 'Old', isOpen: false, isLoud: false };
    const failures: string[] = [];
    const sent: Settings[] = [];
    const settings = new SavedSettings(
      () => {
        const answer = new Subject<Settings>();
        queueMicrotask(() => (answer.next(stored), answer.complete()));
        return answer;
      },
      () => failures.push('told'),
    );
    let answer = new Subject<Settings>();
    settings.load().subscribe();
    await vi.waitFor(() => expect(settings.shown()).toEqual(stored));
    return {
      settings,
      sent,
      failures,
      save: (change: Partial<Settings>) =>
        settings.save(change, (record) => {
          sent.push(record);
          return (answer = new Subject());
        }),
      accept: () => answer.next((stored = sent.at(-1)!)),
      refuse: (status = 403) => answer.error(new HttpErrorResponse({ status })),
      changeElsewhere: (change: Partial<Settings>) => (stored = { ...stored, ...change }),
    };
  }

  it('keep two changes that follow closely, and show both from the start', async () => {
    const { settings, sent, save, accept } = await start();
    save({ isOpen: true });
    save({ isLoud: true });
    expect(settings.shown()).toEqual({ name: 'Old', isOpen: true, isLoud: true });
    await vi.waitFor(() => expect(sent).toEqual([{ name: 'Old', isOpen: true, isLoud: false }]));
    accept();
    await vi.waitFor(() => expect(sent.at(-1)).toEqual({ name: 'Old', isOpen: true, isLoud: true }));

    // Opened again while the last one is on its way.
    const seen: Settings[] = [];
    settings.load().subscribe((record) => seen.push(record));
    accept();
    await vi.waitFor(() => expect(seen).toEqual([{ name: 'Old', isOpen: true, isLoud: true }]));
  });

  it('keep what another administrator has changed meanwhile', async () => {
    const { settings, sent, save, accept, changeElsewhere } = await start();
    changeElsewhere({ name: 'New' });
    save({ isOpen: true });
    await vi.waitFor(() => expect(sent).toEqual([{ name: 'New', isOpen: true, isLoud: false }]));
    accept();
    await vi.waitFor(() => expect(settings.shown()?.name).toBe('New'));
  });

  it('keep the browser from leaving the page unasked until all of them are saved', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: '' });
    const { sent, save, accept } = await start();
    save({ isOpen: true });
    save({ isLoud: true });
    await vi.waitFor(() => expect(sent).toHaveLength(1));
    accept();
    await vi.waitFor(() => expect(sent).toHaveLength(2));
    expect(canLeave()).toBe(false);
    accept();
    await vi.waitFor(() => expect(canLeave()).toBe(true));
  });

  it('return to what the server has after a failure, of which one hears, and the next change goes on', async () => {
    const { settings, sent, failures, save, accept, refuse } = await start();
    save({ name: 'New' });
    save({ isOpen: true });
    await vi.waitFor(() => expect(sent).toHaveLength(1));
    refuse();
    await vi.waitFor(() => expect(sent.at(-1)).toEqual({ name: 'Old', isOpen: true, isLoud: false }));
    expect([settings.shown()?.name, failures]).toEqual(['Old', ['told']]);
    expect(settings.refused()).toEqual({ name: 'New' });
    accept();
    await vi.waitFor(() => expect(settings.shown()).toEqual({ name: 'Old', isOpen: true, isLoud: false }));
  });

  it('are sent again after a failure that may pass, and forget one that has been changed since', async () => {
    const { settings, sent, failures, save, accept, refuse } = await start();
    save({ name: 'New' });
    save({ name: 'Newer' });
    await vi.waitFor(() => expect(sent).toHaveLength(1));
    refuse();
    await vi.waitFor(() => expect(sent).toHaveLength(2));
    refuse(502);
    await vi.waitFor(() => expect(sent).toHaveLength(3));
    accept();
    await vi.waitFor(() => expect(settings.shown()?.name).toBe('Newer'));
    expect([sent.map(({ name }) => name), failures, settings.refused()]).toEqual([
      ['New', 'Newer', 'Newer'],
      ['told'],
      {},
    ]);
  });

  it('go on where the server is silent after a refusal', async () => {
    vi.useFakeTimers();
    const stored = of({ isOpen: false });
    const answers = [stored, stored, NEVER];
    const settings = new SavedSettings(
      () => answers.shift() ?? stored,
      () => undefined,
    );
    settings.load().subscribe();
    await vi.advanceTimersByTimeAsync(0);
    settings.save({ isOpen: true }, () => throwError(() => new HttpErrorResponse({ status: 403 })));
    settings.save({ isOpen: true }, of);
    await vi.advanceTimersByTimeAsync(30_000);
    vi.useRealTimers();
    expect(settings.shown()).toEqual({ isOpen: true });
    expect(settings.refused()).toEqual({});
  });

  it('keep the second of two additions to a list when the first fails', async () => {
    const answers = [new Subject<{ names: string[] }>(), new Subject<{ names: string[] }>()];
    const settings = new SavedSettings(
      () => of({ names: ['Office'] }),
      () => undefined,
    );
    settings.load().subscribe();
    await vi.waitFor(() => expect(settings.shown()).toBeDefined());
    for (const [index, name] of ['Canteen', 'Cycling'].entries()) {
      settings.save(
        ({ names }) => ({ names: [...names, name] }),
        (record) => answers[index]!.pipe(map(() => record)),
      );
    }
    expect(settings.shown()?.names).toEqual(['Office', 'Canteen', 'Cycling']);
    await vi.waitFor(() => expect(answers[0]!.observed).toBe(true));
    answers[0]!.error(new Error('503'));
    await vi.waitFor(() => expect(answers[1]!.observed).toBe(true));
    answers[1]!.next({ names: [] });
    await vi.waitFor(() => expect(settings.shown()?.names).toEqual(['Office', 'Cycling']));
  });
});
