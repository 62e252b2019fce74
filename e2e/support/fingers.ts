import { type Page } from '@playwright/test';

/** Fingers on a page, side by side at the given distances from its left edge. */
export async function fingersOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...x: number[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: x.map((each) => ({ x: each, y: 300 })) });
}
