/**
 * Phones and tablets. An iPad reports itself as a Mac, but no Mac has a touch screen; a large Android tablet reports itself as
 * a Linux computer, but those are not worked by touch alone.
 */
export function isMobileDevice(): boolean {
  const { userAgent, maxTouchPoints } = navigator;
  return (
    /Android|Mobi/i.test(userAgent) ||
    (userAgent.includes('Macintosh') && maxTouchPoints > 1) ||
    (userAgent.includes('X11; Linux') && matchMedia('(pointer: coarse)').matches)
  );
}
