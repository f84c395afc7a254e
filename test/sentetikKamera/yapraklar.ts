import { formYerlesimiOlustur } from '../../src/form/formYerlesimi'
import type { OptikForm } from '../../src/model/tablolar'
import { formuBas } from './baski'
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

/** The sheet of one student before an upright phone, with the number that the app has printed on it and clear answers. */
export function yaprakCek(
  form: OptikForm,
  numara: number,
  [genislik, yukseklik]: readonly [number, number] = [480, 854],
): Yaprak {
  const yerlesim = formYerlesimiOlustur(form)
  const ogrenci = { adSoyad: '', numara, sinif: '' }
  const sayfa = formuBas(yerlesim, 13, { ...BASKI, renk: [255, 0, 0], ogrenci })
  const bos = sayfa.noktalar.slice()
  for (let tohum = numara * 1000; ; tohum++) {
    sayfa.noktalar.set(bos)
    const r = new Rastgele(tohum)
    const kalem = { koyuluk: 0.85, ozen: 'dolu', kayma: 0.05 } as const
    const { dogru } = doldur(sayfa, yerlesim, kalem, r, ogrenci)
    // Doubly marked, or rubbed out badly.
    if (dogru.some(({ degerler }) => degerler.some(kabul => kabul.includes(-2)))) continue
    const resim = cek(
      sayfa,
      yerlesim.sayfa,
      {
        genislik,
        yukseklik,
        donus: r.aralik(-0.06, 0.06),
        egim: r.aralik(0, 0.15),
        egimYonu: r.aralik(0, 6),
        doluluk: 0.92,
        kayma: { x: 0, y: 0 },
        kivrim: 0.2,
        katSayisi: 0,
        kenarlar: [0, 0, 0, 0],
        beyaz: 215,
        siyah: 15,
        dengesizIsik: 0.1,
        golge: 0,
        bulaniklik: 0.6,
        titreme: 0,
        gurultu: 2,
        parmaklar: [],
        komsular: [],
      },
      tohum,
    )
    return { numara, resim, dogru }
  }
}
