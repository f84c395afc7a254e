import { defineConfig } from 'vitest/config'

/** The figures of `npm run bench`, one after another: they would slow each other down. */
export default defineConfig({
  // Some benches make sheets as the app does.
  define: { __SURUM__: '""', __DIL_DOSYALARI__: '{}', __ISTENINCE__: '/x/' },
  test: {
    include: ['{src,test}/**/*.bench.ts'],
    globalSetup: 'test/derleme.ts',
    reporters: ['test/bench/tablo.ts'],
    fileParallelism: false,
    testTimeout: 300_000,
  },
})
