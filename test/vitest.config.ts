import { defineConfig } from 'vitest/config'

/** Tests of the built app in a real browser. */
export default defineConfig({
  test: {
    include: ['test/**/*.test.ts'],
    globalSetup: 'test/derleme.ts',
    // What hangs is found by the time limit of each single step.
    testTimeout: 300_000,
    expect: { poll: { timeout: 30_000 } },
  },
})
