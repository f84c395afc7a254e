/*
 * Plans which files a form and its settings call for, and has them made. The blank sheet is laid
 * out and drawn first, then the students are sorted, copied and split into pages, and each file
 * becomes a job that builds its pages only when it is run. The jobs run in the planned order,
 * which is also the order of the files handed back. The last blank sheet is remembered and shared
 * with the on-screen preview. After success the letters of the form are fixed, and a cancelled run
 * is reported and thrown on.
 */
import { Iptal } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { bilgiMesajiGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ogrenciler as ogrenciTablosu } from '../../db/kayitlar'
import {
  type BelgeSayfasi,
  type Cizim,
  ciziciyiBirak,
  cizimOlustur,
  pdfOlustur,
  sayfaResmiOlustur,
} from '../../document/belge'
import { type DosyaIsi, dosyalariYap } from '../../document/dosyaIsleri'
import type { DosyaVerisi } from '../../document/dosyalar'
import { renkOku } from '../../document/renkler'
import { buyut } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import { sagdanSolaMi } from '../../i18n/yerel'
import type { Ogrenci, OptikForm } from '../../model/tablolar'
import { FOTOGRAF, numaraMetni } from '../alanOlculeri'
import { alfabeyiSabitle } from '../builtIn/standartVeriler'
import type { CiktiSecenekleri } from '../ciktiAyarlari/formCiktiAyarlari'
import { type FormGorunumu, type FormMetinleri, formCiz } from '../drawing/formCizimi'
import { type FormOgrencisi, ogrenciCiz } from '../drawing/ogrenciCizimi'
import { type FormYerlesimi, formYerlesimiOlustur } from '../formYerlesimi'
import { type SayfaDuzeni, sayfaDuzeniHesapla } from './sayfaDuzeni'

const formMetinleri = (): FormMetinleri => ({
  baslik: [yazi('adSoyad'), yazi('ogrenciNumara'), yazi('sinif'), yazi('itemAd', 'sinav')].map(
    metin => buyut(metin),
  ),
  fotograf: yazi('fotograf'),
  kareUyarisi: yazi('distakiKarelereZararVermeyin'),
  cerceveUyarisi: yazi('disDortgeneZararVermeyin'),
  webAdresi: UygulamaYapilandirma.webSunucusu,
  rakamlar: yerelRakamlaraCevir('0123456789'),
  sagdanSola: sagdanSolaMi(),
})

/** A blank sheet, and what is needed to write on it for a student. */
interface BosForm {
  readonly yerlesim: FormYerlesimi
  readonly metinler: FormMetinleri
  readonly cizim: Cizim
}
let sonForm: (BosForm & { readonly istek: string }) | undefined

/** A preview asks for the same sheet again and again. */
function bosFormOlustur(form: OptikForm, secenekler: CiktiSecenekleri): BosForm {
  // In the settings for stripes and warning texts 0 stands for on, hence the comparisons.
  const gorunum: FormGorunumu = {
    renk: renkOku(secenekler.renk),
    koyuluk: secenekler.koyuluk,
    zebra: secenekler.zebraDeseni === 0,
    uyariYazilari: secenekler.uyariYazilari === 0,
    kenarBosluk: secenekler.kenarBosluk,
  }
  const metinler = formMetinleri()
  // The texts are part of the key, so a change of language gives a new sheet. Number of copies and
  // picture quality are not, as they leave the sheet itself unchanged.
  const istek = JSON.stringify([form, gorunum, metinler])
  if (sonForm?.istek !== istek) {
    const yerlesim = formYerlesimiOlustur(form, gorunum.kenarBosluk)
    const cizim = cizimOlustur(yerlesim.sayfa, formCiz(yerlesim, gorunum, metinler))
    sonForm = { istek, yerlesim, metinler, cizim }
  }
  return sonForm
}

/** The blank sheet, to be shown on the screen. */
export const bosFormCizimi = (form: OptikForm, secenekler: CiktiSecenekleri): Cizim =>
  bosFormOlustur(form, secenekler).cizim

/** Whose sheets lie on a page; `null` is a blank one. */
type SayfaIcerigi = readonly (FormOgrencisi | null)[]

/**
 * All parts share one drawing as their template and differ only in place and in the steps of their
 * student. There must not be more entries than places: a sheet beyond them would have no position.
 */
const sayfaOlustur = (
  { cizim, yerlesim, metinler }: BosForm,
  { genislik, yukseklik, yerler, dondurulmus }: SayfaDuzeni,
  icerik: SayfaIcerigi,
): BelgeSayfasi => ({
  genislik,
  yukseklik,
  parcalar: icerik.map((ogrenci, sira) => ({
    ...yerler[sira]!,
    genislik: cizim.genislik,
    yukseklik: cizim.yukseklik,
    dondurulmus,
    kalip: cizim,
    adimlar: ogrenci ? ogrenciCiz(yerlesim, ogrenci, metinler) : [],
    ad: ogrenci?.adSoyad,
  })),
})

/** An area that no page can hold is missing on the sheet. */
export function sigmayanAlanlariBildir(form: OptikForm): void {
  const { sigmayanlar } = formYerlesimiOlustur(form)
  if (sigmayanlar.length > 0)
    uyariGoster(yazi('itemAlanaSigmiyor', { aynen: sigmayanlar.join(', ') }))
}

/** Students whose sheets belong together, such as a class. */
export interface OgrenciGrubu {
  readonly ad: string
  readonly ogrenciler: readonly Ogrenci[]
}
interface Istenen {
  /** Without students the sheets stay blank. */
  readonly gruplar?: readonly OgrenciGrubu[]
  /** One PDF for the printer, whatever files are chosen. */
  readonly yazdirma?: boolean
}

const COK_OGRENCI = 100

/** Pixels per cell. */
const resimOlcegi = (kalite: number) => (kalite >= 1 && kalite <= 7 ? 15 + 5 * kalite : 30)

/**
 * Cuts a list into pieces of `adet`, which must be at least 1. Five items in twos become 2, 2 and
 * 1, and an empty list gives no pieces.
 */
const bol = <T>(liste: readonly T[], adet: number): T[][] =>
  Array.from({ length: Math.ceil(liste.length / adet) }, (_, i) =>
    liste.slice(i * adet, (i + 1) * adet),
  )

/** In the chosen order, with what their sheets show. */
async function sayfaOgrencileri(
  form: OptikForm,
  ogrenciler: readonly Ogrenci[],
  { siralamaTuru }: CiktiSecenekleri,
): Promise<FormOgrencisi[]> {
  // Photos are fetched only for a form with an area for them, and then in one request for the
  // whole group. Otherwise every student goes on without one.
  const fotografVar = form.bilgilendirmeAlanlari?.some(({ tur }) => tur === FOTOGRAF)
  const fotograflar = fotografVar
    ? await ogrenciTablosu.resimleriGetir(ogrenciler.map(({ id }) => id))
    : undefined
  // Sorts a copy, so the caller's list keeps its order.
  return ogrenciler
    .toSorted((a, b) =>
      siralamaTuru === 0 ? dogalKarsilastir(a.adSoyad, b.adSoyad) : a.numara - b.numara,
    )
    .map(({ id, adSoyad, numara, sinif }) => ({
      adSoyad,
      numara,
      sinif,
      resim: fotograflar?.get(id),
    }))
}

async function isleriPlanla(
  form: OptikForm,
  secenekler: CiktiSecenekleri,
  { gruplar, yazdirma = false }: Istenen,
): Promise<DosyaIsi[]> {
  const bosForm = bosFormOlustur(form, secenekler)
  const { sayfa } = bosForm.yerlesim
  const duzen = sayfaDuzeniHesapla(sayfa, form.kagitType, secenekler)
  // A page exactly as large as one sheet, upright and without a second place, for pictures that
  // show a single sheet.
  const tekForm = { ...sayfa, yerler: [{ x: 0, y: 0 }], dondurulmus: false }
  // One picture counts as one step of progress. Quality 1 gives 20 pixels to a cell, 3 gives 30
  // and 7 gives 50; a value outside 1 to 7 falls back to 30.
  const resim = (ad: string, icerik: SayfaIcerigi, yer: SayfaDuzeni = duzen): DosyaIsi => ({
    ad,
    uzanti: 'png',
    adim: 1,
    yap: ilerleme => {
      ilerleme(ad)
      return sayfaResmiOlustur(
        sayfaOlustur(bosForm, yer, icerik),
        resimOlcegi(secenekler.goruntuKalitesi),
      )
    },
  })
  // Progress is counted in sheets, not pages: three pages of two are six steps.
  const pdf = (ad: string, sayfalar: readonly SayfaIcerigi[]): DosyaIsi => ({
    ad,
    uzanti: 'pdf',
    adim: sayfalar.flat().length,
    yap: ilerleme =>
      pdfOlustur(
        {
          baslik: form.ad,
          sayfalar: sayfalar.map(icerik => sayfaOlustur(bosForm, duzen, icerik)),
          yazdirilacak: yazdirma,
        },
        ilerleme,
      ),
  })
  const birlesikAd = (ad: string) => `${ad} ${yazi('birlestirilmis')}`
  const resimli = secenekler.resim && !yazdirma

  // No groups at all means blank sheets, while an empty list of groups goes on below and yields no
  // class files.
  if (!gruplar) {
    // One blank sheet for each place, so the page is full.
    const bosSayfa = duzen.yerler.map(() => null)
    // The picture of the whole page is added only if the page differs in width from the sheet.
    // Otherwise it would show the same as the single one.
    return [
      ...(secenekler.pdf || yazdirma ? [pdf(form.ad, [bosSayfa])] : []),
      ...(resimli ? [resim(form.ad, [null], tekForm)] : []),
      ...(resimli && duzen.genislik !== sayfa.genislik
        ? [resim(birlesikAd(form.ad), bosSayfa)]
        : []),
    ]
  }
  const siniflar = await Promise.all(
    gruplar.map(async ({ ad, ogrenciler }) => {
      const sirali = await sayfaOgrencileri(form, ogrenciler, secenekler)
      // Copies of a student follow each other: two copies for A and B give A, A, B, B, so with two
      // places each page belongs to one student.
      const kagitlar = sirali.flatMap(o => Array.from({ length: secenekler.kopyaSayisi }, () => o))
      return { ad, sirali, sayfalar: bol(kagitlar, duzen.yerler.length) }
    }),
  )
  if (yazdirma) {
    // Pages were split class by class, so a class starts on a new page. Two classes of three
    // students with two places need four pages, though six sheets would fit on three.
    const sayfalar = siniflar.flatMap(sinif => sinif.sayfalar)
    return [pdf(form.ad, sayfalar)]
  }
  // Single pictures are made once per student, however many copies are asked for. Empty parts of
  // their names are dropped, so no double space is left.
  return siniflar.flatMap(({ ad, sirali, sayfalar }) => [
    // First: below the pictures of a class nobody would find it.
    ...(secenekler.pdf ? [pdf(birlesikAd(ad), sayfalar)] : []),
    ...(resimli ? sayfalar.map((icerik, i) => resim(`${ad} ${i + 1}`, icerik)) : []),
    ...(secenekler.tekilResim
      ? sirali.map(o =>
          resim([ad, numaraMetni(o), o.adSoyad].filter(Boolean).join(' '), [o], tekForm),
        )
      : []),
  ])
}

/**
 * Makes the files of a form: blank, or with a sheet for each student. When the teacher cancels, it says so and
 * hands nothing over.
 */
export async function formCiktisiOlustur(
  form: OptikForm,
  secenekler: CiktiSecenekleri,
  calisma: Calisma,
  istenen: Istenen = {},
): Promise<DosyaVerisi[]> {
  sigmayanAlanlariBildir(form)
  try {
    const isler = await isleriPlanla(form, secenekler, istenen)
    // What is printed must stay a plain PDF, so it is not packed even when the settings ask for
    // it.
    const zipli = secenekler.zip && !istenen.yazdirma
    const dosyalar = await dosyalariYap(isler, calisma, zipli ? form.ad : undefined)
    calisma.devam()
    // Comes last, so that a run which is cancelled or fails while its files are made does not fix
    // the letters of the form.
    await alfabeyiSabitle(form)
    return dosyalar
  } catch (hata) {
    // The error goes on to the caller after the message, so a cancelled run cannot be taken for a
    // finished one.
    if (hata instanceof Iptal) bilgiMesajiGoster(yazi('iptalEdildi'))
    throw hata
  } finally {
    // Runs after success and failure alike. Students are counted over all groups and without their
    // copies; exactly 100 is not yet many.
    if (istenen.gruplar && istenen.gruplar.flatMap(grup => grup.ogrenciler).length > COK_OGRENCI)
      ciziciyiBirak()
  }
}
