/*
 * Drives the camera screen from the first frame to the stored paper. Once the exam is loaded and a
 * reader has its form, a frame goes to the reader, the reading goes to the KagitServis, and its
 * answer decides whether to wait, give a hint, ask something or handle the sheet. Reading stops by
 * itself while the result card or another layer is on top, because okunuyor is computed from that
 * state. Loading again replaces reader and service together, and the service is set last since it
 * opens the gate for frames.
 */
import { compareShallow, makeAutoObservable, reaction, runInAction } from 'mobx'
import { EkranKamerasi } from '../../common/EkranKamerasi'
import { ekranAc, pencereAc } from '../../common/katmanlar/gezgin'
import { gezgin, type Katman } from '../../common/katmanlar/katman'
import { komut } from '../../common/komut'
import { sesCal } from '../../common/sesler'
import { ekranlar } from '../../ekranlar'
import { kagidiDuzenlemeyeAc } from '../../exam/kagitDuzenleme/kagitDuzenlemeyeAc'
import { KagitServis, type KayitSonucu } from '../../exam/kagitKaydi/KagitServis'
import { kagitlarSilinsinMi, kagitSorusuSor } from '../../exam/kagitKaydi/kagitSorulari'
import { sinavFormunuAc } from '../../exam/sinavVerileriniYukle'
import { type SonucluKagit, sinavVerisiYukle } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { type Kare, type KareOlcusu, kareyiOlc } from '../../platform/kamera'
import { IsolateOkuyucu } from '../isolateOkuyucu'
import { okumaSecenekleriGetir } from '../okumaSecenekleri'
import {
  bekleyenOkumaSonucu,
  type OkumaSonucu,
  type OkunanKagit,
  okunduMu,
} from '../okumaSonuclari'
import { type KapatilanDenetimler, okumaAyarlariniYenile, okuyucuBaslat } from '../okuyucuBaslat'
import { okunanKagitSayisi, parlamaBiliniyorAyari, taramaAyarlari } from '../taramaAyarlari'
import { taramaAyarlariniAc } from '../taramaAyarlariEkrani/taramaAyarlariniAc'
import { KagitlarPaneli } from './KagitlarPaneli'
import { ipucuGoster, kapanmaUyarisiGoster, kapatilsinMi, parlamayiAcikla } from './okumaUyarilari'
import { duzenlemeNedeniniSoyle, kagidiSoyle } from './seslendirme'

export interface KameraControllerArgument {
  readonly sinav: Sinav
  /** Answers the first sheet that is read, and stores nothing. */
  readonly tekKagit?: boolean
}

/** Heights of the camera's pictures, by the exam's option. The last one takes the best. */
const COZUNURLUKLER = [240, 480, 720, 1080, 2160, 4320]
/** A status that changes sooner can't be read. */
const DURUM_SURESI = 600
/**
 * Milliseconds of rest after handling a reading has failed.
 */
const HATA_ARASI = 3000
/** For so long a sheet isn't read before the teacher is told what would help. */
const ONERI_SURESI = 1500
/** What lasts longer between two frames was a dialog or a card. */
const EN_UZUN_ARA = 500

/** What is said of a sheet that lies there still. */
function kayitDurumu(kayit: KayitSonucu, okuma: OkunanKagit): Pick<OkumaSonucu, 'durum' | 'mesaj'> {
  if (kayit.karar === 'kaydedildi') return okuma
  const zatenVar = yazi('itemZatenMevcut', 'ogrenciNumara')
  // This is false unless the decision is 'birak', so 'duzenle' matches none of the tests below and
  // ends in the waiting status.
  const neden = kayit.karar === 'birak' && kayit.neden
  // The same words as for 'zatenVar', but as a success: the teacher was asked and has decided.
  if (neden === 'vazgecildi') return { durum: 'okundu', mesaj: zatenVar }
  if (neden === 'zatenVar') return { durum: 'okunamadi', mesaj: zatenVar }
  if (neden === 'eksik') return { durum: 'okunamadi', mesaj: yazi('itemBulunamadi', 'ogrenci') }
  if (neden === 'anahtarEksik')
    return { durum: 'okunamadi', mesaj: yazi('cevapAnahtariGirilmemisSorularVar') }
  return bekleyenOkumaSonucu()
}

export class KameraController {
  /**
   * Replaced by the exam that comes with the loaded data, so read it afresh instead of keeping a
   * copy.
   */
  sinav: Sinav
  /**
   * Undefined while the exam is being loaded, which also keeps frames from being read.
   */
  servis: KagitServis | undefined
  readonly kamera: EkranKamerasi
  /** What the last frame has shown, with its measures. */
  goruntu: { readonly okuma: OkumaSonucu; readonly olcu: KareOlcusu } | undefined
  /** What the teacher reads of it. */
  durum: Pick<OkumaSonucu, 'durum' | 'mesaj'> = bekleyenOkumaSonucu()
  /** Was just stored, and stands on the result card. */
  sonKagit: SonucluKagit | undefined
  #okuyucu: IsolateOkuyucu | undefined
  /**
   * Grows as the teacher agrees to switch checks off, and goes along with each renewal of the
   * reader's settings. It lives as long as this controller.
   */
  #kapatilanlar: KapatilanDenetimler = {}
  #parlamaAciklandi = false
  /**
   * When the shown status last changed, on the clock of performance.now().
   */
  #durumZamani = 0
  /** Since when all frames are refused for something that the teacher may help. */
  #oneriZamani: number | undefined
  /** Runs only while frames are read. */
  #saat = { okunan: 0, son: 0 }
  /** One sheet is wanted, with the answers of the key. */
  readonly tekKagit: boolean
  readonly #katman: Katman
  constructor({ sinav, tekKagit = false }: KameraControllerArgument, katman: Katman) {
    this.sinav = sinav
    this.tekKagit = tekKagit
    this.#katman = katman
    this.kamera = new EkranKamerasi({
      // The option is an index into the heights: 0 asks for 240, 3 for 1080.
      yukseklik: () => COZUNURLUKLER[taramaAyarlari.kameraCozunurluk.oku(this.sinav)]!,
      okunuyorMu: () => this.okunuyor,
      kareyiIsle: kare => this.#kareyiIsle(kare),
    })
    // With deep off, objects are held by reference, so a change is noticed when the field gets a
    // new object. autoBind lets the page hand methods over as bare handlers. Fields and methods
    // with # stay outside MobX: writing such a field wakes no reaction, and such methods need
    // runInAction to change observable state.
    makeAutoObservable(this, { kamera: false }, { deep: false, autoBind: true })
  }

  /** Nothing is read behind a dialog, a menu or the result card. */
  get okunuyor(): boolean {
    return !!this.servis && !this.sonKagit && gezgin.ust === this.#katman
  }

  /** To be called when the screen stands. Answers how to end it. */
  baslat(): () => void {
    // Each entry is a function that ends what it started. A reaction doesn't run its effect at
    // first, so the camera is opened separately below, and the settings are sent once the service
    // appears.
    const bitirilecekler = [
      this.kamera.baslat(),
      reaction(() => taramaAyarlari.kameraCozunurluk.oku(this.sinav), this.kamera.ac),
      reaction(
        () => this.kamera.acik,
        () => {
          // The shapes belong to the stream that has just gone or changed, and must not be drawn
          // over another one.
          this.goruntu = undefined
        },
      ),
      reaction(
        () => [JSON.stringify(okumaSecenekleriGetir(this.sinav)), this.servis?.veri.formSeti],
        () => this.#okuyucuyuAyarla(),
        { equals: compareShallow },
      ),
    ]
    void komut('KameraController->baslat', async () => {
      if (this.tekKagit) await kapanmaUyarisiGoster()
      // Not awaited, so the exam loads while the camera opens.
      void this.kamera.ac()
      await this.#hazirla()
    })
    return () => {
      for (const bitir of bitirilecekler) bitir()
      void this.#okuyucu?.durdur()
      this.#okuyucu = undefined
    }
  }

  /** Without form or school the exam can't be read: the screen closes. */
  async #hazirla() {
    // Comes before the old reader is stopped: a stopped reader has lost its form and settings, and
    // would throw on the next frame.
    runInAction(() => {
      this.servis = undefined
    })
    await this.#okuyucu?.durdur()
    const okuyucu = new IsolateOkuyucu()
    this.#okuyucu = okuyucu
    // The worker starts now, so that its start overlaps with loading the exam.
    okuyucu.hazirlan()
    const veri = await sinavVerisiYukle(this.sinav)
    if (!veri) {
      this.#katman.kapat()
      return
    }
    await okuyucuBaslat(veri.formSeti, okuyucu)
    // The screen may have closed during the waits above. Its end has stopped this reader already,
    // but the start just made may have woken it again, so it is stopped once more.
    if (!gezgin.katmanlar.includes(this.#katman)) {
      void okuyucu.durdur()
      return
    }
    runInAction(() => {
      this.sinav = veri.formSeti.sinav
      this.servis = new KagitServis(veri, kagitSorusuSor)
    })
  }
  /**
   * Called by the reaction on options and form, and directly when a check is switched off. It does
   * nothing until both reader and form are there.
   */
  #okuyucuyuAyarla() {
    const formSeti = this.servis?.veri.formSeti
    if (this.#okuyucu && formSeti)
      void okumaAyarlariniYenile(this.#okuyucu, formSeti, this.#kapatilanlar)
  }

  async #kareyiIsle(kare: Kare) {
    // Measured before reading, because the reader takes the frame over and closes it.
    const olcu = kareyiOlc(kare)
    const okuma = await this.#okuyucu!.kameraGoruntusuOku(kare)
    const { servis } = this
    // Asked again after the wait: a dialog may have opened or the service may have been dropped
    // while the worker was reading. Such a late result is discarded.
    if (!this.okunuyor || !servis) return
    // The reader can't be started, or fails over each frame.
    if (!okuma)
      return this.#durumuGoster({
        durum: 'okunamadi',
        mesaj: yazi('islemGerceklestirilemedi'),
      })
    runInAction(() => {
      this.goruntu = { okuma, olcu }
    })
    const simdi = performance.now()
    // Adds up reading time, with each gap capped at 500 ms so that time spent in a dialog hardly
    // counts. Frames at 10000, 10040 and 13000 add 500, 40 and 500, which makes 1040; the first
    // gap is capped too, as son starts at 0.
    this.#saat.okunan += Math.min(simdi - this.#saat.son, EN_UZUN_ARA)
    this.#saat.son = simdi
    const sonuc = await servis.kameraOkumasiniIzle(okuma, this.#saat.okunan)
    // What was said of a sheet that was dealt with stays; that its picture was too bright doesn't.
    const oneri = okunduMu(okuma) ? undefined : okuma.oneri
    // Keeps the time of the first frame in an unbroken run with a suggestion; one frame without
    // any clears it. If the run starts at 2000, the suggestion isn't shown at 3400 but is at 3600,
    // when more than 1500 ms have passed.
    this.#oneriZamani = oneri ? (this.#oneriZamani ?? simdi) : undefined
    if (oneri && simdi - (this.#oneriZamani ?? simdi) > ONERI_SURESI)
      this.#durumuGoster({ ...okuma, mesaj: oneri })
    else if (!okunduMu(okuma))
      this.#durumuGoster(okuma.neden === 'formYok' ? bekleyenOkumaSonucu() : okuma)
    else if (sonuc === 'duzeltilsin') {
      // The sheet was read but needs correcting, so its message is shown as something to do and
      // not as a failure.
      if (okuma.durum !== 'okundu') this.#durumuGoster({ ...okuma, durum: 'bekleniyor' })
    } else if (this.durum.durum !== 'okundu') this.#durumuGoster(bekleyenOkumaSonucu())
    if (sonuc === 'bekle' || sonuc === 'duzeltilsin') return
    const bitti = await komut('KameraController->kareyiIsle', async () => {
      // An object is a sheet ready to be handled; the other answers are words that name a check to
      // ask about or a hint to give.
      if (typeof sonuc === 'object') await this.#okunaniIsle(servis, sonuc)
      else if (sonuc === 'parlama' || sonuc === 'odak') await this.#denetimiSor(sonuc)
      else if (taramaAyarlari.yonlendirmeUyarilari.oku(this.sinav)) await ipucuGoster(sonuc)
      // Marks a completed run, so that a missing answer can be taken as failure below.
      return true
    })
    // The next frame would fail alike, and its notice hide this one.
    if (!bitti) await new Promise(devam => setTimeout(devam, HATA_ARASI))
  }
  #durumuGoster(okuma: Pick<OkumaSonucu, 'durum' | 'mesaj'>, hemen = false) {
    const simdi = performance.now()
    // A status that comes too early is dropped, not queued; later frames bring it again if it
    // still holds. After a change at 1000, one at 1500 is dropped and one at 1600 passes. hemen
    // lifts the time limit, but not the test for the same message.
    if (okuma.mesaj === this.durum.mesaj || (!hemen && simdi - this.#durumZamani < DURUM_SURESI))
      return
    this.#durumZamani = simdi
    runInAction(() => {
      this.durum = { durum: okuma.durum, mesaj: okuma.mesaj }
    })
  }
  async #denetimiSor(denetim: 'parlama' | 'odak') {
    // The first request about glare explains it, unless the setting says it is known. Later
    // requests go on to the question of switching the check off.
    if (denetim === 'parlama' && !this.#parlamaAciklandi) {
      this.#parlamaAciklandi = true
      if (!parlamaBiliniyorAyari.oku(this.sinav)) return parlamayiAcikla(this.sinav)
    }
    if (!(await kapatilsinMi(denetim))) return
    this.#kapatilanlar = { ...this.#kapatilanlar, [denetim]: true }
    // Needed here because the private field above wakes no reaction.
    this.#okuyucuyuAyarla()
  }

  async #okunaniIsle(servis: KagitServis, okuma: OkunanKagit) {
    if (this.tekKagit) {
      this.#katman.cevapla(okuma.kagit)
      return
    }
    // Must come before the paper is handled, as the reader stores the picture of its last frame.
    // The path is empty when that fails, and the paper is handled all the same.
    const geciciResimYolu = await this.#okuyucu!.kameraResminiSakla()
    const kagit = { ...okuma.kagit, geciciResimYolu }
    const kayit = await servis.kameraOkumasiniIsle({ ...okuma, kagit })
    this.#durumuGoster(kayitDurumu(kayit, okuma), true)
    await this.#sonucuGoster(kayit, okuma)
  }
  async #sonucuGoster(kayit: KayitSonucu, okuma: OkunanKagit) {
    if (kayit.karar === 'kaydedildi') {
      const { kagit } = kayit
      okunanKagitSayisi.yaz(okunanKagitSayisi.oku() + 1)
      sesCal('olumlu')
      kagidiSoyle(kagit, this.servis!.veri.formSeti)
      // Showing the card also pauses reading, until kartiKapat clears this field.
      runInAction(() => {
        this.sonKagit = kagit
      })
    } else if (kayit.karar === 'duzenle') {
      const neden = duzenlemeNedeniniSoyle(kayit.neden, this.sinav)
      if (await this.#duzenle(kayit.kagit, neden)) {
        // Done only after the editor has answered yes. Otherwise the reason for editing stays as
        // the status.
        this.servis!.yapragiBirak(okuma)
        this.#durumuGoster({ durum: 'okundu', mesaj: yazi('basarili') }, true)
      } else if (neden) this.#durumuGoster({ durum: 'okunamadi', mesaj: neden }, true)
    } else if (kayit.neden === 'okulDegisecek') {
      const sinav = await sinavFormunuAc(this.sinav)
      if (!sinav) return
      this.sinav = sinav
      // The running reader holds the old form, so reader and service are both built anew.
      await this.#hazirla()
    }
  }

  kartiKapat(): void {
    this.sonKagit = undefined
  }
  /** For the result card. */
  kagidiSil(kagit: SonucluKagit): Promise<void> {
    // The card goes before the question, which also ends its timer. If the teacher declines, the
    // paper stays stored.
    this.kartiKapat()
    return komut('KameraController->kagidiSil', async () => {
      if (!(await kagitlarSilinsinMi([kagit]))) return
      await this.servis!.kagidiSil(kagit)
      this.#durumuGoster({ durum: 'okundu', mesaj: yazi('silindi') }, true)
      sesCal('silindi')
    })
  }
  kagidiDuzenle(kagit: SonucluKagit): Promise<void> {
    this.kartiKapat()
    return komut('KameraController->kagidiDuzenle', async () => void (await this.#duzenle(kagit)))
  }
  #duzenle(kagit: SonucluKagit, mesaj?: string) {
    return kagidiDuzenlemeyeAc(this.servis!, kagit, mesaj)
  }
  kagitlariGoster(): Promise<void> {
    return komut('KameraController->kagitlariGoster', async () => {
      const kagit = await pencereAc(KagitlarPaneli, this.servis!.veri)
      if (kagit) await this.#duzenle(kagit)
    })
  }
  formuGoster(): Promise<void> {
    return komut('KameraController->formuGoster', async () => {
      await ekranAc(ekranlar.OptikFormOnizlemePage, { form: this.servis!.veri.formSeti.optikForm })
    })
  }
  ayarlariAc(): Promise<void> {
    return komut('KameraController->ayarlariAc', () => taramaAyarlariniAc(this.sinav))
  }
}
