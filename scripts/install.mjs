// Installs what is missing: the packages that the lock file names, and browsers for the tests.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

export function installPackages() {
  if (!arePackagesInstalled()) {
    run('npm', ['ci', '--no-audit', '--no-fund']);
  }
}

/**
 * The paths of Chromium and of a light one, which has no windows and no notifications and draws with half the work. Where
 * there is none, the whole one serves.
 */
export function findBrowsers() {
  const chromium = find('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable');
  return { chromium, light: find('chromium-headless-shell') ?? chromium };
}

export function installBrowsers() {
  const { chromium, light } = findBrowsers();
  if (light === chromium && process.getuid?.() === 0 && find('apt-get')) {
    console.log('No browsers for the tests on PATH: installing them.');
    run('apt-get', ['update']);
    const fonts = ['fonts-liberation', 'fonts-noto-color-emoji'];
    // One by one, since not every release has the light one.
    for (const name of ['chromium', ...fonts, 'chromium-headless-shell']) {
      spawnSync('apt-get', ['install', '--yes', '--no-install-recommends', name], { stdio: 'inherit' });
    }
  }
  if (!findBrowsers().chromium) {
    throw new Error(
      'The browser tests need Chromium. Please install it (package "chromium", and "fonts-noto-color-emoji" for its emoji) so that it is on PATH.',
    );
  }
}

function arePackagesInstalled() {
  const installedLock = 'node_modules/.package-lock.json';
  if (!existsSync(installedLock)) {
    return false;
  }
  const wanted = JSON.parse(readFileSync('package-lock.json', 'utf8')).packages;
  const installed = JSON.parse(readFileSync(installedLock, 'utf8')).packages;
  return Object.entries(wanted).every(
    ([path, { version, optional, link }]) =>
      !path.startsWith('node_modules/') || optional || link || installed[path]?.version === version,
  );
}

function find(...commands) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return commands.flatMap((command) => folders.map((folder) => join(folder, command))).find(existsSync);
}

function run(command, args) {
  const { status, error } = spawnSync(command, args, { stdio: 'inherit' });
  if (status !== 0) {
    throw error ?? new Error(`${command} ${args.join(' ')} failed with status ${status}`);
  }
}
