import { chooseLanguage } from '@kavo/translations/choose-language';
import { loadTable } from '@kavo/translations/load-table';

/** Tells the user that the app could not start, and lets him try again; works without the rest of the app. */
export async function showStartError(): Promise<void> {
  // What kept the app from starting may keep the texts away too.
  const texts = await loadTable(chooseLanguage()).catch(() => undefined);
  const message = document.createElement('p');
  message.textContent = texts?.kavoWeb.global.genericError ?? 'Something went wrong, please try again';
  const button = document.createElement('button');
  button.textContent = texts?.MAINTENANCE.button ?? 'Try again';
  button.addEventListener('click', () =>
    // With the origin, for a path that begins with two slashes would name another one.
    location.replace(location.origin + location.pathname + location.search),
  );
  const page = document.createElement('div');
  page.className = 'start-error';
  page.setAttribute('role', 'alert');
  page.append(message, button);
  document.body.append(page);
}
