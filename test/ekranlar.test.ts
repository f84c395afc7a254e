import { expect, test } from 'vitest'
import ortakEn from '../public/assets/_standart/dil/en.json'
import ortakTr from '../public/assets/_standart/dil/tr.json'
import uygulamaEn from '../public/assets/dil/en.json'
import uygulamaTr from '../public/assets/dil/tr.json'
import type { DuzAnahtar } from '../src/i18n/anahtarlar'
import { dilListesi } from '../src/i18n/diller'
import { kusurlar } from './kusurlar'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

const tr = { ...ortakTr, ...uygulamaTr }
const en = { ...ortakEn, ...uygulamaEn }

/** A form, a class and what is made of them; the same in every language. */
type Metin = DuzAnahtar | 'LGS' | '8-A' | '8-A 1'

async function kayitlar() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  const ogrenci = { adSoyad: 'Işıl İnce', numara: 12, sinif: '8-A' }
  await veri.ogrenciler.ekle(yeniKayit(veri.ogrenciTablosu, ogrenci))
}

/** The way from home to each screen, by the texts that are tapped, and a text that it shows. Who adds a screen adds its way. */
const EKRANLAR: readonly {
  yol: readonly Metin[]
  /** From a list to its page for new records. */
  ekle?: true
  gorulen: Metin
}[] = [
  { yol: [], gorulen: 'formlar' },
  { yol: ['formlar'], gorulen: 'LGS' },
  { yol: ['formlar', 'LGS'], gorulen: 'disariAktar' },
  { yol: ['formlar', 'LGS', 'disariAktar'], gorulen: 'LGS' },
  { yol: ['formlar', 'LGS', 'disariAktar', 'ayarlar'], gorulen: 'zebraDeseni' },
  { yol: ['formlar', 'LGS', 'ogrencileriOptikFormaYaz'], gorulen: '8-A' },
  {
    yol: ['formlar', 'LGS', 'ogrencileriOptikFormaYaz', '8-A', 'kaydet', 'tamam'],
    gorulen: 'birlestirmeAyarlari',
  },
  {
    yol: ['formlar', 'LGS', 'ogrencileriOptikFormaYaz', '8-A', 'kaydet', 'tamam', 'tamam'],
    gorulen: '8-A 1',
  },
  { yol: ['ogrenciler'], gorulen: 'okul' },
  { yol: ['ogrenciler'], ekle: true, gorulen: 'anneTelefon' },
  { yol: ['sayfalar', 'sayfalar', 'okullar'], ekle: true, gorulen: 'okul' },
  { yol: ['raporlar'], gorulen: 'sinavRaporlariAciklama' },
  { yol: ['sayfalar'], gorulen: 'uygulamayiPaylas' },
  { yol: ['sayfalar', 'hakkinda'], gorulen: 'yenilikler' },
  { yol: ['sayfalar', 'ayarlar'], gorulen: 'tema' },
  { yol: ['sayfalar', 'ayarlar', 'tema'], gorulen: 'parlak' },
  { yol: ['sayfalar', 'ayarlar', 'dil'], gorulen: 'dilAyarlari' },
]

const telefonlar = [
  { ad: 'a Turkish phone', dil: 'tr-TR', metinler: tr },
  { ad: 'an English phone in the dark', dil: 'en-US', koyu: true, metinler: en },
  { ad: 'an Arabic phone, in English from right to left', dil: 'ar-SA', metinler: en },
  {
    ad: 'a phone with very large text and the classic look',
    dil: 'tr-TR',
    metinler: tr,
    ayarlar: [
      ['metinOlcekleme', 'cokBuyuk'],
      ['gorunum', 'klasik'],
    ],
  },
] satisfies {
  ad: string
  dil: string
  koyu?: boolean
  metinler: typeof tr
  ayarlar?: [DuzAnahtar, DuzAnahtar][]
}[]

test.each(telefonlar)(
  'every screen is whole on $ad',
  async ({ metinler, ayarlar, ...secim }) => {
    const telefon = await telefonAl({ ...secim, kayitlar })
    const yazi = (metin: Metin) => (metin in metinler ? metinler[metin as DuzAnahtar] : metin)
    const dokun = (yol: readonly Metin[]) => telefon.dokun(...yol.map(yazi))
    for (const ayar of ayarlar ?? []) {
      await dokun(['sayfalar', 'ayarlar', ...ayar])
      await telefon.baslat()
    }

    const yabanci = new Set(Object.values(metinler === tr ? en : tr))
    for (const metin of Object.values(metinler)) yabanci.delete(metin)
    // The picker names each language in English too.
    for (const { ingilizceAd } of dilListesi) yabanci.delete(ingilizceAd)

    for (const { yol, ekle, gorulen } of EKRANLAR) {
      await dokun(yol)
      if (ekle) await telefon.sayfa.locator('.MuiFab-root:visible').tap()
      await telefon.gor(yazi(gorulen))
      const satirlar = (await telefon.sayfa.locator('#kok').innerText()).split('\n')
      expect
        .soft(
          satirlar.filter(satir => yabanci.has(satir)),
          `${yol}`,
        )
        .toEqual([])
      expect.soft(await kusurlar(telefon), `${yol}`).toEqual([])
      await telefon.baslat()
    }
  },
  300_000,
)
