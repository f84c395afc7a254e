import { defineConfig } from 'vitest/config'

/** Tests of the built app in a real browser. */
export default defineConfig({
  test: {
    include: ['test/**/*.test.ts'],
    globalSetup: 'test/derleme.ts',
    testTimeout: 60_000,
  },
})
