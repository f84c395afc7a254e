/*
 * Offers the address of the bookmark in two ways, as text to copy and as a link to drag, with the
 * steps for each browser below. An `Okuma` runs `yerIsaretiYap`, and `Okunan` passes the address
 * to the function inside it. The steps stand outside `Okunan`, so they don't need the address.
 */
import { Box, Button, Link, Stack, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { Okunan } from '../../common/sayfa/Okunan'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { paylasim } from '../../platform/paylasim'
import { yerIsaretiYap } from '../istemci/yerIsareti'

/** For each browser, since each hides it somewhere else. */
const TARIFLER = {
  'Android, Chrome': [
    'Adresi kopyalayın',
    'Herhangi bir sayfada menüden yıldıza dokunun',
    'Yer işaretini düzenleyin: adı Velmora, adresi kopyaladığınız metin olsun',
    'e-Okul sayfasında adres çubuğuna Velmora yazın ve yıldızlı satıra dokunun',
  ],
  'iPhone, Safari': [
    'Adresi kopyalayın',
    'Paylaş’a, sonra Yer İşareti Ekle’ye dokunun; adı Velmora olsun',
    'Yer işaretlerini açıp Velmora’yı düzenleyin ve adresine kopyaladığınız metni yapıştırın',
    'e-Okul sayfasında yer işaretlerinden Velmora’ya dokunun',
  ],
  Bilgisayar: [
    'Yukarıdaki Velmora düğmesini yer işaretleri çubuğuna sürükleyin',
    'e-Okul sayfasında o düğmeye tıklayın',
  ],
}

/**
 * A link to be dragged to the bookmarks bar, where the browser takes its `href` as the address of
 * the bookmark. The ref writes that attribute straight to the element. `useCallback` ties the ref
 * to `adres`: React calls it again when the address changes, not at each render, and the `null` it
 * may get on removal is passed over by `?.`.
 */
const SurukleDugmesi = ({ adres }: { adres: string }) => {
  // React replaces such an address with an error.
  const adresiYaz = useCallback(
    (oge: HTMLAnchorElement | null) => oge?.setAttribute('href', adres),
    [adres],
  )
  // Stopping the click doesn't stop the drag, so the link can still be taken to the bar.
  return (
    <Link
      ref={adresiYaz}
      // It does something on the pages of e-Okul alone.
      onClick={olay => olay.preventDefault()}
      sx={{ display: 'block', padding: 1.5, border: 1, borderRadius: '25px', textAlign: 'center' }}
    >
      Velmora
    </Link>
  )
}

/** Gives away the bookmark that links a page of e-Okul to the app. */
const YerIsaretiEkrani: Ekran = observer(({ kapat }) => {
  // Made once and kept in state; a new `Okuma` at each render would throw away what the one before
  // had read.
  const [adresOkumasi] = useState(() => new Okuma(yerIsaretiYap))
  const kopyala = (adres: string) =>
    komut('YerIsareti->kopyala', async () => {
      // Awaited before the message, so a copy that fails skips it and its error reaches `komut`.
      await paylasim.kopyala(adres)
      olumluMesajGoster('Adres kopyalandı')
    })
  // Browser names and step texts serve as React keys below, so one list of steps can't hold the
  // same sentence twice.
  return (
    <Sayfa baslik="Velmora Yer İşareti" geri={kapat}>
      <Okunan okuma={adresOkumasi}>
        {adres => (
          <Stack sx={{ gap: 1.5, padding: 2, paddingBottom: 0 }}>
            <Typography>
              Yer işareti, açtığınız e-Okul sayfasını Velmora’ya bağlar. Şifrenizi görmez, e-Okul’da
              hiçbir şey kaydetmez.
            </Typography>
            <Button variant="contained" onClick={() => kopyala(adres)}>
              Adresi kopyala
            </Button>
            <SurukleDugmesi adres={adres} />
          </Stack>
        )}
      </Okunan>
      {Object.entries(TARIFLER).map(([tarayici, adimlar]) => (
        <BaslikliKart key={tarayici} baslik={tarayici}>
          <Box component="ol" sx={{ margin: 0, paddingBlock: 1, paddingInline: '36px 12px' }}>
            {adimlar.map(adim => (
              <Typography key={adim} component="li">
                {adim}
              </Typography>
            ))}
          </Box>
        </BaslikliKart>
      ))}
    </Sayfa>
  )
})
export default YerIsaretiEkrani
