// Installs what is missing: the packages that the lock file names, and a Chromium for the browser tests.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

export function installPackages() {
  if (!arePackagesInstalled()) {
    run('npm', ['ci', '--no-audit', '--no-fund']);
  }
}

/** The path of the Chromium found or installed. */
export function installChromium() {
  const found = findChromium();
  if (found) {
    return found;
  }
  if (process.getuid?.() === 0 && isOnPath('apt-get')) {
    console.log('No Chromium on PATH: installing it.');
    run('apt-get', ['update']);
    run('apt-get', ['install', '--yes', 'chromium', 'fonts-noto-color-emoji']);
  }
  const installed = findChromium();
  if (!installed) {
    throw new Error(
      'The browser tests need Chromium. Please install it (package "chromium", and "fonts-noto-color-emoji" for its emoji) so that it is on PATH.',
    );
  }
  return installed;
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

function findChromium() {
  return ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
    .map(isOnPath)
    .find(Boolean);
}

function isOnPath(command) {
  return (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, command))
    .find(existsSync);
}

function run(command, args) {
  const { status, error } = spawnSync(command, args, { stdio: 'inherit' });
  if (status !== 0) {
    throw error ?? new Error(`${command} ${args.join(' ')} failed with status ${status}`);
  }
}
