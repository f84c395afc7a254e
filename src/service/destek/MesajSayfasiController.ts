/*
 * Holds the state of the support conversation and sends what the user writes or picks. The
 * messages themselves live in MesajServis; this class splits them into archive and current ones,
 * groups them by day and keeps the draft in the settings. Texts go through #yolla, which reports a
 * failure and leaves the message to be repeated from the list. Files go through #yukle, which asks
 * on the spot whether to try again. Both ways end in #gonderildi, which shows the note of receipt.
 * The function that baslat returns must be called when the page goes.
 */
import { makeAutoObservable, reaction, runInAction } from 'mobx'
import { yedekOlustur } from '../../backup/yedek/yedeklemeHelper'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { bildirimIzniIste } from '../../common/bildirimIzni'
import { hataKaydet, Iptal } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { type Calisma, hatayiGoster, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { sesCal } from '../../common/sesler'
import { onayDialogGoster, onayIste } from '../../common/sorular/onayDialog'
import { simdi } from '../../db/veriDegisiklikServis'
import { type DosyaVerisi, dosyalariSec, resimDosyasiMi } from '../../document/dosyalar'
import { gunlukDosyasiOlustur } from '../../document/gunlukDosyasi'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { ekranSistemi } from '../../platform/ekran'
import { ayarlar } from '../../store/ayar'
import { cihazKontrolEt } from '../cihaz/cihazServis'
import { arsiviAyir, mesajGunleri } from './mesajGunleri'
import { MesajServis, yonler } from './mesajServis'

/** What was typed and not sent stays for the next time. */
const taslak = ayarlar(ayarSahipleri.MesajSayfasi)(1, '')

const calis = (etiket: string, is: (calisma: Calisma) => Promise<unknown>) =>
  komut(`MesajSayfasi->${etiket}`, is, { iptalEdilebilir: true })

export class MesajSayfasiController {
  readonly okuma = new Okuma(MesajServis.yukle)
  /** Shows what the list leaves out. */
  arsivde = false
  /** Something has reached the support since the page was opened. */
  alindi = false
  /**
   * Taken once, so that messages are split against the same moment as long as the page is open.
   */
  readonly #acilis = simdi()
  constructor() {
    // Only references are observed, not the insides of values, and methods are bound so that they
    // can serve as bare handlers. MobX does not see names with #: those are neither actions nor
    // cached getters, though the public getters that use them are computed values.
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  get #ayrilmis() {
    return arsiviAyir(MesajServis.mesajlar, this.#acilis)
  }
  get arsivdekiSayisi(): number {
    return this.#ayrilmis.arsivdekiler.length
  }
  get gunler() {
    const { arsivdekiler, digerleri } = this.#ayrilmis
    return mesajGunleri(this.arsivde ? arsivdekiler : digerleri)
  }
  get metin(): string {
    return taslak.oku()
  }
  metniYaz(metin: string): void {
    taslak.yaz(metin)
  }
  arsiviGoster(arsivde: boolean): void {
    this.arsivde = arsivde
  }

  /** To be called when the page stands. Answers how to end it. */
  baslat(): () => void {
    const bitir = new AbortController()
    const { signal } = bitir
    // The reaction begins after the first refresh, so messages that come with it make no sound. It
    // watches a yes or no: unread going from 0 to 3 calls #yeniGeldi, from 3 to 5 does not. If the
    // page has gone in the meantime, the signal is already aborted and the reaction doesn't start.
    void this.#yenile().then(() =>
      reaction(
        () => MesajServis.okunmamisSayisi > 0,
        yeniVar => yeniVar && this.#yeniGeldi(),
        { signal },
      ),
    )
    const izlemeyiBirak = ekranSistemi.gorunurluguIzle(gorunur => gorunur && void this.#yenile())
    return () => {
      izlemeyiBirak()
      bitir.abort()
    }
  }
  /** Nobody has asked for it: what fails stands in the log. */
  async #yenile() {
    try {
      // What is stored on the phone comes first, so the list can show without a connection.
      await MesajServis.yukle()
      if (internetBaglantisiVarMi()) await MesajServis.bildirimleriEsitle({ sessiz: true })
    } catch (hata) {
      hataKaydet(hata, 'MesajSayfasi->yenile')
    }
    // Stands after the catch, so messages are marked as read even if the sync failed.
    await this.#okundu()
  }
  #okundu = () =>
    MesajServis.okunduIsaretle().catch(hata => hataKaydet(hata, 'MesajSayfasi->okundu'))
  #yeniGeldi() {
    sesCal('mesaj_gonder')
    void this.#okundu()
  }
  #gonderildi() {
    // A private method is no MobX action by itself, and this one runs after an await.
    runInAction(() => {
      this.alindi = true
    })
    sesCal('mesaj_gonder')
  }

  /** The text stands in the list at once; the next one can be typed while it is on its way. */
  async gonder(): Promise<void> {
    const metin = this.metin.trim()
    if (!metin) return
    // Emptied before anything is awaited; what is typed from now on belongs to the next message.
    this.metniYaz('')
    // Has to come before mesajEkle, whose new message would make the check false. It holds for an
    // empty list too, so the very first message asks for the permission.
    if (MesajServis.mesajlar.every(([, { yon }]) => yon === yonler.destek)) void this.#izinIste()
    await this.#yolla(async () => {
      await MesajServis.mesajiServiseGonder(await MesajServis.mesajEkle(metin))
    })
  }
  /** With the first message, so that the answer can be told. */
  async #izinIste() {
    if (await bildirimIzniIste({ acikla: true }))
      await cihazKontrolEt().catch(hata => hataKaydet(hata, 'MesajSayfasi->izinIste'))
  }
  tekrarGonder(anahtar: number): Promise<void> {
    return this.#yolla(() => MesajServis.mesajiServiseGonder(anahtar, { tekrar: true }))
  }
  async #yolla(is: () => Promise<void>) {
    // Takes the note for an earlier message away until this one has arrived.
    this.alindi = false
    try {
      await is()
      this.#gonderildi()
    } catch (hata) {
      hatayiGoster(hata, 'MesajSayfasi->gonder')
    }
  }

  dosyaSecipGonder(): Promise<unknown> {
    return calis('dosyaSecipGonder', async calisma => {
      // One file after the other. Leaving the drawing page skips just that picture, whereas
      // declining to repeat a failed one throws Iptal and ends the loop with the remaining files
      // unsent.
      for (const dosya of await calisma.bekle(dosyalariSec()))
        await this.#dosyaGonder(dosya, calisma)
    })
  }
  dosyaMesajiGonder(dosya: DosyaVerisi): Promise<unknown> {
    return calis('dosyaMesajiGonder', calisma => this.#dosyaGonder(dosya, calisma))
  }
  /** A picture that was drawn on already. */
  resimGonder(resim: DosyaVerisi): Promise<unknown> {
    // Goes straight to #yukle, as #dosyaGonder would open the drawing page a second time.
    return calis('resimGonder', async calisma => {
      await this.#yukle(resim, calisma)
      this.#gonderildi()
    })
  }
  gunlukDosyasiGonder(): Promise<unknown> {
    return calis('gunlukDosyasiGonder', async calisma =>
      this.#dosyaGonder(await gunlukDosyasiOlustur(), calisma),
    )
  }
  yedekDosyasiGonder(): Promise<unknown> {
    return calis('yedekDosyasiGonder', async calisma =>
      this.#dosyaGonder(await yedekOlustur(await resimlerDahilMi(), calisma), calisma),
    )
  }
  tumMesajlariGetir(): Promise<unknown> {
    return calis('tumMesajlariGetir', calisma =>
      calisma.bekle(MesajServis.bildirimleriEsitle({ bastan: true })),
    )
  }
  /** A picture can be drawn on first; whoever leaves that page sends nothing. */
  async #dosyaGonder(dosya: DosyaVerisi, calisma: Calisma) {
    const giden = resimDosyasiMi(dosya.tamAd)
      ? await ekranAc(ekranlar.ResimIsaretleme, { dosya })
      : dosya
    if (!giden) return
    await this.#yukle(giden, calisma)
    this.#gonderildi()
  }
  /**
   * Returns only when the file has been sent, so callers may report success right after it. Each
   * failure asks again and calls itself with the same file; a refusal leaves by way of Iptal.
   */
  async #yukle(dosya: DosyaVerisi, calisma: Calisma): Promise<void> {
    try {
      await MesajServis.dosyaGonder(dosya, calisma)
    } catch (hata) {
      calisma.devam()
      hatayiGoster(hata, 'MesajSayfasi->dosyaGonder')
      // What was drawn on a picture would be lost.
      const yeniden = await onayIste({
        baslik: dosya.tamAd,
        mesaj: yazi('gonderilemedi'),
        onayMetni: yazi('tekrarDene'),
      })
      if (!yeniden) throw new Iptal()
      await this.#yukle(dosya, calisma)
    }
  }
}

/** Both answers send a backup, closing the question sends none. */
async function resimlerDahilMi(): Promise<boolean> {
  // The dialog answers false both for no and for being closed, so hayir tells them apart. Yes
  // gives true, no gives false with hayir set, and closing leaves both false and throws before a
  // backup is made.
  let hayir = false
  const evet = await onayDialogGoster({
    baslik: yazi('uyari'),
    mesaj: `${yazi('kagitResimleriniDahilEt')}. ${yazi('dosyasininBoyutunuArtirir')}`,
    onayMetni: yazi('evet'),
    iptalMetni: yazi('hayir'),
    iptalIslemi: kapat => {
      hayir = true
      kapat()
    },
  })
  if (!evet && !hayir) throw new Iptal()
  return evet
}
