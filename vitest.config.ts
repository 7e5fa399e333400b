import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          include: ['src/**/*.test.{ts,tsx}', 'tools/**/*.test.ts'],
          // Some play whole years, and a busy machine takes several times as long as an idle one.
          testTimeout: 60_000,
        },
      },
      {
        // They drive the built page in a real browser: one at a time, so that timings mean something.
        test: {
          name: 'browser',
          include: ['browser-tests/**/*.test.ts'],
          fileParallelism: false,
          testTimeout: 120_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
