import { nativeText } from '@kavo/translations/native-text';
import { type en } from '@kavo/translations/tables/en';
import { Device } from './plugins';

export type NativeText = keyof (typeof en)['iOS'];

let language: Promise<string> | undefined;

/** In the language of the device, whatever the screens show; it holds as long as the page. */
export async function translateNativeText(key: NativeText): Promise<string> {
  language ??= Device.getLanguageCode().then(
    ({ value }) => value,
    () => 'en',
  );
  return nativeText(key, await language);
}
