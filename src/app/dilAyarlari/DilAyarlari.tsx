import Check from '@mui/icons-material/Check'
import { List, ListItemButton, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Arama, AramaDugmesi, AramaliUstCubuk } from '../../common/AramaliUstCubuk'
import type { Ekran } from '../../common/gezgin'
import { Sayfa } from '../../common/Sayfa'
import { dilAdi, dilAra, gecerliDilKaydi } from '../../i18n/diller'
import { yazi } from '../../i18n/metinler'
import { dilSec } from './dilSec'

const DilAyarlari: Ekran = observer(({ kapat }) => {
  const [arama] = useState(() => new Arama())
  const gecerli = gecerliDilKaydi()
  return (
    <Sayfa
      cubuk={
        <AramaliUstCubuk
          arama={arama}
          baslik={yazi('dilAyarlari')}
          geri={kapat}
          eylemler={<AramaDugmesi arama={arama} />}
        />
      }
    >
      <List>
        {dilAra(arama.metin).map(dil => {
          const secili = dil === gecerli.dil
          return (
            <ListItemButton
              key={`${dil.dilKodu}-${dil.yaziKodu}-${dil.ulkeKodu}`}
              role="radio"
              aria-checked={secili}
              onClick={() => dilSec(dil)}
            >
              <ListItemText
                primary={secili ? dilAdi(gecerli) : dil.ad}
                secondary={dil.ingilizceAd !== dil.ad && dil.ingilizceAd}
              />
              {secili && <Check color="primary" />}
            </ListItemButton>
          )
        })}
      </List>
    </Sayfa>
  )
})
export default DilAyarlari
