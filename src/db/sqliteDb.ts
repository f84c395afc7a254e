import { observable, runInAction } from 'mobx'
import { birKezBekle } from '../common/birKez'
import { isci } from '../platform/isci'
import { HASAR, KAYIP, KAYIT_DOSYASI } from '../platform/kayitDosyasi'
import { tablolarDegisti, tabloOkunuyor } from '../store/degisimler'
import { kutuDeposunuBaslat, kutular, kutularYazilinca } from '../store/kutular'
import { yazmayiIzle } from '../store/yazmalar'
import type { islemler as denetimIslemleri } from './denetim.isci'
import type { EsitlemeIstegi } from './esitleme/giden'
import type { EsitlemeSecimi, SilmeKarari, Uygulanan } from './esitleme/uygulayici'
import { EsitlemeOlayIsleyici } from './esitlemeOlayIsleyici'
import { idKullanildi, kayitIdleri } from './kayitIdleri'
import type { Kosul } from './sorgu'
import {
  degisimAni,
  esitlemeBasi,
  hasarGoruldu,
  sonDegisiklikZamani,
  sonEsitlemeZamani,
  VeriDegisiklikServis,
} from './veriDegisiklikServis'
import type { Degisim, EsitlemeSonucu, islemler } from './veritabani.isci'
import type { SilinenSatir, Yazma } from './yazici'

const dbIscisi = isci<typeof islemler>(
  () => new Worker(new URL('./veritabani.isci.ts', import.meta.url), { type: 'module' }),
)

/** Ended after each check, which takes as much memory as all records. */
const denetimIscisi = isci<typeof denetimIslemleri>(
  () => new Worker(new URL('./denetim.isci.ts', import.meta.url), { type: 'module' }),
)

/** Another try changes nothing about these. */
const KALICI_HATALAR = [
  HASAR,
  KAYIP,
  'NotSupportedError',
  'QuotaExceededError',
  'SecurityError',
  'VersionError',
]
/** The call has not begun: its worker was new and had no file open, or was stopped before. */
const BASLAMADI = ['AbortError', 'InvalidStateError']
/** Calls that the worker has not answered. It isn't stopped meanwhile: nobody could tell what was stored. */
let surenler = 0
const surerken = <T>(is: () => Promise<T>): Promise<T> => {
  surenler++
  return is().finally(() => surenler--)
}

const adi = (hata: unknown) => (hata as Error).name

/** One database file. The page asks, a worker owns the file. */
export class SqliteDb {
  #acik = false
  /** Which folder has the pictures that belong to the records; known once the file is open. */
  resimKlasoru = 0
  constructor(
    readonly dosya: string,
    /** Whether a sync sends what changes in it. */
    readonly esitlenir: boolean,
  ) {}

  /** All callers share one opening; after a failure the next call tries again. */
  readonly baslat = birKezBekle(() => this.#ac([100, 300, 1000, 3000]))
  /** Called when all records are gone, or some can't be read any more, at whatever moment that shows. */
  kayboldu: (hata: unknown) => void = () => {}
  #kaybiSoyle(hata: unknown) {
    if (!this.esitlenir || ![KAYIP, HASAR].includes(adi(hata))) return
    // The next start has to tell it too, wherever the damage lies.
    if (adi(hata) === HASAR) hasarGoruldu.yaz(true)
    this.kayboldu(hata)
  }
  #dosyayiAc() {
    return dbIscisi.ac(this.dosya, this.esitlenir && sonDegisiklikZamani.oku() > 0)
  }
  async #ac([bekleme, ...kalan]: number[]): Promise<void> {
    try {
      await kutuDeposunuBaslat()
      const acilan = await this.#dosyayiAc()
      kayitIdleri.baslat(acilan.enBuyukId)
      this.resimKlasoru = acilan.resimKlasoru
      this.#acik = true
    } catch (hata) {
      if (surenler === 0) dbIscisi.durdur()
      this.#kaybiSoyle(hata)
      if (bekleme === undefined || KALICI_HATALAR.includes(adi(hata))) throw hata
      // A tab that was just closed may still hold the file.
      await new Promise(devam => setTimeout(devam, bekleme))
      return this.#ac(kalan)
    }
  }

  #kapandi() {
    this.#acik = false
    this.baslat.unut()
  }

  /** Answers when all that was asked is done: the worker serves one call at a time. */
  async bitince(): Promise<void> {
    if (this.#acik) await this.#dosyayiAc()
  }

  async #sor<T>(soru: () => Promise<T>): Promise<T> {
    // A screen asks while it is being drawn. Only a question sent at once is worked on meanwhile.
    if (!this.#acik) await this.baslat()
    try {
      return await surerken(soru)
    } catch (hata) {
      this.#kapandi()
      this.#kaybiSoyle(hata)
      if (!BASLAMADI.includes(adi(hata))) throw hata
      await this.baslat()
      return surerken(soru)
    }
  }
  /** The screen that shows it hears of later changes. */
  #oku<T>(tablolar: readonly string[], soru: () => Promise<T>): Promise<T> {
    if (this.esitlenir) for (const tablo of tablolar) tabloOkunuyor(tablo)
    return this.#sor(soru)
  }
  /** With the rows of these owned tables, if any. */
  sorgula = (harf: string, kosul: Kosul, aitler: readonly string[]): Promise<string[]> =>
    this.#oku([harf, ...aitler], () => dbIscisi.sorgula(this.dosya, harf, kosul, aitler.length > 0))
  say = (harf: string, kosul: Kosul): Promise<number> =>
    this.#oku([harf], () => dbIscisi.say(this.dosya, harf, kosul))
  sayilar = (harf: string, alan: string, kosul: Kosul) =>
    this.#oku([harf], () => dbIscisi.sayilar(this.dosya, harf, alan, kosul))
  baytlariOku = (harf: string, alan: string, idler: readonly number[]) =>
    this.#oku([harf], () => dbIscisi.baytlariOku(this.dosya, harf, alan, idler))

  /** Whoever has read from these tables hears of it, and the sync. */
  #degisti(tablolar?: readonly string[]) {
    if (!this.esitlenir) return
    tablolarDegisti(tablolar)
    kayitIdleri.kaydet()
    VeriDegisiklikServis.degisiklikZamaniKaydet()
    EsitlemeOlayIsleyici.veriDegisti()
  }
  /** Writes everything or nothing. Answers for each write the ids of its rows. */
  async yaz(yazmalar: readonly Yazma[]): Promise<number[][]> {
    let gunlugeYazildi = false
    const silinmeden = async (silinenler: readonly SilinenSatir[]) => {
      if (!this.esitlenir) return
      gunlugeYazildi = true
      await VeriDegisiklikServis.silinenKayitEkle(silinenler)
    }
    try {
      const { idler, degisenler } = await this.#sor(() =>
        dbIscisi.yaz(this.dosya, yazmalar, silinmeden),
      )
      if (degisenler.length > 0) this.#degisti(degisenler)
      return idler
    } catch (hata) {
      // If this fails too, the next start does it.
      if (gunlugeYazildi) await this.silinmeyenleriUnut().catch(() => {})
      throw hata
    }
  }
  /**
   * The whole file as it stands now, once every record in it was read: what takes the place of a good copy must be one.
   * Where the phone can't do that, `denetimsizOlur` lets it go as it is.
   */
  async kopyala({ denetimsizOlur = false } = {}): Promise<Blob> {
    const kopya = await this.#sor(() => dbIscisi.kopyala(this.dosya))
    try {
      await this.#denetle(kopya)
    } catch (hata) {
      this.#kaybiSoyle(hata)
      if (adi(hata) === HASAR || !denetimsizOlur) throw hata
    }
    return kopya
  }
  async #denetle(kopya: Blob) {
    await denetimIscisi.denetle(this.dosya, kopya).finally(denetimIscisi.durdur)
    // What had failed to be read for a moment is there.
    if (hasarGoruldu.oku()) hasarGoruldu.yaz(false)
  }
  /** Reads every record. What had failed before counts where the phone can't do that. */
  async hasarliMi(): Promise<boolean> {
    try {
      await this.#denetle(await surerken(() => dbIscisi.kopyala(this.dosya)))
      return false
    } catch (hata) {
      return adi(hata) === HASAR || hasarGoruldu.oku()
    }
  }
  /** Takes in a copy that may come from anywhere, beside the open file. The error's name tells why it is refused. */
  geleniAl = (icerik: Blob): Promise<void> => this.#sor(() => dbIscisi.geleniAl(this.dosya, icerik))
  geleniBirak = (): Promise<void> => this.#sor(() => dbIscisi.geleniBirak(this.dosya))
  /**
   * Replaces all records by those of the copy that was taken in, by what is written, or by none: wholly, or they stay.
   * With new pictures another folder counts in the same moment.
   */
  async hepsiniDegistir(secim: Degisim): Promise<void> {
    const hepsiSilinir = !secim.gelenden && !secim.yazmalar
    await this.baslat()
    // Nothing can be replaced within a damaged file.
    const hasarli = await this.hasarliMi()
    const nasil = { hepsiSilinir, hasarli }
    const hesapta = await EsitlemeOlayIsleyici.hepsiDegismeden?.(nasil)
    if (hasarli) {
      const resimKlasoru = this.resimKlasoru + Number(secim.yeniResimler)
      const yeni = { ...secim, resimKlasoru, saklanir: !hepsiSilinir }
      await this.#yeniDosya(() => dbIscisi.yenidenYap(this.dosya, yeni))
      await this.baslat()
    } else {
      const { silinenler } = hesapta
        ? await VeriDegisiklikServis.silinenleriOku()
        : { silinenler: undefined }
      const degisim = this.#sor(() =>
        dbIscisi.hepsiniDegistir(this.dosya, { ...secim, silinenler }),
      )
      this.resimKlasoru = await yazmayiIzle(degisim)
    }
    if (hepsiSilinir) EsitlemeOlayIsleyici.hepsiSilindi?.()
    // They told of records that are gone as a whole. What stays of them harms nobody, a failure told here would.
    if (!hasarli || hepsiSilinir)
      await kutular.silinenler.sil(IDBKeyRange.lowerBound(0)).catch(() => {})
    this.#degisti()
  }
  kayitVarMi = async (): Promise<boolean> =>
    (await this.#sor(() => this.#dosyayiAc())).enBuyukId > 0
  /** What a sync sends, told by the worker; see `esitlemePaketi` there. */
  esitlemePaketi = async (
    istek: EsitlemeIstegi,
    silinenleriOku: () => Promise<readonly SilinenSatir[]>,
  ): Promise<Blob> => {
    // The service would take what is left for what the teacher wants to have.
    if (hasarGoruldu.oku()) throw new DOMException('The records are damaged', HASAR)
    return this.#sor(() => dbIscisi.esitlemePaketi(this.dosya, istek, silinenleriOku))
  }
  /** Stores what a sync brings, without calling for another one. */
  async esitlemeyiUygula(
    govde: Blob,
    secim: Omit<EsitlemeSecimi, 'serit'>,
  ): Promise<EsitlemeSonucu> {
    const { serit } = kayitIdleri
    const uygula = () => dbIscisi.esitlemeyiUygula(this.dosya, govde, { ...secim, serit })
    const sonuc = await this.#uygula(uygula)
    if (sonuc.seritDolu) kayitIdleri.seridiBirak()
    return sonuc
  }
  /** Which records wait for the teacher's word, since they were deleted on another phone. */
  bekleyenSilmeler = () => this.#sor(() => dbIscisi.bekleyenSilmeler(this.dosya))
  async silmeleriBitir(karar: SilmeKarari): Promise<void> {
    const { serit } = kayitIdleri
    const secim = { hepsi: false, karar, degisimZamani: degisimAni(), beri: esitlemeBasi(), serit }
    const { kalanVar } = await this.#uygula(() => dbIscisi.silmeleriBitir(this.dosya, secim))
    // Only from the start does the next run hear whether the service takes back what stays.
    if (kalanVar) sonEsitlemeZamani.yaz(0)
  }
  async #uygula<T extends Partial<Uygulanan>>(uygula: () => Promise<T>): Promise<T> {
    const sonuc = await yazmayiIzle(this.#sor(uygula))
    if (sonuc.silinenler?.length) await VeriDegisiklikServis.silinenKayitEkle(sonuc.silinenler)
    if (sonuc.degisti) {
      idKullanildi((await this.#dosyayiAc()).enBuyukId)
      VeriDegisiklikServis.degisiklikZamaniKaydet()
      tablolarDegisti()
      runInAction(() => this.#gelisler.set(this.#gelisler.get() + 1))
    }
    return sonuc
  }
  esitlemeyiBirak = (): Promise<void> => this.#sor(() => dbIscisi.esitlemeyiBirak(this.dosya))
  /** Counts the syncs that have brought something: what is on the screen may have changed. */
  get gelisler(): number {
    return this.#gelisler.get()
  }
  readonly #gelisler = observable.box(0)

  /** The first step for a file that can't be read any more, or is gone. */
  basliktakiResimKlasoru(): Promise<number> {
    // The worker may hold files that the browser has dropped: what is written there would be gone too.
    dbIscisi.durdur()
    return surerken(() => dbIscisi.basliktakiResimKlasoru(this.dosya))
  }
  /** For a file that can't be read any more, or is gone. Start the app anew after it. */
  bozuguDegistir(icerik: Blob | undefined, resimKlasoru: number): Promise<void> {
    return this.#yeniDosya(() => dbIscisi.bozuguDegistir(this.dosya, icerik, resimKlasoru))
  }
  async #yeniDosya(yap: () => Promise<void>) {
    // What the service has beyond the backup comes back with the next sync.
    sonEsitlemeZamani.yaz(0)
    await kutularYazilinca()
    await yazmayiIzle(surerken(yap))
    this.#kapandi()
    hasarGoruldu.yaz(false)
  }
  /** Drops logged deletions of rows that are there: the next sync would delete living records. */
  async silinmeyenleriUnut(): Promise<void> {
    await this.baslat()
    for await (const kayitlar of kutular.silinenler.parcalar())
      for (const harf of new Set(kayitlar.map(([, { tablo }]) => tablo))) {
        const silinenler = kayitlar.filter(([, { tablo }]) => tablo === harf)
        const id = silinenler.map(([, { kayitId }]) => kayitId)
        const [satirlar] = await this.sorgula(harf, { id }, [])
        const duranlar = new Set(JSON.parse(satirlar!).map(({ a }: { a: number }) => a))
        for (const [anahtar, { kayitId }] of silinenler)
          if (duranlar.has(kayitId)) await kutular.silinenler.sil(anahtar)
      }
  }
}

export const anaVeritabani = new SqliteDb(KAYIT_DOSYASI, true)
/** The tutorials. */
export const sistemVeritabani = new SqliteDb('sistem.db', false)

/** Files of the app's first generation. */
export const eskiVeritabani = {
  tablolariOku: (dosya: string, tablolar: readonly string[]) =>
    dbIscisi.eskiTablolariOku(dosya, tablolar),
  /** Answers whether there was one. */
  sil: (dosya: string): Promise<boolean> => dbIscisi.dosyaSil(dosya),
}
