import { Uyari } from '../common/hatalar'
import { Toplu } from '../db/dbTablo'
import * as db from '../db/kayitlar'
import { alanTurleri } from '../form/alanOlculeri'
import { optikFormlariYukle, standartMi } from '../form/builtIn/standartVeriler'
import { yazi } from '../i18n/metinler'
import type { Ders, OptikForm } from '../model/tablolar'

const kullaniyor = (adlar: readonly string[]) =>
  yazi('dersListedekiFormlardaKullaniliyor', { aynen: adlar.join(', ') })

/** Which of these lessons a form asks for. */
const formunDersleri = ({ alanlar = [] }: OptikForm, dersler: readonly Ders[]) =>
  dersler.filter(({ id }) =>
    alanlar.some(alan => alan.formAlanType === alanTurleri.cevaplar && alan.dersId === id),
  )

/** What is told before lessons are deleted that stand on forms; nothing when none does. */
export async function dersSilmeSorusu(dersler: readonly Ders[]): Promise<string | undefined> {
  const formlar = await optikFormlariYukle()
  const kullananlar = formlar.filter(form => formunDersleri(form, dersler).length > 0)
  return kullananlar.length > 0 ? kullaniyor(kullananlar.map(({ ad }) => ad)) : undefined
}

/**
 * Refuses a merge that would give one form two areas of a lesson, or one exam two keys. Ready-made lessons are
 * known by their numbers: their keys and results would be lost.
 */
export async function dersBirlestirmeyiDenetle(dersler: readonly Ders[]): Promise<void> {
  if (dersler.some(standartMi)) throw new Uyari(yazi('sistemKaydiGuncellenemez'))
  const [formlar, anahtarlar] = await Promise.all([
    db.optikFormlar.sorgula({}, { listeler: true }),
    db.cevapAnahtarlari.sorgula({ dersId: dersler.map(({ id }) => id) }),
  ])
  const form = formlar.find(form => formunDersleri(form, dersler).length > 1)
  if (form) throw new Uyari(kullaniyor([form.ad]))
  const sinavDersleri = new Map<number, number>()
  for (const { sinavId, dersId } of anahtarlar) {
    const sinav =
      (sinavDersleri.get(sinavId) ?? dersId) !== dersId && (await db.sinavlar.bul({ id: sinavId }))
    if (sinav) throw new Uyari(kullaniyor([sinav.ad]))
    sinavDersleri.set(sinavId, dersId)
  }
}

/** Leaves the first lesson under the new name, with all that named the others. Grades don't change. Wholly, or not at all. */
export async function dersleriBirlestir(
  dersler: readonly [Ders, ...Ders[]],
  ad: string,
): Promise<void> {
  await dersBirlestirmeyiDenetle(dersler)
  const [kalan, ...digerleri] = dersler
  const toplu = new Toplu()
  for (const { id } of digerleri)
    await db.dersler.eskiKayitlariYeniUidIleGuncelle(id, kalan.id, toplu)
  await db.dersler.silListe(digerleri, toplu)
  await db.dersler.degistir(kalan.id, { ad }, toplu)
  await toplu.uygula()
}
