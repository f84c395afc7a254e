/*
 * Queries the papers, students and answer keys of all chosen exams together, joins each exam to
 * its form and key, and passes the rest on grouped by exam id. For one student his papers are
 * looked up first, since their ids narrow the paper query.
 */
import { grupla } from '../common/grupla'
import * as db from '../db/kayitlar'
import { ogrencininKagitlari } from '../exam/ogrenciKagitlari'
import { formSetiOlustur, type SinavFormSeti } from '../exam/sinavFormSeti'
import { dersleriGetir, optikFormBulId } from '../form/builtIn/standartVeriler'
import { yeniKayit } from '../model/tablo'
import { type Ogrenci, optikFormTablosu, type Sinav } from '../model/tablolar'
import { type SinavKumesi, sinavKumesiOlustur } from './sinavKumesi'

/** Reads several exams at once; for the reports of one student, his papers alone and what their questions test. */
export async function sinavKumesiYukle(
  secilenler: readonly Sinav[],
  ogrenci?: Ogrenci,
): Promise<SinavKumesi> {
  const sinavId = secilenler.map(({ id }) => id)
  // Its order matters: the loaded forms stand in the same one, so with form ids 7, 9, 7 two are
  // loaded and the third exam finds index 0.
  const formIdleri = [...new Set(secilenler.map(({ optikFormId }) => optikFormId))]
  const okulId = [...new Set(secilenler.map(sinav => sinav.okulId))]
  const kosul = ogrenci
    ? { id: (await ogrencininKagitlari(ogrenci, secilenler)).map(({ id }) => id) }
    : { sinavId }
  // Whole schools are read even for one student, because papers are matched to children among all
  // of them.
  const [kagitlar, ogrenciler, anahtar, formlar, dersler, soruKazanimlari, kazanimlar] =
    await Promise.all([
      db.kagitlar.sorgula(kosul, { listeler: true }),
      db.ogrenciler.sorgula({ okulId }),
      db.cevapAnahtarlari.sorgula({ sinavId }),
      Promise.all(formIdleri.map(optikFormBulId)),
      dersleriGetir(),
      ogrenci ? db.soruKazanimlari.sorgula({ sinavId }) : [],
      ogrenci ? db.kazanimlar.sorgula() : [],
    ])
  const anahtarlar = grupla(anahtar, soru => soru.sinavId)
  const formSetleri = secilenler.map((sinav): SinavFormSeti => {
    const kayitlilar = anahtarlar.get(sinav.id) ?? []
    const form = formlar[formIdleri.indexOf(sinav.optikFormId)]
    if (form) return formSetiOlustur(sinav, form, dersler, kayitlilar)
    // Without its form nobody knows which questions it had, but those of the key still have their points.
    const bosForm = formSetiOlustur(sinav, yeniKayit(optikFormTablosu), dersler, [])
    // The stored key replaces the empty one, and all lessons are kept so that its lessons can be
    // named.
    return { ...bosForm, dersler, anahtar: kayitlilar }
  })
  return sinavKumesiOlustur({
    formSetleri,
    kagitlar: grupla(kagitlar, kagit => kagit.sinavId),
    ogrenciler,
    soruKazanimlari: grupla(soruKazanimlari, kazanim => kazanim.sinavId),
    kazanimlar,
    ogrenci,
  })
}
