import { listeleri } from '../model/sahipler'
import { uygulamaKlasoruGetir } from '../platform/dosyaSistemi'
import { isciOl, tasi } from '../platform/isci'
import { HASAR, HASARLI_KLASORU } from '../platform/kayitDosyasi'
import {
  basliktakiNo,
  type Database,
  dosyaSil,
  dosyaVarMi,
  dosyayiYenile,
  geleniSil,
  gelenle,
  islemYap,
  nedeniBul,
  sqliteAc,
  sqliteKopyala,
  yerBularakYap,
} from '../platform/sqlite'
import { geleniDenetle, hepsiniDegistir, resimKlasoruOku } from './butunDosya'
import { BekleyenSilmeler, bekleyenleriUnut, type SilinecekKayit } from './esitleme/bekleyenler'
import {
  bilinmeyenler,
  bosCevap,
  cevabiOku,
  dahaYeniler,
  degistirilenleriNotEt,
  hepsiBosMu,
} from './esitleme/gelen'
import { type EsitlemeIstegi, izlemeyeBasla, izlemeyiBirak, paketiTopla } from './esitleme/giden'
import { type EsitlemeSecimi, type Uygulanan, Uygulayici } from './esitleme/uygulayici'
import { eskiTablolariOku } from './eskiVeritabani'
import { type Sema, semalar, tablolariKur } from './sema'
import { aitSql, type Kosul, kosulSql, satirlariOku, sutunBul, tekDeger } from './sorgu'
import { type SilinenSatir, Yazici, type Yazma } from './yazici'

/** The service's code and text; after a success what became of the records. */
export interface EsitlemeSonucu extends Partial<Uygulanan> {
  readonly m: number
  readonly d: string
}

const aciklar = new Map<string, { db: Database; sema: Sema }>()

/** What stands in the place of all records: those of the file beside, or these writes. */
export interface Degisim {
  gelenden: boolean
  yeniResimler: boolean
  yazmalar?: readonly Yazma[]
  /** If the service has a copy: those of which it hasn't heard. */
  silinenler?: readonly SilinenSatir[]
}

export interface YeniDosya extends Pick<Degisim, 'gelenden' | 'yazmalar'> {
  resimKlasoru: number
  /** Whoever deletes everything wants nothing of it kept. */
  saklanir: boolean
}

/** Works with an open file. */
async function calis<T>(
  dosya: string,
  is: (db: Database, tabloBul: (harf: string) => Sema['tablolar'][number]) => T | Promise<T>,
): Promise<T> {
  const acik = aciklar.get(dosya)
  if (!acik) throw new DOMException(`${dosya} is not open`, 'InvalidStateError')
  const tabloBul = (harf: string) => {
    const tablo = acik.sema.tablolar.find(t => t.harf === harf)
    if (!tablo) throw new Error(`${dosya} has no table ${harf}`)
    return tablo
  }
  try {
    // A browser may empty an open file. What is asked then would find no records, and a copy would have none.
    if (!acik.db.selectValue('PRAGMA user_version'))
      throw new DOMException(`${dosya} is empty`, 'InvalidStateError')
    return await is(acik.db, tabloBul)
  } catch (hata) {
    throw nedeniBul(hata, HASAR)
  }
}

async function dosyaAc(
  dosya: string,
  sema: Sema,
  dolu: boolean,
  yenilenir = sema.yenilenir,
): Promise<Database> {
  const db = await sqliteAc(dosya)
  try {
    // With larger pages every list would read all photos from the disk.
    db.exec('PRAGMA page_size = 4096')
    // Spares two writes to the disk for each transaction.
    db.exec('PRAGMA journal_mode = TRUNCATE')
    await tablolariKur(db, sema, dolu)
    return db
  } catch (hata) {
    const neden = nedeniBul(hata, HASAR)
    db.close()
    if (!yenilenir || (neden as Error).name === 'QuotaExceededError') throw neden
    // What the damaged one has left in it would be written into the new one.
    await dosyaSil(`${dosya}-journal`)
    await dosyaSil(dosya)
    return dosyaAc(dosya, sema, dolu, undefined)
  }
}

/** A damaged table is passed over: what can be read of the others is needed, and new ids are times. */
function enBuyukIdBul(db: Database, { tablolar }: Sema): number {
  const idler = tablolar.map(({ harf }) => {
    try {
      return (db.selectValue(`SELECT max(a) FROM ${harf}`) as number) ?? 0
    } catch (hata) {
      const neden = nedeniBul(hata, HASAR) as Error
      if (neden.name !== HASAR) throw neden
      return 0
    }
  })
  return Math.max(...idler)
}

/** Makes a new file in the place of a damaged one, which is kept beside it as it was. */
async function yenidenYap(
  dosya: string,
  { yazmalar = [], resimKlasoru, saklanir, ...secim }: YeniDosya,
): Promise<void> {
  const sema = semalar[dosya]!
  if (saklanir && (await dosyaVarMi(dosya))) {
    const icerik = await sqliteKopyala(dosya)
    if (icerik.length > 0) await uygulamaKlasoruGetir(HASARLI_KLASORU).yaz(dosya, icerik)
  }
  aciklar.get(dosya)?.db.close()
  aciklar.delete(dosya)
  await dosyayiYenile(dosya, async db => {
    await tablolariKur(db, sema)
    db.exec(`PRAGMA application_id = ${resimKlasoru}`)
    const doldur = () =>
      islemYap(db, () => {
        hepsiniDegistir(db, sema, { ...secim, yeniResimler: false })
        hepsiniYaz(db, sema, yazmalar)
      })
    await (secim.gelenden ? gelenle(db, doldur) : doldur())
  })
  await geleniSil()
}

function hepsiniYaz(db: Database, { tablolar }: Sema, yazmalar: readonly Yazma[]) {
  const yazici = new Yazici(db)
  try {
    for (const yazma of yazmalar) yazici.yaz(tablolar.find(t => t.harf === yazma.tablo)!, yazma)
  } finally {
    yazici.kapat()
  }
}

export const islemler = {
  /**
   * Opens the file, unless it is open; only one that isn't `dolu` may be new. Answers the largest id in it, and which
   * folder has its pictures.
   */
  async ac(dosya: string, dolu: boolean): Promise<{ enBuyukId: number; resimKlasoru: number }> {
    const sema = semalar[dosya]!
    if (!aciklar.has(dosya)) aciklar.set(dosya, { db: await dosyaAc(dosya, sema, dolu), sema })
    return calis(dosya, db => ({
      enBuyukId: enBuyukIdBul(db, sema),
      resimKlasoru: resimKlasoruOku(db),
    }))
  },

  /** Answers the rows as JSON, then those of each list that they own, if asked. */
  sorgula: (dosya: string, harf: string, kosul: Kosul, listelerle: boolean): Promise<string[]> =>
    calis(dosya, (db, tabloBul) => {
      const tablo = tabloBul(harf)
      const parca = kosulSql(tablo, kosul)
      return [
        satirlariOku(db, tablo, parca),
        ...(listelerle
          ? listeleri(tablo).map(liste => satirlariOku(db, liste.ait, aitSql(liste, parca)))
          : []),
      ]
    }),

  say: (dosya: string, harf: string, kosul: Kosul): Promise<number> =>
    calis(dosya, (db, tabloBul) => {
      const { sql, degerler } = kosulSql(tabloBul(harf), kosul)
      return tekDeger(db, { sql: `SELECT count(*) FROM ${harf}${sql}`, degerler }) as number
    }),

  /** How many records there are, and the id of the latest one, by what a field of theirs holds. */
  sayilar: (
    dosya: string,
    harf: string,
    alan: string,
    kosul: Kosul,
  ): Promise<[deger: unknown, sayi: number, sonId: number][]> =>
    calis(dosya, (db, tabloBul) => {
      const tablo = tabloBul(harf)
      const sutun = sutunBul(tablo, alan).harf
      const { sql, degerler } = kosulSql(tablo, kosul)
      return db.selectArrays(
        `SELECT ${sutun}, count(*), max(${sutunBul(tablo, 'id').harf}) FROM ${harf}${sql} GROUP BY ${sutun}`,
        degerler.length > 0 ? degerler : undefined,
      ) as [unknown, number, number][]
    }),

  /** Photos, by the ids of their records. */
  baytlariOku: (
    dosya: string,
    harf: string,
    alan: string,
    idler: readonly number[],
  ): Promise<[id: number, baytlar: Uint8Array<ArrayBuffer>][]> =>
    calis(dosya, (db, tabloBul) => {
      const tablo = tabloBul(harf)
      const { sql, degerler } = kosulSql(tablo, { id: idler })
      const sutun = sutunBul(tablo, alan).harf
      const satirlar = db.selectArrays(
        `SELECT a, ${sutun} FROM ${harf}${sql} AND ${sutun} IS NOT NULL`,
        degerler,
      ) as [number, Uint8Array<ArrayBuffer>][]
      return tasi(
        satirlar,
        satirlar.map(([, baytlar]) => baytlar.buffer),
      )
    }),

  /**
   * Writes everything or nothing. What is deleted is told just before it is final. Answers for each write
   * the ids of its rows, and which tables have changed.
   */
  yaz: (
    dosya: string,
    yazmalar: readonly Yazma[],
    silinmeden: (silinenler: readonly SilinenSatir[]) => Promise<void>,
  ): Promise<{ idler: number[][]; degisenler: string[] }> =>
    calis(dosya, (db, tabloBul) => {
      let soylendi = false
      return yerBularakYap(db, async () => {
        const yazici = new Yazici(db)
        try {
          const idler = yazmalar.map(yazma => yazici.yaz(tabloBul(yazma.tablo), yazma))
          // A second try, on a full phone, deletes the same.
          if (yazici.silinenler.length > 0 && !soylendi) await silinmeden(yazici.silinenler)
          soylendi = true
          return { idler, degisenler: [...yazici.degisenler] }
        } finally {
          yazici.kapat()
        }
      })
    }),

  /** The whole file as it stands now. */
  kopyala: (dosya: string): Promise<Blob> =>
    calis(dosya, async () => new Blob([await sqliteKopyala(dosya)])),

  /** Lays another file beside the open one, brings it up to date and reads every record in it. */
  geleniAl: (dosya: string, icerik: Blob): Promise<void> =>
    calis(dosya, () => geleniDenetle(icerik, semalar[dosya]!)),

  basliktakiResimKlasoru: (dosya: string): Promise<number> => basliktakiNo(dosya),

  /** Makes a new file of a copy from outside, or an empty one, in the place of what can't be read any more. */
  async bozuguDegistir(
    dosya: string,
    icerik: Blob | undefined,
    resimKlasoru: number,
  ): Promise<void> {
    if (icerik) await geleniDenetle(icerik, semalar[dosya]!)
    await yenidenYap(dosya, { gelenden: !!icerik, resimKlasoru, saklanir: true })
  },
  /** The same with the copy that was taken in, with what is written, or with nothing. */
  yenidenYap,

  eskiTablolariOku,
  dosyaSil,

  geleniBirak: (dosya: string): Promise<void> => calis(dosya, geleniSil),

  /** Replaces all records. With new pictures another folder counts from then on. Answers which one. */
  hepsiniDegistir: (
    dosya: string,
    { yazmalar = [], silinenler, ...secim }: Degisim,
  ): Promise<number> =>
    calis(dosya, async db => {
      // The answer to a sync that is under way is about records that are gone.
      izlemeyiBirak(db, semalar[dosya]!.tablolar)
      const degistir = () =>
        yerBularakYap(db, async () => {
          if (silinenler) degistirilenleriNotEt(db, semalar[dosya]!.tablolar, silinenler)
          const klasor = hepsiniDegistir(db, semalar[dosya]!, secim)
          bekleyenleriUnut(db)
          hepsiniYaz(db, semalar[dosya]!, yazmalar)
          return klasor
        })
      if (!secim.gelenden) return degistir()
      const klasor = await gelenle(db, degistir)
      await geleniSil()
      return klasor
    }),

  /**
   * What changed since the last sync, with the deletions that `silinenleriOku` tells. From here on until
   * `esitlemeyiBirak`, what is written counts more than the answer.
   */
  esitlemePaketi: (
    dosya: string,
    istek: EsitlemeIstegi,
    silinenleriOku: () => Promise<readonly SilinenSatir[]>,
  ): Promise<Blob> =>
    calis(dosya, async db => {
      const { tablolar } = semalar[dosya]!
      izlemeyeBasla(db, tablolar)
      return paketiTopla(db, tablolar, { ...istek, silinenler: await silinenleriOku() })
    }),

  /** Makes of the records what the service's answer says: all of it or nothing. */
  esitlemeyiUygula: (dosya: string, govde: Blob, secim: EsitlemeSecimi): Promise<EsitlemeSonucu> =>
    calis(dosya, async db => {
      const { m, d, bolumler } = await cevabiOku(govde, semalar[dosya]!.tablolar)
      if (m !== 1) return { m, d }
      if (secim.hepsi && hepsiBosMu(bolumler))
        throw new DOMException('The copy is empty', 'NotFoundError')
      const uygula = async () => {
        const { bilinenSilinenler, yenileriyle } = secim
        if (!bilinenSilinenler) return new Uygulayici(db, bolumler, secim).uygula()
        const gelenler = yenileriyle
          ? dahaYeniler(db, bolumler)
          : bilinmeyenler(db, bolumler, bilinenSilinenler)
        return new Uygulayici(db, gelenler, secim).uygula()
      }
      return { m, d, ...(await yerBularakYap(db, uygula)) }
    }),

  /** Which records wait for the teacher's word, since they were deleted on another phone. */
  bekleyenSilmeler: (dosya: string): Promise<SilinecekKayit[]> =>
    calis(dosya, db => new BekleyenSilmeler(db, bosCevap(semalar[dosya]!.tablolar)).sorulacaklar()),
  /** Does what he says. */
  silmeleriBitir: (dosya: string, secim: EsitlemeSecimi): Promise<Uygulanan> =>
    calis(dosya, db => {
      const bolumler = bosCevap(semalar[dosya]!.tablolar)
      return yerBularakYap(db, async () => new Uygulayici(db, bolumler, secim).uygula())
    }),

  esitlemeyiBirak: (dosya: string): Promise<void> =>
    calis(dosya, db => izlemeyiBirak(db, semalar[dosya]!.tablolar)),
}
isciOl(islemler)
