import { buyut, katla } from '../../i18n/harfler'
import type { Ogrenci, OptikFormAlanKayit } from '../../model/tablolar'
import { alanTurleri, numaraMetni, YATAY } from '../alanOlculeri'
import { type FormYerlesimi, icKutu, kutuMerkezi, type YaziliKutu } from '../formYerlesimi'
import { type Adim, parcalariYaz, yaz } from './adimlar'
import { type FormMetinleri, soldanSaga } from './formCizimi'
import { renkMetni, SIYAH } from './renkler'

const siyah = renkMetni(SIYAH)

export type FormOgrencisi = Pick<Ogrenci, 'adSoyad' | 'numara' | 'sinif'>

/** The letters that fill an area, one for each of its values at most. */
function alandakiHarfler(
  { formAlanType, bloktakiVeriSayisi }: OptikFormAlanKayit,
  ogrenci: FormOgrencisi,
): string[] {
  const numara = numaraMetni(ogrenci)
  const metin = {
    [alanTurleri.adSoyad]: ogrenci.adSoyad,
    [alanTurleri.numara]: numara.length <= bloktakiVeriSayisi ? numara : '',
    [alanTurleri.sinif]: ogrenci.sinif,
  }[formAlanType]
  return [...(metin ?? '').normalize('NFC')].slice(0, bloktakiVeriSayisi)
}

/** The bubble of a letter. Where there is an İ, i belongs to it and ı to I, else both to I. */
function baloncukBul(baloncuklar: readonly YaziliKutu[], harf: string): YaziliKutu | undefined {
  const turkce = baloncuklar.some(({ metin }) => metin === 'İ')
  const sade = (metin: string) => (turkce ? buyut(metin, true) : katla(metin))
  return baloncuklar.find(({ metin }) => sade(metin) === sade(harf))
}

/** What is printed on the blank sheet for one student. The booklet is left to them. */
export function ogrenciCiz(
  { alanlar, baslik }: FormYerlesimi,
  ogrenci: FormOgrencisi,
  metinler: FormMetinleri,
): Adim[] {
  const baslikMetni = [ogrenci.adSoyad, ' / ', numaraMetni(ogrenci), ' / ', ogrenci.sinif, ' / ']
  return [
    ...parcalariYaz(
      soldanSaga(baslikMetni, metinler),
      icKutu({ ...baslik, y: baslik.y + 0.5, yukseklik: 1 }, 0.15),
      { boyut: 0.6, renk: SIYAH, hiza: metinler.sagdanSola ? 'sag' : 'sol' },
    ),
    ...alanlar.flatMap(({ alan, yaziKutulari, baloncuklar }) => {
      const harfler = alandakiHarfler(alan, ogrenci)
      const sagdan = metinler.sagdanSola && alan.yonType === YATAY
      const ilk = sagdan ? yaziKutulari.length - harfler.length : 0
      return harfler.flatMap((harf, sira): Adim[] => {
        const yeri = ilk + sira
        const baloncuk = baloncukBul(baloncuklar[yeri]!, harf)
        const yazi = yaz(harf, yaziKutulari[yeri]!, { boyut: 0.6, renk: SIYAH, kalin: true })
        if (!baloncuk) return yazi
        const { genislik } = baloncuk
        const daire = { merkez: kutuMerkezi(baloncuk), yaricap: genislik / 2, dolgu: siyah }
        return [...yazi, { tur: 'daire', ...daire }]
      })
    }),
  ]
}
