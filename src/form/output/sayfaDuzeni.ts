import type { Kutu, Nokta } from '../../document/kutu'

/** How sheets are put onto pages, in the codes of the settings. */
export interface SayfaSecenekleri {
  /** 0: as the form is, 1: enlarged, 2: reduced */
  readonly boyut: number
  /** As many sheets on a page as it holds; else one, with a place and turned as chosen. */
  readonly formlariBirlestir: boolean
  /** 0: top left, 1: bottom left, 2: top right, 3: bottom right */
  readonly formKonumu: number
  /** 0: as it is, 1: turned */
  readonly yerlesim: number
}

/** A page in cells. It is printed as large as the paper allows. */
export interface SayfaDuzeni {
  readonly genislik: number
  readonly yukseklik: number
  /** Where the sheets begin. */
  readonly yerler: readonly Nokta[]
  /** Sheets are turned a quarter to the left. */
  readonly dondurulmus: boolean
}

/** The paper on which a sheet fills the page; 5 is half of A7. */
function kagitOlcusuEslestir(boyut: number, kagitType: number): number {
  if (boyut === 1) return { 1: 2, 2: 3 }[kagitType] ?? 4
  if (boyut === 2) return { 2: 1, 3: 2, 4: 3 }[kagitType] ?? 5
  return kagitType
}

/** By paper: how many upright sheets an A4 page holds side by side and one above the other. */
const IZGARALAR: Readonly<Record<number, readonly [sutun: number, satir: number]>> = {
  1: [4, 2],
  2: [2, 2],
  3: [2, 1],
  5: [4, 4],
}
/** Between sheets, and around them. */
const ARALIK = 1 / 3
const boyunca = (adet: number, kenar: number) => adet * kenar + (adet + 1) * ARALIK

export function sayfaDuzeniHesapla(
  { genislik, yukseklik }: Kutu,
  kagitType: number,
  { boyut, formlariBirlestir, formKonumu, yerlesim }: SayfaSecenekleri,
): SayfaDuzeni {
  const dondurulmus = !formlariBirlestir && yerlesim === 1
  const [en, boy] = dondurulmus ? [yukseklik, genislik] : [genislik, yukseklik]
  const izgara = IZGARALAR[kagitOlcusuEslestir(boyut, kagitType)]
  // A sheet that fills the page alone is the page, however it lies.
  if (!izgara) return { genislik: en, yukseklik: boy, yerler: [{ x: 0, y: 0 }], dondurulmus }

  if (formlariBirlestir) {
    const [sutun, satir] = en < boy ? izgara : izgara.toReversed()
    return {
      genislik: boyunca(sutun!, en),
      yukseklik: boyunca(satir!, boy),
      yerler: Array.from({ length: sutun! * satir! }, (_, sira) => ({
        x: boyunca(sira % sutun!, en),
        y: boyunca(Math.floor(sira / sutun!), boy),
      })),
      dondurulmus,
    }
  }
  const [kisa, uzun] = [en, boy].toSorted((a, b) => a - b)
  const kenarlar = [boyunca(izgara[0], kisa!), boyunca(izgara[1], uzun!)]
  const [sayfaEni, sayfaBoyu] = kenarlar.toSorted((a, b) => a - b)
  const sagda = formKonumu >= 2
  const altta = formKonumu % 2 === 1
  return {
    genislik: sayfaEni!,
    yukseklik: sayfaBoyu!,
    yerler: [
      {
        x: sagda ? sayfaEni! - en - ARALIK : ARALIK,
        y: altta ? sayfaBoyu! - boy - ARALIK : ARALIK,
      },
    ],
    dondurulmus,
  }
}
