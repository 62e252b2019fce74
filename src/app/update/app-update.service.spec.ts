import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngrx/store';

const setVersion = (version: string) => (document.cookie = `kavo_server_app_version=${version}`);

it('tells of another version only once the server was asked whether the start page is new', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // The version of this page is read while the code loads.
  setVersion('1');
  const [{ AppUpdateService }, { provideAppState }, { appFeature }] = await Promise.all([
    import('./app-update.service'),
    import('@kavo/store/app-state/provide-app-state'),
    import('@kavo/store/app-state/app.reducer'),
  ]);
  const askedWithETag: boolean[] = [];
  vi.stubGlobal('fetch', async (_: string, request?: { headers: [string, string][] }) => {
    if (request) {
      askedWithETag.push(request.headers.some(([name, value]) => name === 'If-None-Match' && !!value));
      // Its answer comes after that of the start page, and servers may name versions of their own.
      await new Promise((resolve) => setTimeout(resolve, 10));
      setVersion(String(askedWithETag.length + 1));
    }
    return new Response('', { headers: { ETag: '"1"' } });
  });
  TestBed.configureTestingModule({ providers: [provideStore(), provideAppState()] });
  const isTold = TestBed.inject(Store).selectSignal(appFeature.selectAppUpdateAvailable);

  TestBed.inject(AppUpdateService).detectAppUpdate();
  await vi.advanceTimersByTimeAsync(1000);
  expect([askedWithETag, isTold()]).toEqual([[false], false]);
  await vi.advanceTimersByTimeAsync(900_000);
  expect([askedWithETag, isTold()]).toEqual([[false, true], true]);
  vi.useRealTimers();
});
