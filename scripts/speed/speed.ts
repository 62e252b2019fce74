// How long a returning user waits for the first screen, beside a bare page that makes the same requests, and for the
// first post; and how smoothly 2,000 posts scroll. Takes the last build: npm run speed
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Browser, type Page } from '@playwright/test';
import { startTenantServer } from '../../tenant-server/tenant-server';
import { findBrowsers } from '../install.mjs';
import { POST, returningUser, SCREEN, visit } from './visits';

const RUNS = 9;
/** How many times as long as the bare page they may take. */
const SCREEN_WANTED = 1.2;
const POST_WANTED = 1.6;

const FRAME = 17;
/** In px, and px a second. */
const SCROLLED = 60_000;
const SCROLL_SPEED = 3000;

const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN;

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
const browser = await chromium.launch({ executablePath: findBrowsers().chromium });
try {
  const bare = { address: `${server.url}/bare.html`, selectors: [SCREEN], times: [] as number[][] };
  const app = { address: server.url, selectors: [SCREEN, POST], times: [] as number[][] };
  const visits = [];
  for (const page of [bare, app]) {
    visits.push({ ...page, user: await returningUser(browser, page.address) });
  }
  // In turns, so that whatever else the machine does meets both.
  for (let run = 0; run < RUNS; run++) {
    for (const { user, address, selectors, times } of visits) {
      times.push(await visit(browser, user, address, selectors));
    }
  }
  const [limit, screen, post] = [
    median(bare.times.map(([time = NaN]) => time)),
    median(app.times.map(([time = NaN]) => time)),
    median(app.times.map(([, time = NaN]) => time)),
  ];
  const compare = (time: number) => `${time.toFixed(0)} ms, ${(time / limit).toFixed(2)} times as long`;
  console.log(`The bare page stands after ${limit.toFixed(0)} ms.`);
  console.log(`The first screen stands after ${compare(screen)}; ${SCREEN_WANTED} is wanted.`);
  console.log(`The first post stands after ${compare(post)}; ${POST_WANTED} is wanted.`);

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
