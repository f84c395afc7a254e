import { type Blok, baslangicYeri, Katmanlar } from './blok'
import { diz, type Sayfa } from './dizgi'
import type { Dugum } from './dugumler'

export interface DiziliSayfa {
  readonly katmanlar: Katmanlar
  /** What begins on it. */
  readonly adlar: readonly string[]
}

/** Lays a document out on as many pages as it takes. Fonts for its texts are loaded already. */
export function sayfalaraDiz(icerik: readonly Dugum[], sayfa: Sayfa): DiziliSayfa[] {
  const sayfalar = [{ katmanlar: new Katmanlar(), adlar: [] as string[] }]
  /** Stand on each page that is begun among their parts. */
  const ustler: Blok[] = []
  let dolu = 0
  let bos = true

  const ciz = (blok: Blok) => {
    blok.ciz({ x: 0, y: dolu }, sayfalar.at(-1)!.katmanlar)
    dolu += blok.yukseklik
  }
  const yeniSayfa = () => {
    sayfalar.push({ katmanlar: new Katmanlar(), adlar: [] })
    dolu = 0
    bos = true
    ustler.forEach(ciz)
  }
  let sonIstendi = false

  const koy = (blok: Blok, gereken: number) => {
    if (blok.sayfaSonu) {
      // Not before something follows, or the last page would be blank.
      sonIstendi = !bos
      return
    }
    if (blok.bosluk) {
      if (!bos && !sonIstendi) dolu += blok.yukseklik
      return
    }
    // Room that differs in its last digits is enough.
    const kalan = () => sayfa.yukseklik - dolu + 0.01
    const ayriSayfada =
      blok.bolunmez && blok.yukseklik > kalan() && blok.yukseklik <= sayfa.yukseklik
    if (sonIstendi || ((gereken > kalan() || ayriSayfada) && !bos)) yeniSayfa()
    sonIstendi = false
    if (blok.ad) sayfalar.at(-1)!.adlar.push(blok.ad)
    if (blok.yukseklik <= kalan()) ciz(blok)
    else if (blok.parcalar?.length) {
      const { ust, parcalar } = blok
      if (ust) {
        ciz(ust)
        ustler.push(ust)
      }
      for (const [sira, alt] of parcalar.entries()) koy(alt, baslangicYeri(parcalar, sira))
      if (ust) ustler.pop()
    } else {
      // Higher than a page: it gets as small as it must.
      const olcek = kalan() / blok.yukseklik
      const cizim = new Katmanlar()
      blok.ciz({ x: 0, y: 0 }, cizim)
      const x = sayfa.sagdanSola ? sayfa.genislik * (1 - olcek) : 0
      sayfalar.at(-1)!.katmanlar.ekle(cizim, { x, y: dolu }, olcek)
      dolu = sayfa.yukseklik
    }
    bos = false
  }
  const parcalar = icerik.map(dugum => diz(dugum, sayfa.genislik, sayfa))
  for (const [sira, blok] of parcalar.entries()) koy(blok, baslangicYeri(parcalar, sira))
  return sayfalar
}
