import { Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { bozugunYerineYukle } from '../backup/yedek/yedeklemeHelper'
import { yerelYedekler } from '../backup/yedek/yerelYedek'
import { hatayiGoster } from '../common/komut'
import { Okuma } from '../common/Okuma'
import { dosyalariSec } from '../document/dosyalar'
import { yazi } from '../i18n/metinler'
import { tarihMetni } from '../i18n/tarih'
import { acilis } from './acilis'

async function yukle(arsiv: Blob | undefined) {
  if (!arsiv) return
  const { hata } = acilis
  acilis.durumaGec('aciliyor')
  try {
    await bozugunYerineYukle(arsiv)
  } catch (neden) {
    hatayiGoster(neden, 'YedektenAc->yukle')
    acilis.durumaGec('acilamadi', hata)
  }
}

/** The ways back to work when the records can't be read any more. */
const YedektenAc = observer(() => {
  const [kopyalar] = useState(() => new Okuma(yerelYedekler))
  return (
    <>
      <Button
        variant="outlined"
        color="inherit"
        onClick={async () => yukle((await dosyalariSec())[0]?.icerik)}
      >
        {yazi('yedegiGeriYukle')}
      </Button>
      {kopyalar.deger?.map(({ yol, zaman, dosya }) => (
        <Button key={yol} variant="outlined" color="inherit" onClick={() => yukle(dosya)}>
          {`${yazi('telefondakiKopya')} · ${tarihMetni(zaman, true)}`}
        </Button>
      ))}
    </>
  )
})
export default YedektenAc
