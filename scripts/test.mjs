// @ts-check
import { readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { calistir, motoruDerle, paketleriKur } from './hazirlik.mjs'
import { tarayiciHazirla, webkitHazirla } from './tarayici.mjs'

let gecen = 0
let kalan = 0

/** Runs tests and counts them. @param {string} komut */
function testEt(komut) {
  const sonuc = join(tmpdir(), `velmora-test-${process.pid}.json`)
  const basarili = calistir(`${komut} --reporter=default --reporter=json --outputFile="${sonuc}"`)
  try {
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(sonuc, 'utf8'))
    gecen += numPassedTests
    kalan += numFailedTests
  } catch {
    // The tests didn't even start; the failed step counts.
  }
  rmSync(sonuc, { force: true })
  return basarili
}

/** @type {Record<string, () => boolean>} */
const ADIMLAR = {
  Packages: paketleriKur,
  'Reading engine': motoruDerle,
  'Types and lint': () => calistir('npm run check'),
  'Unit tests': () => testEt('vitest run'),
  Browser: tarayiciHazirla,
  WebKit: webkitHazirla,
  'Tests of the whole app': () => testEt('vitest run --config test/vitest.config.ts'),
}

const bozuk = Object.entries(ADIMLAR).find(([ad, adim]) => {
  console.log(`\n— ${ad}`)
  return !adim()
})
if (bozuk) {
  console.error(`\nStopped at: ${bozuk[0]}`)
  // A step that failed without a failed test still counts.
  kalan ||= 1
}
console.log(`\n${gecen} passed, ${kalan} failed`)
process.exit(bozuk ? 1 : 0)
