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

function tarayiciKur() {
  if (!existsSync('/usr/bin/apt-get')) return
  console.log('Installing Chromium')
  const apt = `${process.getuid?.() ? 'sudo -n ' : ''}env DEBIAN_FRONTEND=noninteractive apt-get`
  calistir(`${apt} update && (${apt} install -y chromium || ${apt} install -y chromium-browser)`)
}

/** Makes sure that there is a browser for the tests; without one it says what to do. */
export function tarayiciHazirla() {
  if (!tarayiciBul()) tarayiciKur()
  const yol = tarayiciBul()
  if (!yol)
    console.error(
      'The tests need Chromium or Chrome. Install it, or name its program in the setting CHROMIUM:\n' +
        '  CHROMIUM=/path/to/chrome npm test',
    )
  return Boolean(yol)
}
