/*
 * Works out students' TYT nets from their graded papers and stores them in their score records.
 * Exams are narrowed to those on a TYT form, their papers are matched to students of the exam's
 * own school, and the lessons on them are mapped to TYT areas, from which the nets are calculated
 * in the way asked for. With no students, or nothing to update, it throws an Uyari before any
 * record is changed.
 */
import { grupla } from '../common/grupla'
import { Uyari } from '../common/hatalar'
import { olumluMesajGoster } from '../common/sorular/bildirimler'
import { Toplu } from '../db/dbTablo'
import * as db from '../db/kayitlar'
import { sabitDersAdi } from '../form/builtIn/hazirDersler'
import { dersBulId, dersleriGetir, optikFormBulId } from '../form/builtIn/standartVeriler'
import { yazi } from '../i18n/metinler'
import { type NetHesaplamaTuru, tytAlani, tytNetleriniHesapla } from './grading/tytNetleri'
import { sahipBulucu } from './kagitSahibi'
import { sonucuVarMi } from './kagitToplami'

const TYT = 2

/** Puts the nets of all TYT practice exams of a student's school into what he brings along to other exams. */
export async function tytNetleriniYaz(tur: NetHesaplamaTuru): Promise<void> {
  const [puanlar, ogrenciler, sinavlar, dersler] = await Promise.all([
    db.ogrenciPuanlari.sorgula(),
    db.ogrenciler.sorgula(),
    db.sinavlar.sorgula(),
    dersleriGetir(),
  ])
  if (ogrenciler.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'ogrenci'))
  // Also those that were switched off since.
  const formIdleri = [...new Set(sinavlar.map(({ optikFormId }) => optikFormId))]
  const formlar = await Promise.all(formIdleri.map(optikFormBulId))
  // A form that is not found drops out here, and its exams with it.
  const tytFormlari = new Set(formlar.flatMap(f => (f?.denemeType === TYT ? f.id : [])))
  const okullar = new Map(
    sinavlar
      .filter(({ optikFormId }) => tytFormlari.has(optikFormId))
      .map(({ id, okulId }) => [id, okulId]),
  )
  const kagitlar = await db.kagitlar.sorgula({ sinavId: [...okullar.keys()] }, { listeler: true })

  const okulunkiler = grupla(ogrenciler, ({ okulId }) => okulId)
  // Each school has a finder of its own, since students of two schools may share a number.
  const bulucular = new Map(
    [...new Set(okullar.values())].map(id => [id, sahipBulucu(okulunkiler.get(id) ?? [])]),
  )
  // Papers for which no owner is found get the key undefined, which no score record asks for.
  const kagitlari = grupla(
    kagitlar.filter(sonucuVarMi),
    kagit => bulucular.get(okullar.get(kagit.sinavId)!)!(kagit).ogrenci?.id,
  )
  const dersIdleri = new Set(kagitlar.flatMap(({ sonuclar }) => sonuclar.map(s => s.dersId)))
  const alanlar = new Map(
    [...dersIdleri].map(id => {
      const ders = dersBulId(dersler, id)
      return [id, ders && tytAlani(sabitDersAdi(ders))]
    }),
  )
  // Students without papers or without a calculated net are left out. For the others just the
  // calculated nets are passed on, so an entered science net stays when no paper has science.
  const guncellenecek = puanlar.flatMap(puan => {
    const ogrencinin = kagitlari.get(puan.ogrenciId)
    const netler = ogrencinin && tytNetleriniHesapla(ogrencinin, tur, alanlar)
    return netler && Object.keys(netler).length > 0 ? [[puan.id, netler] as const] : []
  })
  if (guncellenecek.length === 0)
    throw new Uyari('Puan bilgileri girilmiş ve TYT denemesi okunmuş öğrenci yok')
  const toplu = new Toplu()
  for (const [id, netler] of guncellenecek) await db.ogrenciPuanlari.degistir(id, netler, toplu)
  await toplu.uygula()
  olumluMesajGoster(yazi('islemTamamlandi'))
}
