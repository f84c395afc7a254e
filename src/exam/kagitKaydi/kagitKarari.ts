import { alanTurleri } from '../../form/alanOlculeri'
import type { CevapAnahtariSoru, KagitDersSonuc, Ogrenci, Okul } from '../../model/tablolar'
import { kitapcikliCevapVarMi } from '../../model/yanitType'
import type { OkunanKagit } from '../../scan/okumaSonuclari'
import { iptalMi } from '../grading/cevapAnahtari'
import { kagidiDegerlendir, soruListeleriniHazirla } from '../grading/degerlendirme'
import { numaraOku } from '../kagitNumarasi'
import {
  ayniKisininMi,
  type KagittakiKisi,
  ogrenciyeYaz,
  type SahipBulucu,
  sahibineYaz,
  sahipBulucu,
} from '../kagitSahibi'
import { kagitToplami } from '../kagitToplami'
import type { SinavVerisi, SonucluKagit } from '../sinavVerisi'

// What becomes of a paper is decided here, without asking: camera, pictures and editor differ only in who answers.

export type OkumaKaynagi = 'kameradan' | 'resimlerden' | 'elle'

/** A paper that may be stored, and how it was read. */
export interface GelenKagit {
  readonly kagit: SonucluKagit
  /** A stored paper that was corrected: as it was before. */
  readonly ilk?: SonucluKagit
  readonly kaynak: OkumaKaynagi
  /** Not quite sure: a creased sheet, or a question with several marks. */
  readonly kusur?: 'kirisik' | 'ciftISaretli'
  /** The form asks for a booklet, and none is marked. */
  readonly kitapcikBos?: boolean
}

/** What the reader hands over. */
export const okunanKagit = (
  { kagit, durum, kitapcikBos }: OkunanKagit,
  kaynak: 'kameradan' | 'resimlerden',
): GelenKagit => ({
  kagit,
  kaynak,
  kitapcikBos,
  ...(durum === 'okundu' ? {} : { kusur: durum }),
})

/** The exam's options that decide on its papers; see `taramaAyarlari`. */
export interface KayitSecenekleri {
  readonly birdenFazlaSecenek: number
  readonly ayniNumaraliKagitlar: number
  readonly bilgilerEksikIse: number
  readonly otomatikKaydet: boolean
  readonly okunanKagidiOgrencilereKaydet: boolean
  readonly otomatikEslestir: boolean
  readonly sinifGerekli: boolean
  readonly cevaplanmayanSorular: number
  readonly doluKabulSiniri: number
  readonly cevapAnahtariYoksa: number
  readonly kitapcikKontrolu: boolean
  readonly otomatikEslemeKontrolu: boolean
}

/** What can be asked, and what is answered. */
export interface Cevaplar {
  /** A warning. */
  kitapcikBos: true
  /** Whether the check for booklets is to be switched off. */
  kitapcikKontrolu: boolean
  /** Whether half-filled bubbles are to count no more; the sheet is read again then. */
  dusukDoluluk: boolean
  /** Whether a sheet that isn't sure is to be corrected; else it is read again. */
  kusur: boolean
  otomatikEsleme: boolean
  /** Whether matching is never to be offered again. */
  otomatikEslemeKontrolu: boolean
  /** Whose paper it is; null: none of them. */
  ogrenci: Ogrenci | null
  /** Whether it takes the place of the paper before. */
  oncekiKagit: boolean
  /** Whether it is stored though the key has no answer to some questions. */
  anahtarEksik: boolean
  cevaplanmayanSorular: boolean
  /** Not asked of the teacher: who has the number in other schools, and whether there are students at all. */
  digerOkullar: { readonly ogrenciVar: boolean; readonly okul?: Okul | undefined }
  /** A warning. */
  ogrenciYok: true
  /** Whether the exam is to get another school. */
  yanlisOkul: boolean
  /** A warning, once the paper is stored: its picture isn't. */
  resimsiz: true
}
export type SoruTuru = keyof Cevaplar

interface SoruBilgileri {
  kusur: { readonly kusur: 'kirisik' | 'ciftISaretli' }
  ogrenci: { readonly ogrenciler: readonly Ogrenci[] }
  oncekiKagit: { readonly onceki: SonucluKagit }
  anahtarEksik: { readonly sorular: readonly CevapAnahtariSoru[]; readonly kitapcikType: number }
  digerOkullar: { readonly numara: number | undefined }
  yanlisOkul: { readonly okul: Okul }
}
export type Soru = {
  [T in SoruTuru]: {
    readonly tur: T
    /** Options that a yes changes. */
    readonly evetse?: Partial<KayitSecenekleri>
  } & (T extends keyof SoruBilgileri ? SoruBilgileri[T] : unknown)
}[SoruTuru]

/** Why a paper opens in the editor. */
export type DuzenlemeNedeni =
  | 'ciftIsaretlilerEkleUyari'
  | 'kitapcikBos'
  | 'cevaplanmayanSorularVar'
  | 'ogrencininEksikBilgileriniTamamlayin'
  | 'otomatikKaydetKapali'

export type KagitKarari =
  | { readonly karar: 'sor'; readonly soru: Soru }
  | {
      readonly karar: 'kaydet'
      /** Graded. */
      readonly kagit: SonucluKagit
      readonly silinecek?: SonucluKagit | undefined
      readonly yeniOgrenci?: Pick<Ogrenci, 'adSoyad' | 'numara' | 'sinif'> | undefined
    }
  | { readonly karar: 'duzenle'; readonly kagit: SonucluKagit; readonly neden: DuzenlemeNedeni }
  | { readonly karar: 'birak'; readonly neden: BirakmaNedeni }

/**
 * Why a paper isn't stored. `yenidenOku`: the same sheet is looked at again. `zatenVar`: another paper has its number.
 * `okulDegisecek`: the run ends, and the teacher gives the exam another school.
 */
export type BirakmaNedeni =
  | 'yenidenOku'
  | 'vazgecildi'
  | 'zatenVar'
  | 'eksik'
  | 'sahibiBelirsiz'
  | 'kusurlu'
  | 'kitapcikBos'
  | 'anahtarEksik'
  | 'okulDegisecek'

/** What a reading run remembers. */
export interface Kosu {
  readonly veri: SinavVerisi
  /** How often each question was asked in this run. */
  readonly sorulanlar: Readonly<Partial<Record<SoruTuru, number>>>
  /** Until the teacher has switched the check for missing answers off. */
  readonly anahtarDenetlensin: boolean
}

/** From the fifth time on the teacher is asked whether a question is to come again. */
const BIKTIRAN = 4
const UYARI_SAYISI = 2
const NORMAL_DOLULUK = 70
const GOSTER = 1

const sor = (soru: Soru): KagitKarari => ({ karar: 'sor', soru })
const birak = (neden: BirakmaNedeni): KagitKarari => ({
  karar: 'birak',
  neden,
})

const ayniCevaplarMi = (a: SonucluKagit, b: SonucluKagit) =>
  a.kitapcikType === b.kitapcikType &&
  `${a.sonuclar.map(({ cevaplar }) => cevaplar)}` ===
    `${b.sonuclar.map(({ cevaplar }) => cevaplar)}`

/** A form that is read in two passes keeps the lessons of the first. */
function eksikDersleriTamamla(
  { formSeti: { sinav, optikForm } }: SinavVerisi,
  kagit: SonucluKagit,
  onceki: SonucluKagit,
): SonucluKagit {
  if (optikForm.sinavType !== 2) return kagit
  const isaretler = soruListeleriniHazirla(sinav, optikForm, kagit.sonuclar)
  const kalanlar = [...onceki.sonuclar]
  const sonuclar = kagit.sonuclar.map((sonuc, i): KagitDersSonuc => {
    const yer = kalanlar.findIndex(({ dersId }) => dersId === sonuc.dersId)
    const [eski] = yer < 0 ? [] : kalanlar.splice(yer, 1)
    const bosMu = isaretler[i]!.every(({ yanit }) => yanit < 0)
    return eski && bosMu ? { ...sonuc, cevaplar: eski.cevaplar } : sonuc
  })
  return { ...kagit, sonuclar }
}

/** Who it may be. Who has marked a number that nobody has isn't a child whose own paper is there already. */
function adaylariBul(
  sahibiniBul: SahipBulucu,
  kagitlar: readonly SonucluKagit[],
  kagit: SonucluKagit,
): readonly Ogrenci[] {
  const { adaylar } = sahibiniBul(kagit)
  const numarasiVar = sahibiniBul({ ...kagit, adSoyad: '' }).adaylar.length > 0
  if (numarasiVar || !numaraOku(kagit.numara)) return adaylar
  const digerleri = kagitlar.filter(({ id }) => id !== kagit.id)
  return adaylar.filter(
    aday =>
      !digerleri.some(
        diger => sahibiniBul(diger).ogrenci === aday && !ayniCevaplarMi(diger, kagit),
      ),
  )
}

/**
 * What becomes of a paper, with the answers given so far. A question is answered by deciding again with its answer.
 */
export function kagitKarari(
  gelen: GelenKagit,
  kosu: Kosu,
  secenekler: KayitSecenekleri,
  cevaplar: Partial<Cevaplar> = {},
): KagitKarari {
  const { kaynak } = gelen
  const { veri, sorulanlar } = kosu
  const { formSeti, kagitlar, ogrenciler } = veri
  const kameradan = kaynak === 'kameradan'
  const okundu = kameradan || kaynak === 'resimlerden'
  const adAlaniVar = formSeti.optikForm.alanlar?.some(
    ({ formAlanType }) => formAlanType === alanTurleri.adSoyad,
  )
  const sahibiniBul = sahipBulucu(ogrenciler, { okunurken: okundu })
  const sahibi = sahibiniBul(gelen.kagit)

  // Also when that question has just switched the check off.
  const kitapcikUyarisi =
    okundu &&
    gelen.kitapcikBos &&
    (secenekler.kitapcikKontrolu || cevaplar.kitapcikBos) &&
    kitapcikliCevapVarMi(formSeti.anahtar)
  if (kitapcikUyarisi) {
    // Without a word it would be graded by the first booklet.
    if (!kameradan) return birak('kitapcikBos')
    if (!cevaplar.kitapcikBos) return sor({ tur: 'kitapcikBos' })
    if (cevaplar.kitapcikKontrolu === undefined && (sorulanlar.kitapcikBos ?? 0) > BIKTIRAN)
      return sor({ tur: 'kitapcikKontrolu', evetse: { kitapcikKontrolu: false } })
  }

  if (gelen.kusur && !kameradan && okundu) return birak('kusurlu')
  if (gelen.kusur && kameradan) {
    const { kusur } = gelen
    if (secenekler.doluKabulSiniri < NORMAL_DOLULUK && cevaplar.dusukDoluluk === undefined) {
      const evetse = { doluKabulSiniri: NORMAL_DOLULUK }
      if ((sorulanlar.dusukDoluluk ?? 0) < UYARI_SAYISI) return sor({ tur: 'dusukDoluluk', evetse })
    }
    if (cevaplar.dusukDoluluk) return birak('yenidenOku')
    // What a crease hides would be a blank: it is asked about in any case.
    if (kusur === 'kirisik' || secenekler.birdenFazlaSecenek === GOSTER) {
      if (cevaplar.kusur === undefined) return sor({ tur: 'kusur', kusur })
      if (!cevaplar.kusur) return birak('yenidenOku')
      const ogrenci = secenekler.otomatikEslestir ? sahibi.ogrenci : undefined
      return {
        karar: 'duzenle',
        kagit: ogrenciyeYaz(gelen.kagit, ogrenci),
        neden: 'ciftIsaretlilerEkleUyari',
      }
    }
  }

  if (!secenekler.otomatikEslestir && secenekler.otomatikEslemeKontrolu && !adAlaniVar) {
    if (cevaplar.otomatikEsleme === undefined)
      return sor({ tur: 'otomatikEsleme', evetse: { otomatikEslestir: true } })
    const bikti = (sorulanlar.otomatikEsleme ?? 0) > BIKTIRAN
    if (bikti && cevaplar.otomatikEslemeKontrolu === undefined)
      return sor({ tur: 'otomatikEslemeKontrolu', evetse: { otomatikEslemeKontrolu: false } })
  }

  const adaylar = adaylariBul(sahibiniBul, kagitlar, gelen.kagit)
  const okuldaYok = adaylar.length === 0
  const belirsiz = !sahibi.ogrenci && !okuldaYok
  // Who corrects answers of a stored paper was asked before whose it is, or left it so.
  const eskiHali = kagitlar.find(({ id }) => id > 0 && id === gelen.kagit.id)
  const kisiAyni = eskiHali !== undefined && ayniKisininMi(sahibiniBul, eskiHali, gelen.kagit)
  if (belirsiz && kaynak === 'resimlerden') return birak('sahibiBelirsiz')
  if (belirsiz && !kisiAyni && cevaplar.ogrenci === undefined)
    return sor({ tur: 'ogrenci', ogrenciler: adaylar })
  const eslesen = cevaplar.ogrenci ?? sahibi.ogrenci
  // An answer is written down in any case: nobody wants to give it again.
  let kagit = cevaplar.ogrenci
    ? sahibineYaz(gelen.kagit, cevaplar.ogrenci, sahipBulucu(ogrenciler))
    : okundu && secenekler.otomatikEslestir
      ? ogrenciyeYaz(gelen.kagit, sahibi.ogrenci)
      : gelen.kagit

  // Whoever was chosen without a number has none.
  const numarasiz = cevaplar.ogrenci?.numara === 0
  const eksikMi = ({ adSoyad, numara, sinif }: KagittakiKisi) =>
    !adSoyad || (!numara && !numarasiz) || (secenekler.sinifGerekli && !sinif)
  // One that was stored so may stay so.
  const eksik = eksikMi(kagit) && !(eskiHali && eksikMi(eskiHali))
  if (eksik && secenekler.bilgilerEksikIse === 0)
    return kameradan
      ? eksikKagitKarari(kagit, kosu, secenekler, cevaplar, !adAlaniVar, okuldaYok)
      : birak('eksik')
  if (kitapcikUyarisi) return { karar: 'duzenle', kagit, neden: 'kitapcikBos' }

  const onceki = kisiAyni
    ? undefined
    : kagitlar.find(diger => diger !== eskiHali && ayniKisininMi(sahibiniBul, diger, kagit))
  let degistir = onceki && secenekler.ayniNumaraliKagitlar === 1
  if (onceki && secenekler.ayniNumaraliKagitlar === 0) {
    if (kaynak === 'resimlerden') return birak('zatenVar')
    if (cevaplar.oncekiKagit === undefined) return sor({ tur: 'oncekiKagit', onceki })
    // Who shows a stored sheet twice has lost nothing. Another one is of a child who marked a wrong number.
    if (!cevaplar.oncekiKagit)
      return birak(kameradan && !ayniCevaplarMi(kagit, onceki) ? 'zatenVar' : 'vazgecildi')
    degistir = true
  }
  if (onceki && degistir) kagit = eksikDersleriTamamla(veri, kagit, onceki)

  const { kitapcikType } = kagit
  const cevapsizlar = formSeti.anahtar.filter(
    soru => soru.kitapcikType === kitapcikType && soru.yanitType === 0,
  )
  if (
    secenekler.cevapAnahtariYoksa === GOSTER &&
    kosu.anahtarDenetlensin &&
    cevapsizlar.length > 0
  ) {
    if (cevaplar.anahtarEksik === undefined)
      return sor({ tur: 'anahtarEksik', sorular: cevapsizlar, kitapcikType })
    if (!cevaplar.anahtarEksik) return birak('anahtarEksik')
  }

  kagit = kagidiDegerlendir(formSeti, { ...kagit, sinavId: formSeti.sinav.id })
  // A cancelled question is a blank on every paper, and no student has left it out.
  const iptaller = formSeti.anahtar.filter(
    soru => soru.kitapcikType === kitapcikType && iptalMi(soru),
  )
  const bosVar = (kagitToplami(kagit, 'bos') ?? 0) > iptaller.length
  if (secenekler.cevaplanmayanSorular === GOSTER && bosVar) {
    if (kameradan) return { karar: 'duzenle', kagit, neden: 'cevaplanmayanSorularVar' }
    if (!okundu && cevaplar.cevaplanmayanSorular === undefined)
      return sor({ tur: 'cevaplanmayanSorular', evetse: { cevaplanmayanSorular: 0 } })
    if (cevaplar.cevaplanmayanSorular === false) return birak('vazgecildi')
  }
  if (kameradan && !secenekler.otomatikKaydet)
    return { karar: 'duzenle', kagit, neden: 'otomatikKaydetKapali' }

  const numara = numaraOku(kagit.numara)
  const { adSoyad, sinif } = kagit
  const yeniMi = !eslesen && sahibi.yeniOlabilir && !kisiAyni
  const eklensinMi = yeniMi && secenekler.okunanKagidiOgrencilereKaydet && numara && adSoyad
  return {
    karar: 'kaydet',
    kagit,
    silinecek: degistir ? onceki : undefined,
    yeniOgrenci: eklensinMi ? { adSoyad, sinif, numara } : undefined,
  }
}

/** A paper from the camera without name, number or class. */
function eksikKagitKarari(
  kagit: SonucluKagit,
  { sorulanlar }: Kosu,
  { otomatikEslestir }: KayitSecenekleri,
  { digerOkullar, ogrenciYok, yanlisOkul }: Partial<Cevaplar>,
  adAlaniYok: boolean,
  okuldaYok: boolean,
): KagitKarari {
  if (yanlisOkul) return birak('okulDegisecek')
  if (ogrenciYok || yanlisOkul === false) return birak('eksik')
  const uyarilabilir = (tur: SoruTuru) => (sorulanlar[tur] ?? 0) < UYARI_SAYISI
  if (adAlaniYok && okuldaYok && (uyarilabilir('ogrenciYok') || uyarilabilir('yanlisOkul'))) {
    if (!digerOkullar) return sor({ tur: 'digerOkullar', numara: numaraOku(kagit.numara) })
    const { ogrenciVar, okul } = digerOkullar
    if (!ogrenciVar && uyarilabilir('ogrenciYok')) return sor({ tur: 'ogrenciYok' })
    if (okul && otomatikEslestir && uyarilabilir('yanlisOkul'))
      return sor({ tur: 'yanlisOkul', okul })
  }
  return { karar: 'duzenle', kagit, neden: 'ogrencininEksikBilgileriniTamamlayin' }
}
