/*
 * Lists the steps of using the app and leads from a tapped one to its video or tutorial.
 * `kullanimListesiGetir` supplies the steps through an `Okuma`, and each row shows a step's number
 * and name beside a mark drawn from its `durum`. A tap runs `kullanimGrubuAc` and then has the
 * list read again, which is how a mark changes while the screen stays open.
 */
import CheckCircleOutlined from '@mui/icons-material/CheckCircleOutlined'
import RadioButtonUncheckedOutlined from '@mui/icons-material/RadioButtonUncheckedOutlined'
import SmartDisplayOutlined from '@mui/icons-material/SmartDisplayOutlined'
import { Box, List, ListItemButton, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { sayfaAc } from '../../common/adresAc'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { Okunan } from '../../common/sayfa/Okunan'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { kullanimGrubuAc } from './kullanimGrubuAc'
import { type KullanimAdimi, kullanimListesiGetir, temelKullanimVideoUrl } from './kullanimHelper'

/** A longer word would push the line below the name aside. */
const UZUN_KELIME = 15

/**
 * The keys are the two states that can be told. 'bilinmiyor' has no entry, so it must be turned
 * away before the lookup.
 */
const ISARETLER = {
  yapildi: { Ikon: CheckCircleOutlined, renk: 'success.main' },
  yapilmadi: { Ikon: RadioButtonUncheckedOutlined, renk: 'text.secondary' },
} as const

const DurumIsareti = observer(({ durum }: Pick<KullanimAdimi, 'durum'>) => {
  if (durum === 'bilinmiyor') return null
  const { Ikon, renk } = ISARETLER[durum]
  // The state doubles as the text key. A text of 14 characters is still written out; from 15 on
  // the icon stands in and carries the text as its title.
  const metin = yazi(durum)
  return (
    <Box component="span" sx={{ flex: 'none', color: renk, fontWeight: 500 }}>
      {metin.length < UZUN_KELIME ? metin : <Ikon titleAccess={metin} />}
    </Box>
  )
})

/** The way through the app in six steps, each with what has been done of it. */
const NasilKullanilir: Ekran = observer(({ kapat }) => {
  // Made once per opening. A new `Okuma` at each render would lose the list already read.
  const [adimlar] = useState(() => new Okuma(kullanimListesiGetir))
  const video = temelKullanimVideoUrl()
  const ac = (adim: KullanimAdimi) =>
    komut('kullanimGrubuAc', async () => {
      // The reading waits until the choices are over. A cancelled choice returns normally, so the
      // list is read again then too.
      await kullanimGrubuAc(adim)
      // From a tutorial the teacher may come back with the step done.
      void adimlar.yenile()
    })
  return (
    <Sayfa baslik={yazi('nasilKullanilir')} geri={kapat}>
      {video && (
        <Satir
          baslik={yazi('onizlemeVideosu')}
          Ikon={SmartDisplayOutlined}
          bas={() => sayfaAc(video)}
        />
      )}
      <Okunan okuma={adimlar}>
        {liste => (
          <List disablePadding>
            {liste.map((adim, sira) => (
              <li key={sira}>
                <ListItemButton
                  divider={sira < liste.length - 1}
                  onClick={() => ac(adim)}
                  sx={{ minHeight: 72 }}
                >
                  <ListItemText
                    primary={`${adim.siraAd} ${adim.ad}`}
                    secondary={
                      <>
                        <span style={{ flex: 1 }}>{yazi('ogrenmekIcinDokunun')}</span>
                        <DurumIsareti durum={adim.durum} />
                      </>
                    }
                    slotProps={{
                      secondary: { sx: { display: 'flex', gap: 1, alignItems: 'center' } },
                    }}
                  />
                </ListItemButton>
              </li>
            ))}
          </List>
        )}
      </Okunan>
    </Sayfa>
  )
})
export default NasilKullanilir
