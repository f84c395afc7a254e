import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../public/assets/dil/tr.json'
import { varsayilanOptikFormlar } from '../../src/form/builtIn/hazirFormlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../src/i18n/metinler'
import { yeniKayit } from '../../src/model/tablo'
import {
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../../src/model/tablolar'

type Alan = Partial<OptikFormAlanKayit>
const RAKAMLAR = '0123456789'

const numara = (basamak: number, alan: Alan = {}): Alan => ({
  formAlanType: 2,
  desen: RAKAMLAR,
  bloktakiVeriSayisi: basamak,
  yonType: 1,
  etiket: 'Numara',
  ...alan,
})
const cevaplar = (blok: number, soru: number, alan: Alan = {}): Alan => ({
  formAlanType: 5,
  desen: 'ABCDE',
  blokSayisi: blok,
  bloktakiVeriSayisi: soru,
  bloklarArasinaBoslukBirak: 1,
  etiket: 'Cevaplar',
  ...alan,
})
const kitapcik = (alan: Alan): Alan => ({
  formAlanType: 4,
  desen: 'ABCD',
  bloktakiVeriSayisi: 1,
  etiket: 'Kitapçık',
  ...alan,
})
const form = (kagitType: number, yonType: number, ...alanlar: Alan[]): OptikForm => ({
  ...yeniKayit(optikFormTablosu, { kagitType, yonType }),
  alanlar: alanlar.map(alan => yeniKayit(optikFormAlanTablosu, { yonType: 2, ...alan })),
})

// Real labels, or the prints would have less on them than those of schools.
OrtakMetinler.haritadanDoldur(ortakMetinler)
UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)

const HAZIRLAR = [1, 2, 3, 4, 6, 14, 19, 25, 26, 43]

/** Ready-made forms of every size, and some that only a teacher would make. */
export const formlar: readonly OptikForm[] = [
  ...varsayilanOptikFormlar(() => 'turkce').filter(({ id }) => HAZIRLAR.includes(id)),
  form(4, 1, numara(8), kitapcik({ y: 14 }), cevaplar(6, 20, { x: 10, dersId: 7 })),
  form(
    3,
    1,
    numara(4),
    cevaplar(3, 10, { x: 6, yonType: 1, desen: 'ABCD' }),
    cevaplar(2, 20, { x: 18, ilkSoruNumarasi: 31 }),
  ),
  form(2, 1, numara(4), cevaplar(3, 12, { x: 6, etiketiGizle: 1 })),
  form(1, 2, numara(3, { yonType: 2 }), cevaplar(2, 11, { y: 4, desen: 'ABCD' })),
]

/** For a quiz: few bubbles, and much white paper around them. */
export const kucukFormlar: readonly OptikForm[] = [
  form(1, 1, cevaplar(1, 5, { desen: 'ABCD' })),
  form(2, 2, numara(3), cevaplar(1, 10, { x: 5 })),
  form(4, 2, numara(4), cevaplar(1, 20, { x: 6 })),
]

/** The same form but for one small thing. Its sheets are another form's all the same. */
export const benzerFormlar = (form: OptikForm): OptikForm[] => {
  const alanlar = form.alanlar!
  const son = alanlar.at(-1)!
  const degistir = (degerler: Alan): OptikForm => ({
    ...form,
    alanlar: alanlar.map(alan => (alan === son ? { ...alan, ...degerler } : alan)),
  })
  return [
    degistir({ desen: son.desen.slice(0, -1) }),
    degistir({ bloktakiVeriSayisi: son.bloktakiVeriSayisi - 1 }),
    { ...form, alanlar: alanlar.slice(0, -1) },
  ]
}
