import motorAdresi from '../../engine/build/liboptikokuyucu.wasm?url'
import { hataKaydet } from '../common/hatalar'
import type { CevapAnahtariSoru, OptikForm, Sinav } from '../model/tablolar'
import { isci, tasi } from '../platform/isci'
import type { Kare } from '../platform/kamera'
import { paket } from '../platform/varliklar'
import { type OkumaSecenekleri, okumaAyarlariOlustur } from './okumaAyarlari'
import { type OkumaSonucu, okumaSonuclarinaCevir } from './okumaSonuclari'
import type { islemler, OkumaIstegi } from './okuyucu.isci'
import type { NativeSonucListesi } from './optikOkuyucuNative'

type Istek = Omit<OkumaIstegi, 'cevapPortu'>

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
  private sabitDatalar: Istek | undefined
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
    if (!this.okunan) return
    const bekle = new Promise(bitti => setTimeout(bitti, SON_BEKLEME))
    if (this.hazirlik) await Promise.race([this.iste({ tur: 'bellegiBosalt' }), bekle])
    this.isci.durdur()
    this.okunan = undefined
    this.sabitDatalar = undefined
    this.hazirlik = undefined
  }

  /** To be called again after every change of these: what is read from then on is read by the new ones. */
  async sabitDatalariGonder(
    anahtar: readonly CevapAnahtariSoru[],
    secenekler: OkumaSecenekleri,
  ): Promise<void> {
    if (!this.okunan) return
    const okumaAyarlari = okumaAyarlariOlustur(this.okunan.optikForm, anahtar, secenekler)
    this.sabitDatalar = {
      tur: 'sabitDatalariBaslat',
      okumaAyarlari,
      geciciKlasorYolu: 'gecici/',
    }
    await this.iste(this.sabitDatalar)
  }

  /** Takes the frame: it is closed in any case. */
  async kameraGoruntusuOku(kameraGoruntusu: Kare): Promise<OkumaSonucu | undefined> {
    try {
      const tasinan = 'close' in kameraGoruntusu ? [kameraGoruntusu] : []
      const sonuclar = await this.oku({ tur: 'cameradanOku', kameraGoruntusu }, tasinan)
      return sonuclar[0]
    } finally {
      if ('close' in kameraGoruntusu) kameraGoruntusu.close()
    }
  }

  /** One reading for each file, in their order. */
  resimDosyalariniOku = (resimDosyalari: readonly Blob[]): Promise<OkumaSonucu[]> =>
    this.oku({ tur: 'resimlerdenOku', resimDosyalari })

  private async oku(istek: Istek, tasinan?: Transferable[]): Promise<OkumaSonucu[]> {
    if (!this.okunan || !this.sabitDatalar)
      throw new Error('IsolateOkuyucu sabit data başlatılmadı')
    const { sinav, optikForm } = this.okunan
    return okumaSonuclarinaCevir(sinav, optikForm, await this.iste(istek, tasinan))
  }

  private iste = (istek: Istek, tasinan?: Transferable[]) =>
    this.dene(() => this.gonder(istek, tasinan))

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
    if (this.sabitDatalar) await this.gonder(this.sabitDatalar)
  }

  private gonder(istek: Istek, tasinan: Transferable[] = []) {
    const { port1, port2: cevapPortu } = new MessageChannel()
    return new Promise<NativeSonucListesi | undefined>((cevapla, reddet) => {
      port1.onmessage = ({ data }) => cevapla(data)
      this.isci.istek(tasi({ ...istek, cevapPortu }, [cevapPortu, ...tasinan])).catch(reddet)
    }).finally(() => port1.close())
  }
}
