// Finds what a finger covers that holds the sheet: on its way to a bubble it hides the frame.

import { hucreyiOku, ortalama } from '../goruntu/hucre'
import { belirsizYap, degerAl } from '../isaret/karar'
import { Baloncuk, baloncuk, deger, degerSayisi } from '../izgara/form'
import { yanaKoy } from '../izgara/izgara'
import { isaretsizMi } from '../kimlik/baski'
import { disaridaMi } from '../kimlik/kimlik'
import { BOS } from '../kodlar'
import { cerceveGizliMi } from '../sayfa/cerceve'
import { Ayarlar } from '../yapilar'

const aranan = changetype<Baloncuk>(memory.data(offsetof<Baloncuk>()))

/** A finger is darker than this share of the paper. It darkens the corners of a cell too, from which a mark stands out more. */
const PARMAK_TONU: f32 = 0.83
const PARMAK_KOSESI: f32 = 0.95
const PARMAK_FARKI: f32 = 0.7

/** Leaves values open that seem marked or blank only where a finger reaches over the frame and one of their bubbles. */
export function parmagaBak(a: Ayarlar): void {
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    const okunan = degerAl(i)
    let kagit: f32 = 0
    for (let s = 0; s < d.sayi; s++) kagit = max(kagit, baloncuk(d.ilk + s).parlaklik)
    for (let s = 0; s < d.sayi; s++) {
      const b = baloncuk(d.ilk + s)
      if (okunan !== s && okunan !== BOS) continue
      if (isaretsizMi(b) || b.koseler > kagit * PARMAK_KOSESI) continue
      if (b.golgesiz < b.kalem * PARMAK_FARKI && parmakVar(b, kagit, a)) belirsizYap(i)
    }
  }
}

/** Whether what lies between a bubble and the next side of the frame hides that side too. */
function parmakVar(b: Baloncuk, kagit: f32, a: Ayarlar): bool {
  for (let k = 0; k < 4; k++) {
    const disari: f32 = k === 1 || k === 2 ? 1 : -1
    aranan.u = b.u + (k & 1 ? disari : 0)
    aranan.v = b.v + (k & 1 ? 0 : disari)
    if (!cerceveGizliMi(k, b.u, b.v) || !disaridaMi(aranan.u, aranan.v, a)) continue
    yanaKoy(aranan)
    hucreyiOku(aranan)
    if (ortalama < kagit * PARMAK_TONU) return true
  }
  return false
}
