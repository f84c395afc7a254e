import { makeAutoObservable, runInAction } from 'mobx'
import { birKez } from '../../common/birKez'
import { komut } from '../../common/komut'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { type Kapi, yanPencere } from '../../platform/yanPencere'
import {
  type AktarilacakPuan,
  DUGME_SURUMU,
  type PuanSonucu,
  type SayfadanGelen,
  type UygulamadanGelen,
} from '../dugme/protokol'
import type { EokulIstek } from '../sayfalar/istekTablosu.mjs'
import { type EokulCevabi, type EokulYolu, eokul, Kesinti } from './eokulIstemcisi'

/** Longer than any page takes: a window that the phone has ended doesn't say so. */
const BEKLEME = 120_000

interface Bekleyen {
  cevapla(cevap: unknown): void
  reddet(hata: Error): void
}

/** Where the bookmark runs, and whom the app believes that it is e-Okul. */
export const eokulSunuculari = (): readonly string[] => {
  const { eokulAdresi, eokulKayitAdresi, eokulIkinciAdresi } = UygulamaYapilandirma
  const adresler = [eokulAdresi, eokulKayitAdresi, eokulIkinciAdresi].filter(Boolean)
  return [...new Set(adresler.map(adres => new URL(adres).origin))]
}

type Istenen =
  | { tur: 'iste'; istek: EokulIstek }
  | { tur: 'sinif' }
  | { tur: 'puan'; puanlar: readonly AktarilacakPuan[] }

/** The e-Okul page that the teacher has open beside the app, once he has tapped the bookmark there. */
class EokulSayfasi implements EokulYolu {
  #kapi: Kapi | undefined
  #sonNo = 0
  readonly #bekleyenler = new Map<number, Bekleyen>()
  /** The bookmark was tapped, and its page still stands. */
  bagli = false
  /** Who takes the class that the page lists when the bookmark is tapped: `12:Ali Can,13:Ece Kaya`. */
  sinifGelince: ((liste: string) => void) | undefined

  constructor() {
    makeAutoObservable(this, { sinifGelince: false }, { autoBind: true })
  }

  /** Opens e-Okul, or a page that leads there, in a window of its own. */
  ac(adres = UygulamaYapilandirma.eokulAdresi): void {
    this.dinle()
    yanPencere.ac(adres)
  }
  readonly dinle = birKez(() =>
    yanPencere.dinle((adres, kapi) => {
      if (!eokulSunuculari().includes(adres)) return undefined
      return veri => runInAction(() => this.#al(kapi, veri as SayfadanGelen))
    }),
  )

  #al(kapi: Kapi, gelen: SayfadanGelen) {
    if (gelen.tur === 'merhaba') return this.#baglan(kapi, gelen)
    if (kapi !== this.#kapi) return
    if (gelen.tur === 'gitti') return this.#kopar()
    const bekleyen = this.#bekleyenler.get(gelen.no)
    this.#bekleyenler.delete(gelen.no)
    if (gelen.tur === 'cevap') bekleyen?.cevapla(gelen.cevap)
    else bekleyen?.reddet(gelen.neden === 'ag' ? new Kesinti('ag') : new Error('e-Okul: refused'))
  }
  #baglan(kapi: Kapi, { surum, sinif }: Extract<SayfadanGelen, { tur: 'merhaba' }>) {
    if (surum < DUGME_SURUMU) return uyariGoster('Yer işaretiniz eski. Velmora’dan yenisini alın')
    this.#kopar()
    this.#kapi = kapi
    this.bagli = true
    this.#gonder({ tur: 'kabul' })
    eokul.yolAc(this, false)
    void komut('EokulSayfasi->baglan', async () => {
      await eokul.girisiDogrula()
      if (sinif !== 'null') this.sinifGelince?.(sinif)
    })
  }
  #kopar() {
    this.#kapi?.kapat()
    this.#kapi = undefined
    this.bagli = false
    for (const { reddet } of this.#bekleyenler.values()) reddet(new Kesinti('sayfa'))
    this.#bekleyenler.clear()
    eokul.yolKapandi(this)
  }
  #gonder(giden: UygulamadanGelen) {
    this.#kapi?.gonder(giden)
  }
  #sor(istenen: Istenen): Promise<unknown> {
    if (!this.#kapi) return Promise.reject(new Kesinti('sayfa'))
    const no = ++this.#sonNo
    return new Promise<unknown>((cevapla, reddet) => {
      // Who chooses a column there may take his time.
      const sure =
        istenen.tur !== 'puan' && setTimeout(() => runInAction(() => this.#kopar()), BEKLEME)
      const bitince =
        <T>(is: (deger: T) => void) =>
        (deger: T) => {
          if (sure) clearTimeout(sure)
          is(deger)
        }
      this.#bekleyenler.set(no, { cevapla: bitince(cevapla), reddet: bitince(reddet) })
      this.#gonder({ ...istenen, no })
    })
  }

  iste(istek: EokulIstek): Promise<EokulCevabi> {
    return this.#sor({ tur: 'iste', istek }) as Promise<EokulCevabi>
  }
  /** The class that the page lists now, or `null` as a text. */
  sinifAl(): Promise<string> {
    return this.#sor({ tur: 'sinif' }) as Promise<string>
  }
  /** Fills scores into the page. What isn't certain is asked about there, and saving is left to the teacher. */
  puanlariYaz(puanlar: readonly AktarilacakPuan[]): Promise<PuanSonucu> {
    return this.#sor({ tur: 'puan', puanlar }) as Promise<PuanSonucu>
  }
  async kapat(): Promise<string> {
    runInAction(() => this.#kopar())
    return 'Bağlantı kesildi. e-Okul sayfasında da çıkış yapın'
  }
}
export const eokulSayfasi = new EokulSayfasi()
