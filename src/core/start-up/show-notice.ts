import { chooseLanguage } from '@kavo/translations/choose-language';
import { loadTable } from '@kavo/translations/load-table';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { type en } from '@kavo/translations/tables/en';
import { nativeShell } from '../native-shell/native-shell';
import { coverPage, textsAtHand, writeNotice } from './notice-page';

type NoticeText = keyof (typeof en)['SIGN_IN'] | 'unavailable';

interface Notice {
  /** Without one it says that something went wrong. */
  text?: NoticeText;
  /** Without a way on, the notice stands until the page leaves. */
  tryAgain?: () => void;
}

/** Covers the page with a sentence and, where there is one, a way on. Works without the rest of the app. */
export async function showNotice({ text, tryAgain }: Notice): Promise<void> {
  const page = coverPage();
  if (isNativeApp) {
    void nativeShell().then(({ hideSplashScreen }) => hideSplashScreen());
  }

  // What kept the app from starting may keep the texts away too.
  const texts = await loadTable(chooseLanguage()).catch(() => undefined);
  const sentences = texts && { ...texts.SIGN_IN, unavailable: texts.MAINTENANCE.title };
  const message = (text && sentences?.[text]) ?? texts?.kavoWeb.global.genericError ?? textsAtHand.message;
  const label = texts?.MAINTENANCE.button ?? textsAtHand.button;
  writeNotice(page, message, tryAgain && { label, go: tryAgain });
}
