// @ts-check
// Draws the PNGs of the app icon from icon.svg. After a change there: node scripts/simgeler.mjs
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { tarayiciBul } from './tarayici.mjs'

const klasor = new URL('../public/assets/icon/', import.meta.url)
const cizim = readFileSync(new URL('icon.svg', klasor), 'base64')

/** Phones cut a maskable icon into their own shape: its ground fills the square, the drawing stays inside. */
const RESIMLER = [
  { ad: 'icon.png', boyut: 512, pay: 1, zemin: 'transparent' },
  { ad: 'icon-192.png', boyut: 192, pay: 1, zemin: 'transparent' },
  { ad: 'icon-maskable.png', boyut: 512, pay: 0.87, zemin: '#295acd' },
]

const tarayici = await chromium.launch({ executablePath: tarayiciBul() })
for (const { ad, boyut, pay, zemin } of RESIMLER) {
  const sayfa = await tarayici.newPage({ viewport: { width: boyut, height: boyut } })
  await sayfa.setContent(
    `<body style="margin:0;height:100vh;display:grid;place-items:center;background:${zemin}">
      <img width="${boyut * pay}" src="data:image/svg+xml;base64,${cizim}">`,
  )
  await sayfa.screenshot({ path: fileURLToPath(new URL(ad, klasor)), omitBackground: true })
}
await tarayici.close()
