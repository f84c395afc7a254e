import type { CiktiSecenekleri } from '../../common/ayarlar/formCiktiAyarlari'
import { bilgiMesajiGoster, uyariGoster } from '../../common/bildirimler'
import { DosyaVerisi, zipOlustur } from '../../common/dosyalar'
import { Iptal } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ogrenciler as ogrenciTablosu } from '../../db/kayitlar'
import { buyut } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir, yerelRakamliMetin } from '../../i18n/rakamlar'
import { metinKarsilastir } from '../../i18n/siralama'
import { getMetinYonu } from '../../i18n/yerel'
import type { Ogrenci, OptikForm } from '../../model/tablolar'
import { isci } from '../../platform/isci'
import { FOTOGRAF, numaraMetni } from '../alanOlculeri'
import { alfabeyiSabitle } from '../builtIn/standartVeriler'
import type { FormMetinleri } from '../drawing/formCizimi'
import { renkOku } from '../drawing/renkler'
import { formYerlesimiOlustur, type Kutu } from '../formYerlesimi'
import type { FormIstegi, islemler, SayfaIcerigi, SayfaOgrencisi } from './cikti.isci'
import { type SayfaDuzeni, sayfaDuzeniHesapla } from './sayfaDuzeni'

const cizici = isci<typeof islemler>(
  () => new Worker(new URL('./cikti.isci.ts', import.meta.url), { type: 'module' }),
)

const formMetinleri = (): FormMetinleri => ({
  baslik: [
    yazi('adSoyad'),
    yazi('ogrenciNumara'),
    yazi('sinif'),
    yazi('itemAd', yazi('sinav')),
  ].map(metin => buyut(metin)),
  fotograf: yazi('fotograf'),
  kareUyarisi: yazi('distakiKarelereZararVermeyin'),
  cerceveUyarisi: yazi('disDortgeneZararVermeyin'),
  webAdresi: UygulamaYapilandirma.webSunucusu,
  rakamlar: yerelRakamlaraCevir('0123456789'),
  sagdanSola: getMetinYonu() === 'rtl',
})

const formIstegi = (form: OptikForm, secenekler: CiktiSecenekleri): FormIstegi => ({
  form,
  gorunum: {
    renk: renkOku(secenekler.renk),
    koyuluk: secenekler.koyuluk,
    zebra: secenekler.zebraDeseni === 0,
    uyariYazilari: secenekler.uyariYazilari === 0,
    kenarBosluk: secenekler.kenarBosluk,
  },
  metinler: formMetinleri(),
})

/** To be called where a sheet is likely to be asked for: the first one is then there as fast as the next. */
export const ciziciyiHazirla = (): Promise<void> => cizici.hazirla()

/** The blank sheet for the screen, or the part of it that is seen; `olcek` is pixels per cell. */
export const formuOnizle = (
  form: OptikForm,
  secenekler: CiktiSecenekleri,
  olcek: number,
  bolge?: Kutu,
): Promise<ImageBitmap> => cizici.onizle(formIstegi(form, secenekler), olcek, bolge)

/** JPEG and PNG pictures as one document, a page for each. */
export const resimlerdenPdfOlustur = async (
  ad: string,
  resimler: readonly Blob[],
): Promise<DosyaVerisi> => new DosyaVerisi(ad, 'pdf', await cizici.resimlerdenPdf(ad, resimler))

/** An area that no page can hold is missing on the sheet. */
export function sigmayanAlanlariBildir(form: OptikForm): void {
  const { sigmayanlar } = formYerlesimiOlustur(form)
  if (sigmayanlar.length > 0) uyariGoster(yazi('itemAlanaSigmiyor', sigmayanlar.join(', ')))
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

/** A file to be made. */
interface Is {
  readonly ad: string
  readonly uzanti: 'pdf' | 'png'
  /** How often it tells that it goes on. */
  readonly adim: number
  readonly yap: (ilerleme: (ogrenci?: string) => void) => Promise<Blob>
}

const COK_OGRENCI = 100

/** Pixels per cell. */
const resimOlcegi = (kalite: number) => (kalite >= 1 && kalite <= 7 ? 15 + 5 * kalite : 30)

const bol = <T>(liste: readonly T[], adet: number): T[][] =>
  Array.from({ length: Math.ceil(liste.length / adet) }, (_, i) =>
    liste.slice(i * adet, (i + 1) * adet),
  )

/** In the chosen order, with what their sheets show. */
async function sayfaOgrencileri(
  form: OptikForm,
  ogrenciler: readonly Ogrenci[],
  { siralamaTuru }: CiktiSecenekleri,
): Promise<SayfaOgrencisi[]> {
  const fotografVar = form.bilgilendirmeAlanlari?.some(({ tur }) => tur === FOTOGRAF)
  const fotograflar = fotografVar
    ? await ogrenciTablosu.resimleriGetir(ogrenciler.map(({ id }) => id))
    : undefined
  return ogrenciler
    .toSorted((a, b) =>
      siralamaTuru === 0 ? metinKarsilastir(a.adSoyad, b.adSoyad) : a.numara - b.numara,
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
): Promise<Is[]> {
  const istek = formIstegi(form, secenekler)
  const { sayfa } = formYerlesimiOlustur(form, secenekler.kenarBosluk)
  const duzen = sayfaDuzeniHesapla(sayfa, form.kagitType, secenekler)
  const tekForm = { ...sayfa, yerler: [{ x: 0, y: 0 }], dondurulmus: false }
  const resim = (ad: string, icerik: SayfaIcerigi, yer: SayfaDuzeni = duzen): Is => ({
    ad,
    uzanti: 'png',
    adim: 1,
    yap: ilerleme => {
      ilerleme(ad)
      return cizici.sayfaResmi(istek, yer, icerik, resimOlcegi(secenekler.goruntuKalitesi))
    },
  })
  const pdf = (ad: string, sayfalar: readonly SayfaIcerigi[]): Is => ({
    ad,
    uzanti: 'pdf',
    adim: sayfalar.flat().length,
    yap: ilerleme => cizici.pdf(istek, duzen, sayfalar, yazdirma, ilerleme),
  })
  const birlesikAd = (ad: string) => `${ad} ${yazi('birlestirilmis')}`
  const resimli = secenekler.resim && !yazdirma

  if (!gruplar) {
    const bosSayfa = duzen.yerler.map(() => null)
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
      const kagitlar = sirali.flatMap(o => Array.from({ length: secenekler.kopyaSayisi }, () => o))
      return { ad, sirali, sayfalar: bol(kagitlar, duzen.yerler.length) }
    }),
  )
  if (yazdirma) {
    const sayfalar = siniflar.flatMap(sinif => sinif.sayfalar)
    return [pdf(form.ad, sayfalar)]
  }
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

const TUR_ADLARI = { pdf: () => 'Pdf', png: () => yazi('resim') }

async function dosyalariOlustur(
  form: OptikForm,
  isler: readonly Is[],
  zipli: boolean,
  calisma: Calisma,
): Promise<DosyaVerisi[]> {
  const toplam = isler.reduce((adet, { adim }) => adet + adim, Number(zipli))
  let yapilan = 0
  const ilerle = (neyin: string, tur: string) => {
    calisma.devam()
    const sayac = `${yerelRakamliMetin(++yapilan)} / ${yerelRakamliMetin(toplam)}`
    calisma.ilerlemeYaz([sayac, neyin, yazi('itemOlusturuluyor', tur)].join('\n'))
  }
  const dosyalar: DosyaVerisi[] = []
  for (const { ad, uzanti, yap } of isler) {
    const icerik = await yap(ogrenci => ilerle(ogrenci || ad, TUR_ADLARI[uzanti]()))
    dosyalar.push(new DosyaVerisi(ad, uzanti, icerik))
  }
  if (!zipli) return dosyalar
  ilerle(form.ad, 'Zip')
  return [new DosyaVerisi(form.ad, 'zip', await zipOlustur(dosyalar))]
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
    const zipli = secenekler.zip && !istenen.yazdirma && isler.length > 0
    const dosyalar = await dosyalariOlustur(form, isler, zipli, calisma)
    calisma.devam()
    await alfabeyiSabitle(form)
    return dosyalar
  } catch (hata) {
    if (hata instanceof Iptal) bilgiMesajiGoster(yazi('iptalEdildi'))
    throw hata
  } finally {
    // Gives back the memory that a large document has taken.
    if (istenen.gruplar && istenen.gruplar.flatMap(grup => grup.ogrenciler).length > COK_OGRENCI)
      cizici.durdur()
  }
}
