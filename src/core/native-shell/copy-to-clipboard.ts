import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { nativeShell } from './native-shell';

export async function copyToClipboard(text: string): Promise<void> {
  if (isNativeApp) {
    await (await nativeShell()).writeToClipboard(text);
  } else {
    await navigator.clipboard.writeText(text);
  }
}
