/*
 * Keeps the state of one exam's paper list and runs the commands that teachers give on it. The
 * list asks `kagitlariOku` for its rows; that loads the exam's data into `#veri`, and the `veri`
 * getter joins this data with the rows as they stand. Commands that edit papers or read them from
 * pictures run inside `#kosuAc`, which hands out a `KagitServis` and afterwards carries its
 * changes back into list and data. Other commands write to the store and tell the list themselves.
 * Choosing another exam drops the data until the next reading has ended.
 */
import { makeAutoObservable, runInAction, when } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { acilirResimler } from '../../common/resim/buyukDosya'
import { bilgiMesajiGoster, olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { eminMisiniz, onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { DosyaVerisi, dosyalariPaylas } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Sinav } from '../../model/tablolar'
import { resimSecici } from '../../platform/resimSecici'
import { resimleriOku } from '../../scan/resimOkuma/resimleriOku'
import { taramaAyarlari } from '../../scan/taramaAyarlari'
import { taramaAyarlariniAc } from '../../scan/taramaAyarlariEkrani/taramaAyarlariniAc'
import { sinifAdlariniKontrolEt } from '../../school/sinifAdlari'
import { esitle, esitlemeTurleri } from '../../service/esitleme/appEsitlemeServis'
import { kagitEkleDuzenle } from '../kagitDuzenleme/kagitDuzenlemeyeAc'
import { KagitServis } from '../kagitKaydi/KagitServis'
import {
  aktarilirMi,
  kagitlariAktar,
  kagitlariOgrencilerdenYenile,
  oncekiKagitlar,
} from '../kagitKaydi/kagitlariAktar'
import { kagitResmiOku } from '../kagitKaydi/kagitResimleri'
import { kagitSorusuSor } from '../kagitKaydi/kagitSorulari'
import { kagitsizOgrenciler, ogrencilereKagitEkle } from '../kagitKaydi/ogrencilereKagitEkle'
import { kagitToplamiYaz, sonucAlanlari, sonucuVarMi } from '../kagitToplami'
import { sinavSec } from '../kayitSecimSayfasiAc'
import { sinavKagitlariniYenidenDegerlendir } from '../notlar'
import { type SinavVerisi, type SonucluKagit, sinavVerisiYukle } from '../sinavVerisi'
import { sonuclariKontrolEt } from '../sonuclariKontrolEt'
import { kagitListesiTanimi, PUANA_GORE } from './kagitListesiTanimi'

export interface SinavKagitlariControllerArgument {
  /** Without one the teacher is asked for it. */
  readonly sinav?: Sinav
  /** Only these papers of it are shown, and nothing can be done with them. */
  readonly kagitlar?: readonly SonucluKagit[]
}

/** `ayniNumaraliKagitlar` */
const [ONCEKINI_GUNCELLE, FARKLI_KAYDET] = [1, 2]

/** The papers of one exam, and all that is done with them. */
export class KagitListesiController {
  sinav: Sinav | undefined
  /** Of `kagitlar` the list has the latest. */
  #veri: SinavVerisi | undefined
  /** Each exam's classes are asked about once, not after each visit of the camera. */
  #siniflariSorulan: number | undefined
  readonly liste: KayitListe<SonucluKagit>
  readonly #arguman: SinavKagitlariControllerArgument
  /**
   * Does nothing until `baslat` has handed over the real one, so that `kagitlariOku` may call it
   * at any time.
   */
  #kapat: () => void = () => {}
  constructor(arguman: SinavKagitlariControllerArgument = {}) {
    this.#arguman = arguman
    this.sinav = arguman.sinav
    // Bound methods can be handed over bare, as in `kayitlar: c.kagitlariOku`. Without `deep`,
    // MobX leaves the objects put into `sinav` as they are instead of making observable copies.
    makeAutoObservable(this, { liste: false }, { deep: false, autoBind: true })
    // Comes last, because the definition reads `salt` and takes the bound methods from this object
    // at once.
    this.liste = new KayitListe(kagitListesiTanimi(this))
  }
  get salt(): boolean {
    // An empty array counts too: what matters is that papers were given, not how many.
    return this.#arguman.kagitlar !== undefined
  }
  /** With the papers as the list has them now. */
  get veri(): SinavVerisi {
    // Useful only once `kagitlariOku` has set `#veri`. Before that the spread adds nothing, and
    // the result has no `formSeti`.
    return { ...this.#veri!, kagitlar: this.liste.kayitlar ?? [] }
  }

  /** What counts of a paper; nothing while only its name was read, or its booklet has no key. */
  sonucu(kagit: SonucluKagit): string | undefined {
    // The first rows come without `sonuclar`, and at that time `#veri` may be missing too.
    if (!this.#veri || !kagit.sonuclar || !sonucuVarMi(kagit)) return undefined
    const alan = sonucAlanlari(this.#veri.formSeti).at(-1)!
    return `${yazi(alan)} : ${kagitToplamiYaz(kagit, alan)}`
  }

  /** To be called when the screen stands. Without an exam it closes again. */
  baslat(kapat: () => void): void {
    this.#kapat = kapat
    if (this.sinav) return
    // Choosing an exam sets `sinav`, and that releases the `when` in `kagitlariOku`.
    void komut('KagitListesi->baslat', async () => {
      try {
        this.sinaviGoster(await sinavSec())
      } finally {
        // Also reached when `sinavSec` rejects; then there is still no exam, and the screen has
        // nothing to show.
        if (!this.sinav) kapat()
      }
    })
  }
  /**
   * Reads nothing itself. Whoever calls it while a list is already shown has to call
   * `liste.listele()` afterwards, as `sinavDegistir` does.
   */
  sinaviGoster(sinav: Sinav): void {
    this.sinav = sinav
    // If this one can't be read, nothing may reach the papers of the one before.
    this.#veri = undefined
  }
  async kagitlariOku(
    goster: (kagitlar: readonly SonucluKagit[]) => void,
  ): Promise<readonly SonucluKagit[]> {
    // The list may ask for its rows before the teacher has chosen an exam.
    await when(() => this.sinav !== undefined)
    // Kept for the comparison below. If exam 1 is still being read when exam 2 is chosen, the late
    // answer for 1 must leave `#veri` alone.
    const { id } = this.sinav!
    // Both start together: the quick rows can be on the screen while the full data is still on its
    // way.
    const [, veri] = await Promise.all([this.#ilkSatirlar(goster), sinavVerisiYukle(this.sinav!)])
    // Another one was chosen meanwhile, and is read too.
    if (this.sinav!.id !== id) return []
    // Without the exam's data the list is of no use, so its screen closes.
    if (!veri) {
      this.#kapat()
      return []
    }
    // The code after an `await` is no longer part of the MobX action, so the change of `sinav`
    // needs one of its own.
    runInAction(() => {
      this.#veri = veri
      // From here on, `sinav` and `veri.formSeti.sinav` are the same object.
      this.sinav = veri.formSeti.sinav
    })
    // Papers from the argument win over the loaded ones, which are still needed for `#veri`.
    return this.#arguman.kagitlar ?? veri.kagitlar
  }
  /** A list that opens shows whose papers there are. Their results are six times as much to read. */
  async #ilkSatirlar(goster: (kagitlar: readonly SonucluKagit[]) => void) {
    // Given papers need no preview. A set `#veri` means this exam was read before, since
    // `sinaviGoster` clears it. And an order by points can't be made from rows without results.
    if (this.salt || this.#veri || this.liste.siralamaTuru === PUANA_GORE) return
    // Nobody can do anything with them yet: see `okununca`.
    goster((await db.kagitlar.sorgula({ sinavId: this.sinav!.id })) as SonucluKagit[])
  }
  async okununca(): Promise<void> {
    // While the reading lasts, as after the first rows, this just waits for its end and asks
    // nothing.
    if (this.liste.okuma.suruyor) await this.liste.okuma.bekle()
    else if (!this.salt && this.#veri && this.#siniflariSorulan !== this.sinav!.id) {
      // Noted before the `await`, so that a second call doesn't ask again while the first question
      // is still open.
      this.#siniflariSorulan = this.sinav!.id
      const degisenler = await sinifAdlariniKontrolEt(this.#veri.ogrenciler)
      // Only changed students come back; the others keep their objects and all keep their places.
      const yenileri = new Map(degisenler.map(ogrenci => [ogrenci.id, ogrenci]))
      const ogrenciler = this.#veri.ogrenciler.map(eski => yenileri.get(eski.id) ?? eski)
      this.#veri = { ...this.#veri, ogrenciler }
    }
  }
  sinaviEsitle(): Promise<void> {
    return komut(
      'KagitListesi->sinaviEsitle',
      async calisma => {
        // The check has to wait for the sync, so that it works on what has just arrived. If the
        // sync fails, it is skipped.
        await esitle(esitlemeTurleri.guncelVeriler, calisma)
        await sonuclariKontrolEt([this.sinav!])
      },
      { iptalEdilebilir: true },
    )
  }
  sinavDegistir(): Promise<void> {
    return komut('KagitListesi->sinavDegistir', async () => {
      // The choice comes first: when it rejects, selection and exam stay as they were.
      const secilen = await sinavSec()
      // The selected papers belong to the exam that is being left.
      this.liste.secimleriKaldir()
      this.sinaviGoster(secilen)
      await this.liste.listele()
    })
  }

  /** Opens a screen on which papers are stored, and takes them up, also those from before a failure. */
  async #kosuAc(ac: (servis: KagitServis) => Promise<unknown>) {
    const servis = new KagitServis(this.veri, kagitSorusuSor)
    // Holds the objects themselves, for `#kosudanAl` to compare with those the servis has at the
    // end.
    const eskiler = new Set(servis.veri.kagitlar)
    try {
      await ac(servis)
    } finally {
      // In `finally`, because papers stored before an error or a cancellation are in the store and
      // have to show up.
      this.#kosudanAl(servis.veri, eskiler)
    }
  }
  #kosudanAl(veri: SinavVerisi, eskiler: ReadonlySet<SonucluKagit>) {
    const { kagitlar } = veri
    // With students who were added, and a key that was completed.
    this.#veri = veri
    // Gone is told by id, new by object. With old papers 1 and 2, and a servis that ends with 1, a
    // new object for 2, and 3, nothing is removed, and 2 and 3 go to the list. A paper that was
    // altered in place would be missed.
    const kalanlar = new Set(kagitlar.map(({ id }) => id))
    const gidenler = [...eskiler].map(({ id }) => id).filter(id => !kalanlar.has(id))
    const gelenler = kagitlar.filter(kagit => !eskiler.has(kagit))
    if (gidenler.length > 0) this.liste.silinenleriCikar(new Set(gidenler))
    if (gelenler.length > 0) this.liste.animasyonluListeyeEkle(gelenler)
  }
  duzenle(kagitlar: readonly SonucluKagit[]): Promise<void> {
    return komut('KagitListesi->duzenle', () =>
      this.#kosuAc(servis => kagitEkleDuzenle(servis, kagitlar)),
    )
  }
  eldenOku(): Promise<void> {
    return komut('KagitListesi->eldenOku', () => this.#kosuAc(servis => kagitEkleDuzenle(servis)))
  }
  resimlerdenOku(): Promise<void> {
    return komut(
      'KagitListesi->resimlerdenOku',
      async calisma => {
        const dosyalar = await calisma.bekle(resimSecici.cokluAl().then(acilirResimler))
        // Stops before a servis is made or a screen is opened.
        if (dosyalar.length === 0) throw new Uyari(yazi('itemSecmediniz', 'resim'))
        // Reading and result screen share one servis, so what either of them stores is taken up
        // together at the end.
        await this.#kosuAc(async servis => {
          const okumalar = await resimleriOku(servis, dosyalar, calisma)
          await ekranAc(ekranlar.ResimOkumaSonuclari, { servis, okumalar })
        })
      },
      { iptalEdilebilir: true },
    )
  }
  /**
   * Hands over just the exam, no servis, so nothing is taken up by `#kosuAc` here.
   */
  kameradanOku(): Promise<unknown> {
    return komut('KagitListesi->kameradanOku', () =>
      ekranAc(ekranlar.KameraSayfasi, { sinav: this.sinav! }),
    )
  }

  /** The selected papers; outside of a selection all that are shown. */
  incele(): Promise<void> {
    return komut('KagitListesi->incele', async () => {
      const { secimAcik, gorunen } = this.liste
      const kagitlar = secimAcik ? this.#secilenler() : gorunen
      if (kagitlar.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'kagit'))
      await this.#kosuAc(servis => kagitEkleDuzenle(servis, kagitlar))
      // Not reached when the run fails, so the selection is still there for another try.
      this.liste.secimleriKaldir()
    })
  }
  /**
   * Throws rather than return an empty list, so callers can count on at least one paper.
   */
  #secilenler() {
    const { seciliKayitlar } = this.liste
    if (seciliKayitlar.length === 0) throw new Uyari(yazi('itemSecmediniz', 'kagit'))
    return seciliKayitlar
  }
  /**
   * Answers by throwing: it returns nothing, and the command ends there when the list is empty.
   */
  #kagitVarMi() {
    if (this.veri.kagitlar.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'kagit'))
  }

  async taramaAyarlariniAc(): Promise<void> {
    await taramaAyarlariniAc(this.sinav!)
  }
  async raporlariAc(): Promise<void> {
    await ekranAc(ekranlar.SinavRaporlari, { sinav: this.sinav! })
  }

  async disariAktar(): Promise<void> {
    await ekranAc(ekranlar.KagitlariDisariAktar, { veri: this.veri })
  }

  ogrencilerdenGuncelle(): Promise<void> {
    return komut('KagitListesi->ogrencilerdenGuncelle', async () => {
      this.#kagitVarMi()
      const onaylandi = await onayIste({
        mesaj: eminMisiniz(yazi('otomatikEslestirAciklama')),
        onayMetni: yazi('devamEt'),
      })
      if (!onaylandi) return
      // Brings back only the papers that differ now; an empty result means that nothing had to be
      // changed.
      const degisenler = await kagitlariOgrencilerdenYenile(this.veri)
      if (degisenler.length === 0) return bilgiMesajiGoster(yazi('kayitDegismedi'))
      this.liste.animasyonluListeyeEkle(degisenler)
      olumluMesajGoster(yazi('adetItemGuncellendi', degisenler.length, 'kagit'))
    })
  }
  tekrarDegerlendir(): Promise<void> {
    return komut('KagitListesi->tekrarDegerlendir', async () => {
      await sinavKagitlariniYenidenDegerlendir(this.sinav!.id)
      olumluMesajGoster(yazi('itemGuncellendi', 'kagitlar'))
    })
  }

  topluSmsGonder(): Promise<void> {
    return komut('KagitListesi->topluSmsGonder', async () => {
      const kagitlar = this.#secilenler().map(({ id }) => id)
      await ekranAc(ekranlar.TopluSmsEkrani, { sinav: this.sinav!, kagitlar })
    })
  }
  baskaSinavaAktar(): Promise<void> {
    return komut('KagitListesi->baskaSinavaAktar', async () => {
      // The checks run from cheap to costly, and nothing is written before `kagitlariAktar`. Each
      // early return therefore leaves both exams and the selection untouched.
      const kagitlar = this.#secilenler()
      const yontem = await secenekSecDialogGoster({
        baslik: yazi('aktarimYontemi'),
        secenekler: (['tasi', 'kopyala'] as const).map(deger => ({ deger, metin: yazi(deger) })),
      })
      if (!yontem) return
      const secilen = await sinavSec()
      // Moved onto themselves, papers would lose their pictures.
      if (secilen.id === this.sinav!.id) throw new Uyari(yazi('kagitlarZatenBuSinavda'))
      // Needed twice: its form set decides whether the papers fit, and its papers show which
      // numbers are taken.
      const hedef = await sinavVerisiYukle(secilen)
      if (!hedef) return
      if (!aktarilirMi(kagitlar, this.veri.formSeti, hedef.formSeti))
        return uyariDialogGoster(yazi('kagitAktarmaFarkliTurSinavUyari'))
      const oncekiler = await this.#degisecekler(kagitlar, hedef)
      // `undefined` is a refusal. An empty array is truthy and goes on: there is simply nothing to
      // replace.
      if (!oncekiler) return
      await kagitlariAktar(kagitlar, secilen.id, yontem.deger, oncekiler)
      this.liste.secimleriKaldir()
      // Copied papers also stay in this exam, so only moved ones leave the list.
      if (yontem.deger === 'tasi')
        this.liste.silinenleriCikar(new Set(kagitlar.map(({ id }) => id)))
      olumluMesajGoster(yazi('itemGuncellendi', 'kagitlar'))
    })
  }
  /** Which papers of the other exam these take the place of, as its option says; nothing when the teacher doesn't want that. */
  async #degisecekler(kagitlar: readonly SonucluKagit[], hedef: SinavVerisi) {
    // With option 2 no earlier papers are looked for, and the new ones stand beside them. With 1
    // they are replaced without a question. With any other value the teacher is asked, but only if
    // there are some: `||` stops before `onayIste` otherwise.
    const secenek = taramaAyarlari.ayniNumaraliKagitlar.oku(hedef.formSeti.sinav)
    const oncekiler = secenek === FARKLI_KAYDET ? [] : oncekiKagitlar(kagitlar, hedef)
    const degisir =
      oncekiler.length === 0 ||
      secenek === ONCEKINI_GUNCELLE ||
      (await onayIste({
        mesaj: yazi('adetOgrencininKagidiVar', oncekiler.length),
        onayMetni: yazi('guncelle'),
      }))
    return degisir ? oncekiler : undefined
  }
  topluBosKagitEkle(): Promise<void> {
    return komut('KagitListesi->topluBosKagitEkle', async () => {
      // Taken once, so that the students offered and the form of the blank papers come from the
      // same data.
      const { veri } = this
      const ogrenciler = kagitsizOgrenciler(veri)
      const secilenler = await ekranAc(ekranlar.OgrenciSecmeEkrani, { ogrenciler })
      // Nothing comes back when the screen was left without a choice.
      if (!secilenler) return
      const eklenenler = await ogrencilereKagitEkle(veri.formSeti, secilenler)
      this.liste.animasyonluListeyeEkle(eklenenler)
      olumluMesajGoster(yazi('adetItemEklendi', eklenenler.length, 'kagit'))
    })
  }

  resminiPaylas(kagit: SonucluKagit): Promise<void> {
    return komut('KagitListesi->resminiPaylas', async () => {
      const resim = await kagitResmiOku(kagit)
      if (!resim) return uyariGoster(yazi('itemBulunmuyor', 'resim'))
      // A paper without a name is shared under its number.
      const ad = `${this.sinav!.ad} ${kagit.adSoyad || kagit.numara}`
      await dosyalariPaylas([new DosyaVerisi(ad, 'jpeg', resim)])
    })
  }
  async sonucunuPaylas(kagit: SonucluKagit): Promise<void> {
    await ekranAc(ekranlar.OgrenciSonuclariniPaylasEkrani, {
      sinav: this.sinav!,
      kagitlar: [kagit],
    })
  }
}
