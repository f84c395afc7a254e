/*
 * Lays out a tree of nodes. `diz` gives a node its width and returns a block that knows its
 * height, the parts it may be broken into and how to draw itself; the steps are put into layers
 * only when `ciz` is called with a place. Where nodes share a line, `olc` first tells how narrow
 * they can get and how wide they would like to be. To shrink something, it is laid out anew in a
 * wider space and its drawing is scaled down, so the same node may be laid out several times.
 */
import { yaz } from '../adimlar'
import type { Boyut, Kutu } from '../kutu'
import { renkMetni, SIYAH } from '../renkler'
import { yaziOlc } from '../yaziTipleri'
import { adimiTasi, type Blok, Katmanlar, yigin } from './blok'
import type { AkisDugumu, Dugum, SatirDugumu, SutunDugumu, YaziDugumu } from './dugumler'
import { type Genislik, genislikleriBol } from './genislikler'
import { enUzunKelime, satirlaraBol, satirYuksekligi } from './satirlar'
import { kagittakiHiza, tabloGenisligi, tabloyuDiz } from './tabloDizgisi'

const YAZI_BOYUTU = 12

export interface Sayfa extends Boyut {
  readonly sagdanSola: boolean
  /** How large it is drawn in the end. */
  readonly olcek?: number
}

const topla = (sayilar: readonly number[]) => sayilar.reduce((toplam, sayi) => toplam + sayi, 0)

const yaziGenisligi = ({ metin, boyut = YAZI_BOYUTU, kalin = false }: YaziDugumu): Genislik => {
  const parcalar = [metin].flat()
  const dogal = topla(parcalar.map(parca => yaziOlc(parca, kalin).genislik)) * boyut
  // A text given in pieces is kept on one line by `yaziyiDiz`, so it can't be narrower than its
  // natural width.
  return {
    dogal,
    enAz: typeof metin === 'string' ? enUzunKelime(metin, kalin) * boyut : dogal,
  }
}

/** How wide a node is, if there is room. */
function olc(dugum: Dugum, sayfa: Sayfa): Genislik {
  switch (dugum.tur) {
    case 'yazi':
      return yaziGenisligi(dugum)
    case 'satir': {
      const ogeler = dugum.ogeler.map(oge => olc(oge, sayfa))
      const aralar = (dugum.aralik ?? 0) * Math.max(0, ogeler.length - 1)
      return {
        enAz: topla(ogeler.map(oge => oge.enAz)) + aralar,
        dogal: topla(ogeler.map(oge => oge.dogal)) + aralar,
      }
    }
    case 'sutun':
    case 'akis': {
      const ogeler = dugum.ogeler.map(oge => olc(oge, sayfa))
      const dogallar = ogeler.map(oge => oge.dogal)
      // Both can be as narrow as their widest item, since a flow may put each on its own line. If
      // there is room, a flow wants all items side by side.
      return {
        enAz: Math.max(0, ...ogeler.map(oge => oge.enAz)),
        dogal:
          dugum.tur === 'sutun'
            ? Math.max(0, ...dogallar)
            : topla(dogallar) + dugum.aralik * Math.max(0, ogeler.length - 1),
      }
    }
    case 'kutu': {
      // A set width is the outer one: the padding comes out of it and isn't added.
      if (dugum.genislik !== undefined) return { enAz: dugum.genislik, dogal: dugum.genislik }
      const ic = olc(dugum.oge, sayfa)
      const pay = 2 * (dugum.bosluk ?? 0)
      return { enAz: ic.enAz + pay, dogal: ic.dogal + pay }
    }
    case 'cizim':
      return { enAz: 0, dogal: dugum.genislik }
    case 'tablo':
      return tabloGenisligi(dugum, sayfa.genislik)
    case 'resim':
      return { enAz: 0, dogal: sayfa.genislik }
    default:
      return { enAz: 0, dogal: 0 }
  }
}

function yaziyiDiz(dugum: YaziDugumu, genislik: number, { sagdanSola }: Sayfa): Blok {
  const { metin, boyut = YAZI_BOYUTU, renk = SIYAH, kalin = false, hiza = 'sol' } = dugum
  // Lines are broken at font size 1, so the width is divided by the size: 480 at size 12 is 40.
  const satirlar =
    typeof metin === 'string' ? satirlaraBol(metin, genislik / boyut, kalin) : [metin]
  // Measured from the whole text, so all its lines are equally high.
  const yukseklik = boyut * satirYuksekligi([metin].flat().join(''), kalin)
  const parcalar = satirlar.map(
    (satir): Blok => ({
      yukseklik,
      ciz: ({ x, y }, { ustler }) => {
        const bicim = { boyut, renk, kalin, hiza: kagittakiHiza(hiza, sagdanSola) }
        // An empty line draws nothing but still takes its height.
        if (satir.length > 0) ustler.push(yaz(satir, { x, y, genislik, yukseklik }, bicim))
      },
    }),
  )
  return { ...yigin(parcalar), parcalar }
}

/** Side by side, each in its own width, and as far apart as it takes to fill the line. */
function yanYana(
  ogeler: readonly Dugum[],
  genislikler: readonly number[],
  aralik: number,
  genislik: number,
  sayfa: Sayfa,
  ortali = false,
): Blok {
  const parcalar = ogeler.map((oge, i) => diz(oge, genislikler[i]!, sayfa))
  const yukseklik = Math.max(0, ...parcalar.map(blok => blok.yukseklik))
  return {
    yukseklik,
    ciz({ x, y }, katmanlar) {
      let ilerleme = 0
      for (const [i, blok] of parcalar.entries()) {
        const en = genislikler[i]!
        // From right to left the places are counted from the far edge: in a width of 500, items of
        // 100 and 150 with a gap of 10 lie at 400 and 240.
        const yeri = sayfa.sagdanSola ? genislik - ilerleme - en : ilerleme
        const asagi = ortali ? (yukseklik - blok.yukseklik) / 2 : 0
        blok.ciz({ x: x + yeri, y: y + asagi }, katmanlar)
        ilerleme += en + aralik
      }
    },
  }
}

function satiriDiz(
  { ogeler, paylar, aralik = 0, ortali }: SatirDugumu,
  genislik: number,
  sayfa: Sayfa,
) {
  // At least 1, so that a single item doesn't lead to a division by zero.
  const aralar = Math.max(1, ogeler.length - 1)
  const yer = genislik - aralik * (ogeler.length - 1)
  if (paylar) {
    const toplam = topla(paylar)
    // Shares of 1 and 3 in a width of 410 with a gap of 10 give 100 and 300.
    const genislikler = paylar.map(pay => (yer * pay) / toplam)
    return yanYana(ogeler, genislikler, aralik, genislik, sayfa, ortali)
  }
  const olculer = ogeler.map(oge => olc(oge, sayfa))
  const dogallar = olculer.map(olcu => olcu.dogal)
  // What is left over widens the gaps: items of 100 and 150 in 500 with a gap of 10 leave 240, so
  // the gap becomes 250 and the last item ends at the edge.
  const bos = yer - topla(dogallar)
  return bos >= 0
    ? yanYana(ogeler, dogallar, aralik + bos / aralar, genislik, sayfa, ortali)
    : yanYana(ogeler, genislikleriBol(olculer, yer), aralik, genislik, sayfa, ortali)
}

function akisiDiz(
  { ogeler, aralik, satirAraligi = aralik, ortali }: AkisDugumu,
  genislik: number,
  sayfa: Sayfa,
): Blok[] {
  const satirlar: { ogeler: Dugum[]; genislikler: number[]; dolu: number }[] = []
  for (const oge of ogeler) {
    // An item wider than the line is narrowed to it, so it fits on a line of its own.
    const en = Math.min(genislik, olc(oge, sayfa).dogal)
    let satir = satirlar.at(-1)
    if (!satir || satir.dolu + aralik + en > genislik) {
      // Begins below zero by one gap, which the first item then cancels out.
      satir = { ogeler: [], genislikler: [], dolu: -aralik }
      satirlar.push(satir)
    }
    satir.ogeler.push(oge)
    satir.genislikler.push(en)
    satir.dolu += aralik + en
  }
  return satirlar.flatMap((satir, i) => {
    // The line holds on to what follows only if all its items do. The gap put between lines is
    // bound as well, so it doesn't break that chain.
    const blok = {
      ...yanYana(satir.ogeler, satir.genislikler, aralik, genislik, sayfa, ortali),
      bagli: satir.ogeler.every(oge => oge.bagli),
    }
    return i === 0 ? [blok] : [boslukBirak(satirAraligi), blok]
  })
}

/** Parts nothing from what it is bound to. */
const boslukBirak = (yukseklik: number): Blok => ({
  yukseklik,
  bosluk: true,
  bagli: true,
  ciz() {},
})

/**
 * The path starts behind the upper left corner and runs clockwise from the origin; `donusum` moves
 * it into place. A box of 100 by 40 with radius 5 has straight sides of 90 and 30. The radius may
 * be at most half the shorter side, or these turn negative.
 */
const yuvarlakKutu = ({ x, y, genislik, yukseklik }: Kutu, r: number) => {
  const [en, boy] = [genislik - 2 * r, yukseklik - 2 * r]
  const kose = (x: number, y: number) => `a${r} ${r} 0 0 1 ${x} ${y}`
  return {
    tur: 'yol',
    yol: `M${r} 0h${en}${kose(r, r)}v${boy}${kose(-r, r)}h${-en}${kose(-r, -r)}v${-boy}${kose(r, -r)}Z`,
    donusum: [1, 0, 0, 1, x, y],
  } as const
}

function sutunuDiz({ ust, ogeler, butun }: SutunDugumu, genislik: number, sayfa: Sayfa): Blok {
  const ustu = ust && diz(ust, genislik, sayfa)
  const parcalar = ogeler.map(oge => diz(oge, genislik, sayfa))
  // The top counts in the height and is also handed over apart from the parts, so that it can be
  // repeated on further pages. Without parts, a column that is `butun` offers no place to break
  // it.
  return {
    ...yigin(ustu ? [ustu, ...parcalar] : parcalar),
    ust: ustu,
    parcalar: butun ? undefined : parcalar,
  }
}

/** A class of thirty, with its averages below, is a few lines too long for a page. */
const KUCULTMELER = [0.95, 0.9, 0.85, 0.8, 0.75]

/** Drawn smaller than it was laid out. */
const kucult = (blok: Blok, olcek: number): Blok => ({
  yukseklik: blok.yukseklik * olcek,
  bosluk: blok.bosluk,
  bagli: blok.bagli,
  // Drawn at the origin into layers of its own first, because steps can only be scaled once they
  // exist. Merging layer by layer keeps grounds below lines and lines below texts.
  ciz(yer, katmanlar) {
    const cizim = new Katmanlar()
    blok.ciz({ x: 0, y: 0 }, cizim)
    katmanlar.ekle(cizim, yer, olcek)
  },
})

/**
 * Shrinks a column that is a little too high so that it fits on one page. What fits already, or is
 * more than two pages high, is returned as it is, and so is a column for which no scale is enough;
 * it can then still be broken.
 */
function sayfayaSigdir(dugum: SutunDugumu, genislik: number, sayfa: Sayfa): Blok {
  const blok = sutunuDiz(dugum, genislik, sayfa)
  if (blok.yukseklik <= sayfa.yukseklik || blok.yukseklik > 2 * sayfa.yukseklik) return blok
  const oran = sayfa.yukseklik / blok.yukseklik
  // Laid out wider by as much, long names take fewer lines too: less may do. Trying takes time, so only where it must.
  for (const olcek of oran >= KUCULTMELER.at(-1)! ? [oran] : KUCULTMELER) {
    const kucuk = kucult(sutunuDiz(dugum, genislik / olcek, { ...sayfa, olcek }), olcek)
    // The tolerance takes up rounding, as `oran` aims at exactly the height of the page.
    if (kucuk.yukseklik <= sayfa.yukseklik + 0.01) return kucuk
  }
  return blok
}

/** How many pages it takes to put these one below the other, each as a whole. */
function sayfaSayisi(bloklar: readonly Blok[], boy: number): number {
  let sayi = 1
  let dolu = 0
  for (const { yukseklik, bosluk } of bloklar) {
    // A block higher than the page isn't broken here and counts as one page. With a height of 800,
    // blocks of 500 and 400 take two.
    if (!bosluk && dolu > 0 && dolu + yukseklik > boy) {
      sayi++
      dolu = 0
    }
    // A gap at the top of a page falls away and takes no room.
    if (!bosluk || dolu > 0) dolu += yukseklik
  }
  return sayi
}

/**
 * All parts get the same scale, the one that needs the fewest pages when no part is broken.
 */
function azSayfayaSigdir({ ogeler }: SutunDugumu, genislik: number, sayfa: Sayfa): Blok {
  const secenekler = [1, ...KUCULTMELER].map(olcek =>
    ogeler.map(oge => kucult(diz(oge, genislik / olcek, { ...sayfa, olcek }), olcek)),
  )
  const sayilar = secenekler.map(bloklar => sayfaSayisi(bloklar, sayfa.yukseklik))
  // The first of equal counts wins, and that is the largest scale: counts of 3, 3, 2, 2, 2, 2
  // choose 0.9.
  const parcalar = secenekler[sayilar.indexOf(Math.min(...sayilar))]!
  return { ...yigin(parcalar), parcalar }
}

function dugumuDiz(dugum: Dugum, genislik: number, sayfa: Sayfa): Blok {
  switch (dugum.tur) {
    case 'yazi':
      return yaziyiDiz(dugum, genislik, sayfa)
    case 'satir':
      return satiriDiz(dugum, genislik, sayfa)
    case 'sutun':
      if (dugum.parcalariSikisir) return azSayfayaSigdir(dugum, genislik, sayfa)
      return (dugum.sikisir ? sayfayaSigdir : sutunuDiz)(dugum, genislik, sayfa)
    case 'akis': {
      const parcalar = akisiDiz(dugum, genislik, sayfa)
      return { ...yigin(parcalar), parcalar }
    }
    case 'kutu': {
      const { bosluk = 0, zemin, kenarlik, yaricap } = dugum
      const ic = diz(dugum.oge, genislik - 2 * bosluk, sayfa)
      const yukseklik = ic.yukseklik + 2 * bosluk
      const kalem = kenarlik && { ...kenarlik, renk: renkMetni(kenarlik.renk) }
      return {
        yukseklik,
        ciz({ x, y }, katmanlar) {
          const kutu = { x, y, genislik, yukseklik }
          const sekil = yaricap ? yuvarlakKutu(kutu, yaricap) : ({ tur: 'kutu', kutu } as const)
          // The outer box is pushed before its content is drawn, so the ground of a box inside it
          // lies on top.
          if (zemin) katmanlar.zeminler.push({ ...sekil, dolgu: renkMetni(zemin) })
          if (kalem) katmanlar.cizgiler.push({ ...sekil, kalem })
          ic.ciz({ x: x + bosluk, y: y + bosluk }, katmanlar)
        },
      }
    }
    case 'bosluk':
      return boslukBirak(dugum.yukseklik)
    case 'sayfaSonu':
      return { yukseklik: 0, sayfaSonu: true, ciz() {} }
    case 'cizim': {
      const { adimlar, sayfaBoyu } = dugum
      const sigan = genislik / dugum.genislik
      // With `sayfaBoyu` the drawing may also be enlarged until it meets the width or the height
      // of the page. Otherwise it is only made smaller: 600 by 400 in a width of 300 becomes 300
      // by 200.
      const olcek = Math.min(sigan, sayfaBoyu ? sayfa.yukseklik / dugum.yukseklik : 1)
      const yukseklik = sayfaBoyu ? sayfa.yukseklik : dugum.yukseklik * olcek
      return {
        yukseklik,
        ciz({ x, y }, { ustler }) {
          const yer = {
            x: x + (genislik - dugum.genislik * olcek) / 2,
            y: y + (yukseklik - dugum.yukseklik * olcek) / 2,
          }
          for (const adim of adimlar) ustler.push(adimiTasi(adim, yer, olcek))
        },
      }
    }
    case 'resim': {
      const { baytlar, pay = 1, dik } = dugum
      const { yukseklik } = sayfa
      return {
        yukseklik,
        ciz({ x, y }, { ustler }) {
          // The picture claims the full height of the page, and `pay` is the share it fills,
          // centred: 0.8 of a width of 500 is 400, with 50 on each side.
          const kutu = {
            x: x + (genislik * (1 - pay)) / 2,
            y: y + (yukseklik * (1 - pay)) / 2,
            genislik: genislik * pay,
            yukseklik: yukseklik * pay,
          }
          ustler.push({ tur: 'resim', kutu, baytlar, dik })
        },
      }
    }
    case 'tablo': {
      // The table takes its width from the page it is given, so the width of this node replaces
      // that of the page.
      const [ilk, ...devami] = tabloyuDiz(dugum, { ...sayfa, genislik })
      if (devami.length === 0) return ilk!
      const parcalar = [
        ilk!,
        ...devami.flatMap(blok => [boslukBirak(YAZI_BOYUTU), { ...blok, bolunmez: true }]),
      ]
      return { ...yigin(parcalar), parcalar }
    }
  }
}

/** Gives a node its width: so it knows its height and what it may be broken into. */
export function diz(dugum: Dugum, genislik: number, sayfa: Sayfa): Blok {
  const blok = dugumuDiz(dugum, genislik, sayfa)
  // What the node says goes before what its block says, also when it says false. The name comes
  // from the node alone.
  return { ...blok, bagli: dugum.bagli ?? blok.bagli, ad: dugum.ad }
}
