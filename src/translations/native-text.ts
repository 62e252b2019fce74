import { loadTable } from './load-table';

/**
 * A text for a dialog of the phone's shell. Such dialogs speak the language of the device, whatever the screens
 * show. A text that the language lacks shows its key.
 */
export async function nativeText(key: string, deviceLanguage: string): Promise<string> {
  const table = await loadTable(deviceLanguage.slice(0, 2).toLowerCase()).catch(() => undefined);
  const texts: Record<string, string> = table?.iOS ?? {};
  return texts[key] ?? key;
}
