import { type PluginListenerHandle } from '@capacitor/core';
import { logged } from './logged';
import * as shell from './plugins';

type Link = { url: string };

let keptLink: Link | undefined;

/** For who listens next, as the shell itself keeps a link that came before anybody listened. */
export function keepLink(link: Link): void {
  keptLink = link;
}

export function addAppUrlOpenListener(
  handler: (link: Link) => void,
): Promise<PluginListenerHandle | undefined> {
  const link = keptLink;
  keptLink = undefined;
  if (link) {
    handler(link);
  }
  return logged('addAppUrlOpenListener', () => shell.App.addListener('appUrlOpen', handler));
}

export const openInAppBrowser = (url: string, presentationStyle: 'fullscreen' | 'popover' = 'fullscreen') =>
  shell.Browser.open({ url, presentationStyle });

/** Ends when the in-app browser has been closed. */
export async function whenInAppBrowserCloses(open: () => Promise<void>): Promise<void> {
  await shell.Browser.removeAllListeners();
  await new Promise<void>((resolve, reject) => {
    void shell.Browser.addListener('browserFinished', () => resolve());
    open().catch(reject);
  });
}

export async function canOpenDeeplink(url: string): Promise<boolean> {
  if (!shell.isPluginAvailable('AppLauncher') || /^\s*(javascript|data|vbscript):/i.test(url)) {
    return false;
  }
  return (await logged('canOpenDeeplink', () => shell.AppLauncher.canOpenUrl({ url })))?.value ?? false;
}

export async function openDeeplink(url: string): Promise<void> {
  if (shell.isPluginAvailable('AppLauncher')) {
    await logged('openDeeplink', () => shell.AppLauncher.openUrl({ url }));
  }
}
