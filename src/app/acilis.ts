import { makeAutoObservable, reaction, when } from 'mobx'
import { telefonKaranliginiIzle } from '../common/ayarlar/gorunumAyarlari'
import { hataKaydet } from '../common/hatalar'
import { gezgin } from '../common/katmanlar/gezgin'
import { sabitMetin } from '../common/sabitMetinler'
import { hataMesajiGoster } from '../common/sorular/bildirimler'
import { anaVeritabani } from '../db/sqliteDb'
import { hasarGoruldu } from '../db/veriDegisiklikServis'
import { dilYukle, gosterilenDil } from '../i18n/dilDosyalari'
import { dilKaydiBul } from '../i18n/diller'
import { dilEtiketi, etiketiCoz, platformYereliniAyarla, uygulamaYereli } from '../i18n/yerel'
import { depolariIste, tekSekmeOl } from '../platform/depolama'
import { ekranSistemi } from '../platform/ekran'
import { HASAR } from '../platform/kayitDosyasi'
import { agGelince } from '../platform/varliklar'
import { kutuDeposunuBaslat, kutuHatasi, kutularYazilinca } from '../store/kutular'
import AnaSayfa from './anaSayfa/AnaSayfa'

type Durum = 'aciliyor' | 'baskaSekmedeAcik' | 'acilamadi' | 'acik'

const EN_UZUN_IS = 5000

/** Before another tab goes on: commands end, and what they have stored is on the disk. */
export async function isleriBitir(): Promise<void> {
  // What lies below waits for the screen that it has opened, and that may stand open for hours.
  const bitti = when(() => !gezgin.ust?.calismalar.length, { timeout: EN_UZUN_IS })
  await bitti.catch(() => {})
  await anaVeritabani.bitince()
  await kutularYazilinca()
}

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
    anaVeritabani.kayboldu = hata => {
      if (this.durum === 'acik' && !this.#hasarliSurer(hata)) this.durumaGec('acilamadi', hata)
    }
    kutuHatasi.okunamadi = (hata, kutu) => hataKaydet(hata, `kutu:${kutu}`)
    kutuHatasi.yazilamadi = (hata, kutu) => {
      hataKaydet(hata, `kutu:${kutu}`)
      hataMesajiGoster(sabitMetin('kaydedilemedi'))
    }
    telefonKaranliginiIzle()
    ekranSistemi.genisligiIzle(genislik => this.#genisligiAl(genislik))
    // Also while the app is open: on a phone that is never switched off it would stay in the old language for weeks.
    ekranSistemi.dilleriIzle(diller =>
      platformYereliniAyarla(
        diller.find(dil => dilKaydiBul(etiketiCoz(dil))) ?? diller.find(etiketiCoz) ?? 'en',
      ),
    )
  }
  #genisligiAl(genislik: number) {
    this.genislik = genislik
  }

  async basla(): Promise<void> {
    this.durumaGec('aciliyor')
    try {
      await tekSekmeOl({
        bekleniyor: bizdeydi =>
          bizdeydi ? void this.buradaDevamEt() : this.durumaGec('baskaSekmedeAcik'),
        istenince: isleriBitir,
      })
      this.durumaGec('aciliyor')
      // The phone's language is nearly always the chosen one: its texts are read while the settings are.
      const telefonunDili = dilEtiketi(uygulamaYereli())
      const metinler = dilYukle(uygulamaYereli())
      metinler.catch(() => {})
      await kutuDeposunuBaslat()
      await (dilEtiketi(uygulamaYereli()) === telefonunDili ? metinler : dilYukle(uygulamaYereli()))
    } catch (hata) {
      hataKaydet(hata, 'Acilis->basla')
      return this.#acilamadi(hata)
    }
    reaction(
      () => dilEtiketi(uygulamaYereli()),
      dil => {
        if (dil !== gosterilenDil())
          dilYukle(uygulamaYereli()).catch(hata => hataKaydet(hata, 'dilYukle'))
      },
    )
    gezgin.bastanBasla(AnaSayfa)
    gezgin.geriTusunuBaslat()
    this.durumaGec('acik')
    // Home would be drawn later if this ran at once.
    await ekranSistemi.cizilince()
    void this.#yanIsleriBaslat()
    void this.veritabaniniAc()
  }
  #yanIslerBasladi = false
  /** On the very first start the network may go before their code is on the phone. */
  async #yanIsleriBaslat() {
    try {
      const { acilisIslemleri } = await import('./acilisIslemleri')
      if (this.#yanIslerBasladi) return
      this.#yanIslerBasladi = true
      await acilisIslemleri()
    } catch (hata) {
      hataKaydet(hata, 'acilisIslemleri')
      agGelince(() => this.#yanIsleriBaslat())
    }
  }
  /** Asks the other tab for the stores. One that the phone has put to sleep doesn't answer. */
  async buradaDevamEt(): Promise<void> {
    this.durumaGec('aciliyor')
    depolariIste()
    await new Promise(devam => setTimeout(devam, 2 * EN_UZUN_IS))
    if (this.durum === 'aciliyor') this.durumaGec('baskaSekmedeAcik')
  }
  /** Whether some records can be read; the teacher may go on with them then. */
  okunur = false
  #hasarliSuruyor = false
  /** He has read of the damage and went on. The next start tells it again. */
  #hasarliSurer(hata: unknown): boolean {
    return this.#hasarliSuruyor && (hata as Error).name === HASAR
  }
  okunanlarlaSur(): void {
    this.#hasarliSuruyor = true
    this.durumaGec('acik')
    void this.#yanIsleriBaslat()
  }
  /** Runs beside home, which doesn't need it. Answers whether the records can be reached. */
  async veritabaniniAc(): Promise<boolean> {
    this.okunur = false
    try {
      await anaVeritabani.baslat()
      this.okunur = true
      if (hasarGoruldu.oku() && (await anaVeritabani.hasarliMi()))
        throw new DOMException('Some records are damaged', HASAR)
    } catch (hata) {
      hataKaydet(hata, 'SqliteDb->baslat')
      this.#acilamadi(hata)
      return false
    }
    anaVeritabani.silinmeyenleriUnut().catch(hata => hataKaydet(hata, 'SqliteDb->baslat'))
    return true
  }
  #acilamadi(hata: unknown) {
    if ((hata as Error).name === 'NetworkError') agGelince(this.tekrarDene)
    this.durumaGec('acilamadi', hata)
  }
  /** Whether home stood already when the start failed. */
  get ekranVar(): boolean {
    return gezgin.katmanlar.length > 0
  }
  async tekrarDene(): Promise<void> {
    // The network may come back long after a tap has done it: all open screens would be lost.
    if (this.durum !== 'acilamadi') return
    if (!this.ekranVar) return this.basla()
    this.durumaGec('aciliyor')
    if (!(await this.veritabaniniAc())) return
    this.durumaGec('acik')
    void this.#yanIsleriBaslat()
  }
  durumaGec(durum: Durum, hata?: unknown): void {
    this.durum = durum
    this.hata = hata
  }
}
export const acilis = new Acilis()
