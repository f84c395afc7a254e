import { Divider } from '@mui/material'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ogrenciler } from '../../db/kayitlar'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir, metinKarsilastir } from '../../i18n/siralama'
import type { KayitListeController } from '../../lists/KayitListeController'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { Ogrenci } from '../../model/tablolar'
import { BosOgrenciListesi } from './BosOgrenciListesi'
import { OgrenciListesiController } from './OgrenciListesiController'
import { OgrenciResmi } from './OgrenciResmi'
import { OkulSinifFiltresi } from './OkulSinifFiltresi'
import { okulVeSinifFiltresi, sinifAdiUzunlukKontrolu } from './ogrenciListesiAyarlari'
import { ogrenciListesiMenusu, ogrenciSatirMenusu } from './ogrenciMenuleri'
import { TelefonUzunlukAyarSatiri } from './TelefonUzunlukAyarSatiri'

export interface OgrencilerControllerArgument {
  /** Answers the student that is tapped. */
  tekSecim?: boolean
  /** Opened to keep the scores that students bring along. */
  menudenAcildi?: boolean
}

const SAHIP = ayarSahipleri.OgrenciListesi

export function ogrenciListesiTanimi(
  liste: KayitListeController<Ogrenci>,
  { tekSecim = false, menudenAcildi = false }: OgrencilerControllerArgument = {},
): KayitListeTanimi<Ogrenci> {
  const c = new OgrenciListesiController(liste, menudenAcildi)
  return {
    oge: 'ogrenci',
    baslik: 'ogrenciler',
    sahip: SAHIP,
    yukle: c.yukle,
    yuklenince: c.siniflariKontrolEt,
    satir: ogrenci => ({
      ad: ogrenci.adSoyad,
      alt: yerelRakamliMetin(ogrenci.numara),
      altSon: ogrenci.sinif,
      on: <OgrenciResmi ogrenci={ogrenci} resimler={c.resimler} />,
    }),
    arananMetinler: ({ adSoyad, sinif, numara }) => [adSoyad, sinif, numara],
    siralamaTurleri: [
      { metin: 'ad', karsilastir: (a, b) => metinKarsilastir(a.adSoyad, b.adSoyad) },
      { metin: 'ogrenciNumara', karsilastir: (a, b) => a.numara - b.numara },
      { metin: 'sinif', karsilastir: (a, b) => dogalKarsilastir(a.sinif, b.sinif) },
      { metin: 'tarih', karsilastir: (a, b) => a.id - b.id },
    ],
    varsayilanSiralama: 1,
    menu: ortak => ogrenciListesiMenusu(c, ortak),
    satirMenusu: (_, ortak) => ogrenciSatirMenusu(ortak),
    ayarlar: ([kayitSayisi, ...siralama]) => [
      kayitSayisi!,
      okulVeSinifFiltresi,
      ...siralama,
      <Divider key="ayrac" component="li" />,
      sinifAdiUzunlukKontrolu,
      <TelefonUzunlukAyarSatiri key="telefon" />,
    ],
    sil: (ogrenci, toplu) => ogrenciler.sil(ogrenci, toplu),
    ekle: () => c.ogrenciFormuAc(),
    duzenle: c.ogrenciFormuAc,
    filtreCubugu: <OkulSinifFiltresi c={c} />,
    get suz() {
      return c.suz
    },
    bosGorunum: <BosOgrenciListesi okulEkle={c.okulEkle} />,
    secim: tekSecim ? 'tek' : undefined,
  }
}

export default kayitListesi(ogrenciListesiTanimi)
