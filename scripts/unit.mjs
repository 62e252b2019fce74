// Runs the unit tests: all of them, or only those of the folders named (`npm run unit -- src/chats`), which
// are then compiled by themselves, whatever state the rest of the tree is in.
import { spawnSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';

const folders = process.argv.slice(2).map((folder) => folder.replace(/\/$/, ''));
const args = ['ng', 'test'];

if (folders.length > 0) {
  const tsConfig = `.angular/unit/${folders.join('_').replaceAll('/', '-')}.json`;
  mkdirSync('.angular/unit', { recursive: true });
  writeFileSync(
    tsConfig,
    JSON.stringify({
      extends: '../../tsconfig.spec.json',
      include: ['../../src/test-setup.ts', ...folders.map((folder) => `../../${folder}/**/*.spec.ts`)],
    }),
  );
  args.push(`--ts-config=${tsConfig}`, ...folders.map((folder) => `--include=${folder}/**/*.spec.ts`));
}

process.exitCode = spawnSync('npx', args, { stdio: 'inherit' }).status ?? 1;
