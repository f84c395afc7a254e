import motorAdresi from '../../engine/build/liboptikokuyucu.wasm?url'
import { hataKaydet } from '../common/hatalar'
import type { CevapAnahtariSoru, OptikForm, Sinav } from '../model/tablolar'
import { isci, tasi } from '../platform/isci'
import type { Kare } from '../platform/kamera'
import { paket } from '../platform/varliklar'
import type { OkumaAyarlari } from './bellekDuzeni'
import { type OkumaSecenekleri, okumaAyarlariOlustur } from './okumaAyarlari'
import { type OkumaSonucu, okumaSonuclarinaCevir } from './okumaSonuclari'
import type { islemler } from './okuyucu.isci'
import type { NativeSonucListesi } from './optikOkuyucuNative'

/** Where the pictures of sheets wait until their papers are stored. */
export const GECICI_KLASOR = 'gecici/okunan/'

/** How long the end of a reader waits for a reading at work. */
const SON_BEKLEME = 500

let motor: Promise<WebAssembly.Module> | undefined
/** Compiled once, as every screen that reads sheets has a worker of its own. */
function motorGetir() {
  motor ??= paket.oku(motorAdresi).then(WebAssembly.compile)
  motor.catch(() => {
    motor = undefined
  })
  return motor
}

/**
 * Reads the sheets of one exam in a worker of its own. When that fails there is no reading at once, and the
 * next request starts it anew.
 */
export class IsolateOkuyucu {
  private readonly isci = isci<typeof islemler>(
    () => new Worker(new URL('./okuyucu.isci.ts', import.meta.url), { type: 'module' }),
  )
  private okunan: { readonly sinav: Sinav; readonly optikForm: OptikForm } | undefined
  private ayarlar: OkumaAyarlari | undefined
  /** Until the worker has engine and form; none when it has to be started. */
  private hazirlik: Promise<void> | undefined
  private sonHata = ''

  /** Keeps exam and form until `durdur`: whoever turns to another exam calls that first. */
  async baslat(sinav: Sinav, optikForm: OptikForm): Promise<void> {
    if (this.okunan) return
    this.okunan = { sinav, optikForm }
    await this.dene(async () => undefined)
  }

  async durdur(): Promise<void> {
    if (!this.okunan && !this.hazirlik) return
    const bekle = new Promise(bitti => setTimeout(bitti, SON_BEKLEME))
    if (this.hazirlik) await Promise.race([this.dene(() => this.isci.bosalt()), bekle])
    this.isci.durdur()
    this.okunan = undefined
    this.ayarlar = undefined
    this.hazirlik = undefined
  }

  /** To be called again after every change of these: what is read from then on is read by the new ones. */
  async sabitDatalariGonder(
    anahtar: readonly CevapAnahtariSoru[],
    secenekler: OkumaSecenekleri,
  ): Promise<void> {
    if (!this.okunan) return
    const ayarlar = okumaAyarlariOlustur(this.okunan.optikForm, anahtar, secenekler)
    this.ayarlar = ayarlar
    await this.dene(() => this.isci.ayarla(GECICI_KLASOR, ayarlar))
  }

  /** Starts the worker while form and key are still being read. */
  hazirlan(): void {
    this.hazirlik ??= this.hazirla()
    // Told when something is asked of it.
    this.hazirlik.catch(() => {})
  }

  /** Takes the frame: it is closed in any case. The picture of a sheet is stored by `kameraResminiSakla` alone. */
  async kameraGoruntusuOku(kare: Kare): Promise<OkumaSonucu | undefined> {
    try {
      const tasinan = 'close' in kare ? tasi(kare, [kare]) : kare
      return (await this.oku(() => this.isci.kameradanOku(tasinan)))[0]
    } finally {
      if ('close' in kare) kare.close()
    }
  }

  /** Stores the picture of the sheet that the last frame has shown. Answers where it waits, if it could be stored. */
  async kameraResminiSakla(): Promise<string> {
    return (await this.dene(() => this.isci.kameraResminiSakla())) ?? ''
  }

  /** One reading for each file, in their order. */
  resimDosyalariniOku = (resimDosyalari: readonly Blob[]): Promise<OkumaSonucu[]> =>
    this.oku(() => this.isci.resimlerdenOku(resimDosyalari))

  private async oku(is: () => Promise<NativeSonucListesi | undefined>): Promise<OkumaSonucu[]> {
    if (!this.okunan || !this.ayarlar) throw new Error('IsolateOkuyucu sabit data başlatılmadı')
    const { sinav, optikForm } = this.okunan
    return okumaSonuclarinaCevir(sinav, optikForm, await this.dene(is))
  }

  private async dene<T>(is: () => Promise<T>): Promise<T | undefined> {
    this.hazirlik ??= this.hazirla()
    const { hazirlik } = this
    try {
      await hazirlik
      return await is()
    } catch (hata) {
      // Another request may have started a new worker meanwhile.
      if (this.hazirlik === hazirlik) {
        this.isci.durdur()
        this.hazirlik = undefined
      }
      // Once: thirty frames a second would fail alike. And what `durdur` ends is no failure.
      if (this.sonHata !== `${hata}` && (hata as Error).name !== 'AbortError')
        hataKaydet(hata, 'IsolateOkuyucu')
      this.sonHata = `${hata}`
      return undefined
    }
  }

  private async hazirla() {
    await this.isci.baslat(await motorGetir())
    if (this.ayarlar) await this.isci.ayarla(GECICI_KLASOR, this.ayarlar)
  }
}
