/*
 * Fills templates from small made-up exams and compares whole messages, from the words of the
 * template through the field finder to the ranked papers. The app's language is state that all
 * tests here share: Turkish is loaded once at the start, and a test that changes it has to put it
 * back.
 */
import { readFile } from 'node:fs/promises'
import { beforeAll, expect, test, vi } from 'vitest'
import { ornekSinav } from '../../test/ornekRapor'
import { dilYukle } from '../i18n/dilDosyalari'
import { yereliKaydet } from '../i18n/yerel'
import { yeniKayit } from '../model/tablo'
import { sinavGrupTablosu } from '../model/tablolar'
import type { SinavRaporVerisi } from '../report/raporVerisi'
import { kutuDeposunuBaslat } from '../store/kutular'
import { standartMesajSablonlari } from './hazirSablonlar'
import { alanEtiketi, sutunTurleri, sutunTuruBulucu } from './mesajAlanlari'
import { sablonuAyir } from './mesajMetni'
import {
  kagitlariSirala,
  type MesajSecenekleri,
  mesajSiralamalari,
  sonucMesajlariniOlustur,
} from './sinavMesajlari'

/**
 * The choice is saved first and its texts are loaded after; both must be done before a heading or
 * message is made.
 */
async function dilSec(dilKodu: string) {
  yereliKaydet({ dilKodu })
  await dilYukle({ dilKodu })
}
beforeAll(async () => {
  // Answers every fetch from the `public` folder on disk, so no server is needed. The path has to
  // begin with a slash, as it is joined to the folder's name.
  vi.stubGlobal(
    'fetch',
    async (yol: string) =>
      new Response(await readFile(new URL(`../../public${yol}`, import.meta.url))),
  )
  await kutuDeposunuBaslat()
  await dilSec('tr')
})

const SECENEKLER: MesajSecenekleri = { siralama: '3', siraAtlanir: false }
const satirlar = async (sablon: string, veri: SinavRaporVerisi, secenekler = SECENEKLER) =>
  sonucMesajlariniOlustur(veri, sablonuAyir(sablon, await sutunTuruBulucu()), secenekler)
const mesajlar = async (...secim: Parameters<typeof satirlar>) =>
  (await satirlar(...secim)).map(({ mesaj }) => mesaj)

/**
 * The outcome belongs to questions 1, 2 and 8. With 7 right and 1 wrong in maths, Çağla reaches
 * two of the three, hence the 66.67 % expected below.
 */
const kazanim = { id: 7, kazanim: 'Kümeler', kazanimGrupId: 0, degisimZamani: 0 }
const ornek = ornekSinav(
  { Matematik: 10, Fizik: 4 },
  [
    {
      ad: 'Çağla Işık',
      no: '12',
      sinif: '9-A',
      cevaplar: [
        [7, 1, 2],
        [4, 0, 0],
      ],
    },
    {
      ad: 'Can Ünal',
      no: '7',
      sinif: '9-B',
      cevaplar: [
        [10, 0, 0],
        [4, 0, 0],
      ],
    },
  ],
  {
    kazanimlar: [kazanim],
    soruKazanimlari: [1, 2, 8].map(soruNo => ({
      id: soruNo,
      degisimZamani: 0,
      sinavId: 1,
      dersId: 101,
      soruNo,
      kazanimId: 7,
    })),
  },
)
/**
 * Months count from 0, so `gun(2)` is 5 March, in seconds. Noon UTC keeps that date in time zones
 * less than twelve hours away.
 */
const gun = (ay: number) => Date.UTC(2026, ay, 5, 12) / 1000
const sinav = { ...ornek.formSeti.sinav, tarihOlusturulma: gun(2), degisimZamani: gun(3) }
const veri = { ...ornek, formSeti: { ...ornek.formSeti, sinav } }

test('a template with every field says what is on the paper', async () => {
  const sablon = sutunTurleri.map(tur => `${tur}= ${alanEtiketi(tur)} `).join('\n')
  const sinavGrup = yeniKayit(sinavGrupTablosu, { ad: 'Bahar' })
  // Çağla's message is the second, since Can has all 14 answers right and ranks first.
  const [, ikinci] = await mesajlar(sablon, veri, { ...SECENEKLER, sinavGrup })
  // The template puts a blank behind each tag, which is taken off at line ends before comparing.
  // The net is 11 right less a quarter for the one wrong, 10.75; for maths alone it is 6.75, shown
  // with one decimal as 6.8.
  expect(ikinci!.replaceAll(' \n', '\n')).toBe(`adSoyad= Çağla Işık
sinif= 9-A
numara= 12
sinavTarihi= 05.03.2026
guncellemeTarihi= 05.04.2026
sinavAdi= Bahar-Deneme 1
dogru= 11
yanlis= 1
bos= 2
net= 10.75
puan= 53.75
siralama= 2
sinavaKatilanOgrenciSayisi= 2
soruSayisi= 14
dersNetleriOzet=
Matematik Net : 6.8
Puan : 33.8
Fizik Net : 4.0
Puan : 20.0

dersNetleriDetayli=
Matematik
Doğru : 7
Yanlış : 1
Boş : 2
Net : 6.8
Puan : 33.8

Fizik
Doğru : 4
Yanlış : 0
Boş : 0
Net : 4.0
Puan : 20.0

kazanimAnaliz=

Matematik
Kümeler (Doğru : 66.67 %)`)
})

test('nothing is told of an outcome whose questions have no answer in the key', async () => {
  const anahtar = veri.formSeti.anahtar.map(soru => ({ ...soru, yanitType: 0 }))
  const anahtarsiz = { ...veri, formSeti: { ...veri.formSeti, anahtar } }
  // The field is empty for both papers, and the blank in front of it is gone too: messages come
  // out trimmed.
  expect(await mesajlar(`- ${alanEtiketi('kazanimAnaliz')}`, anahtarsiz)).toEqual(['-', '-'])
})

test('a national exam has its scores in place of the points', async () => {
  const puan = (ad: string, deger: number) => ({ ad, deger, enFazla: 500 })
  const ulusal = ornekSinav(
    { Matematik: 10 },
    [{ ad: 'Çağla', no: '1', sinif: '', cevaplar: [[10, 0, 0]] }],
    {
      denemeType: 2,
      ulusalPuanlar: new Map([
        [1001, { puanlar: [puan('TYT', 300)], yerlestirmePuanlari: [puan('TYT-Y', 312.345)] }],
      ]),
    },
  )
  // Each score gets a line of its own, and 312.345 is rounded to 312.35. The lone blank is the one
  // between the two tags. The lesson has no line for points here.
  expect(await mesajlar('#Puan #Özet_ders_sonuçları', ulusal)).toEqual([
    'TYT:300.0\nTYT-Y:312.35\n \nMatematik Net : 10.0',
  ])
  expect(mesajSiralamalari(ulusal).map(([, ad]) => ad)).toEqual(['Net', 'TYT', 'TYT-Y'])
})

// Each row has the template, the text expected for Çağla, and the tags that must be reported as
// unfilled. In "_#Net_" the last underscore stays as text, since no letter or digit follows it,
// whereas the "ice" of "#Netice" goes on with the name and so prevents a match.
test.each([
  // Without any tag each heading is a field, as it stands.
  ['  Numara Net net (Net) Ad_soyad Student ', '12 10.75 net (Net) Çağla Işık Student', []],
  ['#1 okul: Net', '#1 okul: 10.75', []],
  // Else only tags are, in any language, and up to the end of their names.
  ['Net : #net, Numara: #numara', 'Net : 10.75, Numara: 12', []],
  ['#Full_name #Exam_Name', 'Çağla Işık Deneme 1', []],
  ['Sayın #Ad_soyad’ın velisi (#Net) *#Puan* _#Net_\n#Sınıf\n#Boş.', null, []],
  ['#Ad_soyad#Net', 'Çağla Işık10.75', []],
  ['#Yok, #Netice #Puan', '#Yok, #Netice 53.75', ['#Yok', '#Netice']],
])('the template "%s" is filled', async (sablon, beklenen, eksikler) => {
  // Looked up by number, because the messages come in order of rank and not of input.
  const satir = (await satirlar(sablon, veri)).find(({ kagit }) => kagit.numara === '12')!
  // Null in the table stands for this text, which spans several lines.
  expect(satir.mesaj).toBe(
    beklenen ?? 'Sayın Çağla Işık’ın velisi (10.75) *53.75* _10.75_\n9-A\n2.',
  )
  expect(satir.eksikler).toEqual(eksikler)
})

test('a field that a paper leaves empty is named', async () => {
  const [sinifsiz] = await satirlar(
    '#Sınıf #Net',
    ornekSinav({ Matematik: 1 }, [{ ad: 'Can', no: '1', sinif: '', cevaplar: [[1, 0, 0]] }]),
  )
  // The tag is reported as the template has it, though it is a known field: its value is empty.
  expect(sinifsiz!.eksikler).toEqual(['#Sınıf'])
})

test('ready-made templates are filled wholly, also after a change of language', async () => {
  for (const [dil, sonraki] of [
    ['en', 'tr'],
    ['tr', 'en'],
  ] as const) {
    await dilSec(dil)
    const sablonlar = standartMesajSablonlari()
    // The template keeps the tags of the language it was made in, while the second round fills it
    // in the other one. This also needs the field finder to be made anew when the language
    // changes.
    for (const gosterilen of [dil, sonraki]) {
      await dilSec(gosterilen)
      for (const { mesaj } of sablonlar)
        for (const metin of await mesajlar(mesaj, veri)) {
          // A leftover "#" or "_" would be a tag that no field was found for.
          expect(metin).not.toMatch(/#|UNDEFINED|_/)
          expect(metin).toMatch(/Çağla Işık|Can Ünal/)
        }
    }
  }
  // Needed for the sentence below and for the tests that follow.
  await dilSec('tr')
  expect(await mesajlar(standartMesajSablonlari()[0]!.mesaj, veri)).toContain(
    'Sayın velimiz, öğrenciniz Çağla Işık, 05.03.2026 tarihinde yapılan Deneme 1 sınavından 53.75 puan almıştır. Bilginize',
  )
})

test.each<[string, Partial<MesajSecenekleri>, string[]]>([
  ['the same score has the same rank', {}, ['1 Ece', '1 Can', '2 Ada', '3 Su']],
  ['a rank is skipped after it', { siraAtlanir: true }, ['1 Ece', '1 Can', '3 Ada', '4 Su']],
  ['one class is ranked for itself', { sinif: '9-B' }, ['1 Can', '2 Su']],
])('%s', (_, secenekler, beklenen) => {
  // Whatever isn't right is left blank, never wrong, so the number of right answers alone sets the
  // order: 9 for Ece and Can, 8 for Ada, 2 for Su.
  const kisi = (ad: string, sinif: string, dogru: number) => ({
    ad,
    no: '',
    sinif,
    cevaplar: [[dogru, 0, 10 - dogru]] as const,
  })
  const sinif = ornekSinav({ Matematik: 10 }, [
    kisi('Su', '9-B', 2),
    kisi('Ece', '9-A', 9),
    kisi('Ada', '9-A', 8),
    kisi('Can', '9-B', 9),
  ])
  const siralilar = kagitlariSirala(sinif, { ...SECENEKLER, ...secenekler })
  // After two papers with rank 1, Ada is 2 or, when ranks are skipped, 3. Within 9-B Su moves from
  // 3 to 2, as the others no longer count.
  expect(siralilar.map(({ kagit, sira }) => `${sira} ${kagit.adSoyad}`)).toEqual(beklenen)
})
