import { autorun, makeAutoObservable, runInAction, untracked } from 'mobx'
import { isaretliOndalikOku } from '../common/alanlar/dogrulama'
import { metinOku } from '../common/ayarlar/katalog'
import { Uyari } from '../common/hatalar'
import { kayitFarki } from '../common/kayitFarki'
import { komut } from '../common/komut'
import { Okuma } from '../common/Okuma'
import { bildirimler, olumluMesajGoster } from '../common/sorular/bildirimler'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import { latinRakamlaraCevir } from '../i18n/rakamlar'
import type {
  FormAlani,
  KayitAlani,
  KayitFormArgumani,
  KayitFormTanimi,
  MetinAlani,
  YarimKayit,
} from './kayitFormTanimi'
import type { ListeKaydi } from './kayitListeTanimi'

/** State and commands of an add and edit page. */
export class KayitForm<K extends ListeKaydi> {
  readonly tanim: KayitFormTanimi<K>
  /** Whether a stored record is changed; else one new record after the other is added. */
  readonly duzenleme: boolean
  /** What is read before anything can be typed. */
  readonly okuma: Okuma<unknown> | undefined
  /** As it was opened or begun. */
  ilk: K
  degisenler: Partial<K> = {}
  /** What stands in a field whose value can't tell: an emptied number is no 0. */
  yazilanlar: ReadonlyMap<keyof K, string> = new Map()
  kaydedilenler: readonly K[] = []
  /** Fields say what is wrong with them once they were changed, all of them after a refused save. */
  hepsiDenetlenir = false
  /** Grows whenever the cursor is to go to the first field that wants something. */
  odakNo = 0
  readonly #tekKayit: boolean
  /** Whether it goes on with what was typed before the page ended. */
  #yarim: boolean
  #kaydetme: Promise<void> | undefined
  #kapat: (sonuc: readonly K[]) => void = () => {}

  constructor(
    tanim: KayitFormTanimi<K>,
    { kayit, taslak, tekKayit, yarim }: KayitFormArgumani<K> = {},
  ) {
    this.tanim = tanim
    this.duzenleme = kayit !== undefined
    this.#tekKayit = this.duzenleme || tekKayit === true
    this.#yarim = yarim !== undefined
    this.ilk = kayit ?? { ...tanim.yeni(), ...taslak }
    if (yarim) {
      this.degisenler = yarim.degisenler
      this.yazilanlar = new Map(yarim.yazilanlar)
    }
    makeAutoObservable(
      this,
      { tanim: false, duzenleme: false, okuma: false },
      { deep: false, autoBind: true },
    )
    const { yukle } = tanim
    this.okuma =
      yukle && new Okuma(async () => this.tamamla(await yukle(this.ilk)), { tazelenir: false })
  }
  tamamla(okunan: Partial<K>): void {
    this.ilk = { ...this.ilk, ...okunan }
  }

  /** To be called when the page stands. Answers what is to be done when it closes. */
  baslat(kapat: (sonuc: readonly K[]) => void): () => void {
    this.#kapat = kapat
    const birakanlar = this.tanim.alanlar.map(alan =>
      'kayitlar' in alan && alan.tekiSecilir && !this.duzenleme
        ? autorun(() => this.#tekiniSec(alan))
        : undefined,
    )
    return () => {
      for (const birak of birakanlar) birak?.()
    }
  }

  #tekiniSec({ alan, kayitlar }: KayitAlani<K>) {
    const [tek, ...digerleri] = kayitlar.deger ?? []
    if (tek && digerleri.length === 0 && !untracked(() => this.kayit[alan]))
      runInAction(() => this.tamamla({ [alan]: tek.id } as Partial<K>))
  }

  get oge(): DuzAnahtar {
    return this.tanim.oge
  }
  get baslik(): string {
    return this.duzenleme ? this.tanim.ad(this.kayit) : yazi('yeniItem', this.oge)
  }

  get kayit(): K {
    const kayit = { ...this.ilk, ...this.degisenler }
    return { ...kayit, ...this.tanim.onerilen?.(kayit), ...this.degisenler }
  }
  get gizliAlanlar(): ReadonlySet<PropertyKey> {
    return new Set<PropertyKey>(
      this.tanim.alanlar.flatMap(alan => ('gizli' in alan && alan.gizli ? [alan.alan] : [])),
    )
  }
  /** What would be lost if the page ended now. Of a password only that one was typed: it has to be typed again. */
  get yarim(): YarimKayit<K> | undefined {
    const { degisenler, ilk, yazilanlar } = this
    const degisti = (Object.keys(degisenler) as (keyof K)[]).some(a => degisenler[a] !== ilk[a])
    if (!degisti) return undefined
    const { gizliAlanlar } = this
    return {
      degisenler: Object.fromEntries(
        Object.entries(degisenler).map(([alan, deger]) => [
          alan,
          gizliAlanlar.has(alan) ? '' : deger,
        ]),
      ) as Partial<K>,
      yazilanlar: [...yazilanlar].map(([alan, metin]) => [
        alan,
        gizliAlanlar.has(alan) ? '' : metin,
      ]),
    }
  }
  yaz(secilen: Partial<K>): void {
    const sonucu = this.tanim.degisince?.(secilen, { ...this.kayit, ...secilen })
    const degisen = { ...secilen, ...sonucu }
    this.degisenler = { ...this.degisenler, ...degisen }
    this.yazilanlar = new Map([...this.yazilanlar].filter(([alan]) => !(alan in degisen)))
  }
  /** Takes what was typed into a field. */
  metniYaz({ alan, klavye }: MetinAlani<K>, yazilan: string): void {
    const sayi = klavye === 'numeric' || klavye === 'decimal'
    let metin = sayi ? latinRakamlaraCevir(yazilan) : yazilan
    if (klavye === 'numeric') metin = metin.replace(/\D/g, '')
    const deger = typeof this.kayit[alan] === 'string' ? metin : (isaretliOndalikOku(metin) ?? 0)
    this.yaz({ [alan]: deger } as Partial<K>)
    this.yazilanlar = new Map(this.yazilanlar).set(alan, metin)
  }
  metin({ alan }: MetinAlani<K>): string {
    const deger = this.kayit[alan]
    // Nobody has typed the 0 of a new record.
    return this.yazilanlar.get(alan) ?? (deger || this.duzenleme ? `${deger ?? ''}` : '')
  }
  /** The record that is chosen, if it is still there. */
  secilenId({ alan, kayitlar }: KayitAlani<K>): number {
    const id = this.kayit[alan] as number
    return kayitlar.okundu && !kayitlar.deger?.some(kayit => kayit.id === id) ? 0 : id
  }
  kayitSec({ alan }: KayitAlani<K>, id: number): void {
    this.yaz({ [alan]: id } as Partial<K>)
  }
  async kayitEkle(alan: KayitAlani<K>): Promise<void> {
    const eklenenler = await alan.ekle?.()
    this.ilkAlanaGit()
    const son = eklenenler?.at(-1)
    if (!son) return
    const idler = new Set(eklenenler!.map(({ id }) => id))
    alan.kayitlar.degistir(kayitlar => [
      ...kayitlar.filter(({ id }) => !idler.has(id)),
      ...eklenenler!,
    ])
    this.kayitSec(alan, son.id)
  }

  hata(alan: FormAlani<K>): string | undefined {
    const hata =
      this.hepsiDenetlenir || alan.alan in this.degisenler ? this.#denetle(alan) : undefined
    const saklanmadi = this.#yarim && this.gizliAlanlar.has(alan.alan) && !this.kayit[alan.alan]
    return hata && saklanmadi ? yazi('saklanmadiYenidenYazin') : hata
  }
  #zorunluMu({ zorunlu, kayitlar }: KayitAlani<K>) {
    return zorunlu === 'varsa' ? kayitlar.deger?.length !== 0 : zorunlu
  }
  #denetle(alan: FormAlani<K>) {
    if (alan.gorunur?.() === false) return undefined
    if ('kayitlar' in alan)
      return this.#zorunluMu(alan) && !this.secilenId(alan) ? yazi('bosBirakmayiniz') : undefined
    if ('secenekler' in alan)
      return alan.zorunlu && !this.kayit[alan.alan]
        ? yazi('itemSecmediniz', { aynen: metinOku(alan.etiket) })
        : undefined
    if (!('dogrula' in alan)) return undefined
    return alan.dogrula?.(this.metin(alan).trim())
  }

  /** As it is taken. Phone keyboards leave a blank after a word they have completed, but never in a password. */
  get kirpilmisKayit(): K {
    const metinler = this.tanim.alanlar.flatMap(alan => {
      if (!('alan' in alan) || this.gizliAlanlar.has(alan.alan)) return []
      const deger = this.kayit[alan.alan]
      return typeof deger === 'string' ? [[alan.alan, deger.trim()]] : []
    })
    const kayit = { ...this.kayit, ...Object.fromEntries(metinler) }
    return this.tanim.tamamla?.(kayit) ?? kayit
  }

  /** Stores the record: once, however often it is asked for. */
  kaydet(): Promise<void> {
    this.#kaydetme ??= komut('KayitForm->kaydet', () => this.#sakla(this.kirpilmisKayit)).finally(
      () => {
        this.#kaydetme = undefined
      },
    )
    return this.#kaydetme
  }
  async #sakla(kayit: K) {
    const { tanim, duzenleme, oge } = this
    // Whether there is something to choose.
    for (const alan of tanim.alanlar)
      if ('kayitlar' in alan && alan.zorunlu === 'varsa') await alan.kayitlar.bekle()
    if (tanim.alanlar.some(alan => 'alan' in alan && this.#denetle(alan))) {
      this.eksikleriGoster()
      throw new Uyari(yazi('gerekliAlanlariDoldurunuz'))
    }
    const kusur = tanim.denetle?.(kayit)
    if (kusur) throw new Uyari(kusur)
    if (!tanim.depo) return this.#kapat([kayit])
    const ad = tanim.ad(kayit)
    const ayniAdli = await tanim.adiylaBul?.(ad)
    if (ayniAdli && ayniAdli.id !== kayit.id)
      throw new Uyari(yazi('itemZatenMevcut', { aynen: ad }))
    const kaydedilen = await (duzenleme
      ? tanim.depo.degistir(kayit.id, this.#degisikligi(kayit))
      : tanim.depo.ekle(kayit))
    if (!kaydedilen)
      throw new Uyari(duzenleme ? yazi('itemGuncellenemedi', oge) : yazi('itemEklenemedi', oge))
    // Such as that something is missing.
    bildirimler.yeniEkran()
    olumluMesajGoster(duzenleme ? yazi('itemGuncellendi', oge) : yazi('itemEklendi', oge))
    this.kaydedildi(kaydedilen)
  }
  /** What was changed since the page was opened. */
  #degisikligi(kayit: K): Partial<K> {
    const fark = kayitFarki(this.ilk, kayit)
    const birlikte = this.tanim.birlikte?.filter(alanlar => alanlar.some(alan => alan in fark))
    return Object.fromEntries([
      ...Object.entries(fark),
      ...(birlikte?.flat().map(alan => [alan, kayit[alan]]) ?? []),
    ])
  }
  eksikleriGoster(): void {
    this.hepsiDenetlenir = true
    this.ilkAlanaGit()
  }
  ilkAlanaGit(): void {
    this.odakNo++
  }
  kaydedildi(kaydedilen: K): void {
    this.kaydedilenler = [...this.kaydedilenler, kaydedilen]
    if (this.#tekKayit) this.#kapat(this.kaydedilenler)
    else this.yenidenBasla()
  }
  yenidenBasla(): void {
    this.ilk = this.tanim.yeni(this.kaydedilenler.at(-1))
    this.degisenler = {}
    this.yazilanlar = new Map()
    this.hepsiDenetlenir = false
    this.#yarim = false
    this.ilkAlanaGit()
  }

  /** Leaves the page with what was stored on it. A record still on its way to the disk is waited for. */
  async kapat(): Promise<void> {
    await this.#kaydetme
    this.#kapat(this.kaydedilenler)
  }
}
