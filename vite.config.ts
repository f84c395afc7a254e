import { readdirSync, readFileSync } from 'node:fs'
import react from '@vitejs/plugin-react'
import type { Plugin } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import { defineConfig } from 'vitest/config'
import { tasiyiciKur } from './server/tasiyici.mjs'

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

/** What few teachers need: kept on the phone once it was used. All else is there from the start. */
const ISTENINCE = /\/code\/(Noto\w+|grafik)-|\/(dil|ogretici)\/(?!(tr|en)\.json)/

/** Tells the service worker which of these there are in this version. */
const isteninceDosyasi: Plugin = {
  name: 'istenince',
  generateBundle(_, dosyalar) {
    const yeniler = Object.keys(dosyalar).filter(ad => ISTENINCE.test(`/${ad}`))
    const kod = readFileSync(new URL('src/platform/istenince.sw.js', import.meta.url), 'utf8')
    this.emitFile({
      type: 'asset',
      fileName: 'istenince.js',
      source: `const YENILER = ${JSON.stringify(yeniler)}\n${kod}`,
    })
  },
}

/** `npm run dev` reaches outside services as the app's own server does. */
const tasiyici: Plugin = {
  name: 'tasiyici',
  configureServer({ middlewares }) {
    const tasi = tasiyiciKur(process.env)
    middlewares.use((istek, cevap, devam) => tasi(istek, cevap) || devam())
  },
}

/** Has the service worker take files from other apps, show notifications, and keep sign-ins out of the browser's history. */
const ISCI_PARCALARI = ['gelenDosyalar', 'bildirimler', 'giris']
const isciParcalari: Plugin = {
  name: 'isciParcalari',
  generateBundle() {
    for (const ad of ISCI_PARCALARI) {
      const source = readFileSync(new URL(`src/platform/${ad}.sw.js`, import.meta.url), 'utf8')
      this.emitFile({ type: 'asset', fileName: `${ad}.js`, source })
    }
  },
}

/** Designs and answer keys, as phones and computers know them. */
const DOSYA_TURLERI = {
  'application/octet-stream': ['.tft', '.tpft', '.tpca', '.sbsd'],
  'text/xml': ['.xml'],
}

const iceAlinanlar = ['istenince', ...ISCI_PARCALARI].map(ad => `${ad}.js`)

/** The areas whose screens share code that no other needs. */
const ALANLAR = /\/src\/(eokul|exam|form|outcome|report|scan|school)\//

export default defineConfig({
  base: './',
  define: {
    __DIL_DOSYALARI__: JSON.stringify(
      Object.fromEntries(['_standart/dil/', 'dil/'].map(klasor => [klasor, dilDosyalari(klasor)])),
    ),
    __SURUM__: JSON.stringify(version),
    __ISTENINCE__: `${ISTENINCE}`,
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
            { name: 'anaSayfa', tags: ['$initial'] },
            // What several screens share, or a screen that is first opened waits for dozens of tiny files.
            { name: 'grafik', test: /node_modules\/(echarts|zrender)\// },
            { name: 'ortak', test: modul => !ALANLAR.test(modul), minShareCount: 2 },
            {
              name: modul => ALANLAR.exec(modul)![1]!,
              debugName: 'alanlar',
              test: ALANLAR,
              minShareCount: 2,
            },
          ],
        },
      },
    },
  },
  plugins: [
    react(),
    tasiyici,
    surumDosyasi,
    isteninceDosyasi,
    isciParcalari,
    hepsiniDerle,
    VitePWA({
      registerType: 'prompt',
      injectRegister: false,
      workbox: {
        globPatterns: ['**/*'],
        globIgnores: ['surum.json', ...iceAlinanlar],
        // Never the app in its place: that would ask for the records.
        navigateFallbackDenylist: [/\/(giris|baglanti)\.html/],
        manifestTransforms: [
          girdiler => ({ manifest: girdiler.filter(({ url }) => !ISTENINCE.test(`/${url}`)) }),
        ],
        maximumFileSizeToCacheInBytes: 8_000_000,
        importScripts: iceAlinanlar,
        // What the first visit uses is kept too.
        clientsClaim: true,
        runtimeCaching: [
          {
            urlPattern: ISTENINCE,
            handler: 'CacheFirst',
            options: { cacheName: 'istenince', expiration: { maxEntries: 200 } },
          },
        ],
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
        share_target: {
          action: 'gelen',
          method: 'POST',
          enctype: 'multipart/form-data',
          params: {
            files: [{ name: 'dosyalar', accept: Object.entries(DOSYA_TURLERI).flat(2) }],
          },
        },
        file_handlers: [{ action: './', accept: DOSYA_TURLERI }],
        // A second window would have to ask for the records.
        launch_handler: { client_mode: 'navigate-existing' },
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
    include: [
      'src/**/*.test.{ts,tsx}',
      'engine/**/*.test.ts',
      'server/**/*.test.ts',
      'test/sahteSunucu/*.test.ts',
    ],
    // Photographs take a slow computer some seconds to make.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    setupFiles: ['test/kurulum.ts'],
    // The app logs what tests have it stumble over: there an error of a failed test would drown.
    silent: 'passed-only',
  },
})
