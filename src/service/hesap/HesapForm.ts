import { makeAutoObservable } from 'mobx'
import { type Dogrulama, HESAP_TELEFONU_UZUNLUGU } from '../../common/alanlar/dogrulama'
import { Uyari } from '../../common/hatalar'
import type { TembelEkran } from '../../common/katmanlar/gezgin'
import { type Calisma, komut } from '../../common/komut'
import { yazi } from '../../i18n/metinler'
import { telefonOku } from '../../school/telefon'

/** A field of an account page. What it says about itself the phone's password manager understands. */
export interface HesapAlani {
  readonly etiket: () => string
  readonly dogrula: Dogrulama
  readonly autoComplete: string
  readonly tur?: 'sifre' | 'telefon' | 'eposta'
  /** Stands below the field. */
  readonly dugme?: { readonly metin: () => string; readonly yap: (eposta: string) => Promise<void> }
}

export interface HesapFormTanimi<A extends string> {
  readonly baslik: () => string
  readonly kartBasligi: () => string
  readonly alanlar: Readonly<Record<A, HesapAlani>>
  readonly ilkDegerler?: () => Readonly<Record<NoInfer<A>, string>>
  /** Other account pages, which take the place of this one. */
  readonly baglantilar?: readonly {
    readonly metin: () => string
    readonly ekran: () => TembelEkran<undefined, boolean>
  }[]
  readonly onayMetni: () => string
  /** What is wrong with it as a whole. Without it each field says so, and both passwords must be the same. */
  readonly denetle?: (degerler: Readonly<Record<A, string>>) => string | undefined
  /** Goes on when the teacher no longer waits: `calisma.iptalEdildi` tells that then. */
  readonly gonder: (degerler: Readonly<Record<A, string>>, calisma: Calisma) => Promise<void>
  /** Stays open after it was sent, or has closed all screens itself. */
  readonly acikKalir?: true
  /** What takes its place then. */
  readonly sonraki?: () => TembelEkran<undefined, boolean>
}

/** What is typed on an account page, and its way to the service. */
export class HesapForm<A extends string> {
  readonly tanim: HesapFormTanimi<A>
  degerler: Readonly<Record<A, string>>
  /** All passwords of the page are shown or hidden together. */
  gizli = true
  yazilanlar: ReadonlySet<A> = new Set()
  gonderildi = false
  constructor(tanim: HesapFormTanimi<A>) {
    this.tanim = tanim
    const ilkler = tanim.ilkDegerler?.()
    this.degerler = Object.fromEntries(
      this.alanAdlari.map(ad => [ad, ilkler?.[ad] ?? '']),
    ) as Record<A, string>
    makeAutoObservable(this, { tanim: false }, { deep: false, autoBind: true })
  }
  get alanAdlari(): readonly A[] {
    return Object.keys(this.tanim.alanlar) as A[]
  }
  /** As it is sent: only passwords keep the blanks around them. */
  get gidenler(): Readonly<Record<A, string>> {
    return Object.fromEntries(
      this.alanAdlari.map(ad => {
        const deger = this.degerler[ad]
        const { tur } = this.tanim.alanlar[ad]
        if (tur === 'sifre') return [ad, deger]
        const okunan = tur === 'telefon' ? telefonOku(deger, HESAP_TELEFONU_UZUNLUGU) : undefined
        return [ad, okunan ?? deger.trim()]
      }),
    ) as Record<A, string>
  }
  /** Nobody is told off before anything was typed. */
  hata(ad: A): string | undefined {
    const gosterilir = this.gonderildi || this.yazilanlar.has(ad)
    return gosterilir ? this.tanim.alanlar[ad].dogrula(this.gidenler[ad]) : undefined
  }
  yaz(ad: A, deger: string): void {
    this.degerler = { ...this.degerler, [ad]: deger }
    this.yazilanlar = new Set([...this.yazilanlar, ad])
  }
  goster(): void {
    this.gizli = !this.gizli
  }

  #denetle(): string | undefined {
    if (this.tanim.denetle) return this.tanim.denetle(this.gidenler)
    this.gonderildi = true
    const { alanlar } = this.tanim
    if (this.alanAdlari.some(ad => alanlar[ad].dogrula(this.gidenler[ad])))
      return yazi('gerekliAlanlariDoldurunuz')
    const [ilk, tekrar = ilk] = this.alanAdlari.filter(ad => alanlar[ad].tur === 'sifre')
    return ilk && this.degerler[ilk] !== this.degerler[tekrar!]
      ? yazi('sifrelerAyniDegil')
      : undefined
  }
  /** Answers whether the service took it. A cancel only ends the waiting: what was sent may have been done already. */
  gonder(): Promise<boolean | undefined> {
    return komut(
      'HesapForm->gonder',
      async calisma => {
        const hata = this.#denetle()
        if (hata) throw new Uyari(hata)
        await calisma.bekle(this.tanim.gonder(this.gidenler, calisma))
        return true
      },
      { iptalEdilebilir: true },
    )
  }
}
