/*
 * Carries the records of the old app into the present tables, with all writes going through the
 * same `toplu`. Each stored list can yield a map from old ids to new ones, and later lists use it
 * to point at the right records. So the order is fixed: what others refer to must be stored before
 * them, such as exams before papers and papers before results.
 */
import type { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { eskiAlaniDonustur, eskiFormuDonustur } from '../../form/eskiOptikForm'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { telefonuDuzelt } from '../../school/telefon'
import type { EskiVeriler } from './eskiTablolar'

type Eski = { readonly id: number }

/** From old ids to new ones. What isn't there is 0: none. */
class Harita {
  readonly #yeniler = new Map<number, number>()
  /**
   * Pairs by position, so the new list must have the order and length of the old one. Old ids 7
   * and 3 stored as 1 and 2 make `bul(7)` 1 and `bul(3)` 2, while `bul(9)` gives 0.
   */
  bagla(eskiler: readonly Eski[], yeniler: readonly Eski[]): this {
    eskiler.forEach(({ id }, sira) => {
      this.#yeniler.set(id, yeniler[sira]!.id)
    })
    return this
  }
  bul = (eskiId: number): number => this.#yeniler.get(eskiId) ?? 0
}

/**
 * Writes old records as new ones, tied together as before. Answers each old paper with what it has become, for its
 * picture.
 */
export async function eskiDataDonustur(
  { kayitlar: eski }: EskiVeriler,
  toplu: Toplu,
): Promise<[eski: EskiVeriler['kayitlar']['kagit'][number], yeni: t.Kagit][]> {
  /** Stores a list and answers how its old ids lead to the new records. */
  const aktar = async <E extends Eski, K>(
    eskiler: readonly E[],
    tablo: { ekleListe: (kayitlar: K[], toplu: Toplu) => Promise<readonly Eski[]> },
    donustur: (eski: E) => K,
  ) => new Harita().bagla(eskiler, await tablo.ekleListe(eskiler.map(donustur), toplu))

  const ders = await aktar(eski.ders, db.dersler, ({ ad }) => yeniKayit(t.dersTablosu, { ad }))
  // The map is dropped, since nothing below refers to a pattern.
  await aktar(eski.desen, db.isaretDesenleri, ({ desen }) =>
    yeniKayit(t.isaretDeseniTablosu, { desen }),
  )
  // The old app kept a text for each question.
  const metinler = [...new Set(eski.kazanim.map(({ kazanim }) => kazanim))]
  // One record for each different text: questions with the texts A, B and A give two records, and
  // the first and third share one.
  const yeniKazanimlar = await db.kazanimlar.ekleListe(
    metinler.map(kazanim => yeniKayit(t.kazanimTablosu, { kazanim })),
    toplu,
  )
  // Keyed by text, as the old questions have no id for it. Each text looked up further down comes
  // from the same list, so it is found there.
  const kazanimlar = new Map(metinler.map((metin, sira) => [metin, yeniKazanimlar[sira]!.id]))
  const okul = await aktar(eski.okul, db.okullar, ({ ad }) => yeniKayit(t.okulTablosu, { ad }))
  const form = await aktar(eski.optikForm, db.optikFormlar, kayit => ({
    ...eskiFormuDonustur(kayit),
    // Ready-made ones come with the app.
    olusturulmaType: 0,
  }))
  const grup = await aktar(eski.sinavGrup, db.sinavGruplari, ({ ad, arsivlendi, ...renkler }) =>
    yeniKayit(t.sinavGrupTablosu, {
      ad,
      arsivlendi: Number(arsivlendi),
      renkR: renkler.renkR,
      renkG: renkler.renkG,
      renkB: renkler.renkB,
      renkVar: 1,
    }),
  )
  await aktar(eski.smsSablon, db.mesajSablonlari, ({ ad, mesaj }) =>
    yeniKayit(t.mesajSablonTablosu, { ad, mesaj }),
  )
  // An exam whose school, form or group is not among the old records is still carried over, with 0
  // in that place.
  const sinav = await aktar(eski.sinav, db.sinavlar, s =>
    yeniKayit(t.sinavTablosu, {
      ad: s.ad,
      okulId: okul.bul(s.okulId),
      optikFormId: form.bul(s.optikFormId),
      sinavGrupId: grup.bul(s.sinavGrupId),
      duzeltmeType: s.duzeltmeType,
      soruSayisi: s.soruSayisi,
      arsivlendi: Number(s.arsivlendi),
      tarihOlusturulma: s.tarihOlusturulma,
    }),
  )
  // `id` is taken out so that the old one doesn't slip into the new record with the rest.
  await aktar(eski.cevapAnahtari, db.cevapAnahtarlari, ({ id, sinavId, dersId, ...soru }) =>
    yeniKayit(t.cevapAnahtariTablosu, {
      ...soru,
      sinavId: sinav.bul(sinavId),
      dersId: ders.bul(dersId),
    }),
  )
  // Stored without `aktar`, which would keep only the ids: the new records themselves are needed
  // for the answer at the end.
  const yeniKagitlar = await db.kagitlar.ekleListe(
    eski.kagit.map(({ sinavId, adSoyad, sinif, numara, kitapcikType }) =>
      yeniKayit(t.kagitTablosu, {
        sinavId: sinav.bul(sinavId),
        adSoyad,
        sinif,
        numara,
        kitapcikType,
      }),
    ),
    toplu,
  )
  const kagit = new Harita().bagla(eski.kagit, yeniKagitlar)
  await aktar(eski.kazanim, db.soruKazanimlari, ({ sinavId, dersId, soruNo, kazanim }) =>
    yeniKayit(t.soruKazanimTablosu, {
      sinavId: sinav.bul(sinavId),
      dersId: ders.bul(dersId),
      kazanimId: kazanimlar.get(kazanim)!,
      soruNo,
    }),
  )
  // The old phone numbers pass through `telefonuDuzelt`, and a missing picture becomes null.
  const ogrenci = await aktar(eski.ogrenci, db.ogrenciler, o =>
    yeniKayit(t.ogrenciTablosu, {
      okulId: okul.bul(o.okulId),
      adSoyad: o.adSoyad,
      numara: o.numara,
      sinif: o.sinif,
      telefonAnne: telefonuDuzelt(o.telefonAnne),
      telefonBaba: telefonuDuzelt(o.telefonBaba),
      telefonOgrenci: telefonuDuzelt(o.telefonOgrenci),
      resim: o.resim ?? null,
    }),
  )
  // The scores sat in the student's own record and now get a table of their own. The old `id` is
  // kept to find the student.
  const puanlar = eski.ogrenci.map(o => ({
    id: o.id,
    diplomaPuani: o.diplomaPuani,
    tytTurkceNet: o.tytTurkceNet,
    tytMatematikNet: o.tytMatematikNet,
    tytSosyalNet: o.tytSosyalNet,
    tytFenNet: o.tytFenNet,
  }))
  // A student whose five values are all 0 gets no score record; a single other value is enough to
  // store all five. `id` is left out of the test, or it would count as such a value.
  await aktar(
    puanlar.filter(({ id, ...degerler }) => Object.values(degerler).some(deger => deger !== 0)),
    db.ogrenciPuanlari,
    ({ id, ...degerler }) =>
      yeniKayit(t.ogrenciPuanTablosu, { ...degerler, ogrenciId: ogrenci.bul(id) }),
  )
  // The looked-up ids come after the spread, so they replace any of the same name in the converted
  // field.
  await aktar(eski.optikFormAlan, db.optikFormAlanlari, alan => ({
    ...eskiAlaniDonustur(alan),
    optikFormId: form.bul(alan.optikFormId),
    dersId: ders.bul(alan.dersId),
  }))
  await aktar(eski.smsGonderim, db.smsGonderimleri, g =>
    yeniKayit(t.smsGonderimTablosu, {
      sinavId: sinav.bul(g.sinavId),
      alici: telefonuDuzelt(g.telefon),
      gonderimType: g.gonderimType,
      islemTarihi: g.islemTarihi,
    }),
  )
  // Leads from an old paper to its old exam, both still with old ids.
  const sinavi = new Map(eski.kagit.map(({ id, sinavId }) => [id, sinavId]))
  // The paper's exam comes first, and the result's own only if the paper is unknown. A result of
  // paper 5, which belongs to old exam 2, is tied to whatever exam 2 has become. The old `id` and
  // `tarihDuzenleme` are not carried over.
  await aktar(eski.sonuc, db.kagitDersSonuclari, ({ id, tarihDuzenleme, ...sonuc }) =>
    yeniKayit(t.kagitDersSonucTablosu, {
      ...sonuc,
      // Results in a backup don't name their exam.
      sinavId: sinav.bul(sinavi.get(sonuc.kagitId) ?? sonuc.sinavId),
      kagitId: kagit.bul(sonuc.kagitId),
      dersId: ders.bul(sonuc.dersId),
    }),
  )
  // Pairs by position again, which holds because the papers were stored in the order of
  // `eski.kagit`.
  return eski.kagit.map((kayit, sira) => [kayit, yeniKagitlar[sira]!])
}
