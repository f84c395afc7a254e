import { autorun, makeAutoObservable, reaction } from 'mobx'
import { metinOku } from '../common/ayarlar/katalog'
import { grupla } from '../common/grupla'
import { hataKaydet } from '../common/hatalar'
import { komut } from '../common/komut'
import { Okuma } from '../common/Okuma'
import { Arama } from '../common/sayfa/AramaliUstCubuk'
import { silindiMesajiGoster, uyariGoster } from '../common/sorular/bildirimler'
import { eminMisiniz, onayIste, silmeOnayiIste } from '../common/sorular/onayDialog'
import { Toplu } from '../db/dbTablo'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { aramaIcinKatla } from '../i18n/arama'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import { dogalKarsilastir, yonluSirala } from '../i18n/siralama'
import { animasyonSuresiHesapla } from './animasyonSuresi'
import type { KayitGrubu, KayitListeTanimi, ListeKaydi } from './kayitListeTanimi'
import { listeAyarlari, siralamaTuruAyari } from './listeAyarlari'
import { grupMenusunuGoster, satirMenusunuGoster } from './listeMenuleri'

/** How the rows change places: at once when a list is long, and from its top unless one row changed. */
interface Gecis {
  sure: number
  bastan: boolean
}
const YERINDE: Gecis = { sure: 250, bastan: false }

const grupAnahtari = (no: number) => `grup-${no}`

/** The row of a group, with its records in their order. */
export class GrupSatiri<K> {
  readonly anahtar: string
  constructor(
    readonly grup: KayitGrubu<K>,
    readonly kayitlar: readonly K[],
  ) {
    this.anahtar = grupAnahtari(grup.id)
  }
}

const metineGore =
  <K>(adlar: ReadonlyMap<K, string>) =>
  (a: K, b: K) =>
    dogalKarsilastir(adlar.get(a), adlar.get(b))
/** Ids are times of storing. */
const idyeGore = (a: ListeKaydi, b: ListeKaydi) => a.id - b.id

/** State and commands of a record list. What sets one list apart from another stands in its description. */
export class KayitListe<K extends ListeKaydi> {
  readonly tanim: KayitListeTanimi<K>
  readonly okuma: Okuma<readonly K[]>
  readonly siralamaTuruAyari
  readonly arama = new Arama()
  /** Ids, also of records that a search hides. */
  secim: ReadonlySet<number> = new Set()
  secimAcik = false
  /** Ids of records added since the rows were last put in order: they stand on top. */
  yeniler: readonly number[] = []
  /** Whether the rows stand as they were stored, until they are put in order. */
  dizilmedi = false
  /** Rows, by their keys, whose records or details are in sight. */
  acikSatirlar: ReadonlySet<number | string> = new Set()
  #gecis: Gecis | undefined
  #kapat: (sonuc?: readonly K[]) => void = () => {}

  constructor(tanim: KayitListeTanimi<K>) {
    this.tanim = tanim
    this.okuma = tanim.kayitlar instanceof Okuma ? tanim.kayitlar : new Okuma(tanim.kayitlar)
    this.siralamaTuruAyari = siralamaTuruAyari(
      (tanim.siralamaTurleri ?? []).map((tur, sira) => [
        sira,
        typeof tur === 'string' ? tur : tur.metin,
      ]),
      tanim.varsayilanSiralama,
    )
    if (typeof tanim.secim === 'object') this.secim = new Set(tanim.secim.secililer)
    makeAutoObservable(
      this,
      { tanim: false, okuma: false, siralamaTuruAyari: false, arama: false },
      { deep: false, autoBind: true },
    )
  }

  /** To be called when the screen stands. Answers what is to be done when it closes. */
  baslat(kapat: (sonuc?: readonly K[]) => void): () => void {
    this.#kapat = kapat
    const birakanlar = [
      reaction(() => this.arama.metin, this.listeyiDiz),
      autorun(() => (this.arama.acik || this.tanim.aramaFiltrede) && this.aramaDizini, {
        delay: 100,
      }),
      reaction(() => this.okuma.okunma, this.okundu, { fireImmediately: true }),
    ]
    return () => {
      for (const birak of birakanlar) birak()
    }
  }

  get oge(): DuzAnahtar {
    return this.tanim.oge
  }
  get tekSecim(): boolean {
    return this.tanim.secim === 'tek'
  }
  /** The least number of records to pick, when several are picked. */
  get enAz(): number | undefined {
    const { secim } = this.tanim
    return typeof secim === 'object' ? secim.enAz : undefined
  }
  get secilebilir(): boolean {
    return this.tanim.secim !== 'yok'
  }
  /** Whether taps select. */
  get secimModu(): boolean {
    return this.secimAcik || this.enAz !== undefined
  }
  get baslik(): string {
    if (this.tekSecim) return yazi('itemSec', this.oge)
    if (this.secimModu) {
      const secilen = yerelRakamliMetin(this.seciliKayitlar.length)
      return this.enAz === undefined ? secilen : `${yazi('itemSec', this.oge)} (${secilen})`
    }
    const baslik = metinOku(this.tanim.baslik)
    const sayili = this.okuma.okundu && !this.tanim.baslikSayisiz
    // Of the records, not of the rows: most may stand in closed groups.
    return sayili && listeAyarlari.kayitSayisi.oku(this.tanim.sahip) === 0
      ? `${baslik} (${yerelRakamliMetin(this.gorunen.length)})`
      : baslik
  }

  get siralamaTuru(): number {
    return this.siralamaTuruAyari.oku(this.tanim.sahip)
  }
  get artan(): boolean {
    return listeAyarlari.siralamaYonu.oku(this.tanim.sahip) === 0
  }
  /** All records; undefined until they have been read. */
  get kayitlar(): readonly K[] | undefined {
    return this.okuma.deger
  }
  /** What the rows are called. */
  get adlar(): ReadonlyMap<K, string> {
    return new Map(this.kayitlar?.map(kayit => [kayit, this.tanim.satir(kayit).ad]))
  }
  get karsilastir(): ((a: K, b: K) => number) | undefined {
    if (this.tanim.bulunanlarAdaGore && this.arama.metin) return metineGore(this.adlar)
    const tur = this.tanim.siralamaTurleri?.[this.siralamaTuru]
    if (typeof tur === 'object') return tur.karsilastir
    return tur && (tur === 'ad' ? metineGore(this.adlar) : idyeGore)
  }
  get sirali(): readonly K[] {
    const { kayitlar = [], karsilastir, dizilmedi } = this
    return karsilastir && !dizilmedi ? yonluSirala(kayitlar, karsilastir, this.artan) : kayitlar
  }
  /** The searched texts of `sirali`, folded once and not for each letter that is typed. */
  get aramaDizini(): readonly string[] {
    const { arananMetinler = kayit => [this.adlar.get(kayit)] } = this.tanim
    return this.sirali.map(kayit =>
      aramaIcinKatla(
        arananMetinler(kayit)
          .map(metin => metin ?? '')
          .join('\n'),
      ),
    )
  }
  get filtre(): Partial<K> {
    return this.tanim.filtre?.() ?? {}
  }
  /** The rows, in their order. */
  get gorunen(): readonly K[] {
    const filtre = Object.entries(this.filtre) as [keyof K, unknown][]
    const aranan = aramaIcinKatla(this.arama.metin)
    let kalan = this.sirali
    if (aranan) {
      const { aramaDizini } = this
      kalan = kalan.filter((_, sira) => aramaDizini[sira]!.includes(aranan))
    }
    if (filtre.length > 0)
      kalan = kalan.filter(kayit => filtre.every(([alan, deger]) => kayit[alan] === deger))
    const { yeniler } = this
    if (yeniler.length === 0) return kalan
    return [
      ...yeniler.flatMap(id => kalan.find(kayit => kayit.id === id) ?? []),
      ...kalan.filter(kayit => !yeniler.includes(kayit.id)),
    ]
  }
  /** What stands one below the other: the records, or groups with those of them that are open. */
  get satirlar(): readonly (K | GrupSatiri<K>)[] {
    const { gorunen, gruplar, gruptakiler } = this
    if (gruplar.length === 0) return gorunen
    return [
      ...gruplar.flatMap(grup => (this.acikMi(grup.anahtar) ? [grup, ...grup.kayitlar] : [grup])),
      ...gorunen.filter(kayit => !gruptakiler.has(kayit)),
    ]
  }
  get gruptakiler(): ReadonlySet<unknown> {
    return new Set(this.gruplar.flatMap(({ kayitlar }) => kayitlar))
  }
  /** Whether what belongs to a row is in sight. What a search has found always is. */
  acikMi(anahtar: number | string): boolean {
    const bulundu = typeof anahtar === 'string' && this.arama.metin !== ''
    return bulundu || this.acikSatirlar.has(anahtar)
  }
  get gruplar(): readonly GrupSatiri<K>[] {
    const { gruplar, grupNo } = this.tanim
    if (!gruplar || !grupNo) return []
    const kayitlar = grupla(this.gorunen, grupNo)
    const dolular = gruplar().flatMap(grup => {
      const grubun = kayitlar.get(grup.id)
      return grubun ? [new GrupSatiri(grup, grubun)] : []
    })
    return this.artan ? dolular : dolular.reverse()
  }
  get seciliKayitlar(): readonly K[] {
    // A list to pick from also answers with what a search or the archive hides: it was picked before.
    const gizliler = this.enAz === undefined ? [] : (this.kayitlar ?? [])
    return [...new Set([...this.gorunen, ...gizliler])].filter(kayit => this.secim.has(kayit.id))
  }

  /** Reads all records again. */
  listele(): Promise<void> {
    return this.okuma.yenile()
  }
  okundu(okunma: number): void {
    if (okunma === 0) return
    if (this.okuma.kendiliginden) {
      this.#gecis = YERINDE
      return
    }
    this.listeyiDiz()
    // What is picked already is in sight.
    if (this.enAz !== undefined)
      for (const { anahtar, kayitlar } of this.gruplar)
        if (!this.acikMi(anahtar) && kayitlar.some(({ id }) => this.secim.has(id)))
          this.satiriAcKapat(anahtar)
    const { okununca } = this.tanim
    if (okununca) void komut('KayitListe->okununca', () => okununca(this.kayitlar!, this))
  }
  /** Puts all rows in order, the new ones too. */
  listeyiDiz(): void {
    if (this.yeniler.length > 0) this.yeniler = []
    this.dizilmedi = false
  }
  /** Shows the rows as they were stored. */
  dizmedenGoster(): void {
    this.listeyiDiz()
    this.dizilmedi = true
  }
  /** Takes up what a page has stored: known records are replaced, new ones stand on top. */
  animasyonluListeyeEkle(gelenler: readonly K[]): void {
    const gelen = new Map(gelenler.map(kayit => [kayit.id, kayit]))
    this.okuma.degistir(kayitlar => {
      const kalan = kayitlar.map(kayit => {
        const yenisi = gelen.get(kayit.id) ?? kayit
        gelen.delete(kayit.id)
        return yenisi
      })
      return [...kalan, ...gelen.values()]
    })
    this.yeniler = [...[...gelen.keys()].reverse(), ...this.yeniler]
    const { grupNo } = this.tanim
    if (grupNo)
      this.acikSatirlar = new Set([
        ...this.acikSatirlar,
        ...[...gelen.values()].map(kayit => grupAnahtari(grupNo(kayit))),
      ])
    this.#gecis =
      gelen.size > 0 ? { sure: animasyonSuresiHesapla(gelen.size), bastan: true } : YERINDE
  }
  satiriAcKapat(anahtar: number | string): void {
    const acik = new Set(this.acikSatirlar)
    if (!acik.delete(anahtar)) acik.add(anahtar)
    this.acikSatirlar = acik
    this.#gecis = YERINDE
  }
  /** How these rows come to their places. */
  gecisiAl(satirlar: readonly unknown[]): Gecis {
    const gecis = this.#gecis ?? { sure: animasyonSuresiHesapla(satirlar.length), bastan: true }
    this.#gecis = undefined
    return gecis
  }

  ekleSayfasiAc(taslak?: Partial<K>): Promise<void> {
    return this.#sayfaAc('ekle', () => this.#ekle(taslak))
  }
  async #ekle(taslak?: Partial<K>, kaynak?: K) {
    return this.tanim.ekle?.({ ...this.filtre, ...taslak }, kaynak)
  }
  async #klonla(kayit: K) {
    return this.#ekle(this.tanim.klonla?.(kayit), kayit)
  }
  klonla(kayit: K): Promise<void> {
    return this.#sayfaAc('klonla', () => this.#klonla(kayit))
  }
  /** Some records have more than one page to be changed on. */
  duzenleSayfasiAc(kayit: K, duzenle = this.tanim.duzenle): Promise<void> {
    return this.#sayfaAc('duzenle', async () => {
      const { hazirlar } = this.tanim
      if (!hazirlar?.mi(kayit)) return duzenle?.(kayit)
      const klonlanir = await onayIste({
        mesaj: `${yazi('sistemKaydiGuncellenemez')}. ${yazi('klonlamakIstermisiniz')}`,
        onayMetni: yazi('klonla'),
      })
      return klonlanir ? this.#klonla(kayit) : undefined
    })
  }
  async #sayfaAc(ad: string, ac: () => Promise<readonly K[] | undefined>) {
    const kaydedilen = await komut(`KayitListe->${ad}`, ac)
    if (kaydedilen?.length) this.animasyonluListeyeEkle(kaydedilen)
  }

  satiraBas(kayit: K): void {
    if (this.tekSecim) this.#kapat([kayit])
    else if (this.secimModu) this.secimiDegistir([kayit])
    else if (this.tanim.bas) this.tanim.bas(kayit, this)
    else void satirMenusunuGoster(this, kayit)
  }
  satiraUzunBas(kayit: K): void {
    if (this.tekSecim) this.#kapat([kayit])
    else this.secimiDegistir([kayit])
  }
  grubaBas(satir: GrupSatiri<K>): void {
    const { grup, anahtar, kayitlar } = satir
    if (this.secimModu) this.secimiDegistir(kayitlar)
    else if (grup.sec) grup.sec()
    else if (grup.menu && !grup.dokununcaAcilir && !this.tekSecim) void grupMenusunuGoster(satir)
    else this.satiriAcKapat(anahtar)
  }
  grubaUzunBas(satir: GrupSatiri<K>): void {
    const { grup, kayitlar } = satir
    if (grup.menu && grup.dokununcaAcilir && !this.secimModu) void grupMenusunuGoster(satir)
    else this.secimiDegistir(kayitlar)
  }

  seciliMi(kayitlar: readonly K[]): boolean {
    return kayitlar.every(({ id }) => this.secim.has(id))
  }
  /** Selects these records, or none of them if all were. Begins a selection if there is none. */
  secimiDegistir(kayitlar: readonly K[]): void {
    const secim = new Set(this.secim)
    const secili = this.seciliMi(kayitlar)
    for (const { id } of kayitlar) secili ? secim.delete(id) : secim.add(id)
    this.secim = secim
    this.secimAcik = true
  }
  tumunuSec(secili: boolean): void {
    this.secim = new Set(secili ? [...this.secim, ...this.gorunen.map(kayit => kayit.id)] : [])
    this.secimAcik = secili
  }
  /** Ends the selection, on hidden records too: one of them would be deleted later. */
  secimleriKaldir(): void {
    this.tumunuSec(false)
  }

  /** What the back key leaves before the list; answers whether there was anything. */
  geri(): boolean {
    if (!this.secimAcik || this.tanim.secim) return this.tanim.geri?.(this) ?? false
    this.secimleriKaldir()
    return true
  }
  /** Closes the list with these records as its answer. */
  cevapla(kayitlar: readonly K[]): void {
    this.#kapat(kayitlar)
  }
  /** The button in the title bar. A list to pick from closes without an answer, wherever in it the teacher is. */
  kapat(): void {
    const secmeye = this.tekSecim || this.enAz !== undefined
    if (secmeye || !this.geri()) this.#kapat()
  }
  /** Answers with the picked records, once there are enough. */
  tamam(): void {
    const { enAz = 0, seciliKayitlar } = this
    if (seciliKayitlar.length < enAz) uyariGoster(yazi('enAzAdetItemSecmelisiniz', enAz, this.oge))
    else this.#kapat(seciliKayitlar)
  }

  /** A record as its row shows it, for a question. */
  ozet(kayit: K): { ad: string; alt: string } {
    const { ad, alt, altSon } = this.tanim.satir(kayit)
    return { ad, alt: [alt, altSon].filter(Boolean).join(' · ') }
  }
  sil(silinecekler: readonly K[]): Promise<void> {
    return komut('KayitListe->sil', async () => {
      if (silinecekler.length === 0) return uyariGoster(yazi('itemSecmediniz', this.oge))
      const soru =
        (await this.tanim.silmeSorusu?.(silinecekler)) ??
        (silinecekler.length === 1
          ? yazi('itemSilinecek', this.oge)
          : yazi('adetItemSilinecek', silinecekler.length, this.oge))
      const onaylandi = await silmeOnayiIste({
        mesaj: eminMisiniz(soru),
        kayitlar: silinecekler.map(this.ozet),
      })
      if (!onaylandi) return
      const silinenler = await this.#kayitlariSil(silinecekler)
      this.silinenleriCikar(silinenler)
      await this.tanim.silinince?.(silinecekler.filter(({ id }) => silinenler.has(id)))
      if (silinenler.size < silinecekler.length) return uyariGoster(yazi('silinemedi'))
      silindiMesajiGoster()
    })
  }
  async #kayitlariSil(silinecekler: readonly K[]): Promise<ReadonlySet<number>> {
    const toplu = new Toplu()
    const silinenler = await this.#tekTekSil(silinecekler, toplu)
    try {
      await toplu.uygula()
      return silinenler
    } catch (hata) {
      hataKaydet(hata, 'KayitListe->sil')
      // A failure of one record must not keep the others.
      return this.#tekTekSil(silinecekler)
    }
  }
  async #tekTekSil(silinecekler: readonly K[], toplu?: Toplu) {
    const { hazirlar, sil } = this.tanim
    const silinenler = new Set<number>()
    for (const kayit of silinecekler)
      try {
        const sonlandir = hazirlar?.mi(kayit) ? hazirlar.kapat : sil
        if (await sonlandir?.(kayit, toplu)) silinenler.add(kayit.id)
      } catch (hata) {
        hataKaydet(hata, 'KayitListe->sil')
      }
    return silinenler
  }
  silinenleriCikar(silinenler: ReadonlySet<number>): void {
    this.secimleriKaldir()
    if (silinenler.size === 0) return
    this.okuma.degistir(kayitlar => kayitlar.filter(kayit => !silinenler.has(kayit.id)))
    this.#gecis = YERINDE
  }
}
