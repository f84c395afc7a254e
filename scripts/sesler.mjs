// @ts-check
// Writes the app's sounds. Nothing else needs the encoder, so after a change here:
// npm install --no-save @breezystack/lamejs@1.2.7 && node scripts/sesler.mjs
import { mkdirSync, writeFileSync } from 'node:fs'
// @ts-expect-error
import { Mp3Encoder } from '@breezystack/lamejs'

const HIZ = 44_100
/** Of full scale. MP3 may overshoot a little, so the loudest moment stays below. */
const TEPE = 0.75
/** Of that, for sounds that are loud by their colour or only go along with what the eye sees. @type {Record<string, number>} */
const SEVIYELER = { uyari: 0.7, silindi: 0.5, mesaj_gonder: 0.5, yuzen_dugme: 0.5 }

/** How loud each multiple of a tone is: this makes its colour. */
const TINILAR = {
  /** A struck bar of wood: soft, with a bright start. */
  tahta: [1, 0, 0, 0.25],
  /** A small bell. */
  zil: [1, 0.35, 0.2, 0.1],
  /** A buzzer, told from the others in a noisy classroom. */
  vizilti: [1, 0, 0.6, 0, 0.4, 0, 0.2],
  /** One clean wave. */
  duz: [1],
}

/**
 * Tones in Hz and seconds. With `bitis` a tone slides there. `kalis` is how long it holds before it fades.
 * `hisirti` adds the noise of air, or is all there is when no tone is given.
 * @typedef {{ an: number, sure: number, ton?: number, bitis?: number, tini?: keyof typeof TINILAR, kalis?: number, hisirti?: number }} Nota
 */

/** @type {Record<string, Nota[]>} */
const SESLER = {
  olumlu: [
    { an: 0, sure: 0.25, ton: 1047, tini: 'tahta' },
    { an: 0.08, sure: 0.4, ton: 1568, tini: 'tahta' },
  ],
  uyari: [
    { an: 0, sure: 0.2, ton: 494, tini: 'vizilti', kalis: 0.11 },
    { an: 0.2, sure: 0.3, ton: 370, tini: 'vizilti', kalis: 0.2 },
  ],
  silindi: [{ an: 0, sure: 0.3, ton: 1100, bitis: 300, tini: 'duz', kalis: 0.1, hisirti: 0.25 }],
  tamamlandi: [
    { an: 0, sure: 0.3, ton: 1047, tini: 'zil' },
    { an: 0.1, sure: 0.3, ton: 1319, tini: 'zil' },
    { an: 0.2, sure: 0.3, ton: 1568, tini: 'zil' },
    { an: 0.3, sure: 0.7, ton: 2093, tini: 'zil' },
  ],
  mesaj_gonder: [
    { an: 0, sure: 0.3, ton: 500, bitis: 2000, tini: 'duz', kalis: 0.15, hisirti: 0.3 },
  ],
  bildirim_geldi: [
    { an: 0, sure: 0.4, ton: 1760, tini: 'zil' },
    { an: 0.16, sure: 0.7, ton: 1319, tini: 'zil' },
  ],
  ekran_alinti: [
    { an: 0, sure: 0.05, hisirti: 1 },
    { an: 0.09, sure: 0.09, hisirti: 0.7 },
  ],
  yuzen_dugme: [{ an: 0, sure: 0.14, ton: 500, bitis: 1200, tini: 'duz', kalis: 0.05 }],
}

/** The same noise at every run, so an unchanged sound stays the same file. */
function gurultu() {
  let durum = 1
  return () => {
    durum = (durum * 48_271) % 2_147_483_647
    return durum / 1_073_741_823 - 1
  }
}

/** @param {Nota[]} notalar @param {number} tepe */
function calindir(notalar, tepe) {
  const sure = Math.max(...notalar.map(nota => nota.an + nota.sure))
  const dalga = new Float64Array(Math.ceil(sure * HIZ))
  for (const nota of notalar) {
    const { an, ton = 0, bitis = ton, tini = 'duz', kalis = 0, hisirti = 0 } = nota
    const rastgele = gurultu()
    let evre = 0
    for (let i = 0; i < nota.sure * HIZ; i++) {
      const t = i / HIZ
      const gecen = t / nota.sure
      evre += (2 * Math.PI * ton * (bitis / (ton || 1)) ** gecen) / HIZ
      const sonme = Math.max(0, t - kalis) / (nota.sure - kalis)
      // Fades in over 3 ms and out to silence, or it would click.
      const zarf = Math.min(1, t / 0.003) * Math.exp(-4 * sonme) * (1 - sonme)
      const ses = TINILAR[tini].reduce(
        (toplam, pay, n) => toplam + pay * Math.sin(evre * (n + 1)),
        hisirti * rastgele(),
      )
      const yer = Math.floor(an * HIZ) + i
      dalga[yer] = (dalga[yer] ?? 0) + zarf * ses
    }
  }
  const enYuksek = dalga.reduce((yuksek, deger) => Math.max(yuksek, Math.abs(deger)), 0)
  return Int16Array.from(dalga, deger => (deger / enYuksek) * tepe * 32_767)
}

const klasor = new URL('../public/assets/_standart/ses/', import.meta.url)
mkdirSync(klasor, { recursive: true })
for (const [ad, notalar] of Object.entries(SESLER)) {
  const mp3 = new Mp3Encoder(1, HIZ, 96)
  const dalga = calindir(notalar, TEPE * (SEVIYELER[ad] ?? 1))
  const parcalar = [mp3.encodeBuffer(dalga), mp3.flush()]
  writeFileSync(
    new URL(`${ad}.mp3`, klasor),
    Buffer.concat(parcalar.map(parca => Buffer.from(parca))),
  )
}
