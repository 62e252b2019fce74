import { readFileSync } from 'node:fs';

/** Whatever is not built by the app's own compiler is written for these, too: "chrome 109" as esbuild names it. */
export const oldestBrowsers = JSON.parse(readFileSync('package.json', 'utf8')).browserslist.map((browser) =>
  browser.replace(' ', ''),
);
