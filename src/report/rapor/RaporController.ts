import { compareStructural, makeAutoObservable, reaction } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { Calisma, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { sinavlar } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import { olayGonder } from '../../service/cihaz/olaylar'
import type { GrafikTanimi } from '../charts/grafikYaz'
import { type HazirRapor, raporuHazirla, uzunRaporuHazirla } from '../hazirRapor'
import type { RaporTuru } from '../kinds/raporTuru'
import { raporSecenekleriOku } from '../raporSecenekleriOku'
import type { TabloTanimi } from '../tables/raporTablosuYaz'

// biome-ignore lint/suspicious/noExplicitAny: each kind knows what it reports on; the screen doesn't
export interface RaporArgumani<V = any> {
  readonly tur: RaporTuru<V>
  /** What it is about, such as the name of an exam. */
  readonly konu: string
  /** Stands above each page in its place. */
  readonly ustMetin?: string
  /** Nothing when there is nothing to report on, and the teacher left it so. */
  readonly veri: Okuma<V | undefined>
}

type BaslikTuru = keyof TabloTanimi['basliklar']
export interface Filtre {
  readonly tur: BaslikTuru
  readonly secenekler: readonly string[]
  readonly secili: string
}

const uyarMi = ({ basliklar }: TabloTanimi, { tur, secili }: Pick<Filtre, 'tur' | 'secili'>) =>
  (basliklar[tur] ?? secili) === secili

const unut = (ayar: unknown) => {
  const { yaz, varsayilan } = ayar as { yaz(deger: unknown): void; varsayilan: unknown }
  yaz(varsayilan)
}

/** A report on the screen. It is worked out anew when an option changes, and only then. */
export class RaporController {
  readonly #arguman: RaporArgumani
  /** What was chosen above the table; it outlives a change of options. */
  secimler: Partial<Record<BaslikTuru, string>> = {}
  sekme: 'tablo' | 'grafik' = 'tablo'
  /** Title and tabs give their room to a table that is scrolled down. */
  ustGizli = false

  /** Of a kind whose results take long. */
  readonly uzunRapor: Okuma<HazirRapor | undefined> | undefined
  /** Works on it. */
  calisma: Calisma | undefined

  constructor(arguman: RaporArgumani) {
    this.#arguman = arguman
    const { tur, konu, veri } = arguman
    for (const ad of tur.unutulanlar ?? []) unut(tur.secenekler[ad])
    if (tur.uzunSonuclar)
      this.uzunRapor = new Okuma(async () => {
        const calisma = this.calismaBaslat()
        const deger = await veri.bekle()
        calisma.devam()
        return (
          deger && uzunRaporuHazirla(tur, deger, konu, raporSecenekleriOku(tur, deger), calisma)
        )
      })
    makeAutoObservable(this, { uzunRapor: false }, { deep: false, autoBind: true })
  }
  /** To be called while the screen stands: answers what ends it. */
  izle(): () => void {
    const { uzunRapor, tur } = this
    const { veri } = this.#arguman
    void olayGonder('degerlendirmeIstendi', { rapor: tur.anahtar })
    if (!uzunRapor) return () => {}
    const birak = reaction(
      () => [raporSecenekleriOku(tur, veri.deger), veri.kendiliginden && veri.okunma],
      uzunRapor.yenile,
      { equals: compareStructural },
    )
    return () => {
      birak()
      this.calisma?.iptalEt()
    }
  }
  /** Ends the one before: what it looks for is no longer wanted. */
  calismaBaslat(): Calisma {
    this.calisma?.iptalEt()
    this.calisma = new Calisma('Rapor->hazirla', true)
    return this.calisma
  }
  get tur(): RaporTuru<unknown> {
    return this.#arguman.tur
  }
  get veri(): unknown {
    return this.#arguman.veri.deger
  }

  get rapor(): HazirRapor | undefined {
    if (this.uzunRapor) return this.uzunRapor.deger
    const { tur, konu, ustMetin, veri } = this.#arguman
    return veri.deger === undefined
      ? undefined
      : { ...raporuHazirla(tur, veri.deger, konu, raporSecenekleriOku(tur, veri.deger)), ustMetin }
  }

  /** With the options as they are now. */
  async raporuBekle(): Promise<HazirRapor | undefined> {
    await this.uzunRapor?.bekle()
    return this.rapor
  }

  get grafikler(): readonly GrafikTanimi[] {
    return this.rapor?.grafikler() ?? []
  }

  get filtreler(): Filtre[] {
    const { tablolar = [] } = this.rapor ?? {}
    const adlar = new Map<BaslikTuru, Set<string>>()
    for (const { basliklar } of tablolar)
      for (const [tur, ad] of Object.entries(basliklar) as [BaslikTuru, string | undefined][])
        if (ad !== undefined) adlar.set(tur, (adlar.get(tur) ?? new Set()).add(ad))
    const secimler = [...adlar].flatMap(([tur, kume]) => {
      const secili = this.secimler[tur]
      return secili !== undefined && kume.has(secili) ? [{ tur, secili }] : []
    })
    let kalanlar = tablolar.filter(tablo => secimler.every(secim => uyarMi(tablo, secim)))
    // An exam without lessons leaves nothing to choose.
    const secilebilenler = [...adlar].filter(([, kume]) => kume.size > 1 || !kume.has(''))
    return secilebilenler.map(([tur, kume]) => {
      const secenekler = [...kume].sort((a, b) => dogalKarsilastir(a || null, b || null))
      // Not every student has every lesson: what wasn't chosen follows what was.
      const secili =
        secimler.find(secim => secim.tur === tur)?.secili ??
        secenekler.find(secili =>
          kalanlar.some(tablo => uyarMi(tablo, { tur, secili }) && tablo.satirlar.length > 0),
        ) ??
        secenekler.find(secili => kalanlar.some(tablo => uyarMi(tablo, { tur, secili }))) ??
        secenekler[0]!
      kalanlar = kalanlar.filter(tablo => uyarMi(tablo, { tur, secili }))
      return { tur, secenekler, secili }
    })
  }
  filtrele(tur: BaslikTuru, ad: string): void {
    this.secimler = { ...this.secimler, [tur]: ad }
    // There is nothing to scroll that would bring the title back.
    if (!this.tablo) this.ustGizli = false
  }
  /** The one that is chosen above. None when there is none of both: another one would stand below the wrong name. */
  get tablo(): TabloTanimi | undefined {
    const { filtreler } = this
    return this.rapor?.tablolar.find(tablo => filtreler.every(filtre => uyarMi(tablo, filtre)))
  }

  ustuGizle(gizli: boolean): void {
    this.ustGizli = gizli
  }
  sekmeSec(sekme: 'tablo' | 'grafik'): void {
    this.sekme = sekme
    // Nothing else brings the title back beside charts.
    this.ustGizli = false
  }
  /** Those that a number counts. */
  kagitlariGoster(kagitlar: readonly SonucluKagit[]): Promise<void> {
    return komut('Rapor->kagitlariGoster', async () => {
      const sinav = kagitlar[0] && (await sinavlar.bul({ id: kagitlar[0].sinavId }))
      if (!sinav) throw new Uyari(yazi('itemBulunmuyor', 'kagit'))
      await ekranAc(ekranlar.KagitListesi, { sinav, kagitlar })
    })
  }
}
