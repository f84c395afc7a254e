import { ResimHelper } from '../../common/resim/resimHelper'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { type EokulIstemcisi, Kesinti } from '../istemci/eokulIstemcisi'
import {
  CINSIYET_SORGUSU,
  dersListelemeFormu,
  kayitSorgusu,
  ogrenciSecmeFormu,
  sinifSecmeFormu,
} from '../sayfalar/formlar'
import { OgrenciSayfaAdresleri, type OkulSeviyesi } from '../sayfalar/istekTablosu.mjs'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import {
  cinsiyetiOku,
  dersleriOku,
  getSinif,
  getSube,
  kayitlariOku,
  notYiliniOku,
  ogretimYiliniOku,
  okulAdiniOku,
  okulAltTurleriniOku,
  sinifListesiniOku,
  siniflariOku,
  veliTelefonunuOku,
} from '../sayfalar/sayfaOkuma'
import {
  type BilgiAlmaSonucu,
  type DersGrubu,
  dersGrubunaKat,
  type OkulGirdisi,
  ogrencileriKat,
  okulaKat,
} from './bilgiAlmaSonucu'

const RESIM_GENISLIGI = 120

export interface AlmaSecenekleri {
  readonly telefonlar?: boolean
  readonly resimler?: boolean
  // For whoever keeps a list for each lesson, and says whether it is a girl or a boy, as `dersli` is where classes are
  // taken by hand. The list of students does neither.
  readonly cinsiyet?: boolean
  readonly dersGruplari?: boolean
  /** Only these students are taken. */
  readonly secilenler?: ((ogrenci: EokulOgrenci) => boolean) | undefined
}
/** What the run is part of. */
export interface AlmaOrtami {
  readonly istemci: EokulIstemcisi
  /** Does a step, and does it anew after an interruption. */
  adim<T>(is: () => Promise<T>): Promise<T>
  /** Tells what has come in. */
  alindi(gelenler: readonly (EokulOgrenci | DersGrubu)[]): void
  /** How many of how many students or classes of this school are done. */
  ilerledi(okul: string, biten: number, toplam: number, birim: 'öğrenci' | 'sınıf'): void
}

interface Okul {
  readonly seviye: OkulSeviyesi
  readonly ad: string
  readonly yil: string
  /** A high school's kind of classes. */
  readonly altTur?: string
}
type Sinif = Pick<DersGrubu, 'sinif' | 'sube'>

/**
 * Takes the students of all schools that the account sees. One step after the other: e-Okul answers for the student
 * that was chosen last.
 */
export class OgrenciAlici {
  sonuc: BilgiAlmaSonucu = []
  /** Students of whom something that was asked for couldn't be had. */
  bilgisizSayisi = 0
  /** Who can't be taken: without a school number nobody finds them again. */
  readonly numarasizlar: EokulOgrenci[] = []
  constructor(
    readonly secenekler: AlmaSecenekleri,
    readonly ortam: AlmaOrtami,
  ) {}

  async al(): Promise<void> {
    const { istemci, adim } = this.ortam
    const seviyeler = await adim(async () => {
      // Somebody may have signed out since the screen was opened.
      if (istemci.seviyeler.length === 0 && !(await istemci.girisiDogrula()))
        throw new Kesinti('oturum')
      return istemci.seviyeler
    })
    for (const seviye of seviyeler) await this.#seviyeyiAl(seviye)
  }

  async #seviyeyiAl(seviye: OkulSeviyesi) {
    const { istemci, adim } = this.ortam
    const adresler = OgrenciSayfaAdresleri[seviye]
    const [baslangic, liste] = await adim(async () => [
      await istemci.sayfaGetir(adresler.baslangic),
      await istemci.sayfaGetir(adresler.liste, '5'),
    ])
    const okulAdi = okulAdiniOku(liste!, seviye) ?? ''
    if (seviye === 'ilkOgretim') {
      const yil = ogretimYiliniOku(baslangic!, seviye)
      return this.#siniflariylaAl({ seviye, ad: okulAdi, yil })
    }
    const yil = ogretimYiliniOku(liste!, seviye)
    const turler = [...okulAltTurleriniOku(liste!, seviye)].map(
      ([altTur, tur]): Okul => ({ seviye, ad: `${okulAdi}(${tur})`, yil, altTur }),
    )
    for (const okul of turler) await this.#kayitlariylaAl(okul)
    if (this.secenekler.dersGruplari)
      for (const okul of turler) await this.#siniflariGez(okul, async () => {})
  }

  /** All students of a kind of high school come at once. */
  async #kayitlariylaAl(okul: Okul) {
    const { istemci, adim } = this.ortam
    const { baslangic, liste, kayitSorgusu: adres } = OgrenciSayfaAdresleri.lise
    const ogrenciler = await adim(async () => {
      // The query is only answered behind them.
      await istemci.sayfaGetir(baslangic)
      await istemci.sayfaGetir(liste)
      return kayitlariOku(await istemci.yontemCagir(adres, kayitSorgusu(okul.altTur!)))
    })
    await this.#ogrencileriEkle(okul, ogrenciler)
    this.#bitir(okul, ogrenciler, true)
  }

  /** The students of a primary school come class by class. */
  async #siniflariylaAl(okul: Okul) {
    const hepsi: EokulOgrenci[] = []
    const okundu = await this.#siniflariGez(okul, async ogrenciler => {
      hepsi.push(...ogrenciler)
      await this.#ogrencileriEkle(okul, ogrenciler)
    })
    this.#bitir(okul, hepsi, okundu)
  }

  /** Hands on the students of each class, and keeps its lessons if they are wanted. Answers whether every class had its list. */
  async #siniflariGez(
    okul: Okul,
    al: (ogrenciler: readonly EokulOgrenci[]) => Promise<void>,
  ): Promise<boolean> {
    const { istemci, adim, ilerledi } = this.ortam
    const { notBaslangici, hizliNot } = OgrenciSayfaAdresleri[okul.seviye]
    const sayfayiAc = async () => {
      await istemci.sayfaGetir(notBaslangici)
      return istemci.sayfaGetir(hizliNot)
    }
    const sayfa = await adim(sayfayiAc)
    const yil = notYiliniOku(sayfa)
    const siniflar = [...(siniflariOku(sayfa, okul.seviye) ?? [])]
    if (yil === undefined) return false
    let okunan = 0
    for (const [sira, [deger, metin]] of siniflar.entries()) {
      const sinif = { sinif: getSinif(metin), sube: getSube(metin) ?? '' }
      const listeler = await adim(async () =>
        this.#dersleriAl(okul, await sayfayiAc(), deger, yil, sinif),
      )
      if (listeler[0]) {
        okunan++
        await al(listeler[0].ogrenciler)
      }
      if (this.secenekler.dersGruplari) for (const grup of listeler) this.#dersGrubuEkle(okul, grup)
      ilerledi(okul.ad, sira + 1, siniflar.length, 'sınıf')
    }
    return okunan > 0 && okunan === siniflar.length
  }
  async #dersleriAl(
    { seviye, altTur }: Okul,
    sayfa: Document,
    deger: string,
    yil: string,
    sinif: Sinif,
  ): Promise<readonly DersGrubu[]> {
    const { istemci } = this.ortam
    const { hizliNot } = OgrenciSayfaAdresleri[seviye]
    const form = sinifSecmeFormu[seviye](deger, yil, altTur)
    let sonSayfa = await istemci.formGonder(hizliNot, sayfa, form)
    const dersler = [...(dersleriOku(sonSayfa) ?? [])]
    const listeler: DersGrubu[] = []
    // Without lesson groups one lesson tells who is in the class.
    for (const [ders, dersAdi] of this.secenekler.dersGruplari ? dersler : dersler.slice(0, 1)) {
      const dersFormu = dersListelemeFormu(ders, deger, yil)
      sonSayfa = await istemci.formGonder(hizliNot, sonSayfa, dersFormu)
      const ogrenciler = sinifListesiniOku(sonSayfa)?.map(ogrenci => ({ ...ogrenci, ...sinif }))
      if (ogrenciler) listeler.push({ dersAdi, ...sinif, ogrenciler })
    }
    return listeler
  }

  async #ogrencileriEkle(okul: Okul, ogrenciler: readonly EokulOgrenci[]) {
    const { telefonlar, resimler, cinsiyet, secilenler } = this.secenekler
    const alinacaklar = ogrenciler.filter(
      ogrenci => ogrenci.okulNo !== undefined && (!secilenler || secilenler(ogrenci)),
    )
    if (!secilenler)
      this.numarasizlar.push(...ogrenciler.filter(({ okulNo }) => okulNo === undefined))
    if (!telefonlar && !resimler && !cinsiyet) return this.#ekle(okul, alinacaklar)
    for (const [sira, ogrenci] of alinacaklar.entries()) {
      const { eksik, ...bilgiler } = await this.ortam.adim(() => this.#bilgileriAl(okul, ogrenci))
      if (eksik) this.bilgisizSayisi++
      this.#ekle(okul, [{ ...ogrenci, ...bilgiler }])
      if (okul.seviye === 'lise')
        this.ortam.ilerledi(okul.ad, sira + 1, alinacaklar.length, 'öğrenci')
    }
  }
  #ekle({ ad }: Okul, ogrenciler: readonly EokulOgrenci[]) {
    this.sonuc = okulaKat(this.sonuc, ad, okul => ({
      ...okul,
      ogrenciler: ogrencileriKat(okul.ogrenciler, ogrenciler),
    }))
    this.ortam.alindi(ogrenciler)
  }
  #dersGrubuEkle({ ad }: Okul, grup: DersGrubu) {
    this.sonuc = okulaKat(this.sonuc, ad, okul => dersGrubunaKat(okul, grup))
    this.ortam.alindi([grup])
  }
  /** Only of a whole list can be told who is missing. */
  #bitir({ ad }: Okul, ogrenciler: readonly EokulOgrenci[], okundu: boolean) {
    const eksiksiz =
      okundu &&
      !this.secenekler.secilenler &&
      ogrenciler.length > 0 &&
      ogrenciler.every(({ okulNo }) => okulNo !== undefined)
    this.sonuc = okulaKat(this.sonuc, ad, (okul): OkulGirdisi => ({ ...okul, eksiksiz }))
  }

  /** What the student's own pages tell. What fails there is missing, and nothing of another child takes its place. */
  async #bilgileriAl(okul: Okul, ogrenci: EokulOgrenci) {
    const { telefonlar, resimler, cinsiyet } = this.secenekler
    const { istemci } = this.ortam
    const adresler = OgrenciSayfaAdresleri[okul.seviye]
    let eksik = false
    const dene = async <T>(is: () => Promise<T>): Promise<T | undefined> => {
      try {
        return await is()
      } catch (hata) {
        if (hata instanceof Kesinti) throw hata
        eksik = true
        return undefined
      }
    }
    const detay = async <T>(adres: string, oku: (cevap: string) => T, govde?: string) => {
      await istemci.sayfaGetir(adres)
      return oku(await istemci.yontemCagir(`${adres}/getVeri`, govde))
    }
    const resim = resimler && (await dene(() => this.#resmiAl(okul, ogrenci)))
    const secilebilir = okul.seviye === 'ilkOgretim' || ogrenci.tcKimlikNo
    if ((!telefonlar && !cinsiyet) || !secilebilir) return { ...(resim && { resim }), eksik }

    const liste = await istemci.sayfaGetir(adresler.liste)
    const secildi = await dene(() =>
      istemci.formGonder(adresler.liste, liste, ogrenciSecmeFormu[okul.seviye](ogrenci, okul.yil)),
    )
    const al = <T>(istenir: boolean | undefined, is: () => Promise<T>) =>
      istenir && secildi ? dene(is) : undefined
    const bilgiler = {
      resim: resim || undefined,
      babaTelefonu: await al(telefonlar, () => detay(adresler.babaBilgileri, veliTelefonunuOku)),
      anneTelefonu: await al(telefonlar, () => detay(adresler.anneBilgileri, veliTelefonunuOku)),
      cinsiyet: await al(cinsiyet, () => detay(adresler.cinsiyet, cinsiyetiOku, CINSIYET_SORGUSU)),
    }
    const gelenler = Object.entries(bilgiler).filter(([, deger]) => deger !== undefined)
    return { ...(Object.fromEntries(gelenler) as Partial<EokulOgrenci>), eksik }
  }
  async #resmiAl({ seviye }: Okul, { resimAdresi, tcKimlikNo }: EokulOgrenci) {
    const { istemci } = this.ortam
    const adresler = OgrenciSayfaAdresleri[seviye]
    if (seviye === 'lise' ? !tcKimlikNo : !resimAdresi) return undefined
    if (seviye === 'ilkOgretim') {
      const sayfa = new URL(adresler.hizliNot, UygulamaYapilandirma.eokulAdresi)
      const { origin, pathname, search } = new URL(resimAdresi!, sayfa)
      if (origin !== sayfa.origin) return undefined
      // The picture is that of the student whose link was opened last.
      await istemci.sayfaGetir(pathname + search)
    }
    const dosya = await istemci.resimGetir(
      seviye === 'lise' ? adresler.resimListesi + tcKimlikNo : adresler.resim,
    )
    const baytlar = dosya && new Uint8Array(await dosya.arrayBuffer())
    return ResimHelper.yenidenBoyutlandir(baytlar, RESIM_GENISLIGI, { bicim: 'jpeg' })
  }
}
