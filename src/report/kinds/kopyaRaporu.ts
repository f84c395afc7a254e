/*
 * Finds pairs of papers with similar answers and shows them as tables, charts and footnotes,
 * grouped by lesson and class. The search runs in a worker, which gets papers cut down to what it
 * needs and answers with ids; these are joined to the full papers again before pairs, classes and
 * lessons are put in order. The last search is remembered for each set of report data under its
 * threshold and grouping, so sorting starts from a finished result. Tables, charts and footnotes
 * walk the same flattened groups, which keeps their numbers and names in step.
 */
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import SortOutlined from '@mui/icons-material/SortOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type { Calisma } from '../../common/komut'
import { kagitToplami } from '../../exam/kagitToplami'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni, yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import { sagdanSolaMi } from '../../i18n/yerel'
import { isci } from '../../platform/isci'
import { ayarlar } from '../../store/ayar'
import { grafikTurleri } from '../charts/grafikVerisi'
import type { GrafikTanimi } from '../charts/grafikYaz'
import type { islemler } from '../kopya/kopya.isci'
import type { KopyaDersi, KopyaSayimi } from '../kopya/kopyaBul'
import { raporAyari } from '../raporAyarlari'
import { artanMi, grupluMu, type RaporSecenekleri, yuzdeliMi } from '../raporSecenekleri'
import { kagitlardakiDersler, type SinavRaporVerisi } from '../raporVerisi'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import { sayiyaGore, siniflariKarsilastir, sirala } from '../tables/siralama'
import { CEVAPLAR } from '../tables/sutunlar'
import { bol } from '../tables/toplamlar'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru } from './raporTuru'

/**
 * `islemler` is imported as a type alone, so the worker's code isn't pulled in here. One handle
 * serves all searches of this module, so `durdur` isn't tied to a particular call.
 */
const arayici = isci<typeof islemler>(
  () => new Worker(new URL('../kopya/kopya.isci.ts', import.meta.url), { type: 'module' }),
)

/** Two papers that are alike in one lesson. */
export interface KopyaCifti extends Omit<KopyaSayimi, 'kagit1Id' | 'kagit2Id'> {
  /**
   * First the paper of `kagit1Id`, then that of `kagit2Id`. The 0 and 1 passed around as `sira`
   * below are places in this tuple.
   */
  readonly kagitlar: readonly [SonucluKagit, SonucluKagit]
}
export interface KopyaSinifGrubu {
  /**
   * Without a name, titles show the lesson alone.
   */
  readonly sinifAdi?: string
  /** How many there are; only the most alike are listed. */
  readonly sayi: number
  readonly ciftler: readonly KopyaCifti[]
}
export interface KopyaDersGrubu {
  readonly dersAdi: string
  readonly siniflar: readonly KopyaSinifGrubu[]
}

/** Another order or other decimals don't need another search. */
const aramalar = new WeakMap<
  SinavRaporVerisi,
  { readonly anahtar: string; readonly dersler: readonly KopyaDersi[] }
>()

async function ara(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
  { sinyal, ilerlemeYaz }: Calisma,
): Promise<readonly KopyaDersi[]> {
  const esik = secenekler.minYanlisCevapBenzerlik
  const sinifli = grupluMu(secenekler)
  // Both values change what is found. Another option that does so must join this key, or pairs of
  // an older search would be shown. A threshold of 30 with grouping gives "30 true".
  const anahtar = `${esik} ${sinifli}`
  const onceki = aramalar.get(veri)
  if (onceki?.anahtar === anahtar) return onceki.dersler
  // What goes to a worker is copied, so only these four fields are sent. The `id` leads back to
  // the full paper afterwards.
  const kagitlar = veri.kagitlar.map(({ id, kitapcikType, sinif, sonuclar }) => ({
    id,
    kitapcikType,
    sinif,
    sonuclar,
  }))
  const ilerleme = (yapilan: number, toplam: number) => ilerlemeYaz(ilerlemeMetni(yapilan, toplam))
  // Only while it looks: the next search needs the worker at once.
  sinyal.addEventListener('abort', arayici.durdur)
  try {
    const dersler = await arayici.bul(veri.formSeti, kagitlar, { esik, sinifli }, ilerleme)
    // Reached only when the search succeeds: a failed one leaves the earlier entry as it was.
    // There is one entry for each data object, so going from 30 to 40 and back to 30 searches
    // three times.
    aramalar.set(veri, { anahtar, dersler })
    return dersler
  } finally {
    // If it stayed, a later abort of this job would stop the shared worker in the middle of
    // another search.
    sinyal.removeEventListener('abort', arayici.durdur)
  }
}

/** "1.Puan" */
const sirali = (sira: 0 | 1, baslik: DuzAnahtar) => () => {
  // Worked out on each call and not while the module loads, so the text follows the language then
  // in use.
  const no = yerelRakamliMetin(sira + 1)
  return sagdanSolaMi() ? `${yazi(baslik)} .${no}` : `${no}.${yazi(baslik)}`
}
const puani = (kagit: SonucluKagit) => kagitToplami(kagit, 'puan')

const metneGore =
  (sira: 0 | 1, alan: 'adSoyad' | 'numara') =>
  ({ kagitlar: a }: KopyaCifti, { kagitlar: b }: KopyaCifti) =>
    dogalKarsilastir(a[sira][alan], b[sira][alan])

/** What the pairs can be put in order by. As they are found, the most alike come first. */
const SIRALAMALAR = [
  ['ad1', sirali(0, 'adSoyad'), metneGore(0, 'adSoyad')],
  ['ad2', sirali(1, 'adSoyad'), metneGore(1, 'adSoyad')],
  ['numara1', sirali(0, 'ogrenciNumara'), metneGore(0, 'numara')],
  ['numara2', sirali(1, 'ogrenciNumara'), metneGore(1, 'numara')],
  ['puan1', sirali(0, 'puan'), sayiyaGore(({ kagitlar }: KopyaCifti) => puani(kagitlar[0]))],
  ['puan2', sirali(1, 'puan'), sayiyaGore(({ kagitlar }: KopyaCifti) => puani(kagitlar[1]))],
  ['dogru', 'dogru', sayiyaGore(({ ayniDogru }: KopyaCifti) => ayniDogru)],
  ['yanlis', 'yanlis', sayiyaGore(({ ayniYanlis }: KopyaCifti) => ayniYanlis)],
  ['bos', 'bos', sayiyaGore(({ ayniBos }: KopyaCifti) => ayniBos)],
  ['farkli', 'farkli', sayiyaGore(({ farkli }: KopyaCifti) => farkli)],
] as const

/**
 * Waits for the search, then builds new arrays on each level, so the remembered result keeps the
 * order in which it was found.
 */
async function kopyaAnalizi(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
  calisma: Calisma,
): Promise<readonly KopyaDersGrubu[]> {
  const bulunanlar = new Map(
    (await ara(veri, secenekler, calisma)).map(({ dersId, siniflar }) => [dersId, siniflar]),
  )
  // These are the papers that went into the search, so the ids it returns are found here. The `!`
  // below relies on that.
  const kagitlar = new Map(veri.kagitlar.map(kagit => [kagit.id, kagit]))
  const artan = artanMi(secenekler)
  // A `siralama` that isn't in the list gives undefined, and `sirala` then gets no comparison.
  const ciftSirasi = SIRALAMALAR.find(([ad]) => ad === secenekler.siralama)?.[2]
  const dersler = kagitlardakiDersler(veri).flatMap(({ id, ad }): KopyaDersGrubu[] => {
    const siniflar = (bulunanlar.get(id) ?? []).map(({ sinifAdi, sayi, ciftler }) => ({
      sinifAdi,
      sayi,
      ciftler: sirala(
        ciftler.map(
          ({ kagit1Id, kagit2Id, ...sayim }): KopyaCifti => ({
            ...sayim,
            kagitlar: [kagitlar.get(kagit1Id)!, kagitlar.get(kagit2Id)!],
          }),
        ),
        ciftSirasi,
        artan,
      ),
    }))
    // A lesson for which the search returned no class is dropped, so it gets neither a table nor a
    // chart.
    if (siniflar.length === 0) return []
    // Within this callback the name hides the function `sirali` above. The chosen direction
    // applies to classes and lessons as well as to pairs.
    const sirali = sirala(siniflar, (a, b) => siniflariKarsilastir(a.sinifAdi, b.sinifAdi), artan)
    return [{ dersAdi: ad, siniflar: sirali }]
  })
  return sirala(dersler, (a, b) => dogalKarsilastir(a.dersAdi, b.dersAdi), artan)
}

/**
 * Leads from the names of columns and chart series to the fields with the counts. The order of the
 * keys is the order of the table's columns.
 */
const SAYIMLAR = {
  bos: 'ayniBos',
  dogru: 'ayniDogru',
  yanlis: 'ayniYanlis',
  farkli: 'farkli',
} as const satisfies Record<string, keyof KopyaCifti>
type SayimAdi = keyof typeof SAYIMLAR

/**
 * 12 right, 3 wrong and 1 blank alike with 4 different make 20 questions, which is still few for
 * the footnote.
 */
const soruSayisi = (cift: KopyaCifti) =>
  cift.ayniDogru + cift.ayniYanlis + cift.ayniBos + cift.farkli
/** In classes where nobody copies, a list for 20 questions still has a dozen pairs. */
const azSoruluMu = (cift: KopyaCifti) => soruSayisi(cift) <= 20
/**
 * With 3 wrong answers alike in 20 questions, 'yanlis' gives 15.
 */
const yuzdesi = (cift: KopyaCifti, ad: SayimAdi) => 100 * bol(cift[SAYIMLAR[ad]], soruSayisi(cift))

const kisiSutunlari = (sira: 0 | 1): Sutun<KopyaCifti>[] => [
  {
    baslik: sirali(sira, 'numara'),
    deger: ({ kagitlar }) => yerelRakamliMetin(kagitlar[sira].numara),
  },
  { baslik: sirali(sira, 'sinif'), deger: ({ kagitlar }) => kagitlar[sira].sinif },
  {
    baslik: sirali(sira, 'adSoyad'),
    deger: ({ kagitlar }) => kagitlar[sira].adSoyad,
    hiza: 'sol',
    ekrandaOnde: true,
    tekrarlanir: sira === 0,
  },
  {
    baslik: sirali(sira, 'puan'),
    deger: ({ kagitlar }) => puani(kagitlar[sira]),
    enCokBasamak: 2,
  },
]

const grupAdi = (dersAdi: string, sinifAdi = '') => [dersAdi, sinifAdi].filter(Boolean).join(' ')
const gruplari = (dersler: readonly KopyaDersGrubu[]) =>
  dersler.flatMap(({ dersAdi, siniflar }) => siniflar.map(sinif => ({ dersAdi, sinif })))

export const kopyaRaporu = raporTuru({
  anahtar: 'sinav_kopya_analiz',
  bolum: 'analizRaporlari',
  baslik: 'kopyaAnaliz',
  Ikon: ContentCopyOutlined,
  secenekler: {
    minYanlisCevapBenzerlik: {
      ...ayarlar(ayarSahipleri.sinav_kopya_analiz, raporAyari)(1, 30),
      baslik: 'minYanlisCevapBenzerlik',
      Ikon: LooksTwoOutlined,
      enAz: 0,
      enFazla: 100,
      degerMetni: yuzde => `${yerelRakamliMetin(yuzde)} %`,
    },
    negatifPuanlar: true,
    siralama: {
      baslik: 'siralama',
      Ikon: SortOutlined,
      secenekler: SIRALAMALAR.map(([ad, metin]) => [ad, metin] as const),
    },
    siralamaYonu: true,
    gruplandirma: true,
    ...SAYILAR,
  },
  uzunSonuclar: kopyaAnalizi,
  // The note on short lessons appears once, however many pairs call for it. Then each class with
  // more pairs found than listed gets its own line with the full number, as its table can't show
  // that some are left out.
  dipnotlar: (_, dersler) => [
    ...(gruplari(dersler).some(({ sinif }) => sinif.ciftler.some(azSoruluMu))
      ? [yazi('azSorudaBenzerlik')]
      : []),
    ...gruplari(dersler)
      .filter(({ sinif: { sayi, ciftler } }) => sayi > ciftler.length)
      .map(({ dersAdi, sinif: { sinifAdi, sayi } }) =>
        [grupAdi(dersAdi, sinifAdi), yazi('adetCiftBulundu', sayi)].filter(Boolean).join(': '),
      ),
  ],
  tablolar: (dersler, { ondalikliSayiBasamakAdedi }): TabloTanimi<KopyaCifti>[] =>
    gruplari(dersler).map(({ dersAdi, sinif }) => ({
      basliklar: { ders: dersAdi, sinif: sinif.sinifAdi },
      satirlar: sinif.ciftler,
      sutunlar: [
        { baslik: 'no', deger: (_, sira) => sira + 1, basamak: 0, dar: true },
        ...kisiSutunlari(0),
        ...kisiSutunlari(1),
        ...(Object.keys(SAYIMLAR) as SayimAdi[]).map(
          (ad): Sutun<KopyaCifti> => ({
            baslik: ad,
            deger: cift => cift[SAYIMLAR[ad]],
            // Shares are of all questions compared, including those answered differently, so the
            // four columns of a row add up to 100.
            yuzde: cift => yuzdesi(cift, ad),
            basamak: 0,
            yuzdeBasamagi: ondalikliSayiBasamakAdedi,
            enCokBasamak: 2,
            ekrandaOnde: ad === 'yanlis',
          }),
        ),
      ],
    })),
  grafikler: (dersler, secenekler): GrafikTanimi[] =>
    gruplari(dersler).map(({ dersAdi, sinif: { sinifAdi, ciftler } }) => {
      const yuzdeli = yuzdeliMi(secenekler)
      const pasta = secenekler.grafikTuru === grafikTurleri.pasta
      // Adds up the listed pairs alone; those counted in `sayi` but not listed have no part in the
      // chart.
      const topla = (sayi: (cift: KopyaCifti) => number) =>
        ciftler.reduce((toplam, cift) => toplam + sayi(cift), 0)
      const tumu = topla(soruSayisi)
      // `farkli` has no series but is part of `tumu`. For one pair with 12, 3, 1 and 4 of 20, the
      // pie gets 60, 15 and 5, and the remaining 20 up to `butun` are the different answers.
      const seriler = CEVAPLAR.map(ad => {
        const toplam = topla(cift => cift[SAYIMLAR[ad]])
        return {
          ad,
          degerler: pasta
            ? [yuzdeli ? 100 * bol(toplam, tumu) : toplam]
            : ciftler.map(cift => (yuzdeli ? yuzdesi(cift, ad) : cift[SAYIMLAR[ad]])),
        }
      })
      // The labels count the pairs as the column 'no' does, so point 3 is row 3 of the table. The
      // 0 in `Math.max` keeps a class without pairs from getting -Infinity as its maximum.
      return {
        ad: grupAdi(dersAdi, sinifAdi),
        etiketler: pasta ? [] : ciftler.map((_, sira) => yerelRakamliMetin(sira + 1)),
        seriler,
        enFazla: Math.max(0, ...seriler.flatMap(({ degerler }) => degerler)),
        butun: yuzdeli ? 100 : tumu,
      }
    }),
})
