// Finds the form in the picture: the frame's outline, the four corner squares in it, and the two middle
// squares that tell which way up it lies.
import { yer, yeriGeriAl, yerSakla } from '../bellek'
import { seviyeSec } from '../goruntu/ornek'
import { aramaSeviyesi, seviye } from '../goruntu/piramit'
import { Ayarlar } from '../yapilar'
import {
  acikBolgeleriBul,
  adaySayisi,
  bolgelereAyir,
  bolgeSinirlari,
  CIZGILER,
  isigiOlc,
  KOYULAR,
  PARMAK,
} from './bolgeler'
import { boylaraBasla, boylarUyuyorMu, kareBoyuEkle } from './boy'
import { cerceveyiIzle, kenarlaMi, SEMBOL_PAYI } from './cerceve'
import { dorduncuyuAra } from './dorduncu'
import { disbukeyCevre, enBuyukDortgen } from './dortgen'
import { Izdusum, px, py } from './izdusum'
import { cerceveYaninda, kareAra, kareKoyulugu, kareNetligi, kareU, kareV } from './kare'
import { dortlu, dortluleriBul } from './koseler'

/** A square as sharply black on white as this is one; a filled bubble reaches about 0.3. */
export const EN_AZ_NETLIK: f32 = 0.25

/** The sheet as found: its plane through the corner squares. */
export const duzlem = changetype<Izdusum>(memory.data(64))
/** Inner corners of the frame, clockwise from the sheet's top left; pairs of f64. */
export const cerceveKoseleri = memory.data(64)
/** How surely each square was seen: corners clockwise from the top left, then the two in the middle. */
const netlikler = memory.data(6 * 4)
/** How dark what was found at the corners is. */
const koyuluklar = memory.data(4 * 4)
/** How far it lies from where the frame's corners have it, in cells. */
const sapmalar = memory.data(4 * 8)
/** Where the two middle squares were seen, in cells; pairs of f64. */
const ortaYerleri = memory.data(2 * 16)

export let cerceveVar = false
export let hucreBoyu: f64 = 0

export function netlik(i: i32): f32 {
  return load<f32>(netlikler + i * 4)
}
export function ortaU(i: i32): f64 {
  return load<f64>(ortaYerleri + i * 16)
}
export function ortaV(i: i32): f64 {
  return load<f64>(ortaYerleri + i * 16, 8)
}

/** Squares in the corners, clockwise from the top left, and in the middle of two sides. */
export const KARE = 6

/** Where they belong on a flat sheet. */
export function kareYeriU(i: i32, a: Ayarlar): f64 {
  if (i < 4) return i === 1 || i === 2 ? a.yatayMesafe : 0
  if (!a.dikey) return a.koseOrtaMesafesi - ortaKaymasi
  return i === 5 ? a.yatayMesafe : 0
}
export function kareYeriV(i: i32, a: Ayarlar): f64 {
  if (i < 4) return i >= 2 ? a.dikeyMesafe : 0
  if (a.dikey) return a.koseOrtaMesafesi - ortaKaymasi
  return i === 5 ? a.dikeyMesafe : 0
}

/** Cells that the middle squares stand nearer to the first corner, on sheets from the app's first generation. */
let ortaKaymasi: f64 = 0
/** There each step of a wider margin moved all but them. */
const KENAR_ADIMI: f64 = 0.5
const EN_GENIS_KENAR: f64 = 4
/** A bend moves the two apart; a sheet so flat shows how wide its margin was. */
const EN_COK_AYRILIK: f64 = 0.25

/** Whether both were seen where such a sheet has them. From then on they belong there. */
export function eskiBaskiMi(a: Ayarlar): bool {
  const ilk = a.koseOrtaMesafesi - (a.dikey ? ortaV(0) : ortaU(0))
  const ikinci = a.koseOrtaMesafesi - (a.dikey ? ortaV(1) : ortaU(1))
  const adim = Math.round((ilk + ikinci) / 2 / KENAR_ADIMI)
  if (abs(ilk - ikinci) > EN_COK_AYRILIK || adim < 1 || adim > EN_GENIS_KENAR) return false
  ortaKaymasi = adim * KENAR_ADIMI
  return true
}

/** Where they are in the sheet's plane: the corners' belong there, the others' were seen there. */
export function kareninU(i: i32, a: Ayarlar): f64 {
  return i >= 4 ? ortaU(i - 4) : kareYeriU(i, a)
}
export function kareninV(i: i32, a: Ayarlar): f64 {
  return i >= 4 ? ortaV(i - 4) : kareYeriV(i, a)
}

function uzunluk(p: usize, i: i32, j: i32): f64 {
  const dx = load<f64>(p + (i & 3) * 16) - load<f64>(p + (j & 3) * 16)
  const dy = load<f64>(p + (i & 3) * 16, 8) - load<f64>(p + (j & 3) * 16, 8)
  return Math.sqrt(dx * dx + dy * dy)
}

/** Finds in the picture where the squares have a corner of the frame. */
function cerceveKosesi(i: i32, a: Ayarlar): void {
  const pay = a.sembolBoyu / 2 + SEMBOL_PAYI
  duzlem.nokta(i === 1 || i === 2 ? a.yatayMesafe + pay : -pay, i >= 2 ? a.dikeyMesafe + pay : -pay)
}

/** Puts the frame's corners where the squares have them. */
function cerceveyiTahminEt(a: Ayarlar, koseler: usize): void {
  for (let k = 0; k < 4; k++) {
    cerceveKosesi(k, a)
    store<f64>(koseler + k * 16, px)
    store<f64>(koseler + k * 16, py, 8)
  }
}

/** How many cells the frame's corner lies from where its square has it. */
export function koseUzakligi(i: i32, a: Ayarlar): f64 {
  cerceveKosesi(i, a)
  const x = load<f64>(cerceveKoseleri + i * 16) - px
  const y = load<f64>(cerceveKoseleri + i * 16, 8) - py
  return Math.sqrt(x * x + y * y) / hucreBoyu
}

/** First the frame's corners, then the squares' centres. */
const denemeKoseleri = memory.data(64)
const gecici = memory.data(64)

export function sayfaBul(a: Ayarlar): void {
  karelerden = false
  cerceveVar = false
  enIyiPuan = -1
  adaylariAra(a)
  if (enIyiPuan >= 0) bulunaniAl(a)
}

function bulunaniAl(a: Ayarlar): void {
  cerceveVar = true
  memory.copy(denemeKoseleri, enIyiler, 64)
  memory.copy(cerceveKoseleri, enIyiler + 64, 64)
  memory.copy(netlikler, enIyiler + 128, 16)
  duzlem.kur(0, 0, a.yatayMesafe, a.dikeyMesafe, denemeKoseleri)
  hucreBoyu = kenardanHucre(a, denemeKoseleri)
  seviyeSec(hucreBoyu, 8)
  if (enIyiPuan < SAGLAM) eksigiTamamla(a)
}

function adaylariAra(a: Ayarlar): void {
  // Most sheets are seen in the small picture. A thin frame that is far away needs the next larger one.
  const enKucuk = aramaSeviyesi
  isigiOlc(seviye(enKucuk))
  // A sheet at the side is not the one that is meant, if a finger hides the frame of that one.
  if (seviyedeBul(a, enKucuk, KOYULAR) && enIyiPuan > ORTADA) return
  for (let no = enKucuk; no >= max(enKucuk - 1, 0); no--) {
    if (no < enKucuk) {
      isigiOlc(seviye(no))
      if (seviyedeBul(a, no, KOYULAR)) return
    }
    // Shadows may cut the paper, and things beside it may touch it across a thin frame. But lines stay lines.
    if (seviyedeBul(a, no, PARMAK) || seviyedeBul(a, no, CIZGILER)) return
  }
}

/** Looks for the sheet by its corner squares alone. Without four plain ones all stays as it was found before. */
export function koselerdenBul(a: Ayarlar): bool {
  karelerden = true
  enIyiPuan = max(enIyiPuan, SAGLAM)
  const enAz = enIyiPuan
  const n = dortluleriBul(a.yatayMesafe, a.dikeyMesafe, a.sembolBoyu)
  for (let i = 0; i < n; i++) karelerdenDene(dortlu(i), a)
  const bulundu = enIyiPuan > enAz
  if (bulundu || cerceveVar) bulunaniAl(a)
  return bulundu
}

/** Tries four squares as the sheet's corners. */
function karelerdenDene(kareler: usize, a: Ayarlar): void {
  memory.copy(denemeKoseleri, kareler, 64)
  uzunuYatir(a)
  duzlem.kur(0, 0, a.yatayMesafe, a.dikeyMesafe, denemeKoseleri)
  cerceveyiTahminEt(a, denemeKoseleri)
  yonBul(a)
  tut(a)
}

function seviyedeBul(a: Ayarlar, no: i32, koyu: i32): bool {
  const resim = seviye(no)
  const dolu = yerSakla()
  bolgelereAyir(resim, koyu)
  acikBolgeleriBul((resim.genislik * resim.yukseklik) / 30)
  const sinirlar = yer(resim.yukseklik * 8)
  const cevre = yer(resim.yukseklik * 16 + 32)
  const koseler = yer(32)
  const kat = <f64>(1 << no)
  for (let i = 0; i < adaySayisi; i++) {
    if (!bolgeSinirlari(i, sinirlar)) continue
    const n = disbukeyCevre(sinirlar, resim.yukseklik, cevre)
    if (n < 4 || enBuyukDortgen(cevre, n, koseler) <= 0) continue
    for (let k = 0; k < 8; k++) {
      store<f64>(denemeKoseleri + k * 8, <f64>load<f32>(koseler + k * 4) * kat)
    }
    yonBul(a)
    tut(a)
  }
  yeriGeriAl(dolu)
  return enIyiPuan >= SAGLAM && enIyiUzaklik < EN_COK_UZAK
}

let atlananX: f64 = 0
let atlananY: f64 = 0
/** So near to its middle it is the same sheet; 0 when none is passed over. */
let atlananYaricap: f64 = 0

/** The sheet that was found last isn't meant: from now on others are looked for. */
export function buSayfayiAtla(a: Ayarlar): void {
  duzlem.nokta(a.yatayMesafe / 2, a.dikeyMesafe / 2)
  atlananX = px
  atlananY = py
  atlananYaricap = (hucreBoyu * min(a.yatayMesafe, a.dikeyMesafe)) / 2
}
export function sayfaAtlama(): void {
  atlananYaricap = 0
}
function atlananMi(a: Ayarlar): bool {
  duzlem.nokta(a.yatayMesafe / 2, a.dikeyMesafe / 2)
  return Math.hypot(px - atlananX, py - atlananY) < atlananYaricap
}

/** Keeps the last candidate when it is the best so far. */
function tut(a: Ayarlar): void {
  if (atlananMi(a)) return
  const p = puan(a)
  if (p <= enIyiPuan) return
  enIyiPuan = p
  enIyiUzaklik = enCokUzaklik
  memory.copy(enIyiler, denemeKoseleri, 64)
  memory.copy(enIyiler + 64, cerceveKoseleri, 64)
  memory.copy(enIyiler + 128, netlikler, 16)
}

const enIyiler = memory.data(64 + 64 + 16)
let enIyiPuan: f32 = -1
/** How far its frame's corners lie at most from where its squares have them; for the last candidate, and the best. */
let enCokUzaklik: f64 = 0
let enIyiUzaklik: f64 = 0
/** A better one is looked for when they lie further away. */
const EN_COK_UZAK: f64 = 1.7
/** Squares that can't be anything else. */
const SAGLAM_NETLIK: f32 = 0.5
const BELLI_NETLIK: f32 = 0.6
/** Four of the right size that stand as the form has them may each be less plain. */
const DUZENLI_NETLIK: f32 = 0.45
/** The score of a form with four such squares, and of one in the middle of the picture. */
const SAGLAM: f32 = 10
const ORTADA: f32 = SAGLAM + 0.97
/** Cells that the frame's corners may lie from where the squares have them, and what each more costs. */
const EN_COK_AYRI: f64 = 1
const AYRI_BEDELI: f64 = 0.15

/** How much the last candidate looks like a form. Of several sheets the one in the middle is meant. */
function puan(a: Ayarlar): f32 {
  let enAz: f32 = 1
  let toplam: f32 = 0
  for (let i = 0; i < 4; i++) {
    enAz = min(enAz, netlik(i))
    toplam += min(max(netlik(i), 0), SAGLAM_NETLIK)
  }
  const saglam = karelerden ? DUZENLI_NETLIK : SAGLAM_NETLIK
  if (enAz < saglam) return toplam
  const resim = seviye(0)
  duzlem.nokta(a.yatayMesafe / 2, a.dikeyMesafe / 2)
  const yana = px / resim.genislik - 0.5
  const asagi = py / resim.yukseklik - 0.5
  // A square of the sheet beneath may lie near this one's corner, but not at the same distance from the frame.
  hucreBoyu = kenardanHucre(a, denemeKoseleri)
  enCokUzaklik = EN_COK_AYRI
  for (let i = 0; i < 4; i++) enCokUzaklik = max(enCokUzaklik, koseUzakligi(i, a))
  const bedel = (enCokUzaklik - EN_COK_AYRI) * AYRI_BEDELI
  const merkezde: f32 = 1 - <f32>(yana * yana + asagi * asagi + bedel)
  return boyuUyuyorMu(a, 4) ? SAGLAM + merkezde : BASKA_BOY + merkezde
}

/** The score of a form of another paper size: it is taken only when there is no other. */
const BASKA_BOY: f32 = 5

/** Whether the first squares are as large as those of this form: another paper size has others. */
export function boyuUyuyorMu(a: Ayarlar, kareSayisi: i32): bool {
  boylaraBasla()
  for (let i = 0; i < kareSayisi; i++) {
    kareBoyuEkle(duzlem, kareninU(i, a), kareninV(i, a), a.sembolBoyu)
  }
  return boylarUyuyorMu()
}

/** Sees to it that the quadrilateral's long sides are the form's. Which of the two is up comes later. */
function uzunuYatir(a: Ayarlar): void {
  const p = denemeKoseleri
  const yatay = uzunluk(p, 0, 1) + uzunluk(p, 2, 3)
  const dikey = uzunluk(p, 1, 2) + uzunluk(p, 3, 0)
  cevir(p, a.yatayMesafe > a.dikeyMesafe === yatay > dikey ? 0 : 1)
}

function yonBul(a: Ayarlar): void {
  const p = denemeKoseleri
  uzunuYatir(a)
  memory.copy(cerceveKoseleri, p, 64)
  cerceveyeGoreKur(a, p)
  seviyeSec(kenardanHucre(a, p), 8)
  koseleriAra(a, true)
  // The squares' own plane shows more exactly where they are, and finds those that were missed.
  if (toplamNetlik() > 1) koseleriAra(a, false)
}

/** Where only one corner wasn't found, the others tell where it may be. */
function eksigiTamamla(a: Ayarlar): void {
  let eksik = 0
  let sayi = 0
  for (let i = 0; i < 4; i++) {
    if (netlik(i) >= SAGLAM_NETLIK) sayi++
    else eksik = i
  }
  if (sayi !== 3) return
  const p = denemeKoseleri
  const hucre = kenardanHucre(a, p)
  if (!dorduncuyuAra(p, eksik, a, cerceveKoseleri, hucre, SAGLAM_NETLIK)) return
  duzlem.kur(0, 0, a.yatayMesafe, a.dikeyMesafe, p)
  cerceveyiTahminEt(a, cerceveKoseleri)
  koseleriAra(a, true)
}

/** Lays the sheet's plane through the inner corners of its frame. */
function cerceveyeGoreKur(a: Ayarlar, p: usize): void {
  const pay = a.sembolBoyu / 2 + SEMBOL_PAYI
  duzlem.kur(-pay, -pay, a.yatayMesafe + 2 * pay, a.dikeyMesafe + 2 * pay, p)
}

/** How many points of the picture a cell has. */
function kenardanHucre(a: Ayarlar, p: usize): f64 {
  return (uzunluk(p, 0, 1) / a.yatayMesafe + uzunluk(p, 1, 2) / a.dikeyMesafe) / 2
}

function toplamNetlik(): f32 {
  return netlik(0) + netlik(1) + netlik(2) + netlik(3)
}

/** Turns four points so that the one with this number comes first. */
function cevir(p: usize, ilk: i32): void {
  if (!ilk) return
  memory.copy(gecici, p, 64)
  for (let i = 0; i < 4; i++) memory.copy(p + i * 16, gecici + ((i + ilk) & 3) * 16, 16)
}

/** Looks for the squares where the frame's corners have them, `cerceveden`, or the squares that were found before. */
function koseleriAra(a: Ayarlar, cerceveden: bool): void {
  const pay = cerceveden ? 1.2 : 0.6
  const en = a.yatayMesafe
  const boy = a.dikeyMesafe
  let enAz: f32 = 1
  let enUzak: f64 = 0
  for (let i = 0; i < 4; i++) {
    const u = kareninU(i, a)
    const v = kareninV(i, a)
    const yana: f32 = u > 0 ? 1 : -1
    const asagi: f32 = v > 0 ? 1 : -1
    // Beside a square in grey print a mark is blacker, but it has no frame.
    kareAra(duzlem, u, v, a.sembolBoyu, YAKIN, YAKIN)
    const yakinda =
      kareNetligi >= BELLI_NETLIK &&
      cerceveYaninda(yana, 0, a.sembolBoyu) &&
      cerceveYaninda(0, asagi, a.sembolBoyu)
    if (!yakinda) kareAra(duzlem, u, v, a.sembolBoyu, pay, pay)
    // Where the paper's corner is bent, the frame's outline misses it by more.
    if (kareNetligi < SAGLAM_NETLIK) kareAra(duzlem, u, v, a.sembolBoyu, pay * 2, pay * 2)
    if (cerceveden) store<f64>(sapmalar + i * 8, max(abs(kareU - u), abs(kareV - v)))
    const yanda = cerceveYaninda(yana, 0, a.sembolBoyu)
    const altta = cerceveYaninda(0, asagi, a.sembolBoyu)
    // Of a thin frame one side may be too faint, but then the square is plain.
    const belli = kareNetligi >= BELLI_NETLIK && yerindeMi(i)
    enAz = min(enAz, kareNetligi)
    const cerceveli = (yanda && altta) || ((yanda || altta) && belli)
    if (cerceveli) enUzak = max(enUzak, load<f64>(sapmalar + i * 8))
    store<u8>(cerceveliler + i, cerceveli ? 1 : 0)
    store<f32>(netlikler + i * 4, kareNetligi)
    store<f32>(koyuluklar + i * 4, kareKoyulugu)
    duzlem.nokta(kareU, kareV)
    store<f64>(denemeKoseleri + i * 16, px)
    store<f64>(denemeKoseleri + i * 16, py, 8)
  }
  for (let i = 0; i < 4; i++) {
    // Where all of them lie inside of what was taken for the frame, that was the paper's edge.
    const digerleriGibi = load<f64>(sapmalar + i * 8) < enUzak + YERINDE
    if (!load<u8>(cerceveliler + i) && (karelerden || !digerleriGibi || enAz < SAGLAM_NETLIK))
      store<f32>(netlikler + i * 4, 0)
  }
  soluklariAt()
  duzlem.kur(0, 0, en, boy, denemeKoseleri)
}
/** Cells from where the frame has it, within which a square that is plain and has a frame is the right one. */
const YAKIN: f64 = 0.4
/** Whether the frame runs past each square. */
const cerceveliler = memory.data(4)

/** All squares are equally black. A finger on one of them isn't, nor what is found beside it. */
function soluklariAt(): void {
  let enKoyu: f32 = 0
  let enNet: f32 = 0
  for (let i = 0; i < 4; i++) {
    enKoyu = max(enKoyu, load<f32>(koyuluklar + i * 4))
    enNet = max(enNet, netlik(i))
  }
  for (let i = 0; i < 4; i++) {
    const soluk = load<f32>(koyuluklar + i * 4) < enKoyu * EN_AZ_SIYAH
    // A soft reflection makes one paler, but leaves it square, and where it belongs.
    if (soluk && netlik(i) < (yerindeMi(i) ? YERINDE_NET : enNet * KARE_GIBI))
      store<f32>(netlikler + i * 4, 0)
  }
}
const EN_AZ_SIYAH: f32 = 0.6
const KARE_GIBI: f32 = 0.68
const YERINDE_NET: f32 = 0.4

/** Whether a square was found where the frame's corners have it. Beside a finger it would be another dark place. */
function yerindeMi(i: i32): bool {
  return load<f64>(sapmalar + i * 8) < YERINDE
}
const YERINDE: f64 = 0.4
/** Whether the frame's corners were only guessed from squares: then they prove none. */
let karelerden = false

function ortaCerceveliMi(a: Ayarlar, i: i32): bool {
  const disari: f32 = i ? 1 : -1
  return cerceveYaninda(a.dikey ? disari : 0, a.dikey ? 0 : disari, a.sembolBoyu)
}

/** Looks for the middle squares as if the sheet lay this way up; how surely both were seen. */
function ortalariAra(a: Ayarlar): f32 {
  ortalarBelli = true
  for (let i = 0; i < 2; i++) {
    const u = kareYeriU(4 + i, a)
    const v = kareYeriV(4 + i, a)
    kareAra(duzlem, u, v, a.sembolBoyu, EN_COK_KIVRIM, EN_COK_KIVRIM)
    let cerceveli = ortaCerceveliMi(a, i)
    // A filled bubble may be as black, but lies further away.
    if (!cerceveli) {
      kareAra(duzlem, u, v, a.sembolBoyu, EN_COK_KIVRIM / 2, EN_COK_KIVRIM / 2)
      cerceveli = ortaCerceveliMi(a, i)
    }
    const uzak = max(abs(kareU - u), abs(kareV - v))
    if (kareNetligi < SAGLAM_NETLIK || uzak > EN_UZAK_BELLI) ortalarBelli = false
    // Else it would turn the sheet upside down.
    store<f32>(netlikler + (4 + i) * 4, cerceveli ? kareNetligi : kareNetligi / 2)
    store<f64>(ortaYerleri + i * 16, kareU)
    store<f64>(ortaYerleri + i * 16, kareV, 8)
  }
  return min(netlik(4), netlik(5))
}
/** Whether both are so plain that nothing else would be: then the frame beside them may be followed wrongly. */
let ortalarBelli = false
/** Cells that they may lie away from their place for that: a black mark is as plain. */
const EN_UZAK_BELLI: f64 = 0.9
/** Cells by which a bend may move a place. */
const EN_COK_KIVRIM: f64 = 2.2

/** Finds out which way up the sheet lies. Afterwards `duzlem` and the frame's bends are those of the sheet. */
export function yukariyiBul(a: Ayarlar): void {
  ortaKaymasi = 0
  const duz = ortalariAra(a)
  cevirVeAra(a)
  if (min(netlik(4), netlik(5)) <= duz) cevirVeAra(a)
  if (cerceveyleUyuyorMu(a)) return
  // Two marks beside a box passed for the squares, but they lie further from the frame.
  cevirVeAra(a)
  if (cerceveyleUyuyorMu(a)) return
  for (let i = 4; i < KARE; i++) store<f32>(netlikler + i * 4, 0)
}

/** Follows the frame; whether the middle squares lie beside it. */
function cerceveyleUyuyorMu(a: Ayarlar): bool {
  cerceveyiIzle(duzlem, a.yatayMesafe, a.dikeyMesafe, a.sembolBoyu, false)
  if (ortaKenardaMi(0, a) && ortaKenardaMi(1, a)) return true
  if (!ortalarBelli) return ortaKenardaMi(0, a) || ortaKenardaMi(1, a)
  // Beside a thin frame the paper's edge is the clearer one.
  cerceveyiIzle(duzlem, a.yatayMesafe, a.dikeyMesafe, a.sembolBoyu, true)
  return true
}

/** Whether a middle square has moved like the frame beside it. On a pile, or upside down, another dark place passes for it. */
export function ortaKenardaMi(i: i32, a: Ayarlar): bool {
  const disari = a.dikey ? ortaU(i) - kareYeriU(4 + i, a) : ortaV(i) - kareYeriV(4 + i, a)
  const kenar = a.dikey ? (i ? 1 : 3) : i ? 2 : 0
  return kenarlaMi(kenar, a.koseOrtaMesafesi, i ? disari : -disari)
}

function cevirVeAra(a: Ayarlar): void {
  basAsagiCevir(a)
  ortalariAra(a)
}

function basAsagiCevir(a: Ayarlar): void {
  cevir(denemeKoseleri, 2)
  cevir(cerceveKoseleri, 2)
  for (let i = 0; i < 2; i++) {
    const n = netlik(i)
    store<f32>(netlikler + i * 4, netlik(i + 2))
    store<f32>(netlikler + (i + 2) * 4, n)
  }
  duzlem.kur(0, 0, a.yatayMesafe, a.dikeyMesafe, denemeKoseleri)
}
