import { type Cizgi, icKutu, type Kutu, type Nokta } from '../document/kutu'
import type { BilgilendirmeAlani, OptikForm, OptikFormAlanKayit } from '../model/tablolar'
import * as o from './alanOlculeri'

export interface YaziliKutu extends Kutu {
  readonly metin: string
}

/** Between frame and squares. */
export const SEMBOL_PAYI = 0.3
/** Between the sides of a bubble's cell and the bubble. */
export const BALONCUK_PAYI = 0.09
const KENAR_ADIMI = 0.5

interface FormOlculeri {
  readonly cerceveKalinligi: number
  readonly sembolKenari: number
}
const BUYUK: FormOlculeri = { cerceveKalinligi: 0.4, sembolKenari: 1 }
const KUCUK: FormOlculeri = { cerceveKalinligi: 0.2, sembolKenari: 0.75 }

export interface AlanYerlesimi {
  readonly alan: OptikFormAlanKayit
  readonly kutu: Kutu
  readonly cizgiler: readonly Cizgi[]
  readonly etiketler: readonly YaziliKutu[]
  /** The question numbers, in Western digits. */
  readonly numaralar: readonly YaziliKutu[]
  /** Where the student writes the letters of a name, number or class. */
  readonly yaziKutulari: readonly Kutu[]
  /** For each value, in the order of their numbers, a bubble for each symbol. */
  readonly baloncuklar: readonly (readonly YaziliKutu[])[]
  /** Tinted behind every second value, so that the eye keeps its line. */
  readonly seritler: readonly Kutu[]
}

/**
 * Where everything on a printed form is, in cells from the corner of the page. Drawing, printing and reading
 * all go by it. Inside the outer frame nothing depends on the margin.
 */
export interface FormYerlesimi extends FormOlculeri {
  readonly form: OptikForm
  readonly sayfa: Kutu
  /** The frame is the space between these two. */
  readonly disCerceve: Kutu
  readonly icCerceve: Kutu
  /** Through the centres of the four corner squares. */
  readonly sembolMerkezleri: Kutu
  readonly baslik: Kutu
  /** The grid on which areas are placed. */
  readonly isaretBolgesi: Kutu
  /** The middle ones stand at the two sides, on a sheet that lies above and below. */
  readonly semboller: readonly [
    solUst: Kutu,
    solAlt: Kutu,
    sagUst: Kutu,
    sagAlt: Kutu,
    ilkOrta: Kutu,
    ikinciOrta: Kutu,
  ]
  readonly alanlar: readonly AlanYerlesimi[]
  readonly bilgiAlanlari: readonly { readonly alan: BilgilendirmeAlani; readonly kutu: Kutu }[]
  /** What the sheet can't hold, by its label. It is left out, and the teacher has to be told. */
  readonly sigmayanlar: readonly string[]
}

const sirali = <T>(adet: number, yap: (sira: number) => T): T[] =>
  Array.from({ length: adet }, (_, sira) => yap(sira))

const olculer = ({ kagitType }: o.FormSayfasi) =>
  kagitType === 3 || kagitType === 4 ? BUYUK : KUCUK

/** From the outer edge of the frame to the grid. */
const cerceveyeUzaklik = ({ cerceveKalinligi, sembolKenari }: FormOlculeri) =>
  cerceveKalinligi + SEMBOL_PAYI + sembolKenari + 0.5
/** Above the grid, for the header. */
const BASLIK_YERI = 2

/** Whether what stands here on the grid lies on the sheet, and not over its frame. */
function sigarMi(form: o.FormSayfasi, { x, y, genislik, yukseklik }: Kutu): boolean {
  const pay = cerceveyeUzaklik(olculer(form))
  return (
    [genislik, yukseklik].every(kenar => kenar >= 1 && kenar <= o.EN_UZUN_KENAR) &&
    x >= -pay &&
    y >= -pay - BASLIK_YERI &&
    x + genislik <= o.sayfaGenisligi(form) + pay &&
    y + yukseklik <= o.kullanilabilirYukseklik(form) + pay
  )
}
const alanKutusu = (alan: OptikFormAlanKayit): Kutu => ({
  x: alan.x,
  y: alan.y,
  genislik: o.alanGenisligi(alan),
  yukseklik: o.alanYuksekligi(alan),
})

/** Whether the sheet can hold an area; others aren't printed. */
export const alanSigarMi = (form: o.FormSayfasi, alan: OptikFormAlanKayit): boolean =>
  sigarMi(form, alanKutusu(alan))

function alanYerlesimiHesapla(alan: OptikFormAlanKayit, kutu: Kutu): AlanYerlesimi {
  const { formAlanType, bloktakiVeriSayisi, ilkSoruNumarasi, etiket } = alan
  const dikey = alan.yonType === o.DIKEY
  const cevaplarMi = formAlanType === o.alanTurleri.cevaplar
  const kitapcikMi = formAlanType === o.alanTurleri.kitapcik
  const etiketSatiri = o.etiketSatiri(alan)
  const numaraSatiri = o.numaraSatiri(alan)
  const semboller = o.semboller(alan)
  const sutun = o.blokSutunSayisi(alan)
  const satir = o.blokSatirSayisi(alan)
  const adim = o.blokArasi(alan) + (dikey ? sutun : satir)

  const bloklar = sirali(o.blokSayisi(alan), blok => ({
    blok,
    x: kutu.x + (dikey ? blok * adim : 0),
    y: kutu.y + (dikey ? 0 : blok * adim),
  }))
  /** Cells of one value: `sira` counts from its number or write-in box on. */
  const hucre = (blok: Nokta, deger: number, sira: number, uzunluk = 1): Kutu => ({
    x: blok.x + (dikey ? sira : deger),
    y: blok.y + etiketSatiri + (dikey ? deger : sira),
    genislik: dikey ? uzunluk : 1,
    yukseklik: dikey ? 1 : uzunluk,
  })
  const degerler = bloklar.flatMap(blok =>
    sirali(bloktakiVeriSayisi, deger => ({
      blok,
      deger,
      numara: ilkSoruNumarasi + blok.blok * bloktakiVeriSayisi + deger,
    })),
  )
  const seritliMi = (deger: number) => {
    if (cevaplarMi && !etiketSatiri) return (ilkSoruNumarasi + deger) % 2 === 0
    return (deger + (dikey ? etiketSatiri : 0)) % 2 === 0
  }

  const yatayCizgi = ({ x, y }: Nokta, r: number): Cizgi => ({
    bas: { x, y: y + r },
    son: { x: x + sutun, y: y + r },
  })
  const dikeyCizgi = ({ x, y }: Nokta, c: number, ilkSatir: number): Cizgi => ({
    bas: { x: x + c, y: y + ilkSatir },
    son: { x: x + c, y: y + satir },
  })
  /** Closes off the boxes that the student writes in. */
  const yaziCizgisi = cevaplarMi || kitapcikMi ? [] : [1]
  const izgara = (blok: Nokta) =>
    dikey
      ? [
          ...sirali(satir + 1, r => yatayCizgi(blok, r)),
          dikeyCizgi(blok, 0, 0),
          ...yaziCizgisi.map(c => dikeyCizgi(blok, c, etiketSatiri)),
          dikeyCizgi(blok, sutun, 0),
        ]
      : [...new Set([0, etiketSatiri, ...yaziCizgisi.map(r => etiketSatiri + r), satir])]
          .map(r => yatayCizgi(blok, r))
          .concat(
            sirali(sutun + 1, c => dikeyCizgi(blok, c, c === 0 || c === sutun ? 0 : etiketSatiri)),
          )

  return {
    alan,
    kutu,
    cizgiler: bloklar.flatMap(izgara),
    etiketler: etiketSatiri
      ? bloklar.map(({ x, y }) => ({ x, y, genislik: sutun, yukseklik: 1, metin: etiket }))
      : [],
    numaralar: cevaplarMi
      ? degerler.map(({ blok, deger, numara }) => ({
          ...hucre(blok, deger, 0),
          metin: `${numara}`,
        }))
      : [],
    yaziKutulari:
      cevaplarMi || kitapcikMi ? [] : degerler.map(({ blok, deger }) => hucre(blok, deger, 0)),
    baloncuklar: degerler.map(({ blok, deger }) =>
      semboller.map((metin, sira) => ({
        ...icKutu(hucre(blok, deger, numaraSatiri + sira), BALONCUK_PAYI),
        metin,
      })),
    ),
    seritler: kitapcikMi
      ? []
      : degerler
          .filter(({ deger }) => seritliMi(deger))
          .map(({ blok, deger }) =>
            cevaplarMi
              ? hucre(blok, deger, 0, semboller.length + 1)
              : hucre(blok, deger, 1, semboller.length),
          ),
  }
}

/** `kenarAdimi` widens the margin in steps of half a cell. */
export function formYerlesimiOlustur(form: OptikForm, kenarAdimi = 0): FormYerlesimi {
  const formOlculeri = olculer(form)
  const { cerceveKalinligi, sembolKenari } = formOlculeri
  const kenar = KENAR_ADIMI * (1 + kenarAdimi)
  const sutun = o.sayfaGenisligi(form)
  const satir = o.kullanilabilirYukseklik(form)
  const ic = kenar + cerceveyeUzaklik(formOlculeri)

  const sayfa = { x: 0, y: 0, genislik: 2 * ic + sutun, yukseklik: 2 * ic + BASLIK_YERI + satir }
  const disCerceve = icKutu(sayfa, kenar)
  const icCerceve = icKutu(disCerceve, cerceveKalinligi)
  const baslik = { x: ic, y: ic, genislik: sutun, yukseklik: 1.5 }
  const isaretBolgesi = { x: ic, y: ic + BASLIK_YERI, genislik: sutun, yukseklik: satir }

  const sol = icCerceve.x + SEMBOL_PAYI
  const ust = icCerceve.y + SEMBOL_PAYI
  const sag = icCerceve.x + icCerceve.genislik - SEMBOL_PAYI - sembolKenari
  const alt = icCerceve.y + icCerceve.yukseklik - SEMBOL_PAYI - sembolKenari
  const dikey = form.yonType === o.DIKEY
  const uzunKenar = dikey ? icCerceve.yukseklik : icCerceve.genislik
  // Not in the middle, so that a sheet that lies upside down can be told from one that doesn't.
  const orta = ((uzunKenar - 2 * SEMBOL_PAYI) * 2) / 3 + KENAR_ADIMI * kenarAdimi
  const sembol = (x: number, y: number): Kutu => ({
    x,
    y,
    genislik: sembolKenari,
    yukseklik: sembolKenari,
  })

  const bolgede = <A>(alan: A, kutu: Kutu) => ({
    alan,
    sigar: sigarMi(form, kutu),
    kutu: { ...kutu, x: isaretBolgesi.x + kutu.x, y: isaretBolgesi.y + kutu.y },
  })
  const alanlar = (form.alanlar ?? []).map(alan => bolgede(alan, alanKutusu(alan)))
  const bilgiAlanlari = (form.bilgilendirmeAlanlari ?? []).map(alan => {
    const { x, y, genislik, yukseklik } = alan
    return bolgede(alan, { x, y, genislik, yukseklik })
  })
  return {
    ...formOlculeri,
    form,
    sayfa,
    disCerceve,
    icCerceve,
    sembolMerkezleri: icKutu(icCerceve, SEMBOL_PAYI + sembolKenari / 2),
    baslik,
    isaretBolgesi,
    semboller: [
      sembol(sol, ust),
      sembol(sol, alt),
      sembol(sag, ust),
      sembol(sag, alt),
      dikey ? sembol(sol, orta) : sembol(orta, ust),
      dikey ? sembol(sag, orta) : sembol(orta, alt),
    ],
    alanlar: alanlar
      .filter(({ sigar }) => sigar)
      .map(({ alan, kutu }) => alanYerlesimiHesapla(alan, kutu)),
    bilgiAlanlari: bilgiAlanlari.filter(({ sigar }) => sigar),
    sigmayanlar: [
      ...alanlar.filter(({ sigar }) => !sigar).map(({ alan }) => alan.etiket),
      ...bilgiAlanlari.filter(({ sigar }) => !sigar).map(({ alan }) => alan.metin),
    ],
  }
}
