import { describe, expect, test } from 'vitest'
import ortakEn from '../../public/assets/_standart/dil/en.json'
import ortakTr from '../../public/assets/_standart/dil/tr.json'
import uygulamaEn from '../../public/assets/dil/en.json'
import uygulamaTr from '../../public/assets/dil/tr.json'
import { type Anahtar, sablonGruplari } from './anahtarlar'

type Metinler = Record<Anahtar, string>
const tr: Metinler = { ...ortakTr, ...uygulamaTr }
const en: Metinler = { ...ortakEn, ...uygulamaEn }

const yerler = new Map<string, readonly string[]>(
  sablonGruplari.flatMap(grup => grup.anahtarlar.map(anahtar => [anahtar, grup.yerler] as const)),
)
const basliklar = new Set<string>(
  sablonGruplari.flatMap(grup => (grup.bicim === 'baslik' ? grup.anahtarlar : [])),
)

/** The keys whose text breaks a rule: the failure then names them. */
const bozanlar = (metinler: Metinler, bozuk: (metin: string, anahtar: string) => boolean) =>
  Object.entries(metinler).filter(([anahtar, metin]) => bozuk(metin, anahtar))

test('every text exists in both languages', () => {
  expect(Object.keys(ortakEn)).toEqual(Object.keys(ortakTr))
  expect(Object.keys(uygulamaEn)).toEqual(Object.keys(uygulamaTr))
})

test('a key that stands in both files has one text, whichever file is asked', () => {
  for (const [ortak, uygulama] of [
    [ortakTr, uygulamaTr],
    [ortakEn, uygulamaEn],
  ] as const) {
    expect({ ...uygulama, ...ortak }).toEqual({ ...ortak, ...uygulama })
  }
})

describe.each([
  ['Turkish', tr],
  ['English', en],
])('%s', (_, metinler) => {
  test('no text is empty or has blanks around it', () => {
    expect(bozanlar(metinler, metin => !metin || metin !== metin.trim())).toEqual([])
  })

  test('no text ends with a full stop or colon, since others are joined to it', () => {
    expect(bozanlar(metinler, metin => /[.:]$/.test(metin))).toEqual([])
  })

  test('a text has exactly the placeholders that are filled, without suffixes', () => {
    expect(
      bozanlar(metinler, (metin, anahtar) => {
        const bulunan = new Set(metin.match(/_[\p{L}\d'’]+/gu))
        return `${[...bulunan].sort()}` !== `${[...(yerler.get(anahtar) ?? [])].sort()}`
      }),
    ).toEqual([])
  })

  test('the columns of correct, wrong, blank, net and score have five different letters', () => {
    const { dogru, yanlis, bos, net, puan } = metinler
    expect(new Set([dogru, yanlis, bos, net, puan].map(metin => metin[0])).size).toBe(5)
  })

  test('an exported answer key is understood when it is read again', () => {
    const dogruSay = metinler.dogruSay.toLowerCase()
    expect(metinler.dogruSayilacak.toLowerCase()).toContain(dogruSay)
    expect(metinler.iptalEdildi.toLowerCase()).not.toContain(dogruSay)
  })

  test('the fields of a message template can be told apart', () => {
    const doldur = (sablon: Anahtar, kelime: Anahtar) =>
      metinler[sablon].replace('_item', metinler[kelime])
    const alanlar = [
      metinler.adSoyad,
      metinler.sinif,
      metinler.ogrenciNumara,
      doldur('itemTarihi', 'sinav'),
      doldur('itemTarihi', 'guncelleme'),
      doldur('itemAd', 'sinav'),
      metinler.dogru,
      metinler.yanlis,
      metinler.bos,
      metinler.net,
      metinler.puan,
      metinler.siralama,
      doldur('itemSayisi', 'ogrenci'),
      doldur('itemSayisi', 'soru'),
      metinler.dersSonuclariOzet,
      metinler.dersSonuclariDetayli,
      metinler.kazanimAnaliz,
    ]
    expect(new Set(alanlar.map(alan => alan.toLowerCase())).size).toBe(17)
  })
})

describe('Turkish i', () => {
  test('a text that begins with i begins with İ, and so does every word of a title', () => {
    expect(
      bozanlar(tr, (metin, anahtar) => (basliklar.has(anahtar) ? /(^| )i/ : /^i/).test(metin)),
    ).toEqual([])
  })

  test('a sentence has no capital I or İ inside', () => {
    expect(
      bozanlar(tr, (metin, anahtar) => !basliklar.has(anahtar) && /[Iİ]/.test(metin.slice(1))),
    ).toEqual([])
  })
})
