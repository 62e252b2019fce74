import { defineConfig } from 'vitest/config';

/** In milliseconds: for a machine that does other things as well. What passes does not wait for it. */
const LONGEST = 60_000;

export default defineConfig({
  test: {
    isolate: true,
    restoreMocks: true,
    unstubGlobals: true,
    testTimeout: LONGEST,
    hookTimeout: LONGEST,
  },
});
