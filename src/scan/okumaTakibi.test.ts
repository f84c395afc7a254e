/*
 * Plays made-up readings to okumayiIzle on an invented clock and checks when a sheet counts as a
 * paper and when the teacher is told something. Small builders turn a number, answers and a name
 * into a reading in the engine's form. A player then feeds them in at steps of 100 ms, carries the
 * tracker from one step to the next and notes each event with its second. The table starts from
 * bosTakip, the last two tests from a sheet that is being looked at again.
 */
import { expect, test } from 'vitest'
import type { SonucluKagit } from '../exam/sinavVerisi'
import { alanTurleri } from '../form/alanOlculeri'
import { yeniKayit } from '../model/tablo'
import { kagitDersSonucTablosu, kagitTablosu } from '../model/tablolar'
import { bekleyenOkumaSonucu, type OkumaSonucu, type OkunanKagit } from './okumaSonuclari'
import {
  bosTakip,
  type OkumaTakibi,
  okumayiIzle,
  yapragaYenidenBak,
  yapragiIsle,
} from './okumaTakibi'
import { BOS_SONUC } from './optikOkuyucuNative'

/**
 * Six answers by default. With the booklet, which counts as 0 here, seven marks are compared, so
 * max(1, 7 / 20) lets one differ: '0,1,2,3,0,-1' is still this sheet, while '3,3,3,3,3,3' differs
 * in five and is another.
 */
const kagit = (numara: string, cevaplar = '0,1,2,3,0,1', adSoyad = ''): SonucluKagit => ({
  ...yeniKayit(kagitTablosu, { numara, adSoyad }),
  sonuclar: [yeniKayit(kagitDersSonucTablosu, { cevaplar })],
})
/** Blanks aren't marked. */
const harfler = (metin: string) =>
  [...metin.padEnd(8)].map(harf => (harf === ' ' ? -1 : harf.charCodeAt(0)))
/** A reading in which a mark that can't be told is -2. */
const okuma =
  (durum: OkunanKagit['durum']) =>
  (kagit: SonucluKagit): OkunanKagit => ({
    durum,
    kagit,
    mesaj: '',
    kitapcikBos: false,
    okunan: {
      ...BOS_SONUC,
      kod: durum === 'okundu' ? 1 : 12,
      resimYolu: '',
      isaretler: [
        [alanTurleri.adSoyad, harfler(kagit.adSoyad)] as const,
        [alanTurleri.numara, harfler(kagit.numara)] as const,
        [alanTurleri.cevaplar, kagit.sonuclar[0]!.cevaplar.split(',').map(Number)] as const,
      ].map(([formAlanType, degerler]) => ({ formAlanType, dersId: 0, degerler })),
    },
  })
/**
 * The tracker tells a sure reading from a doubtful one by `kod`, not by `durum`, so the builder
 * has to set both.
 */
const okundu = okuma('okundu')
const cift = okuma('ciftISaretli')
const parlak: OkumaSonucu = { ...bekleyenOkumaSonucu(), neden: 'parlak' }
const odaksiz: OkumaSonucu = { ...bekleyenOkumaSonucu(), neden: 'odaksiz' }
/**
 * Runs the okunamadi clock, which lets a sheet that was dealt with leave after 1500 ms and also
 * brings the hints.
 */
const yok: OkumaSonucu = { ...bekleyenOkumaSonucu(), durum: 'okunamadi' }

/** What comes of readings that last so long, ten a second. */
function izle(takip: OkumaTakibi, ...gorulenler: [okuma: OkumaSonucu, sure: number][]) {
  const olaylar: string[] = []
  // Goes on from the tracker's own time, so that waits counted from `duzeltilen.zaman` come out
  // right.
  let { zaman } = takip
  for (const [okuma, sure] of gorulenler)
    for (const bitis = zaman + sure; zaman < bitis; zaman += 100) {
      const { sonuc, takip: yeni } = okumayiIzle(takip, okuma, zaman)
      takip = yeni
      const isle = typeof sonuc === 'object'
      if (sonuc !== 'bekle') olaylar.push(`${zaman / 1000} ${isle ? 'isle' : sonuc}`)
      // Stands for storing the paper. Without it the next agreeing reading would give the same
      // paper again, since okumayiIzle leaves `islenen` empty. The tracker's time falls back to 0
      // here, but the loop keeps its own.
      if (isle) takip = yapragiIsle(okuma as OkunanKagit)
    }
  return olaylar
}

const ali = kagit('7')
// A span of 200 is two readings, and the second makes the paper. Away for 1600, the sheet is
// missed from 0.2 to 1.7 s, which reaches 1500, so it counts anew at 1.9; away for 1000 it reaches
// only 900. A lost number is noise when it had one digit, like '7', but '1234' against none is
// another student.
test.each<[string, [OkumaSonucu, number][], string[]]>([
  ['one reading alone is no paper', [[okundu(ali), 100]], []],
  ['a sheet that lies there for a minute is one paper', [[okundu(ali), 60_000]], ['0.1 isle']],
  [
    'also when a mark comes and goes, or its number',
    [
      [okundu(ali), 200],
      [cift(kagit('7', '0,1,2,3,0,-1')), 2000],
      [okundu(kagit('')), 200],
    ],
    ['0.1 isle'],
  ],
  [
    'and when a hand is above it for a moment',
    [
      [okundu(ali), 200],
      [yok, 1000],
      [okundu(ali), 200],
    ],
    ['0.1 isle'],
  ],
  [
    'taken away and shown again it counts',
    [
      [okundu(ali), 200],
      [yok, 1600],
      [okundu(ali), 200],
    ],
    ['0.1 isle', '1.9 isle'],
  ],
  [
    'the next one counts at once, with the same answers too',
    [
      [okundu(ali), 200],
      [okundu(kagit('8')), 200],
    ],
    ['0.1 isle', '0.3 isle'],
  ],
  [
    'also without a number, before or after one that has it',
    [
      [okundu(kagit('1234')), 200],
      [okundu(kagit('')), 200],
      [okundu(kagit('1235')), 200],
    ],
    ['0.1 isle', '0.3 isle', '0.5 isle'],
  ],
  [
    'or when only the names differ',
    [
      [okundu(kagit('', '0,0', 'ALI')), 200],
      [okundu(kagit('', '0,0', 'ECE')), 200],
    ],
    ['0.1 isle', '0.3 isle'],
  ],
  [
    'another sheet with the same number counts',
    [
      [okundu(ali), 200],
      [okundu(kagit('7', '3,3,3,3,3,3')), 200],
    ],
    ['0.1 isle', '0.3 isle'],
  ],
  [
    'a number that was misread once makes no second paper',
    [
      [okundu(ali), 200],
      [okundu(kagit('1')), 100],
      [okundu(ali), 200],
      [okundu(kagit('1')), 100],
      [okundu(ali), 200],
    ],
    ['0.1 isle'],
  ],
  ['a doubt counts when it lasts', [[cift(kagit('7', '0,1,2,3,0,-2')), 700]], ['0.5 isle']],
  [
    'sure readings meanwhile are taken',
    [
      [cift(kagit('7', '0,1,2,3,0,-2')), 300],
      [okundu(ali), 1000],
    ],
    ['0.5 isle'],
  ],
  [
    'glare is told when it lasts, and again',
    [
      [parlak, 1900],
      [yok, 100],
      [parlak, 4200],
    ],
    ['4 parlama', '6.1 parlama'],
  ],
  [
    'lack of focus too',
    [
      [odaksiz, 2900],
      [okundu(ali), 200],
      [odaksiz, 3100],
    ],
    ['3 isle', '6.1 odak'],
  ],
  ['hints come after 20 and 40 seconds', [[yok, 90_000]], ['20 ilkIpucu', '40 ikinciIpucu']],
  [
    'who has read a sheet needs none',
    [
      [okundu(ali), 200],
      [yok, 90_000],
    ],
    ['0.1 isle'],
  ],
])('%s', (_, gorulenler, beklenen) => {
  expect(izle(bosTakip, ...gorulenler)).toEqual(beklenen)
})

test('a sheet that is tried again is taken at once when it is sure; until then there is time to smooth it', () => {
  const suphe = (numara: string) => cift(kagit(numara, '0,1,2,3,0,-2'))
  const sonuclar = (...gorulenler: [OkumaSonucu, number][]) =>
    izle(yapragaYenidenBak(bosTakip, suphe('7')), ...gorulenler).filter(
      olay => !/duzelt/.test(olay),
    )
  expect(sonuclar([okundu(ali), 500])).toEqual(['0.1 isle'])
  // The second look began at 0, so at 5000 ms the doubt is held back no longer.
  expect(sonuclar([suphe('7'), 6000])).toEqual(['5 isle'])
  // Another number means another sheet: the long wait doesn't apply, and the usual 500 ms for a
  // doubt do.
  expect(sonuclar([suphe('8'), 1000])).toEqual(['0.5 isle'])
})

test('a sheet whose number another paper has counts again after a while, and at once when its number was corrected', () => {
  // As when its question was asked and answered.
  const sorulan = yapragaYenidenBak({ ...bosTakip, zaman: 9000 }, okundu(ali))
  // Built on the state before it, so this also needs the time 9000 to be carried over. With `true`
  // even a sure reading waits: 9000 + 5000 gives the 14 s below.
  const takip = yapragaYenidenBak(sorulan, okundu(ali), true)
  expect(izle(takip, [okundu(ali), 5500]).filter(olay => /isle/.test(olay))).toEqual(['14 isle'])
  expect(izle(takip, [okundu(kagit('8')), 500])).toEqual(['9.1 isle'])
})
