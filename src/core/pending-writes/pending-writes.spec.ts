import { HttpClient, provideHttpClient } from '@angular/common/http';
import {
  HttpTestingController,
  provideHttpClientTesting,
  type TestRequest,
} from '@angular/common/http/testing';
import { inject, Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, provideEffects } from '@ngrx/effects';
import { type Action, createAction, props, provideStore, Store } from '@ngrx/store';
import { EMPTY, of } from 'rxjs';
import { pendingActionsTable, toPendingAction } from '../databases/pending-actions-table';
import { DraftsService } from '../drafts/drafts.service';
import { TOKEN_CALLBACK } from '../sign-in/access-token';
import { currentActor } from '../sign-in/current-actor';
import { OptimisticContentHandlerService } from './optimistic-content-handler.service';
import { provideOptimisticHandler, whenTold } from './optimistic-handler';
import { RefusedWrites } from './refused-writes';

@Injectable({ providedIn: 'root' })
class Api {
  private readonly http = inject(HttpClient);
  write = (text: string) => this.http.post<{ text: string }>(`/${text}`, text);
  like = (recordId: string) => this.http.delete(`/${recordId}`, { body: `like ${recordId}` });
}

/** The first letter names what it is about: "a1" and "a2" are about the same. */
const submitted = createAction('submitted', props<{ clientMessageId: string; answers?: string }>());
const likeSubmitted = createAction('like submitted', props<{ recordId: string }>());
const confirmed = createAction('confirmed', props<{ text: string }>());
/** Live or in a list, by the ids of the client. */
const told = createAction('told', props<{ clientMessageIds: string[] }>());
const refused = createAction('refused', props<{ clientMessageId: string }>());

const signIn = (id: string) => currentActor.set({ id, firstName: '', lastName: '', email: '', username: id });

/** The locks of all tabs. */
class Locks {
  private held = new Set<string>();
  waiting: { name: string; grant: () => void }[] = [];

  request = async (
    name: string,
    { ifAvailable, signal }: { ifAvailable?: boolean; signal?: AbortSignal },
    work: (lock: object | null) => Promise<void>,
  ): Promise<void> => {
    if (this.held.has(name)) {
      if (ifAvailable) {
        return work(null);
      }
      await new Promise<void>((grant, reject) => {
        this.waiting.push({ name, grant });
        signal?.addEventListener('abort', () => reject(new Error('Aborted')));
      });
    }
    this.held.add(name);
    await work({});
    this.free(name);
  };

  free(name: string): void {
    this.held.delete(name);
    const next = this.waiting.findIndex((each) => each.name === name);
    this.waiting.splice(next, next < 0 ? 0 : 1)[0]?.grant();
  }

  /** Their tabs are closed. */
  freeAll(): void {
    [...this.held].forEach((name) => this.free(name));
  }
}

let locks: Locks;

function startPage() {
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideStore(),
      provideEffects(),
      { provide: TOKEN_CALLBACK, useValue: () => of('token') },
      provideOptimisticHandler({
        submitCreator: submitted,
        subject: ({ clientMessageId: [about] }) => `test:${about}`,
        text: ({ clientMessageId }) => `“${clientMessageId}”`,
        apiDependency: Api,
        request: ({ clientMessageId, answers = '' }, api) => api.write(clientMessageId + answers),
        createdId: ({ text }) => `${text} of the server`,
        createdBy: [
          whenTold(told, ({ clientMessageIds }) =>
            clientMessageIds.map((clientMessageId) => ({ clientMessageId, id: 'live' })),
          ),
        ],
        onSuccess: (_, { text }) => confirmed({ text }),
        onFailure: ({ clientMessageId }) => refused({ clientMessageId }),
      }),
      provideOptimisticHandler({
        submitCreator: likeSubmitted,
        subject: ({ recordId: [about] }) => `test:${about}`,
        changes: ({ recordId }) => ({ id: recordId, fields: ['reactions'] }),
        isRemoval: true,
        apiDependency: Api,
        request: ({ recordId }, api) => api.like(recordId),
        onFailure: ({ recordId }) => refused({ clientMessageId: recordId }),
      }),
    ],
  });
  const results: string[] = [];
  TestBed.inject(Actions).subscribe((action) => results.push(Object.values(action).reverse().join(' ')));
  const queue = TestBed.inject(OptimisticContentHandlerService);
  queue.init();
  const server = TestBed.inject(HttpTestingController);
  const open: TestRequest[] = [];
  const dispatch = (...actions: Action[]) =>
    actions.forEach((action) => TestBed.inject(Store).dispatch(action));
  return {
    results,
    queue,
    dispatch,
    submit: (...ids: string[]) => dispatch(...ids.map((id) => submitted({ clientMessageId: id }))),
    /** Waits until so many requests are under way, and tells which. */
    sent: (count: number) =>
      vi.waitFor(
        () => {
          vi.advanceTimersByTime(100);
          open.push(...server.match(() => true));
          expect(open).toHaveLength(count);
          return open.map(({ request }) => request.body as string);
        },
        { interval: 1 },
      ),
    answer: (text: string, status = 200) => {
      const [request] = open.splice(
        open.findIndex((each) => each.request.body === text),
        1,
      );
      request!.flush(status === 200 ? { text } : null, { status, statusText: '-' });
    },
  };
}

/** By another tab, which is about to send it. */
async function storeElsewhere(id: string): Promise<void> {
  await pendingActionsTable.create({
    ...toPendingAction('submitted', { clientMessageId: id }),
    ownerId: 'ada',
  });
  void locks.request(`kavo-write-${id}`, {}, () => new Promise(() => undefined));
}

const stored = async () =>
  (await pendingActionsTable.listPendingActions()).map(({ clientActionId }) => clientActionId);

describe('pending writes', () => {
  beforeEach(async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval', 'clearInterval', 'Date'] });
    locks = new Locks();
    vi.stubGlobal('navigator', { onLine: true, locks });
    vi.spyOn(console, 'warn').mockReturnValue();
    signIn('ada');
    await pendingActionsTable.clearAll();
  });

  afterEach(() => vi.useRealTimers());

  it('about one thing go one after the other, whatever fails in between, and others beside them', async () => {
    const page = startPage();
    page.submit('a1', 'a2', 'b1', 'a3');
    for (const status of [502, 500, 401, 200]) {
      expect((await page.sent(2)).sort()).toEqual(['a1', 'b1']);
      page.answer('a1', status);
    }
    expect(await page.sent(2)).toEqual(['b1', 'a2']);
    page.answer('a2', 403);
    expect(await page.sent(2)).toEqual(['b1', 'a3']);
    expect(page.results.slice(-2)).toEqual(['confirmed a1', 'refused a2']);
    await vi.waitFor(async () => expect(await stored()).toEqual(['a2', 'b1', 'a3']));
  });

  it('go out later where a maintenance has left one without an answer, and the page has stayed', async () => {
    const page = startPage();
    vi.spyOn(TestBed.inject(Api), 'write').mockReturnValueOnce(EMPTY);
    page.submit('a1', 'a2');
    expect(await page.sent(1)).toEqual(['a1']);
    page.answer('a1');
    expect(await page.sent(1)).toEqual(['a2']);
  });

  it('mean what is created before them by the id that the server gives it', async () => {
    const page = startPage();
    const { dispatch } = page;
    page.submit('a1');
    dispatch(likeSubmitted({ recordId: 'a1' }), submitted({ clientMessageId: 'a2', answers: 'a1' }));
    expect(page.queue.fieldsUnderWay('a1')).toEqual(['reactions']);
    await page.sent(1);
    page.answer('a1');
    expect(await page.sent(1)).toEqual(['like a1 of the server']);
    expect(page.queue.fieldsUnderWay('a1 of the server')).toEqual(['reactions']);
    // Taken away already.
    page.answer('like a1 of the server', 404);
    expect(await page.sent(1)).toEqual(['a2a1 of the server']);
    expect(page.results).not.toContain('refused a1 of the server');
  });

  it('end with the record that was refused, but texts go out, and what was refused is kept', async () => {
    const page = startPage();
    page.submit('a1');
    page.dispatch(likeSubmitted({ recordId: 'a1' }), submitted({ clientMessageId: 'a2', answers: 'a1' }));
    await page.sent(1);
    page.answer('a1', 400);
    expect(await page.sent(1)).toEqual(['a2']);

    const kept: string[][] = [];
    const next = startPage();
    const refusals = TestBed.inject(RefusedWrites);
    refusals
      .list$(submitted)
      .subscribe((all) => kept.push(all.map(({ clientMessageId }) => clientMessageId)));
    await next.queue.listUnsent(submitted);
    const told = vi.fn();
    void next.queue.listLeft(500).then(told);
    await vi.waitFor(() => expect(told).toHaveBeenCalledWith(['“a1”', '“a2”']));
    await refusals.takeBack('a1');
    expect(kept).toEqual([[], ['a1'], []]);
    expect(await stored()).toEqual(['a2']);
  });

  it('are over when somebody tells of what they created, though their answers fail', async () => {
    const page = startPage();
    page.submit('a1', 'a2');
    await page.sent(1);
    page.answer('a1', 500);
    page.dispatch(told({ clientMessageIds: ['a0', 'a1'] }));
    expect(await page.sent(1)).toEqual(['a2']);
    page.dispatch(told({ clientMessageIds: ['a2'] }));
    page.submit('a3');
    expect(await page.sent(2)).toEqual(['a2', 'a3']);
    await vi.waitFor(async () => expect(await stored()).toEqual(['a3']));
  });

  it('are not refused any more when somebody tells of what they created', async () => {
    const page = startPage();
    page.submit('a1', 'a2');
    for (const id of ['a1', 'a2']) {
      await page.sent(1);
      page.answer(id, 400);
    }
    const refusals = TestBed.inject(RefusedWrites);
    await vi.waitFor(() => expect(refusals.list()).toHaveLength(2));
    page.dispatch(told({ clientMessageIds: ['a1'] }));
    expect(refusals.list()).toMatchObject([{ clientActionId: 'a2' }]);
    await vi.waitFor(async () => expect(await stored()).toEqual(['a2']));
  });

  it('that were refused come back in one tab only, or in the next one if there was no room', async () => {
    const openTab = () => TestBed.runInInjectionContext(() => new RefusedWrites());
    const tabs = [openTab(), openTab()];
    const action = toPendingAction('submitted', { clientMessageId: 'a1' });
    const shown: string[] = [];
    const giveBack = (hasRoom: boolean) =>
      Promise.all(
        tabs.map((tab, index) =>
          tab.giveBack('a1', () => {
            shown.push(`${index} ${hasRoom}`);
            return Promise.resolve(hasRoom);
          }),
        ),
      );
    await tabs[0]!.add(action);
    await giveBack(false);
    await giveBack(true);
    expect(shown).toEqual(['0 false', '1 false', '0 true']);
    expect(await stored()).toEqual([]);

    // Where the device keeps nothing, the tab that has sent it still has it.
    vi.spyOn(pendingActionsTable, 'create').mockResolvedValueOnce(action);
    tabs[1] = openTab();
    await tabs[1].add(action);
    tabs[1].renew([]);
    expect(tabs[1].list()).toMatchObject([action]);
    await giveBack(true);
    await giveBack(true);
    expect(tabs[1].list()).toEqual([]);
    expect(shown.slice(3)).toEqual(['1 true']);
  });

  it('that a page could not send arrive once and in order from the next one of the same user', async () => {
    const first = startPage();
    first.submit('a1', 'a2');
    await first.sent(1);
    locks.freeAll();

    signIn('ben');
    const other = startPage();
    other.submit('a3');
    expect(await other.sent(1)).toEqual(['a3']);
    other.answer('a3');

    signIn('ada');
    const second = startPage();
    second.submit('a4');
    for (const id of ['a1', 'a2', 'a4']) {
      expect(await second.sent(1)).toEqual([id]);
      second.answer(id);
    }
    await vi.waitFor(async () => expect(await stored()).toEqual([]));
  });

  it.each<[string, () => void, string[]]>([
    ['is closed', () => locks.freeAll(), ['a1', 'a2']],
    [
      'has sent them',
      () => void pendingActionsTable.clearPendingAction('a1').then(() => locks.freeAll()),
      ['a2'],
    ],
    ['hangs', () => vi.advanceTimersByTime(180_000), ['a2']],
  ])('wait for older ones of another tab until that %s', async (_, happen, expected) => {
    await storeElsewhere('a1');
    const page = startPage();
    page.submit('a2', 'b1');
    expect(await page.sent(1)).toEqual(['b1']);
    page.answer('b1');
    await vi.waitFor(() => expect(locks.waiting).toHaveLength(1));
    happen();
    for (const id of expected) {
      expect(await page.sent(1)).toEqual([id]);
      page.answer(id);
    }
  });

  it('of a tab that is closed are sent by the one that comes into view, also without locks, and once', async () => {
    vi.stubGlobal('navigator', { onLine: true });
    const page = startPage();
    page.submit('a1');
    await page.sent(1);
    await pendingActionsTable.create({
      ...toPendingAction('submitted', { clientMessageId: 'b1' }),
      ownerId: 'ada',
    });
    dispatchEvent(new Event('blur'));
    dispatchEvent(new Event('focus'));
    expect(await page.sent(2)).toEqual(['a1', 'b1']);
    page.answer('a1');
    await vi.waitFor(async () => expect(await stored()).toEqual(['b1']));
    await page.sent(1);
  });

  it('that get no answer are sent again after a while', async () => {
    const page = startPage();
    page.submit('a1');
    await page.sent(1);
    vi.advanceTimersByTime(30_000);
    expect(await page.sent(2)).toEqual(['a1', 'a1']);
  });

  it('end when a gateway refuses them while others get through, not by an outage or a sleep', async () => {
    const page = startPage();
    page.submit('a1', 'a2');
    const refuse = async (times: number) => {
      for (let time = 0; time < times; time++) {
        await page.sent(1);
        page.answer('a1', time % 2 ? 502 : 503);
      }
    };
    const letThrough = async (id: string) => {
      await page.sent(1);
      page.submit(id);
      await page.sent(2);
      page.answer(id);
      await vi.waitFor(() => expect(page.results).toContain(`confirmed ${id}`));
    };
    await refuse(1);
    await letThrough('b1');
    vi.setSystemTime(Date.now() + 600_000);
    await refuse(19);
    await letThrough('b2');
    await refuse(10);
    expect(await page.sent(1)).toEqual(['a1']);
    await letThrough('b3');
    await refuse(1);
    expect(await page.sent(1)).toEqual(['a2']);
    expect(page.results).toContain('refused a1');
  });

  it('are listed as left also where their texts stand in a field again', async () => {
    const page = startPage();
    page.submit('a1');
    await page.sent(1);
    page.answer('a1', 403);
    await vi.waitFor(() => expect(page.results).toContain('refused a1'));
    const show = async () => {
      await TestBed.inject(DraftsService).giveBack({ owner: 'test', ID: 'a' }, { text: 'a1\n' });
      return true;
    };
    await TestBed.inject(RefusedWrites).giveBack('a1', show);
    expect(await stored()).toEqual([]);
    expect(await page.queue.listLeft(5000)).toEqual(['a1']);
  });
});
