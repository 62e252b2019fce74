import { currentActor } from '../sign-in/current-actor';
import { draftsTable } from './drafts-table';
import { keepDataOfOneUser } from './keep-data-of-one-user';
import { keyValueStore } from './key-value-store';
import { LocalDatabase } from './local-database';
import { pendingActionsTable, toPendingAction } from './pending-actions-table';
import { teardownAllDB } from './teardown-all-db';

const draft = { owner: 'chat', ID: '1' };
const readDraft = async () => (await draftsTable.get(draft))?.payload;

const openDatabase = (name: string) =>
  new Promise<IDBDatabase>((resolve) => {
    const opening = indexedDB.open(name);
    opening.onsuccess = () => resolve(opening.result);
  });

describe('the local databases', () => {
  afterEach(() => teardownAllDB());

  it('list pending actions by their time, each under its own id', async () => {
    const at = (time: number, clientMessageId: string) => ({
      ...toPendingAction('send', { clientMessageId }),
      timestamp: new Date(time),
    });
    await Promise.all([at(3, 'c'), at(1, 'a'), at(2, 'b'), at(2, 'b')].map(pendingActionsTable.create));
    await pendingActionsTable.clearPendingAction('a');
    await pendingActionsTable.clearPendingAction('unknown');
    const left = await pendingActionsTable.listPendingActions();
    expect(left.map(({ clientActionId }) => clientActionId)).toEqual(['b', 'c']);
  });

  it('have the browser ask before the page goes that alone has a write, as on a full disk', async () => {
    const isAsked = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }));
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const action = toPendingAction('send', {});
    await pendingActionsTable.create(action);
    expect(isAsked()).toBe(false);
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(() => {
      throw new DOMException('No room', 'QuotaExceededError');
    });
    await pendingActionsTable.create(action);
    expect(isAsked()).toBe(true);
    await pendingActionsTable.clearPendingAction(action.clientActionId);
    expect(isAsked()).toBe(false);
  });

  it('keep a cleared draft as an empty one', async () => {
    await draftsTable.put({ ...draft, payload: { text: 'hello' } });
    expect(await readDraft()).toEqual({ text: 'hello' });
    await draftsTable.put(draft);
    expect(await readDraft()).toBeUndefined();
  });

  it('hand drafts, pending actions and stored lists to nobody but the user who made them', async () => {
    const leaveWork = async () => {
      await keyValueStore.put('chat', { ids: ['1'] });
      await keyValueStore.put('token', 'new');
      await draftsTable.put({ ...draft, payload: 'text' });
      await pendingActionsTable.create(toPendingAction('send', {}));
      localStorage.setItem('login_status', 'true');
    };
    await keepDataOfOneUser('ada');
    await leaveWork();
    await keepDataOfOneUser('ada');
    expect(await readDraft()).toBe('text');
    expect(await pendingActionsTable.listPendingActions()).toHaveLength(1);
    expect(await keyValueStore.get('chat')).toBeDefined();
    expect(localStorage.getItem('login_status')).toBe('true');

    const openInSleepingTab = await openDatabase('kavo-drafts');
    await keepDataOfOneUser('ben');
    expect(await readDraft()).toBeUndefined();
    expect(await pendingActionsTable.listPendingActions()).toEqual([]);
    expect(await keyValueStore.get('chat')).toBeUndefined();
    expect(await keyValueStore.get('token')).toBe('new');
    expect(localStorage.getItem('login_status')).toBeNull();
    openInSleepingTab.close();
  });

  it('count as empty while they do not open, and keep what was written meanwhile', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    const openInSleepingTab = await openDatabase('slow');
    const database = new LocalDatabase('slow', 2, (created) => created.createObjectStore('table'));
    const read = () => database.run('table', 'readonly', (table) => table.get('key'));
    const write = database.run('table', 'readwrite', (table) => table.put('text', 'key'));
    const failures = Promise.all(
      [read(), write].map((each) => expect(each).rejects.toThrow('does not answer')),
    );
    await vi.advanceTimersByTimeAsync(3001);
    await failures;
    await expect(read()).rejects.toThrow('does not answer');
    vi.useRealTimers();

    openInSleepingTab.close();
    await vi.waitFor(async () => expect(await read()).toBe('text'));
  });

  it('count as empty once they answer nobody, and keep what was written meanwhile', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    const database = new LocalDatabase('busy', 1, (created) => {
      created.createObjectStore('table');
      created.createObjectStore('other');
    });
    const read = (table = 'table') => database.run(table, 'readonly', (each) => each.get('key'));
    await read();
    const blocking = await openDatabase('busy');
    const transaction = blocking.transaction('table', 'readwrite');
    let isBlocked = true;
    const block = () => {
      if (isBlocked) {
        transaction.objectStore('table').get('other').onsuccess = block;
      }
    };
    block();
    const failed = vi.fn();
    const write = database.run('table', 'readwrite', (table) => table.put('text', 'key'));
    const failures = Promise.all([read(), write].map((each) => each.catch(failed)));
    await vi.advanceTimersByTimeAsync(2000);
    await read('other');
    await vi.advanceTimersByTimeAsync(2000);
    expect(failed).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1001);
    await failures;
    expect(failed).toHaveBeenCalledTimes(2);
    vi.useRealTimers();
    isBlocked = false;
    await vi.waitFor(async () => expect(await read()).toBe('text'));
    blocking.close();
  });

  it('keep no favourites of the emoji picker after a sign-out', async () => {
    const opening = indexedDB.open('emoji-picker-element-en', 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore('favorites').put(3, '👍');
    const picker = await new Promise<IDBDatabase>((resolve) => {
      opening.onsuccess = () => resolve(opening.result);
    });
    await teardownAllDB();
    const counting = picker.transaction('favorites').objectStore('favorites').count();
    await vi.waitFor(() => expect(counting.result).toBe(0));
    picker.close();
  });

  it('show and delete nothing while it cannot be read whose they are', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    await keepDataOfOneUser('ada');
    await draftsTable.put({ ...draft, payload: 'text' });
    const read = vi.spyOn(keyValueStore, 'read').mockRejectedValueOnce(new Error('Not now'));
    await keepDataOfOneUser('ada');
    const reading = readDraft();
    expect(await draftsTable.list()).toEqual([]);
    vi.advanceTimersByTime(5000);
    expect(await reading).toBe('text');
    expect(read).toHaveBeenCalledTimes(2);
    vi.useRealTimers();
  });

  it('are emptied also while a sleeping tab has them open, and can be used again', async () => {
    await keyValueStore.put('a', 1);
    const openInSleepingTab = await openDatabase('kavo-keyvalue-db');
    await teardownAllDB();
    openInSleepingTab.close();
    expect(await keyValueStore.get('a')).toBeUndefined();
    await keyValueStore.put('a', 2);
    expect(await keyValueStore.get('a')).toBe(2);
  });
});
