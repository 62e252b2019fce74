import { TestBed } from '@angular/core/testing';
import { CAMERA_RESTORE_PATH_KEY, ContentAction, type RestoreData } from './content-action';
import { AppFacade } from '@kavo/store/app-state/app.facade';

/** What an Android shell puts on the page, with the answers of its plug-ins by "Plugin.method". */
function fakeAndroid(answers: Record<string, unknown>) {
  const listeners: Record<string, (event: unknown) => void> = {};
  const methods = {
    App: ['addListener', 'removeListener'],
    Camera: ['checkPermissions', 'requestPermissions', 'getPhoto', 'pickImages'],
    Device: ['getLanguageCode'],
    Dialog: ['alert'],
    Filesystem: ['readFile'],
  };
  const ask = vi.fn(async (plugin: string, method: string, _options?: unknown) => {
    const answer = answers[`${plugin}.${method}`];
    if (answer instanceof Error) {
      throw answer;
    }
    return answer ?? {};
  });
  const shell = {
    isNativePlatform: () => true,
    getPlatform: () => 'android',
    isPluginAvailable: (name: string) => name in methods,
    PluginHeaders: Object.entries(methods).map(([name, all]) => ({
      name,
      methods: all.map((method) => ({
        name: method,
        rtype: method === 'addListener' ? 'callback' : 'promise',
      })),
    })),
    nativePromise: ask,
    nativeCallback: (
      _plugin: string,
      _method: string,
      { eventName }: { eventName: string },
      listener: (event: unknown) => void,
    ) => {
      listeners[eventName] = listener;
      return 'callback';
    },
  };
  // For good: the code takes the shell that it finds while it loads.
  Object.assign(window, {
    Capacitor: shell,
    CapacitorCustomPlatform: { name: 'android', plugins: {} },
  });
  const alerts = () => ask.mock.calls.filter(([plugin]) => plugin === 'Dialog').map(([, , texts]) => texts);
  return { alerts, listeners };
}

describe('the camera of an Android phone', () => {
  const answers: Record<string, unknown> = {};
  const spinner = { showSpinner: vi.fn(), hideSpinner: vi.fn() };
  const edited: RestoreData = { photos: [], action: ContentAction.EditTask, contentId: 't1' };
  let shell: ReturnType<typeof fakeAndroid>;

  const startCamera = async () => {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [{ provide: AppFacade, useValue: spinner }] });
    const { NativeCameraService } = await import('./native-camera.service');
    return TestBed.inject(NativeCameraService);
  };

  beforeAll(() => {
    shell = fakeAndroid(answers);
  });

  beforeEach(() => {
    localStorage.clear();
    Object.keys(answers).forEach((name) => delete answers[name]);
    answers['Camera.checkPermissions'] = { camera: 'granted', photos: 'limited' };
  });

  it('gives the photo, and forgets what it had kept for a restart', async () => {
    answers['Camera.getPhoto'] = { dataUrl: 'data:image/jpeg;base64,YQ==', format: 'jpeg' };
    expect(await (await startCamera()).capturePhoto(edited)).toEqual(answers['Camera.getPhoto']);
    expect(localStorage).toHaveLength(0);
  });

  it('leaves out a picked image that cannot be read', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    answers['Camera.pickImages'] = { photos: [{ path: 'a', format: 'png' }, { format: 'png' }] };
    answers['Filesystem.readFile'] = { data: 'YQ==' };
    const camera = await startCamera();
    expect(await camera.pickImages()).toEqual(['data:image/png;base64,YQ==']);
    answers['Filesystem.readFile'] = new Error('gone');
    expect(await camera.pickImages()).toEqual([]);
  });

  it('is silent when the user changes his mind, and says what is missing when he may not', async () => {
    const camera = await startCamera();
    answers['Camera.getPhoto'] = new Error('User cancelled photos app');
    expect(await camera.capturePhoto()).toBeUndefined();
    expect(shell.alerts()).toEqual([]);

    answers['Camera.checkPermissions'] = { camera: 'prompt', photos: 'prompt' };
    answers['Camera.requestPermissions'] = { camera: 'denied', photos: 'denied' };
    answers['Device.getLanguageCode'] = { value: 'en' };
    expect(await camera.capturePhoto()).toBeUndefined();
    expect(shell.alerts()).toEqual([expect.objectContaining({ title: 'Camera/Photos access required' })]);
  });

  it('hands a photo that outlived the app to the editor that had asked for it', async () => {
    answers['Camera.getPhoto'] = new Error('No image picked');
    await (await startCamera()).capturePhoto(edited);
    expect(localStorage.getItem(CAMERA_RESTORE_PATH_KEY)).toBe(location.pathname);

    const restarted = await startCamera();
    const [taken, others] = [vi.fn(), vi.fn()];
    restarted.restoreData$([ContentAction.CreatePost]).subscribe(others);
    await restarted.initRestoreGetPhotoListener();
    const data = { dataUrl: 'data:image/jpeg;base64,YQ==', format: 'jpeg' };
    shell.listeners['appRestoredResult']!({
      pluginId: 'Camera',
      methodName: 'getPhoto',
      success: true,
      data,
    });
    // An editor comes when its screen does.
    restarted.restoreData$([ContentAction.EditTask]).subscribe(taken);
    expect(taken).toHaveBeenCalledExactlyOnceWith({ ...edited, photos: [data.dataUrl] });
    expect(others).not.toHaveBeenCalled();

    restarted.onRestoreComplete();
    expect(spinner.hideSpinner).toHaveBeenCalled();
    expect(localStorage).toHaveLength(0);
    const next = vi.fn();
    restarted.restoreData$([ContentAction.EditTask]).subscribe(next);
    expect(next).not.toHaveBeenCalled();
  });
});
