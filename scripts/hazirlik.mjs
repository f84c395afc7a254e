// @ts-check
// Runs before any package is there: Node.js' own modules only.
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const kok = fileURLToPath(new URL('..', import.meta.url))

/**
 * Where and how a command runs.
 * @param {NodeJS.ProcessEnv} [ortam]
 * @returns {import('node:child_process').SpawnSyncOptions & { stdio: 'inherit' }}
 */
function kosullar(ortam) {
  const PATH = [join(kok, 'node_modules', '.bin'), process.env.PATH].join(delimiter)
  return { cwd: kok, env: { ...process.env, PATH, ...ortam }, shell: true, stdio: 'inherit' }
}

/**
 * Runs a command of the system or of an installed package; true when it succeeded.
 * @param {string} komut
 * @param {NodeJS.ProcessEnv} [ortam]
 */
export const calistir = (komut, ortam) => spawnSync(komut, kosullar(ortam)).status === 0

/** @param {string} ad */
const paketler = ad => JSON.parse(readFileSync(join(kok, ad), 'utf8')).packages

/** Whether a package that the lock file names is missing or there in another version. */
function eksikPaketVarMi() {
  const kurulular = 'node_modules/.package-lock.json'
  if (!existsSync(join(kok, kurulular))) return true
  const kurulu = paketler(kurulular)
  return Object.entries(paketler('package-lock.json')).some(
    // Optional packages are made for one system each.
    ([yol, { version, optional }]) => yol && !optional && kurulu[yol]?.version !== version,
  )
}

/** @param {string} yol @returns {number} */
function sonDegisim(yol) {
  const bilgi = statSync(yol, { throwIfNoEntry: false })
  if (!bilgi) return 0
  // The time of a folder tells of files that were deleted.
  const icindekiler = bilgi.isDirectory()
    ? readdirSync(yol).map(ad => sonDegisim(join(yol, ad)))
    : []
  return Math.max(bilgi.mtimeMs, ...icindekiler)
}

const MOTOR_KAYNAKLARI = ['engine/assembly', 'engine/asconfig.json']

/** @typedef {{ klasor: string, komut: string, kaynaklar: string[] }} Derleme */
/** @type {Derleme} */
export const uygulama = {
  klasor: join(kok, 'dist'),
  komut: 'vite build',
  kaynaklar: ['src', ...MOTOR_KAYNAKLARI, 'public', 'index.html', 'vite.config.ts', 'package.json'],
}

/** Compiles the reading engine when it is older than its source; true when it is ready. */
export function motoruDerle() {
  const kaynak = Math.max(...MOTOR_KAYNAKLARI.map(yol => sonDegisim(join(kok, yol))))
  if (kaynak < sonDegisim(join(kok, 'engine/build/liboptikokuyucu.wasm'))) return true
  const komut = 'asc --config engine/asconfig.json --target release'
  // On a busy computer its optimizer once died of "memory access out of bounds", over a source that it compiles.
  return calistir(komut) || calistir(komut)
}

/** Installs the packages that are missing; true when all are there. */
export function paketleriKur() {
  if (!eksikPaketVarMi()) return true
  console.log('Installing packages')
  return calistir('npm install --no-save --include=dev')
}

/** @param {Derleme} derleme */
function eskidiMi({ klasor, kaynaklar }) {
  const kaynak = Math.max(...kaynaklar.map(yol => sonDegisim(join(kok, yol))))
  // The last file that a build writes.
  return kaynak >= sonDegisim(join(klasor, 'sw.js'))
}

/**
 * Builds those apps that are older than their source, side by side; true when all are ready.
 * @param {...Derleme} derlemeler
 */
export async function derle(...derlemeler) {
  const eskiler = derlemeler.filter(eskidiMi)
  if (eskiler.length > 0 && !motoruDerle()) return false
  if (eskiler.length > 0) console.log('Building the app')
  const sonuclar = eskiler.map(
    ({ komut }) =>
      new Promise(bitti => {
        // A test runner sets another environment, in which the build would be a slow one.
        spawn(`${komut} --logLevel error`, kosullar({ NODE_ENV: 'production' })).on('exit', bitti)
      }),
  )
  return (await Promise.all(sonuclar)).every(kod => kod === 0)
}
