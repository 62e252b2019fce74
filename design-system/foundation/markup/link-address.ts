/** The address for a link, or nothing when there is none or when following it would run a script. */
export function linkAddress(href: string | undefined): string | undefined {
  // The browser's own reading, which sees through blanks, line breaks and upper case.
  const { protocol } = Object.assign(document.createElement('a'), { href: href ?? '' });
  return protocol === 'javascript:' ? undefined : href || undefined;
}
