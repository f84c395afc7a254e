import type { Motor } from '../../src/scan/kayitDuzeni'
import { motorKur, OptikOkuyucuNative } from '../../src/scan/optikOkuyucuNative'
import { motorDerle } from '../sentetikKamera/motorOkuyucusu'
import type { Resim } from '../sentetikKamera/resim'
import { okunurlar, type SahneTuru, sahneCek, sahneTurleri } from '../sentetikKamera/sahneler'
import { type Karar, ortanca, yargila } from '../sentetikKamera/yargila'
import { olcum } from './olcum'

/** Photographs on which the reader was never tuned. */
const ILK = 1_000_000

const modul = await motorDerle()
let motor: Motor
const okuyucu = new OptikOkuyucuNative(cevre => {
  motor = motorKur(modul)(cevre)
  return motor
})

const kareOku = ({ genislik, yukseklik, noktalar }: Resim) => {
  const duzlem = { baytlar: noktalar, satirBoyu: genislik }
  okuyucu.kameraGoruntusundenOku({
    bicim: 'YUV420',
    yukseklik,
    duzlemler: [duzlem, duzlem, duzlem],
  })
  okuyucu.kagitResimleriniAl()
}
const dosyaOku = (resim: Resim) => {
  okuyucu.dosyalardanOku(['a'], new Map([['a', resim]]))
  okuyucu.kagitResimleriniAl()
}

/** The middle time of the whole call, over sheets of all kinds. */
function sureOlc(boyut: readonly [number, number], adet: number, oku: (resim: Resim) => void) {
  const sureler: number[] = []
  for (let tohum = ILK; tohum < ILK + adet; tohum++)
    for (const tur of okunurlar) {
      const { resim, ayarlar } = sahneCek(tur, tohum, boyut)
      okuyucu.sabitDatalariYukle('', ayarlar)
      // The first call brings the picture near the processor, as copying a frame does.
      for (let tekrar = 0; tekrar < 2; tekrar++) {
        const basla = performance.now()
        oku(resim)
        if (tekrar) sureler.push(performance.now() - basla)
      }
    }
  return ortanca(sureler)
}

olcum('A frame of 1280 × 720 read', { enFazla: 5, birim: 'ms' }, async () =>
  sureOlc([1280, 720], 30, kareOku),
)
olcum('A frame of 1920 × 1080 read', { enFazla: 10, birim: 'ms' }, async () =>
  sureOlc([1920, 1080], 12, kareOku),
)
olcum('A photograph of 12 megapixels read', { enFazla: 60, birim: 'ms' }, async () =>
  sureOlc([4000, 3000], 2, dosyaOku),
)

olcum('Memory that 10,000 frames leave behind', { enFazla: 0, birim: 'kB' }, async () => {
  const { resim, ayarlar } = sahneCek('kolay', ILK, [640, 480])
  okuyucu.sabitDatalariYukle('', ayarlar)
  for (let i = 0; i < 10; i++) kareOku(resim)
  const once = motor.memory.buffer.byteLength
  for (let i = 0; i < 10_000; i++) kareOku(resim)
  return (motor.memory.buffer.byteLength - once) / 1000
})

const ADETLER: Record<string, number> = { kolay: 500, orta: 500, zor: 1000 }
const yargilar = new Map<SahneTuru, Promise<Karar[]>>()
/** Each kind is photographed once, however often its figures are asked for. */
function yargiAl(tur: SahneTuru) {
  const yargi = yargilar.get(tur) ?? yargila({ turler: [tur], ilk: ILK, adet: ADETLER[tur] ?? 200 })
  yargilar.set(tur, yargi)
  return yargi
}
const pay = (kararlar: readonly Karar[], sec: (karar: Karar) => boolean) =>
  (kararlar.filter(sec).length / kararlar.length) * 100
const eksikMi = ({ okundu, cekinilen, yanlis }: Karar) => !okundu || cekinilen + yanlis > 0

olcum('Easy and middling sheets not read whole and right', { enFazla: 0, birim: '%' }, async () =>
  pay([...(await yargiAl('kolay')), ...(await yargiAl('orta'))], eksikMi),
)
olcum('Hard sheets not read whole and right', { enFazla: 5, birim: '%' }, async () =>
  pay(await yargiAl('zor'), eksikMi),
)
olcum('Wrong marks reported as sure, in 5,000', { enFazla: 1, birim: '' }, async () => {
  const kararlar = (await Promise.all(okunurlar.map(yargiAl))).flat()
  const topla = (alan: 'yanlis' | 'isaretler') => kararlar.reduce((t, karar) => t + karar[alan], 0)
  return (topla('yanlis') / topla('isaretler')) * 5000
})
olcum('Foreign and spoilt sheets read', { enFazla: 0, birim: '%' }, async () => {
  const turler = sahneTurleri.filter(tur => !(tur in ADETLER))
  return pay((await Promise.all(turler.map(yargiAl))).flat(), ({ okundu }) => okundu)
})
