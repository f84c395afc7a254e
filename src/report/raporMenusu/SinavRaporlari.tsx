import AssessmentOutlined from '@mui/icons-material/AssessmentOutlined'
import MoreVert from '@mui/icons-material/MoreVert'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { BaslikliKart } from '../../common/BaslikliKart'
import { type Ekran, ekranAc } from '../../common/gezgin'
import { komut } from '../../common/komut'
import { acilirMenuGoster } from '../../common/menuler'
import { Okuma } from '../../common/Okuma'
import { CubukDugmesi, Sayfa } from '../../common/Sayfa'
import { ekranlar } from '../../ekranlar'
import { kayitSecimSayfasiAc } from '../../exam/kayitSecimSayfasiAc'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { raporTurleri } from '../kinds/raporTurleri'
import type { RaporTuru } from '../kinds/raporTuru'
import { sinavRaporVerisiYukle } from '../raporVerisiYukle'

export interface SinavRaporlariArgumani {
  readonly sinav: Sinav
}

/** All reports of an exam. What they tell of is read while the teacher looks for one. */
const SinavRaporlari: Ekran<SinavRaporlariArgumani> = observer(({ arguman, kapat }) => {
  const konuYap = (sinav: Sinav) => ({
    sinav,
    veri: new Okuma(() => sinavRaporVerisiYukle(sinav)),
  })
  const [{ sinav, veri }, setKonu] = useState(() => konuYap(arguman.sinav))
  // Its code is there before a kind is chosen. What fails is told when it is opened.
  useEffect(() => void ekranlar.RaporPage.yukle().catch(() => {}), [])
  const ac = (tur: RaporTuru) => ekranAc(ekranlar.RaporPage, { tur, konu: sinav.ad, veri })
  const degistir = () =>
    komut('SinavRaporlari->degistir', async () => {
      const secilen = await kayitSecimSayfasiAc()
      if (secilen) setKonu(konuYap(secilen))
    })
  const bolumler = [...new Set(raporTurleri.sinav.map(({ bolum }) => bolum))]
  return (
    <Sayfa
      baslik={sinav.ad}
      geri={kapat}
      eylemler={
        <CubukDugmesi
          metin={yazi('diger')}
          Ikon={MoreVert}
          bas={olay =>
            acilirMenuGoster(olay.currentTarget, [
              { metin: yazi('itemDegistir', 'sinav'), bas: degistir },
            ])
          }
        />
      }
    >
      {bolumler.map(bolum => (
        <BaslikliKart key={bolum} baslik={yazi(bolum)}>
          {raporTurleri.sinav
            .filter(tur => tur.bolum === bolum)
            .map(tur => (
              <Satir
                key={tur.anahtar}
                baslik={yazi(tur.baslik)}
                Ikon={tur.Ikon ?? AssessmentOutlined}
                bas={() => ac(tur)}
              />
            ))}
        </BaslikliKart>
      ))}
    </Sayfa>
  )
})
export default SinavRaporlari
