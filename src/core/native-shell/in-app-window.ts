/** How the shell's own browser window looks: "yes", "no", a colour or a text by the name of the setting. */
type InAppWindowOptions = Record<string, string>;

interface PageGlobals {
  cordova?: { InAppBrowser?: Pick<Window, 'open'> };
}

const defaults: InAppWindowOptions = {
  toolbarposition: 'top',
  toolbarcolor: '#FFFFFF',
  toolbartranslucent: 'no',
  hideurlbar: 'yes',
  lefttoright: 'yes',
  hardwareback: 'no',
  usewkwebview: 'yes',
};

/** A browser with a bar of its own, above the app; where the shell has none, the browser's next window. */
export function openInAppWindow(url: string, options: InAppWindowOptions): void {
  const settings = Object.entries({ ...defaults, ...options }).map((setting) => setting.join('='));
  const { cordova } = globalThis as PageGlobals;
  (cordova?.InAppBrowser ?? window).open(url, '_blank', settings.join(','));
}
