// How sharp and how bright the picture is, to tell the teacher what would help.
import { acikKoyuFarki } from './bolgeler'
import { baloncuk, baloncukSayisi } from './form'
import { px, py } from './izdusum'
import { kalemKoyulugu } from './karar'
import { Ayarlar } from './kayitlar'
import { olaganGuc } from './kimlik'
import { isik, seviyeKullan } from './ornek'
import { seviye, seviyeSayisi } from './piramit'
import { duzlem, hucreBoyu, ortaU, ortaV } from './sayfa'

/** The focus check's scale: at 200 a sheet can just be read safely, 1000 is as crisp as cameras get. */
const OKUNUR: f64 = 200
const NET: f64 = 1000
/** How far an edge is blurred there: in cells for the one, in points for the other. */
const OKUNUR_YAYILIM: f64 = 0.18
const NET_YAYILIM: f64 = 0.75

/** Paper this bright has lost what was printed on it. */
const YANIK: f32 = 248

let enDik = 0
let enAcik = 0
let enKoyu = 0

/** Goes from the middle of a square over its edge and keeps the steepest step. */
function kenardanGec(u: f64, v: f64, du: f64, dv: f64): void {
  duzlem.nokta(u, v)
  const x = <f32>px
  const y = <f32>py
  duzlem.nokta(u + du, v + dv)
  const boy = Mathf.sqrt((<f32>px - x) * (<f32>px - x) + (<f32>py - y) * (<f32>py - y))
  const n = max(<i32>boy, 2)
  const dx = (<f32>px - x) / <f32>n
  const dy = (<f32>py - y) / <f32>n
  let onceki = isik(x, y)
  let sonraki = isik(x + dx, y + dy)
  for (let i = 1; i < n; i++) {
    const l = isik(x + dx * <f32>(i + 1), y + dy * <f32>(i + 1))
    enDik = max(enDik, l - onceki)
    enAcik = max(enAcik, l)
    enKoyu = min(enKoyu, l)
    onceki = sonraki
    sonraki = l
  }
}

/** How sharp the edges of the sheet's own squares are, on the scale of the focus check. */
export function netlikOlc(a: Ayarlar): f64 {
  seviyeKullan(0)
  const yol = a.sembolBoyu / 2 + 0.25
  let toplam: f64 = 0
  for (let i = 0; i < 6; i++) {
    let u = i === 1 || i === 2 ? a.yatayMesafe : 0
    let v = i >= 2 ? a.dikeyMesafe : 0
    if (i >= 4) {
      u = ortaU(i - 4)
      v = ortaV(i - 4)
    }
    enDik = 0
    enAcik = 0
    enKoyu = 255
    kenardanGec(u, v, yol, 0)
    kenardanGec(u, v, -yol, 0)
    kenardanGec(u, v, 0, yol)
    kenardanGec(u, v, 0, -yol)
    // A blurred step is steepest in its middle, by 0.4 of its height over its spread.
    const yayilim = (0.8 * max(enAcik - enKoyu, 1)) / max(enDik, 1)
    toplam += max((OKUNUR * OKUNUR_YAYILIM * hucreBoyu) / yayilim, (NET * NET_YAYILIM) / yayilim)
  }
  return toplam / 6
}

/** Edges of this steepness are sharp, whatever they belong to. */
const KESKIN: f32 = 0.75

/** Whether a picture in which no form was found is out of focus as a whole: it has light and dark, but no sharp edge. */
export function bulanikMi(): bool {
  const resim = seviye(seviyeSayisi - 1)
  let zengin = 0
  let keskin = 0
  for (let y = 4; y < resim.yukseklik - 4; y += 2) {
    let p = resim.noktalar + y * resim.adim + 4
    for (let x = 4; x < resim.genislik - 4; x += 2, p += 2) {
      const fark = acikKoyuFarki(x, y)
      if (fark < EN_AZ_KARSITLIK) continue
      zengin++
      const yana = abs(<i32>load<u8>(p + 1) - <i32>load<u8>(p - 1))
      const asagi = abs(<i32>load<u8>(p + resim.adim) - <i32>load<u8>(p - resim.adim))
      if (<f32>max(yana, asagi) > <f32>fark * KESKIN) keskin++
    }
  }
  return zengin > EN_AZ_ZENGIN && keskin * 400 < zengin
}
const EN_AZ_KARSITLIK = 50
/** Points in such places. A few soft shadows on an empty desk are not a blurred sheet. */
const EN_AZ_ZENGIN = 2500

/** Whether a reflection has wiped out printed bubbles. */
export function parladiMi(): bool {
  let yanik = 0
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    if (b.parlaklik > YANIK && b.kalem < kalemKoyulugu * 0.3 && b.baski < olaganGuc * 0.15) yanik++
  }
  return yanik > max(baloncukSayisi / 50, 3)
}
