import { zorunluMetinDogrula } from '../../common/alanlar/dogrulama'
import { grupla } from '../../common/grupla'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from '../../document/tablo'
import {
  dosyalarBosOlmamali,
  type GovdeSatiri,
  govdeyiBul,
  siraNoMu,
} from '../../document/tabloGovdesi'
import type { Anahtar } from '../../i18n/anahtarlar'
import { duzHarflereKatla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import type { OgrenciGirisi } from '../ogrenciForm/ogrenciGirisi'
import { baslikTaniyici, kendiHucreleri, SABLON, type Yerlesim } from './listeYerlesimi'
import { sinifBasligiMi, sinifBirlestir, ustteYazanSiniflar } from './sinifYazimi'

/** What names are compared by. */
export const sadeAd = (adSoyad: string): string =>
  duzHarflereKatla(adSoyad).replace(/\s+/g, ' ').trim()
export const ogrenciAnahtari = (numara: number, adSoyad: string): string =>
  `${numara} ${sadeAd(adSoyad)}`

/** A student of a file. What the file doesn't say is missing, and the stored value stays. */
export interface OkunanOgrenci {
  readonly yer: DosyadakiYer
  readonly bilgiler: Partial<OgrenciGirisi> & Pick<OgrenciGirisi, 'adSoyad'>
}
/** A row that stands for somebody who can't be taken from it. */
export type OkunamayanOgrenci = Partial<Pick<OgrenciGirisi, 'numara' | 'adSoyad' | 'sinif'>>
export interface OgrenciOkumasi {
  readonly okunanlar: readonly OkunanOgrenci[]
  readonly okunamayanlar: readonly OkunamayanOgrenci[]
  /** What else stands in the files, as `sadeAd` writes it: whose name is among it may stand there. */
  readonly digerMetinler: ReadonlySet<string>
  /** Headings of columns that nobody knows. */
  readonly taninmayanlar: readonly string[]
  /** What can't be taken as it stands there. */
  readonly bulgular: readonly Bulgu[]
}

const SAYILAR = new Set(['numara', 'telefonAnne', 'telefonBaba', 'telefonOgrenci'])

function sablonaUyarMi(satirlar: readonly TabloSatiri[]): boolean {
  const harfli = (metin = '') => /\p{L}/u.test(metin)
  const [ad] = SABLON.adlar
  const sayiYerleri = [...SABLON.sutunlar].flatMap(([{ alan }, yer]) =>
    SAYILAR.has(alan) ? yer : [],
  )
  return (
    satirlar.filter(({ hucreler }) => harfli(hucreler[ad!])).length * 2 > satirlar.length &&
    !satirlar.some(({ hucreler }) => sayiYerleri.some(yer => harfli(hucreler[yer])))
  )
}

/** What a row says of its student, and what of it can't be read. */
function satiriOku({ hucreler, yerlesim }: GovdeSatiri<Yerlesim>, telefonUzunlugu: number) {
  const { adlar, sutunlar, sube } = yerlesim
  const adSoyad = adlar
    .map(sutun => hucreler[sutun] ?? '')
    .join(' ')
    .trim()
  const bilgiler: Record<string, string | number> = {}
  const hatalar: string[] = []
  for (const [{ alan, oku }, sutun] of sutunlar) {
    const okunan = oku(hucreler[sutun] ?? '', telefonUzunlugu)
    if ('hata' in okunan) hatalar.push(okunan.hata)
    else if (okunan.deger !== undefined) bilgiler[alan] = okunan.deger
  }
  if (sube >= 0) bilgiler.sinif = sinifBirlestir(`${bilgiler.sinif ?? ''}`, hucreler[sube] ?? '')
  const bilgisizMi = Object.values(bilgiler).every(deger => deger === '')
  const bosMu = bilgisizMi && hatalar.length === 0
  // "Erkek: 1" stands where numbers do, and "Toplam: 2" where names do.
  const imzaOlabilir = bosMu || (bilgisizMi && /\p{N}/u.test(adSoyad))
  const sirali = siraNoMu(hucreler[yerlesim.sira])
  return { adSoyad, bilgiler, hatalar, bosMu, imzaOlabilir: imzaOlabilir && !sirali, sirali }
}

/**
 * Below a printed list stand its totals and who signs it: names alone, where students have a running number, or all of
 * them one of the school.
 */
function imzaBasiBul(satirlar: readonly ReturnType<typeof satiriOku>[]): number {
  const ilkSirali = satirlar.findIndex(({ sirali }) => sirali)
  if (ilkSirali >= 0) return ilkSirali
  const alti = satirlar.findLastIndex(({ bilgiler }) => bilgiler.numara) + 1
  const hepsiNumarali = satirlar.slice(0, alti).every(satir => satir.bilgiler.numara)
  // Where only the first few were numbered, the others are students too.
  return hepsiNumarali && alti * 2 >= satirlar.length ? alti : satirlar.length
}

/** How often each text stands in the files, in one cell or in two beside each other. */
function metinleriSay(dosyalar: readonly OkunanDosya[]): Map<string, number> {
  const sayilar = new Map<string, number>()
  const say = (metin: string) => sayilar.set(metin, (sayilar.get(metin) ?? 0) + 1)
  for (const { hucreler } of dosyalar.flatMap(({ sayfalar }) => sayfalar).flatMap(s => s.satirlar))
    for (const [yer, metin] of hucreler.entries()) {
      if (!metin) continue
      say(sadeAd(metin))
      if (hucreler[yer + 1]) say(sadeAd(`${metin} ${hucreler[yer + 1]}`))
    }
  return sayilar
}

/** A dash says that there is none. */
const YOK = /^\p{Pd}+$/u

export function ogrencileriOku(
  okunanDosyalar: readonly OkunanDosya[],
  basliklar: ReadonlyMap<Anahtar, readonly string[]>,
  telefonUzunlugu: number,
): OgrenciOkumasi {
  const { listeleriOku, basliklariBirlestir, sutunlariTamamla } = baslikTaniyici(basliklar)
  const dosyalar = okunanDosyalar.map(({ ad, sayfalar }) => ({
    ad,
    sayfalar: sayfalar.map(sayfa => ({ ...sayfa, satirlar: basliklariBirlestir(sayfa.satirlar) })),
  }))
  const { govde, bulgular } = govdeyiBul(dosyalar, {
    basligiOku: ({ hucreler }) => listeleriOku(hucreler),
    sablon: [SABLON],
    sablonaUyarMi,
  })
  const siniflar = ustteYazanSiniflar(dosyalar)
  const ogrenciSatirlari = govde.filter(({ hucreler }) => !sinifBasligiMi(hucreler))
  const listeler = ogrenciSatirlari.flatMap(({ yer, hucreler, yerlesim: yanYanalar }) =>
    yanYanalar.map(yerlesim => ({
      yer,
      yerlesim,
      hucreler: kendiHucreleri(hucreler, yerlesim.aralik).map(m => (YOK.test(m) ? '' : m)),
      ustteki: siniflar(hucreler, yerlesim.aralik),
    })),
  )
  const okunanlar: OkunanOgrenci[] = []
  const alinmayanlar = new Set<string>()
  const taninmayanlar = new Set<string>()
  const okunamayanlar: OkunamayanOgrenci[] = []
  const digerMetinler = metinleriSay(okunanDosyalar)
  for (const liste of grupla(listeler, ({ yerlesim }) => yerlesim).values()) {
    const yerlesim = sutunlariTamamla(liste, telefonUzunlugu)
    for (const baslik of yerlesim.taninmayanlar ?? []) taninmayanlar.add(baslik)
    const satirlar = liste
      .map(satir => ({ ...satir, ...satiriOku({ ...satir, yerlesim }, telefonUzunlugu) }))
      .filter(({ bosMu, adSoyad }) => !bosMu || adSoyad)
    const imzaBasi = imzaBasiBul(satirlar)
    for (const [sira, satir] of satirlar.entries()) {
      const { ustteki, yer, adSoyad, bilgiler, hatalar, imzaOlabilir, sirali } = satir
      for (const baslik of yerlesim.alinmayanlar.filter(baslik => !alinmayanlar.has(baslik))) {
        alinmayanlar.add(baslik)
        const neden = yazi('itemSutunuAlinmayacak', { aynen: baslik })
        const care = yerlesim.sahipsizTelefonlar?.has(baslik) && yazi('telefonBasligiKimin')
        bulgular.push({ yer, kim: '', neden: [neden, care].filter(Boolean).join('. ') })
      }
      const kusur = adSoyad ? zorunluMetinDogrula(adSoyad) : yazi('itemBulunmuyor', 'adSoyad')
      const imzaMi = imzaOlabilir && sira >= imzaBasi
      const ogrenci = { ...bilgiler, ...(!bilgiler.sinif && ustteki), adSoyad }
      if (kusur) hatalar.unshift(kusur)
      else if (imzaMi) hatalar.push(yazi('itemBulunmuyor', 'numara'))
      if (!kusur && !imzaMi) {
        okunanlar.push({ yer, bilgiler: ogrenci })
        digerMetinler.set(sadeAd(adSoyad), (digerMetinler.get(sadeAd(adSoyad)) ?? 0) - 1)
      } else if (adSoyad || sirali || bilgiler.numara || bilgiler.sinif) okunamayanlar.push(ogrenci)
      bulgular.push(...hatalar.map(neden => ({ yer, kim: adSoyad, neden })))
    }
  }
  dosyalarBosOlmamali(dosyalar, okunanlar, bulgular, 'ogrenci')
  // Nobody would miss the class of a sheet that has only its headings.
  const anilanlar = grupla([...okunanlar, ...bulgular], ({ yer }) => `${yer.dosya}/${yer.sayfa}`)
  for (const { ad: dosya, sayfalar } of dosyalar)
    for (const { ad: sayfa, satirlar } of sayfalar)
      if (satirlar[0] && !anilanlar.has(`${dosya}/${sayfa}`))
        bulgular.push({
          yer: { dosya, sayfa, satir: satirlar[0].no },
          kim: '',
          neden: yazi('itemBulunmuyor', 'ogrenci'),
        })
  return {
    okunanlar: tekrarlariBirlestir(okunanlar, bulgular),
    okunamayanlar,
    digerMetinler: new Set([...digerMetinler].flatMap(([metin, adet]) => (adet > 0 ? metin : []))),
    taninmayanlar: [...taninmayanlar],
    bulgular,
  }
}

/** A student who stands in two sheets is one; what the first row lacks comes from the later one. */
function tekrarlariBirlestir(
  okunanlar: readonly OkunanOgrenci[],
  bulgular: Bulgu[],
): OkunanOgrenci[] {
  const tekler = new Map<unknown, OkunanOgrenci>()
  for (const okunan of okunanlar) {
    const { numara = 0, adSoyad } = okunan.bilgiler
    // Without a number they may be two of one name.
    const anahtar = numara ? ogrenciAnahtari(numara, adSoyad) : okunan
    const ilk = tekler.get(anahtar)
    const dolular = Object.entries(ilk?.bilgiler ?? {}).filter(([, deger]) => deger !== '')
    const yeni: Readonly<Record<string, unknown>> = okunan.bilgiler
    if (dolular.some(([alan, deger]) => alan !== 'adSoyad' && (yeni[alan] || deger) !== deger))
      bulgular.push({ yer: okunan.yer, kim: adSoyad, neden: yazi('itemZatenMevcut', 'ogrenci') })
    tekler.set(anahtar, {
      yer: ilk?.yer ?? okunan.yer,
      bilgiler: { ...okunan.bilgiler, ...Object.fromEntries(dolular) },
    })
  }
  return [...tekler.values()]
}
