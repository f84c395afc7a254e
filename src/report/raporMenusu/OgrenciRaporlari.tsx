import type { Ekran } from '../../common/gezgin'
import { Okuma } from '../../common/Okuma'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci, Sinav } from '../../model/tablolar'
import { raporTurleri } from '../kinds/raporTurleri'
import type { SinavKumesi } from '../sinavKumesi'
import { sinavKumesiYukle } from '../sinavKumesiYukle'
import { type RaporKonusu, RaporTurleriSayfasi } from './RaporTurleriSayfasi'
import { ogrencininSinavlariniSec } from './raporlariAc'

export interface OgrenciRaporlariArgumani {
  readonly ogrenci: Ogrenci
  readonly sinavlar: readonly Sinav[]
}

const konuYap = ({ ogrenci, sinavlar }: OgrenciRaporlariArgumani): RaporKonusu<SinavKumesi> => ({
  baslik: ogrenci.adSoyad,
  konu: ogrenci.adSoyad,
  veri: new Okuma(() => sinavKumesiYukle(sinavlar, ogrenci)),
})

/** All reports of one student. */
const OgrenciRaporlari: Ekran<OgrenciRaporlariArgumani> = ({ arguman, kapat }) => {
  const { ogrenci } = arguman
  return (
    <RaporTurleriSayfasi
      turler={raporTurleri.ogrenci}
      bolumBasligi={bolum => yazi('itemRaporlari', bolum)}
      ilkKonu={() => konuYap(arguman)}
      degistir={async () => konuYap({ ogrenci, sinavlar: await ogrencininSinavlariniSec(ogrenci) })}
      kapat={kapat}
    />
  )
}
export default OgrenciRaporlari
