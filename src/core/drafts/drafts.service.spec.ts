import { draftsTable } from '../databases/drafts-table';
import { pendingActionsTable, toPendingAction } from '../databases/pending-actions-table';
import { currentActor } from '../sign-in/current-actor';
import { type DraftChange, DraftsService } from './drafts.service';

const chat = { owner: 'chat', ID: '1' };

const openTab = (identity = chat) => {
  const drafts = new DraftsService();
  const heard: DraftChange<string>[] = [];
  drafts.changes$<string>(identity).subscribe(({ before, now }) => heard.push({ before, now }));
  return { drafts, heard };
};

describe('drafts', () => {
  beforeEach(async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    await draftsTable.clearAll();
  });

  it('keep the latest of what is typed, and nothing of what is sent', async () => {
    const put = vi.spyOn(draftsTable, 'put');
    const { drafts } = openTab();
    const other = { owner: 'chat', ID: '2' };
    ['a', 'ab', 'abc'].forEach((text) => drafts.saveDraft(chat, text));
    drafts.saveDraft(other, 'sent at once');
    drafts.saveDraft({ owner: 'chat', ID: '' }, 'for nobody');
    expect(await drafts.getDraft(chat)).toBe('abc');
    await drafts.clearDraft(other);

    await vi.waitFor(() => expect(put).toHaveBeenCalledWith(expect.objectContaining({ payload: 'abc' })));
    const written = put.mock.calls.map(([{ ID, payload }]) => [ID, payload]);
    expect(written).toEqual([
      ['2', undefined],
      ['1', 'abc'],
    ]);
    expect(await drafts.getDraft(chat)).toBe('abc');
    expect(await drafts.getDraft(other, 'nothing')).toBe('nothing');
  });

  it('go on being kept after a try to send them that has failed', async () => {
    const { drafts } = openTab();
    drafts.saveDraft(chat, 'Gate');
    await vi.waitFor(async () => expect(await draftsTable.get(chat)).toMatchObject({ payload: 'Gate' }));
    drafts.newId(chat, 'Gate 4');
    drafts.saveDraft(chat, 'Gate 4 is open');
    await vi.waitFor(async () => expect((await draftsTable.get(chat))?.payload).toBe('Gate 4 is open'));
  });

  it('leave nothing on the device of what was typed while somebody signed out', async () => {
    const put = vi.spyOn(draftsTable, 'put');
    const { drafts } = openTab();
    drafts.saveDraft(chat, 'Dear Ben');
    currentActor.forget();
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
    document.dispatchEvent(new Event('visibilitychange'));
    expect(put).not.toHaveBeenCalled();
    expect(await drafts.getDraft(chat)).toBeUndefined();
  });

  it('are the same in all tabs, and a tab that has changed nothing says nothing', async () => {
    const [writing, reading] = [openTab(), openTab()];
    writing.drafts.saveDraft(chat, 'Gate 4');
    await vi.waitFor(() => expect(reading.heard).toEqual([{ before: undefined, now: 'Gate 4' }]));
    // Its field shows that now.
    reading.drafts.saveDraft(chat, 'Gate 4');
    writing.drafts.saveDraft(chat, 'Gate 4 is open');
    await vi.waitFor(() => expect(reading.heard).toHaveLength(2));
    expect(await reading.drafts.getDraft(chat)).toBe('Gate 4 is open');
    // Sent from both at the same time, it is one message, but not what was changed in one of them.
    const id = writing.drafts.newId(chat, 'Gate 4 is open');
    expect(reading.drafts.newId(chat, 'Gate 4 is open')).toBe(id);
    expect(reading.drafts.newId(chat, 'Gate 4 is shut')).not.toBe(id);

    await reading.drafts.clearDraft(chat);
    await vi.waitFor(() => expect(writing.heard).toEqual([{ before: 'Gate 4 is open', now: undefined }]));
    expect(await writing.drafts.getDraft(chat)).toBeUndefined();
    expect(writing.drafts.newId(chat, undefined)).not.toBe(reading.drafts.newId(chat, undefined));
  });

  it('that come back in one tab do not go with what another one sends at that moment', async () => {
    const gate = { owner: 'chat', ID: 'gate' };
    const [here, there] = [openTab(gate), openTab(gate)];
    there.drafts.saveDraft(gate, 'Gate 5');
    await vi.waitFor(() => expect(here.heard).toHaveLength(1));
    void there.drafts.clearDraft(gate);
    await here.drafts.giveBack(gate, 'Gate 4');
    await vi.waitFor(() => expect(there.heard.at(-1)?.now).toBe('Gate 4'));
    await draftsTable.settle();
    for (const { drafts } of [here, there, openTab()]) {
      expect(await drafts.getDraft(gate)).toBe('Gate 4');
    }
    expect(here.heard.map(({ now }) => now)).not.toContain(undefined);
  });

  it.each([
    ['sends', 'Gate 4\n'],
    ['types', 'Gate 4Gate 5 or 6\n'],
  ])('that come back in one tab are there in both, though the other one %s a text', async (act, text) => {
    const gate = { owner: 'chat', ID: act };
    const [here, there] = [openTab(gate), openTab(gate)];
    there.drafts.saveDraft(gate, { text: 'Gate 5\n' });
    if (act === 'sends') {
      void there.drafts.letGo(there.drafts.newId(gate, { text: 'Gate 5\n' }), Promise.resolve());
    } else {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
      document.dispatchEvent(new Event('visibilitychange'));
      there.drafts.saveDraft(gate, { text: 'Gate 5 or 6\n' });
    }
    void here.drafts.giveBack(gate, { text: 'Gate 4\n' });
    await vi.waitFor(async () => expect(await draftsTable.get(gate)).toMatchObject({ payload: { text } }));
    for (const { drafts } of [here, there, openTab(gate)]) {
      expect(await drafts.getDraft(gate)).toEqual({ text });
    }
  });

  it('stay on the device until what was sent of them is stored, and are shown by nobody', async () => {
    const [here, there] = [openTab(), openTab()];
    here.drafts.saveDraft(chat, 'Gate 4 is open');
    let store = () => undefined as void;
    const isStored = new Promise<void>((resolve) => (store = resolve));
    const id = here.drafts.newId(chat, 'Gate 4 is open');
    const isGone = here.drafts.letGo(id, isStored);
    await here.drafts.clearDraft(chat);
    await vi.waitFor(() => expect(there.heard.at(-1)?.now).toBeUndefined());
    for (const { drafts } of [here, there]) {
      expect(await drafts.getDraft(chat)).toBeUndefined();
    }
    expect(await draftsTable.get(chat)).toMatchObject({ payload: 'Gate 4 is open' });

    // The page ends after the write was stored: only that counts.
    await pendingActionsTable.create(toPendingAction('send', { clientMessageId: id }));
    expect(await openTab().drafts.getDraft(chat)).toBeUndefined();

    here.drafts.saveDraft(chat, 'The next text');
    store();
    await isGone;
    expect(await openTab().drafts.getDraft(chat)).toBe('The next text');
    await here.drafts.forget(id);
    expect(await draftsTable.get(chat)).toMatchObject({ payload: 'The next text' });
  });

  it('are gone after two messages, though the second was sent before the first was stored', async () => {
    const { drafts } = openTab();
    const stores = ['Gate 4', 'And gate 5'].map((text) => {
      let store = () => undefined as void;
      const isStored = new Promise<void>((resolve) => (store = resolve));
      drafts.saveDraft(chat, text);
      const isGone = drafts.letGo(drafts.newId(chat, text), isStored);
      void drafts.clearDraft(chat);
      return async () => {
        store();
        await isGone;
      };
    });
    for (const store of stores) {
      await store();
    }
    expect(await openTab().drafts.getDraft(chat)).toBeUndefined();
  });

  it('that the device is late to tell join what is written, and neither go with it nor are written over', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    const late = { owner: 'chat', ID: 'late' };
    await draftsTable.put({ ...late, payload: { text: 'Gate 4\n' }, id: 'stored' });
    let answer = () => undefined as void;
    const isAnswering = new Promise<void>((resolve) => (answer = resolve));
    const read = draftsTable.get;
    vi.spyOn(draftsTable, 'get').mockImplementation(() => isAnswering.then(() => read(late)));
    const put = vi.spyOn(draftsTable, 'put');
    const { drafts, heard } = openTab(late);
    const asked = drafts.getDraft(late);
    await vi.advanceTimersByTimeAsync(3000);
    expect(await asked).toBeUndefined();

    drafts.saveDraft(late, { text: 'Hello\n' });
    void drafts.letGo(drafts.newId(late, { text: 'Hello\n' }), Promise.resolve());
    await drafts.clearDraft(late);
    const all = { text: 'All\n' };
    await drafts.giveBack(late, all);
    const whenKept = vi.fn();
    void drafts.whenKept().then(whenKept);
    await vi.advanceTimersByTimeAsync(1000);
    expect(put).not.toHaveBeenCalled();
    expect(whenKept).not.toHaveBeenCalled();

    answer();
    vi.useRealTimers();
    // Though nobody may show it any more.
    const joined = { text: 'Gate 4All\n' };
    await vi.waitFor(() => expect(whenKept).toHaveBeenCalled());
    expect(put).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ payload: joined, isRefused: true }),
    );
    expect(heard).toEqual([{ before: all, now: joined }]);
  });

  it('come to whoever has not waited for them, and sent something else', async () => {
    const begun = { owner: 'chat', ID: 'begun' };
    await draftsTable.put({ ...begun, payload: { text: 'Gate 4\n' }, id: 'stored' });
    const { drafts, heard } = openTab(begun);
    const asked = drafts.getDraft(begun);
    drafts.saveDraft(begun, { text: 'All\n' });
    void drafts.letGo(drafts.newId(begun, { text: 'All\n' }), Promise.resolve());
    await drafts.clearDraft(begun);
    expect(await asked).toEqual({ text: 'Gate 4\n' });
    expect(heard).toEqual([{ before: undefined, now: { text: 'Gate 4\n' } }]);
  });

  it.each([undefined, 'Gate 5'])(
    'are known while the device hangs, and when sent make room for %s',
    async (next) => {
      const { drafts } = openTab();
      await drafts.giveBack(chat, 'Gate 4');
      const opening = indexedDB.open('kavo-drafts');
      await new Promise((resolve) => (opening.onsuccess = resolve));
      const table = opening.result.transaction('drafts', 'readwrite').objectStore('drafts');
      let isHanging = true;
      const hang = () => isHanging && (table.count().onsuccess = hang);
      hang();
      vi.useFakeTimers({ toFake: ['setTimeout'] });
      expect(await drafts.getDraft(chat)).toBe('Gate 4');
      const isGone = drafts.letGo(drafts.newId(chat, 'Gate 4'), Promise.resolve());
      await vi.advanceTimersByTimeAsync(1);
      drafts.saveDraft(chat, next);
      const refused = { owner: 'chat', ID: '2' };
      void drafts.giveBack(refused, 'Gate 6');
      const whenKept = vi.fn();
      const isKept = drafts.whenKept().then(whenKept);
      await vi.advanceTimersByTimeAsync(5000);
      expect(whenKept).not.toHaveBeenCalled();
      vi.useRealTimers();
      isHanging = false;
      await isKept;
      expect(await draftsTable.get(refused)).toMatchObject({ payload: 'Gate 6' });
      await isGone;
      opening.result.close();
      expect(await openTab().drafts.getDraft(chat)).toBe(next);
    },
  );

  it('name what could not be sent until it is sent or emptied, and what is begun in a dialog', async () => {
    const { drafts } = openTab();
    const refused = { owner: 'chat', ID: 'refused' };
    drafts.saveDraft({ owner: 'chat', ID: '2' }, { text: 'Never sent' });
    await drafts.giveBack(refused, { text: 'Refused\n' });
    expect(await openTab().drafts.listLeft()).toEqual(['Refused']);
    drafts.saveDraft(refused, { text: 'Refused, and more\n' });
    expect(await drafts.listLeft()).toEqual(['Refused, and more']);
    drafts.saveDraft(refused, undefined);
    drafts.saveDraft(refused, { text: 'Something else' });
    drafts.saveDraft({ owner: 'create-task', ID: '1' }, { dueDate: 'Friday' });
    expect(await drafts.listLeft()).toEqual([]);
    const post = { owner: 'create-post', ID: '1' };
    drafts.saveDraft(post, { surveyChoices: ['', ''] });
    expect(await drafts.listLeft()).toEqual([]);
    drafts.saveDraft(post, { surveyChoices: ['Monday', ''] });
    expect(await drafts.listLeft()).toEqual(['']);
    drafts.saveDraft(post, { body: 'Fetch your helmets\n' });
    expect(await drafts.listLeft()).toEqual(['Fetch your helmets\n']);
    await drafts.clearDraft(post);
    expect(await drafts.listLeft()).toEqual([]);
  });
});
