/*
 * Searches the built JavaScript for files that import the first file of a worker, and fails with
 * advice if there are any.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { uygulama } from '../scripts/hazirlik.mjs'

const NE_YAPMALI =
  'Safari runs the first file of a worker a second time for this part, with empty variables and a second ' +
  'receiver of messages. Move what both need to a module that the build puts into a file of its own; see ' +
  '`worker` in vite.config.ts.'

test('no part that a worker loads later imports from its first file', () => {
  const klasor = join(uygulama.klasor, 'code')
  const dosyalar = readdirSync(klasor).filter(ad => ad.endsWith('.js'))
  const isciler = dosyalar.filter(ad => ad.includes('.isci-'))
  // If the naming of the built files changed, the search below would find nothing and pass without
  // having checked anything.
  expect(isciler).not.toEqual([])
  const alanlar = dosyalar.filter(ad => {
    const kod = readFileSync(join(klasor, ad), 'utf8')
    return isciler.some(isci => new RegExp(`(from|import)\\s*\\(?["'\`]\\./${isci}`).test(kod))
  })
  expect(alanlar, NE_YAPMALI).toEqual([])
})
