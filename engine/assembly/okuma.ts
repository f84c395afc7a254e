// One picture from its luminance to its marks, or to the reason why it can't be read.
import { calismaAlaniHazirla, calloc, malloc, yeriGeriAl, yerSakla } from './bellek'
import { gizlenenleriBul } from './gizli/gizli'
import {
  baskiSilindiMi,
  bulanikMi,
  netlikOlc,
  okunmazMi,
  silinenVar,
  siyahBeyazMi,
} from './goruntu/kalite'
import { seviyeSec } from './goruntu/ornek'
import { piramitBoyutu, piramitKur } from './goruntu/piramit'
import { cizgileriOku } from './isaret/cizgi'
import {
  cekingenOku,
  cizgili,
  degerAl,
  isaretleriOku,
  isaretlerSecikMi,
  isaretlerSoluyorMu,
  kalemKoyulugu,
} from './isaret/karar'
import { baloncuklariOlc } from './isaret/olcum'
import {
  alan,
  baloncukSayisi,
  CEVAPLAR,
  deger,
  degerSay,
  degerSayisi,
  formBoyutu,
  formSigarMi,
  formuKur,
} from './izgara/form'
import {
  gridiIzle,
  isaretlerYandaMi,
  KUME_BOYU,
  kayik,
  kumeleriKur,
  pileVar,
  pileyiUnut,
} from './izgara/izgara'
import { baskaBoyMu, baskilariOlc, buFormMu } from './kimlik/kimlik'
import * as kod from './kodlar'
import { acikTon, bolgelerBoyutu } from './sayfa/bolgeler'
import { cerceveyiIzle, cerceveyiOlc, kosedeIsaretVar } from './sayfa/cerceve'
import { px, py } from './sayfa/izdusum'
import {
  azKisalmis,
  duzBasla,
  enCokKayma,
  kisalmis,
  kivrimBoyutu,
  olcumEkle,
  yuzeyiKur,
} from './sayfa/kivrim'
import {
  boyuUyuyorMu,
  buSayfayiAtla,
  cerceveKoseleri,
  cerceveVar,
  duzlem,
  EN_AZ_NETLIK,
  eskiBaskiMi,
  hucreBoyu,
  KARE,
  kareninU,
  kareninV,
  kareYeriU,
  kareYeriV,
  koselerdenBul,
  koseUzakligi,
  netlik,
  ortaKenardaMi,
  ortaU,
  ortaV,
  sayfaAtlama,
  sayfaBul,
  yukariyiBul,
} from './sayfa/sayfa'
import { dortgenAl, isaretlerAl } from './sonuc'
import { AlanIsaretleri, Ayarlar, Dortgen, Sonuc } from './yapilar'

/** The sheet is looked for in a picture whose longer side is no longer than this. */
const ARAMA_BOYU = 1000
/** Paper darker than this shows no pencil. */
const EN_KOYU_KAGIT = 45
/** Share of the bubbles that must lie where the grid has them. */
const EN_AZ_OTURAN: f32 = 0.8
/** Points a cell. In a finer picture, single points miss or hit the thin rings by chance. */
const BASKI_HUCRESI: f64 = 8

/** A frame may be refused where a photograph `dosyadan` leaves single marks open: after a frame comes the next. */
export function oku(
  noktalar: usize,
  genislik: i32,
  yukseklik: i32,
  a: Ayarlar,
  sonuc: Sonuc,
  dosyadan: bool,
): void {
  if (!formSigarMi(a)) return
  calismaAlaniHazirla(
    piramitBoyutu(genislik, yukseklik) +
      bolgelerBoyutu(genislik, yukseklik, 2 * ARAMA_BOYU + 1) +
      kivrimBoyutu() +
      formBoyutu(a, KUME_BOYU),
  )
  piramitKur(noktalar, genislik, yukseklik, ARAMA_BOYU)
  sonuc.kod = isaretliyiIncele(a, genislik, yukseklik, dosyadan)
  if (kod.okunduMu(sonuc.kod)) isaretleriYaz(a, sonuc, dosyadan)
  else sekilleriYaz(a, sonuc)
}

/** Of several sheets the one in the middle is meant; one without answers only when no other has any. */
function isaretliyiIncele(a: Ayarlar, genislik: i32, yukseklik: i32, dosyadan: bool): i32 {
  const dolu = yerSakla()
  sayfaAtlama()
  const ortadaki = incele(a, genislik, yukseklik, dosyadan)
  if (!bosOkundu(ortadaki, a)) return ortadaki
  yeriGeriAl(dolu)
  buSayfayiAtla(a)
  const yandaki = incele(a, genislik, yukseklik, dosyadan)
  if (kod.okunduMu(yandaki) && !bosOkundu(yandaki, a)) return yandaki
  yeriGeriAl(dolu)
  sayfaAtlama()
  return incele(a, genislik, yukseklik, dosyadan)
}

/** Names and numbers may be printed. */
function bosOkundu(neden: i32, a: Ayarlar): bool {
  if (!kod.okunduMu(neden)) return false
  for (let i = 0; i < degerSayisi; i++) {
    if (alan(a, deger(i).alan).tur === CEVAPLAR && degerAl(i) !== kod.BOS) return false
  }
  return true
}

function incele(a: Ayarlar, genislik: i32, yukseklik: i32, dosyadan: bool): i32 {
  formuKur(a)
  sayfaBul(a)
  if (acikTon() < EN_KOYU_KAGIT) return kod.COK_KOYU
  const bulunamayan = formuAra(a)
  const dolu = yerSakla()
  let neden = 0
  if (bulunamayan) {
    neden = bulunamayanKodu(bulunamayan, a, dosyadan)
  } else {
    neden = formuOku(a, genislik, yukseklik, dosyadan)
    if (!carpik) return neden
    yeriGeriAl(dolu)
  }
  // Without the corner under a finger, a black mark would make the fourth.
  if (gorulenSay(0, 4) === 4 && koseKapaliMi(a)) return neden
  if (!koselerdenBul(a) || formuAra(a)) return neden
  const okunan = formuOku(a, genislik, yukseklik, dosyadan)
  // A fold over the frame hides marks too. After a photograph comes no other.
  return okunan === kod.OKUNDU || (dosyadan && okunan === kod.KIRISIK) ? okunan : neden
}

function bulunamayanKodu(bulunamayan: i32, a: Ayarlar, dosyadan: bool): i32 {
  if (bulanikMi()) return bulanikKodu(a, dosyadan)
  return cerceveVar && !koseKapaliMi(a) && baskaBoyMu(a) ? kod.BASKA_FORM : bulunamayan
}

/** Whether no flat sheet has its corners where they were seen: one of them may be another dark place. */
let carpik = false

function formuOku(a: Ayarlar, genislik: i32, yukseklik: i32, dosyadan: bool): i32 {
  carpik = false
  kaymis = false
  const net = netlikOlc(a)
  if (net < a.odakSiniri) return kod.ODAKLANIYOR
  if (okunmazMi()) return bulanikKodu(a, dosyadan)
  if (!boyuUyuyorMu(a, KARE)) return bulanikMi() ? bulanikKodu(a, dosyadan) : kod.BASKA_FORM
  seviyeSec(hucreBoyu, BASKI_HUCRESI)
  if (!gridiOturt(a, genislik, yukseklik)) return okunamayanKodu(a, dosyadan)
  baloncuklariOlc()
  isaretleriOku(a)
  const harflereBakildi = cizgili && a.doluSiniri < TAM_ISTENEN
  const cizgiler = harflereBakildi && cizgileriOku(a, dosyadan)
  baskilariOlc()
  const parlak = baskiSilindiMi() || (!siyahBeyazMi() && isaretlerSoluyorMu(a))
  if (parlak && a.parlamaTespiti) return kod.COK_PARLAK
  // With the check switched off, what a reflection hides is still not guessed.
  if (parlak && !dosyadan) return kod.BEKLE
  // Strokes are told by their shape, unless they are so pale that some are gone.
  const secik = (cizgiler && kalemKoyulugu > SOLUK_CIZGI) || isaretlerSecikMi(cizgiler)
  if (!secik && !dosyadan && bulanikMi()) return bulanikKodu(a, dosyadan)
  if (yanda || !buFormMu(a))
    return silinenVar ? parlakKodu(a, dosyadan) : okunamayanKodu(a, dosyadan)
  if (azKisalmis) return kod.BUKUK
  if (!secik && !dosyadan) return kod.BEKLE
  if (!secik && !cizgiler) cekingenOku(a)
  const gizli = gizlenenleriBul(a, parlak, harflereBakildi, dosyadan)
  // Where pale print is wiped out here and there, a fold can't be told from white paper.
  if (gizli && silinenVar && !dosyadan) return parlakKodu(a, dosyadan)
  // A fold hides a few answers. Where most seem hidden, the print is too faint in this picture.
  if (gizli * EN_COK_GIZLI > degerSayisi && !dosyadan) return kod.BEKLE
  return gizli ? kod.KIRISIK : kod.OKUNDU
}
const EN_COK_GIZLI = 3
/** Who accepts only whole bubbles is asked about strokes. */
const TAM_ISTENEN = 75
/** Of paler strokes noise hides some. */
const SOLUK_CIZGI: f32 = 0.07

/** The code of a picture in which print is missing on bright paper. */
function parlakKodu(a: Ayarlar, dosyadan: bool): i32 {
  if (a.parlamaTespiti) return kod.COK_PARLAK
  return dosyadan ? kod.OKUNAMADI : kod.BEKLE
}

/** The code of a sheet on which this form wasn't seen: only a sharp picture shows that it is another one. */
function okunamayanKodu(a: Ayarlar, dosyadan: bool): i32 {
  if (bulanikMi()) return bulanikKodu(a, dosyadan)
  if (hucreBoyu < EN_AZ_HUCRE) return kod.UZAK
  return kisalmis || kaymis || enCokKayma() > EN_COK_BUKUK ? kod.BUKUK : kod.BASKA_FORM
}
/** Points a cell below which print is hardly seen. */
const EN_AZ_HUCRE: f64 = 7.5
/** Cells by which bent paper moves its print at least when that may be why it isn't read. */
const EN_COK_BUKUK: f64 = 0.8

/** The code of a blurred picture. After a photograph comes no other. */
function bulanikKodu(a: Ayarlar, dosyadan: bool): i32 {
  if (a.odakSiniri) return kod.ODAKLANIYOR
  return dosyadan ? kod.OKUNAMADI : kod.BEKLE
}

/** 0, or the code that tells what of the form is missing in the picture. */
function formuAra(a: Ayarlar): i32 {
  if (!cerceveVar) return kod.CERCEVE_YOK
  const koseler = enNetKose() < BELLI_KARE ? 0 : gorulenSay(0, 4)
  if (koseler && (koseler < 4 || koseKapaliMi(a))) return kod.BAZI_KOSELER_YOK
  yukariyiBul(a)
  const ortalar = gorulenSay(4, 6)
  // A light rectangle on a desk is no form.
  if (!koseler) return ortalar ? kod.KOSELER_YOK : kod.CERCEVE_YOK
  if (ortalar < 2) return ortalar ? kod.BAZI_ORTALAR_YOK : kod.ORTALAR_YOK
  return kosedeIsaretVar() ? kod.BAZI_KOSELER_YOK : 0
}

/** Beside things on a desk there is always something that is a little like a square. */
const BELLI_KARE: f32 = 0.35

function enNetKose(): f32 {
  return max(max(netlik(0), netlik(1)), max(netlik(2), netlik(3)))
}

/** Squares that were seen so well that a fourth would be too. */
const ACIK_KARE: f32 = 0.75
/** Share of their clearness that a square hasn't, one that isn't much like them, and one that may be another's. */
const KOTU_KARE: f32 = 0.82
const ZAYIF_KARE: f32 = 0.9
const BENZER_KARE: f32 = 0.97
/** How far from the frame's corner each of these lies at least when it is none, in cells; and in the others' distances. */
const KOTU_UZAKLIK: f64 = 1.2
const ZAYIF_UZAKLIK: f64 = 1.4
const BENZER_UZAKLIK: f64 = 1.8
const UZAKLIK_KATI: f64 = 1.6
/** On a flat sheet the other squares lie no further. */
const DUZ_UZAKLIK: f64 = 0.3

/**
 * Whether something lies on a single corner. Beside it a dark place may pass for the square, but that is less like one,
 * and lies further from the frame's corner than the other squares do.
 */
function koseKapaliMi(a: Ayarlar): bool {
  let kotu = 0
  for (let i = 1; i < 4; i++) if (netlik(i) < netlik(kotu)) kotu = i
  let digerleri: f32 = 1
  let uzak: f64 = 0
  for (let i = 0; i < 4; i++) {
    if (i === kotu) continue
    digerleri = min(digerleri, netlik(i))
    uzak = max(uzak, koseUzakligi(i, a))
  }
  const pay = netlik(kotu) / digerleri
  const uzaklik = koseUzakligi(kotu, a)
  if (digerleri <= ACIK_KARE || pay >= BENZER_KARE) return false
  if ((pay < KOTU_KARE || uzak < DUZ_UZAKLIK) && uzaklik > KOTU_UZAKLIK) return true
  return uzaklik > max(pay < ZAYIF_KARE ? ZAYIF_UZAKLIK : BENZER_UZAKLIK, uzak * UZAKLIK_KATI)
}

function gorulenSay(ilk: i32, son: i32): i32 {
  let n = 0
  for (let i = ilk; i < son; i++) if (netlik(i) >= EN_AZ_NETLIK) n++
  return n
}

/** Whether print lies where no bend moves it. */
let kaymis = false
/** Whether marks show that the bubbles were placed wrongly all the same. */
let yanda = false

/** Finds out where every bubble is in the picture. */
function gridiOturt(a: Ayarlar, genislik: i32, yukseklik: i32): bool {
  const dolu = yerSakla()
  pileyiUnut()
  const oturdu = cerceveyleOturt(a, genislik, yukseklik)
  carpik = kisalmis
  if ((oturdu && !yanda) || kisalmis || !eskiBaskiMi(a)) return oturdu
  yeriGeriAl(dolu)
  cerceveyiIzle(duzlem, a.yatayMesafe, a.dikeyMesafe, a.sembolBoyu, false)
  return cerceveyleOturt(a, genislik, yukseklik)
}

/** So few show a bend no better than the frame does. */
const AZ_BALONCUK = 150

function cerceveyleOturt(a: Ayarlar, genislik: i32, yukseklik: i32): bool {
  const dolu = yerSakla()
  if (cerceveyeOturt(a, genislik, yukseklik) && !yanda && !(kayik && baloncukSayisi < AZ_BALONCUK))
    return true
  if (kisalmis) return false
  // Beside a thin frame the edge of the paper may have been followed, or a line inside.
  yeriGeriAl(dolu)
  cerceveyiIzle(duzlem, a.yatayMesafe, a.dikeyMesafe, a.sembolBoyu, true)
  return cerceveyeOturt(a, genislik, yukseklik)
}

function cerceveyeOturt(a: Ayarlar, genislik: i32, yukseklik: i32): bool {
  duzBasla(duzlem, a.yatayMesafe, a.dikeyMesafe, genislik, yukseklik)
  if (kisalmis) return false
  cerceveyiOlc()
  for (let i = 0; i < 2; i++) {
    if (!ortaKenardaMi(i, a)) continue
    const u = kareYeriU(4 + i, a)
    const v = kareYeriV(4 + i, a)
    olcumEkle(u, v, ortaU(i) - u, ortaV(i) - v, 3)
  }
  yuzeyiKur()
  kumeleriKur(a)
  const oturan = gridiIzle()
  kaymis = pileVar
  if (oturan < EN_AZ_OTURAN) return false
  yanda = isaretlerYandaMi()
  return true
}

/** A photograph `dosyadan` is read in other ways too, if there is something that this one can't tell. */
function isaretleriYaz(a: Ayarlar, sonuc: Sonuc, dosyadan: bool): void {
  sonuc.alanSayisi = a.alanSayisi
  sonuc.alanlar = calloc(a.alanSayisi, offsetof<AlanIsaretleri>())
  let sira = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const s = isaretlerAl(sonuc, i)
    s.tur = l.tur
    s.dersId = l.dersId
    s.sayi = degerSay(l)
    s.degerler = malloc(s.sayi * 4)
    for (let j = 0; j < s.sayi; j++) {
      const deger = degerAl(sira++)
      store<i32>(<usize>s.degerler + j * 4, dosyadan ? deger : max(deger, kod.COKLU))
      // What a fold hides isn't marked twice.
      if (deger < kod.BOS && a.cokluIsaretAyari === 1 && sonuc.kod === kod.OKUNDU)
        sonuc.kod = kod.COKLU_ISARET
    }
  }
}

/** What the camera page draws over the picture: the frame, and the squares that were seen. */
function sekilleriYaz(a: Ayarlar, sonuc: Sonuc): void {
  if (!cerceveVar) return
  sonuc.cerceve = malloc(offsetof<Dortgen>())
  memory.copy(<usize>sonuc.cerceve, cerceveKoseleri, offsetof<Dortgen>())
  sonuc.koseler = malloc(4 * offsetof<Dortgen>())
  sonuc.ortalar = malloc(2 * offsetof<Dortgen>())
  for (let i = 0; i < KARE; i++) {
    if (netlik(i) < EN_AZ_NETLIK) continue
    const yeri =
      i < 4
        ? dortgenAl(sonuc.koseler, sonuc.koseSayisi++)
        : dortgenAl(sonuc.ortalar, sonuc.ortaSayisi++)
    kareYaz(yeri, kareninU(i, a), kareninV(i, a), a)
  }
}

function kareYaz(d: Dortgen, u: f64, v: f64, a: Ayarlar): void {
  const k = a.sembolBoyu / 2
  const p = changetype<usize>(d)
  for (let i = 0; i < 4; i++) {
    duzlem.nokta(i === 1 || i === 2 ? u + k : u - k, i >= 2 ? v + k : v - k)
    store<f64>(p + i * 16, px)
    store<f64>(p + i * 16, py, 8)
  }
}
