import { createHash } from 'node:crypto'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { threadId } from 'node:worker_threads'
import { type Kutu, kutuMerkezi } from '../../src/document/kutu'
import { type FormYerlesimi, formYerlesimiOlustur } from '../../src/form/formYerlesimi'
import type { OptikForm } from '../../src/model/tablolar'
import type { OkumaAyarlari } from '../../src/scan/bellekDuzeni'
import { okumaAyarlariOlustur } from '../../src/scan/okumaAyarlari'
import {
  type Baski,
  type BaskiKusuru,
  formuBas,
  kotuBas,
  sayfaBoyutu,
  type YaziTipi,
} from './baski'
import { arkayiGoster, katla, pileYap, type Sayfa } from './boya'
import { benzerFormlar, formlar, kucukFormlar } from './formlar'
import { type Cekim, cek, hucreBoyu, ortadaMi, PARMAK_YARICAPI } from './kamera'
import { type DogruAlan, doldur, type Kalem, numaralariCiz } from './ogrenci'
import { Rastgele } from './rastgele'
import type { Resim } from './resim'
import { siyahBeyazYap, tarayici } from './tarayici'

export const okunurlar = ['kolay', 'orta', 'zor'] as const
export type Okunur = (typeof okunurlar)[number]
/** With these the teacher is told that this isn't the exam's form, or that it isn't seen. */
const FORM_DEGIL = [0, 3, 4, 5, 6, 7, 8, 15]
/** What must be refused, with the codes whose messages help. */
export const okunmazlar = {
  baskaForm: FORM_DEGIL,
  // On paper so bright that some of it is cut off, a line that isn't printed may as well be wiped out.
  benzerForm: [...FORM_DEGIL, 9],
  kapaliKose: [5],
  karanlik: [10],
  bulanik: [13],
  bosMasa: [3, 4],
  parlak: [9],
} as const
export type Okunmaz = keyof typeof okunmazlar
/**
 * Sheets with a fold that hides some bubbles, and with a pleat from edge to edge, behind which all others have moved: these
 * are photographed in any way. Easy ones on bright paper with some lightly pressed marks, marked with crosses, scanned in
 * black and white, and marked with ticks.
 */
const ozelTurler = ['katli', 'pileli', 'hafif', 'carpili', 'taranan', 'tikli'] as const
export type SahneTuru = Okunur | Okunmaz | (typeof ozelTurler)[number]
export const sahneTurleri = [...okunurlar, ...(Object.keys(okunmazlar) as Okunmaz[]), ...ozelTurler]

/** A sheet before a phone, with what the reader is told, and what it should find. */
export interface Tutulan {
  /** Photographs it. In each further frame pose, focus and noise are a little different, as a hand holds a phone. */
  readonly kareAl: (kare: number) => Resim
  /** By which the sheet is read. */
  readonly form: OptikForm
  readonly ayarlar: OkumaAyarlari
  readonly dogru: readonly DogruAlan[]
  /** What was chosen for it: a test that tells of a thin frame or a finger makes sure that it is there. */
  readonly baski: Baski
  readonly cekim: Cekim
}
/** A photograph of it. */
export interface Sahne extends Omit<Tutulan, 'kareAl'> {
  readonly resim: Resim
}

const derece = (d: number) => (d * Math.PI) / 180

const NORMAL = { koyuluk: 1, zebra: true, uyariYazilari: true, kenarBosluk: 0 }
const ogrenci = { adSoyad: 'IŞIL ÇAĞ', numara: 709, sinif: '9A' }
/** In any colour and darkness, by every option of the app, and by versions with another frame. */
const baskilar: readonly Baski[] = [
  { ...NORMAL, renk: [255, 0, 0] },
  { ...NORMAL, renk: [0, 0, 0], koyuluk: 3, tip: 'tamil' },
  { ...NORMAL, renk: [255, 230, 0], uyariYazilari: false },
  { ...NORMAL, renk: [0, 90, 200], koyuluk: 2, inceCerceve: true },
  { ...NORMAL, renk: [0, 0, 0], zebra: false, ogrenci, tip: 'tamil' },
  { ...NORMAL, renk: [0, 140, 60], koyuluk: 3, ogrenci },
  { ...NORMAL, renk: [120, 120, 120], zebra: false, inceCerceve: true },
]
/** With thinner letters than the app's own, as copies have them. Those by which the reader is judged were in no tuning. */
const yaziTipleri: Record<'ayar' | 'yargi', readonly YaziTipi[]> = {
  ayar: ['ince', 'ince', 'cokInce', 'tamil'],
  yargi: ['inceNoto', 'inceNoto', 'cokInceNoto', 'inceEgik'],
}
/** The first seed by which the reader is judged. */
export const YARGI = 1_000_000
/** Points a cell. Fewer no reader can do with. */
const EN_KUCUK_HUCRE = 8
/** In cells. */
const A4_BOYU = 60
const OLCEKLER = [9, 13, 19, 28, 40, 60]

const KLASOR = join(tmpdir(), 'velmora-baski')
mkdirSync(KLASOR, { recursive: true })
const yolBul = (yol: string) => fileURLToPath(new URL(yol, import.meta.url))
/** Another version of the painter prints other sheets. */
const CIZIM_SURUMU = [
  ...['../../src/document', '../../src/form', '../../src/form/drawing'].flatMap(klasor =>
    readdirSync(yolBul(klasor)).map(ad => join(yolBul(klasor), ad)),
  ),
  yolBul('./baski.ts'),
  yolBul('./isik.ts'),
].map(yol => statSync(yol).mtimeMs)

/** A blank printed form. Printing costs more than ten photographs, so prints are kept for all judges. */
function baskiGetir(form: OptikForm, olcek: number, baski: Baski): Sayfa {
  const anahtar = JSON.stringify([CIZIM_SURUMU, form, olcek, baski])
  const dosya = join(KLASOR, createHash('sha1').update(anahtar).digest('hex'))
  const yerlesim = formYerlesimiOlustur(form)
  const [genislik, yukseklik] = sayfaBoyutu(yerlesim, olcek)
  if (existsSync(dosya)) {
    const { buffer, byteOffset, length } = readFileSync(dosya)
    const noktalar = new Uint16Array(buffer.slice(byteOffset, byteOffset + length))
    return { genislik, yukseklik, noktalar, olcek }
  }
  const sayfa = formuBas(yerlesim, olcek, baski)
  // Another judge must not find half of it.
  const yarim = `${dosya}.${process.pid}.${threadId}`
  writeFileSync(yarim, sayfa.noktalar)
  renameSync(yarim, dosya)
  return sayfa
}

/**
 * The steps by which a picture comes about, in their order, and how strong each is: 0 leaves it out. `yazi` is the share
 * of sheets in another typeface, `kat` of those with a fold, `kalkma` how far corners lift off the desk. With `kucuk` all
 * forms are small ones. `odak` is the lens's focal length.
 */
export const OLAGAN = {
  kucuk: 0,
  odak: 1,
  yazi: 0,
  kat: 0,
  kalkma: 1,
  baski: 1,
  isik: 1,
  mercek: 1,
  algilayici: 1,
  isleme: 1,
  sikistirma: 1,
}
export type Gucler = Record<keyof typeof OLAGAN, number>

/**
 * How sheets of this kind are photographed. A cell is 5 mm wide, the phone 40 cm away, its aperture 2 mm. Each step has
 * its own chance, `e`, so that a change of one leaves the sheet and its pose as they were.
 */
function cekimSec(
  tur: Okunur,
  r: Rastgele,
  e: Rastgele,
  guc: Gucler,
): Omit<Cekim, 'genislik' | 'yukseklik'> {
  const secen =
    (r: Rastgele) => (kolay: [number, number], orta: [number, number], zor: [number, number]) =>
      r.aralik(...{ kolay, orta, zor }[tur])
  const sec = secen(r)
  const ek = secen(e)
  const durus = {
    odak: guc.odak,
    donus: derece(r.tam(4) * 90 + sec([-4, 4], [-15, 15], [-45, 45])),
    egim: derece(sec([0, 10], [5, 22], [15, 35])),
    egimYonu: r.aralik(0, 2 * Math.PI),
    doluluk: sec([0.85, 0.97], [0.7, 0.95], [0.55, 0.85]),
    kayma: { x: r.aralik(-0.6, 0.6), y: r.aralik(-0.6, 0.6) },
    kivrim: sec([0, 0.3], [0.2, 0.95], [0.7, 1.9]),
    katSayisi: tur === 'zor' ? r.tam(2) : 0,
    kalkma: 0,
    kenarlar: [0, 0, 0, 0].map(() => r.aralik(-0.1, 1.5)),
  }
  const beyaz = sec([170, 235], [140, 240], [110, 245]) / 255
  // Stray light is 1 or 2 % of all that comes in, through fingerprints on the lens as well.
  const sis = sec([0.06, 0.1], [0.06, 0.14], [0.06, 0.18])
  const isik = {
    dengesizIsik: guc.isik * sec([0, 0.15], [0.1, 0.3], [0.1, 0.4]),
    golge: guc.isik * (r.sans(0.6) ? sec([0, 0], [0.1, 0.4], [0.2, 0.5]) : 0),
    // Under half of the brightness of paper, black has half of its contrast.
    perde: guc.isik * (e.sans(0.3) ? ek([0, 0], [0.1, 0.35], [0.2, 0.5]) : 0),
  }
  // Only blur grows without end.
  const cam = Math.min(guc.mercek, 2)
  const mercek = {
    // Phones straighten their pictures, and leave less than a hundredth.
    bukulme: cam * ek([-0.003, 0.003], [-0.006, 0.006], [-0.01, 0.01]),
    kararma: cam * ek([0.05, 0.15], [0.1, 0.25], [0.1, 0.35]),
    sis: cam * sis,
    // A tenth nearer or further than the lens is set to, the disc is 0.2 mm wide; half as far again, 1 mm.
    odaksizlik: guc.mercek * sec([0, 0.06], [0.04, 0.14], [0.06, 0.28]),
    // A hand turns the phone by 1 to 3 degrees a second. In poor light a picture takes a 15th of one.
    titreme: guc.mercek * sec([0, 0.04], [0, 0.1], [0, 0.2]),
    titremeYonu: e.aralik(0, Math.PI),
  }
  // Of a white sheet phones make a white one: some of it is cut off then.
  const fazla = e.sans(0.25) ? ek([0.98, 1.03], [1, 1.1], [1, 1.15]) : 0
  return {
    ...durus,
    ...isik,
    ...mercek,
    pozlama: fazla ? 1 + guc.algilayici * (fazla - 1) : beyaz,
    // 1,500 electrons a point in a lit classroom, 300 in the evening: cheap phones skip lines instead of adding them up.
    gurultu: guc.algilayici * sec([0.005, 0.012], [0.008, 0.02], [0.01, 0.03]),
    temizleme: guc.isleme * ek([0.3, 0.6], [0.4, 0.7], [0.4, 0.8]),
    keskinlestirme: guc.isleme * ek([0.2, 0.6], [0.2, 0.9], [0.2, 1.2]),
    aydinlatma: guc.isleme * ek([0, 0.2], [0, 0.35], [0, 0.5]),
    sikistirma: guc.sikistirma * ek([0.05, 0.2], [0.1, 0.4], [0.1, 0.6]),
    gurultuTohumu: e.tam(1e6),
    parmaklar: [],
    komsular: [],
  }
}

/** Every fourth sheet of a school is a copy, or comes out of a printer that needs toner. */
const kusurSec = (tur: Okunur, r: Rastgele, guc: number): BaskiKusuru => ({
  kopya: guc * (r.sans(0.25) ? { kolay: 1, orta: 1, zor: 2 }[tur] : 0),
  solukluk: guc * (r.sans(0.25) ? r.aralik(0, { kolay: 0.05, orta: 0.1, zor: 0.18 }[tur]) : 0),
})

function kalemSec(tur: SahneTuru, r: Rastgele): Kalem {
  if (tur !== 'orta' && tur !== 'zor') {
    const koyuluk = r.aralik(0.6, 0.92)
    const ozen = tur === 'carpili' ? 'carpi' : tur === 'tikli' ? 'tik' : 'dolu'
    return { koyuluk, ozen, kayma: 0.06, hafif: tur === 'hafif' ? r.aralik(0.05, 0.35) : 0 }
  }
  return {
    koyuluk: tur === 'zor' && r.sans(0.4) ? r.aralik(0.28, 0.45) : r.aralik(0.45, 0.92),
    ozen: r.biri(['dolu', 'dolu', 'karalama', 'yarim', 'nokta']),
    kayma: r.aralik(0.05, 0.16),
  }
}

/** What a sheet beside or under another one shows of itself. */
function komsuSec(sayfa: Kutu, r: Rastgele) {
  const kose = r.biri([
    { x: sayfa.genislik + 2, y: r.aralik(-9, 9) },
    { x: r.aralik(-9, 9), y: sayfa.yukseklik + 2 },
    { x: r.aralik(-2, 2), y: r.aralik(-2, 2) },
  ])
  return { kose, aci: r.aralik(-0.3, 0.3) }
}

/** A finger that comes from below and reaches this far over the lower edge of the frame. */
function parmakSec({ x, y, genislik, yukseklik }: Kutu, oran: number, derinlik: number) {
  const uc = { x: x + genislik * oran, y: y + yukseklik - derinlik + PARMAK_YARICAPI }
  return { uc, yer: { x: uc.x + 3, y: uc.y + 16 } }
}

/** Folds a strip of the answers away. What is hidden can't be told. */
function katiYap(
  sayfa: Sayfa,
  { alanlar }: FormYerlesimi,
  yazilan: readonly DogruAlan[],
  r: Rastgele,
): DogruAlan[] {
  const merkez = kutuMerkezi(r.biri(alanlar.at(-1)!.baloncuklar.flat()))
  const yon = r.biri([0, Math.PI / 2]) + r.aralik(-0.3, 0.3)
  const gizliMi = katla(sayfa, merkez, yon, [r.aralik(8, 16), r.aralik(1.1, 1.6)])
  return yazilan.map((alan, i) => ({
    ...alan,
    degerler: alan.degerler.map((kabul, j) => {
      const gizli = alanlar[i]!.baloncuklar[j]!.map(kutu => gizliMi(kutuMerkezi(kutu)))
      if (!gizli.includes(true)) return kabul
      // Of a mark enough may stick out to be read.
      return kabul[0] === -1 ? [-2] : [...kabul, -2]
    }),
  }))
}

/** The hand that holds the phone is never still, and the lens looks for its focus. */
function elOynat(cekim: Cekim, r: Rastgele): Cekim {
  return {
    ...cekim,
    donus: cekim.donus + derece(r.aralik(-1, 1)),
    egim: cekim.egim + derece(r.aralik(-1.5, 1.5)),
    doluluk: cekim.doluluk * r.aralik(0.98, 1.01),
    kayma: {
      x: cekim.kayma.x + r.aralik(-0.05, 0.05),
      y: cekim.kayma.y + r.aralik(-0.05, 0.05),
    },
    odaksizlik: cekim.odaksizlik * r.aralik(0.5, 1.4),
    titreme: cekim.titreme * r.aralik(0.3, 1.3),
    titremeYonu: r.aralik(0, Math.PI),
    gurultuTohumu: r.tam(1e6),
  }
}

/** The same seed gives the same photograph. Seeds below a million are for tuning, those above for judging. */
export function sahneCek(
  tur: SahneTuru,
  tohum: number,
  boyut?: readonly [number, number],
  guc?: Gucler,
): Sahne {
  const { kareAl, ...gerisi } = sahneKur(tur, tohum, boyut, guc)
  return { ...gerisi, resim: kareAl(0) }
}

export function sahneKur(
  tur: SahneTuru,
  tohum: number,
  [genislik, yukseklik]: readonly [number, number] = [1280, 720],
  guc = OLAGAN,
): Tutulan {
  const r = new Rastgele(tohum * 16 + sahneTurleri.indexOf(tur))
  const e = new Rastgele(~(tohum * 16 + sahneTurleri.indexOf(tur)))
  const formDegil = tur === 'baskaForm' || tur === 'benzerForm'
  // Another form must be told from this one in poor photographs too; a missing line can't be, in the worst.
  const zorluklar = tur === 'baskaForm' ? okunurlar : okunurlar.slice(0, 2)
  const zorluk =
    okunurlar.find(okunur => okunur === tur) ??
    (formDegil ? r.biri(zorluklar) : tur === 'pileli' ? r.biri(okunurlar) : 'kolay')
  let okunan = r.biri(formlar)
  const formNo = formlar.indexOf(okunan)
  if (guc.kucuk) okunan = kucukFormlar[formNo % kucukFormlar.length]!
  let basilan = okunan
  if (tur === 'baskaForm') basilan = r.biri(formlar.filter(form => form !== okunan))
  if (tur === 'benzerForm') {
    basilan = r.biri(benzerFormlar(okunan))
    // No form is without areas, but a sheet may be blank.
    if (r.sans(0.5) && basilan.alanlar!.length > 0) [okunan, basilan] = [basilan, okunan]
  }
  const yerlesim = formYerlesimiOlustur(basilan)
  const { disCerceve } = yerlesim
  let { sayfa } = yerlesim

  let cekim: Cekim = { genislik, yukseklik, ...cekimSec(zorluk, r, e, guc) }
  // Small sheets are stiffer.
  const kivrim = (cekim.kivrim * Math.max(sayfa.genislik, sayfa.yukseklik)) / A4_BOYU
  cekim = { ...cekim, kivrim }
  const hucre = hucreBoyu(sayfa, cekim)
  if (hucre < EN_KUCUK_HUCRE) {
    const doluluk = Math.min(0.98, (cekim.doluluk * EN_KUCUK_HUCRE) / hucre)
    cekim = { ...cekim, doluluk }
  }
  const olcek = OLCEKLER.find(o => o >= hucre) ?? OLCEKLER.at(-1)!
  const y = new Rastgele(tohum * 16 + 15)
  const tip = y.biri(yaziTipleri[tohum < YARGI ? 'ayar' : 'yargi'])
  let olagan = baskilar[(formNo + r.tam(2)) % baskilar.length]!
  if (tur === 'taranan') olagan = { ...olagan, renk: [0, 0, 0] }
  const baski = y.sans(guc.yazi) ? { ...olagan, tip } : olagan
  // The paper's own weight always takes a part of it, and who smooths a sheet takes the rest.
  const enCokKalkma = { kolay: 0, orta: 0.2, zor: 0.4 }[zorluk]
  cekim = { ...cekim, kalkma: guc.kalkma * y.aralik(0, enCokKalkma) }
  let dolu = baskiGetir(basilan, olcek, baski)
  // Printers that fit a page into their margins print it at 97 %, with more white around it.
  if (e.sans(0.25 * guc.baski)) {
    const pay = 0.015 * Math.max(sayfa.genislik, sayfa.yukseklik)
    cekim = { ...cekim, kenarlar: cekim.kenarlar.map(kenar => kenar + pay) }
  }
  const arka = dolu.noktalar.slice()
  kotuBas(dolu, kusurSec(zorluk, e, guc.baski), e)
  const { dogru: yazilan, doluKabulSiniri } = doldur(
    dolu,
    yerlesim,
    kalemSec(zorluk === 'kolay' ? tur : zorluk, r),
    r,
    baski.ogrenci,
  )
  // Many schools print on both sides.
  if (e.sans(0.15 * guc.baski)) arkayiGoster(dolu, arka, e.aralik(0.02, 0.08))
  if (zorluk !== 'kolay' && e.sans(0.1)) numaralariCiz(dolu, yerlesim, e)
  const katli = tur === 'katli' || y.sans(guc.kat)
  const dogru = katli ? katiYap(dolu, yerlesim, yazilan, tur === 'katli' ? r : y) : yazilan
  if (tur === 'pileli') {
    // Behind a pleat of about a cell the next line passes for the one that is hidden.
    const en = r.aralik(0.6, 1.4)
    const yatay = r.sans(0.5)
    const boy = yatay ? sayfa.yukseklik : sayfa.genislik
    dolu = pileYap(dolu, boy * r.aralik(0.15, 0.85), en, yatay)
    sayfa = { ...sayfa, [yatay ? 'yukseklik' : 'genislik']: boy - en }
  }

  if (zorluk !== 'kolay' && r.sans(0.5)) {
    // Beside another form's sheet the right one would be read, and rightly so.
    const komsular = formDegil ? formlar.filter(form => form !== okunan) : formlar
    const komsu = { sayfa: baskiGetir(r.biri(komsular), olcek, baski), ...komsuSec(sayfa, r) }
    // The sheet in the middle is meant.
    const komsulu = { ...cekim, komsular: [komsu] }
    if (ortadaMi(sayfa, komsulu)) cekim = komsulu
  }
  // Between the corner and the middle squares.
  if (tur === 'zor' && r.sans(0.5)) {
    const parmak = parmakSec(disCerceve, r.aralik(0.25, 0.5), r.aralik(0.2, 1.5))
    cekim = { ...cekim, parmaklar: [parmak] }
  }
  if (tur === 'kapaliKose')
    cekim = { ...cekim, parmaklar: [parmakSec(disCerceve, r.biri([0.02, 0.98]), 3)] }
  if (tur === 'karanlik') cekim = { ...cekim, pozlama: r.aralik(14, 30) / 255 }
  if (tur === 'bulanik') cekim = { ...cekim, odaksizlik: r.aralik(1.4, 2.4) }
  if (tur === 'parlak') {
    const isaretliler = yerlesim.alanlar.flatMap(({ baloncuklar }, i) =>
      baloncuklar.flatMap((sira, j) => sira.filter((_, k) => dogru[i]!.degerler[j]!.includes(k))),
    )
    cekim = { ...cekim, parlama: kutuMerkezi(r.biri(isaretliler)) }
  }
  if (tur === 'hafif') cekim = { ...cekim, pozlama: e.aralik(0.92, 1.03) }
  const uygulamada = e.sans(0.5)
  if (tur === 'taranan') {
    // Apps cut out the paper, scanners show it as large as it is. Its longer side lies along the picture's.
    const doluluk = uygulamada ? 0.97 : (0.97 * Math.max(sayfa.genislik, sayfa.yukseklik)) / A4_BOYU
    const yan = sayfa.genislik > sayfa.yukseklik !== genislik > yukseklik
    const donus = derece(e.aralik(-2, 2) + (yan ? 90 : 0) + (e.sans(0.2) ? 180 : 0))
    const kenarlar = [99, 99, 99, 99]
    cekim = { ...cekim, ...(!uygulamada && tarayici), doluluk, donus, kenarlar }
  }
  if (tur === 'bosMasa') cekim = { ...cekim, kenarlar: [-99, -99, -99, -99] }

  const ayarlar = okumaAyarlariOlustur(okunan, [], {
    birdenFazlaSecenek: 1,
    parlamaTespiti: true,
    odaklamaSiniri: 200,
    doluKabulSiniri,
    ayar35SifirMi: true,
  })
  const kareAl = (kare: number) => {
    const oynayan = kare ? elOynat(cekim, new Rastgele(tohum * 16 + kare)) : undefined
    const resim = cek(dolu, sayfa, cekim, tohum, oynayan)
    return tur === 'taranan' ? siyahBeyazYap(resim, uygulamada, e) : resim
  }
  return { kareAl, form: okunan, ayarlar, dogru, baski, cekim }
}
