/*
 * Measures the reader of marked sheets: its speed, its memory, and how often it reads drawn sheets
 * wrong, in part or not at all. One reader serves the timings, and the settings of a sheet are
 * loaded before it is read. The quality figures come from yargila, whose judgements are kept by
 * birKez and split by kind of sheet, so several figures share one costly run. The last figure runs
 * in a browser and times the copying of a camera frame.
 */
import type { Motor } from '../../src/scan/bellekDuzeni'
import { fotografOku } from '../../src/scan/fotografOkuma'
import { motorKur, OptikOkuyucuNative } from '../../src/scan/optikOkuyucuNative'
import { telefonuTut } from '../kameraliTelefon'
import type {} from '../ornekOkuma/main'
import { motorDerle } from '../sentetikKamera/motorOkuyucusu'
import type { Resim } from '../sentetikKamera/resim'
import {
  type Okunmaz,
  OLAGAN,
  okunmazlar,
  okunurlar,
  type SahneTuru,
  sahneCek,
  YARGI,
} from '../sentetikKamera/sahneler'
import { type Karar, ortanca, yargila } from '../sentetikKamera/yargila'
import { olcum } from './olcum'

/** Photographs on which the reader was never tuned. */
const ILK = YARGI

const modul = await motorDerle()
/**
 * Kept outside the reader, since the memory figure has to look at the engine itself.
 */
let motor: Motor
const okuyucu = new OptikOkuyucuNative(cevre => {
  motor = motorKur(modul)(cevre)
  return motor
})

const kareOku = ({ genislik, yukseklik, noktalar }: Resim) => {
  // A row is as long as the picture is wide, without padding. The same plane stands in for all
  // three, so no colour planes need to be made.
  const duzlem = { baytlar: noktalar, satirBoyu: genislik }
  okuyucu.kameraGoruntusundenOku({
    bicim: 'YUV420',
    yukseklik,
    duzlemler: [duzlem, duzlem, duzlem],
  })
  okuyucu.kagitResimleriniAl()
}
const dosyaOku = (resim: Resim) => {
  fotografOku(okuyucu, resim)
  okuyucu.kagitResimleriniAl()
}

/** Each figure is asked for several times; what takes long is done once. */
function birKez<T>(is: () => Promise<T>): () => Promise<T> {
  // Keeps the promise and not its value, so a second caller who comes before the end joins the
  // same run. A failure is kept too.
  let sonuc: Promise<T> | undefined
  return () => {
    sonuc ??= is()
    return sonuc
  }
}

/** The middle time of the whole call, over sheets of all kinds. */
function sureOlcum(
  ad: string,
  enFazla: number,
  boyut: readonly [number, number],
  adet: number,
  oku: (resim: Resim) => void,
) {
  // The kinds take turns and each sheet has its own number from ILK on. Drawing them happens once
  // and outside the clock.
  const sahneleriCek = birKez(async () =>
    Array.from({ length: adet }, (_, i) =>
      sahneCek(okunurlar[i % okunurlar.length]!, ILK + i, boyut),
    ),
  )
  olcum(ad, { enFazla, birim: 'ms' }, async () =>
    ortanca(
      (await sahneleriCek()).map(({ resim, ayarlar }) => {
        // Loaded for each sheet anew, because the settings belong to the sheet and not to the
        // reader.
        okuyucu.sabitDatalariYukle('', ayarlar)
        // A frame has just been copied, so it is near the processor.
        oku(resim)
        // The second reading of the same sheet is the one that counts.
        const basla = performance.now()
        oku(resim)
        return performance.now() - basla
      }),
    ),
  )
}
sureOlcum('A frame of 1280 × 720 read', 5, [1280, 720], 60, kareOku)
sureOlcum('A frame of 1920 × 1080 read', 10, [1920, 1080], 30, kareOku)
sureOlcum('A photograph of 12 megapixels read', 60, [4000, 3000], 6, dosyaOku)

olcum(
  'The slowest of six hard photographs of 12 megapixels read',
  { enFazla: 1000, birim: 'ms' },
  async () => {
    // Stronger disturbances than usual. As the slowest of the six counts, one slow sheet is enough
    // to exceed the limit.
    const guc = { ...OLAGAN, isik: 1.5, algilayici: 2 }
    const sureler = Array.from({ length: 6 }, (_, i) => {
      const { resim, ayarlar } = sahneCek('zor', ILK + i, [4000, 3000], guc)
      okuyucu.sabitDatalariYukle('', ayarlar)
      const basla = performance.now()
      dosyaOku(resim)
      return performance.now() - basla
    })
    return Math.max(...sureler)
  },
)

olcum(
  'Memory that 10,000 frames leave behind',
  { enFazla: 0, birim: 'kB' },
  birKez(async () => {
    const { resim, ayarlar } = sahneCek('kolay', ILK, [640, 480])
    okuyucu.sabitDatalariYukle('', ayarlar)
    // The first frames may let the memory grow to what the reader needs, so they come before the
    // first look at its size.
    for (let i = 0; i < 10; i++) kareOku(resim)
    // The memory of a WebAssembly module never shrinks, so the difference is what the frames
    // added. One page more, 65,536 bytes, would show as 65.536 kB. The buffer is asked for anew
    // each time, as growth replaces it.
    const once = motor.memory.buffer.byteLength
    for (let i = 0; i < 10_000; i++) kareOku(resim)
    return (motor.memory.buffer.byteLength - once) / 1000
  }),
)

const okunmazAdetleri = Object.fromEntries(
  Object.keys(okunmazlar).map(tur => [tur, 200]),
) as Record<Okunmaz, number>
/**
 * The main run: 2,000 readable sheets and 200 of each unreadable kind, each held for 12 frames.
 */
const yargi = birKez(() =>
  yargila({
    adetler: { kolay: 500, orta: 500, zor: 1000, ...okunmazAdetleri },
    ilk: ILK,
    kareler: 12,
  }),
)
/**
 * The first caller starts the run, and the later ones filter the same judgements.
 */
const yargiAl = async (...turler: readonly SahneTuru[]) =>
  (await yargi()).filter(({ tur }) => turler.includes(tur))
/**
 * In percent of the judgements given: 30 of 1,000 hard sheets make 3. An empty list would give
 * NaN, so the kinds asked for must be in the run.
 */
const pay = (kararlar: readonly Karar[], sec: (karar: Karar) => boolean) =>
  (kararlar.filter(sec).length / kararlar.length) * 100
/** Marks reported as sure that the sheet doesn't have, in 5,000. */
function yanlisSay(kararlar: readonly Karar[]): number {
  // Marks of all sheets are added up before dividing, so a sheet with many marks weighs more. One
  // wrong mark among 20,000 gives 0.25.
  const topla = (alan: 'yanlis' | 'isaretler') => kararlar.reduce((t, karar) => t + karar[alan], 0)
  return (topla('yanlis') / topla('isaretler')) * 5000
}
/**
 * A single mark that is wrong or left in doubt makes the whole sheet count, as does a sheet that
 * wasn't read.
 */
const eksikMi = ({ okundu, cekinilen, yanlis }: Karar) => !okundu || cekinilen + yanlis > 0

olcum('Easy and middling sheets not read whole and right', { enFazla: 0, birim: '%' }, async () =>
  pay(await yargiAl('kolay', 'orta'), eksikMi),
)
olcum('Hard sheets not read whole and right', { enFazla: 5, birim: '%' }, async () =>
  pay(await yargiAl('zor'), eksikMi),
)
olcum('Wrong marks reported as sure, in 5,000', { enFazla: 1, birim: '' }, async () =>
  yanlisSay(await yargiAl(...okunurlar)),
)
olcum('Hard sheets never read while held for 12 frames', { enFazla: 2, birim: '%' }, async () =>
  pay(await yargiAl('zor'), ({ elde }) => !elde),
)
// Sheets without a reading in 12 frames count as not wrong here but stay in the divisor; the
// figure above counts them.
olcum('Hard sheets first read wrong while held', { enFazla: 0, birim: '%' }, async () =>
  pay(await yargiAl('zor'), ({ elde }) => elde !== undefined && elde.yanlis > 0),
)
olcum('Foreign and spoilt sheets read', { enFazla: 0, birim: '%' }, async () =>
  pay(await yargiAl(...(Object.keys(okunmazlar) as Okunmaz[])), ({ okundu }) => okundu),
)

/** Wider ones than most phones have, and longer ones, as where a film is cut out of the picture. */
const merceklerle = (tur: SahneTuru, adet: number) => async () => {
  // Both focal lengths go into one list: 200 sheets each make 400 judgements, and the limit of 0.5
  // % allows two of them.
  const kararlar: Karar[] = []
  for (const odak of [0.8, 1.25])
    kararlar.push(
      ...(await yargila({ adetler: { [tur]: adet }, ilk: ILK, guc: { ...OLAGAN, odak } })),
    )
  return pay(kararlar, eksikMi)
}
olcum(
  'Middling sheets not read whole and right through other lenses (before: 1 %)',
  { enFazla: 0.5, birim: '%' },
  merceklerle('orta', 200),
)
olcum(
  'Hard sheets not read whole and right through other lenses (before: 10 %)',
  { enFazla: 6, birim: '%' },
  merceklerle('zor', 300),
)

/** As for a quiz. Where one bubble lies, few others tell. */
const kucukleriAl = birKez(() =>
  yargila({ adetler: { zor: 400 }, ilk: ILK, guc: { ...OLAGAN, kucuk: 1 }, kareler: 12 }),
)
// This figure and the next share the run of kucukleriAl.
olcum(
  'Hard sheets with few bubbles not read whole and right',
  { enFazla: 5, birim: '%' },
  async () => pay(await kucukleriAl(), eksikMi),
)
olcum(
  'Hard sheets with few bubbles first read wrong while held',
  { enFazla: 0, birim: '%' },
  async () => pay(await kucukleriAl(), ({ elde }) => elde !== undefined && elde.yanlis > 0),
)

/** Picked from files, half of them in typefaces that were in no tuning. */
const fotografYargisi = birKez(() =>
  yargila({
    adetler: {
      kolay: 200,
      orta: 200,
      zor: 400,
      ...Object.fromEntries(Object.keys(okunmazlar).map(tur => [tur, 60])),
    },
    ilk: ILK,
    boyut: [1280, 960],
    guc: { ...OLAGAN, yazi: 0.5 },
    fotograf: true,
  }),
)
/**
 * The counterpart of yargiAl for photographs, with a run of its own.
 */
const fotograflariAl = async (...turler: readonly SahneTuru[]) =>
  (await fotografYargisi()).filter(({ tur }) => turler.includes(tur))

olcum(
  'Easy and middling photographs not read whole and right',
  { enFazla: 0.5, birim: '%' },
  async () => pay(await fotograflariAl('kolay', 'orta'), eksikMi),
)
olcum('Hard photographs not read whole and right', { enFazla: 5, birim: '%' }, async () =>
  pay(await fotograflariAl('zor'), eksikMi),
)
olcum('Wrong marks in photographs, in 5,000', { enFazla: 1, birim: '' }, async () =>
  yanlisSay(await fotograflariAl(...okunurlar)),
)
olcum(
  'Wrong marks in photographs of folded sheets, in 5,000 (before: 2)',
  { enFazla: 1, birim: '' },
  birKez(async () =>
    yanlisSay(
      await yargila({
        adetler: { katli: 500 },
        ilk: ILK,
        boyut: [1280, 960],
        guc: { ...OLAGAN, yazi: 0.5 },
        fotograf: true,
      }),
    ),
  ),
)
olcum('Foreign and spoilt photographs read', { enFazla: 0, birim: '%' }, async () =>
  pay(await fotograflariAl(...(Object.keys(okunmazlar) as Okunmaz[])), ({ okundu }) => okundu),
)

// Counts sheets and not marks. Doubts are allowed here; one wrong mark is enough.
olcum(
  'Sheets with a pleat read with a wrong mark (before: 5 %)',
  { enFazla: 0, birim: '%' },
  birKez(async () =>
    pay(await yargila({ adetler: { pileli: 600 }, ilk: ILK }), ({ yanlis }) => yanlis > 0),
  ),
)

// Doubts that teachers had no reason to be asked about. How often they came before stands beside each.
const suphesiz = (tur: SahneTuru, yazi = 0) =>
  birKez(() => yargila({ adetler: { [tur]: 300 }, ilk: ILK, guc: { ...OLAGAN, yazi } }))
/**
 * These are functions, and no sheet is drawn until a figure calls one. Only the last asks for
 * other typefaces, with 1 where the photographs above have 0.5.
 */
const [hafifler, carpililar, tikliler, inceler] = [
  suphesiz('hafif'),
  suphesiz('carpili'),
  suphesiz('tikli'),
  suphesiz('orta', 1),
]
// Looks at the code of the judgement alone, so a sheet that failed for another reason doesn't
// count here.
olcum(
  'Lightly pressed marks on bright paper taken for a reflection (before: 46 %)',
  { enFazla: 5, birim: '%' },
  async () => pay(await hafifler(), ({ kod }) => kod === 9),
)
olcum('Sheets marked with crosses not read (before: 100 %)', { enFazla: 2, birim: '%' }, async () =>
  pay(await carpililar(), eksikMi),
)
olcum('Sheets marked with ticks not read (before: 99 %)', { enFazla: 2, birim: '%' }, async () =>
  pay(await tikliler(), eksikMi),
)
olcum('Flat sheets in thin letters called creased', { enFazla: 0.5, birim: '%' }, async () =>
  pay(await inceler(), ({ kod }) => kod === 11),
)
/**
 * The two runs differ in kat alone: the flat scans are asked whether they are read whole, the
 * folded ones for wrong marks.
 */
const tara = (kat: number) =>
  birKez(() =>
    yargila({
      adetler: { taranan: 120 },
      ilk: ILK,
      boyut: [1654, 2339],
      guc: { ...OLAGAN, kat },
      fotograf: true,
    }),
  )
const [tarananlar, katliTarananlar] = [tara(0), tara(1)]
olcum(
  'Scans in black and white not read whole and right (before: 13 %)',
  { enFazla: 8, birim: '%' },
  async () => pay(await tarananlar(), eksikMi),
)
olcum(
  'Wrong marks in such scans of folded sheets, in 5,000 (before: 27)',
  { enFazla: 5, birim: '' },
  async () => yanlisSay(await katliTarananlar()),
)

olcum('A camera frame copied for the reader', { enFazla: 2, birim: 'ms' }, async () => {
  const { sayfa } = await telefonuTut(sahneCek('kolay', ILK).resim)
  return sayfa.evaluate(async () => {
    const kamera = await okuma.kameralar.ac(720)
    // Reserved once, before the clock, so that the figure doesn't contain the allocation. subarray
    // gives a view into it and copies nothing.
    const yer = new Uint8Array(4_000_000)
    const sureler: number[] = []
    while (sureler.length < 50) {
      // Waiting for the next frame stays outside the clock.
      const kare = (await kamera.kareAl()) as VideoFrame
      const basla = performance.now()
      await okuma.kareyiKopyala(kare, boyut => yer.subarray(0, boyut))
      sureler.push(performance.now() - basla)
    }
    kamera.kapat()
    // The middle of 50 times, the upper one of the two; a few slow frames don't move it.
    return sureler.toSorted((a, b) => a - b)[25]!
  })
})
