/*
 * Lets a teacher pass on the result sheets of an exam, either through the share sheet or as a
 * download to be attached in a WhatsApp chat. Both ways first go through #gidecekler, which drops
 * papers without a result and settles whose the others are, then have the files made by #dosyalar,
 * and record a dispatch only once the platform reports success. The data of the exam is loaded by
 * kagitlariOku, on which nearly everything else relies, so the list has to be read before anything
 * is sent.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { type Calisma, komut } from '../../common/komut'
import { onayIste } from '../../common/sorular/onayDialog'
import { dosyalariIndir, dosyalariPaylas } from '../../document/dosyalar'
import { numaralariKarsilastir } from '../../exam/kagitNumarasi'
import { sonucuVarMi } from '../../exam/kagitToplami'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Kagit, Sinav } from '../../model/tablolar'
import { karneDosyalari } from '../../report/output/karneDosyalari'
import type { SinavRaporVerisi } from '../../report/raporVerisi'
import { telefonuDenetle, whatsappMesajiAc } from '../../school/telefon'
import { tamNumara } from '../../school/ulkeKodu'
import { Gonderimler, SOHBETLER } from '../Gonderimler'
import { KagitSahipleri } from '../kagitSahipleri/KagitSahipleri'
import { sahipleriSor } from '../kagitSahipleri/sahipleriSor'
import { mesajVerisiYukle } from '../mesajVerisiYukle'
import { sonucsuzlariSoyle } from '../sonucsuzlariSoyle'
import { type TelefonType, taraflar } from '../taraflar'
import { sonucPaylasimiTanimi } from './sonucPaylasimiTanimi'

export interface OgrenciSonuclariniPaylasControllerArgument {
  readonly sinav: Sinav
  /** Only these papers of it. */
  readonly kagitlar?: readonly Pick<Kagit, 'id'>[]
}

/** The result sheets of an exam, each for its family. */
export class OgrenciSonuclariniPaylasController {
  readonly liste: KayitListe<SonucluKagit>
  readonly gonderimler: Gonderimler
  readonly #arguman: OgrenciSonuclariniPaylasControllerArgument
  /**
   * Does nothing until baslat brings the real one, so the reading can call it without a check.
   */
  #kapat: () => void = () => {}
  /**
   * Undefined until the first reading is done; the places that assert it with an exclamation mark
   * rely on that.
   */
  veri: SinavRaporVerisi | undefined

  constructor(arguman: OgrenciSonuclariniPaylasControllerArgument) {
    this.#arguman = arguman
    this.gonderimler = new Gonderimler(arguman.sinav.id)
    // Has to come before the list is made: the definition takes methods such as kagitlariOku as
    // bare functions, and only autoBind keeps their "this". With deep off, the exam's data is
    // tracked as one reference, so it must be replaced and not changed in place.
    makeAutoObservable(this, { liste: false, gonderimler: false }, { deep: false, autoBind: true })
    this.liste = new KayitListe(sonucPaylasimiTanimi(this))
  }
  baslat(kapat: () => void): void {
    this.#kapat = kapat
  }
  async kagitlariOku(): Promise<readonly SonucluKagit[]> {
    const { sinav, kagitlar } = this.#arguman
    // Loaded together, so the marks of earlier dispatches are there when the rows appear.
    const [veri] = await Promise.all([mesajVerisiYukle(sinav), this.gonderimler.yukle()])
    if (!veri) {
      this.#kapat()
      return []
    }
    // After an await the code is outside the action, so the change needs one of its own. It must
    // happen before the papers are returned, since drawing a row already asks for the owners.
    runInAction(() => {
      this.veri = veri
    })
    // Without a list of papers the set is undefined and each paper passes; an empty list gives an
    // empty set and lets none through.
    const secilenler = kagitlar && new Set(kagitlar.map(({ id }) => id))
    return veri.kagitlar
      .filter(({ id }) => secilenler?.has(id) ?? true)
      .toSorted(numaralariKarsilastir)
  }

  /**
   * Computed from the loaded data, so a new reading brings new owners. Don't hold on to the result
   * across a refresh.
   */
  get sahipler(): KagitSahipleri {
    const { formSeti, ogrenciler } = this.veri!
    return new KagitSahipleri(ogrenciler, formSeti.sinav.okulId)
  }
  /**
   * Nothing goes out without a result, or while nobody knows whose it is: the teacher is asked, and what he leaves so
   * stays here.
   */
  async #gidecekler(secilenler: readonly SonucluKagit[]): Promise<readonly SonucluKagit[]> {
    const { sahipler } = this
    const kagitlar = secilenler.filter(sonucuVarMi)
    await sonucsuzlariSoyle(
      this.veri!.formSeti,
      secilenler.filter(kagit => !sonucuVarMi(kagit)),
    )
    // Taking the first one out shows whether there is any doubt at all. If not, the papers go as
    // they are, without a new reading.
    const [ilk, ...digerleri] = kagitlar.filter(kagit => !sahipler.bul(kagit))
    if (!ilk) return kagitlar
    // What counts is how many papers are to go, not how many are in doubt: a single one gets the
    // direct question, while one doubtful paper among five is asked about in the list.
    const soruldu =
      kagitlar.length === 1
        ? await sahipler.sor(ilk)
        : await sahipleriSor(sahipler, [ilk, ...digerleri])
    // Breaking off holds back everything, also the papers whose owner was known.
    if (!soruldu) return []
    // The answers may have changed the papers, so they are read again and picked out by id; the
    // objects passed in are outdated by now. Those still without an owner drop out.
    await this.liste.okuma.tazele()
    const idler = new Set(kagitlar.map(({ id }) => id))
    const guncel = await this.liste.okuma.bekle()
    return guncel.filter(kagit => idler.has(kagit.id) && this.sahipler.bul(kagit))
  }
  sahibiniDegistir(kagit: SonucluKagit): Promise<void> {
    return komut('SonucPaylasimi->sahibiniDegistir', async () => {
      await this.sahipler.sor(kagit)
    })
  }

  async #dosyalar(kagitlar: readonly SonucluKagit[], calisma: Calisma) {
    const idler = new Set(kagitlar.map(({ id }) => id))
    const dosyalar = await karneDosyalari(this.veri!, idler, calisma)
    // Thanks to this, callers can count on at least one file.
    if (dosyalar.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'kagit'))
    return dosyalar
  }
  /** Through the share sheet, as many as there are. */
  paylas(kagitlar: readonly SonucluKagit[]): Promise<void> {
    return komut(
      'SonucPaylasimi->paylas',
      async calisma => {
        const gidecekler = await this.#gidecekler(kagitlar)
        // Nothing left to send is no error here, as the teacher has already been told or asked;
        // going on would raise the warning about missing papers.
        if (gidecekler.length === 0) return
        const dosyalar = await this.#dosyalar(gidecekler, calisma)
        // Any other outcome leaves the papers unmarked, even if the files ended up among the
        // downloads.
        if ((await dosyalariPaylas(dosyalar, this.#arguman.sinav.ad)) === 'paylasildi')
          await this.gonderimler.ekle('paylasim', ...gidecekler.map(({ id }) => id))
      },
      { iptalEdilebilir: true },
    )
  }
  /** No browser can put a file into a chat: it lies among the downloads, and the teacher attaches it. */
  sonucuGonder(kagit: SonucluKagit, kime: TelefonType): Promise<void> {
    return komut(
      'SonucPaylasimi->sonucuGonder',
      async calisma => {
        const [gidecek] = await this.#gidecekler([kagit])
        const ogrenci = gidecek && this.sahipler.bul(gidecek)
        if (!ogrenci) return
        // The phone is settled before the sheet is drawn, so a missing or wrong number costs no
        // waiting and leaves no file behind.
        const telefon = telefonuDenetle(ogrenci[taraflar.find(({ tur }) => tur === kime)!.alan])
        const numara = telefon && (await tamNumara(telefon))
        if (!numara) return
        // The paper from before the question will do, since only its id is used; the contents come
        // from the data read last.
        const [dosya] = await this.#dosyalar([kagit], calisma)
        // Saved before the chat is offered, so that the file is already there when the teacher
        // wants to attach it.
        await dosyalariIndir([dosya!])
        // The two invisible characters around the number isolate it as left-to-right text, which
        // keeps the plus sign in front in languages written from the right.
        const acilir = await onayIste({
          baslik: `${ogrenci.adSoyad} (${yazi(kime)})`,
          mesaj: `\u2066+${numara}\u2069\n\n${yazi('dosyayiSohbeteEkle')}.`,
          kayitlar: [{ ad: dosya!.tamAd }],
          onayMetni: 'WhatsApp',
        })
        if (!acilir) return
        // The mark hangs on the opening itself, so it is made whenever the chat opened, whatever
        // becomes of the wait below.
        const gonderme = whatsappMesajiAc(telefon, dosya!.ad).then(async acildi => {
          if (acildi) await this.gonderimler.ekle(SOHBETLER[kime], kagit.id)
        })
        await calisma.bekle(gonderme)
      },
      { iptalEdilebilir: true },
    )
  }
}
