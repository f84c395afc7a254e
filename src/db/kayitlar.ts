/*
 * Binds each table description to one shared DbTablo instance, made when the module loads. Where a
 * kind of record needs more than the general calls, an anonymous subclass adds thin wrappers over
 * the inherited ones. Schools and lessons can also hand whatever refers to one id over to another:
 * both go through referanslariTasi, which walks the table descriptions instead of a list kept
 * here. Such a move can stand alone or wait in a Toplu that the caller applies.
 */
import type { Tablo } from '../model/tablo'
import * as t from '../model/tablolar'
import { DbTablo, Toplu } from './dbTablo'
import { degisimAni } from './veriDegisiklikServis'

// The accessors, one for each kind of record, with the questions that more than one screen asks.

/** Lets every record that names the old one name the new one. Joins the other writes of `toplu`, if given. */
async function referanslariTasi(
  alan: 'okulId' | 'dersId',
  eskiId: number,
  yeniId: number,
  toplu?: Toplu,
): Promise<void> {
  // All tables go into one batch, whether it was made here or handed in.
  const yazilacak = toplu ?? new Toplu()
  // Goes by the field's name, so a table that gains `okulId` or `dersId` is covered without a
  // change here. Moving lesson 5 to 9 gives each such table one write: where `dersId` is 5, set it
  // to 9. The record with the old id is not deleted here.
  for (const { harf, alanlar } of t.tablolar as readonly Tablo[])
    if (alan in alanlar)
      yazilacak.yaz({
        tablo: harf,
        islem: 'degistir',
        kosul: { [alan]: eskiId },
        // A lesson's marks follow its key and form, and are no later for it than a correction on another phone.
        degerler: {
          [alan]: yeniId,
          degisimZamani: harf === t.kagitDersSonucTablosu.harf ? 0 : degisimAni(),
        },
      })
  // A batch that was handed in is not applied, so the promise then resolves before the move is
  // stored; the caller has to apply it.
  if (!toplu) await yazilacak.uygula()
}

export const cevapAnahtarlari = new (class extends DbTablo<t.CevapAnahtariSoru> {
  sinavCevapAnahtariGetir = (sinavId: number) => this.sorgula({ sinavId })
  /**
   * Looks the rows up first and passes those records on, so one that is stored after the lookup is
   * not deleted.
   */
  sinavCevapAnahtariniSil = async (sinavId: number, toplu?: Toplu) =>
    this.silListe(await this.sorgula({ sinavId }), toplu)
})(t.cevapAnahtariTablosu)

export const dersler = new (class extends DbTablo<t.Ders> {
  eskiKayitlariYeniUidIleGuncelle = (eskiId: number, yeniId: number, toplu?: Toplu) =>
    referanslariTasi('dersId', eskiId, yeniId, toplu)
})(t.dersTablosu)

export const isaretDesenleri = new DbTablo<t.IsaretDeseni>(t.isaretDeseniTablosu)

export const kagitlar = new (class extends DbTablo<t.Kagit, 'sonuclar'> {
  /**
   * `listeler: true` asks for the lists named in the type argument, here `sonuclar`, along with
   * the papers.
   */
  sinavKagitlariSonuclariyla = (sinavId: number) => this.sorgula({ sinavId }, { listeler: true })
})(t.kagitTablosu)

export const kazanimlar = new (class extends DbTablo<t.Kazanim> {
  kazanimBulMetin = (kazanim: string) => this.bul({ kazanim })
})(t.kazanimTablosu)

export const kazanimGruplari = new (class extends DbTablo<t.KazanimGrup> {
  adaGoreBul = (ad: string) => this.bul({ ad })
})(t.kazanimGrupTablosu)

export const ogrenciler = new (class extends DbTablo<t.Ogrenci, 'puanlar'> {
  okulOgrencileriGetir = (okulId: number) => this.sorgula({ okulId })
  /** The photos of these students, for the rows on the screen. */
  resimleriGetir = (idler: readonly number[]) => this.baytlariOku('resim', idler)
  /**
   * Loads the record and its photo side by side. An unknown id still gives the empty answer of
   * `super.getir`, and a student without a photo gets `resim: null`, not undefined.
   */
  override async getir(id: number) {
    const [ogrenci, resimler] = await Promise.all([super.getir(id), this.resimleriGetir([id])])
    return ogrenci && { ...ogrenci, resim: resimler.get(id) ?? null }
  }
})(t.ogrenciTablosu)

export const okullar = new (class extends DbTablo<t.Okul, 'ogrenciler'> {
  adaGoreBul = (ad: string) => this.bul({ ad })
  eskiKayitlariYeniUidIleGuncelle = (eskiId: number, yeniId: number, toplu?: Toplu) =>
    referanslariTasi('okulId', eskiId, yeniId, toplu)
})(t.okulTablosu)

export const optikFormlar = new DbTablo<t.OptikForm, 'alanlar' | 'bilgilendirmeAlanlari'>(
  t.optikFormTablosu,
)

export const optikFormAlanlari = new DbTablo<t.OptikFormAlanKayit>(t.optikFormAlanTablosu)

export const bilgilendirmeAlanlari = new DbTablo<t.BilgilendirmeAlani>(t.bilgilendirmeAlaniTablosu)

export const sinavlar = new DbTablo<t.Sinav>(t.sinavTablosu)

export const sinavGruplari = new DbTablo<t.SinavGrup>(t.sinavGrupTablosu)

export const soruKazanimlari = new (class extends DbTablo<t.SoruKazanim> {
  sinavSoruKazanimlariGetir = (sinavId: number) => this.sorgula({ sinavId })
})(t.soruKazanimTablosu)

export const onlineSinavKatilimcilari = new (class extends DbTablo<t.OnlineSinavKatilimci> {
  sinavKatilimcilariGetir = (sinavId: number) => this.sorgula({ sinavId })
})(t.onlineSinavKatilimciTablosu)

export const smsGonderimleri = new (class extends DbTablo<t.SmsGonderim> {
  sinavSmsGonderimleriGetir = (sinavId: number) => this.sorgula({ sinavId })
})(t.smsGonderimTablosu)

export const mesajSablonlari = new DbTablo<t.MesajSablon>(t.mesajSablonTablosu)

/**
 * When a lesson's id is moved, referanslariTasi stamps these rows with 0 instead of the current
 * time.
 */
export const kagitDersSonuclari = new DbTablo<t.KagitDersSonuc>(t.kagitDersSonucTablosu)

export const standartDatalar = new DbTablo<t.StandartData>(t.standartDataTablosu)

export const smsHesaplari = new DbTablo<t.SmsHesap>(t.smsHesapTablosu)

export const ogrenciPuanlari = new (class extends DbTablo<t.OgrenciPuan> {
  /**
   * Searches by the student's id, not by the id of the score record.
   */
  ogrenciPuanGetir = (ogrenciId: number) => this.bul({ ogrenciId })
})(t.ogrenciPuanTablosu)
