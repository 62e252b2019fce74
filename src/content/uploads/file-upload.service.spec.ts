import { HttpEventType, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type FileUploadProgress } from '@kavo/model/uploads/file-upload-progress';
import { merge, type Observable } from 'rxjs';
import { FileUploadService } from './file-upload.service';

const target = { file_id: 'a', signed_url: 'https://storage.example/media/uploads/a?signature=s' };

describe('an upload', () => {
  function start(upload: (service: FileUploadService) => Observable<FileUploadProgress>) {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const network = TestBed.inject(HttpTestingController);
    const events: unknown[] = [];
    const subscription = upload(TestBed.inject(FileUploadService)).subscribe({
      next: (event) => events.push(event),
      complete: () => events.push('end'),
    });
    const expectRequest = (method: string, path: string) =>
      network.expectOne((request) => request.method === method && request.url.endsWith(path));
    return { network, events, subscription, expectRequest };
  }

  const file = new File(['content'], 'plan.txt', { type: 'text/plain' });
  const data = { id: 'a' };
  let reported: ReturnType<typeof vi.spyOn>;

  beforeEach(() => {
    vi.useFakeTimers();
    reported = vi.spyOn(console, 'error').mockReturnValue(undefined);
  });
  afterEach(() => vi.useRealTimers());

  it('sends a file to its signed path and tells how far it is', () => {
    const { events, expectRequest } = start((service) => service.uploadFile(file));
    const urls = expectRequest('POST', '/api/v1/files/upload-urls');
    expect(urls.request.body).toEqual({ file_name: 'plan.txt' });
    urls.flush(target);

    const transfer = expectRequest('PUT', '/media/uploads/a?signature=s');
    expect(transfer.request.url).toBe('/media/uploads/a?signature=s');
    expect(transfer.request.body).toBe(file);
    transfer.event({ type: HttpEventType.UploadProgress, loaded: 2, total: 3 });
    transfer.event({ type: HttpEventType.UploadProgress, loaded: 2 });
    transfer.flush('');

    expect(events).toEqual([
      { status: 'NotAsked', data },
      { status: 'Loading', progress: 67, data },
      { status: 'Loading', progress: 0, data },
      { status: 'Done', data },
      'end',
    ]);
  });

  it.each([
    [201, '', [{ status: 'Error', error: { status: 201, statusText: 'Why' }, data }, 'end'], 0],
    [403, '', [{ status: 'Error', data }, 'end'], 1],
    [200, '<p>Forbidden', [{ status: 'Error', error: { status: 200, statusText: 'Why' }, data }, 'end'], 0],
    [200, '', [{ status: 'Done', data }, 'end'], 0],
  ])('ends as the server answers: %i with the page "%s"', (status, page, expected, reports) => {
    const { events, expectRequest } = start((service) => service.uploadFile(file));
    expectRequest('POST', 'upload-urls').flush(target);
    const headers = { 'content-type': 'text/html; charset=UTF-8' };
    expectRequest('PUT', 'signature=s').flush(page, { status, statusText: 'Why', headers });
    expect(events).toEqual([{ status: 'NotAsked', data }, ...expected]);
    expect(reported).toHaveBeenCalledTimes(reports);
  });

  it('may be slow, and fails once nothing has moved for four minutes', () => {
    const { events, expectRequest } = start((service) => service.uploadFile(file));
    expectRequest('POST', 'upload-urls').flush(target);
    const transfer = expectRequest('PUT', 'signature=s');
    for (const loaded of [1, 2, 3]) {
      vi.advanceTimersByTime(200_000);
      transfer.event({ type: HttpEventType.UploadProgress, loaded, total: 3 });
    }
    vi.advanceTimersByTime(239_000);
    expect(events.at(-1)).toEqual({ status: 'Loading', progress: 100, data });
    vi.advanceTimersByTime(1000);
    expect(events.slice(-2)).toEqual([{ status: 'Error', data }, 'end']);
    expect(transfer.cancelled).toBe(true);
  });

  it('waits while four others are on their way', () => {
    const { network } = start((service) =>
      merge(...Array.from({ length: 5 }, () => service.uploadFile(file))),
    );
    const take = () => network.match(({ url }) => url.endsWith('upload-urls'));
    const requests = take();
    expect(requests).toHaveLength(4);
    requests[0]!.flush(target);
    expect(take()).toHaveLength(0);
    network.expectOne(({ method }) => method === 'PUT').flush('');
    expect(take()).toHaveLength(1);
  });

  it('sends nothing without a place for it', () => {
    const { network, events, expectRequest } = start((service) => service.uploadFile(file));
    expectRequest('POST', 'upload-urls').flush('', { status: 500, statusText: 'Why' });
    expect(events).toEqual([{ status: 'Error' }, 'end']);
    expect(reported).toHaveBeenCalledOnce();
    network.verify();
  });

  describe('of a video', () => {
    const path = '/api/v1/files/video-conversions';

    function convert() {
      const upload = start((service) => service.uploadVideo(file));
      upload.expectRequest('POST', path).flush(target);
      upload.expectRequest('PUT', 'signature=s').flush('');
      const report = upload.expectRequest('PUT', `${path}/a`);
      expect(report.request.body).toEqual({ status: 'FILE_UPLOADED' });
      report.flush({ file_id: 'b', response_status: 'CONVERSION_RUNNING' });
      const ask = (response_status: string) => {
        vi.advanceTimersByTime(2999);
        upload.network.expectNone(`${path}/b`);
        vi.advanceTimersByTime(1);
        upload.expectRequest('GET', `${path}/b`).flush({ file_id: 'b', response_status });
      };
      return { ...upload, ask };
    }

    it.each([
      ['CONVERSION_FINISHED', 'Done'],
      ['CONVERSION_FAILED_BAD_FILE', 'Error'],
      ['CONVERSION_FAILED_INTERNAL_ERROR', 'Error'],
    ])('waits until the conversion answers %s', (answer, status) => {
      const { events, ask } = convert();
      ask('CONVERSION_RUNNING');
      ask('CONVERSION_RUNNING');
      expect(events).toHaveLength(1);
      ask(answer);
      expect(events.slice(1)).toEqual([{ status, data: { id: 'b' } }, 'end']);
    });

    it('goes on after a bad answer, and gives up after eleven', () => {
      const { network, events, ask, expectRequest } = convert();
      const fail = (status = 502) => {
        vi.advanceTimersByTime(5000);
        expectRequest('GET', `${path}/b`).error(new ProgressEvent('error'), { status });
      };
      // A gateway's page.
      fail(200);
      ask('CONVERSION_RUNNING');
      vi.advanceTimersByTime(3000);
      // One of the eleven never comes.
      expectRequest('GET', `${path}/b`);
      vi.advanceTimersByTime(30_000);
      Array.from({ length: 9 }).forEach(() => fail());
      expect(events).toHaveLength(1);
      fail();
      expect(events.slice(1)).toEqual([{ status: 'Error' }, 'end']);
      network.verify();
    });

    it('asks no more once nobody waits for it', () => {
      const { network, subscription, ask } = convert();
      ask('CONVERSION_RUNNING');
      subscription.unsubscribe();
      vi.advanceTimersByTime(10_000);
      network.verify();
    });
  });
});
