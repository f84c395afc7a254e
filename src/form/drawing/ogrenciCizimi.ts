import { type Adim, yaz } from '../../document/adimlar'
import { icKutu, type Kutu, kutuMerkezi } from '../../document/kutu'
import { BEYAZ, renkMetni, SIYAH } from '../../document/renkler'
import { buyut, katla } from '../../i18n/harfler'
import type { Ogrenci, OptikFormAlanKayit } from '../../model/tablolar'
import { alanTurleri, FOTOGRAF, numaraMetni, YATAY } from '../alanOlculeri'
import type { FormYerlesimi, YaziliKutu } from '../formYerlesimi'
import { type FormMetinleri, soldanSaga } from './formCizimi'

const siyah = renkMetni(SIYAH)

export type FormOgrencisi = Pick<Ogrenci, 'adSoyad' | 'numara' | 'sinif'> &
  Partial<Pick<Ogrenci, 'resim'>>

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

/** The box of a photo says what belongs into it. */
const fotografZemini = (kutu: Kutu) =>
  ({ tur: 'kutu', kutu: icKutu(kutu, 0.05), dolgu: renkMetni(BEYAZ) }) as const

/** What is printed on the blank sheet for one student. The booklet is left to them. */
export function ogrenciCiz(
  { alanlar, bilgiAlanlari, baslik }: FormYerlesimi,
  ogrenci: FormOgrencisi,
  metinler: FormMetinleri,
): Adim[] {
  const baslikMetni = [ogrenci.adSoyad, ' / ', numaraMetni(ogrenci), ' / ', ogrenci.sinif, ' / ']
  return [
    yaz(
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
        if (!baloncuk) return [yazi]
        const { genislik } = baloncuk
        const daire = { merkez: kutuMerkezi(baloncuk), yaricap: genislik / 2, dolgu: siyah }
        return [yazi, { tur: 'daire', ...daire }]
      })
    }),
    ...bilgiAlanlari.flatMap(({ alan, kutu }): Adim[] =>
      alan.tur === FOTOGRAF && ogrenci.resim
        ? [{ tur: 'resim', kutu, baytlar: ogrenci.resim, zemin: fotografZemini(kutu) }]
        : [],
    ),
  ]
}
