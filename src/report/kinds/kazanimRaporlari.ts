import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { dersIcinCevapAlani } from '../../exam/grading/cevapAnahtari'
import { dogalKarsilastir } from '../../i18n/siralama'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { cevapSayisi, type GrafikTanimi, sonucGrafigi } from '../charts/grafikYaz'
import { soruOkuyucu } from '../karne/karneSorulari'
import { kazanimlariSay } from '../karne/kazanimSayimi'
import { ogrenciAdi } from '../karne/ogrenciAdi'
import type { RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { basariyaGoreMi, type DersGrubu, dersSiniflari } from '../sonucAgaci'
import { ayriAdlar } from '../tables/ayriAdlar'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import { sayiyaGore, sirala } from '../tables/siralama'
import { CEVAPLAR, sonucSutunu } from '../tables/sutunlar'
import { type Sonuc, sonucTopla } from '../tables/toplamlar'
import { raporTuru } from './raporTuru'
import { sinavAgaci } from './sinavAgaci'

/** How a learning outcome was answered. */
export interface KazanimSatiri {
  readonly kazanim: string
  readonly sonuc: Sonuc
}

const OGRENCI_BAZLI = 2

/** An exam by lesson, class or student, and learning outcome. */
function kazanimSonuclari(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): DersGrubu<KazanimSatiri>[] {
  const sorulariOku = soruOkuyucu(veri)
  const ogrenciler = veri.kagitlar.map(kagit => ({ ...kagit, anahtar: `${kagit.id}` }))
  const adi = ayriAdlar(ogrenciler, ogrenci => ogrenciAdi(ogrenci, secenekler))
  const dersler = sinavAgaci(veri, secenekler, {
    sinif: ({ kagit }) =>
      secenekler.gruplandirma === OGRENCI_BAZLI ? adi({ anahtar: `${kagit.id}` }) : kagit.sinif,
    topla: (_, __, altlar) =>
      sonucTopla(
        altlar().map(({ toplam }) => toplam),
        0,
      ),
    satirlar: (girenler, { id }) =>
      kazanimlariSay(girenler.flatMap(({ kagit }) => sorulariOku(kagit, id))).map(
        ({ kazanim, ...sayim }) => ({
          kazanim,
          sonuc: sonucTopla([{ ...sayim, net: 0, puan: 0 }], 0),
        }),
      ),
    satirSirasi:
  })
}
