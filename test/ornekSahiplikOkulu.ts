import type { SonucluKagit } from '../src/exam/sinavVerisi'
import { yeniKayit } from '../src/model/tablo'
import { type Ogrenci, ogrenciTablosu } from '../src/model/tablolar'
import type { SinavRaporVerisi } from '../src/report/raporVerisi'
import { ornekSinav } from './ornekRapor'

const ADLAR =
  'Ahmet Ali Aslı Ayşe Barış Burcu Can Cem Çağla Deniz Eda Ela Elif Emre Fatma Gökçe Hakan Işıl İpek Kaan Merve Nazlı Okan Ömer Selin Şule Umut Ümit Yiğit Zeynep'.split(
    ' ',
  )
const IKINCI_ADLAR = ['', '', '', '', ' Nur', ' Can', ' Su']
const SOYADLAR =
  'Aydın Çelik Çetin Demir Doğan Erdem Güneş İnce Işık Kaplan Kara Kaya Kılıç Korkmaz Öztürk Polat Şahin Şen Tekin Ünal Yalçın Yıldız Yılmaz'.split(
    ' ',
  )
/** Nobody can tell a child who has left from the new owner of his number where their names are alike. */
const GIDENLER = ['Kaan Bozkurt', 'Merve Toprak', 'Hakan Ateş', 'İpek Sezgin', 'Okan Duman']
export const SAHIPLIK_DERSLERI = ['Mat', 'Tür', 'Fen']
const SORU = 10

/** Who wrote a paper, which nobody but the test knows. */
export interface Cocuk {
  readonly kisi: Ogrenci
  /** Right answers in each lesson: the same in every exam, and no other child's. */
  readonly dogrular: readonly number[]
}
interface Kagit {
  readonly yazan: Cocuk
  /** Nothing is wrong with number and name. */
  readonly duzgun: boolean
}

const harfsiz = (ad: string) =>
  ad
    .toUpperCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replaceAll('İ', 'I')

/**
 * A school in which pairs of students share a number and others have one of a child who has left, and its exams. Papers
 * are filled in and read as it happens: of ten three have something wrong.
 */
export function sahiplikOkulu(ogrenciSayisi: number, sinavSayisi: number, tohum: number) {
  let durum = tohum
  const rastgele = (sinir: number) => {
    durum = (durum * 48_271) % 2_147_483_647
    return durum % sinir
  }
  const birini = <T>(liste: readonly T[]) => liste[rastgele(liste.length)]!

  const adlar = new Set<string>()
  while (adlar.size < ogrenciSayisi)
    adlar.add(`${birini(ADLAR)}${birini(IKINCI_ADLAR)} ${birini(SOYADLAR)}`)
  const cocuklar = [...adlar, ...GIDENLER].map((adSoyad, sira): Cocuk => {
    // The last five have left. Five have their numbers, and five that of a classmate.
    const numara = sira < 5 ? sira + 6 : sira < ogrenciSayisi ? sira + 1 : sira - ogrenciSayisi + 11
    return {
      kisi: yeniKayit(ogrenciTablosu, {
        id: sira + 1,
        okulId: 1,
        adSoyad,
        numara,
        sinif: `${9 + (sira % 4)}-${'ABC'[sira % 3]}`,
      }),
      dogrular: [sira % 11, Math.floor(sira / 11) % 11, Math.floor(sira / 121) % 11],
    }
  })

  function isaretle({ kisi }: Cocuk): readonly [numara: string, ad: string, duzgun?: true] {
    const [numara, ad] = [`${kisi.numara}`, harfsiz(kisi.adSoyad)]
    // Nobody can see that a number without a name was another child's.
    if (kisi.id > ogrenciSayisi) return [numara, ad]
    const yer = rastgele(ad.length)
    const kusurlar: readonly (readonly [string, string, true?])[] = [
      [numara, ad, true],
      ['', ad, true],
      [numara, ad.slice(0, 12)],
      [numara, `${ad.slice(0, yer)}${birini([...'AEIKMNT'])}${ad.slice(yer + 1)}`],
      [numara, ad.replace(/ .* /, ' ')],
      [`${birini(cocuklar).kisi.numara}`, ad],
      [numara, ''],
      ['', ''],
    ]
    return rastgele(10) < 7 ? [numara, kisi.adSoyad, true] : birini(kusurlar)
  }

  const kagitlar = new Map<number, Kagit>()
  const sinavlar = Array.from({ length: sinavSayisi }, (_, sinavNo): SinavRaporVerisi => {
    const ilkYari = sinavNo < sinavSayisi / 2
    const girenler = cocuklar.filter((_, sira) => {
      const gitti = sira >= ogrenciSayisi
      const yerineGeldi = sira >= 10 && sira < 15
      return rastgele(10) > 0 && !(ilkYari ? yerineGeldi : gitti)
    })
    const isaretler = girenler.map(isaretle)
    const veri = ornekSinav(
      Object.fromEntries(SAHIPLIK_DERSLERI.map(ders => [ders, SORU])),
      girenler.map(({ kisi, dogrular }, sira) => ({
        no: isaretler[sira]![0],
        ad: isaretler[sira]![1],
        sinif: kisi.sinif,
        cevaplar: dogrular.map(dogru => [dogru, 0, SORU - dogru] as const),
      })),
      { ogrenciler: cocuklar.slice(0, ogrenciSayisi).map(({ kisi }) => kisi) },
    )
    const sinav = {
      ...veri.formSeti.sinav,
      id: sinavNo + 1,
      okulId: 1,
      ad: `Deneme ${sinavNo + 1}`,
      tarihOlusturulma: 1_760_000_000 + sinavNo * 86_400,
    }
    return {
      ...veri,
      formSeti: { ...veri.formSeti, sinav },
      kagitlar: veri.kagitlar.map((kagit, sira): SonucluKagit => {
        const id = 10_000 * (sinavNo + 1) + sira
        kagitlar.set(id, { yazan: girenler[sira]!, duzgun: isaretler[sira]![2] === true })
        return { ...kagit, id, sinavId: sinav.id }
      }),
    }
  })
  return { cocuklar, ogrenciler: sinavlar[0]!.ogrenciler, sinavlar, kagitlar }
}
