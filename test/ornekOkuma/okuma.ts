/*
 * Prepares the app's sheet reader in a browser page, has it read photographs, and reduces real and
 * expected results to the same few fields so that they can be compared. okuyucuyuHazirla has to
 * run first on a page, since it puts the reader on window, where dosyalariOku finds it.
 */
import { yeniKayit } from '../../src/model/tablo'
import { sinavTablosu } from '../../src/model/tablolar'
import { type OkumaSonucu, okumaSonuclarinaCevir, okunduMu } from '../../src/scan/okumaSonuclari'
import { BOS_SONUC } from '../../src/scan/optikOkuyucuNative'
import type { Sahne } from '../sentetikKamera/sahneler'
import type {} from './main'

/** A page with the sample reader, in whatever browser. */
interface Sayfa {
  evaluate<T, A>(islev: (arguman: A) => T | Promise<T>, arguman: A): Promise<T>
}

/** Turns the reader to this form. */
export const okuyucuyuHazirla = (sayfa: Sayfa, { form, ayarlar }: Sahne) =>
  sayfa.evaluate(
    async ([form, ayarlar]) => {
      const okuyucu = new okuma.IsolateOkuyucu()
      await okuyucu.baslat(okuma.sinav, form)
      await okuyucu.sabitDatalariGonder([], ayarlar)
      Object.assign(window, { okuyucu })
    },
    [form, ayarlar] as const,
  )

declare global {
  var okuyucu: InstanceType<typeof okuma.IsolateOkuyucu>
}

/** What a paper says. */
export function ozetle(sonuc: OkumaSonucu) {
  const kagit = okunduMu(sonuc) ? sonuc.kagit : undefined
  return {
    numara: kagit?.numara,
    kitapcik: kagit?.kitapcikType,
    cevaplar: kagit?.sonuclar.map(({ cevaplar }) => cevaplar),
  }
}
/** The same of a sheet, if it was read rightly. */
export function beklenen({ form, dogru }: Sahne) {
  // Of each list in degerler the first value is taken as the mark. The marks then go through
  // okumaSonuclarinaCevir and ozetle, so the expected answers come out in the same shape as read
  // ones.
  const isaretler = dogru.map(alan => ({ ...alan, degerler: alan.degerler.map(([ilk]) => ilk!) }))
  const sonuc = { ...BOS_SONUC, kod: 1, resimYolu: '', isaretler }
  return ozetle(okumaSonuclarinaCevir(yeniKayit(sinavTablosu), form, [sonuc])[0]!)
}

/** Photographs as the teacher picks them. */
export const dosyalariOku = (sayfa: Sayfa, dosyalar: readonly Buffer[]) =>
  sayfa.evaluate(
    async dosyalar => {
      // The photographs cross into the page as base64 text, and fetching a data URL makes a Blob
      // of each there.
      const ac = async (dosya: string) => (await fetch(`data:;base64,${dosya}`)).blob()
      return okuyucu.resimDosyalariniOku(await Promise.all(dosyalar.map(ac)))
    },
    dosyalar.map(dosya => dosya.toString('base64')),
  )
