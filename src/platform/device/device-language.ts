/** The language alone, without its region. */
export function getDeviceLanguage(): string {
  return navigator.language.slice(0, 2);
}
