import {
  BASKA_FORM,
  BAZI_KOSELER_YOK,
  BELIRSIZ,
  BOS,
  COK_KOYU,
  COK_PARLAK,
  COKLU,
  COKLU_ISARET,
  GIZLI,
  HAFIF,
  KIRISIK,
  ODAKLANIYOR,
  OKUNAMADI,
  OKUNDU,
  okunduMu,
  SOLUK,
} from '../../engine/assembly/kodlar'
import { alanTurleri } from '../form/alanOlculeri'
import type { GriResim } from '../platform/resimler'
import { okumalariOyla } from './okumaOylamasi'
import type { NativeSonuc, OptikOkuyucuNative } from './optikOkuyucuNative'
import {
  aydinlat,
  isigiEsitle,
  keskinlestir,
  kucult,
  type ResimIslemi,
  siyahBeyazMi,
  yumusat,
} from './resimIsleme'

// After a camera's frame comes the next one, after a photograph none. So one that leaves a doubt is read again in
// other ways: noise and shadows are different in each, what stands on the sheet isn't.

/** Longer sides show nothing more of a sheet. */
const EN_UZUN = 2400

/** Those that read most come first. */
const YOLLAR: readonly (readonly [ResimIslemi, ...ResimIslemi[]])[] = [
  [yumusat, kucult(0.8)],
  [yumusat, kucult(0.9), keskinlestir],
  [yumusat, kucult(0.62), isigiEsitle],
  [isigiEsitle, yumusat, keskinlestir],
  [yumusat, yumusat, kucult(0.7)],
  [isigiEsitle, yumusat],
  [aydinlat, yumusat],
]

/**
 * So many ways must see the same sheet: more where the photograph itself doesn't show the form, and nearly all where it
 * shows another one, for what a line too many looks like is lost in most of them.
 */
const YETERLI = 2
const FORMSUZ_YETERLI = 3
const BASKA_FORMDA_YETERLI = 6

/** Whether another try could tell nothing more. */
const kesinMi = ({ kod, isaretler }: NativeSonuc) =>
  (kod === OKUNDU || kod === COKLU_ISARET) &&
  isaretler.every(({ degerler }) => degerler.every(deger => deger >= COKLU))

/** One in so many marks may be read otherwise. More lie a line off, or on another sheet. */
const FARK_PAYI = 20

function ayniYerdeMi(a: NativeSonuc, b: NativeSonuc): boolean {
  const digerleri = b.isaretler.flatMap(({ degerler }) => degerler)
  const farklar = a.isaretler
    .flatMap(({ degerler }) => degerler)
    .filter((deger, i) => deger >= 0 && digerleri[i]! >= 0 && deger !== digerleri[i])
  return farklar.length <= Math.max(1, digerleri.length / FARK_PAYI)
}

/** What each of these readings has in one place. */
const degerlerde = (okumalar: readonly NativeSonuc[], alan: number, sira: number) =>
  okumalar.map(({ isaretler }) => isaretler[alan]!.degerler[sira]!)

/** The same reading with other values. */
function degerleriCevir(
  okuma: NativeSonuc,
  cevir: (deger: number, alan: number, sira: number) => number,
): NativeSonuc {
  const isaretler = okuma.isaretler.map((alan, a) => ({
    ...alan,
    degerler: alan.degerler.map((deger, i) => cevir(deger, a, i)),
  }))
  return { ...okuma, isaretler }
}

const gizliSay = ({ isaretler }: NativeSonuc) =>
  isaretler.flatMap(({ degerler }) => degerler).filter(deger => deger === GIZLI).length

/**
 * A fold hides several values. Where the first way misses the print of one at most, thin letters are lost to some of the
 * others: such places are what most see there. Names have so many thin letters that this holds for them in any case.
 */
function katlariAyikla(okumalar: readonly NativeSonuc[]): readonly NativeSonuc[] {
  const [ilk] = okumalar
  const katVar = gizliSay(ilk!) > 1
  return okumalar.map(okuma => {
    const ayiklanan = degerleriCevir(okuma, (deger, a, i) => {
      const adMi = ilk!.isaretler[a]!.formAlanType === alanTurleri.adSoyad
      if (deger !== GIZLI || (katVar && !adMi)) return deger
      const gorulenler = degerlerde(okumalar, a, i).filter(gorulen => gorulen !== GIZLI)
      const ayniMi = gorulenler.every(gorulen => gorulen === gorulenler[0])
      return ayniMi && gorulenler.length * 2 > okumalar.length ? gorulenler[0]! : deger
    })
    const katsiz = okuma.kod === KIRISIK && gizliSay(ayiklanan) === 0
    return katsiz ? { ...ayiklanan, kod: COKLU_ISARET } : ayiklanan
  })
}

/** Where fewer ways see what is hardly darker than noise, and nothing else, the value is blank. */
const HAFIFE_YETERLI = 5
/** So many ways must see a pale stroke, and all in one place: noise moves. */
const SOLUGA_YETERLI = 0.75
/** Where fewer do, and the others see nothing, so many still leave a doubt. */
const SOLUGU_SORAN = 3

/** The bubble that a reading names, or a lower number. */
const baloncugu = (deger: number) => (deger <= SOLUK ? SOLUK - deger : deger)

/** The bubble that nearly all ways see something in, or nothing. */
function soluguBul(gorulenler: readonly number[]): number | undefined {
  const [ilk, ...digerleri] = gorulenler.map(baloncugu).filter(deger => deger >= 0)
  const ayniMi = digerleri.every(deger => deger === ilk)
  return ayniMi && digerleri.length + 1 >= gorulenler.length * SOLUGA_YETERLI ? ilk : undefined
}

function hafifleriAyikla(okumalar: readonly NativeSonuc[]): readonly NativeSonuc[] {
  const gercekMi = (deger: number, hepsi: readonly number[]) => {
    const gorulenler = hepsi.filter(gorulen => gorulen !== BOS)
    const baskasiVar =
      deger <= SOLUK
        ? gorulenler.filter(gorulen => baloncugu(gorulen) === baloncugu(deger)).length >=
          SOLUGU_SORAN
        : gorulenler.some(gorulen => gorulen > HAFIF && gorulen !== GIZLI)
    return baskasiVar || gorulenler.length >= HAFIFE_YETERLI
  }
  const ayikla = (deger: number, a: number, i: number) => {
    if (deger > HAFIF && deger !== BELIRSIZ && deger !== BOS) return deger
    const gorulenler = degerlerde(okumalar, a, i)
    return (
      soluguBul(gorulenler) ??
      (deger > HAFIF ? deger : gercekMi(deger, gorulenler) ? BELIRSIZ : BOS)
    )
  }
  return okumalar.map(okuma => degerleriCevir(okuma, ayikla))
}

/** What two ways see something in is no blank: a faint mark is lost in most of them. */
function izleriSor(oylanan: NativeSonuc, okumalar: readonly NativeSonuc[]): NativeSonuc {
  const sorulan = degerleriCevir(oylanan, (deger, a, i) => {
    const gorulenler = degerlerde(okumalar, a, i).filter(gorulen => gorulen !== BOS)
    if (deger !== BOS || gorulenler.length < YETERLI) return deger
    return gorulenler.every(gorulen => gorulen <= HAFIF) ? HAFIF : COKLU
  })
  const soruluyor = sorulan.isaretler.some(({ degerler }) => degerler.includes(COKLU))
  return sorulan.kod === OKUNDU && soruluyor ? { ...sorulan, kod: COKLU_ISARET } : sorulan
}

/** Reads a photograph, for up to a second. Of the pictures that the reader hands out, the one that the result names counts. */
export function fotografOku(okuyucu: OptikOkuyucuNative, dosya: GriResim | undefined): NativeSonuc {
  // In black and white a tint or a pale mark is made of specks: only together they tell how dark it is.
  const resim = dosya && siyahBeyazMi(dosya) ? yumusat(yumusat(dosya)) : dosya
  const oku = (bu: GriResim | undefined) =>
    okuyucu.dosyalardanOku(['0'], new Map(bu && [['0', bu]]))[0]!
  const ilk = oku(resim)
  if (!resim || kesinMi(ilk) || ilk.kod === COK_KOYU || ilk.kod === COK_PARLAK) return ilk

  const baskiTam = okunduMu(ilk.kod) && ilk.kod !== KIRISIK
  const formVar = okunduMu(ilk.kod) || ilk.kod === ODAKLANIYOR
  const formsuz = ilk.kod === BASKA_FORM ? BASKA_FORMDA_YETERLI : FORMSUZ_YETERLI
  const yeterli = formVar ? YETERLI : formsuz
  /** Readings that see the same sheet, the largest group first. */
  let kumeler: NativeSonuc[][] = okunduMu(ilk.kod) ? [[ilk]] : []
  let kapaliGoren = ilk.kod === BAZI_KOSELER_YOK ? 1 : 0
  const oyla = (sonuncu: boolean) => {
    const [enCok = [], ikinci = []] = kumeler
    // A dark thing there may pass for the corner's square in some ways.
    if (enCok.length < Math.max(yeterli, 2 * ikinci.length, kapaliGoren + 1)) return undefined
    const okumalar = katlariAyikla(sonuncu ? hafifleriAyikla(enCok) : enCok)
    const oylanan = okumalariOyla(okumalar, sonuncu ? okumalar.length : Number.POSITIVE_INFINITY)
    return oylanan && { ...izleriSor(oylanan, okumalar), resimYolu: enCok[0]!.resimYolu }
  }
  let kucuk = resim
  while (Math.max(kucuk.genislik, kucuk.yukseklik) > EN_UZUN) kucuk = kucult(0.5)(kucuk)
  // Several ways begin alike.
  const baslangiclar = new Map<ResimIslemi, GriResim>()
  for (const [ilkIslem, ...digerleri] of YOLLAR) {
    const baslangic = baslangiclar.get(ilkIslem) ?? ilkIslem(kucuk)
    baslangiclar.set(ilkIslem, baslangic)
    const okunan = oku(digerleri.reduce((r, islem) => islem(r), baslangic))
    // It hides marks also from the ways that don't notice it. But the first one then misses print, as under a fold.
    if (okunan.kod === COK_PARLAK && !baskiTam) return { ...ilk, kod: COK_PARLAK, isaretler: [] }
    if (okunan.kod === BAZI_KOSELER_YOK) kapaliGoren++
    if (!okunduMu(okunan.kod)) continue
    const kume = kumeler.find(([digeri]) => ayniYerdeMi(digeri!, okunan))
    if (kume) kume.push(okunan)
    else kumeler.push([okunan])
    kumeler = kumeler.toSorted((a, b) => b.length - a.length)
    const oylanan = oyla(false)
    if (oylanan && kesinMi(oylanan)) return oylanan
  }
  const oylanan = oyla(true)
  // What a single way has seen may lie on the next line.
  if (!oylanan && okunduMu(ilk.kod))
    return { ...ilk, kod: kapaliGoren ? BAZI_KOSELER_YOK : OKUNAMADI, isaretler: [] }
  if (!oylanan) return ilk
  return degerleriCevir(oylanan, deger => Math.max(deger, COKLU))
}
