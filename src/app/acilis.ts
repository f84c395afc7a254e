import { makeAutoObservable, reaction } from 'mobx'
import { hataMesajiGoster } from '../common/bildirimler'
import { gezgin } from '../common/gezgin'
import { telefonKaranliginiIzle } from '../common/gorunumAyarlari'
import { hataKaydet } from '../common/hatalar'
import { sabitMetin } from '../common/sabitMetinler'
import { anaVeritabani } from '../db/sqliteDb'
import { dilYukle } from '../i18n/dilDosyalari'
import { dilKaydiBul } from '../i18n/diller'
import { dilEtiketi, platformYereliniAyarla, uygulamaYereli } from '../i18n/yerel'
import { tekSekmeOl } from '../platform/depolama'
import { ekranSistemi } from '../platform/ekran'
import { kutuDeposunuBaslat, kutuHatasi } from '../store/kutular'
import AnaSayfa from './anaSayfa/AnaSayfa'

type Durum = 'aciliyor' | 'baskaSekmedeAcik' | 'acilamadi' | 'acik'

/** The start of the app, step by step. Home waits for settings and texts, for nothing else. */
class Acilis {
  durum: Durum = 'aciliyor'
  hata: unknown
  genislik = 0
  constructor() {
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  /** Once, before anything can fail. */
  hazirla(): void {
    window.addEventListener('error', olay => hataKaydet(olay.error ?? olay.message, 'window'))
    window.addEventListener('unhandledrejection', olay => hataKaydet(olay.reason, 'promise'))
    kutuHatasi.bildir = (hata, kutu) => {
      hataKaydet(hata, `kutu:${kutu}`)
      hataMesajiGoster(sabitMetin('kaydedilemedi'))
    }
    telefonKaranliginiIzle()
    ekranSistemi.genisligiIzle(genislik => this.#genisligiAl(genislik))
    ekranSistemi.dilleriIzle(diller =>
      platformYereliniAyarla(
        diller.find(dil => dilKaydiBul({ dilKodu: new Intl.Locale(dil).language })) ??
          diller[0] ??
          'en',
      ),
    )
  }
  #genisligiAl(genislik: number) {
    this.genislik = genislik
  }

  async basla(): Promise<void> {
    this.durumaGec('aciliyor')
    try {
      await tekSekmeOl(() => this.durumaGec('baskaSekmedeAcik'))
      // The phone's language is nearly always the chosen one: its texts are read while the settings are.
      const telefonunDili = dilEtiketi(uygulamaYereli())
      const metinler = dilYukle(uygulamaYereli())
      await kutuDeposunuBaslat()
      await (dilEtiketi(uygulamaYereli()) === telefonunDili ? metinler : dilYukle(uygulamaYereli()))
    } catch (hata) {
      hataKaydet(hata, 'Acilis->basla')
      return this.durumaGec('acilamadi', hata)
    }
    reaction(
      () => dilEtiketi(uygulamaYereli()),
      () => dilYukle(uygulamaYereli()),
    )
    gezgin.bastanBasla(AnaSayfa)
    gezgin.geriTusunuBaslat()
    this.durumaGec('acik')
    // Home would be drawn later if this ran at once.
    await ekranSistemi.cizilince()
    void import('./acilisIslemleri').then(({ acilisIslemleri }) => acilisIslemleri())
    void this.veritabaniniAc()
  }
  /** Runs beside home, which doesn't need it. Answers whether the records can be reached. */
  async veritabaniniAc(): Promise<boolean> {
    try {
      await anaVeritabani.baslat()
    } catch (hata) {
      hataKaydet(hata, 'SqliteDb->baslat')
      this.durumaGec('acilamadi', hata)
      return false
    }
    anaVeritabani.silinmeyenleriUnut().catch(hata => hataKaydet(hata, 'SqliteDb->baslat'))
    return true
  }
  /** Whether home stood already when the start failed. */
  get ekranVar(): boolean {
    return gezgin.katmanlar.length > 0
  }
  async tekrarDene(): Promise<void> {
    if (!this.ekranVar) return this.basla()
    this.durumaGec('aciliyor')
    if (await this.veritabaniniAc()) this.durumaGec('acik')
  }
  durumaGec(durum: Durum, hata?: unknown): void {
    this.durum = durum
    this.hata = hata
  }
}
export const acilis = new Acilis()
