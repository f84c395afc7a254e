import { type Metin, metinOku } from '../../common/ayarlar/katalog'
import type { RaporTablosu, SutunHizalama } from '../../document/raporTablosu'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import { type RaporSecenekleri, yuzdeliMi } from '../raporSecenekleri'
import { type GizliAlan, maskele, raporSayiMetni, type SayiBicimi } from './metinler'

/** One column of a table: what stands above it and what it tells of a row. */
export interface Sutun<K> extends SayiBicimi {
  readonly baslik: Metin
  /** In the middle when none is given. */
  readonly hiza?: SutunHizalama
  readonly deger: (kayit: K, sira: number) => number | string | undefined
  /** Stands in its place when percentages were chosen. */
  readonly yuzde?: (kayit: K) => number | string
  /** Decimals of the percentage, if they aren't those of the value. */
  readonly yuzdeBasamagi?: number
  readonly gizli?: GizliAlan
  /** Whether its cell stands out. */
  readonly isaretli?: (kayit: K) => boolean
  /** The papers that its number counts: a tap on the cell opens them. */
  readonly kagitlar?: (kayit: K) => readonly SonucluKagit[]
  /** Short texts: it takes half of the room on the screen. */
  readonly dar?: boolean
  /** Long texts, such as learning outcomes: more room, and higher rows. */
  readonly genis?: boolean
  /** Stands again where a table that is too wide for the paper goes on. */
  readonly tekrarlanir?: boolean
  /** On the screen it comes right behind the first column: on a phone the others must be looked for. */
  readonly ekrandaOnde?: boolean
  /** Stays beside the column before. */
  readonly oncekiyle?: boolean
}

/** One column of the summary. What none of them has gets no row. */
export interface OzetSutunu extends SayiBicimi {
  readonly baslik: Metin
  /** A whole number. */
  readonly toplam?: number
  readonly ortalama?: number
  readonly yuzde?: number
  readonly yuzdeIsareti?: boolean
}

/** A table before it is written: what its rows are about, and its columns. */
// biome-ignore lint/suspicious/noExplicitAny: only its own columns read the rows
export interface TabloTanimi<K = any> {
  /** What the table is about. An empty name is one of its own, as of students without a class. */
  readonly basliklar: { readonly ders?: string; readonly sinif?: string; readonly ogrenci?: string }
  readonly satirlar: readonly K[]
  readonly sutunlar: readonly Sutun<K>[]
  readonly ozet?: {
    readonly ad: string
    readonly hiza: SutunHizalama
    /** What its totals are called, if they aren't totals. */
    readonly toplamAdi?: DuzAnahtar
    readonly sutunlar: readonly OzetSutunu[]
  }
}

function hucreYaz<K>(
  sutun: Sutun<K>,
  kayit: K,
  sira: number,
  secenekler: RaporSecenekleri,
): string {
  const yuzdeIsareti = sutun.yuzde !== undefined && yuzdeliMi(secenekler)
  const deger = (yuzdeIsareti ? sutun.yuzde!(kayit) : sutun.deger(kayit, sira)) ?? ''
  if (typeof deger === 'number') {
    const basamak = (yuzdeIsareti ? sutun.yuzdeBasamagi : undefined) ?? sutun.basamak
    return raporSayiMetni(deger, secenekler, { ...sutun, basamak, yuzdeIsareti })
  }
  if (!sutun.gizli) return deger
  const metin = sutun.gizli === 'numara' ? yerelRakamlaraCevir(deger) : deger
  return maskele(metin, sutun.gizli, secenekler)
}

/** The cells of one row, without those of the others: a screen shows a few of a thousand. */
export const satiriYaz = <K>(
  { satirlar, sutunlar }: TabloTanimi<K>,
  sira: number,
  secenekler: RaporSecenekleri,
): string[] => sutunlar.map(sutun => hucreYaz(sutun, satirlar[sira]!, sira, secenekler))

function ozetYaz(
  { ad, toplamAdi = 'toplam', sutunlar }: NonNullable<TabloTanimi['ozet']>,
  secenekler: RaporSecenekleri,
): string[][] {
  const satir = (baslik: DuzAnahtar, alan: 'toplam' | 'ortalama' | 'yuzde') =>
    sutunlar.every(sutun => sutun[alan] === undefined)
      ? []
      : [
          [
            yazi(baslik),
            ...sutunlar.map(({ [alan]: deger, yuzdeIsareti, ...sutun }) =>
              deger === undefined
                ? ''
                : raporSayiMetni(deger, secenekler, {
                    ...sutun,
                    ...(alan === 'toplam' && { basamak: 0 }),
                    // Only averages are less exact than what was chosen.
                    ...(alan === 'yuzde' && { enCokBasamak: undefined }),
                    yuzdeIsareti: alan === 'yuzde' && yuzdeIsareti,
                  }),
            ),
          ],
        ]
  return [
    [ad, ...sutunlar.map(({ baslik }) => metinOku(baslik))],
    ...satir(toplamAdi, 'toplam'),
    ...satir('ortalama', 'ortalama'),
    ...satir('yuzde', 'yuzde'),
  ]
}

const sutunNolari = <K>(
  sutunlar: readonly Sutun<K>[],
  secilir: (sutun: Sutun<K>) => boolean | undefined,
) => sutunlar.flatMap((sutun, no) => (secilir(sutun) ? no : []))

/** Writes a table: from here on it holds nothing but texts. */
export function raporTablosuYaz<K>(
  tanim: TabloTanimi<K>,
  secenekler: RaporSecenekleri,
): RaporTablosu {
  const { basliklar, satirlar, sutunlar, ozet } = tanim
  const isaretliSutunlar = sutunNolari(sutunlar, sutun => sutun.isaretli !== undefined)
  return {
    sagdanSolaCevrilir: true,
    basliklar: new Map(
      Object.entries(basliklar).flatMap(([tur, ad]) =>
        ad === undefined ? [] : [[yazi(tur as keyof typeof basliklar), ad] as const],
      ),
    ),
    satirlar:
      satirlar.length === 0 && sutunlar.length === 0
        ? []
        : [
            sutunlar.map(({ baslik }) => metinOku(baslik)),
            ...satirlar.map((_, sira) => satiriYaz(tanim, sira, secenekler)),
          ],
    ozetSatirlar: ozet ? ozetYaz(ozet, secenekler) : [],
    // Counted from the second column on: the first one names the row.
    isaretliHucreler: new Map(
      isaretliSutunlar.length === 0
        ? []
        : satirlar.map((kayit, sira) => [
            sira,
            isaretliSutunlar.filter(no => sutunlar[no]!.isaretli!(kayit)).map(no => no - 1),
          ]),
    ),
    hizalamalar: sutunlar.map(({ hiza = 'orta' }) => hiza),
    ozetHizalamalar: ozet ? ['sol', ...ozet.sutunlar.map(() => ozet.hiza)] : [],
    tekrarlananlar: sutunNolari(sutunlar, sutun => sutun.tekrarlanir),
    bitisikler: sutunNolari(sutunlar, sutun => sutun.oncekiyle),
  }
}
