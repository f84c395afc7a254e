/*
 * Shows the reports of a single exam through RaporTurleriSayfasi, where another exam can be chosen
 * in its place. The section keys are texts themselves, so yazi is passed as it is.
 */
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import { kayitSecimSayfasiAc } from '../../exam/kayitSecimSayfasiAc'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { raporTurleri } from '../kinds/raporTurleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { sinavRaporVerisiYukle } from '../raporVerisiYukle'
import { type RaporKonusu, RaporTurleriSayfasi } from './RaporTurleriSayfasi'

export interface SinavRaporlariArgumani {
  readonly sinav: Sinav
}

/**
 * The exam's name is both the page's heading and the subject of its reports. A newly chosen exam
 * gets its own Okuma.
 */
const konuYap = (sinav: Sinav): RaporKonusu<SinavRaporVerisi> => ({
  baslik: sinav.ad,
  konu: sinav.ad,
  veri: new Okuma(() => sinavRaporVerisiYukle(sinav)),
})

/** All reports of an exam. */
const SinavRaporlari: Ekran<SinavRaporlariArgumani> = ({ arguman: { sinav }, kapat }) => (
  <RaporTurleriSayfasi
    turler={raporTurleri.sinav}
    bolumBasligi={yazi}
    ilkSecim={sinav}
    konuYap={konuYap}
    degistir={kayitSecimSayfasiAc}
    kapat={kapat}
  />
)
export default SinavRaporlari
