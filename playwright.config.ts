import { defineConfig } from '@playwright/test';
import { findBrowsers } from './scripts/install.mjs';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  workers: '75%',
  reporter: 'list',
  // Generous, for a machine that does other things as well; what passes does not wait for it.
  timeout: 180_000,
  expect: { timeout: 40_000 },
  use: {
    launchOptions: { executablePath: findBrowsers().light },
    locale: 'en-US',
    // Only the background worker's own tests want one between the page and its server.
    serviceWorkers: 'block',
    // Pictures and copies of the page would take a third of the processor. `--trace on` makes them for a single test.
    trace: { mode: 'retain-on-failure', screenshots: false, snapshots: false },
  },
});
