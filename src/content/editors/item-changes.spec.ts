/*
 * Checks how edits, a refused save and new files come together when an item is saved again.
 */
import { provideHttpClient } from '@angular/common/http';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { toAttachment } from '@kavo/model/attachments/attachment.mapper';
import { UploadListService } from '../uploads/upload-list.service';
import { ItemChanges } from './item-changes';

const file = (id: string, orderNumber: number, deleted = false): AttachmentFile => ({
  ...{ id, orderNumber, deleted, name: id, mimeType: 'application/pdf', streamableVideo: false },
  ...{ width: NaN, height: NaN },
});

it('what was refused comes back below what is written now, and new files stand behind the old ones', () => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), UploadListService] });
  const plan = signal({ title: 'Plan', attachments: [toAttachment('', file('old', 0))] });
  // The item holds attachments but the content holds bare files, so they are unwrapped here.
  const contentOfPlan = () => ({ ...plan(), attachments: plan().attachments.map((each) => each.file) });
  // `ItemChanges` injects the upload list as it is built, which needs an injection context.
  const changes = TestBed.runInInjectionContext(() => new ItemChanges(plan, contentOfPlan));
  const save = (...files: AttachmentFile[]) => {
    const { title, attachments } = changes.finish(files);
    return [title, ...attachments.map(({ id, orderNumber }) => `${id} ${orderNumber}`)];
  };

  changes.write({ title: 'New plan' });
  // `new` isn't among the files of the plan, so restoring hands it to the uploads.
  const refused = { title: 'Refused plan', attachments: [file('old', 0), file('new', 1)] };
  changes.restore(refused, (each) => toAttachment('', each));
  // The title written here wins over the refused one, and `new` follows the highest number: 0 + 1
  // = 1.
  expect(save(file('old', 0))).toEqual(['New plan', 'old 0', 'new 1']);
  // A deleted file is left out but its number still counts, so `new` keeps 1.
  expect(save(file('old', 0, true))).toEqual(['New plan', 'new 1']);
});
