/*
 * Holds the state behind the student list and carries out its actions. Students and schools are
 * each read through an `Okuma`, while `liste` shows the records by a definition made from this
 * controller. What was chosen stays in `secilen` as it was; `okulId`, `sinif` and `filtre` work
 * out from it, and from what has been read, what really filters. Most actions run inside `komut`,
 * and those that change students afterwards either read them again or hand the changed ones to
 * `liste`.
 */
import { makeAutoObservable } from 'mobx'
import { Iptal, Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { onayIste } from '../../common/sorular/onayDialog'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { eokulOgrencileriniIceAktar } from '../../eokul/iceAktarma/eokulOgrencileriniIceAktar'
import type { NetHesaplamaTuru } from '../../exam/grading/tytNetleri'
import { tytNetleriniYaz } from '../../exam/tytNetleriniYaz'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Ogrenci } from '../../model/tablolar'
import { excelOgrencileriniAl } from '../ogrenciDosyalari/excelOgrencileriniAl'
import {
  bosExcelSablonuOlustur,
  ogrencileriExceleAktar,
} from '../ogrenciDosyalari/ogrenciDosyasiYaz'
import { hesaplariKaydet, OgrenciHesapController } from '../ogrenciHesap/OgrenciHesapController'
import { sinifAdlariniGuncelle, sinifAdlariniKontrolEt, siniflariBul } from '../sinifAdlari'
import { secimTelefonlari, smsAlicisiSor } from '../smsAlicisi'
import { topluSmsUygulamasiAc } from '../telefon'
import { OgrenciResimleri } from './OgrenciResimleri'
import { okulVeSinifFiltresi } from './ogrenciListesiAyarlari'
import { ogrenciListesiTanimi } from './ogrenciListesiTanimi'

export interface OgrencilerControllerArgument {
  /** Answers the student that is tapped. */
  tekSecim?: boolean
  /** The school whose students are shown first. */
  okulId?: number | undefined
  /** Opened to keep the scores that students bring along. */
  menudenAcildi?: boolean
}

/** The student list, its schools, filter and photos. */
export class OgrenciListesiController {
  readonly resimler = new OgrenciResimleri()
  readonly ogrenciler = new Okuma(() => {
    // Each new read of the students starts without the photos remembered from the one before.
    this.resimler.unut()
    return db.ogrenciler.sorgula()
  })
  readonly okullar = new Okuma(() => db.okullar.sorgula())
  readonly liste: KayitListe<Ogrenci>
  /** As it was chosen. The school may be gone since, the class may be empty. */
  secilen: { readonly okulId: number; readonly sinif?: string } = { okulId: 0 }
  constructor(readonly arguman: OgrencilerControllerArgument = {}) {
    if (arguman.okulId) this.secilen = { okulId: arguman.okulId }
    // With `deep: false` only the replacing of `secilen` is noticed, so it must be set as a whole
    // and never changed in place. `autoBind` lets methods be handed over bare, as in
    // `onClick={c.exceldenAl}`. The members set to false are left out of observation here.
    makeAutoObservable(
      this,
      { resimler: false, ogrenciler: false, okullar: false, liste: false, arguman: false },
      { deep: false, autoBind: true },
    )
    this.liste = new KayitListe(ogrenciListesiTanimi(this))
  }

  /** The school whose students are shown; 0 stands for all. What isn't in sight doesn't filter. */
  get okulId(): number {
    // Any other setting than 0 turns the school filter off, and the class filter with it, since
    // `siniflar` is empty without a school.
    if (okulVeSinifFiltresi.oku() !== 0) return 0
    // Gives 0 as long as the schools aren't read, and when the chosen one is no longer among them.
    return this.okullar.deger?.find(({ id }) => id === this.secilen.okulId)?.id ?? 0
  }
  get siniflar(): readonly string[] {
    const { okulId } = this
    return okulId
      ? siniflariBul(this.ogrenciler.deger?.filter(ogrenci => ogrenci.okulId === okulId) ?? [])
      : []
  }
  /** The class whose students are shown; undefined stands for all. */
  get sinif(): string | undefined {
    // A class that no student of the shown school has any more stops filtering by itself.
    return this.siniflar.find(sinif => sinif === this.secilen.sinif)
  }
  get filtre(): Partial<Ogrenci> {
    const { okulId, sinif } = this
    // Spreading 0 or false adds nothing, so without a choice this is {}. The class is compared
    // with undefined because an empty one can be chosen too: school 3 with class '' gives {
    // okulId: 3, sinif: '' }.
    return { ...(okulId && { okulId }), ...(sinif !== undefined && { sinif }) }
  }
  okulSec(okulId: number): void {
    // Drops the class as well, since it was chosen among those of the former school.
    this.secilen = { okulId }
    this.liste.dizmedenGoster()
  }
  sinifSec(sinif: string | undefined): void {
    // Takes the school that really filters, not the one in `secilen`, so a school that is gone
    // isn't carried along.
    this.secilen = { okulId: this.okulId, sinif }
    this.liste.listeyiDiz()
  }

  ogrenciFormuAc(baslangic: {
    kayit?: Ogrenci
    taslak?: Partial<Ogrenci>
  }): Promise<readonly Ogrenci[] | undefined> {
    const { okullar, ogrenciler, arguman } = this
    // The form gets the two `Okuma` objects themselves and so works on the same reads as this
    // list.
    return ekranAc(ekranlar.OgrenciDuzenlemeEkrani, {
      ...baslangic,
      okullar,
      ogrenciler,
      tytVerileriGoster: arguman.menudenAcildi,
    })
  }
  async okulEkle(): Promise<void> {
    // The schools are read again only if the form answers something; closing it without an answer
    // changes nothing here.
    if (await ekranAc(ekranlar.OkulFormSayfasi, { tekKayit: true })) await this.okullar.tazele()
  }
  async okullariAc(): Promise<void> {
    await ekranAc(ekranlar.OkulListesiSayfasi)
  }

  get puanlarGosterilir(): boolean {
    return this.arguman.menudenAcildi ?? false
  }
  exceleAktar(): Promise<void> {
    return komut(
      'OgrenciListesi->exceleAktar',
      calisma => ogrencileriExceleAktar(this.puanlarGosterilir, calisma),
      { iptalEdilebilir: true },
    )
  }
  bosSablon(): Promise<void> {
    return komut(
      'OgrenciListesi->bosSablon',
      calisma => bosExcelSablonuOlustur(this.puanlarGosterilir, calisma),
      { iptalEdilebilir: true },
    )
  }
  exceldenAl(): Promise<void> {
    return komut(
      'OgrenciListesi->exceldenAl',
      async calisma => {
        // The school is settled before the import begins, so an `Iptal` or `Uyari` from that
        // choice ends the action with nothing imported.
        await excelOgrencileriniAl(await this.#aktarilacakOkul(), calisma)
        await this.ogrenciler.yenile()
      },
      { iptalEdilebilir: true },
    )
  }
  eokuldanAl(): Promise<void> {
    return komut(
      'OgrenciListesi->eokuldanAl',
      async () => {
        await eokulOgrencileriniIceAktar()
        // Schools and students are both read again, side by side, once the import is through.
        await Promise.all([this.okullar.tazele(), this.ogrenciler.yenile()])
      },
      { iptalEdilebilir: true },
    )
  }
  /** The school whose students come from a file: the one that is shown, or the teacher's choice. */
  async #aktarilacakOkul(): Promise<number> {
    const okul = yazi('itemBulunmuyor', 'okul')
    if ((await this.okullar.bekle()).length === 0) {
      if (!(await onayIste({ mesaj: okul, onayMetni: yazi('itemEkle', 'okul') }))) throw new Iptal()
      await this.okulEkle()
    }
    // Asked again because a school may just have been added. If the form was closed without one,
    // the list is still empty and the warning ends the import.
    const okullar = await this.okullar.bekle()
    if (okullar.length === 0) throw new Uyari(okul)
    if (this.okulId) return this.okulId
    // A single school is taken without a question; from two on the teacher picks by name, and
    // closing that dialog gives undefined.
    const secilen =
      okullar.length === 1
        ? okullar[0]!.id
        : (
            await secenekSecDialogGoster({
              baslik: yazi('itemSec', 'okul'),
              secenekler: okullar.map(({ id, ad }) => ({ deger: id, metin: ad })),
            })
          )?.deger
    if (secilen === undefined) throw new Uyari(yazi('itemSecmediniz', 'okul'))
    // Makes the chosen school the shown one, so its students are in view after the import.
    this.okulSec(secilen)
    return secilen
  }

  tytNetleriniYaz(tur: NetHesaplamaTuru): Promise<void> {
    return komut('OgrenciListesi->tytNetleriniYaz', () => tytNetleriniYaz(tur))
  }
  /** Sends the selected students' families a message through an SMS provider. */
  topluSmsGonder(): Promise<void> {
    return komut('OgrenciListesi->topluSmsGonder', async () => {
      const { seciliKayitlar } = this.liste
      if (seciliKayitlar.length === 0) throw new Uyari(yazi('itemSecmediniz', 'ogrenci'))
      await ekranAc(ekranlar.TopluSmsEkrani, { ogrenciler: seciliKayitlar.map(({ id }) => id) })
    })
  }
  /** Opens the phone's own app for messages, for the selected students. */
  smsGonder(): Promise<void> {
    return komut('OgrenciListesi->smsGonder', async () => {
      const { seciliKayitlar } = this.liste
      if (seciliKayitlar.length === 0) throw new Uyari(yazi('itemSecmediniz', 'ogrenci'))
      const alici = await smsAlicisiSor()
      // Closing the question ends this quietly, whereas a missing selection or missing numbers
      // give a warning.
      if (alici === undefined) return
      // A student may add several numbers or none, so the warning below comes only when nobody
      // selected has one.
      const telefonlar = seciliKayitlar.flatMap(ogrenci => secimTelefonlari(ogrenci, alici))
      if (telefonlar.length === 0) throw new Uyari(yazi('itemSecmediniz', 'telefon'))
      // Sisters and brothers have one mother.
      topluSmsUygulamasiAc([...new Set(telefonlar)])
    })
  }

  /** The selected students' accounts in the app in which they take exams. */
  get hesaplar(): OgrenciHesapController {
    const { liste } = this
    // The students come back as they are stored and go into the list, which then shows them with
    // their account numbers.
    return new OgrenciHesapController(liste.seciliKayitlar, async ogrenciler =>
      liste.animasyonluListeyeEkle(await hesaplariKaydet(ogrenciler)),
    )
  }

  siniflariGuncelle(): Promise<void> {
    return komut('OgrenciListesi->siniflariGuncelle', () => this.#degistir(sinifAdlariniGuncelle))
  }
  siniflariKontrolEt(): Promise<void> {
    // Has no `komut` of its own, so an error reaches the caller.
    return this.#degistir(sinifAdlariniKontrolEt)
  }
  /**
   * Both class actions pass through here and differ only in the function they hand over. It works
   * on the records of `liste`, or on none while there are none yet, and answers the students it
   * changed; only these are put back into the list.
   */
  async #degistir(siniflariDegistir: typeof sinifAdlariniGuncelle) {
    const degisenler = await siniflariDegistir(this.liste.kayitlar ?? [])
    if (degisenler.length === 0) return
    this.liste.animasyonluListeyeEkle(degisenler)
  }
}
