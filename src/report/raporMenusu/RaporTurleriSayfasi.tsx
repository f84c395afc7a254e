import AssessmentOutlined from '@mui/icons-material/AssessmentOutlined'
import MoreVert from '@mui/icons-material/MoreVert'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { ekranlar } from '../../ekranlar'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import type { RaporTuru } from '../kinds/raporTuru'
import type { RaporArgumani } from '../rapor/RaporController'

/** What the reports of a page are about. */
export interface RaporKonusu<V> extends Omit<RaporArgumani<V>, 'tur'> {
  readonly baslik: string
}

interface Ozellikler<V, S> {
  turler: readonly RaporTuru<V>[]
  bolumBasligi: (bolum: DuzAnahtar) => string
  /** What was chosen before the page opened. */
  ilkSecim: S
  konuYap: (secim: S) => RaporKonusu<V>
  /** Lets the teacher choose again; nothing when that was left. */
  degistir: (secim: S) => Promise<S | undefined>
  kapat: () => void
}

/** All reports of one family. What they tell of is read while the teacher looks for one. */
export const RaporTurleriSayfasi = observer(
  <V, S>({ turler, bolumBasligi, ilkSecim, konuYap, degistir, kapat }: Ozellikler<V, S>) => {
    const secilince = (secim: S) => ({ secim, konu: konuYap(secim) })
    const [{ secim, konu }, setSecilen] = useState(() => secilince(ilkSecim))
    const { baslik, ...arguman } = konu
    // Its code is there before a kind is chosen. What fails is told when it is opened.
    useEffect(() => void ekranlar.RaporPage.yukle().catch(() => {}), [])
    const yenidenSec = () =>
      komut('Raporlar->degistir', async () => {
        const yeni = await degistir(secim)
        if (yeni) setSecilen(secilince(yeni))
      })
    const bolumler = [...new Set(turler.map(({ bolum }) => bolum))]
    return (
      <Sayfa
        baslik={baslik}
        geri={kapat}
        eylemler={
          <CubukDugmesi
            metin={yazi('diger')}
            Ikon={MoreVert}
            bas={olay =>
              acilirMenuGoster(olay.currentTarget, [
                { metin: yazi('itemDegistir', 'sinav'), bas: yenidenSec },
              ])
            }
          />
        }
      >
        {bolumler.map(bolum => (
          <BaslikliKart key={bolum} baslik={bolumBasligi(bolum)}>
            {turler
              .filter(tur => tur.bolum === bolum)
              .map(tur => (
                <Satir
                  key={tur.anahtar}
                  baslik={yazi(tur.baslik)}
                  altBaslik={tur.aciklama && yazi(tur.aciklama)}
                  Ikon={tur.Ikon ?? AssessmentOutlined}
                  bas={() => ekranAc(ekranlar.RaporPage, { tur, ...arguman })}
                />
              ))}
          </BaslikliKart>
        ))}
      </Sayfa>
    )
  },
)
