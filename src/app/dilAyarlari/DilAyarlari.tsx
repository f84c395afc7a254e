/*
 * Lists the languages as a group of radio buttons, with a search in the top bar. The text of the
 * search decides which rows are left, and an empty result gives way to a message. A tap hands the
 * language to `dilSec`, and this screen learns of the outcome through observable state, not
 * through a return value. While the texts are loading, `gelenDil` holds the choice.
 */
import Check from '@mui/icons-material/Check'
import { List, ListItemButton, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { memo, useDeferredValue, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Arama, AramaDugmesi, AramaliUstCubuk } from '../../common/sayfa/AramaliUstCubuk'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { seceneklerdeGez } from '../../common/sorular/oklaGez'
import { type DilSecenek, dilAdi, dilAra, dilListesi, gecerliDilKaydi } from '../../i18n/diller'
import { yazi } from '../../i18n/metinler'
import { metinlerinDili } from '../../i18n/yerel'
import { dilSec, gelenDil } from './dilSec'

/** Its English name, and whether the app has no texts in it. */
const ikinciSatir = (dil: DilSecenek) =>
  [
    dil.ingilizceAd !== dil.ad && dil.ingilizceAd,
    metinlerinDili(dil) === 'en' && dil.dilKodu !== 'en' && yazi('ingilizceMetinlerle'),
  ]
    .filter(Boolean)
    .join(' · ')

interface DilSatiriOzellikleri {
  dil: DilSecenek
  /**
   * Built by the parent and passed as a plain string: `memo` compares it by value, so a fresh but
   * equal text doesn't draw the row anew.
   */
  altMetin: string
  ad: string
  secili: boolean
}

// A choice draws two rows anew, not all of them.
const DilSatiri = memo(({ dil, ad, altMetin, secili }: DilSatiriOzellikleri) => (
  <ListItemButton role="radio" aria-checked={secili} onClick={() => dilSec(dil)}>
    <ListItemText primary={ad} secondary={altMetin} />
    {secili && <Check color="primary" />}
  </ListItemButton>
))

/**
 * Just for the first render. After it the limit becomes the length of the whole list, which no
 * search result should exceed.
 */
const ILK_SATIRLAR = 12

const DilAyarlari: Ekran = observer(({ kapat }) => {
  // Made once and kept as long as the screen lives. The bar, its button and the list share this
  // one object.
  const [arama] = useState(() => new Arama())
  const gecerli = gecerliDilKaydi()
  const bulunanlar = dilAra(arama.metin)
  // The screen opens with the rows that are seen; the others follow at once.
  const satirSayisi = useDeferredValue(dilListesi.length, ILK_SATIRLAR)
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
      {bulunanlar.length > 0 ? (
        <List
          component="div"
          role="radiogroup"
          aria-label={yazi('dil')}
          onKeyDown={seceneklerdeGez}
          sx={{ padding: 1 }}
        >
          {bulunanlar.slice(0, satirSayisi).map(dil => {
            // Compared by identity, so the current language has to be the very object from the
            // list and not a copy.
            const gecerliMi = dil === gecerli.dil
            // The mark moves at the tap, before the texts are there. If loading fails, `gelenDil`
            // is emptied and the mark falls back to the current language.
            const secili = dil === (gelenDil.get() ?? gecerli.dil)
            return (
              <DilSatiri
                key={`${dil.dilKodu}-${dil.yaziKodu}-${dil.ulkeKodu}`}
                dil={dil}
                altMetin={ikinciSatir(dil)}
                ad={gecerliMi ? dilAdi(gecerli) : dil.ad}
                secili={secili}
              />
            )
          })}
        </List>
      ) : (
        <BosDurumGorunumu mesaj={yazi('itemBulunamadi', 'dil')} />
      )}
    </Sayfa>
  )
})
export default DilAyarlari
