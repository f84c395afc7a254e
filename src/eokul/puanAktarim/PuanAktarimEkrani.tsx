/*
 * Draws the score transfer around one PuanAktarimController, inside the frame that shows the
 * e-Okul steps and address. The controller is created from the argument, started after the first
 * render, and then observed: choosing an exam changes secim, and title, warnings and buttons
 * follow. Its choice is also handed to useYarimIs, so that it can come back as arguman.
 */
import AssignmentOutlined from '@mui/icons-material/AssignmentOutlined'
import { Button, Card, Stack, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { EokulCercevesi } from '../giris/EokulCercevesi'
import { girisYollari } from '../giris/girisYollari'
import {
  PUAN_ADIMLARI,
  type PuanAktarimArgumani,
  PuanAktarimController,
} from './PuanAktarimController'

const PuanAktarimEkrani: Ekran<PuanAktarimArgumani | undefined> = observer(({ arguman, kapat }) => {
  // The function form creates the controller on the first render only. A new one on each render
  // would lose the choice and run the effect below again.
  const [c] = useState(() => new PuanAktarimController(arguman))
  useEffect(() => c.baslat(), [c])
  // Phones end the app's page while the teacher works in that of e-Okul.
  useYarimIs(
    useCallback(() => c.secilen, [c]),
    kapat,
  )
  // Until something is chosen, secim is undefined: the row shows its placeholder texts, and the
  // empty list hides the copy and share buttons.
  const { baslik, aciklama, puanlar = [] } = c.secim ?? {}
  return (
    <EokulCercevesi
      baslik="Puan Aktarım Ekranı"
      adimlar={PUAN_ADIMLARI}
      adres={c.adres}
      eylem="Puanları Yaz"
      yap={c.puanlariYaz}
      cikisSorusu={girisYollari.edevlet.cikisSorusu}
      kapat={kapat}
    >
      <Card>
        <Satir
          baslik={baslik ?? 'Sınav veya Sınav Grubu Seç'}
          Ikon={AssignmentOutlined}
          altBaslik={aciklama ?? 'Seçilmedi'}
          bas={c.sinavVeyaGrupSec}
        />
      </Card>
      {c.uyarilar.map(uyari => (
        <Typography key={uyari} color="warning">
          {uyari}
        </Typography>
      ))}
      {puanlar.length > 0 && (
        <Stack direction="row" sx={{ gap: 1, '& > *': { flex: 1 } }}>
          <Button variant="outlined" onClick={c.kopyala}>
            Puanları kopyala
          </Button>
          <Button variant="outlined" onClick={c.paylas}>
            Paylaş
          </Button>
        </Stack>
      )}
    </EokulCercevesi>
  )
})
export default PuanAktarimEkrani
