/*
 * Runs raporDosyalariOlustur on a small sample exam and checks what a user would notice: names and
 * order of the files, the warning, the progress and the written text. The requests go through
 * dosyalar, which fills in whatever a test leaves out, so a test names only what it is about. The
 * texts and the language have to be loaded first, because file names and expected values are
 * Turkish.
 */
import '../../../test/tuvalYerine'
import { reaction } from 'mobx'
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { Iptal, Uyari } from '../../common/hatalar'
import { Calisma } from '../../common/komut'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { raporuHazirla } from '../hazirRapor'
import { raporTurleri } from '../kinds/raporTurleri'
import type { RaporCiktiSecenekleri } from '../raporAyarlari'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import { raporDosyalariOlustur } from './raporCiktisi'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

/**
 * Each triple adds up to the ten questions of the lesson. The third student has no class on
 * purpose: the cases for tables and sheets without a class name rest on that.
 */
const veri = ornekSinav({ Matematik: 10 }, [
  { ad: 'Çağla Işık', no: '12', sinif: '9-A', cevaplar: [[8, 0, 2]] },
  { ad: 'Can Ünal', no: '7', sinif: '9-B', cevaplar: [[6, 4, 0]] },
  { ad: 'Ömer Şen', no: '25', sinif: '', cevaplar: [[10, 0, 0]] },
])
/**
 * The base of every request: a test turns on just the outputs that it spreads over this.
 */
const HICBIRI: RaporCiktiSecenekleri = {
  pdf: false,
  excel: false,
  metin: false,
  csv: false,
  grafik: false,
  zip: false,
  ayrintiliAd: false,
  grupDosyalari: false,
}
/**
 * All formats, but not packing, splitting or long names, which the cases add for themselves.
 */
const HEPSI = { pdf: true, excel: true, metin: true, csv: true, grafik: true }

interface Istek {
  anahtar?: string
  cikti?: Partial<RaporCiktiSecenekleri>
  secenekler?: Partial<RaporSecenekleri>
  yazdirma?: boolean
  calisma?: Calisma
}
function dosyalar({ anahtar = 'sinav_net_basit', cikti, secenekler, yazdirma, calisma }: Istek) {
  const tur = raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
  const tumSecenekler = { ...VARSAYILAN_SECENEKLER, ...secenekler }
  return raporDosyalariOlustur(
    raporuHazirla(tur, veri, 'Deneme 1', tumSecenekler),
    { ...HICBIRI, ...cikti },
    calisma ?? new Calisma('test', true),
    { yazdirma },
  )
}
/**
 * Keeps the order in which the files are handed over, so the comparison below checks the order
 * too.
 */
const adlar = async (istek: Istek) =>
  (await dosyalar(istek)).map(({ ad, uzanti }) => `${ad}.${uzanti}`)

// The expected order is that of the job list: the PDF of the tables, then txt, csv and xlsx, and
// the charts last.
test.each<[string, Istek, string[]]>([
  [
    'every kind of file comes from one report',
    { cikti: HEPSI },
    ['Basit.pdf', 'Basit.txt', 'Basit.csv', 'Basit.xlsx', 'Basit Grafik.pdf'],
  ],
  [
    'each table gets its file, also without a class',
    { cikti: { csv: true, grupDosyalari: true, ayrintiliAd: true } },
    [
      'Deneme 1 Matematik 9-A Basit.csv',
      'Deneme 1 Matematik 9-B Basit.csv',
      'Deneme 1 Matematik Basit.csv',
    ],
  ],
  [
    'small keys of several booklets are cut from one printout',
    { anahtar: 'sinav_mini_cevap_anahtari', cikti: { pdf: true, grupDosyalari: true } },
    ['Mini cevap anahtarı.pdf'],
  ],
  ['packed they are one file', { cikti: { ...HEPSI, zip: true } }, ['Basit.zip']],
  [
    'what is printed is one PDF, whatever else is chosen',
    { cikti: { ...HEPSI, grafik: false, zip: true, grupDosyalari: true }, yazdirma: true },
    ['Basit.pdf'],
  ],
  [
    'each student gets a sheet, and hidden names don’t stand in its name',
    {
      anahtar: 'sinav_ogrenci_sonuclari',
      cikti: { ...HEPSI, grupDosyalari: true },
      secenekler: { gizlemeTuru: 1 },
    },
    [
      'Ç*** I*** 1*** 9-A Öğrenci sonuçları.pdf',
      'C*** Ü*** 7*** 9-B Öğrenci sonuçları.pdf',
      'Ö*** Ş*** 2*** Öğrenci sonuçları.pdf',
    ],
  ],
])('%s', async (_, istek, beklenen) => {
  expect(await adlar(istek)).toEqual(beklenen)
})

test('with nothing chosen the teacher is told', async () => {
  // All outputs are off, so no job comes about and the warning is thrown before any file is begun.
  await expect(dosyalar({})).rejects.toThrow(Uyari)
})

test('it tells how far it is, and cancelled at a table it hands nothing over', async () => {
  const calisma = new Calisma('test', true)
  const goruldu: string[] = []
  // Listens to the progress text and cancels from within, at the moment the second table is
  // announced.
  const birak = reaction(
    () => calisma.ilerleme,
    metin => {
      // Only the first two lines are compared: the count of steps and the name of the part.
      goruldu.push(metin.split('\n').slice(0, 2).join(' '))
      if (metin.includes('9-B')) calisma.iptalEt()
    },
  )
  await expect(dosyalar({ cikti: HEPSI, calisma })).rejects.toThrow(Iptal)
  birak()
  // The PDF of the tables comes first and has three parts, one for each table. Its third part is
  // missing here because the work stopped at the second.
  expect(goruldu).toEqual(['1 / 9 Matematik 9-A', '2 / 9 Matematik 9-B'])
})

test('text in files is that of the screen, with every Turkish letter; numbers are written as Turkish programs read them', async () => {
  const [csv] = await dosyalar({ cikti: { csv: true } })
  // The comma is the decimal mark, as in 8,0, so the fields are parted by semicolons.
  expect(await csv!.icerik.text()).toContain('1;12;9-A;Çağla Işık;8,0;40,0\n')
})
