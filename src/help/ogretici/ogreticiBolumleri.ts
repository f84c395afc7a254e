import { grupla } from '../../common/grupla'
import { dahaYeniMi } from '../../common/surumler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { aramaIcinKatla } from '../../i18n/arama'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { Ogretici, OgreticiGrup } from '../../model/icerikTablolari'
import type { OgreticiIcerigi } from '../icerik/ogreticiKontrolServis'

/** A tutorial or a topic, with what a search looks through. */
interface Aranan<K> {
  readonly kayit: K
  readonly ad: string
  readonly aranan: string
}

/** All tutorials by title, and the topics in their order. */
export interface AramayaHazir {
  readonly ogreticiler: readonly Aranan<Ogretici>[]
  readonly konular: readonly Aranan<OgreticiGrup>[]
}

/** Chips under one title. */
export interface Bolum {
  readonly baslik: string
  readonly konular?: readonly Aranan<OgreticiGrup>[]
  readonly ogreticiler?: readonly Aranan<Ogretici>[]
}

/** Done once: a typed letter only compares. */
export function aramayaHazirla({ ogreticiler, gruplar }: OgreticiIcerigi): AramayaHazir {
  return {
    ogreticiler: ogreticiler
      .map(kayit => ({
        kayit,
        ad: kayit.baslik,
        aranan: aramaIcinKatla([kayit.baslik, kayit.aciklama, kayit.anahtarKelimeler].join('\n')),
      }))
      .sort((a, b) => dogalKarsilastir(a.ad, b.ad)),
    konular: gruplar
      .map(kayit => ({ kayit, ad: kayit.ad, aranan: aramaIcinKatla(kayit.ad) }))
      .sort((a, b) => a.kayit.sira - b.kayit.sira || dogalKarsilastir(a.ad, b.ad)),
  }
}

const bul = <K>(kayitlar: readonly Aranan<K>[], aranan: string) => {
  const katlanmis = aramaIcinKatla(aranan)
  return katlanmis ? kayitlar.filter(kayit => kayit.aranan.includes(katlanmis)) : kayitlar
}

const turundekiler = (ogreticiler: readonly Aranan<Ogretici>[], ...turler: readonly number[]) =>
  ogreticiler.filter(({ kayit }) => turler.includes(kayit.tur))

/** What is shown, in which order: empty sections are left out. */
export type Bolumleyici = (icerik: AramayaHazir, aranan: string) => readonly Bolum[]

/** Whether a tutorial tells of something that this version of the app doesn't have yet. */
export const surumuYetmezMi = ({ surum }: Ogretici): boolean =>
  dahaYeniMi(surum, UygulamaYapilandirma.surum)

function ogreticiBolumleri(hepsi: readonly Aranan<Ogretici>[]): readonly Bolum[] {
  const ogreticiler = hepsi.filter(({ kayit }) => !surumuYetmezMi(kayit))
  const populerler = [...turundekiler(ogreticiler, 3, 4), ...turundekiler(ogreticiler, 1)]
  return [
    { baslik: yazi('populerOgreticiler'), ogreticiler: populerler },
    { baslik: yazi('tumOgreticiler'), ogreticiler },
  ]
}

export const tumBolumler: Bolumleyici = ({ ogreticiler, konular }, aranan) => [
  { baslik: yazi('konular'), konular: bul(konular, aranan) },
  ...ogreticiBolumleri(bul(ogreticiler, aranan)),
]

export const konuBolumleri =
  (grupId: number): Bolumleyici =>
  ({ ogreticiler }, aranan) =>
    ogreticiBolumleri(
      bul(
        ogreticiler.filter(({ kayit }) => kayit.grupId === grupId),
        aranan,
      ),
    )

/** By the version that brought them, the newest first. */
export const yenilikBolumleri: Bolumleyici = ({ ogreticiler }, aranan) => {
  const { surum: uygulama } = UygulamaYapilandirma
  const gelenler = bul(ogreticiler, aranan).filter(
    ({ kayit }) => !dahaYeniMi(kayit.surum, uygulama),
  )
  return [...grupla(gelenler, ({ kayit }) => kayit.surum)]
    .sort(([a], [b]) => Number(dahaYeniMi(b, a)) - Number(dahaYeniMi(a, b)))
    .map(([surum, yeniler]) => ({
      baslik: surum || yazi('ogreticiler'),
      ogreticiler: yeniler.toReversed(),
    }))
}
