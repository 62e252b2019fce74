import { chooseLanguage } from '@kavo/translations/choose-language';
import { loadTable } from '@kavo/translations/load-table';

/** Tells the user that the app could not start, and lets him try again; works without the rest of the app. */
export async function showStartError(): Promise<void> {
  const message = document.createElement('p');
  message.textContent = await textOf('kavoWeb.global.genericError');
  const button = document.createElement('button');
  button.textContent = await textOf('MAINTENANCE.button');
  button.addEventListener('click', () => location.replace(location.pathname + location.search));
  const page = document.createElement('div');
  page.className = 'start-error';
  page.setAttribute('role', 'alert');
  page.append(message, button);
  document.body.append(page);
}

async function textOf(key: string): Promise<string> {
  const table: unknown = await loadTable(chooseLanguage());
  const text = key
    .split('.')
    .reduce((entry, name) => (entry as Record<string, unknown> | undefined)?.[name], table);
  return typeof text === 'string' ? text : key;
}
