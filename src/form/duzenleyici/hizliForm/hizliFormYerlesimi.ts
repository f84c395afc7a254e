/*
 * Works out the sheet of a quick form from what was asked of it. The request is first reduced to a
 * few measures, the papers are tried from small to large against them, and the areas are then
 * placed on the first that fits: booklet above number on the left, answers against the right edge.
 * The same measures serve to name what is too large, so choice and explanation must keep to the
 * same arithmetic. Lengths are counted in cells of the sheet.
 */
import type { DuzAnahtar } from '../../../i18n/anahtarlar'
import { yazi } from '../../../i18n/metinler'
import { yeniKayit } from '../../../model/tablo'
import {
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
} from '../../../model/tablolar'
import {
  alanGenisligi,
  alanTurleri,
  alanYuksekligi,
  DIKEY,
  kullanilabilirYukseklik,
  sayfaGenisligi,
  YATAY,
} from '../../alanOlculeri'

/** What a teacher says of a quick form. */
export interface HizliFormIstegi {
  readonly cevapDeseni: string
  /** Empty on a form without booklets. */
  readonly kitapcikDeseni: string
  readonly numaraDeseni: string
  readonly numaraUzunlugu: number
  /** The form may have room for more. */
  readonly soruSayisi: number
}

/**
 * The order matters: the search stops at the first that fits, and the last is taken as the
 * largest.
 */
const KUCUKTEN_BUYUGE = [1, 2, 3, 4]

interface Olculer {
  /** Left of the answers. */
  readonly solGenislik: number
  readonly enAzYukseklik: number
  readonly blokGenisligi: number
}
const olculer = ({
  cevapDeseni,
  kitapcikDeseni,
  numaraDeseni,
  numaraUzunlugu,
}: HizliFormIstegi): Olculer => {
  // Spreading counts whole characters, not UTF-16 units. Without a booklet the width is 0, not 1.
  // AB with a number of 10 gives max(3, 10) = 10 on the left, and ten digits give a height of 10 +
  // 4 = 14.
  const kitapcik = [...kitapcikDeseni].length
  return {
    solGenislik: Math.max(kitapcik && kitapcik + 1, numaraUzunlugu),
    enAzYukseklik: [...numaraDeseni].length + (kitapcik ? 4 : 2),
    blokGenisligi: [...cevapDeseni].length + 1,
  }
}
const sayfa = (kagitType: number) => {
  const form = { kagitType, yonType: YATAY }
  return { genislik: sayfaGenisligi(form), yukseklik: kullanilabilirYukseklik(form) }
}
/**
 * Rounds down, as a part of a block is of no use: (55 - 10) / 6 gives 7. It falls below zero when
 * the left side is wider than the sheet, which no positive number of questions can pass.
 */
const blokSayisi = (genislik: number, { solGenislik, blokGenisligi }: Olculer) =>
  Math.floor((genislik - solGenislik) / blokGenisligi)

/** The smallest paper that holds all; 0 when none does. */
function hizliFormKagitBoyutuSec(istek: HizliFormIstegi): number {
  const olcu = olculer(istek)
  // One row of the height isn't available for answers: 36 rows and 7 blocks give 7 × 35 = 245
  // places.
  const uygun = KUCUKTEN_BUYUGE.find(kagitType => {
    const { genislik, yukseklik } = sayfa(kagitType)
    return (
      yukseklik >= olcu.enAzYukseklik &&
      blokSayisi(genislik, olcu) * (yukseklik - 1) >= istek.soruSayisi
    )
  })
  return uygun ?? 0
}

/** What keeps a form off the largest paper. */
export function hizliFormaSigmayan(istek: HizliFormIstegi): DuzAnahtar {
  // Expects a request that has already failed; it doesn't look at the number of questions, and
  // blames the answers when nothing else is too large.
  const { genislik, yukseklik } = sayfa(KUCUKTEN_BUYUGE.at(-1)!)
  const { enAzYukseklik, blokGenisligi } = olculer(istek)
  // What is left beside a single block, 55 - 6 = 49 for five letters. A number of 49 still fits,
  // but a booklet of 49 letters doesn't, as it takes one column more; hence > for one and >= for
  // the other.
  const yer = genislik - blokGenisligi
  if (istek.numaraUzunlugu > yer || enAzYukseklik > yukseklik) return 'ogrenciNumara'
  return [...istek.kitapcikDeseni].length >= yer ? 'kitapcik' : 'cevaplar'
}

/** The form with areas for booklet, number and answers, and no others. Its texts and photo stay. */
export function hizliFormAlanlariniOlustur(form: OptikForm, istek: HizliFormIstegi): OptikForm {
  const kagitType = hizliFormKagitBoyutuSec(istek)
  // The old areas stay untouched; the 0 alone tells the caller that nothing fits.
  if (kagitType === 0) return { ...form, kagitType }
  const { genislik, yukseklik } = sayfa(kagitType)
  const olcu = olculer(istek)
  const alan = (
    formAlanType: number,
    etiket: DuzAnahtar,
    bilgiler: Partial<OptikFormAlanKayit>,
  ): OptikFormAlanKayit =>
    yeniKayit(optikFormAlanTablosu, {
      // Stored results go on belonging to it.
      id: form.alanlar?.find(eski => eski.formAlanType === formAlanType)?.id ?? 0,
      optikFormId: form.id,
      formAlanType,
      etiket: yazi(etiket),
      blokSayisi: 1,
      ...bilgiler,
    })
  const kitapcik = istek.kitapcikDeseni
    ? alan(alanTurleri.kitapcik, 'kitapcikTuru', {
        yonType: DIKEY,
        desen: istek.kitapcikDeseni,
        bloktakiVeriSayisi: 1,
      })
    : undefined
  const numara = alan(alanTurleri.numara, 'ogrenciNumara', {
    yonType: YATAY,
    desen: istek.numaraDeseni,
    bloktakiVeriSayisi: istek.numaraUzunlugu,
  })
  // Without a booklet the number moves up to the top.
  const kitapciginAlti = kitapcik ? alanYuksekligi(kitapcik) : 0
  // An empty line between them where there is room for it.
  const arali = kitapcik && yukseklik > kitapciginAlti + alanYuksekligi(numara)
  // Takes all the blocks and rows the paper has, not just those asked for.
  const cevaplar = alan(alanTurleri.cevaplar, 'cevaplar', {
    yonType: DIKEY,
    desen: istek.cevapDeseni,
    blokSayisi: blokSayisi(genislik, olcu),
    bloktakiVeriSayisi: yukseklik - 1,
  })
  // The form is spread first, so its name and other fields stay while paper, orientation, exam and
  // areas are replaced.
  return {
    ...form,
    kagitType,
    yonType: YATAY,
    sinavType: 1,
    denemeType: 0,
    alanlar: [
      ...(kitapcik ? [kitapcik] : []),
      { ...numara, y: kitapciginAlti + (arali ? 1 : 0) },
      { ...cevaplar, x: genislik - alanGenisligi(cevaplar) },
    ],
  }
}
