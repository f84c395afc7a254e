import { kutuMerkezi } from '../../src/document/kutu'
import { DIKEY } from '../../src/form/alanOlculeri'
import { type FormYerlesimi, formYerlesimiOlustur } from '../../src/form/formYerlesimi'
import type { OptikForm } from '../../src/model/tablolar'
import { formuBas } from './baski'
import { arkayiGoster, boya, katla } from './boya'
import { cek } from './kamera'
import { type DogruAlan, doldur } from './ogrenci'
import { Rastgele } from './rastgele'
import type { Resim } from './resim'

/** A sheet before the camera, and what its student has marked. */
export interface Yaprak {
  readonly numara: number
  readonly resim: Resim
  readonly dogru: readonly DogruAlan[]
}

const BASKI = { koyuluk: 1, zebra: true, uyariYazilari: true, kenarBosluk: 0 } as const

/**
 * A question with two marks, a fold that hides some answers, a print of the app's first generation, crosses in place of
 * filled bubbles, strokes on some numbers of questions, the same form on the back, which shines through, or nothing but its number.
 */
export type YaprakKusuru =
  'ciftIsaretli' | 'katli' | 'eskiBaski' | 'carpili' | 'cizili' | 'arkali' | 'bos'

/** At the usual margin its middle squares stood half a cell nearer to the first corner. */
function eskiBaski(yerlesim: FormYerlesimi): FormYerlesimi {
  const [solUst, solAlt, sagUst, sagAlt, ...ortalar] = yerlesim.semboller
  const [ilk, ikinci] = ortalar.map(kutu =>
    yerlesim.form.yonType === DIKEY ? { ...kutu, y: kutu.y - 0.5 } : { ...kutu, x: kutu.x - 0.5 },
  )
  return { ...yerlesim, semboller: [solUst, solAlt, sagUst, sagAlt, ilk!, ikinci!] }
}

/** The sheet of one student before an upright phone, with the number that the app has printed on it and clear answers. */
export function yaprakCek(
  form: OptikForm,
  numara: number,
  [genislik, yukseklik]: readonly [number, number] = [480, 854],
  kusur?: YaprakKusuru,
): Yaprak {
  const yeni = formYerlesimiOlustur(form)
  const yerlesim = kusur === 'eskiBaski' ? eskiBaski(yeni) : yeni
  const ogrenci = { adSoyad: '', numara, sinif: '' }
  const sayfa = formuBas(yerlesim, 13, { ...BASKI, renk: [255, 0, 0], ogrenci })
  const bos = sayfa.noktalar.slice()
  for (let tohum = numara * 1000; ; tohum++) {
    sayfa.noktalar.set(bos)
    const r = new Rastgele(tohum)
    const ozen = kusur === 'carpili' ? 'carpi' : 'dolu'
    const kalem = { koyuluk: 0.85, ozen, kayma: 0.05 } as const
    const { dogru } = kusur === 'bos' ? { dogru: [] } : doldur(sayfa, yerlesim, kalem, r, ogrenci)
    const degerler = dogru.flatMap(alan => alan.degerler)
    if (degerler.some(([ilk]) => ilk === -2) !== (kusur === 'ciftIsaretli')) continue
    // Rubbed out badly.
    if (degerler.some(([, ikinci]) => ikinci === -2)) continue
    if (kusur === 'katli') {
      const merkez = kutuMerkezi(yerlesim.alanlar.at(-1)!.baloncuklar[2]![1]!)
      katla(sayfa, merkez, 0, [12, 1.3])
    }
    if (kusur === 'arkali') arkayiGoster(sayfa, bos, 0.1)
    if (kusur === 'cizili')
      for (const [ilk] of yerlesim.alanlar.at(-1)!.baloncuklar.filter((_, i) => i % 8 === 0)) {
        const { x, y } = kutuMerkezi(ilk!)
        const kutu = { x: x - 1.5, y: y - 0.5, genislik: 1, yukseklik: 1 }
        boya(
          sayfa,
          kutu,
          (u, v) => Math.max(Math.abs(u - x + 1) - 0.2, Math.abs(v - y) - 0.35),
          0.85,
        )
      }
    const resim = cek(
      sayfa,
      yerlesim.sayfa,
      {
        genislik,
        yukseklik,
        odak: 1,
        donus: r.aralik(-0.06, 0.06),
        egim: r.aralik(0, 0.15),
        egimYonu: r.aralik(0, 6),
        doluluk: 0.92,
        kayma: { x: 0, y: 0 },
        kivrim: 0.2,
        katSayisi: 0,
        kalkma: 0,
        kenarlar: [0, 0, 0, 0],
        dengesizIsik: 0.1,
        golge: 0,
        perde: 0,
        bukulme: 0,
        kararma: 0.1,
        sis: 0.06,
        odaksizlik: 0.03,
        titreme: 0,
        titremeYonu: 0,
        pozlama: 0.85,
        gurultu: 0.008,
        gurultuTohumu: tohum,
        temizleme: 0.4,
        keskinlestirme: 0.4,
        aydinlatma: 0.1,
        sikistirma: 0.1,
        parmaklar: [],
        komsular: [],
      },
      tohum,
    )
    return { numara, resim, dogru }
  }
}
