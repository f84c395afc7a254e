/*
 * Runs `dilSec` against the real language files of the public folder, served by a stubbed `fetch`
 * that can be switched to fail like a lost network.
 */
import { readFile } from 'node:fs/promises'
import { expect, test, vi } from 'vitest'
import { bildirimler } from '../../common/sorular/bildirimler'
import { dilKaydiBul } from '../../i18n/diller'
import { yazi } from '../../i18n/metinler'
import { uygulamaYereli } from '../../i18n/yerel'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { dilSec } from './dilSec'

test('a language that can not be had is not chosen, and the next tap tries again', async () => {
  let agVar = true
  vi.stubGlobal('fetch', async (yol: string) => {
    if (!agVar) throw new TypeError('Failed to fetch')
    return new Response(await readFile(new URL(`../../../public${yol}`, import.meta.url)))
  })
  await kutuDeposunuBaslat()
  const sec = async (dilKodu: string) => {
    await dilSec(dilKaydiBul({ dilKodu })!)
    // The language of the texts, the saved language and the kind of the last notification have to
    // agree.
    return [yazi('ayarlar'), uygulamaYereli()?.dilKodu, bildirimler.kuyruk.at(-1)!.tur]
  }
  expect(await sec('tr')).toEqual(['Ayarlar', 'tr', 'basarili'])
  agVar = false
  expect(await sec('en')).toEqual(['Ayarlar', 'tr', 'uyari'])
  agVar = true
  // Would fail if the failed load were remembered.
  expect(await sec('en')).toEqual(['Settings', 'en', 'basarili'])
})
