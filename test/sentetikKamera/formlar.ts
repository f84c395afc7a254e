import { yeniKayit } from '../../src/model/tablo'
import {
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../../src/model/tablolar'

type Alan = Partial<OptikFormAlanKayit>
const RAKAMLAR = '0123456789'
const HARFLER = 'ABCÇDEFGĞHIİJKLMNOÖPRSŞTUÜVYZ'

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

/** Forms of every size and both directions, with areas of every kind. */
export const formlar: readonly OptikForm[] = [
  form(4, 1, numara(8), kitapcik({ y: 14 }), cevaplar(6, 20, { x: 10, dersId: 7 })),
  form(
    4,
    2,
    { formAlanType: 1, desen: HARFLER, bloktakiVeriSayisi: 20, yonType: 1, etiket: 'Ad Soyad' },
    numara(5, { x: 22 }),
    { formAlanType: 3, desen: '56789ABCD', bloktakiVeriSayisi: 2, yonType: 1, x: 29 },
    kitapcik({ x: 33, desen: 'AB' }),
    ...[0, 1, 2, 3, 4].map(i =>
      cevaplar(1, 20, { x: i * 6, y: 32, desen: 'ABCD', dersId: i + 1, etiket: `Ders ${i}` }),
    ),
  ),
  form(3, 2, numara(5), kitapcik({ x: 8, desen: 'AB' }), cevaplar(4, 20, { y: 14 })),
  form(
    3,
    1,
    numara(4),
    cevaplar(3, 10, { x: 6, yonType: 1, desen: 'ABCD' }),
    cevaplar(2, 20, { x: 18, ilkSoruNumarasi: 31 }),
  ),
  form(2, 2, numara(4), cevaplar(2, 10, { y: 13, desen: 'ABCDE' })),
  form(2, 1, numara(4), cevaplar(3, 12, { x: 6, desen: 'ABCDE', etiketiGizle: 1 })),
  form(1, 2, numara(3, { yonType: 2 }), cevaplar(2, 11, { y: 5, desen: 'ABCD' })),
]

/** The same form but for one small thing. Its sheets are another form's all the same. */
export const benzerFormlar = (form: OptikForm): OptikForm[] => {
  const son = form.alanlar!.at(-1)!
  const degistir = (degerler: Alan): OptikForm => ({
    ...form,
    alanlar: form.alanlar!.map(alan => (alan === son ? { ...alan, ...degerler } : alan)),
  })
  return [
    degistir({ desen: son.desen.slice(0, -1) }),
    degistir({ bloktakiVeriSayisi: son.bloktakiVeriSayisi - 1 }),
    degistir({ y: son.y + 1 }),
    { ...form, alanlar: form.alanlar!.filter(alan => alan !== son) },
  ]
}
