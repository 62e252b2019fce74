import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';

describe('a file on an Android phone', () => {
  const saved: object[] = [];
  let canWrite = true;

  async function download(contentDisposition: string) {
    vi.stubGlobal('CapacitorCustomPlatform', { name: 'android', plugins: {} });
    vi.stubGlobal('Capacitor', {
      isNativePlatform: () => true,
      getPlatform: () => 'android',
      PluginHeaders: [{ name: 'Filesystem', methods: [{ name: 'writeFile', rtype: 'promise' }] }],
      nativePromise: async (_plugin: string, _method: string, options: object) => {
        if (!canWrite) {
          throw new Error('The phone is full');
        }
        saved.push(options);
      },
    });
    // Only now, for the code looks for the shell while it loads.
    const { NativeFileDownloadService } = await import('./native-file-download.service');
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const done = TestBed.inject(NativeFileDownloadService).download('/media/general/1');
    TestBed.inject(HttpTestingController)
      .expectOne('/media/general/1')
      .flush(new Blob(['abc'], { type: 'text/plain' }), {
        headers: contentDisposition ? { 'content-disposition': contentDisposition } : {},
      });
    return done;
  }

  it.each([
    ['attachment; filename="Plan = 7.txt"', 'Plan = 7.txt'],
    // The bytes of "Süd", as browsers hand them over.
    ['attachment; filename="S\u00c3\u00bcd.txt"', 'Süd.txt'],
    ['attachment; filename="Plan; gate 2.txt"; size=3', 'Plan; gate 2.txt'],
    ['attachment; filename="../../Download/a.txt"', '.._.._Download_a.txt'],
  ])('that came with %s is saved as %s', async (header, path) => {
    await download(header);
    expect(saved.at(-1)).toEqual({ path, directory: 'DOCUMENTS', data: 'data:text/plain;base64,YWJj' });
  });

  it('fails without a name, but not when the phone refuses it', async () => {
    await expect(download('')).rejects.toThrow('name');
    TestBed.resetTestingModule();
    canWrite = false;
    const log = vi.spyOn(console, 'error').mockReturnValue();
    await download('attachment; filename="a.txt"');
    expect(log).toHaveBeenCalledWith('[File Download] failed', expect.any(Error));
  });
});
