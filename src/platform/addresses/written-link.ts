/** What such a link holds would run in the page that opens it, or lies on a drive, where browsers open nothing for a page. */
const PROHIBITED = /^(?:(?:javascript|vbscript|data|file):|\\\\|[a-z]:[\\/])/i;
/** "intranet:8080/wiki" begins with a host and its port, not with a scheme; numbers to call look the same. */
const SCHEME = /^(?:(?:tel|sms):|(?![^/:]+:\d{1,5}(?:[/?#]|$))[a-z][a-z\d+.-]*:)/i;

/** Whether a link that somebody wrote must not be opened. Browsers read over blanks and line ends in the scheme. */
export function isProhibitedLink(link: string): boolean {
  return PROHIBITED.test(link.replace(/[\s\p{Cc}]/gu, ''));
}

/** The whole address that is meant: without a scheme on the web, or on this server if it begins with a slash. */
export function completeLink(link: string): string {
  const address = link.trim();
  if (SCHEME.test(address)) {
    return address;
  }
  return address.startsWith('/') ? new URL(address, location.origin).href : `https://${address}`;
}
