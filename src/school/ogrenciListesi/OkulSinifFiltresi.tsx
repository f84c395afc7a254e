import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { SecimAlani } from '../../common/SecimAlani'
import { yazi } from '../../i18n/metinler'
import { KayitSecimAlani } from '../../lists/KayitSecimAlani'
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
  if (okulVeSinifFiltresi.oku() !== 0) return null
  return (
    <Cubuk>
      <KayitSecimAlani etiket="okul" kayitlar={c.okullar} deger={c.okulId} degisince={c.okulSec} />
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
