import { birKez } from '../../common/birKez'
import { grupla } from '../../common/grupla'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { Sinav } from '../../model/tablolar'
import { artanMi, gore, type RaporSecenekleri } from '../raporSecenekleri'
import type { KumeKagidi, KumeSinavi, SinavKumesi } from '../sinavKumesi'
import { type AgacTanimi, type DersDali, sonucAgaci } from '../sonucAgaci'
import { adaGore, type Kisi, numarayaGore, sayiyaGore, sirala } from '../tables/siralama'
import { ortalamaTopla, type Sayilar, type Sonuc, sonucTopla } from '../tables/toplamlar'

/** A paper in one of its lessons. */
interface KumeSonucu {
  readonly sinav: KumeSinavi
  readonly kagit: KumeKagidi
  readonly sayilar: Sayilar | undefined
  /** What its lesson is worth there. */
  readonly tamPuan: number
}

/** One exam of a class or a student in a lesson. */
export interface SinavSatiri {
  readonly sinav: Sinav
  /** Its place by date, from 1, wherever it stands. */
  readonly sira: number
  readonly sonuc: Sonuc
}
/** A student in one lesson, with the exams in which he has a result. */
export interface OgrenciSinavlariOgrencisi extends Kisi {
  readonly anahtar: string
  readonly sinavlar: readonly SinavSatiri[]
  readonly sonuc: Sonuc
}

type Karsilastirma<K> = (a: K, b: K) => number

const basariyaGore = sayiyaGore(({ sonuc }: { readonly sonuc: Sonuc }) => sonuc.yuzde.puan)
const SINAV_SIRALARI: Readonly<Record<string, Karsilastirma<SinavSatiri>>> = {
  [gore.ad]: (a, b) => dogalKarsilastir(a.sinav.ad, b.sinav.ad),
  [gore.puan]: basariyaGore,
}
const sinavSirasi = ({ siralama }: RaporSecenekleri): Karsilastirma<SinavSatiri> =>
  SINAV_SIRALARI[siralama] ?? sayiyaGore(({ sira }) => sira)
const OGRENCI_SIRALARI: Readonly<Record<string, Karsilastirma<OgrenciSinavlariOgrencisi>>> = {
  [gore.ad]: adaGore,
  [gore.puan]: basariyaGore,
}

/** What is below 0 doesn't lower an average, when it is shown as 0. */
const eksisiz = (sayilar: Sayilar | undefined) =>
  sayilar && (sayilar.net < 0 || sayilar.puan < 0)
    ? { ...sayilar, net: Math.max(0, sayilar.net), puan: Math.max(0, sayilar.puan) }
    : sayilar

const ortalamalariTopla = (altlar: readonly { readonly sonuc: Sonuc }[]) =>
  ortalamaTopla(altlar.map(({ sonuc }) => sonuc))

type KumeTanimi<S> = AgacTanimi<{ readonly id: number }, KumeSonucu, S>

/** Several exams by lesson and class. What the rows tell of their papers is up to each kind of report. */
export function kumeAgaci<S extends { readonly sonuc: Sonuc }>(
  { sinavlar, dersAdlari }: SinavKumesi,
  secenekler: RaporSecenekleri,
  tanim: Pick<KumeTanimi<S>, 'satirlar' | 'satirSirasi'> & Partial<KumeTanimi<S>>,
): DersDali<S>[] {
  const dersler = new Map([...dersAdlari.keys()].map(id => [id, [] as KumeSonucu[]]))
  for (const sinav of sinavlar)
    for (const kagit of sinav.kagitlar)
      for (const [dersId, sayilar] of kagit.dersler)
        dersler.get(dersId)!.push({
          sinav,
          kagit,
          sayilar: secenekler.negatifPuanlar === 1 ? eksisiz(sayilar) : sayilar,
          tamPuan: sinav.tamPuanlar.get(dersId) ?? 0,
        })
  return sonucAgaci(
    {
      topla: (_, __, satirlar) => ortalamalariTopla(satirlar()),
      siniflariTopla: ortalamalariTopla,
      ...tanim,
      dersler: [...dersAdlari].map(([id, ad]) => ({ id, ad })),
      girdiler: ({ id }) => dersler.get(id)!,
      sinif: ({ kagit }) => kagit.sinif,
    },
    secenekler,
  )
}

/** How a class does from exam to exam. */
export const sinavSonuclari = (
  kume: SinavKumesi,
  secenekler: RaporSecenekleri,
): DersDali<SinavSatiri>[] =>
  kumeAgaci(kume, secenekler, {
    satirlar: sonuclar =>
      [...grupla(sonuclar, ({ sinav }) => sinav)].map(([sinav, girenler], sira) => ({
        sinav: sinav.formSeti.sinav,
        sira: sira + 1,
        sonuc: sonucTopla(
          girenler.map(({ sayilar }) => sayilar),
          girenler[0]!.tamPuan,
        ),
      })),
    satirSirasi: sinavSirasi(secenekler),
  })

/** How each student does from exam to exam. */
export const ogrenciSinavSonuclari = (
  kume: SinavKumesi,
  secenekler: RaporSecenekleri,
): DersDali<OgrenciSinavlariOgrencisi>[] =>
  kumeAgaci(kume, secenekler, {
    satirlar: sonuclar =>
      [...grupla(sonuclar, ({ kagit }) => kagit.sahip)].map(([anahtar, girenler]) => {
        const { adSoyad, numara, sinif } = girenler[0]!.kagit
        // Of thousands of students and lessons the screen shows one.
        const hesapla = birKez(() => {
          const sinavlar = girenler.map(({ sinav, sayilar, tamPuan }, sira) => ({
            sinav: sinav.formSeti.sinav,
            sira: sira + 1,
            sonuc: sonucTopla([sayilar], tamPuan),
          }))
          return {
            sinavlar: sirala(sinavlar, sinavSirasi(secenekler), artanMi(secenekler)),
            sonuc: ortalamaTopla(sinavlar.map(({ sonuc }) => sonuc)),
          }
        })
        return {
          anahtar: `${secenekler.gruplandirma === 1 ? sinif : ''} ${anahtar}`,
          adSoyad,
          numara,
          sinif,
          get sinavlar() {
            return hesapla().sinavlar
          },
          get sonuc() {
            return hesapla().sonuc
          },
        }
      }),
    satirSirasi: OGRENCI_SIRALARI[secenekler.siralama] ?? numarayaGore,
  })
