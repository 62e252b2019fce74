import { type Browser } from '@playwright/test';
import { UnwatchedPage } from './unwatched-page';

/** A slow phone on a slow network; in milliseconds, bytes a second, and times as slow as this machine. */
const DELAY = 40;
const BANDWIDTH = 5_000_000;
const TIMES_SLOWER = 4;

export const SCREEN = 'h1, [role=heading]';
export const POST = 'kavo-post h2';

/** Runs in the page, as text: asks the browser when it has painted the first of each. */
const noteFirst = (selectors: readonly string[]) => `
  if (location.protocol !== 'about:') {
    const painted = {};
    const awaited = new Set(${JSON.stringify(selectors)});
    new PerformanceObserver((list) => {
      for (const { identifier, renderTime } of list.getEntries()) {
        painted[identifier] = performance.timeOrigin + renderTime;
      }
      window.paintTimes = Object.keys(painted).length === ${selectors.length} && painted;
    }).observe({ type: 'element', buffered: true });
    new MutationObserver(() => {
      for (const selector of awaited) {
        const element = document.querySelector(selector);
        if (element?.textContent && !document.querySelector('[type=password]')) {
          awaited.delete(selector);
          element.setAttribute('elementtiming', selector);
        }
      }
    }).observe(document, { childList: true, subtree: true, characterData: true });
  }
`;

const signInForm = `
  document.querySelector('[name=username]').value = 'ada';
  document.querySelector('[name=password]').value = 'demo';
  document.forms[0].submit();
`;

/** Somebody who has been here before, and whose browser has stored the app's files. */
export async function returningUser(browser: Browser, address: string): Promise<string> {
  const devTools = await browser.newBrowserCDPSession();
  const { browserContextId } = await devTools.send('Target.createBrowserContext');
  const page = await UnwatchedPage.open(browser, browserContextId);
  await page.send('Page.navigate', { url: address });
  await page.waitFor(`!!document.querySelector('[type=password]')`);
  await page.send('Runtime.evaluate', { expression: signInForm });
  await page.waitFor(`!!document.querySelector('${SCREEN}') && !document.querySelector('[type=password]')`);
  await new Promise((done) => setTimeout(done, 3000));
  await page.close();
  return browserContextId;
}

/** In milliseconds, over all pages in between, until the first element of each kind is painted. */
export async function visit(
  browser: Browser,
  user: string,
  address: string,
  selectors: readonly string[],
): Promise<number[]> {
  const page = await UnwatchedPage.open(browser, user);
  await page.send('Network.enable');
  await page.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: DELAY,
    downloadThroughput: BANDWIDTH,
    uploadThroughput: BANDWIDTH,
  });
  await page.send('Emulation.setCPUThrottlingRate', { rate: TIMES_SLOWER });
  await page.send('Page.enable');
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source: noteFirst(selectors) });
  const start = Date.now();
  await page.send('Page.navigate', { url: address });
  const times = await page.waitFor<Record<string, number>>('window.paintTimes');
  await page.close();
  return selectors.map((selector) => (times[selector] ?? NaN) - start);
}
