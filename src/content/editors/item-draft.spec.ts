import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type AttachmentDTO } from '@kavo/core-api/attachment.dto';
import { draftsTable } from '@kavo/core/databases/drafts-table';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { toAttachment, toAttachmentFile } from '@kavo/model/attachments/attachment.mapper';
import { type FormattedBody, insertOp } from '@kavo/model/rich-text/formatted-body';
import { UploadListService } from '../uploads/upload-list.service';
import { type ItemDraft, ItemDraftKeeper } from './item-draft';

const identity = { owner: 'create-post', ID: '1' } as const;

@Component({ template: '', providers: [UploadListService], changeDetection: ChangeDetectionStrategy.OnPush })
class Dialog {
  readonly title = linkedSignal((): string => this.draft.initial()?.summary ?? '');
  readonly body = linkedSignal((): string => this.draft.initial()?.body ?? '');
  readonly formattedBody = linkedSignal((): FormattedBody | undefined => this.draft.initial()?.formattedBody);
  readonly uploads = inject(UploadListService);
  readonly draft = new ItemDraftKeeper<ItemDraft>(
    identity,
    { summary: '', body: '' },
    () => ({ summary: this.title(), body: this.body(), formattedBody: this.formattedBody() }),
    (file) => toAttachment(`posts/${file.id}`, file),
  );
}

it('keeps what a dialog holds, from when it holds its draft until it is sent', async () => {
  const stored = () => TestBed.inject(DraftsService).getDraft<ItemDraft>(identity);
  const open = async () => {
    const fixture = TestBed.createComponent(Dialog);
    await vi.waitFor(() => expect(fixture.componentInstance.draft.initial()).toBeDefined());
    return { fixture, dialog: fixture.componentInstance };
  };

  const first = await open();
  expect(first.dialog.draft.initial()?.summary).toBe('');
  first.dialog.draft.keep();
  // Closed with the last key.
  first.dialog.title.set('Helmets');
  first.dialog.formattedBody.set([
    insertOp({ image: { id: '0', url: 'blob:' } }),
    insertOp({ video: 'https://player.example/1' }),
  ]);
  first.fixture.destroy();

  // Closed before the editor of the text was there.
  (await open()).fixture.destroy();
  const hasty = await open();
  hasty.dialog.title.set('Helmets!');
  hasty.fixture.destroy();
  const kept = { summary: 'Helmets!', formattedBody: [insertOp({ video: 'https://player.example/1' })] };
  expect(await stored()).toEqual(kept);

  const { fixture, dialog } = await open();
  expect(dialog.draft.initial()).toEqual({ ...kept, body: '' });
  dialog.draft.keep();
  dialog.title.set('Helmets, sent');
  await dialog.draft.clear();
  fixture.destroy();
  expect(await stored()).toBeUndefined();
});

it('loses nothing of a dialog that is closed before the device has told of its draft', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  await draftsTable.put({ ...identity, payload: { summary: 'Helmets' }, id: 'stored' });
  const fixture = TestBed.createComponent(Dialog);
  fixture.componentInstance.title.set('and gloves');
  fixture.destroy();
  const stored = async () => (await draftsTable.get(identity))?.payload;
  await vi.waitFor(async () => expect(await stored()).toMatchObject({ summary: 'Helmets and gloves' }));
});

it('follows what another tab makes of the same draft, but for what is being changed here', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const otherTab = new DraftsService();
  const fixture = TestBed.createComponent(Dialog);
  const { draft, title } = fixture.componentInstance;
  await vi.waitFor(() => expect(draft.initial()).toBeDefined());
  draft.keep();
  otherTab.saveDraft(identity, { summary: 'Helmets', body: 'From Monday' });
  await vi.waitFor(() => expect(title()).toBe('Helmets'));

  title.set('Helmets and gloves');
  // Told at once, before this tab tells of its change.
  await otherTab.giveBack(identity, { summary: 'Shoes', body: 'From Tuesday' });
  await vi.waitFor(() => expect(draft.initial()?.body).toBe('From Tuesday'));
  expect(title()).toBe('Helmets and gloves');

  // Created there; nobody has touched this one.
  fixture.destroy();
  const told = () => otherTab.getDraft(identity);
  await vi.waitFor(async () => expect(await told()).toMatchObject({ summary: 'Helmets and gloves' }));
  const untouched = TestBed.createComponent(Dialog).componentInstance;
  await vi.waitFor(() => expect(untouched.title()).toBe('Helmets and gloves'));
  untouched.draft.keep();
  await otherTab.clearDraft(identity);
  await vi.waitFor(() => expect(untouched.title()).toBe(''));
});

it('keeps the files that two tabs add in one order', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const file = (id: string) =>
    toAttachmentFile({ file_id: id, file_name: `${id}.png`, mime_type: 'image/png' } as AttachmentDTO);
  const otherTab = new DraftsService();
  const { draft, title, uploads } = TestBed.createComponent(Dialog).componentInstance;
  await vi.waitFor(() => expect(draft.initial()).toBeDefined());
  uploads.restore([file('a')]);
  // Until the editor of the text is there, nothing is saved.
  expect(draft.lacksFiles()).toBe(true);
  draft.keep();
  const told = () => otherTab.getDraft<ItemDraft>(identity);
  const a = { id: 'a', previewUrl: expect.stringContaining('/posts/a?') as string };
  await vi.waitFor(async () => expect(await told()).toMatchObject({ attachments: [a] }));
  expect(draft.lacksFiles()).toBe(false);

  otherTab.saveDraft(identity, { attachments: [file('b'), ...((await told())?.attachments ?? [])] });
  const files = { attachments: [{ id: 'a' }, { id: 'b' }] };
  await vi.waitFor(() => expect(uploads.getAttachmentResult()).toMatchObject(files));
  title.set('Helmets');
  await vi.waitFor(async () => expect(await told()).toMatchObject({ summary: 'Helmets' }));
  expect(await told()).toMatchObject({ attachments: [{ id: 'b' }, a] });
});
