import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished, vi } from 'vitest'
import { kok, uygulama } from '../scripts/hazirlik.mjs'
import { sunucuBaslat } from '../server/sunucu.mjs'
import { appiBilir } from './telefon'

/** SQLite looks whether they are there. */
const DOSYA_SINIFLARI = `
  globalThis.FileSystemHandle = globalThis.FileSystemDirectoryHandle = class {}
  globalThis.FileSystemFileHandle = class { createSyncAccessHandle() {} }
`

declare global {
  var hatalar: string[]
  var dokunuldu: boolean
}

/** Keeps what the app says in the browser's console; runs in the page. */
function hatalariTut() {
  globalThis.hatalar = []
  console.error = (...bilgi) => hatalar.push(bilgi.map(b => `${b} ${b?.stack ?? ''}`).join(' '))
}

/** A copy of a built app that runs this before it starts, and may keep its files in memory. */
async function kopyala(klasor: string, oncesinde: () => void, bellekte: boolean) {
  const kopya = await mkdtemp(join(tmpdir(), 'velmora-'))
  await cp(klasor, kopya, { recursive: true })
  const basaEkle = async (ad: string, metin: string) => {
    const dosya = join(kopya, ad)
    await writeFile(dosya, metin + (await readFile(dosya, 'utf8')))
  }
  const betik = `(${hatalariTut})(); (${appiBilir})(); (${oncesinde})()`
  const bellek = bellekte ? '<script type="module" src="code/bellekte.js"></script>' : ''
  await basaEkle('index.html', `<!doctype html><script>${betik}</script>${bellek}`)
  if (!bellekte) return kopya
  // Debian's WebKit has no synchronous file access, on which the records rest; Safari has.
  await cp(join(kok, 'node_modules/opfs-mock/dist/index.mjs'), join(kopya, 'code/bellekte.js'))
  await basaEkle('code/bellekte.js', DOSYA_SINIFLARI)
  for (const ad of await readdir(join(kopya, 'code')))
    if (ad.includes('.isci-')) await basaEkle(`code/${ad}`, 'import "./bellekte.js";')
  return kopya
}

async function bosPort() {
  const sunucu = createServer().listen(0)
  await once(sunucu, 'listening')
  const { port } = sunucu.address() as AddressInfo
  await once(sunucu.close(), 'close')
  return port
}

/** Starts the browser's driver on a screen that nobody sees. */
async function surucuBaslat() {
  const ekran = spawn('Xvfb', ['-displayfd', '3', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  const [no] = await once(ekran.stdio[3]!, 'data')
  const port = await bosPort()
  const surucu = spawn('WebKitWebDriver', [`--port=${port}`], {
    // In this language the browser says that it speaks English.
    env: { ...process.env, LC_ALL: 'C', DISPLAY: `:${`${no}`.trim()}` },
    stdio: 'ignore',
  })
  const bitir = async (surec: ChildProcess) => {
    surec.kill()
    await once(surec, 'exit')
  }
  onTestFinished(async () => {
    await bitir(surucu)
    await bitir(ekran)
  })
  return `http://127.0.0.1:${port}/session`
}

async function iste<T>(adres: string, govde?: object, method = 'POST'): Promise<T> {
  const cevap = await fetch(adres, { method, body: govde && JSON.stringify(govde) })
  const { value } = await cevap.json()
  if (!cevap.ok) throw new Error(`${value.error}: ${value.message}`)
  return value
}

/** The app just opened in WebKit, the engine of every browser on an iPhone. In English, with an empty profile. */
export async function webkitAl({
  klasor = uygulama.klasor,
  oncesinde = () => {},
  gizliSekme = false,
} = {}) {
  const kopya = await kopyala(klasor, oncesinde, !gizliSekme)
  const sunucu = await sunucuBaslat({ klasor: kopya })
  onTestFinished(async () => {
    await sunucu.kapat()
    await rm(kopya, { recursive: true })
  })
  const surucu = await surucuBaslat()
  // Every tab under the driver is a private one. Without its files in memory the app must notice.
  const args = ['--automation', '--features=+FileSystem,+StorageAPI']
  const alwaysMatch = gizliSekme ? { 'webkitgtk:browserOptions': { args } } : {}
  const acilis = () => iste<{ sessionId: string }>(surucu, { capabilities: { alwaysMatch } })
  const { sessionId } = await vi.waitFor(acilis, { timeout: 60_000 })
  const oturum = `${surucu}/${sessionId}`
  const webkit = new WebKit(oturum)
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') console.log(await webkit.evaluate(() => hatalar.join('\n')))
    await iste(oturum, undefined, 'DELETE')
  })
  await iste(`${oturum}/timeouts`, { script: 120_000 })
  await iste(`${oturum}/url`, { url: sunucu.adres })
  return webkit
}

/** What can be tapped, by how its name begins; runs in the page. */
function dugmeBul(ad: string) {
  globalThis.dokunuldu = false
  const dinle = { capture: true, once: true }
  document.addEventListener('click', () => Object.assign(globalThis, { dokunuldu: true }), dinle)
  const roller = ['button', 'checkbox', 'menuitem', 'radio', 'switch'].map(rol => `[role=${rol}]`)
  return [...document.querySelectorAll(`button, label, ${roller}`)].find(
    oge => !oge.closest('[inert]') && (oge.ariaLabel ?? oge.textContent)?.startsWith(ad),
  )
}

export class WebKit {
  constructor(private readonly oturum: string) {}

  /** Runs a function in the page, as Playwright does. */
  async evaluate<A, T>(islev: (arguman: A) => T | Promise<T>, arguman?: A): Promise<T> {
    const script = `const [arguman, bitti] = arguments
      const calis = async () => (${islev})(arguman)
      calis().then(deger => bitti({ deger }), hata => bitti({ hata: hata + '\\n' + hata.stack }))`
    const istek = { script, args: [arguman ?? null] }
    const sonuc = await iste<{ deger: T; hata?: string }>(`${this.oturum}/execute/async`, istek)
    if (sonuc.hata) throw new Error(sonuc.hata)
    return sonuc.deger
  }
  async dokun(...adlar: string[]): Promise<void> {
    for (const ad of adlar)
      await vi.waitFor(() => this.dokunmayiDene(ad), { timeout: 30_000, interval: 200 })
  }
  private async dokunmayiDene(ad: string) {
    const bul = { script: `return (${dugmeBul})(arguments[0])`, args: [ad] }
    const dugme = await iste<object | null>(`${this.oturum}/execute/sync`, bul)
    if (!dugme) throw new Error(`Nothing to tap: ${ad}`)
    await iste(`${this.oturum}/element/${Object.values(dugme)[0]}/click`, {})
    // The app holds back taps that come right after another one.
    if (!(await this.evaluate(() => dokunuldu))) throw new Error(`The app didn't feel: ${ad}`)
  }
}
