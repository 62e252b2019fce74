// How long a returning user waits for the first screen, beside a bare page that makes the same requests. Takes the last
// build: npm run speed
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Browser, type Page } from '@playwright/test';
import { startTenantServer } from '../../tenant-server/tenant-server';

const RUNS = 9;
const DELAY = 40;
const TIMES_SLOWER = 4;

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

const FIRST_SCREEN = 'first screen at ';

/** Runs in the page, as text. It tells by the console, since asking the page for it would take the page's time. */
const noteFirstScreen = `(function look() {
  const isThere = document.querySelector('h1')?.textContent && !document.querySelector('form');
  requestAnimationFrame(isThere ? () => console.log('${FIRST_SCREEN}' + Date.now()) : look);
})()`;

async function firstScreen(page: Page): Promise<number> {
  const message = await page.waitForEvent('console', (each) => each.text().startsWith(FIRST_SCREEN));
  return Number(message.text().slice(FIRST_SCREEN.length));
}

/** In milliseconds, over all pages in between, until a heading is painted. */
async function measure(browser: Browser, address: string): Promise<number> {
  const context = await browser.newContext({ locale: 'en-US' });
  await context.addInitScript(noteFirstScreen);
  const first = await context.newPage();
  await first.goto(address);
  await first.getByLabel('Username').fill('ada');
  await first.getByLabel('Password').fill('demo');
  await Promise.all([firstScreen(first), first.getByRole('button').click()]);
  // The background worker stores the app's files.
  await first.waitForTimeout(2000);

  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await context.newPage();
    await slowDown(page);
    const isThere = firstScreen(page);
    const start = Date.now();
    await page.goto(address, { waitUntil: 'commit' });
    times.push((await isThere) - start);
    await page.close();
  }
  await context.close();
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)] ?? 0;
}

const site = mkdtempSync(join(tmpdir(), 'speed-'));
cpSync('dist/client/browser', site, { recursive: true });
cpSync('scripts/speed/bare.html', join(site, 'bare.html'));
const server = await startTenantServer({ clientFolder: site });
const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium' });
try {
  const bare = await measure(browser, `${server.url}/bare.html`);
  const app = await measure(browser, server.url);
  console.log(`The first screen stands after ${app} ms, the bare page after ${bare} ms.`);
  console.log(`That is ${(app / bare).toFixed(2)} times as long; 1.5 is wanted.`);
} finally {
  await browser.close();
  await server.close();
  rmSync(site, { recursive: true });
}
