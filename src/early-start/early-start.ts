import '@kavo/platform/environment/old-browsers';
import './reflect-aria';
import { CallbackParser } from '@kavo/core/sign-in/callback-parser';
import { type EarlyStart } from '@kavo/core/sign-in/early-start';
import { endpointsOf, type KeycloakConfig, signInConfig } from '@kavo/core/sign-in/keycloak-config';
import { createLoginAddress } from '@kavo/core/sign-in/login-address';
import { redeemCode } from '@kavo/core/sign-in/redeem-code';
import { SignOutMark } from '@kavo/core/sign-in/sign-out-mark';
import { fetchCodeAnew } from '@kavo/core/start-up/missing-code';
import { coverPage, textsAtHand, writeNotice } from '@kavo/core/start-up/notice-page';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { isStorageAllowed } from '@kavo/platform/environment/storage-access';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { isPageLeaving } from '@kavo/platform/page/page-leaving';

/** The code that a page needs before its first screen, by language and by first part of the path. */
declare const FILES_OF_LANGUAGE: Partial<Record<string, string[]>>;
declare const FILES_OF_AREA: Partial<Record<string, string[]>>;

/*
 * Part of the start page itself, so that it runs while the app's code is still on its way. Whoever has to go to the
 * login goes at once, and whoever comes from there need not wait for the app to have the answer redeemed.
 */
function startEarly(): EarlyStart {
  document.documentElement.classList.toggle('dark-theme', environmentCookies.cookieDarkModeEnabled);
  const isAtLogin = location.href.startsWith(`${endpoints.auth}/`);
  if (isAtLogin || !isStorageAllowed() || isNativeApp || !environmentCookies.cookieTenant) {
    return {};
  }
  const config = signInConfig();
  const answer = CallbackParser.takeAnswer(config.redirectUri);
  if (!answer) {
    if (!environmentCookies.skipLandingPage || !navigator.onLine) {
      return {};
    }
    location.replace(createLoginAddress(endpointsOf(config).authorizeUrl, config));
    return { isLeaving: true };
  }
  const login = answer.valid && answer.code && redeem(answer.code, config);
  preload(FILES_OF_LANGUAGE[navigator.language.slice(0, 2)] ?? FILES_OF_LANGUAGE['en']);
  preload(FILES_OF_AREA[location.pathname.split('/')[1] ?? '']);
  return { answer, ...login };
}

/** One after the other: read any later, the mark may be that of a sign-out which these tokens have not survived. */
function redeem(code: string, config: KeycloakConfig): Pick<EarlyStart, 'signOutMark' | 'tokens'> {
  const signOutMark = SignOutMark.read();
  return {
    signOutMark,
    tokens: signOutMark.then(() => redeemCode(endpointsOf(config).tokenUrl, config, code)),
  };
}

function preload(files: string[] = []): void {
  for (const file of files) {
    const link = document.createElement('link');
    link.rel = 'modulepreload';
    link.href = `/${file}`;
    document.head.append(link);
  }
}

const APP_FILES = 'script[src^=app-], script[type=module], link[rel=stylesheet]';

/** The app's code or its looks are gone, as while a new release arrives: nothing of the app is there to say so. */
async function onFileMissing({ target }: Event): Promise<void> {
  // A page that leaves cuts off what it was still loading.
  const isLeaving = () => started.isLeaving || isPageLeaving();
  if (!(target instanceof Element && target.matches(APP_FILES)) || isLeaving()) {
    return;
  }
  if (!(await fetchCodeAnew(target.outerHTML)) && !isLeaving()) {
    writeNotice(coverPage(), textsAtHand.message, { label: textsAtHand.button, go: () => location.reload() });
  }
}

// Such errors don't bubble.
addEventListener('error', (event) => void onFileMissing(event), { capture: true });
// Some servers send a page in place of the code, which loads, but makes nothing.
document.addEventListener(
  'load',
  (event) => {
    if ((event.target as Element).matches('script[src^=app-]') && !('kavo' in window)) {
      void onFileMissing(event);
    }
  },
  { capture: true },
);
const started = startEarly();
// Whoever takes it over hears of a failure.
started.tokens?.catch(() => undefined);
Object.assign(window, { earlyStart: started });
