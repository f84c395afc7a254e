import type { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import type { HazirKayitlar } from '../../lists/kayitListeTanimi'
import { yeniKayit } from '../../model/tablo'
import {
  type Ders,
  type IsaretDeseni,
  type OptikForm,
  type StandartData,
  standartDataTablosu,
} from '../../model/tablolar'
import { alanTurleri } from '../alanOlculeri'
import { varsayilanDersListesi } from './hazirDersler'
import { type Alfabe, alfabeler, varsayilanDesenler } from './hazirDesenler'
import { varsayilanOptikFormlar } from './hazirFormlar'

// What comes with the app isn't copied into the tables: a record of `StandartData` says that it is switched on.

type Numarali = { readonly id: number }

/** Ready-made items have small numbers; the ids of the teacher's own records are times. */
export const standartMi = ({ id }: Numarali): boolean => id < 1000

const FORM = 1
/** With which letters a ready-made form was printed. Its sheets are read by them ever after. */
const ALFABE_TURLERI: Readonly<Record<number, Alfabe>> = { 5: 'turkce', 6: 'latin' }

export interface StandartTuru<K extends Numarali> {
  /** `tur` of the records that switch on, and of those that go with them. */
  readonly turler: readonly [number, ...number[]]
  readonly hazirlar: (acikOlanlar: readonly StandartData[]) => readonly K[]
  readonly kendiKayitlari: () => Promise<readonly K[]>
  readonly adi: (kayit: K) => string
}

export const standartFormlar: StandartTuru<OptikForm> = {
  turler: [FORM, ...Object.keys(ALFABE_TURLERI).map(Number)],
  hazirlar: acikOlanlar => {
    const alfabeler = new Map(
      acikOlanlar.flatMap(({ tur, kayitId }) => {
        const alfabe = ALFABE_TURLERI[tur]
        return alfabe ? [[kayitId, alfabe]] : []
      }),
    )
    return varsayilanOptikFormlar(no => alfabeler.get(no))
  },
  kendiKayitlari: () => db.optikFormlar.sorgula({}, { listeler: true }),
  adi: ({ ad }) => ad,
}
export const standartDersler: StandartTuru<Ders> = {
  turler: [2],
  hazirlar: varsayilanDersListesi,
  kendiKayitlari: () => db.dersler.sorgula(),
  adi: ({ ad }) => ad,
}
export const standartDesenler: StandartTuru<IsaretDeseni> = {
  turler: [3],
  hazirlar: varsayilanDesenler,
  kendiKayitlari: () => db.isaretDesenleri.sorgula(),
  adi: ({ desen }) => desen,
}

/** Says of every ready-made item whether it is switched on. */
const standartVerileriYukle = (): Promise<StandartData[]> => db.standartDatalar.sorgula()

const acikMi =
  (acikOlanlar: readonly StandartData[], [acan]: readonly number[]) =>
  ({ id }: Numarali) =>
    acikOlanlar.some(({ tur, kayitId }) => tur === acan && kayitId === id)

/** The teacher's own records, then the ready-made ones that are switched on. */
export async function hepsiniYukle<K extends Numarali>(turu: StandartTuru<K>): Promise<K[]> {
  const [acikOlanlar, kendiKayitlari] = await Promise.all([
    standartVerileriYukle(),
    turu.kendiKayitlari(),
  ])
  const hazirlar = turu.hazirlar(acikOlanlar).filter(acikMi(acikOlanlar, turu.turler))
  return [...kendiKayitlari, ...hazirlar]
}
export const optikFormlariYukle = (): Promise<OptikForm[]> => hepsiniYukle(standartFormlar)
export const dersleriGetir = (): Promise<Ders[]> => hepsiniYukle(standartDersler)
export const desenleriGetir = (): Promise<IsaretDeseni[]> => hepsiniYukle(standartDesenler)

/** The form of an exam; a ready-made one also while it is switched off. */
export async function optikFormBulId(id: number): Promise<OptikForm | undefined> {
  if (!standartMi({ id })) return db.optikFormlar.getir(id)
  return standartFormlar.hazirlar(await standartVerileriYukle())[id - 1]
}

/** Ready-made forms name their lessons also while those are switched off. */
export const dersBulId = (dersler: readonly Ders[], id: number): Ders | undefined =>
  dersler.find(ders => ders.id === id) ?? varsayilanDersListesi()[id - 1]

/**
 * Switches ready-made items on. One that would have the same name as a record of the teacher stays off; the
 * answer names these.
 */
export async function standartKayitEkle<K extends Numarali>(
  turu: StandartTuru<K>,
  nolar: readonly number[] = turu.hazirlar([]).map(({ id }) => id),
): Promise<string[]> {
  const [acikOlanlar, kendiKayitlari] = await Promise.all([
    standartVerileriYukle(),
    turu.kendiKayitlari(),
  ])
  const adlar = new Set(kendiKayitlari.map(turu.adi))
  const acik = acikMi(acikOlanlar, turu.turler)
  const kapalilar = turu
    .hazirlar(acikOlanlar)
    .filter(kayit => nolar.includes(kayit.id) && !acik(kayit))
  const [tur] = turu.turler
  await db.standartDatalar.ekleListe(
    kapalilar
      .filter(kayit => !adlar.has(turu.adi(kayit)))
      .map(({ id: kayitId }) => yeniKayit(standartDataTablosu, { tur, kayitId })),
  )
  return kapalilar.map(turu.adi).filter(ad => adlar.has(ad))
}

/** Switches a ready-made item off. It can be switched on again. */
export async function standartKayitSil<K extends Numarali>(
  { turler }: StandartTuru<K>,
  { id: kayitId }: K,
  toplu?: Toplu,
): Promise<boolean> {
  const kayitlar = await db.standartDatalar.sorgula({ tur: turler, kayitId })
  return db.standartDatalar.silListe(kayitlar, toplu)
}

/** How a record list treats what comes with the app. */
export const hazirKayitlar = <K extends Numarali>(
  turu: StandartTuru<K>,
  metin?: DuzAnahtar,
): HazirKayitlar<K> => ({
  mi: standartMi,
  kapat: (kayit, toplu) => standartKayitSil(turu, kayit, toplu),
  metin,
  hepsiniAc: () => standartKayitEkle(turu),
})

/**
 * Keeps the letters of a ready-made form as they are now. To be called before one of its sheets is printed,
 * handed over or read: after a change of language it would be read with the wrong letters.
 */
export async function alfabeyiSabitle({ id: kayitId, alanlar = [] }: OptikForm): Promise<void> {
  const adAlani = alanlar.find(({ formAlanType }) => formAlanType === alanTurleri.adSoyad)
  if (!standartMi({ id: kayitId }) || !adAlani) return
  const turler = Object.keys(ALFABE_TURLERI).map(Number)
  if (await db.standartDatalar.bul({ tur: turler, kayitId })) return
  const tur = turler.find(tur => alfabeler[ALFABE_TURLERI[tur]!] === adAlani.desen)
  await db.standartDatalar.ekle(yeniKayit(standartDataTablosu, { tur, kayitId }))
}
