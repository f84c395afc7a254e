/*
 * Gathers what the reports of one exam need: its papers first, then the tables that only some
 * exams call for.
 */
import * as db from '../db/kayitlar'
import { ulusalPuanlariHesapla } from '../exam/grading/ulusalSinavlar'
import { ulusalSinavMi } from '../exam/sinavFormSeti'
import { sinavVerisiYukle } from '../exam/sinavVerisi'
import type { Sinav } from '../model/tablolar'
import { anahtarinDersleriyle, type SinavRaporVerisi } from './raporVerisi'

/** Nothing when the exam lacks its school or form, and the teacher left it so. */
export async function sinavRaporVerisiYukle(sinav: Sinav): Promise<SinavRaporVerisi | undefined> {
  const veri = await sinavVerisiYukle(sinav)
  if (!veri) return undefined
  const soruKazanimlari = await db.soruKazanimlari.sinavSoruKazanimlariGetir(veri.formSeti.sinav.id)
  // Each query runs only if needed: outcomes when a question is linked to one, student scores for
  // a national form.
  const [kazanimlar, ogrenciPuanlari] = await Promise.all([
    soruKazanimlari.length > 0 ? db.kazanimlar.sorgula() : [],
    ulusalSinavMi(veri.formSeti.optikForm) ? db.ogrenciPuanlari.sorgula() : [],
  ])
  const ulusalPuanlar = ulusalPuanlariHesapla(veri, ogrenciPuanlari)
  const kagitlar = anahtarinDersleriyle(veri.formSeti, veri.kagitlar)
  // The adjusted papers stand after veri, or its own would overwrite them.
  return { ...veri, kagitlar, ulusalPuanlar, kazanimlar, soruKazanimlari }
}
