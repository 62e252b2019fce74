// The project's commands: `start`, `dev`, `build` and `test`. Needs nothing but Node.js; the rest is installed.
import { installBrowsers, installPackages } from './install.mjs';
import { keepRunning, step, together } from './steps.mjs';

const buildKit = () => step('Design system', 'npm run build -w design-system');

const buildIcons = () => step('Icons', 'node scripts/build-icons.mjs');

/** What is always loaded together comes in one file: fewer requests, and a tenth less to load. */
const inFewFiles = { NG_BUILD_OPTIMIZE_CHUNKS: '1' };

/**
 * Expects the kit to be built already. The steps run strictly in turn, since those after the
 * compiler work on its output.
 */
const build = async () => {
  await buildIcons();
  await step('Production build', 'npx ng build', inFewFiles);
  await step('Short names', 'node scripts/build-short-names.mjs');
  await step('Early start', 'node scripts/build-early-start.mjs');
  await step('Security policy', 'node scripts/build-security-policy.mjs');
  // Lists the app's files and hashes those without a content hash in their name, as they stand
  // now. A step that changes stored files has to come before this one, or their revisions would no
  // longer match.
  await step('Background worker', 'node scripts/build-worker.mjs');
  await step('Licences', 'node scripts/build-licenses.mjs');
};

const checkFirstLoad = () => step('Size of the first load', 'node scripts/first-load.mjs');

const buildWidgets = () =>
  step('Build with the widgets page', 'npx ng build --configuration production,widgets');

/**
 * The keys are what is typed on the command line. Some commands call each other through this
 * object.
 */
const commands = {
  async start() {
    await commands.build();
    await keepRunning('node --import tsx tenant-server/main.ts');
  },

  /** The page that shows every widget, at /widgets. */
  async widgets() {
    await buildKit();
    await buildIcons();
    await buildWidgets();
    await keepRunning('node --import tsx tenant-server/main.ts', { CLIENT_FOLDER: 'dist/widgets/browser' });
  },

  async dev() {
    // The kit and the icons are built to the end once, so that the client's watcher does not start
    // without them.
    await buildKit();
    await buildIcons();
    await Promise.race([
      keepRunning('npm run build -w design-system -- --watch'),
      keepRunning('npx ng build --configuration development --watch'),
      keepRunning('node --import tsx --watch tenant-server/main.ts'),
    ]);
  },

  async build() {
    await buildKit();
    await build();
    // The check fails as soon as a total exceeds its limit, say 244 kB against 243. Here that is
    // only logged, so `build` still succeeds and `start` goes on to serve the app.
    await checkFirstLoad().catch(() => console.log('Too large, but complete. Only `npm test` refuses it.'));
  },

  async types() {
    await together(
      step('Types of the client', 'npx ngc --noEmit -p tsconfig.spec.json'),
      step('Types of the background worker', 'npx tsc --noEmit -p src/background-worker'),
      step('Types of the design system', 'npm run types -w design-system'),
      step('Types of servers and tests', 'npx tsc --noEmit -p tsconfig.node.json'),
    );
  },

  async test() {
    installBrowsers();
    await buildKit();
    // Every step here starts at once, and a failure stops none of the others; their messages are
    // joined, as in "Lint failed, Unit tests failed". The size check waits for the build whose
    // files it reads. Any failure ends the command before the browser tests.
    await together(
      step('Formatting', 'npx prettier --check .'),
      step('Lint', 'npx eslint .'),
      step('Imports', 'node scripts/imports.mjs'),
      commands.types(),
      step('Unit tests', 'npm run unit'),
      step('Tests of the tenant server', 'npx vitest run tenant-server'),
      build().then(() => together(checkFirstLoad(), buildWidgets())),
    );
    const testKit = step('Browser tests of the design system', 'npx --workspace design-system vitest run');
    // A function, unlike `testKit`, which is already running. It is passed for both outcomes, so
    // the app is tested even when the kit's tests fail, and that failure still counts.
    const testApp = () => step('Browser tests', 'npx playwright test');
    // One after the other, or each would slow the other down.
    await together(testKit, testKit.then(testApp, testApp));
  },
};

try {
  // Comes first, since the commands run tools out of the installed packages.
  installPackages();
  await commands[process.argv[2]]();
} catch (error) {
  console.error(`\n${error.message}`);
  process.exitCode = 1;
}
