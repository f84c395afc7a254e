// @ts-check
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { calistir } from './hazirlik.mjs'

const ADLAR = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The Chromium that the setting CHROMIUM names, else the one in PATH. */
export const tarayiciBul = () =>
  process.env.CHROMIUM ||
  `${process.env.PATH}`
    .split(delimiter)
    .flatMap(klasor => ADLAR.map(ad => join(klasor, ad)))
    // Some systems have a stand-in there that only says where to get the browser.
    .find(yol => existsSync(yol) && spawnSync(yol, ['--version']).status === 0)

/**
 * Installs the first of these that the system has; several packages are divided by spaces.
 * @param {...string} paketler
 */
function kur(...paketler) {
  if (!existsSync('/usr/bin/apt-get')) return
  console.log(`Installing ${paketler[0]?.split(' ')[0]}`)
  // Another installation may be at work.
  const apt = `${process.getuid?.() ? 'sudo -n ' : ''}env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300`
  calistir(`${apt} update && (${paketler.map(ad => `${apt} install -y ${ad}`).join(' || ')})`)
}

/** Makes sure that there is a browser for the tests; without one it says what to do. */
export function tarayiciHazirla() {
  if (!tarayiciBul()) kur('chromium', 'chromium-browser')
  const yol = tarayiciBul()
  if (!yol)
    console.error(
      'The tests need Chromium or Chrome. Install it, or name its program in the setting CHROMIUM:\n' +
        '  CHROMIUM=/path/to/chrome npm test',
    )
  return Boolean(yol)
}

/** Whether WebKit is there, the engine of every browser on an iPhone, with a screen that nobody sees. */
export const webkitVarMi = () =>
  ['WebKitWebDriver', 'Xvfb'].every(ad =>
    `${process.env.PATH}`.split(delimiter).some(klasor => existsSync(join(klasor, ad))),
  )

/** Makes sure that there is a WebKit. Only Debian and its relatives have it: elsewhere its tests are passed over. */
export function webkitHazirla() {
  if (!webkitVarMi()) kur('webkit2gtk-driver xvfb --no-install-recommends')
  if (webkitVarMi()) return true
  console.log('There is no WebKit for this computer: what iPhones do is not tested here.')
  return !process.env.CI
}
