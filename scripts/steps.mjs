import { spawn } from 'node:child_process';

/** Runs a command to its end and shows what it printed, in one piece, so that steps can run side by side. */
export function step(name, command, env = {}) {
  const start = Date.now();
  return new Promise((resolve, reject) => {
    const child = spawn(command, { shell: true, env: { ...process.env, FORCE_COLOR: '1', ...env } });
    const output = [];
    child.stdout.on('data', (data) => output.push(data));
    child.stderr.on('data', (data) => output.push(data));
    child.on('close', (status) => {
      const seconds = ((Date.now() - start) / 1000).toFixed(1);
      console.log(`\n=== ${name}: ${status === 0 ? 'done' : 'FAILED'} in ${seconds} s`);
      process.stdout.write(Buffer.concat(output));
      if (status === 0) {
        resolve();
      } else {
        reject(new Error(`${name} failed`));
      }
    });
  });
}

/** Runs all of them side by side and to the end, so that one run shows everything that is wrong. */
export async function together(...steps) {
  const failed = (await Promise.allSettled(steps)).filter(({ status }) => status === 'rejected');
  if (failed.length > 0) {
    throw new Error(failed.map(({ reason }) => reason.message).join(', '));
  }
}

/** Runs a command for as long as this process lives, with its output as it comes. */
export function keepRunning(command, env = {}) {
  const child = spawn(command, { shell: true, stdio: 'inherit', env: { ...process.env, ...env } });
  for (const signal of ['SIGINT', 'SIGTERM']) {
    process.on(signal, () => child.kill(signal));
  }
  return new Promise((resolve) => child.on('close', resolve));
}
