/*
 * Describes the report that gives each student of an exam a set of pages. `karneleriOlustur` makes
 * the results by class, and both the screen view and the PDF documents are built from them, one
 * document for each student.
 */
import PersonOutlined from '@mui/icons-material/PersonOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { ayarlar } from '../../store/ayar'
import { karneleriOlustur } from '../karne/karneler'
import { karneSayfalari } from '../karne/karneSayfalari'
import { ogrenciAdi } from '../karne/ogrenciAdi'
import { dersHarfTakimi, raporAyari } from '../raporAyarlari'
import { gore } from '../raporSecenekleri'
import { ulusalSiralamalar } from './dersRaporlari'
import { asilSiralama } from './dersSonuclari'
import { raporTuru } from './raporTuru'

const ayar = ayarlar(ayarSahipleri.sinav_ogrenci_sonuclari, raporAyari)
/**
 * The number picks a setting under this kind's owner: 1 is the count of lesson letters, 2 to 5 are
 * the sections below. `baslik` is spread last and so wins over a title from the shared set.
 */
const bolum = <B extends 'grafik' | 'cevaplar' | 'kazanim' | 'kazanimAnaliz'>(
  no: number,
  baslik: B,
) => ({
  ...ayar(no, 0),
  ...secenekTakimlari.goster,
  baslik,
})

export const ogrenciSonuclari = [
  raporTuru({
    anahtar: 'sinav_ogrenci_sonuclari',
    bolum: 'ayrintiliRaporlar',
    baslik: 'ogrenciSonuclari',
    Ikon: PersonOutlined,
    secenekler: {
      siralama: [gore.ad, gore.numara, gore.puan, gore.net],
      ondalikliSayiBasamakAdedi: true,
      dersHarfSayisi: { ...ayar(1, 3), ...dersHarfTakimi },
      gizlemeTuru: true,
      gizlenecek: true,
    },
    ciktiSecenekleri: {
      grafik: bolum(2, 'grafik'),
      cevaplar: bolum(3, 'cevaplar'),
      kazanim: bolum(4, 'kazanim'),
      kazanimAnaliz: bolum(5, 'kazanimAnaliz'),
    },
    ekSecenekler: { siralama: ulusalSiralamalar },
    sunulmayinca: { siralama: asilSiralama },
    sonuclar: karneleriOlustur,
    // Imported on demand, so the component is loaded when the view is first asked for.
    gorunum: () => import('../karne/OgrenciSonuclariGorunumu'),
    belgeler: (siniflar, secenekler, { formSeti }) =>
      siniflar.flatMap(({ karneler }) =>
        karneler.map(karne => ({
          ad: ogrenciAdi(karne, secenekler),
          // Pages are laid out only when this is called, so a list of all names costs no layout.
          icerik: () => karneSayfalari([karne], formSeti.optikForm, secenekler),
        })),
      ),
  }),
]
