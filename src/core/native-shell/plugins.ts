import { Capacitor, registerPlugin, type PluginListenerHandle } from '@capacitor/core';

/* What the phone's shell lends the page. Loaded inside the shell only. */

type Listen<Events extends object> = <Name extends keyof Events>(
  eventName: Name,
  listener: (event: Events[Name]) => void,
) => Promise<PluginListenerHandle>;

export interface AppRestoredResult {
  pluginId: string;
  methodName: string;
  success: boolean;
  data?: unknown;
}

export interface PushEvents {
  registration: { value: string };
  registrationError: { error: string };
  pushNotificationReceived: { data?: Record<string, string> };
  pushNotificationActionPerformed: { notification: { data?: Record<string, string> } };
}

export interface KeyboardEvents {
  keyboardWillShow: { keyboardHeight: number };
  keyboardDidShow: { keyboardHeight: number };
  keyboardWillHide: object;
  keyboardDidHide: object;
}

interface Alert {
  title: string;
  message: string;
  buttonTitle?: string;
}

export const isPluginAvailable = (name: string): boolean => Capacitor.isPluginAvailable(name);

export const Preferences = registerPlugin<{
  get(options: { key: string }): Promise<{ value: string | null }>;
  set(options: { key: string; value: string }): Promise<void>;
  remove(options: { key: string }): Promise<void>;
  migrate(): Promise<unknown>;
}>('Preferences');

export interface SharedStorage {
  set(options: { key: string; value: unknown }): Promise<void>;
  setDictionary(options: { key: string; value: object }): Promise<void>;
  remove(options: { key: string }): Promise<void>;
  clear(): Promise<void>;
}

let sharedStorage: SharedStorage | undefined;

/** To be asked for once the shell has it: a plug-in that is looked up too early stays missing. */
export const getSharedStorage = (): SharedStorage =>
  (sharedStorage ??= registerPlugin<SharedStorage>('KavoSharedStorage'));

export const IconSwitcher = registerPlugin<{ switchIcon(options: { theme: string }): Promise<void> }>(
  'KavoIconSwitcher',
);

export const ManagedConfiguration = registerPlugin<{
  get(options: { key: string }): Promise<{ value?: string | null }>;
}>('KavoManagedConfiguration');

export const Clipboard = registerPlugin<{
  read(): Promise<{ value: string }>;
  write(options: { string: string }): Promise<void>;
}>('Clipboard');

export const Dialog = registerPlugin<{
  alert(options: Alert): Promise<void>;
  confirm(options: object): Promise<{ value: boolean }>;
  prompt(options: object): Promise<{ value: string; cancelled: boolean }>;
}>('Dialog');

/** The dialogs of shells that have neither of the newer plug-ins. */
export const Modals = registerPlugin<{ alert(options: Alert): Promise<void> }>('Modals');

export const ActionSheet = registerPlugin<{
  showActions(options: {
    title: string;
    message: string;
    options: { title: string }[];
  }): Promise<{ index: number }>;
}>('ActionSheet');

export const App = registerPlugin<{
  getInfo(): Promise<{ version: string }>;
  exitApp(): Promise<void>;
  addListener: Listen<{
    appStateChange: { isActive: boolean };
    backButton: { canGoBack: boolean };
    appUrlOpen: { url: string };
    appRestoredResult: AppRestoredResult;
  }>;
}>('App');

export const SplashScreen = registerPlugin<{ hide(): Promise<void> }>('SplashScreen');

export const StatusBar = registerPlugin<{ setStyle(options: { style: string }): Promise<void> }>('StatusBar');

export const Browser = registerPlugin<{
  open(options: { url: string; presentationStyle: string }): Promise<void>;
  addListener: Listen<{ browserFinished: object }>;
  removeAllListeners(): Promise<void>;
}>('Browser');

export const AppLauncher = registerPlugin<{
  canOpenUrl(options: { url: string }): Promise<{ value: boolean }>;
  openUrl(options: { url: string }): Promise<unknown>;
}>('AppLauncher');

export const Device = registerPlugin<{ getLanguageCode(): Promise<{ value: string }> }>('Device');

export const PushNotifications = registerPlugin<{
  requestPermissions(): Promise<{ receive: string }>;
  register(): Promise<void>;
  removeAllDeliveredNotifications(): Promise<void>;
  addListener: Listen<PushEvents>;
}>('PushNotifications');

export const PushToken = registerPlugin<{ getToken(): Promise<{ token: string }> }>('FCM');

export const Keyboard = registerPlugin<{
  setResizeMode(options: { mode: string }): Promise<void>;
  setAccessoryBarVisible(options: { isVisible: boolean }): Promise<void>;
  addListener: Listen<KeyboardEvents>;
}>('Keyboard');

export const ShareSheet = registerPlugin<{
  shareFile(options: { filename: string; base64Data: string; contentType: string }): Promise<void>;
}>('FileSharer');

export interface PickedImage {
  path?: string;
  format?: string;
}

export interface Photo {
  dataUrl?: string;
  format: string;
}

type CameraPermissions = { camera: string; photos: string };

export const Camera = registerPlugin<{
  checkPermissions(): Promise<CameraPermissions>;
  requestPermissions(): Promise<CameraPermissions>;
  getPhoto(options: object): Promise<Photo>;
  pickImages(options: { quality: number }): Promise<{ photos: PickedImage[] }>;
}>('Camera');

export const Filesystem = registerPlugin<{
  readFile(options: { path: string }): Promise<{ data: string }>;
  writeFile(options: { path: string; data: string; directory: string }): Promise<unknown>;
}>('Filesystem');
