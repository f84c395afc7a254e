/*
 * Turns a chosen exam or exam group into scores and brings them to e-Okul, by writing into the
 * connected page, by the clipboard or by sharing. A choice passes through puanlariHesapla, which
 * settles the school, reads the papers, finds their owners and has the scores made; #sec then
 * stores the result as secim. The warnings and the three ways out read that one object, so a
 * choice must be finished before anything can be sent. Cancelling a question throws Iptal, which
 * ends the running command and leaves the former choice in place.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { Iptal } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { komut } from '../../common/komut'
import { metniPaylas } from '../../common/metniPaylas'
import { kalintisiz } from '../../common/sayilar'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { tamPuan } from '../../exam/grading/cevapAnahtari'
import { numaraOku } from '../../exam/kagitNumarasi'
import { kagitlarinCocuklari } from '../../exam/ogrenciKagitlari'
import type { SinavVeyaGrup } from '../../exam/sinavListesi/SinavVeyaGrupSec'
import { sinavVerileriniOku } from '../../exam/sinavVerileriniYukle'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { KagitSahipleri } from '../../message/kagitSahipleri/KagitSahipleri'
import { sahipleriSor } from '../../message/kagitSahipleri/sahipleriSor'
import type { Sinav } from '../../model/tablolar'
import { paylasim } from '../../platform/paylasim'
import { puanAktarimGirisYoluSec } from '../giris/girisYoluSec'
import { eokulSayfasi } from '../istemci/eokulSayfasi'
import { type AktarilanPuanlar, grupPuanlari, puanMetni, sinavPuanlari } from './puanlar'

/**
 * Shown both in the frame of the screen and as a dialog when no page is connected. The third step
 * quotes the label of the screen's button, so the two texts have to change together.
 */
export const PUAN_ADIMLARI =
  '1) Sayfayı açıp giriş yapın\n\n2) Not giriş ekranında sınıfı ve dersi seçip listeleyin\n\n3) Velmora yer işaretine, sonra burada Puanları Yaz düğmesine dokunun\n\n4) Puanları kontrol edip e-Okul’da siz kaydedin'

/**
 * All that the screen shows and sends of one choice. It is replaced as a whole, so title, scores
 * and warnings belong together.
 */
interface Secim extends AktarilanPuanlar {
  readonly baslik: string
  readonly aciklama: string
  /** What the exams are worth that aren't worth 100 points: e-Okul takes every score for one of 100. */
  readonly baskaTamPuanlar: readonly number[]
}

/** The grade page is of one school. Elsewhere the same numbers are other children's. */
async function okulSec(sinavlar: readonly Sinav[]): Promise<readonly Sinav[]> {
  // An exam group may span schools. With one school, or no exams at all, there is nothing to ask
  // and the list goes back unchanged.
  const idler = [...new Set(sinavlar.map(({ okulId }) => okulId))]
  if (idler.length < 2) return sinavlar
  const okullar = await db.okullar.sorgula({ id: idler })
  const secilen = await secenekSecDialogGoster({
    baslik: 'Puanlar hangi okulun e-Okul sayfasına yazılacak?',
    secenekler: okullar.map(({ id, ad }) => ({ deger: id, metin: ad })),
  })
  if (!secilen) throw new Iptal()
  return sinavlar.filter(({ okulId }) => okulId === secilen.deger)
}

/**
 * The papers of one school's exams, and whose each is; nobody's while it may be several students'. Whom the school's
 * list lacks goes by what stands on his papers: the grade page has his name.
 */
async function kagitlariOku(sinavlar: readonly Sinav[]) {
  // After okulSec the exams share one school, so the first speaks for the rest. 0 stands in when a
  // group has no exams.
  const okulId = sinavlar[0]?.okulId ?? 0
  // The first result is the student list, and the others are the papers of each exam in the order
  // of sinavlar. grupPuanlari relies on papers staying separated by exam to find repeated ones.
  const [ogrenciler, ...kagitlar] = await Promise.all([
    db.ogrenciler.sorgula({ okulId }),
    ...sinavlar.map(({ id }) => db.kagitlar.sinavKagitlariSonuclariyla(id)),
  ])
  const sahipler = new KagitSahipleri(ogrenciler, okulId)
  const cocuklar = kagitlarinCocuklari(kagitlar.flat(), ogrenciler)
  // A match in the school's list goes first. What stands on the paper decides only if its number
  // can be read and the list offers no candidate. A paper with candidates but no certain match
  // stays without an owner, so that no child gets another's score.
  const sahibi = (kagit: SonucluKagit) =>
    sahipler.bul(kagit) ??
    (numaraOku(kagit.numara) && sahipler.adaylar(kagit).length === 0
      ? cocuklar.get(kagit.id)
      : undefined)
  // Without a student list there is nobody to choose from, so nothing is put to the teacher.
  // Papers without an owner still turn up later in sahipsizler.
  const supheliler = ogrenciler.length > 0 ? kagitlar.flat().filter(kagit => !sahibi(kagit)) : []
  return { kagitlar, sahipler, sahibi, supheliler }
}

async function puanlariHesapla(secilen: SinavVeyaGrup, sorulur: boolean): Promise<Secim> {
  const tekMi = 'sinav' in secilen
  const sinavlar = tekMi
    ? [secilen.sinav]
    : await okulSec(await db.sinavlar.sorgula({ sinavGrupId: secilen.grup.id }))
  // Loading the keys waits for their last changes, and so for the grades.
  const formSetleri = await Promise.all(sinavlar.map(sinavVerileriniOku))
  // Remains of floating-point sums are taken off first, or a key worth 100 could be reported as
  // differing from 100. Exams without loaded data add nothing.
  const tamPuanlar = formSetleri.flatMap(formSeti =>
    formSeti ? kalintisiz(tamPuan(formSeti.anahtar)) : [],
  )
  let okunan = await kagitlariOku(sinavlar)
  // When a choice is restored, sorulur is false and papers in doubt go on to sahipsizler without
  // this question.
  if (sorulur && okunan.supheliler.length > 0) {
    if (!(await sahipleriSor(okunan.sahipler, okunan.supheliler))) throw new Iptal()
    // Read again, so that the owners follow from the answers just given. The teacher isn't asked a
    // second time about what is still in doubt.
    okunan = await kagitlariOku(sinavlar)
  }
  const { kagitlar, sahibi } = okunan
  // A single exam has exactly one list of papers, hence kagitlar[0]. A group passes all its lists,
  // and an empty group simply yields no scores.
  return {
    baslik: tekMi ? secilen.sinav.ad : secilen.grup.ad,
    aciklama: tekMi
      ? 'Sınav puanları e-okula aktarılacak'
      : 'Grup altındaki sınavların ortalamaları e-okula aktarılacak',
    baskaTamPuanlar: [...new Set(tamPuanlar)].filter(puan => puan !== 100),
    ...(tekMi ? sinavPuanlari(kagitlar[0]!, sahibi) : grupPuanlari(kagitlar, sahibi)),
  }
}

export type PuanAktarimArgumani = YarimArgumani<SinavVeyaGrup>

/** Scores on their way into the grade page that the teacher has open in e-Okul. He alone saves there. */
export class PuanAktarimController {
  secim: Secim | undefined
  /** What is to be chosen again after a reload. */
  secilen: SinavVeyaGrup | undefined
  /** Where the teacher signs in. */
  adres = UygulamaYapilandirma.eokulAdresi
  /**
   * deep: false keeps choice and scores as plain objects, watched only as whole fields, so they
   * must be replaced and not changed in place. autoBind is needed because the screen hands the
   * methods over as bare callbacks.
   */
  constructor({ yarim }: PuanAktarimArgumani = {}) {
    this.secilen = yarim
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  baslat(): void {
    void komut('PuanAktarim->baslat', async () => {
      // A restored choice is computed again from the database instead of asking for the way to
      // sign in, and adres keeps its default.
      if (this.secilen) return this.#sec(this.secilen, false)
      const adres = await puanAktarimGirisYoluSec()
      runInAction(() => {
        this.adres = adres
      })
    })
  }
  /** What the teacher has to know before the scores stand in e-Okul. */
  get uyarilar(): readonly string[] {
    if (!this.secim) return []
    const { baskaTamPuanlar, tekrarlananlar, sahipsizler, sonucsuzlar } = this.secim
    // Blank entries are dropped. If nothing is left to name, the count is told instead: two papers
    // with neither number nor name give "2".
    const adlari = (kagitlar: readonly string[]) =>
      yerelRakamliMetin(kagitlar.filter(Boolean).join(', ') || kagitlar.length)
    return [
      baskaTamPuanlar.length > 0 &&
        `Tam puan 100 değil: ${yerelRakamliMetin(baskaTamPuanlar.join(', '))}. e-Okul notları 100 üzerinden sayar`,
      tekrarlananlar.length > 0 &&
        `Birden çok kağıtta olan numaralar: ${yerelRakamliMetin(tekrarlananlar.join(', '))}`,
      sahipsizler.length > 0 &&
        `Kimin olduğu belli olmadığı için aktarılmayacak kağıtlar: ${adlari(sahipsizler)}`,
      sonucsuzlar.length > 0 &&
        `Kitapçığının cevap anahtarı girilmediği için puanı olmayan kağıtlar: ${adlari(sonucsuzlar)}`,
    ].filter(uyari => uyari !== false)
  }
  sinavVeyaGrupSec(): Promise<void> {
    return komut('PuanAktarim->sinavVeyaGrupSec', async () => {
      const secilen = await ekranAc(ekranlar.SinavVeyaGrupSec)
      // Leaving the picker without a choice keeps the current one.
      if (secilen) await this.#sec(secilen, true)
    })
  }
  /** After a reload the teacher has answered already. */
  async #sec(secilen: SinavVeyaGrup, sorulur: boolean) {
    // Computed before anything is assigned: if this fails or is cancelled, secim and secilen still
    // describe the former choice. Both then change in one action, so the screen never sees a
    // mixture.
    const secim = await puanlariHesapla(secilen, sorulur)
    runInAction(() => {
      this.secim = secim
      this.secilen = secilen
    })
  }
  /** Those to be written. Without any the teacher is told why. */
  async #puanlar() {
    // Either the reason why nothing can be sent, or false once there is a score. Papers without an
    // owner are named before missing keys, and no papers at all is what remains.
    const eksik = !this.secim
      ? 'Sınav veya sınav grubu seçmediniz'
      : this.secim.puanlar.length === 0 &&
        (this.secim.sahipsizler.length > 0
          ? 'Kağıtların kimin olduğu belli değil'
          : this.secim.sonucsuzlar.length > 0
            ? 'Cevap anahtarı girilmemiş'
            : 'Okunmuş kağıt bulunmuyor')
    if (!eksik) return this.secim!.puanlar
    await uyariDialogGoster(eksik)
    throw new Iptal()
  }
  puanlariYaz(): Promise<void> {
    return komut(
      'PuanAktarim->puanlariYaz',
      async calisma => {
        // Checked before the connection, so that somebody without a choice hears of that first and
        // not of the steps in e-Okul.
        const puanlar = await this.#puanlar()
        if (!eokulSayfasi.bagli) return uyariDialogGoster(PUAN_ADIMLARI)
        const { yazilan, bekleyen } = await calisma.bekle(eokulSayfasi.puanlariYaz(puanlar))
        // Scores may wait for a yes while none has been written: with 0 written and 2 waiting, the
        // message is a warning of two lines.
        const goster = yazilan > 0 ? olumluMesajGoster : uyariGoster
        goster(
          [
            yazilan > 0
              ? `${yerelRakamliMetin(yazilan)} puan yazıldı. Kontrol edip e-Okul’da siz kaydedin`
              : 'Puan yazılmadı. Nedenini e-Okul sayfasında görebilirsiniz',
            ...(bekleyen > 0
              ? [`${yerelRakamliMetin(bekleyen)} öğrenci e-Okul sayfasında onayınızı bekliyor`]
              : []),
          ].join('\n'),
        )
      },
      { iptalEdilebilir: true },
    )
  }
  /** For e-Okul on another device. */
  kopyala(): Promise<void> {
    return komut('PuanAktarim->kopyala', async () => {
      // #puanlar throws when there is nothing to send, so the clipboard isn't overwritten and the
      // success message doesn't appear.
      await paylasim.kopyala(puanMetni(await this.#puanlar()))
      olumluMesajGoster('Puanlar kopyalandı. e-Okul sayfasında Velmora panelinden yapıştırın')
    })
  }
  paylas(): Promise<void> {
    return komut('PuanAktarim->paylas', async () => metniPaylas(puanMetni(await this.#puanlar())))
  }
}
