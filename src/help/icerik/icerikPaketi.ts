import { type DbTablo, Toplu } from '../../db/dbTablo'
import {
  ogreticiAdimBaglari,
  ogreticiAdimlari,
  ogreticiGruplari,
  ogreticiler,
} from '../../db/ogreticiKayitlari'
import { sistemVeritabani } from '../../db/sqliteDb'
import { esitlemedenOku } from '../../model/bicimler'
import * as t from '../../model/icerikTablolari'

/** New and changed tutorials, and what is to be deleted, as the service sends them. */
export type IcerikPaketi = Readonly<Record<'a' | 'b' | 'c' | 'd' | 'e', readonly unknown[]>>
export const BOS_PAKET: IcerikPaketi = { a: [], b: [], c: [], d: [], e: [] }

/** Steps that come with the app have numbers from here on. The service gives none of these. */
export const ILK_YERLESIK_ADIM = 1e12

/** As a deletion counts them. */
const depolar = [ogreticiler, ogreticiAdimBaglari, ogreticiGruplari, ogreticiAdimlari]

function silinecekOku(oge: unknown) {
  const { a: id, b: tur } = (oge ?? {}) as { a: unknown; b: unknown }
  if (!Number.isSafeInteger(id) || !Number.isSafeInteger(tur))
    throw new TypeError('The service named nothing to delete')
  return { id: id as number, depo: depolar[(tur as number) - 1] }
}

function yerineKoy<K extends t.OgreticiAdim | t.OgreticiAdimBag | t.OgreticiGrup | t.Ogretici>(
  depo: DbTablo<K>,
  kayitlar: readonly K[],
  toplu: Toplu,
) {
  void depo.silKosullu({ id: kayitlar.map(({ id }) => id) } as object, toplu)
  void depo.ekleListe(kayitlar, toplu)
}

/** Stores all of it or nothing. What is there already is replaced by its id; with `hepsi` nothing else stays. */
export async function paketiUygula(paket: IcerikPaketi, { hepsi = false } = {}): Promise<void> {
  const baglar = paket.c.map(oge => esitlemedenOku(t.ogreticiAdimBagTablosu, oge))
  const silinecekler = paket.e.map(silinecekOku)
  const toplu = new Toplu(sistemVeritabani)
  if (hepsi) for (const depo of depolar) void depo.silKosullu({}, toplu)
  else {
    // The service's steps of a tutorial take the place of those that came with the app, not one beside them.
    const ogreticiId = baglar.map(bag => bag.ogreticiId)
    const eskiler = await ogreticiAdimBaglari.sorgula({ ogreticiId })
    const yerlesikler = eskiler.filter(({ adimId }) => adimId >= ILK_YERLESIK_ADIM)
    void ogreticiAdimBaglari.silKosullu({ id: yerlesikler.map(({ id }) => id) }, toplu)
  }
  yerineKoy(
    ogreticiler,
    paket.a.map(oge => esitlemedenOku(t.ogreticiTablosu, oge)),
    toplu,
  )
  yerineKoy(ogreticiAdimBaglari, baglar, toplu)
  yerineKoy(
    ogreticiGruplari,
    paket.d.map(oge => esitlemedenOku(t.ogreticiGrupTablosu, oge)),
    toplu,
  )
  yerineKoy(
    ogreticiAdimlari,
    paket.b.map(oge => esitlemedenOku(t.ogreticiAdimTablosu, oge)),
    toplu,
  )
  for (const { id, depo } of silinecekler) void depo?.silKosullu({ id }, toplu)
  await toplu.uygula()
}
