import { yazi } from '../../i18n/metinler'
import { type RaporSecenekleri, yuzdeliMi } from '../raporSecenekleri'
import { raporSayisi } from '../tables/metinler'
import type { SayiAdi, Sonuc } from '../tables/toplamlar'
import { type GrafikVerisi, grafikTurleri, seriRenkleri } from './grafikVerisi'

/** A chart before it is written. */
export interface GrafikTanimi {
  readonly ad: string
  readonly etiketler: readonly string[]
  readonly seriler: readonly { readonly ad: SayiAdi; readonly degerler: readonly number[] }[]
  /** What the axis shows at least, beside 0 and every value. */
  readonly enAz?: number
  readonly enFazla: number
  /** What a full pie stands for. */
  readonly butun?: number
  /** Neither counts nor percentages: shown as they are, below 0 too. */
  readonly olduguGibi?: boolean
}

const DATA_TURLERI = ['adet', 'yuzde', 'ortalama'] as const

export function grafikYaz(tanim: GrafikTanimi, secenekler: RaporSecenekleri): GrafikVerisi {
  const { olduguGibi = false } = tanim
  const dataTuru = DATA_TURLERI[secenekler.dataTuru]
  // Shares of rounded averages would be wrong: 0.3 of 4.6 isn't 1 of 14.
  const bicim = secenekler.grafikTuru === grafikTurleri.pasta ? { basamak: 4 } : undefined
  // Who has no result has no point either.
  const varMi = (_: unknown, sira: number) =>
    tanim.seriler.some(({ degerler }) => !Number.isNaN(degerler[sira]))
  const ek = olduguGibi || !dataTuru ? '' : `(${yazi(dataTuru)})`
  return {
    baslik: [tanim.ad, ek].filter(Boolean).join(' '),
    tur: secenekler.grafikTuru,
    koyu: secenekler.sitil === 0,
    enAz: tanim.enAz ?? 0,
    enFazla: tanim.enFazla,
    butun: tanim.butun,
    etiketler: tanim.etiketler.filter(varMi),
    seriler: tanim.seriler.map(({ ad, degerler }) => ({
      ad: yazi(ad),
      degerler: degerler
        .filter(varMi)
        .map(deger => (olduguGibi ? deger : raporSayisi(deger, secenekler, bicim))),
      renkler: seriRenkleri[ad],
    })),
  }
}

/** What a result shows of one value: its percentage, when these were chosen. */
const sonucDegeri = (
  sonuc: Sonuc,
  ad: SayiAdi,
  secenekler: RaporSecenekleri,
  alan: 'toplam' | 'ortalama',
) => (yuzdeliMi(secenekler) ? sonuc.yuzde : sonuc[alan])[ad]

interface SonucGrafigi {
  readonly ad: string
  /** A point for each. */
  readonly noktalar: readonly { readonly etiket: string; readonly sonuc: Sonuc }[]
  /** Of all of them together: that is what a pie shows. */
  readonly hepsi: Sonuc
  readonly seriler: readonly SayiAdi[]
  /** What a point shows, if no percentages were chosen. */
  readonly alan: 'toplam' | 'ortalama'
  /** The same of a pie; averages where none is given. */
  readonly pastaAlani?: 'toplam' | 'ortalama'
  /** The most that can be reached. */
  readonly enFazla: number
}

/** A chart of results, as most kinds have it. */
export function sonucGrafigi(
  { ad, noktalar, hepsi, seriler, alan, pastaAlani = 'ortalama', enFazla }: SonucGrafigi,
  secenekler: RaporSecenekleri,
): GrafikTanimi {
  const pasta = secenekler.grafikTuru === grafikTurleri.pasta
  const sinir = yuzdeliMi(secenekler) ? 100 : enFazla
  return {
    ad,
    etiketler: pasta ? [] : noktalar.map(({ etiket }) => etiket),
    enFazla: sinir,
    butun: sinir,
    seriler: seriler.map(seri => ({
      ad: seri,
      degerler: pasta
        ? [sonucDegeri(hepsi, seri, secenekler, pastaAlani)]
        : noktalar.map(({ sonuc }) => sonucDegeri(sonuc, seri, secenekler, alan)),
    })),
  }
}

/** How many answers a student has given and left out. */
export const cevapSayisi = ({ ortalama, adet }: Sonuc): number =>
  adet === 0 ? 0 : ortalama.dogru + ortalama.yanlis + ortalama.bos
