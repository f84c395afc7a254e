import { Card, Stack, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { KayitListeGorunumu } from '../../lists/KayitListeGorunumu'
import {
  type SinifAlani,
  type SinifEkraniArgumani,
  SinifEkraniController,
  sinifAlanlari,
} from './SinifEkraniController'
import type { SinifBilgisi } from './sinifBilgisi'

const Alan = observer(({ c, alan }: { c: SinifEkraniController; alan: SinifAlani }) => {
  const hata = c.hata(alan)
  return (
    <TextField
      fullWidth
      label={sinifAlanlari[alan].etiket}
      value={c.degerler[alan]}
      error={!!hata}
      helperText={hata}
      onChange={olay => c.yaz(alan, olay.target.value)}
      slotProps={{
        htmlInput: alan === 'sinif' ? { inputMode: 'numeric' } : { autoCapitalize: 'words' },
      }}
    />
  )
})

const SinifEkrani: Ekran<SinifEkraniArgumani, SinifBilgisi> = observer(
  ({ arguman, cevapla, kapat }) => {
    const [c] = useState(() => new SinifEkraniController(arguman))
    const tamam = () => {
      const sinif = c.tamam()
      if (sinif) cevapla(sinif)
    }
    return (
      <OnaySayfasi baslik="Sınıf Ekranı" geri={kapat} onayla={tamam}>
        <div style={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
          <Card sx={{ flex: 'none', margin: 1 }}>
            <Stack sx={{ gap: 2, padding: 2 }}>
              <Alan c={c} alan="okul" />
              {c.dersli && <Alan c={c} alan="ders" />}
              <Stack direction="row" sx={{ gap: 2 }}>
                <Alan c={c} alan="sinif" />
                <Alan c={c} alan="sube" />
              </Stack>
            </Stack>
          </Card>
          <KayitListeGorunumu liste={c.alinanlar.liste} />
        </div>
      </OnaySayfasi>
    )
  },
)
export default SinifEkrani
