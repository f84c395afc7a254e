/*
 * Holds the state of the screen for an exam's key and carries out what is done there. The exam in
 * istenen is read by okuma, and formSetiGoster puts the result into a new duzenleyici, from whose
 * formSeti the getters draw what is shown. Taps go to that duzenleyici as changes and are seen at
 * once, while storing follows. Work that opens screens, files or pictures first waits for the
 * reading and for stored taps; where it may have changed the key, the exam is read again
 * afterwards. What another phone sends is taken up in between, without losing taps.
 */
import Block from '@mui/icons-material/Block'
import DoneAll from '@mui/icons-material/DoneAll'
import RestartAltOutlined from '@mui/icons-material/RestartAltOutlined'
import { makeAutoObservable, reaction, when } from 'mobx'
import { hataKaydet, Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { type Calisma, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { acilirResimler } from '../../common/resim/buyukDosya'
import { ondalikYuvarla } from '../../common/sayilar'
import { sesCal } from '../../common/sesler'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { sayiGirisDialogGoster } from '../../common/sorular/girisDialog'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import { eminMisiniz, onayIste, silmeOnayiIste } from '../../common/sorular/onayDialog'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { CevapAnahtariSoru, OptikForm, Sinav } from '../../model/tablolar'
import { cevapliAnahtarSayisi } from '../../model/yanitType'
import { resimSecici } from '../../platform/resimSecici'
import { AnahtarDuzenleyici } from '../AnahtarDuzenleyici'
import * as d from '../anahtarDegisiklikleri'
import type { dosyaIsleri } from '../anahtarDosyalari/dosyaIsleri'
import { dersVeKitapcikSorulari, secenekHarfleri } from '../grading/cevapAnahtari'
import { sinavSec } from '../kayitSecimSayfasiAc'
import { anahtariSil } from '../notlar'
import type { SinavFormSeti } from '../sinavFormSeti'
import { sinavVerileriniOku, sinavVerileriniYukle } from '../sinavVerileriniYukle'
import type { SonucluKagit } from '../sinavVerisi'
import type { SoruIslemi } from '../soruSatiri/SoruSatiri'
import { formlariAnahtarYap, isaretliMi, resimlerdekiFormlariOku } from './formdanAnahtar'

export interface CevaplarArgumani {
  /** Without one the teacher is asked for it. */
  readonly sinav?: Sinav
  /** Whose missing answers are to be entered; the first one without. */
  readonly yer?: d.ListeYeri
}

/** What a question can have in place of an answer. 0 brings its letters back. */
const OZEL_YANITLAR = [
  { yanitType: 0, metin: 'sifirla', Ikon: RestartAltOutlined },
  { yanitType: 1, metin: 'dogruSay', Ikon: DoneAll },
  { yanitType: -1, metin: 'iptalEt', Ikon: Block },
] as const

/** So many decimals of a question's points stand in their field. */
const PUAN_BASAMAGI = 6

/** One exam's key, of which one lesson and booklet is shown. */
export class CevapAnahtariController {
  /**
   * None until a key has been read. Each reading brings a new one, so a method that has waited can
   * tell by comparing it whether the key was replaced meanwhile.
   */
  duzenleyici: AnahtarDuzenleyici | undefined
  /**
   * Replaced as a whole, never changed in place: formSetiGoster takes the very same object as a
   * sign that the place stays.
   */
  yer: d.ListeYeri = { dersId: 0, kitapcikType: 0 }
  /** Its questions are matched to those of the first booklet. */
  eslesir = false
  /** The next lesson's spreadsheet is one tap away. */
  excelCubugu = false
  /** Whose key is to be read, and which part of it is to be shown. */
  istenen: { readonly sinav: Sinav; readonly yer?: d.ListeYeri } | undefined
  /** What papers were graded by when the screen was opened, or another exam chosen. */
  #ilk: SinavFormSeti | undefined
  readonly okuma: Okuma<void>
  readonly #kapat: () => void
  constructor(kapat: () => void, { sinav, yer }: CevaplarArgumani = {}) {
    this.#kapat = kapat
    this.istenen = sinav && { sinav, yer }
    // Must come before okuma is made: autoBind binds anahtariOku, which is handed over there as a
    // bare function. Without deep, the key's rows stay plain objects and can be compared by
    // reference.
    makeAutoObservable(this, { okuma: false }, { deep: false, autoBind: true })
    this.okuma = new Okuma(this.anahtariOku, { tazelenir: false })
  }

  get formSeti(): SinavFormSeti | undefined {
    return this.duzenleyici?.formSeti
  }
  get sorular(): readonly CevapAnahtariSoru[] {
    const { dersId, kitapcikType } = this.yer
    return dersVeKitapcikSorulari(this.formSeti?.anahtar ?? [], dersId, kitapcikType)
  }
  /**
   * Also true while no key has been read yet.
   */
  get bosMu(): boolean {
    return this.sorular.length === 0
  }
  // Apart from the key, which is another one after each tap: what reads only these isn't drawn anew.
  get sinav(): Sinav | undefined {
    return this.formSeti?.sinav
  }
  get optikForm(): OptikForm | undefined {
    return this.formSeti?.optikForm
  }
  get dersler(): SinavFormSeti['dersler'] {
    return this.formSeti?.dersler ?? []
  }
  get kitapciklar(): SinavFormSeti['kitapciklar'] {
    return this.formSeti?.kitapciklar ?? []
  }
  get harfler(): readonly string[] {
    return this.optikForm ? secenekHarfleri(this.optikForm, this.yer.dersId) : []
  }
  get #kitapcik() {
    return { aynen: this.kitapciklar[this.yer.kitapcikType] ?? '' }
  }

  /**
   * To be called when the screen stands. Without an exam that has a key it closes again. Answers what is to be done
   * when it closes.
   */
  baslat(): () => void {
    // A reaction doesn't run at the start, only when gelisler changes. It goes on until the
    // returned function is called.
    const birak = reaction(
      () => anaVeritabani.gelisler,
      () => this.gelenleriGoster().catch(hata => hataKaydet(hata, 'CevapAnahtariController')),
    )
    if (!this.istenen)
      void komut('CevapAnahtariController->baslat', async () => {
        // If choosing ends with an error, istenen is still undefined. The screen has to close
        // then, as anahtariOku would wait for an exam for ever.
        try {
          this.iste(await sinavSec())
        } finally {
          if (!this.istenen) this.#kapat()
        }
      })
    return birak
  }
  /** Takes up what another phone has sent, under the teacher's thumb. */
  async gelenleriGoster(): Promise<void> {
    // Both are kept from before the first wait, to be compared with what is there after the last
    // one.
    const { duzenleyici } = this
    const formSeti = duzenleyici?.formSeti
    await duzenleyici?.bitir()
    const gelen = formSeti && (await sinavVerileriniOku(formSeti.sinav))
    // Nothing to show without a key, or when a reading has put in another duzenleyici in the
    // meantime: that one is newer than what was read here.
    if (!gelen || this.duzenleyici !== duzenleyici) return
    // What was tapped meanwhile isn't in it.
    if (duzenleyici.formSeti !== formSeti) return this.gelenleriGoster()
    // Passing this.yer itself keeps the lesson, the booklet and a match that was only just chosen.
    this.formSetiGoster(gelen, this.yer)
  }
  iste(sinav: Sinav, yer?: d.ListeYeri): void {
    this.istenen = { sinav, yer }
  }
  /**
   * When the exam can't be loaded, a key already shown stays; the screen closes only if there is
   * none.
   */
  async anahtariOku(): Promise<void> {
    await when(() => this.istenen !== undefined)
    const { sinav, yer } = this.istenen!
    const formSeti = await sinavVerileriniYukle(sinav)
    if (formSeti) this.formSetiGoster(formSeti, yer)
    else if (!this.duzenleyici) this.#kapat()
  }
  /**
   * The exam is set first, because the renewed reading takes it from istenen. Callers that pass
   * this.yer come back to the same place; without yer the first lesson and booklet are shown.
   */
  #goster(sinav: Sinav, yer?: d.ListeYeri) {
    this.iste(sinav, yer)
    return this.okuma.yenile()
  }
  formSetiGoster(formSeti: SinavFormSeti, yer?: d.ListeYeri): void {
    // Has to be read before #yerSec, which sets both yer and eslesir anew.
    const eslesirdi = this.eslesir && yer === this.yer
    this.duzenleyici = new AnahtarDuzenleyici(formSeti)
    // Readings of the same exam leave #ilk alone. Otherwise a correction followed by a reload
    // would no longer count as a change on closing.
    if (this.#ilk?.sinav.id !== formSeti.sinav.id) this.#ilk = formSeti
    this.#yerSec(yer ?? { dersId: formSeti.dersler[0]?.id ?? 0, kitapcikType: 0 })
    // A booklet that is to be matched may have no match yet.
    if (eslesirdi && d.kendiCevaplari(formSeti.anahtar, this.yer).length === 0) this.eslesir = true
  }
  /**
   * One matched question is enough for the whole place to count as matched. formSeti must be there
   * already.
   */
  #yerSec(yer: d.ListeYeri) {
    this.yer = yer
    this.eslesir = d.eslesmeleri(this.formSeti!.anahtar, yer).length > 0
  }
  /**
   * Another lesson begins with the first booklet again, whichever was shown before.
   */
  dersSecildi(dersId: number): void {
    this.#yerSec({ dersId, kitapcikType: 0 })
  }
  kitapcikSecildi(kitapcikType: number): void {
    this.#yerSec({ ...this.yer, kitapcikType })
  }

  kazanimlariAc(): Promise<void> {
    return this.#komut('kazanimlariAc', async () => {
      if (this.sinav) await ekranAc(ekranlar.SinavKazanimSayfasi, { sinav: this.sinav })
    })
  }

  async #komut(ad: string, is: () => Promise<unknown>) {
    await komut(`CevapAnahtariController->${ad}`, async () => {
      await this.#hazirOl()
      await is()
    })
  }
  /** The key is there, and what was tapped is stored. */
  async #hazirOl() {
    // In this order, since the reading may bring the very duzenleyici whose taps are waited for
    // next.
    await this.okuma.bekle()
    await this.duzenleyici?.bitir()
  }
  kapat(): Promise<void> {
    return komut('CevapAnahtariController->kapat', async () => {
      // The taps have to be stored before the screen goes. The message comes after closing, so it
      // stands on the screen below.
      await this.duzenleyici?.bitir()
      const adet = await this.#yenidenDegerlendirilenler()
      this.#kapat()
      // Who has corrected a key wants to know that nothing is left to do.
      if (adet > 0) olumluMesajGoster(yazi('adetKagitYenidenDegerlendirildi', adet))
    })
  }
  /**
   * Gives 0 when the key doesn't differ from the one in #ilk, or when none was read. Otherwise it
   * is the number of the exam's papers, not just of those whose result has changed.
   */
  async #yenidenDegerlendirilenler() {
    const [eski, yeni] = [this.#ilk, this.formSeti]
    const degisti = eski && yeni && d.anahtarFarki(eski.anahtar, yeni.anahtar).length > 0
    return degisti ? db.kagitlar.sayi({ sinavId: yeni.sinav.id }) : 0
  }

  /**
   * The row may be older than the key, as with two taps before the screen is drawn anew. It only
   * goes into a change that duzenleyici applies to the present key, so both taps count.
   */
  harfeBas(soru: CevapAnahtariSoru, secenek: number): void {
    this.#degistir(d.harfDegistir(soru, secenek))
  }
  #degistir(degisiklik: d.AnahtarDegisikligi) {
    this.duzenleyici?.degistir(degisiklik)
  }

  soruIslemi(soru: CevapAnahtariSoru, islem: SoruIslemi): void {
    void komut(`CevapAnahtariController->${islem}`, async () => {
      const degisiklik = await this.#sor(soru, islem)
      if (degisiklik) this.#degistir(degisiklik)
    })
  }
  /**
   * Asks for what the change needs. Undefined means that there is nothing more to do: the window
   * was left, the value is the same, or the menu has already made the change itself.
   */
  async #sor(
    soru: CevapAnahtariSoru,
    islem: SoruIslemi,
  ): Promise<d.AnahtarDegisikligi | undefined> {
    if (islem === 'eslesmeSil') return d.eslesmeyiSil(soru)
    if (islem === 'eslesmeSec') {
      const secilen = await secenekSecDialogGoster({
        baslik: yazi('soruKitapciktaKacinciSoru', soru.soruNo, this.#kitapcik),
        secenekler: d
          .eslestirilebilirNolar(this.formSeti!.anahtar, soru)
          .map(no => ({ deger: no, metin: yerelRakamliMetin(no) })),
      })
      // Left without a choice, secilen is undefined and no change comes of it.
      return secilen && d.eslestir(soru, secilen.deger)
    }
    const baslik = yazi('soruGuncelle', soru.soruNo)
    if (islem === 'ozel') {
      // What the question has now isn't offered. Letters count as 0 here: an answer of 10 can
      // become 1 or -1, whereas an answer of 1 can become 0 or -1.
      const simdiki = Math.abs(soru.yanitType) === 1 ? soru.yanitType : 0
      await secimMenusuGoster(baslik, {
        ogeler: OZEL_YANITLAR.filter(({ yanitType }) => yanitType !== simdiki).map(
          ({ metin, Ikon, yanitType }) => ({
            metin: yazi(metin),
            Ikon,
            bas: () => this.#degistir(d.ozelYanitVer(soru, yanitType)),
          }),
        ),
      })
      // The chosen item has called #degistir on its own; a change returned here would be applied
      // on top of it.
      return undefined
    }
    // The same rounded number serves as the start value and for the comparison below. Points of
    // 5.2631578947 stand as 5.263158, and when just that comes back nothing is written.
    const ilkDeger = ondalikYuvarla(soru.puan, PUAN_BASAMAGI)
    const puan = await sayiGirisDialogGoster({
      baslik,
      etiket: yazi('puan'),
      ilkDeger,
      ondalikli: true,
    })
    // Untouched, 5.2631578947 stays what it is.
    return puan === undefined || puan === ilkDeger ? undefined : d.puanVer(soru, puan)
  }

  eslesmeSecildi(eslesir: boolean): void {
    if (eslesir === this.eslesir) return
    const { yer } = this
    // The other booklets are matched to the first one, so it has nothing to be matched to itself.
    if (yer.kitapcikType === 0) {
      uyariGoster(yazi('kitapcikKitapcikEslestirilemez', this.#kitapcik))
      return
    }
    void komut('CevapAnahtariController->eslesmeSecildi', async () => {
      // Turning matching on costs the booklet its own answers, turning it off its matches. What
      // would be lost is counted, and with 0 nobody is asked.
      const { length } = (eslesir ? d.kendiCevaplari : d.eslesmeleri)(this.formSeti!.anahtar, yer)
      const silinecek = eslesir ? 'kitapcikAdedCevapSilinecek' : 'kitapcikAdedEslemeSilinecek'
      const onaylandi =
        length === 0 ||
        (await onayIste({
          mesaj: eminMisiniz(yazi(silinecek, this.#kitapcik, length)),
          onayMetni: yazi('evet'),
        }))
      if (onaylandi) this.eslesmeyiBelirle(eslesir)
    })
  }
  /**
   * Deletes without asking, so the question belongs before it. The flag is set by hand because
   * right after turning matching on the key has no match from which it could be worked out.
   */
  eslesmeyiBelirle(eslesir: boolean): void {
    this.#degistir((eslesir ? d.kendiCevaplariniSil : d.eslesmeleriSil)(this.yer))
    this.eslesir = eslesir
  }

  /**
   * No place is passed along, since the lesson of one exam needn't exist in the other.
   */
  sinavDegistir(): Promise<void> {
    return this.#komut('sinavDegistir', async () => this.#goster(await sinavSec()))
  }
  hepsiniSil(): Promise<void> {
    return this.#komut('hepsiniSil', async () => {
      const { sinav, anahtar } = this.formSeti!
      // Counted over the whole key, as all lessons and booklets are deleted, not only the shown
      // ones.
      const adet = cevapliAnahtarSayisi(anahtar)
      if (adet === 0) throw new Uyari(yazi('itemBulunmuyor', 'cevap'))
      const silinsin = await silmeOnayiIste({ mesaj: yazi('adetItemSilinecek', adet, 'cevap') })
      if (!silinsin) return
      // Goes past duzenleyici straight to the stored key, so the screen has to read it again
      // afterwards.
      await anahtariSil(sinav.id)
      sesCal('silindi')
      await this.#goster(sinav, this.yer)
    })
  }
  puanlariGuncelle(): Promise<void> {
    return this.#komut('puanlariGuncelle', async () => {
      const { sinav, dersler, kitapciklar } = this.formSeti!
      await ekranAc(ekranlar.PuanGuncelle, { sinav, dersler, kitapciklar })
      // Whatever way that screen was left.
      await this.#goster(sinav, this.yer)
    })
  }
  /**
   * Leaving the camera without a paper changes nothing.
   */
  kameradanOku(): Promise<void> {
    return this.#komut('kameradanOku', async () => {
      const sinav = this.sinav!
      const kagit = await ekranAc(ekranlar.KameraSayfasi, { sinav, tekKagit: true })
      if (kagit) await this.#formlariAl([kagit])
    })
  }
  resimlerdenOku(): Promise<void> {
    return komut(
      'CevapAnahtariController->resimlerdenOku',
      async calisma => {
        // Called here because this command needs calisma, which #komut doesn't pass on.
        await this.#hazirOl()
        const resimler = await calisma.bekle(resimSecici.cokluAl().then(acilirResimler))
        if (resimler.length === 0) return
        const kagitlar = await resimlerdekiFormlariOku(this.formSeti!, resimler, calisma)
        // Pictures that gave no paper are the unreadable ones: of two pictures with one paper, 1
        // is told of.
        await this.#formlariAl(kagitlar, resimler.length - kagitlar.length)
      },
      { iptalEdilebilir: true },
    )
  }
  async #formlariAl(kagitlar: readonly SonucluKagit[], okunamayan = 0) {
    const { sinav } = this.formSeti!
    // Papers without marks are kept away from the key, where they would bring only empty answers.
    const dolular = kagitlar.filter(kagit => isaretliMi(this.formSeti!, kagit))
    // Such a question has no answer now, and nobody would be graded on it.
    const belirsizVar = kagitlar.some(kagit => kagit.belirsizler?.some(({ length }) => length > 0))
    try {
      // Thrown before anything is written, so the present key stays. If marks are in doubt it goes
      // on even without a usable paper, and the teacher gets the warning about them.
      if (dolular.length === 0 && !belirsizVar) throw new Uyari(yazi('itemBulunmuyor', 'cevap'))
      await formlariAnahtarYap(this.formSeti!, dolular)
      // A list of one line or none, so that spreading it below leaves out whatever has a count of
      // 0.
      const adetli = (metin: string, adet: number) =>
        adet > 0 ? [`${metin}: ${yerelRakamliMetin(adet)}`] : []
      const uyarilar = [
        ...adetli(yazi('kagitOkunamadi'), okunamayan),
        ...adetli(yazi('itemBulunmuyor', 'cevap'), kagitlar.length - dolular.length),
        ...(belirsizVar ? [yazi('cokluIsaretlemeAciklama')] : []),
      ]
      if (uyarilar.length > 0) uyariGoster(uyarilar.join('\n'))
      else olumluMesajGoster(yazi('itemGuncellendi', 'cevaplar'))
    } finally {
      const { kitapcikType } = kagitlar.at(-1)!
      // Reached after an error as well. The lesson stays, and the booklet becomes that of the last
      // paper, so that what was just read is in view.
      await this.#goster(sinav, { ...this.yer, kitapcikType })
    }
  }

  /** A way by which the key comes in or goes out; its code is loaded when it is first taken. */
  dosyaIsi(is: keyof typeof dosyaIsleri): Promise<void> {
    // The key is read again even if the job fails or is cancelled, because it may have written
    // something before that.
    return this.#dosyaKomutu(is, async (dosyalar, calisma) => {
      const { sinav } = this.formSeti!
      try {
        await dosyalar.dosyaIsleri[is](this.formSeti!, this.yer, calisma)
      } finally {
        await this.#goster(sinav, this.yer)
      }
    })
  }
  /**
   * The file window opens only once the example has been answered with a yes. The bar is shown
   * before it, and so remains for the next lesson whatever becomes of this file.
   */
  async excelOrnegindenSonraAl(): Promise<void> {
    const gorulen = await this.#dosyaKomutu('excelOrnegi', dosyalar =>
      dosyalar.excelOrnegiGoster(this.formSeti!, this.yer.dersId),
    )
    if (!gorulen) return
    this.excelCubuguGoster(true)
    await this.dosyaIsi('cevapAnahtariExceldenAl')
  }
  excelCubuguGoster(gorunur: boolean): void {
    this.excelCubugu = gorunur
  }
  /**
   * The type names the module without loading it. The import inside fetches it on first use, and
   * later calls get the same module again.
   */
  #dosyaKomutu<T>(
    ad: string,
    is: (
      dosyalar: typeof import('../anahtarDosyalari/dosyaIsleri'),
      calisma: Calisma,
    ) => Promise<T>,
  ) {
    return komut(
      `CevapAnahtariController->${ad}`,
      async calisma => {
        // Comes before the job, so that a key going out holds the last taps and one coming in
        // isn't overtaken by them.
        await this.#hazirOl()
        return is(await import('../anahtarDosyalari/dosyaIsleri'), calisma)
      },
      { iptalEdilebilir: true },
    )
  }
}
