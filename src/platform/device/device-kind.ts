/** Phones and tablets. An iPad reports itself as a Mac, but no Mac has a touch screen. */
export function isMobileDevice(): boolean {
  const { userAgent, maxTouchPoints } = navigator;
  return /Android|Mobi/i.test(userAgent) || (userAgent.includes('Macintosh') && maxTouchPoints > 1);
}
