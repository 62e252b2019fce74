/*
 * Runs the spec files in headless Chromium through Playwright, with one window size, time zone and
 * motion setting for them all. The browsers are dealt with while the configuration loads, and the
 * path found for them goes straight into the launch options.
 */
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findBrowsers, installBrowsers } from '../scripts/install.mjs';
import { servedFiles } from './kit-page/served-files';

// Stands before the configuration object because findBrowsers is called while that object is being
// built.
installBrowsers();

export default defineConfig({
  plugins: [servedFiles],
  publicDir: 'kit-page/public',
  optimizeDeps: {
    include: ['axe-core', 'pdfjs-dist/legacy/build/pdf.mjs', 'pdfjs-dist/legacy/web/pdf_viewer.mjs'],
  },
  test: {
    include: ['**/*.spec.ts'],
    setupFiles: 'testing/load-kit.ts',
    restoreMocks: true,
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
    browser: {
      enabled: true,
      headless: true,
      screenshotFailures: false,
      provider: playwright({
        // Room for the photos of the kit page.
        contextOptions: {
          viewport: { width: 1300, height: 8000 },
          reducedMotion: 'reduce',
          // Where a day that begins in UTC is still the day before.
          timezoneId: 'America/Los_Angeles',
        },
        launchOptions: { executablePath: findBrowsers().light },
      }),
      instances: [{ browser: 'chromium' }],
    },
  },
});
