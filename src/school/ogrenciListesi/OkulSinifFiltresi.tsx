import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useDeferredValue } from 'react'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { SecimAlani } from '../../common/SecimAlani'
import { yazi } from '../../i18n/metinler'
import { okulSecenekleri } from '../okulSecenekleri'
import type { OgrenciListesiController } from './OgrenciListesiController'
import { okulVeSinifFiltresi } from './ogrenciListesiAyarlari'

const Cubuk = styled('div')(({ theme: { modernMi, palette, shadows } }) => ({
  backgroundColor: palette.zemin.kart,
  flex: 'none',
  display: 'flex',
  // With very large text one below the other.
  flexWrap: 'wrap',
  gap: 8,
  padding: 8,
  paddingBlockStart: 12,
  marginBlockEnd: 4,
  ...(modernMi
    ? { marginInline: 14, borderRadius: '0 0 14px 14px', boxShadow: shadows[2] }
    : { borderRadius: 0, boxShadow: shadows[4] }),
  '& > *': { flex: '1 1 8rem' },
}))

/** Chooses the school and the class whose students are shown. */
export const OkulSinifFiltresi = observer(({ c }: { c: OgrenciListesiController }) => {
  // The rows are awaited, the choices only once the field is tapped.
  const okullar = useDeferredValue(c.okullar.deger)
  if (okulVeSinifFiltresi.oku(ayarSahipleri.OgrenciListesi) !== 0) return null
  return (
    <Cubuk>
      <SecimAlani
        etiket={yazi('okul')}
        deger={c.okulId}
        degisince={c.okulSec}
        secenekler={okulSecenekleri(okullar)}
      />
      <SecimAlani
        etiket={yazi('sinif')}
        deger={c.sinif}
        degisince={c.sinifSec}
        secenekler={[
          { deger: undefined, metin: yazi('itemSec', 'sinif') },
          ...c.siniflar.map(sinif => ({ deger: sinif, metin: sinif || yazi('yok') })),
        ]}
      />
    </Cubuk>
  )
})
