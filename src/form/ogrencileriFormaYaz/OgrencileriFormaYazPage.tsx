import CheckBox from '@mui/icons-material/CheckBox'
import CheckBoxOutlineBlank from '@mui/icons-material/CheckBoxOutlineBlank'
import ExpandMoreOutlined from '@mui/icons-material/ExpandMoreOutlined'
import IndeterminateCheckBox from '@mui/icons-material/IndeterminateCheckBox'
import { Box, IconButton, ListItemButton, ListItemIcon, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { BaslikliKart } from '../../common/BaslikliKart'
import { BosDurumGorunumu } from '../../common/BosDurumGorunumu'
import type { Ekran } from '../../common/gezgin'
import { Okunan } from '../../common/Okunan'
import { Sayfa } from '../../common/Sayfa'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { okumaSirasindaBirlestir } from '../../i18n/yerel'
import type { Ogrenci } from '../../model/tablolar'
import type { FormArgumani } from '../onizleme/OptikFormOnizlemePage'
import { CiktiDugmeleri, formuCikar } from '../output/formuCikar'
import { OgrencileriFormaYazController } from './OgrencileriFormaYazController'
import type { SinifGrubu } from './okulSinifGruplari'

interface SecimSatiriOzellikleri {
  c: OgrencileriFormaYazController
  ogrenciler: readonly Ogrenci[]
  metin: string
  altMetin: string
  girinti?: number
}

/** Ticks these students, all at once. */
const SecimSatiri = observer(
  ({ c, ogrenciler, metin, altMetin, girinti }: SecimSatiriOzellikleri) => {
    const secili = ogrenciler.filter(({ id }) => c.secilenler.has(id)).length
    const [Ikon, durum] =
      secili === 0
        ? ([CheckBoxOutlineBlank, false] as const)
        : secili === ogrenciler.length
          ? ([CheckBox, true] as const)
          : ([IndeterminateCheckBox, 'mixed'] as const)
    return (
      <ListItemButton
        role="checkbox"
        aria-checked={durum}
        onClick={() => c.secimiDegistir(ogrenciler)}
        sx={{ paddingInlineStart: girinti }}
      >
        <ListItemIcon>
          <Ikon color={secili ? 'primary' : 'action'} />
        </ListItemIcon>
        <ListItemText primary={<bdi>{metin}</bdi>} secondary={altMetin} />
      </ListItemButton>
    )
  },
)

const Sinif = observer(({ c, sinif }: { c: OgrencileriFormaYazController; sinif: SinifGrubu }) => {
  const { ad, ogrenciler } = sinif
  const acik = c.acikSiniflar.has(sinif)
  return (
    <>
      <Box sx={{ display: 'flex', alignItems: 'center' }}>
        <SecimSatiri
          c={c}
          ogrenciler={ogrenciler}
          metin={ad}
          altMetin={okumaSirasindaBirlestir([
            yerelRakamliMetin(ogrenciler.length),
            yazi('ogrenci'),
          ])}
        />
        <IconButton
          aria-label={`${yazi('ogrenciler')} ${ad}`}
          aria-expanded={acik}
          onClick={() => c.sinifiAcKapat(sinif)}
        >
          <ExpandMoreOutlined sx={{ transform: acik ? 'rotate(180deg)' : '' }} />
        </IconButton>
      </Box>
      {acik &&
        ogrenciler.map(ogrenci => (
          <SecimSatiri
            key={ogrenci.id}
            c={c}
            ogrenciler={[ogrenci]}
            metin={ogrenci.adSoyad}
            altMetin={yerelRakamliMetin(ogrenci.numara)}
            girinti={5}
          />
        ))}
    </>
  )
})

/** Prints, saves and shares a form with a sheet for each chosen student. */
const OgrencileriFormaYazPage: Ekran<FormArgumani> = observer(({ arguman: { form }, kapat }) => {
  const [c] = useState(() => new OgrencileriFormaYazController(form))
  return (
    <Sayfa
      baslik={form.ad}
      geri={kapat}
      eylemler={<CiktiDugmeleri cikar={hedef => formuCikar(hedef, form, c.gruplar)} />}
    >
      <Okunan okuma={c.okullar}>
        {okullar =>
          okullar.length === 0 ? (
            <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'ogrenci')} />
          ) : (
            okullar.map(({ ad, siniflar }, sira) => (
              <BaslikliKart key={sira} baslik={ad}>
                {siniflar.map(sinif => (
                  <Sinif key={sinif.ad} c={c} sinif={sinif} />
                ))}
              </BaslikliKart>
            ))
          )
        }
      </Okunan>
    </Sayfa>
  )
})
export default OgrencileriFormaYazPage
