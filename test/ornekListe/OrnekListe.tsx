/*
 * Sets up a record list and its edit form over a store in localStorage, with just enough fields to
 * try the shared list and form code. List and form pass `adet` along instead of a store object,
 * and each builds its own KisiDeposu from it. These meet in the same stored data because the
 * number names it.
 */
import { bosBirakilamazDogrula } from '../../src/common/alanlar/dogrulama'
import { ekranAc } from '../../src/common/katmanlar/gezgin'
import { ekranlar } from '../../src/ekranlar'
import { dogalKarsilastir } from '../../src/i18n/siralama'
import { kayitFormu } from '../../src/lists/KayitFormu'
import { kayitListesi } from '../../src/lists/KayitListesi'
import type { KayitFormArgumani } from '../../src/lists/kayitFormTanimi'
import type { KayitListeTanimi } from '../../src/lists/kayitListeTanimi'
import { type Kisi, KisiDeposu } from './kisiler'

/** `adet` names the store, as plain data: a form that is opened again after a reload has nothing else. */
interface DepoArgumani {
  adet: number
}

const KisiFormu = kayitFormu<Kisi, KayitFormArgumani<Kisi> & DepoArgumani>(({ adet }) => {
  const depo = new KisiDeposu(adet)
  return {
    oge: 'ogrenci',
    // The id 0 is a placeholder; the store's `ekle` puts a real one in its place.
    yeni: () => ({ id: 0, ad: '', sinif: '', kalici: false }),
    ad: kisi => kisi.ad,
    alanlar: [
      { alan: 'ad', etiket: 'adSoyad', dogrula: bosBirakilamazDogrula },
      { alan: 'sinif', etiket: 'sinif' },
    ],
    adiylaBul: async ad => depo.kisiler.find(kisi => kisi.ad === ad),
    depo,
  }
})
// By its name there it is opened again.
KisiFormu.displayName = 'KisiFormu'
Object.assign(ekranlar, { KisiFormu })

/** A member of the record lists, as short as the real ones. */
export const OrnekListe = kayitListesi<
  Kisi,
  DepoArgumani & { secim?: KayitListeTanimi<Kisi>['secim']; gruplu?: true }
>(({ adet, secim, gruplu }) => ({
  oge: 'ogrenci',
  baslik: 'ogrenciler',
  sahip: -1000,
  // Reads through a new store at each call, so changes saved by the form are seen.
  kayitlar: async () => new KisiDeposu(adet).kisiler,
  satir: ({ ad, sinif, kalici }) => ({ ad, alt: sinif, altSon: kalici ? 'Kalıcı' : undefined }),
  arananMetinler: ({ ad, sinif }) => [ad, sinif],
  siralamaTurleri: [
    'ad',
    { metin: 'sinif', karsilastir: (a, b) => dogalKarsilastir(a.sinif, b.sinif) },
    'tarih',
  ],
  // A copy takes over the name alone, so neither `id` nor `kalici` comes from the original.
  klonla: ({ ad }) => ({ ad }),
  ekle: taslak => ekranAc(KisiFormu, { adet, taslak }),
  duzenle: kayit => ekranAc(KisiFormu, { adet, kayit }),
  sil: kisi => new KisiDeposu(adet).sil(kisi),
  secim,
  ...(gruplu && {
    // The sample classes run from 9 to 12, but there is no group for 12, so a grouped list also
    // has records that match none.
    gruplar: () =>
      [9, 10, 11].map(id => ({
        id,
        satir: kisiler => ({
          ad: `${id}. sınıflar`,
          adSon: `${kisiler.length}`,
          renk: '#43a0475a',
        }),
      })),
    // Parsing stops at the dash: "10-B" gives 10. An empty class gives NaN, which equals no
    // group's id.
    grupNo: ({ sinif }) => Number.parseInt(sinif, 10),
  }),
}))
