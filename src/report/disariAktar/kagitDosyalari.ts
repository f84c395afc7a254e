/*
 * Makes the text, csv and pdf files in which the papers of an exam leave the app. One function
 * picks and sorts the papers for the table and for the pictures, so both have the same papers in
 * the same order. The table writes the marks of each lesson as a string of letters; the pdf has a
 * page for each paper with its results and its picture, if there is one. The chosen files become
 * jobs that run together at the end, after a check that there is at least one.
 */
import { Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { ciziciyiBirak } from '../../document/belge'
import type { Dugum } from '../../document/dizgi/dugumler'
import { type DosyaIsi, dosyalariYap } from '../../document/dosyaIsleri'
import type { DosyaVerisi } from '../../document/dosyalar'
import { csvYaz, metinYaz } from '../../document/metinTablosu'
import type { RaporTablosu } from '../../document/raporTablosu'
import type { Renk } from '../../document/renkler'
import { secenekHarfleri } from '../../exam/grading/cevapAnahtari'
import { kagitSorulari } from '../../exam/grading/degerlendirme'
import { kagitResmiOku } from '../../exam/kagitKaydi/kagitResimleri'
import { numaraMetinleriniKarsilastir } from '../../exam/kagitNumarasi'
import { kagitToplami, kagitToplamiYaz, puanaGore } from '../../exam/kagitToplami'
import type { SinavVerisi, SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { yonluSirala } from '../../i18n/siralama'
import { formDersleri } from '../formDersleri'
import { pdfIsi } from '../output/raporPdf'
import { VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import { raporTablosuYaz, type Sutun } from '../tables/raporTablosuYaz'
import { adaGore } from '../tables/siralama'

type Karsilastirma = (a: SonucluKagit, b: SonucluKagit) => number
/** By the numbers of the setting. */
const SIRALAR: Readonly<Record<number, Karsilastirma>> = {
  0: adaGore,
  // Ids are times of storing.
  1: (a, b) => a.id - b.id,
  2: numaraMetinleriniKarsilastir,
  3: puanaGore,
}

/** What leaves the app: the papers of a class, or of all, as the teacher wants them. */
export interface Aktarim {
  readonly veri: SinavVerisi
  /** None: all classes. */
  readonly sinif?: string
  readonly siralama: number
  readonly artan: boolean
  readonly ondalik: number
}

/**
 * An order number without an entry in SIRALAR compares all papers as equal instead of failing.
 */
function aktarilacakKagitlar({ veri, sinif, siralama, artan }: Aktarim): readonly SonucluKagit[] {
  // Only undefined lets all papers through. An empty text would pick just those whose class is
  // empty.
  const kagitlar = veri.kagitlar.filter(kagit => sinif === undefined || kagit.sinif === sinif)
  return yonluSirala(kagitlar, SIRALAR[siralama] ?? (() => 0), artan)
}

interface KagitSatiri {
  readonly kagit: SonucluKagit
  /** The marks in each of its lessons as letters, a blank for each question without one. */
  readonly cevaplar: ReadonlyMap<number, string>
}

/**
 * The returned function keeps the letters of each lesson it has met, so they are looked up once
 * for a table and not for each mark. A new table starts with an empty store, as the letters belong
 * to one form.
 */
function satirYazici({ formSeti }: SinavVerisi) {
  const harfler = new Map<number, readonly string[]>()
  const harfBul = (dersId: number, yanit: number) => {
    if (!harfler.has(dersId)) harfler.set(dersId, secenekHarfleri(formSeti.optikForm, dersId))
    // Also where the form has lost the letter: without its place all answers behind it would move up.
    return harfler.get(dersId)![yanit] ?? ' '
  }
  return (kagit: SonucluKagit): KagitSatiri => {
    const cevaplar = new Map<number, string>()
    // Marks are appended in the order in which the questions come, so a letter's place in the text
    // is the question's place in its lesson. With the letters A and B, the marks 0, 1, 5 become
    // 'AB ' with a blank at the end.
    for (const { dersId, yanit } of kagitSorulari(formSeti, kagit.sonuclar))
      cevaplar.set(dersId, (cevaplar.get(dersId) ?? '') + harfBul(dersId, yanit))
    return { kagit, cevaplar }
  }
}

/** All papers with their marks. */
export function kagitTablosu(aktarim: Aktarim): RaporTablosu {
  const { formSeti } = aktarim.veri
  const satirlar = aktarilacakKagitlar(aktarim).map(satirYazici(aktarim.veri))
  const kitapcik: Sutun<KagitSatiri> = {
    baslik: 'kitapcikTuru',
    // A paper whose booklet isn't in the list of the form leaves an empty cell. The whole column
    // is missing when the form has no booklets.
    deger: ({ kagit }) => formSeti.kitapciklar[kagit.kitapcikType] ?? '',
  }
  // The place in the table is counted after sorting and starts at 1. Its basamak of 0 keeps it
  // whole, while the score follows the decimals of the export: 1 next to 20.00.
  const sutunlar: readonly Sutun<KagitSatiri>[] = [
    { baslik: 'sira', deger: (_, sira) => sira + 1, basamak: 0 },
    { baslik: 'sinif', deger: ({ kagit }) => kagit.sinif },
    { baslik: 'numara', deger: ({ kagit }) => kagit.numara },
    { baslik: 'adSoyad', deger: ({ kagit }) => kagit.adSoyad },
    { baslik: 'puan', deger: ({ kagit }) => kagitToplami(kagit, 'puan') },
    ...(formSeti.kitapciklar.length > 0 ? [kitapcik] : []),
    ...formDersleri(formSeti).map(
      ({ id, ad }): Sutun<KagitSatiri> => ({
        baslik: () => ad ?? yazi('cevaplar'),
        // The ids of formDersleri must be those under which satirYazici collected the marks, with
        // 0 for a form of a single lesson. A lesson without marks on this paper gives an empty
        // cell.
        deger: ({ cevaplar }) => cevaplar.get(id) ?? '',
      }),
    ),
  ]
  return raporTablosuYaz(
    { basliklar: {}, satirlar, sutunlar: satirlar.length > 0 ? sutunlar : [] },
    {
      ...VARSAYILAN_SECENEKLER,
      negatifPuanlar: 0,
      ondalikliSayiBasamakAdedi: aktarim.ondalik,
    },
  )
}

const KIRMIZI: Renk = [244, 67, 54]
/**
 * Lengths on a page are in points, 72 to an inch of 2.54 cm. A picture of 12.6 by 17.82 cm is thus
 * about 357 by 505 points.
 */
const CM = 72 / 2.54
const RESIM = { genislik: 12.6 * CM, yukseklik: 17.82 * CM }

/** Whose paper it is and what it has reached, and below it the sheet itself. */
function kagitSayfasi(kagit: SonucluKagit, resim: Blob | undefined, ondalik: number): Dugum[] {
  const toplam = (alan: Parameters<typeof kagitToplami>[1]) =>
    `${yazi(alan)} : ${kagitToplamiYaz(kagit, alan, ondalik)}`
  // Whatever is missing of class, number and name is left out with its space. If all three are
  // missing the first line is empty, and the page is named with the general word for a paper
  // instead.
  const [kim, ...sonuclar] = [
    [kagit.sinif, kagit.numara, kagit.adSoyad].filter(Boolean).join(' '),
    ...(['dogru', 'yanlis', 'bos', 'net', 'puan'] as const).map(toplam),
  ]
  return [
    {
      tur: 'akis',
      aralik: 12,
      ad: kim || yazi('kagit'),
      ogeler: [kim!, ...sonuclar].map(metin => ({ tur: 'yazi', metin, renk: KIRMIZI })),
    },
    { tur: 'bosluk', yukseklik: 8 },
    ...(resim
      ? [
          {
            tur: 'cizim',
            ...RESIM,
            adimlar: [{ tur: 'resim', kutu: { x: 0, y: 0, ...RESIM }, baytlar: resim }],
          } as const,
        ]
      : []),
  ]
}

export type DosyaSecimi = Readonly<Record<'metin' | 'csv' | 'resim', boolean>>

/** The chosen files. Nothing is handed over when one of them fails. */
export async function kagitDosyalariOlustur(
  aktarim: Aktarim,
  secim: DosyaSecimi,
  calisma: Calisma,
): Promise<DosyaVerisi[]> {
  const { sinav } = aktarim.veri.formSeti
  // The class is part of the name only when one was chosen: 'Kasım sınavı 9-A', or just 'Kasım
  // sınavı' for all.
  const ad = [sinav.ad, aktarim.sinif].filter(Boolean).join(' ')
  const metinIsi = (
    uzanti: 'txt' | 'csv',
    yaz: (tablolar: readonly RaporTablosu[]) => string,
  ): DosyaIsi => ({
    ad,
    uzanti,
    adim: 1,
    // The table is built when the job runs, so a kind of file that wasn't chosen costs nothing.
    yap: async ilerleme => {
      ilerleme()
      return yaz([kagitTablosu(aktarim)])
    },
  })
  const kagitlar = aktarilacakKagitlar(aktarim)
  const resimler = pdfIsi(
    { ad: '', konu: sinav.ad, secenekler: VARSAYILAN_SECENEKLER },
    {
      ad: `${ad} ${yazi('kagitlar')}`,
      parcalar: kagitlar,
      // The break stands before each paper but the first, so the document has no empty page at
      // either end. A picture is read only when its page is drawn.
      ciz: async (kagit, sira) => [
        ...(sira > 0 ? [{ tur: 'sayfaSonu' } as const] : []),
        ...kagitSayfasi(kagit, await kagitResmiOku(kagit), aktarim.ondalik),
      ],
      yazdirilacak: false,
    },
    calisma,
  )
  // Text and csv are made even without papers, but a pdf without a page isn't.
  const isler = [
    ...(secim.metin ? [metinIsi('txt', metinYaz)] : []),
    ...(secim.csv ? [metinIsi('csv', csvYaz)] : []),
    ...(secim.resim && kagitlar.length > 0 ? [resimler] : []),
  ]
  // With pictures chosen the list can only be empty for want of papers; otherwise nothing was
  // chosen at all. Text chosen along with pictures raises no error when there are no papers, and
  // just the text file leaves.
  if (isler.length === 0)
    throw new Uyari(
      secim.resim ? yazi('itemBulunmuyor', 'kagit') : yazi('itemSecmediniz', 'dokumanTuru'),
    )
  // The await matters: without it the finally block would run while the jobs are still drawing. It
  // runs after a failure too.
  try {
    return await dosyalariYap(isler, calisma)
  } finally {
    // The pictures of a whole school lie in its memory.
    if (secim.resim) ciziciyiBirak()
  }
}
