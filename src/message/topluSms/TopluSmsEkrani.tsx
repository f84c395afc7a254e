/*
 * Screen for writing one SMS text to many families. All state lives in a `TopluSmsController` made
 * once per screen; the fields only show its values and call its methods. They appear when the
 * recipients have been read, and confirming goes on to the preview.
 */
import ManageAccountsOutlined from '@mui/icons-material/ManageAccountsOutlined'
import { Button, Stack } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { Okunan } from '../../common/sayfa/Okunan'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { yazi } from '../../i18n/metinler'
import { AlanSatiri } from '../../lists/AlanSatiri'
import { KayitSecimAlani } from '../../lists/KayitSecimAlani'
import { aliciSecenekleri } from '../../school/smsAlicisi'
import { MesajGirisi } from '../MesajGirisi'
import { type TopluSmsArguments, TopluSmsController } from './TopluSmsController'

/**
 * An observer of its own, because it is rendered from a callback and reads `c.mesaj`, `c.alici`
 * and `c.hesap` itself. The methods can be handed over bare, as the controller binds them.
 */
const Alanlar = observer(({ c }: { c: TopluSmsController }) => (
  <BaslikliKart baslik={yazi('itemBilgileri', 'mesaj')}>
    <Stack sx={{ gap: 2, padding: 2 }}>
      <AlanSatiri
        dugmeler={[
          {
            metin: 'Toplu Sms Hesaplar',
            Ikon: ManageAccountsOutlined,
            bas: c.hesaplariAc,
          },
        ]}
      >
        <KayitSecimAlani
          etiket="topluSmsHesap"
          kayitlar={c.hesaplar}
          deger={c.hesap?.id ?? 0}
          degisince={c.hesapSec}
        />
      </AlanSatiri>
      <SecimAlani
        etiket="Sms Kime Gönderilecek"
        secenekler={aliciSecenekleri()}
        deger={c.alici}
        degisince={c.aliciSec}
      />
      <Button variant="outlined" sx={{ minHeight: 48 }} onClick={c.sablonSec}>
        {yazi('itemSec', 'mesajSablon')}
      </Button>
      <MesajGirisi sablon metin={c.mesaj} degisince={c.mesajYaz} />
    </Stack>
  </BaslikliKart>
))

/** One text for many families, sent through an SMS provider. */
const TopluSmsEkrani: Ekran<TopluSmsArguments> = observer(({ arguman, kapat }) => {
  // The function form builds the controller on the first render only. A later `arguman` doesn't
  // replace it, so typed text survives rendering.
  const [c] = useState(() => new TopluSmsController(arguman))
  // What `baslat` returns is the effect's cleanup and stops the waiting for recipients.
  useEffect(() => c.baslat(kapat), [c, kapat])
  // Gets a reader, not a value, so the text is looked at when it is needed. The page closes
  // through `cik`, while the controller has the plain `kapat` for closing after a send.
  const cik = useYarimIs(
    useCallback(() => c.yarim, [c]),
    kapat,
  )
  return (
    <OnaySayfasi
      baslik="Toplu Sms Mesaj"
      kapat={cik}
      onayMetni={yazi('devamEt')}
      onayla={c.devamEt}
    >
      <Okunan okuma={c.alicilar}>{() => <Alanlar c={c} />}</Okunan>
    </OnaySayfasi>
  )
})
export default TopluSmsEkrani
