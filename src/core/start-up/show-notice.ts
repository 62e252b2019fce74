import { chooseLanguage } from '@kavo/translations/choose-language';
import { loadTable } from '@kavo/translations/load-table';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { type en } from '@kavo/translations/tables/en';
import { nativeShell } from '../native-shell/native-shell';

type NoticeText = keyof (typeof en)['SIGN_IN'];

interface Notice {
  /** Without one it says that something went wrong. */
  text?: NoticeText;
  /** Without a way on, the notice stands until the page leaves. */
  tryAgain?: () => void;
}

let shown: HTMLElement | undefined;

/** Covers the page with a sentence and, where there is one, a way on. Works without the rest of the app. */
export async function showNotice({ text, tryAgain }: Notice): Promise<void> {
  const page = document.createElement('div');
  page.className = 'notice';
  page.setAttribute('role', 'alert');
  shown?.remove();
  shown = page;
  document.body.append(page);
  if (isNativeApp) {
    void nativeShell().then(({ hideSplashScreen }) => hideSplashScreen());
  }

  // What kept the app from starting may keep the texts away too.
  const texts = await loadTable(chooseLanguage()).catch(() => undefined);
  const message = document.createElement('p');
  message.textContent =
    (text && texts?.SIGN_IN[text]) ??
    texts?.kavoWeb.global.genericError ??
    'Something went wrong, please try again';
  page.append(message);
  if (tryAgain) {
    const button = document.createElement('button');
    button.className = 'btn primary large';
    button.textContent = texts?.MAINTENANCE.button ?? 'Try again';
    button.addEventListener('click', tryAgain);
    page.append(button);
    button.focus();
  }
}
