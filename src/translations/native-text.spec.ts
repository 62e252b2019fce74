/*
 * Checks that case and region of the device's language do not matter, and what unknown languages
 * and keys give.
 */
import { nativeText } from './native-text';

describe('nativeText', () => {
  it.each([
    ['offlineTitle', 'DE_at', 'Keine Verbindung'],
    ['offlineTitle', 'xx', 'No connection'],
    ['unknownTitle', 'de', 'unknownTitle'],
  ])('gives for "%s" on a device set to %s "%s"', async (key, deviceLanguage, text) => {
    expect(await nativeText(key, deviceLanguage)).toBe(text);
  });
});
