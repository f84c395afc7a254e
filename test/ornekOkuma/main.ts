/**
 * The reader without any screen, for tests and measurements in a browser: they call `okuma` in the page.
 * Built into node_modules/.ornekOkuma.
 */
import { yeniKayit } from '../../src/model/tablo'
import { sinavTablosu } from '../../src/model/tablolar'
import { uygulamaKlasoruGetir } from '../../src/platform/dosyaSistemi'
import { isci } from '../../src/platform/isci'
import { kameralar, kareyiKopyala } from '../../src/platform/kamera'
import { IsolateOkuyucu } from '../../src/scan/isolateOkuyucu'
import type { islemler } from './dosyaYazici.isci'

export const hepsi = {
  dosyaYazici: isci<typeof islemler>(
    () => new Worker(new URL('./dosyaYazici.isci.ts', import.meta.url), { type: 'module' }),
  ),
  IsolateOkuyucu,
  kameralar,
  kareyiKopyala,
  uygulamaKlasoruGetir,
  sinav: yeniKayit(sinavTablosu, { id: 1_700_000_000_123 }),
}
declare global {
  var okuma: typeof hepsi
}
globalThis.okuma = hepsi
