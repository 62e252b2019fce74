import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { UploadListService } from './upload-list.service';

describe('the files that are added to a text', () => {
  function start() {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), UploadListService],
    });
    const list = TestBed.inject(UploadListService);
    const network = TestBed.inject(HttpTestingController);
    const seen = { uploads: [] as UploadItem[], isBusy: false, message: '' as string | undefined };
    list.uploads$.subscribe((uploads) => (seen.uploads = uploads));
    list.uploadInProgress$.subscribe((isBusy) => (seen.isBusy = isBusy));
    TestBed.inject(SnackbarService).activeSnackbar$.subscribe(
      (snackbar) => (seen.message = snackbar?.message),
    );

    /** Answers the request for the address, so that the transfer begins. */
    const begin = (name: string) => {
      network
        .expectOne(({ url, body }) => url.endsWith('upload-urls') && body.file_name === name)
        .flush({ file_id: `id of ${name}`, signed_url: `/media/${name}` });
      return network.expectOne(`/media/${name}`);
    };
    const settle = () => new Promise((resolve) => setTimeout(resolve));
    const states = () => seen.uploads.map(({ uploadId, status }) => [uploadId, status]);
    return { list, network, seen, begin, settle, states };
  }

  const file = (name: string, type = 'application/pdf', size = 1) =>
    Object.defineProperty(new File([''], name, { type }), 'size', { value: size });

  it('keep the order in which they were chosen, and are numbered behind older ones', async () => {
    const { list, seen, begin, settle, states } = start();
    await Promise.all(['a', 'b', 'c'].map((name) => list.uploadFile(file(name))));
    for (const name of ['c', 'a']) {
      begin(name).flush('');
      await settle();
    }
    expect(states()).toEqual([
      [0, 'Done'],
      [1, 'NotAsked'],
      [2, 'Done'],
    ]);
    expect(seen.isBusy).toBe(true);

    const numbers = (last?: number) => {
      const result = list.getAttachmentResult(last);
      return result.ok && result.attachments.map(({ id, orderNumber }) => [id, orderNumber]);
    };
    expect(numbers()).toEqual([
      ['id of a', 0],
      ['id of c', 1],
    ]);
    expect(numbers(0)).toEqual([
      ['id of a', 1],
      ['id of c', 2],
    ]);
    // A draft has kept the one that was done first.
    const [, known] = list.listFinished([], (each) => each);
    const kept = list.listFinished([known!], (each) => each);
    expect(kept.map(({ id }) => id)).toEqual(['id of a', 'id of c']);

    begin('b').event({ type: 1, loaded: 1, total: 2 });
    await settle();
    expect(list.getAttachmentResult()).toEqual({ ok: false });
  });

  it('that failed hold up the text until another try succeeds or they are taken out', async () => {
    const { list, seen, begin, settle, states } = start();
    vi.spyOn(console, 'error').mockReturnValue(undefined);
    await list.uploadFile(file('a'));
    begin('a').flush('', { status: 500, statusText: '' });
    await settle();
    expect(states()).toEqual([[0, 'Error']]);
    expect([seen.isBusy, seen.message]).toEqual([true, 'ERROR.fileUploadHttpResponseError']);
    list.retry();
    expect(states()).toEqual([[0, 'NotAsked']]);
    begin('a').flush('');
    await settle();
    expect([states(), seen.isBusy]).toEqual([[[0, 'Done']], false]);

    await list.uploadFile(file('b'));
    begin('b').flush('', { status: 500, statusText: '' });
    await settle();
    expect(seen.isBusy).toBe(true);
    list.abortRequest({ uploadId: 1 });
    expect(states()).toEqual([[0, 'Done']]);
    list.abortRequest({ uploadId: 0 });
    expect([seen.uploads, seen.isBusy]).toEqual([[], false]);
  });

  it('go on after a broken line, but for those that have failed otherwise', async () => {
    const { list, network, begin, settle, states } = start();
    vi.spyOn(console, 'error').mockReturnValue(undefined);
    const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
    const tell = (event: 'online' | 'offline') => {
      isOnline.mockReturnValue(event === 'online');
      window.dispatchEvent(new Event(event));
    };
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
    await Promise.all(['a', 'b', 'c'].map((name) => list.uploadFile(file(name))));
    begin('a').flush('', { status: 500, statusText: '' });
    await vi.advanceTimersByTimeAsync(10_000);
    const cutOff = () => new ProgressEvent('error');
    begin('b').error(cutOff());
    tell('offline');
    begin('c').error(cutOff());
    await vi.advanceTimersByTimeAsync(10_000);
    expect(states().map(([, status]) => status)).toEqual(['Error', 'Error', 'Error']);

    tell('online');
    await vi.advanceTimersByTimeAsync(2000);
    expect(states().map(([, status]) => status)).toEqual(['Error', 'NotAsked', 'NotAsked']);
    vi.useRealTimers();
    begin('b').flush('');
    begin('c').flush('');
    await settle();
    network.verify();
    list.retry();
    begin('a').flush('');
    await settle();
    expect(states().map(([, status]) => status)).toEqual(['Done', 'Done', 'Done']);
  });

  it('are cancelled with their list, also those that are still being prepared', async () => {
    const { list, network, seen, begin } = start();
    await list.uploadFile(file('a'));
    const transfer = begin('a');
    const preparation = list.uploadFile(file('b'));
    expect(seen.isBusy).toBe(true);
    list.clearUploads();
    await preparation;
    expect(transfer.cancelled).toBe(true);
    expect([seen.uploads, seen.isBusy]).toEqual([[], false]);

    // A photo that comes after its editor was closed.
    list.ngOnDestroy();
    await list.uploadFile(file('c'));
    network.verify();
  });

  it.each([
    ['image/gif', 20 * 1024 ** 2, 'ERROR.imageSizeLimitExceeded'],
    ['video/mp4', 1024 ** 3, 'ERROR.videoSizeLimitExceeded'],
    ['video/mp4', 1024 ** 3 - 1, undefined],
    ['application/zip', 1024 ** 3, undefined],
  ])('of the type %s with %i bytes: %s', async (type, size, message) => {
    const { list, seen, states } = start();
    URL.createObjectURL = () => 'blob:a';
    // The copy that a graphic becomes has the size of its bytes.
    vi.stubGlobal(
      'File',
      class extends File {
        override readonly size = size;
      },
    );
    await list.uploadFile(file('a', type, size));
    expect(seen.message).toBe(message && `a: ${message}`);
    await list.uploadFile(file('b'));
    expect(states()).toEqual(
      message
        ? [[1, 'NotAsked']]
        : [
            [0, 'NotAsked'],
            [1, 'NotAsked'],
          ],
    );
  });
});
