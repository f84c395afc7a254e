/*
 * Defines two reports on the answer key: a full table per lesson, and a small key with its own
 * view and documents. For the table, the key's records are grouped by question and spread over one
 * column per booklet. The lesson carries its list of columns along, and the table definition reads
 * the answers by position in that list. Both reports are registered through raporTuru.
 */
import KeyOutlined from '@mui/icons-material/KeyOutlined'
import VpnKeyOutlined from '@mui/icons-material/VpnKeyOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { grupla } from '../../common/grupla'
import { secenekHarfleri } from '../../exam/grading/cevapAnahtari'
import { yazi } from '../../i18n/metinler'
import { yanitMetni } from '../../model/yanitType'
import { formDersleri } from '../formDersleri'
import { miniAnahtar, miniAnahtarBelgeleri } from '../pano/miniAnahtar'
import { artanMi, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import type { TabloTanimi } from '../tables/raporTablosuYaz'
import { sayiyaGore, sirala } from '../tables/siralama'
import { ogrenciSayisi } from './ortakSecenekler'
import { raporTuru } from './raporTuru'

/** One question, with its answer in each booklet. */
interface AnahtarSatiri {
  readonly soruNo: number
  /**
   * Runs parallel to the columns of the lesson: the answer at position 1 belongs to the second
   * booklet.
   */
  readonly cevaplar: readonly string[]
}

function dersAnahtarlari({ formSeti }: SinavRaporVerisi, secenekler: RaporSecenekleri) {
  const { anahtar, optikForm, kitapciklar } = formSeti
  // An exam without booklets still needs one column. Its undefined name later makes the heading
  // fall back to the general word for answer.
  const sutunlar = kitapciklar.length > 0 ? kitapciklar : [undefined]
  return formDersleri(formSeti).map(({ id, ad }) => {
    const harfler = secenekHarfleri(optikForm, id)
    // A question can have one record per booklet; these come together here under its number.
    const sorular = grupla(
      anahtar.filter(({ dersId }) => dersId === id),
      ({ soruNo }) => soruNo,
    )
    const satirlar = [...sorular].map(([soruNo, kayitlar]): AnahtarSatiri => {
      // Booklets are matched by their position, counted from zero: the second column looks for
      // kitapcikType 1. Without a record the value is 0, which means no answer and leaves the cell
      // empty. If there are several records for one booklet, the first counts.
      const cevabi = (kitapcik: number) =>
        kayitlar.find(({ kitapcikType }) => kitapcikType === kitapcik)?.yanitType ?? 0
      return { soruNo, cevaplar: sutunlar.map((_, i) => yanitMetni(cevabi(i), harfler)) }
    })
    return {
      ad,
      sutunlar,
      satirlar: sirala(
        satirlar,
        sayiyaGore(({ soruNo }) => soruNo),
        artanMi(secenekler),
      ),
    }
  })
}

export const anahtarRaporlari = [
  raporTuru({
    anahtar: 'sinav_cevap_anahtari',
    bolum: 'digerRaporlar',
    baslik: 'cevapAnahtari',
    Ikon: KeyOutlined,
    secenekler: { siralamaYonu: true },
    sonuclar: dersAnahtarlari,
    tablolar: (dersler): TabloTanimi<AnahtarSatiri>[] =>
      dersler.map(({ ad, sutunlar, satirlar }) => ({
        basliklar: { ders: ad },
        satirlar,
        sutunlar: [
          { baslik: 'soru', deger: ({ soruNo }) => soruNo, basamak: 0, tekrarlanir: true },
          ...sutunlar.map((kitapcik, sira) => ({
            // Evaluated when the heading is asked for, not when the column is defined.
            baslik: () => kitapcik ?? yazi('cevap'),
            // The assertion holds because answers and columns were made from the same list.
            deger: ({ cevaplar }: AnahtarSatiri) => cevaplar[sira]!,
          })),
        ],
      })),
  }),
  raporTuru({
    anahtar: 'sinav_mini_cevap_anahtari',
    bolum: 'digerRaporlar',
    baslik: 'miniCevapAnahtari',
    Ikon: VpnKeyOutlined,
    secenekler: {
      ogrenciSayisi: ogrenciSayisi(ayarSahipleri.sinav_mini_cevap_anahtari, 5, 20),
      sitil: true,
      fontBoyutu: true,
    },
    sonuclar: (veri: SinavRaporVerisi) => miniAnahtar(veri),
    // Loaded on demand, so the view's code is fetched only when this report is opened.
    gorunum: () => import('../pano/MiniAnahtarGorunumu'),
    belgeler: miniAnahtarBelgeleri,
    ustBilgisiz: true,
  }),
]
