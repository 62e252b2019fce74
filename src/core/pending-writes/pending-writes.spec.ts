import { HttpClient, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { inject, Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, provideEffects } from '@ngrx/effects';
import { createAction, props, provideStore, Store } from '@ngrx/store';
import { pendingActionsTable } from '../databases/pending-actions-table';
import { currentActor } from '../sign-in/current-actor';
import { OptimisticContentHandlerService } from './optimistic-content-handler.service';
import { provideOptimisticHandler } from './optimistic-handler';

@Injectable({ providedIn: 'root' })
class Api {
  private readonly http = inject(HttpClient);
  write = (text: string) => this.http.post<{ text: string }>(`/${text}`, text);
}

const submitted = createAction('submitted', props<{ clientMessageId: string }>());
const confirmed = createAction('confirmed', props<{ text: string }>());
const refused = createAction('refused', props<{ clientMessageId: string }>());

const signIn = (id: string) => currentActor.set({ id, firstName: '', lastName: '', email: '', username: id });

/** Locks of the kind that the queue takes; those of a page that has gone are free. */
function startPage() {
  const held = new Set<string>();
  pages.push(held);
  vi.stubGlobal('navigator', {
    onLine: true,
    locks: {
      request: async (name: string, _: object, work: (lock: object | null) => Promise<void>) => {
        if (pages.some((locks) => locks.has(name))) {
          return work(null);
        }
        held.add(name);
        await work({});
        held.delete(name);
      },
    },
  });
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideStore(),
      provideEffects(),
      provideOptimisticHandler({
        submitCreator: submitted,
        apiDependency: Api,
        request: ({ clientMessageId }, api) => api.write(clientMessageId),
        onSuccess: (_, { text }) => confirmed({ text }),
        onFailure: ({ clientMessageId }) => refused({ clientMessageId }),
      }),
    ],
  });
  const results: string[] = [];
  TestBed.inject(Actions).subscribe((action) => results.push(Object.values(action).reverse().join(' ')));
  TestBed.inject(OptimisticContentHandlerService).init();
  const server = TestBed.inject(HttpTestingController);
  return {
    results,
    server,
    submit: (id: string) => TestBed.inject(Store).dispatch(submitted({ clientMessageId: id })),
    /** Waits for the next request and answers it. */
    answer: async (status: number) => {
      const [request] = await vi.waitFor(
        () => {
          vi.advanceTimersByTime(100);
          const found = server.match(() => true);
          expect(found).toHaveLength(1);
          return found;
        },
        { interval: 1 },
      );
      const text = request!.request.body as string;
      request!.flush(status === 200 ? { text } : null, { status, statusText: '-' });
      return text;
    },
    close: () => pages.splice(pages.indexOf(held), 1),
  };
}

let pages: Set<string>[] = [];

describe('pending writes', () => {
  beforeEach(async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] });
    pages = [];
    vi.spyOn(console, 'warn').mockReturnValue();
    signIn('ada');
    await pendingActionsTable.clearAll();
  });

  afterEach(() => vi.useRealTimers());

  const stored = async () =>
    (await pendingActionsTable.listPendingActions()).map(({ clientActionId }) => clientActionId);

  it('that a page could not send arrive once and in order from the next one', async () => {
    const first = startPage();
    first.submit('a');
    await vi.waitFor(async () => expect(await stored()).toEqual(['a']));
    first.submit('b');
    await vi.waitFor(async () => expect(await stored()).toEqual(['a', 'b']));
    first.close();

    const second = startPage();
    expect([await second.answer(200), await second.answer(200)]).toEqual(['a', 'b']);
    await vi.waitFor(async () => expect(await stored()).toEqual([]));
    expect(second.results.filter((result) => result.includes('confirmed'))).toEqual([
      'confirmed a',
      'confirmed b',
    ]);
  });

  it('of a tab that is closed are sent by the one that comes into view', async () => {
    const first = startPage();
    first.submit('a');
    await vi.waitFor(async () => expect(await stored()).toEqual(['a']));
    const second = startPage();
    second.submit('b');
    expect(await second.answer(200)).toBe('b');
    dispatchEvent(new Event('blur'));
    first.close();
    dispatchEvent(new Event('focus'));
    expect(await second.answer(200)).toBe('a');
    await vi.waitFor(async () => expect(await stored()).toEqual([]));
  });

  it('are left to their tab while it is open, and to the user who made them', async () => {
    const first = startPage();
    first.submit('a');
    await vi.waitFor(async () => expect(await stored()).toEqual(['a']));

    const second = startPage();
    second.submit('b');
    expect(await second.answer(200)).toBe('b');
    second.close();
    first.close();

    signIn('ben');
    const third = startPage();
    third.submit('c');
    expect(await third.answer(200)).toBe('c');
    third.server.verify();
  });

  it('do not wait for one that the server cannot take now', async () => {
    const page = startPage();
    page.submit('a');
    page.submit('b');
    const tries = [await page.answer(502), await page.answer(502), await page.answer(502)];
    expect([...tries, await page.answer(200), await page.answer(200)]).toEqual(['a', 'a', 'a', 'b', 'a']);
  });

  it('rest between their tries while the server can take none, and arrive in order after that', async () => {
    const page = startPage();
    page.submit('a');
    page.submit('b');
    const start = Date.now();
    const refused: string[] = [];
    while (refused.length < 20 || refused.at(-1) === 'a') {
      refused.push(await page.answer(502));
    }
    expect(Date.now() - start).toBeGreaterThan(20_000);
    page.submit('c');
    expect(await page.answer(200)).toBe('c');
    expect([await page.answer(200), await page.answer(200)]).toEqual(['a', 'b']);
  });

  it('that are refused say so, and the next one goes', async () => {
    const page = startPage();
    page.submit('a');
    page.submit('b');
    await page.answer(403);
    await page.answer(200);
    await vi.waitFor(() => expect(page.results.slice(-2)).toEqual(['refused a', 'confirmed b']));
    await vi.waitFor(async () => expect(await stored()).toEqual([]));
  });
});
