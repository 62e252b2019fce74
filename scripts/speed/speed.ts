// How long a returning user waits for the first screen, beside a bare page that makes the same requests, and for the
// first post; and how smoothly 2,000 posts scroll. Takes the last build: npm run speed
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Browser, type Page } from '@playwright/test';
import { startTenantServer } from '../../tenant-server/tenant-server';

const RUNS = 9;
const DELAY = 40;
const TIMES_SLOWER = 4;

const FRAME = 17;
/** In px, and px a second. */
const SCROLLED = 60_000;
const SCROLL_SPEED = 3000;

async function slowDown(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Network.enable');
  await devTools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: DELAY,
    downloadThroughput: 5_000_000,
    uploadThroughput: 5_000_000,
  });
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: TIMES_SLOWER });
}

const SCREEN = 'h1, [role=heading]';
const POST = 'kavo-post h2';

/** Runs in the page, as text: asks the browser when it has painted the element, and tells it by the console. */
const noteFirst = (selector: string) => `
  new PerformanceObserver((list) => {
    const [{ renderTime }] = list.getEntries();
    console.log('${selector} at ' + Math.round(performance.timeOrigin + renderTime));
  }).observe({ type: 'element', buffered: true });
  new MutationObserver((_, observer) => {
    const element = document.querySelector('${selector}');
    if (element?.textContent && !document.querySelector('[type=password]')) {
      observer.disconnect();
      element.setAttribute('elementtiming', '');
    }
  }).observe(document, { childList: true, subtree: true, characterData: true });
`;

async function first(selector: string, page: Page): Promise<number> {
  const start = `${selector} at `;
  const message = await page.waitForEvent('console', (each) => each.text().startsWith(start));
  return Number(message.text().slice(start.length));
}

/** In milliseconds, over all pages in between, until the first such element is painted. */
async function measure(browser: Browser, address: string, selector = SCREEN): Promise<number> {
  const context = await browser.newContext({ locale: 'en-US' });
  await context.addInitScript(noteFirst(selector));
  const former = await context.newPage();
  await Promise.all([first(selector, former), signIn(former, address)]);
  // The background worker stores the app's files.
  await former.waitForTimeout(2000);

  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await context.newPage();
    await slowDown(page);
    const isThere = first(selector, page);
    const start = Date.now();
    await page.goto(address, { waitUntil: 'commit' });
    times.push((await isThere) - start);
    await page.close();
  }
  await context.close();
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)] ?? 0;
}

async function signIn(page: Page, address: string): Promise<void> {
  await page.goto(address);
  await page.getByLabel('Username').fill('ada');
  await page.getByLabel('Password').fill('demo');
  await page.getByRole('button').click();
}

/** Runs in the page, as text: the time from each frame to the next. */
const noteFrames = `(function note(former) {
  window.frameTimes ??= [];
  requestAnimationFrame((now) => {
    former && window.frameTimes.push(now - former);
    note(now);
  });
})()`;

/** A wheel that is turned fast and without a rest, all the way through what has to be loaded. */
async function measureScrolling(browser: Browser, address: string): Promise<number[]> {
  const page = await browser.newPage({ locale: 'en-US', viewport: { width: 1440, height: 900 } });
  await signIn(page, address);
  await page.locator(POST).first().waitFor();
  await page.waitForTimeout(2000);
  const devTools = await page.context().newCDPSession(page);
  await page.evaluate(noteFrames);
  await devTools.send('Input.synthesizeScrollGesture', {
    x: 720,
    y: 450,
    yDistance: -SCROLLED,
    speed: SCROLL_SPEED,
    gestureSourceType: 'mouse',
  });
  const frames = await page.evaluate<number[]>('window.frameTimes');
  await page.close();
  return frames;
}

const site = mkdtempSync(join(tmpdir(), 'speed-'));
cpSync('dist/client/browser', site, { recursive: true });
cpSync('scripts/speed/bare.html', join(site, 'bare.html'));
process.env['DEMO_POSTS'] = '2000';
const server = await startTenantServer({ clientFolder: site });
const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium' });
try {
  const bare = await measure(browser, `${server.url}/bare.html`);
  const app = await measure(browser, server.url);
  console.log(`The first screen stands after ${app} ms, the bare page after ${bare} ms.`);
  console.log(`That is ${(app / bare).toFixed(2)} times as long; 1.5 is wanted.`);
  console.log(`The first post stands after ${await measure(browser, server.url, POST)} ms.`);

  const frames = await measureScrolling(browser, server.url);
  const inTime = (100 * frames.filter((frame) => frame <= FRAME).length) / frames.length;
  console.log(
    `While 2,000 posts scroll, ${inTime.toFixed(1)} of 100 frames come within ${FRAME} ms; 99 are wanted. ` +
      `The slowest takes ${Math.max(...frames).toFixed(0)} ms; 50 are too many.`,
  );
} finally {
  await browser.close();
  await server.close();
  rmSync(site, { recursive: true });
}
