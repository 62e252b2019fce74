import { isAndroidNative, isIosNative } from '@kavo/platform/device/platform-flags';
import { logged } from './logged';
import { FCM_TOKEN_KEY, readFromStorage } from './native-storage';
import * as shell from './plugins';

export async function getFcmToken(): Promise<string | null> {
  if (isIosNative) {
    return (await logged('getFcmToken', () => shell.PushToken.getToken()))?.token ?? null;
  }
  if (isAndroidNative) {
    const token = await readFromStorage(FCM_TOKEN_KEY);
    if (!token) {
      console.error('[getFcmToken] failed to retrieve fcmToken from Android Shared Preferences!');
    }
    return token;
  }
  throw new Error('The push token can only be called from the iOS and Android apps');
}

export const addPushNotificationListener = <Name extends keyof shell.PushEvents>(
  eventName: Name,
  listener: (event: shell.PushEvents[Name]) => void,
) => shell.PushNotifications.addListener(eventName, listener);
export const requestPushPermissions = () => shell.PushNotifications.requestPermissions();
export const registerPushNotifications = () => shell.PushNotifications.register();
export const removeAllDeliveredNotifications = () =>
  shell.PushNotifications.removeAllDeliveredNotifications();
