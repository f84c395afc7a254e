/*
 * Shows the reports that compare exams, by filling RaporTurleriSayfasi with their kinds and a way
 * to choose the exams again. The page calls konuYap for the first choice and after each new one,
 * so the data always belong to the exams chosen last.
 */
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import { kayitCokluSecimSayfasiAc } from '../../exam/kayitSecimSayfasiAc'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { raporTurleri } from '../kinds/raporTurleri'
import type { SinavKumesi } from '../sinavKumesi'
import { sinavKumesiYukle } from '../sinavKumesiYukle'
import { type RaporKonusu, RaporTurleriSayfasi } from './RaporTurleriSayfasi'

export interface KarsilastirmaRaporlariArgumani {
  readonly sinavlar: readonly Sinav[]
}

/**
 * The heading is general and konu stays empty, as no single exam gives the reports a name. Each
 * call makes a new Okuma for its own exams.
 */
const konuYap = (sinavlar: readonly Sinav[]): RaporKonusu<SinavKumesi> => {
  const baslik = yazi('itemRaporlari', 'karsilastirma')
  return { baslik, ustMetin: baslik, konu: '', veri: new Okuma(() => sinavKumesiYukle(sinavlar)) }
}

/** All reports that compare several exams. */
const KarsilastirmaRaporlari: Ekran<KarsilastirmaRaporlariArgumani> = ({ arguman, kapat }) => (
  <RaporTurleriSayfasi
    turler={raporTurleri.sinavlar}
    bolumBasligi={bolum => yazi('itemRaporlari', bolum)}
    ilkSecim={arguman.sinavlar}
    konuYap={konuYap}
    degistir={seciliSinavlar => kayitCokluSecimSayfasiAc({ seciliSinavlar })}
    kapat={kapat}
  />
)
export default KarsilastirmaRaporlari
