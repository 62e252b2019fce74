import { spawn } from 'node:child_process';
import { defineConfig, type Plugin } from 'vite';
import { servedFiles } from './served-files';

/** Builds the kit before the page opens, and again after each change. */
const kit: Plugin = {
  name: 'kit',
  configureServer: () =>
    new Promise<void>((resolve) => {
      const build = spawn('stencil', ['build', '--ci', '--watch'], { cwd: `${import.meta.dirname}/..` });
      build.stderr.pipe(process.stderr);
      build.stdout.pipe(process.stdout);
      build.stdout.on('data', (output) => String(output).includes('finished, watching') && resolve());
      process.on('exit', () => build.kill());
    }),
};

export default defineConfig({
  plugins: [kit, servedFiles],
  server: { host: '127.0.0.1' },
});
