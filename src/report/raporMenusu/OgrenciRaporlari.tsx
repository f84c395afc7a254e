/*
 * Shows the reports of one student through RaporTurleriSayfasi. The student stays fixed while the
 * page is open and only the exams can be chosen again; that is why konuYap is made inside the
 * component, where it can reach the student and load the exams for that student alone. The section
 * digerRaporlar has a title of its own instead of the common pattern.
 */
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci, Sinav } from '../../model/tablolar'
import { raporTurleri } from '../kinds/raporTurleri'
import type { SinavKumesi } from '../sinavKumesi'
import { sinavKumesiYukle } from '../sinavKumesiYukle'
import { type RaporKonusu, RaporTurleriSayfasi } from './RaporTurleriSayfasi'
import { ogrenciSinavlariniSec } from './raporlariAc'

export interface OgrenciRaporlariArgumani {
  readonly ogrenci: Ogrenci
  readonly sinavlar: readonly Sinav[]
}

/** All reports of one student. */
const OgrenciRaporlari: Ekran<OgrenciRaporlariArgumani> = ({
  arguman: { ogrenci, sinavlar },
  kapat,
}) => (
  <RaporTurleriSayfasi
    turler={raporTurleri.ogrenci}
    bolumBasligi={bolum => (bolum === 'digerRaporlar' ? yazi(bolum) : yazi('itemRaporlari', bolum))}
    ilkSecim={sinavlar}
    konuYap={(sinavlar): RaporKonusu<SinavKumesi> => ({
      baslik: ogrenci.adSoyad,
      konu: ogrenci.adSoyad,
      veri: new Okuma(() => sinavKumesiYukle(sinavlar, ogrenci)),
    })}
    degistir={ogrenciSinavlariniSec}
    kapat={kapat}
  />
)
export default OgrenciRaporlari
