import { bosBirakilamazDogrula } from '../../src/common/dogrulama'
import { ekranAc } from '../../src/common/gezgin'
import { dogalKarsilastir } from '../../src/i18n/siralama'
import { kayitFormu } from '../../src/lists/KayitFormu'
import { kayitListesi } from '../../src/lists/KayitListesi'
import type { KayitFormArgumani } from '../../src/lists/kayitFormTanimi'
import type { KayitListeTanimi } from '../../src/lists/kayitListeTanimi'
import type { Kisi, KisiDeposu } from './kisiler'

const KisiFormu = kayitFormu<Kisi, KayitFormArgumani<Kisi> & { depo: KisiDeposu }>(({ depo }) => ({
  oge: 'ogrenci',
  yeni: () => ({ id: 0, ad: '', sinif: '', kalici: false }),
  ad: kisi => kisi.ad,
  alanlar: [
    { alan: 'ad', etiket: 'adSoyad', dogrula: bosBirakilamazDogrula },
    { alan: 'sinif', etiket: 'sinif' },
  ],
  adiylaBul: async ad => depo.kisiler.find(kisi => kisi.ad === ad),
  depo,
}))

/** A member of the record lists, as short as the real ones. */
export const OrnekListe = kayitListesi<
  Kisi,
  { depo: KisiDeposu; secim?: KayitListeTanimi<Kisi>['secim']; gruplu?: true }
>(({ depo, secim, gruplu }) => ({
  oge: 'ogrenci',
  baslik: 'ogrenciler',
  sahip: -1000,
  kayitlar: async () => depo.kisiler,
  satir: ({ ad, sinif, kalici }) => ({ ad, alt: sinif, altSon: kalici ? 'Kalıcı' : undefined }),
  arananMetinler: ({ ad, sinif }) => [ad, sinif],
  siralamaTurleri: [
    'ad',
    { metin: 'sinif', karsilastir: (a, b) => dogalKarsilastir(a.sinif, b.sinif) },
    'tarih',
  ],
  klonla: ({ ad }) => ({ ad }),
  ekle: taslak => ekranAc(KisiFormu, { depo, taslak }),
  duzenle: kayit => ekranAc(KisiFormu, { depo, kayit }),
  sil: depo.sil,
  secim,
  ...(gruplu && {
    gruplar: () =>
      [9, 10, 11].map(id => ({
        id,
        satir: kisiler => ({
          ad: `${id}. sınıflar`,
          adSon: `${kisiler.length}`,
          renk: '#43a0475a',
        }),
      })),
    grupNo: ({ sinif }) => Number.parseInt(sinif, 10),
  }),
}))
