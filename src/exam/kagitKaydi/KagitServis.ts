import { compareStructural, makeAutoObservable, runInAction } from 'mobx'
import { hataKaydet, Uyari } from '../../common/hatalar'
import { kayitFarki } from '../../common/kayitFarki'
import { listeFarki } from '../../common/listeFarki'
import { type Degisen, Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciTablosu, type Sinav } from '../../model/tablolar'
import {
  type OkumaSonucu,
  type OkunanKagit,
  okumaSonuclarinaCevir,
  okunduMu,
} from '../../scan/okumaSonuclari'
import {
  bosTakip,
  okumayiIzle,
  type TakipSonucu,
  yapragaYenidenBak,
  yapragiIsle,
} from '../../scan/okumaTakibi'
import { sinifGerekliAyari, taramaAyarlari } from '../../scan/taramaAyarlari'
import { notlariYenile } from '../notlar'
import { type SinavVerisi, type SonucluKagit, sinavVerisiYukle } from '../sinavVerisi'
import {
  type Cevaplar,
  type GelenKagit,
  type KagitKarari,
  type KayitSecenekleri,
  kagitKarari,
  okunanKagit,
  type Soru,
  type SoruTuru,
} from './kagitKarari'
import { kagitResimleriniSil, okunanResmiSakla, okunanResmiSil } from './kagitResimleri'

const secenekAyarlari = { ...taramaAyarlari, sinifGerekli: sinifGerekliAyari }

/** The exam's options as they are now. */
const secenekleriOku = (sinav: Sinav) =>
  Object.fromEntries(
    Object.entries(secenekAyarlari).map(([ad, ayar]) => [ad, ayar.oku(sinav)]),
  ) as unknown as KayitSecenekleri

const secenekleriYaz = (sinav: Sinav, secenekler: Partial<KayitSecenekleri>) => {
  for (const [ad, deger] of Object.entries(secenekler))
    secenekAyarlari[ad as keyof KayitSecenekleri].yaz(deger as never, sinav)
}

/** Answers what the teacher is asked; nothing when the question was left, which counts as a no. */
export type Soran = <T extends SoruTuru>(
  soru: Extract<Soru, { tur: T }>,
  veri: SinavVerisi,
) => Promise<Cevaplar[T] | undefined>

export type KayitSonucu =
  | { readonly karar: 'kaydedildi'; readonly kagit: SonucluKagit }
  | Extract<KagitKarari, { karar: 'duzenle' | 'birak' }>

/** What a question counts as that was left without an answer. A warning was seen in any case. */
const cevapsiz = (tur: SoruTuru) =>
  tur === 'ogrenci' ? null : tur === 'kitapcikBos' || tur === 'ogrenciYok'

/** Whether a student stands in another school, or none was ever entered. */
async function digerOkullaraBak(numara: number | undefined): Promise<Cevaplar['digerOkullar']> {
  const [ogrenciVar, ogrenci] = await Promise.all([
    db.ogrenciler.varMi(),
    numara === undefined ? undefined : db.ogrenciler.bul({ numara }),
  ])
  return { ogrenciVar, okul: ogrenci && (await db.okullar.bul({ id: ogrenci.okulId })) }
}

/** What was corrected. A new grade isn't: it is given by what is stored. */
function duzeltilenler(ilk: SonucluKagit, kagit: SonucluKagit): Degisen<SonucluKagit> {
  const isaretler = ({ sonuclar }: SonucluKagit) =>
    sonuclar.map(({ id, dersId, cevaplar }) => ({ id, dersId, cevaplar }))
  const { sonuclar, ...digerleri } = kayitFarki(ilk, kagit)
  return compareStructural(isaretler(ilk), isaretler(kagit))
    ? digerleri
    : { ...digerleri, sonuclar }
}

/** Another phone may have deleted them since this run began: nobody would ever see what is stored now. */
async function silinmediyse({ id, sinavId }: SonucluKagit, guncelleme: boolean) {
  if (!(await db.sinavlar.sayi({ id: sinavId }))) throw new Uyari(yazi('itemSilindi', 'sinav'))
  if (guncelleme && !(await db.kagitlar.sayi({ id }))) throw new Uyari(yazi('itemSilindi', 'kagit'))
}

/** One run in which papers of an exam come in: from the camera, from pictures or from the editor. */
export class KagitServis {
  veri: SinavVerisi
  #sorulanlar: Partial<Record<SoruTuru, number>> = {}
  #anahtarDenetlensin = true
  #takip = bosTakip
  readonly #sor: Soran
  constructor(veri: SinavVerisi, sor: Soran) {
    this.veri = veri
    this.#sor = sor
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  /**
   * Stores a paper, with its grade, its picture and a new student, if that is what is to become of it. Else tells
   * that it has to be opened in the editor, or why it was left. One paper at a time.
   */
  async kagidiKaydet(gelen: GelenKagit): Promise<KayitSonucu> {
    const karar = await this.#kararVer(gelen)
    if (karar.karar === 'kaydet') return this.#kaydet(gelen, karar)
    // Pictures and editor keep the paper on the screen, where it may be corrected and stored yet.
    if (karar.karar === 'birak' && gelen.kaynak === 'kameradan')
      await okunanResmiSil(gelen.kagit.geciciResimYolu)
    return karar
  }

  /**
   * Takes in each reading of the camera, one at a time. Most are of a sheet that was dealt with already. Answers a
   * paper when the last ones agree on it.
   */
  async kameraOkumasiniIzle(okuma: OkumaSonucu, zaman: number): Promise<OkunanKagit | TakipSonucu> {
    const { takip, sonuc } = okumayiIzle(this.#takip, okuma, zaman)
    this.#takip = takip
    if (typeof sonuc === 'object') {
      const { sinav, optikForm } = this.veri.formSeti
      return okumaSonuclarinaCevir(sinav, optikForm, [sonuc])[0] as OkunanKagit
    }
    if (okunduMu(okuma)) await okunanResmiSil(okuma.okunan.resimYolu)
    return sonuc
  }

  /**
   * For such a paper: stores it, or tells what becomes of it. Its sheet counts again until it was dealt with, so that
   * none is lost on the way there.
   */
  async kameraOkumasiniIsle(okuma: OkunanKagit): Promise<KayitSonucu> {
    this.#takip = yapragaYenidenBak(this.#takip, okuma)
    const { anahtar } = this.veri.formSeti
    const gelen = okunanKagit(okuma, 'kameradan')
    const kayit = await this.kagidiKaydet(gelen).catch(async hata => {
      // Read anew every few seconds, it would fill the phone.
      await okunanResmiSil(gelen.kagit.geciciResimYolu)
      throw hata
    })
    const neden = kayit.karar === 'birak' ? kayit.neden : undefined
    if (kayit.karar === 'kaydedildi' || neden === 'vazgecildi') this.yapragiBirak(okuma)
    // With the answers that were missing it is stored at once.
    else if (neden !== 'yenidenOku' && compareStructural(anahtar, this.veri.formSeti.anahtar))
      this.#takip = yapragaYenidenBak(this.#takip, okuma, true)
    return kayit
  }
  /** The sheet before the camera was dealt with, and counts only once it has left the picture. */
  yapragiBirak(okuma: OkunanKagit): void {
    this.#takip = yapragiIsle(okuma)
  }

  /** Takes back papers that were just stored: all or none. */
  async kagidiSil(...kagitlar: readonly SonucluKagit[]): Promise<void> {
    const toplu = new Toplu()
    for (const kagit of kagitlar) await db.kagitlar.sil(kagit, toplu)
    await toplu.uygula()
    this.#kagitlariDegistir([], kagitlar)
    await kagitResimleriniSil(kagitlar)
  }

  /** After the exam's key, papers or students were changed elsewhere. */
  async yenile(): Promise<void> {
    const veri = await sinavVerisiYukle(this.veri.formSeti.sinav)
    if (veri)
      runInAction(() => {
        this.veri = veri
      })
  }

  async #kararVer(gelen: GelenKagit) {
    const { sinav } = this.veri.formSeti
    let cevaplar: Partial<Cevaplar> = {}
    for (;;) {
      const kosu = {
        veri: this.veri,
        sorulanlar: this.#sorulanlar,
        anahtarDenetlensin: this.#anahtarDenetlensin,
      }
      const karar = kagitKarari(gelen, kosu, secenekleriOku(sinav), cevaplar)
      if (karar.karar !== 'sor') return karar
      const { soru } = karar
      this.#sorulanlar[soru.tur] = (this.#sorulanlar[soru.tur] ?? 0) + 1
      const cevap =
        soru.tur === 'digerOkullar'
          ? await digerOkullaraBak(soru.numara)
          : ((await this.#sor(soru as never, this.veri)) ?? cevapsiz(soru.tur))
      if (cevap === true && soru.evetse) secenekleriYaz(sinav, soru.evetse)
      if (soru.tur === 'anahtarEksik') {
        if (cevap) this.#anahtarDenetlensin = false
        else await this.yenile()
      }
      cevaplar = { ...cevaplar, [soru.tur]: cevap }
    }
  }

  async #kaydet(
    { kagit: { geciciResimYolu }, ilk }: GelenKagit,
    { kagit, silinecek, yeniOgrenci }: Extract<KagitKarari, { karar: 'kaydet' }>,
  ): Promise<KayitSonucu> {
    await silinmediyse(kagit, ilk !== undefined)
    const toplu = new Toplu()
    if (ilk) await db.kagitlar.degistir(kagit.id, duzeltilenler(ilk, kagit), toplu)
    const yazilan = ilk
      ? kagit
      : await db.kagitlar.ekle(
          { ...kagit, id: 0, sonuclar: kagit.sonuclar.map(sonuc => ({ ...sonuc, id: 0 })) },
          toplu,
        )
    if (silinecek) await db.kagitlar.sil(silinecek, toplu)
    // By the key as it stands now: it may have changed since this run began.
    notlariYenile({ kagitId: yazilan.id }, toplu)
    const resimVar = await okunanResmiSakla(yazilan, geciciResimYolu)
    await toplu.uygula()
    const kaydedilen = (await db.kagitlar.getir(yazilan.id))!
    this.#kagitlariDegistir([kaydedilen], silinecek ? [silinecek] : [])

    await okunanResmiSil(geciciResimYolu)
    if (silinecek) await kagitResimleriniSil([silinecek])
    if (yeniOgrenci) await this.#ogrenciEkle(yeniOgrenci)
    if (!resimVar && !this.#sorulanlar.resimsiz) {
      this.#sorulanlar.resimsiz = 1
      await this.#sor({ tur: 'resimsiz' }, this.veri)
    }
    return { karar: 'kaydedildi', kagit: kaydedilen }
  }
  #kagitlariDegistir(yeniler: readonly SonucluKagit[], silinenler: readonly SonucluKagit[]) {
    const { kagitlar } = this.veri
    const fark = listeFarki(kagitlar, yeniler, (eski, yeni) => eski.id === yeni.id)
    const kalanlar = kagitlar
      .filter(({ id }) => !silinenler.some(silinen => silinen.id === id))
      .map(kagit => fark.guncellenecek.find(({ id }) => id === kagit.id) ?? kagit)
    runInAction(() => {
      this.veri = { ...this.veri, kagitlar: [...kalanlar, ...fark.eklenecek] }
    })
  }

  /** The paper is stored already: without its student it is still good. */
  async #ogrenciEkle(bilgiler: Partial<Ogrenci>) {
    try {
      const { okulId } = this.veri.formSeti.sinav
      const ogrenci = await db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { ...bilgiler, okulId }))
      runInAction(() => {
        this.veri = { ...this.veri, ogrenciler: [...this.veri.ogrenciler, ogrenci] }
      })
    } catch (hata) {
      hataKaydet(hata, 'KagitServis->ogrenciEkle')
    }
  }
}
