/*
 * Stands in for the native side of Capacitor, so that the app behaves in a desktop browser as if
 * it ran on a phone. `enterShell` installs `fakeShell` before the page's own code and returns
 * handles that read the recorded calls and trigger events. Inside the page, promise and callback
 * calls both pass through `answer`, which records them and picks the result. Session storage
 * carries preferences, calls and undelivered events from one load to the next. `enterShell` has to
 * be called before the page is opened.
 */
import { expect, type Page } from '@playwright/test';

type Answers = Record<string, unknown>;

export interface ShellCall {
  plugin: string;
  method: string;
  options: Record<string, unknown>;
}

/**
 * Puts the page into a phone's shell that remembers what it was asked for. `answers` says what calls give back, by
 * "Plugin.method", or the `error` with which they fail; a plugin that is null there is missing. Preferences and calls are kept
 * over page loads. A link may have started the app.
 */
export async function enterShell(
  page: Page,
  platform: 'ios' | 'android',
  answers: Answers = {},
  startedBy?: string,
) {
  // Playwright sends the function as source text and its argument as data, so `fakeShell` must not
  // refer to anything outside itself but types.
  await page.addInitScript(fakeShell, {
    platform,
    unheard: startedBy ? { 'App.appUrlOpen': { url: startedBy } } : {},
    preferences: {} as Record<string, string>,
    answers: {
      'App.getInfo': { version: '2.0.0' },
      'Device.getLanguageCode': { value: 'en' },
      'Clipboard.read': { value: '' },
      'KavoManagedConfiguration.get': {},
      'PushNotifications.requestPermissions': { receive: 'denied' },
      ...answers,
    },
  });
  return {
    calls: () => page.evaluate<ShellCall[]>('shellCalls'),
    /** Something happens in the shell. */
    emit: (plugin: string, event: string, data: unknown) =>
      page.evaluate(`shellEmit(${JSON.stringify(`${plugin}.${event}`)}, ${JSON.stringify(data)})`),
  };
}

/** On Android the user signs in in another browser, and the code comes back by a link that opens the app. */
export async function signInByInAppBrowser(page: Page, shell: Awaited<ReturnType<typeof enterShell>>) {
  // Yields undefined until the app has opened the browser, which lets the poll below try again.
  const opened = async () =>
    (await shell.calls()).find(({ plugin, method }) => plugin === 'Browser' && method === 'open')?.options;
  await expect.poll(opened).toMatchObject({ presentationStyle: 'popover' });
  // Submits the login form directly. Without following redirects, the `location` header with the
  // link back to the app stays readable.
  const answer = await page.request.post(String((await opened())!['url']), {
    form: { username: 'ada', password: 'demo' },
    maxRedirects: 0,
  });
  await shell.emit('App', 'appUrlOpen', { url: answer.headers()['location'] });
  await shell.emit('Browser', 'browserFinished', {});
  await expect(page.getByRole('main')).toBeVisible();
}

/** Runs in the page, before its own code. */
function fakeShell({
  platform,
  unheard,
  preferences,
  answers,
}: {
  platform: string;
  /** The latest event of each kind that nobody has listened to. */
  unheard: Record<string, unknown>;
  preferences: Record<string, string>;
  answers: Answers;
}) {
  const plugins: Record<string, string[]> = {
    Preferences: ['get', 'set', 'remove', 'migrate'],
    KavoSharedStorage: ['set', 'setDictionary', 'remove', 'clear'],
    KavoIconSwitcher: ['switchIcon'],
    KavoManagedConfiguration: ['get'],
    Clipboard: ['read', 'write'],
    Dialog: ['alert', 'confirm', 'prompt'],
    ActionSheet: ['showActions'],
    App: ['getInfo', 'exitApp', 'addListener', 'removeListener'],
    SplashScreen: ['hide'],
    StatusBar: ['setStyle'],
    Browser: ['open', 'addListener', 'removeAllListeners'],
    AppLauncher: ['canOpenUrl', 'openUrl'],
    Device: ['getLanguageCode'],
    PushNotifications: ['requestPermissions', 'register', 'removeAllDeliveredNotifications', 'addListener'],
    FCM: ['getToken'],
    Keyboard: ['setResizeMode', 'setAccessoryBarVisible', 'addListener'],
    Camera: ['checkPermissions', 'requestPermissions', 'getPhoto', 'pickImages'],
    Filesystem: ['readFile', 'writeFile'],
    FileSharer: ['shareFile'],
  };
  const kept = (name: string) => JSON.parse(sessionStorage.getItem(name) ?? 'null');
  const calls: { plugin: string; method: string; options: Record<string, unknown> }[] =
    kept('shell calls') ?? [];
  const listeners: Record<string, Map<string, (event: unknown) => void>> = {};
  // Updates variable and storage together, so that a reload neither loses nor repeats an event.
  const keepUnheard = (events: Record<string, unknown>) => {
    unheard = events;
    sessionStorage.setItem('shell events', JSON.stringify(events));
  };
  // This script runs at every load with the same argument. Stored events win, even an empty
  // record, or else the starting link would be delivered again after each reload.
  unheard = kept('shell events') ?? unheard;
  // The shell outlives the page's loads.
  Object.assign(preferences, kept('shell preferences'));
  // Happens before `Capacitor` is set up below, so a missing plugin appears neither in
  // `isPluginAvailable` nor in the headers.
  Object.keys(plugins)
    .filter((name) => answers[name] === null)
    .forEach((name) => delete plugins[name]);

  const answer = (plugin: string, method: string, options: Record<string, unknown> = {}) => {
    calls.push({ plugin, method, options });
    sessionStorage.setItem('shell calls', JSON.stringify(calls));
    const key = String(options['key']);
    if (plugin === 'Preferences') {
      if (method === 'set') {
        preferences[key] = String(options['value']);
      } else if (method === 'remove') {
        delete preferences[key];
      }
      sessionStorage.setItem('shell preferences', JSON.stringify(preferences));
      // Preferences return here and ignore `answers`. An unknown key gives `null`.
      return { value: preferences[key] ?? null };
    }
    if (method === 'removeListener') {
      listeners[plugin + '.' + String(options['eventName'])]?.delete(String(options['callbackId']));
    }
    // Calls without a prepared answer succeed with an empty object.
    return (answers[plugin + '.' + method] ?? {}) as object;
  };

  Object.assign(window, {
    shellCalls: calls,
    shellEmit: (event: string, data: unknown) => {
      if (listeners[event]?.size) {
        listeners[event].forEach((listener) => listener(data));
      } else {
        // Keeps one event of a kind: a second one before anybody listens replaces the first.
        keepUnheard({ ...unheard, [event]: data });
      }
    },
    CapacitorCustomPlatform: { name: platform, plugins: {} },
    Capacitor: {
      isNativePlatform: () => true,
      getPlatform: () => platform,
      isPluginAvailable: (name: string) => name in plugins,
      PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
        name,
        methods: methods.map((method) => ({
          name: method,
          rtype: method === 'addListener' ? 'callback' : 'promise',
        })),
      })),
      nativePromise: (plugin: string, method: string, options?: Record<string, unknown>) => {
        const given = answer(plugin, method, options);
        // An answer `{ error: 'denied' }` rejects with the message "denied"; anything else
        // resolves as it is.
        return 'error' in given ? Promise.reject(new Error(String(given.error))) : Promise.resolve(given);
      },
      nativeCallback: (
        plugin: string,
        method: string,
        options: { eventName?: string },
        listener: (event: unknown) => void,
      ) => {
        answer(plugin, method, { eventName: options.eventName });
        const event = plugin + '.' + options.eventName;
        // `answer` has just added this call to the list, which never shrinks, so the length is a
        // new id each time. `removeListener` finds the listener by it.
        const id = String(calls.length);
        (listeners[event] ??= new Map()).set(id, listener);
        // Hands a waiting event to the first listener that arrives. It is taken out of the store
        // before the listener runs, so it is not delivered twice.
        const { [event]: data, ...others } = unheard;
        if (data) {
          keepUnheard(others);
          listener(data);
        }
        return id;
      },
    },
  });
}
