import { readdirSync, readFileSync } from 'node:fs'
import react from '@vitejs/plugin-react'
import type { Plugin } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import { defineConfig } from 'vitest/config'

const dilDosyalari = (klasor: string) =>
  readdirSync(new URL(`public/assets/${klasor}`, import.meta.url)).map(ad =>
    ad.replace('.json', ''),
  )
const { version } = JSON.parse(readFileSync(new URL('package.json', import.meta.url), 'utf8'))

/** Read from the network by a running app, to learn whether there is a newer one. */
const surumDosyasi: Plugin = {
  name: 'surum',
  generateBundle() {
    this.emitFile({
      type: 'asset',
      fileName: 'surum.json',
      source: JSON.stringify({ surum: version }),
    })
  },
}

/** Has every function compiled when its file is read, not while a tap waits for it. */
const hepsiniDerle: Plugin = {
  name: 'hepsiniDerle',
  generateBundle: {
    // It counts as the first line alone.
    order: 'post',
    handler(_, dosyalar) {
      for (const dosya of Object.values(dosyalar))
        if (dosya.type === 'chunk') dosya.code = `//# allFunctionsCalledOnLoad\n${dosya.code}`
    },
  },
}

export default defineConfig({
  base: './',
  define: {
    __DIL_DOSYALARI__: JSON.stringify(
      Object.fromEntries(['_standart/dil/', 'dil/'].map(klasor => [klasor, dilDosyalari(klasor)])),
    ),
    __SURUM__: JSON.stringify(version),
  },
  worker: {
    format: 'es',
    rolldownOptions: {
      // Safari runs a worker's first file again when a part that is loaded later imports from it.
      experimental: { chunkOptimization: false },
    },
  },
  // The PDF writer asks for all formats and scripts there are. Those in use are registered where it gets its fonts.
  resolve: { alias: [{ find: /^fontkit$/, replacement: 'fontkit/core' }] },
  build: {
    target: 'es2023',
    assetsInlineLimit: 0,
    // A folder of its own for files named by their content: those in assets/ change under their name.
    assetsDir: 'code',
    // `npm run bench` watches what the first screen loads.
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      output: {
        // The browser reads several files at once, and a newer version leaves these as they are.
        codeSplitting: {
          groups: [
            { name: 'react', test: /node_modules\/(react|react-dom|scheduler)\// },
            { name: 'mui', test: /node_modules\/(@mui|@emotion)\//, tags: ['$initial'] },
          ],
        },
      },
    },
  },
  plugins: [
    react(),
    surumDosyasi,
    hepsiniDerle,
    VitePWA({
      registerType: 'prompt',
      injectRegister: false,
      workbox: {
        globPatterns: ['**/*'],
        globIgnores: ['surum.json'],
        maximumFileSizeToCacheInBytes: 8_000_000,
      },
      manifest: {
        name: 'Velmora',
        short_name: 'Velmora',
        description: 'Sınav kağıtlarını telefonla okuyun',
        lang: 'tr',
        display: 'standalone',
        orientation: 'portrait',
        background_color: '#f5f4fb',
        theme_color: '#295acd',
        icons: [
          { src: 'assets/icon/icon-192.png', sizes: '192x192', type: 'image/png' },
          { src: 'assets/icon/icon.png', sizes: '512x512', type: 'image/png' },
          {
            src: 'assets/icon/icon-maskable.png',
            sizes: '512x512',
            type: 'image/png',
            purpose: 'maskable',
          },
        ],
      },
    }),
  ],
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'engine/**/*.test.ts', 'server/**/*.test.ts'],
    // Photographs take a slow computer some seconds to make.
    testTimeout: 60_000,
    setupFiles: ['test/kurulum.ts'],
  },
})
