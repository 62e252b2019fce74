import { TestBed } from '@angular/core/testing';
import { draftsTable } from '../databases/drafts-table';
import { currentActor } from '../sign-in/current-actor';
import { DraftsService } from './drafts.service';

it('keeps the latest of what is typed, and nothing of what is sent', async () => {
  const put = vi.spyOn(draftsTable, 'put');
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const drafts = TestBed.inject(DraftsService);
  const [chat, other] = ['1', '2'].map((ID) => ({ owner: 'chat', ID }));
  ['a', 'ab', 'abc'].forEach((text) => drafts.saveDraft(chat!, text));
  drafts.saveDraft(other!, 'sent at once');
  drafts.saveDraft({ owner: 'chat', ID: '' }, 'for nobody');
  expect(await drafts.getDraft(chat!)).toBe('abc');
  await drafts.clearDraft(other!);

  await vi.waitFor(() => expect(put).toHaveBeenCalled());
  expect(put.mock.calls).toEqual([[{ ...chat, payload: 'abc' }]]);
  expect(await drafts.getDraft(chat!)).toBe('abc');
  expect(await drafts.getDraft(other!, 'nothing')).toBe('nothing');
});

it('leaves nothing on the device of what was typed while somebody signed out', async () => {
  const put = vi.spyOn(draftsTable, 'put');
  const drafts = TestBed.inject(DraftsService);
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  drafts.saveDraft({ owner: 'chat', ID: '3' }, 'Dear Ben');
  currentActor.forget();
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  expect(put).not.toHaveBeenCalled();
  expect(await drafts.getDraft({ owner: 'chat', ID: '3' })).toBeUndefined();
});
