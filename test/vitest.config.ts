import { defineConfig } from 'vitest/config'

/** Tests of the built app in a real browser. */
export default defineConfig({
  // Some tests make files and codes as the app does.
  define: { __SURUM__: '""', __DIL_DOSYALARI__: '{}', __ISTENINCE__: '/x/' },
  test: {
    include: ['test/*.test.ts'],
    globalSetup: 'test/derleme.ts',
    silent: 'passed-only',
    // What hangs is found by the time limit of each single step.
    testTimeout: 300_000,
    // Each test has browsers of its own: more of them side by side only wait for each other.
    maxWorkers: 4,
    maxConcurrency: 3,
    // A step may still run out of time where the computer has other work. What fails twice is broken.
    retry: process.env.CI ? 1 : 0,
    expect: { poll: { timeout: 30_000 } },
  },
})
