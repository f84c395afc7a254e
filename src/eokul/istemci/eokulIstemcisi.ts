import { makeAutoObservable, runInAction, when } from 'mobx'
import { hataKaydet, Iptal, Uyari } from '../../common/hatalar'
import { siraAc } from '../../common/sirayla'
import { bilgiMesajiGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { type FormAlanlari, formGovdesi } from '../sayfalar/formlar'
import {
  ANA_SAYFA,
  type EokulIstek,
  istekUygunMu,
  type OkulSeviyesi,
} from '../sayfalar/istekTablosu.mjs'
import { hataSayfasiMi, okulSeviyeleriniOku, sayfaYap } from '../sayfalar/sayfaOkuma'

export interface EokulCevabi {
  readonly durum: number
  readonly icerikTuru: string
  readonly govde: Uint8Array<ArrayBuffer>
  /** The path of the page that answered in the end, after all redirects. */
  readonly adres: string
}

/** A way to e-Okul with the teacher's session: through the page that he has open there, or through the app's server. */
export interface EokulYolu {
  /** Throws a `Kesinti` when no answer comes. */
  iste(istek: EokulIstek): Promise<EokulCevabi>
  /** Forgets the session, or cuts the link to the page. Answers what the teacher is told. */
  kapat(): Promise<string>
}

/** What the teacher has to put right before e-Okul answers again. */
type KesintiTuru =
  /** The e-Okul page was closed, or has loaded another one. */
  'sayfa' | 'oturum' | 'ag'
export class Kesinti extends Uyari {
  constructor(readonly neden: KesintiTuru) {
    super(KESINTI_METINLERI[neden])
  }
}
const KESINTI_METINLERI: Readonly<Record<KesintiTuru, string>> = {
  sayfa: 'e-Okul sayfasıyla bağlantı koptu. e-Okul sayfasında yer işaretine yeniden dokunun',
  oturum: 'Oturum sonlandı giriş yapıp tekrar deneyin',
  ag: 'e-Okul’a ulaşılamadı. İnternet bağlantınızı kontrol edip tekrar deneyin',
}

/** e-Okul has answered, but not with the page. */
class EokulHatasi extends Uyari {
  override readonly tur = 'hata'
  constructor(kod: string) {
    super(`Hata oluştu. Lütfen daha sonra tekrar deneyiniz. Hata Kodu : ${kod}`)
  }
}

const GIRIS_SAYFASI = /^\/(giris|logineOkul)\.aspx$|^\/$/i

function metneCevir({ icerikTuru, govde }: EokulCevabi): string {
  const [, kodlama = 'utf-8'] = /charset="?([\w-]+)/i.exec(icerikTuru) ?? []
  return new TextDecoder(kodlama).decode(govde)
}

/**
 * The one session with e-Okul. It answers for the student that was chosen last, so ask one thing after the other.
 * Whoever asks doesn't know which way the requests go.
 */
export class EokulIstemcisi {
  /** Undefined while nobody is signed in. */
  yol: EokulYolu | undefined
  seviyeler: readonly OkulSeviyesi[] = []
  /** While it stands, runs wait. The screen shows its text and how to go on. */
  duraklama: Uyari | undefined
  readonly #sirayla = siraAc()

  constructor() {
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  /** What has to be there again before runs go on; nothing while e-Okul itself answers with an error. */
  get kesinti(): KesintiTuru | undefined {
    return this.duraklama instanceof Kesinti ? this.duraklama.neden : undefined
  }

  async #sor(istek: EokulIstek, hataKodu: string): Promise<EokulCevabi> {
    if (!this.yol) throw new Kesinti(this.seviyeler.length > 0 ? 'sayfa' : 'oturum')
    if (!istekUygunMu(istek, { sifreliGiris: true }))
      throw new Error(`e-Okul may not be asked: ${istek.yontem} ${istek.adres.split('?')[0]}`)
    const cevap = await this.yol.iste(istek)
    if (GIRIS_SAYFASI.test(cevap.adres)) throw new Kesinti('oturum')
    if (cevap.durum !== 200) throw new EokulHatasi(hataKodu)
    return cevap
  }
  async #metin(istek: EokulIstek, hataKodu: string): Promise<string> {
    const metin = metneCevir(await this.#sor(istek, hataKodu))
    if (hataSayfasiMi(metin)) throw await this.#hatasiniBul(istek, hataKodu)
    return metin
  }
  /** Its error page comes when the session has ended, but also for one student whose page fails: no sign-in helps then. */
  async #hatasiniBul({ adres }: EokulIstek, hataKodu: string): Promise<Error> {
    const girisli =
      adres !== ANA_SAYFA && okulSeviyeleriniOku(await this.sayfaGetir(ANA_SAYFA)).length > 0
    return girisli ? new EokulHatasi(hataKodu) : new Kesinti('oturum')
  }

  /** A page by its path. */
  async sayfaGetir(adres: string, hataKodu = '1'): Promise<Document> {
    return sayfaYap(await this.#metin({ yontem: 'GET', adres }, hataKodu))
  }
  /** Posts a page back to its own address, with these fields filled in. */
  async formGonder(adres: string, sayfa: Document, alanlar: FormAlanlari): Promise<Document> {
    const govde = formGovdesi(adres, sayfa, alanlar)
    return sayfaYap(await this.#metin({ yontem: 'POST', adres, tur: 'form', govde }, '1'))
  }
  /** What a page method answers, as it came: see `kayitlariOku` and `veliTelefonunuOku`. */
  yontemCagir(adres: string, govde = '', hataKodu = '1'): Promise<string> {
    return this.#metin({ yontem: 'POST', adres, tur: 'veri', govde }, hataKodu)
  }
  /** A picture, or nothing where e-Okul has none. */
  async resimGetir(adres: string): Promise<Blob | undefined> {
    const istek = { yontem: 'GET', adres } as const
    const cevap = await this.#sor(istek, '1')
    if (cevap.icerikTuru.startsWith('image/')) return new Blob([cevap.govde])
    if (hataSayfasiMi(metneCevir(cevap))) throw await this.#hatasiniBul(istek, '1')
    return undefined
  }

  /** After a sign-in: notes the school levels that the teacher sees. False when nobody is signed in. */
  async girisiDogrula(hataKodu = '4'): Promise<boolean> {
    const seviyeler = okulSeviyeleriniOku(await this.sayfaGetir(ANA_SAYFA, hataKodu))
    runInAction(() => {
      this.seviyeler = seviyeler
      if (seviyeler.length > 0) this.devamEt()
    })
    return seviyeler.length > 0
  }
  /** Whether the session lives on. Of a level that wasn't known yet it notes the first alone. */
  async oturumKontrolEt(): Promise<boolean> {
    if (!this.yol) return false
    try {
      const [ilk] = okulSeviyeleriniOku(await this.sayfaGetir(ANA_SAYFA, 'GIRIS 1002'))
      runInAction(() => {
        if (ilk && !this.seviyeler.includes(ilk)) this.seviyeler = [...this.seviyeler, ilk]
      })
      return !!ilk
    } catch (hata) {
      if (hata instanceof Kesinti && hata.neden !== 'ag') return false
      throw hata
    }
  }

  /**
   * Does a step of a long run. When anything fails it waits for `devamEt`, then does the whole step anew: meanwhile
   * e-Okul may have been asked for another student.
   */
  async adim<T>(is: () => Promise<T>, iptalEdildi: () => boolean = () => false): Promise<T> {
    for (;;) {
      // The last step of a run that was left still chooses its student: a new run must not ask in the middle of it.
      const adim = this.#sirayla(() => {
        if (iptalEdildi()) throw new Iptal()
        return is()
      })
      try {
        return await adim
      } catch (hata) {
        if (hata instanceof Iptal || iptalEdildi()) throw new Iptal()
        // What a page can't be read for may name children: the log gets the kind alone.
        if (!(hata instanceof Uyari)) hataKaydet((hata as Error)?.name, 'EokulIstemcisi')
        runInAction(() => {
          this.duraklama =
            hata instanceof Uyari ? hata : new Uyari(yazi('islemGerceklestirilemedi'))
        })
        await when(() => !this.duraklama || iptalEdildi())
      }
    }
  }
  /** Network, session or page are back, or the teacher wants to try again. */
  devamEt(): void {
    this.duraklama = undefined
  }

  /** The page that the requests went through was closed. */
  yolKapandi(yol: EokulYolu): void {
    if (this.yol === yol) this.yol = undefined
  }
  /** From now on requests go this way. Runs go on when somebody is signed in there: see `girisiDogrula`. */
  yolAc(yol: EokulYolu, girisli = true): void {
    this.yol = yol
    if (girisli) this.devamEt()
    // What was seen before tells nothing of who is signed in there.
    else this.seviyeler = []
  }
  async oturumuKapat(): Promise<void> {
    const { yol } = this
    runInAction(() => {
      this.yol = undefined
      this.seviyeler = []
    })
    if (yol) bilgiMesajiGoster(await yol.kapat())
  }
}
export const eokul = new EokulIstemcisi()
