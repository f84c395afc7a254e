/*
 * Offers the sources from which work can go on after the records failed: a chosen file, copies on
 * the phone, Drive, the account or an empty start. Each button ends in `yukle`, which puts
 * `acilis` into its opening state and, on failure, back into the failed one.
 */
import { Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { googleDriveAyar } from '../backup/googleDrive/googleDriveAyar'
import { bozugunYerineYukle } from '../backup/yedek/yedeklemeHelper'
import { yerelYedekler } from '../backup/yedek/yerelYedek'
import { hatayiGoster } from '../common/komut'
import { Okuma } from '../common/Okuma'
import { dosyalariSec } from '../document/dosyalar'
import { ekranlar } from '../ekranlar'
import { yazi } from '../i18n/metinler'
import { tarihMetni } from '../i18n/tarih'
import { KAYIP } from '../platform/kayitDosyasi'
import { KullaniciServis } from '../service/hesap/kullanici'
import { acilis } from './acilis'

async function yukle(arsiv?: Blob, ekran?: string) {
  // Kept before the change of state, since `durumaGec` without a second argument clears `hata`.
  // The failed page needs the first error, not that of the restore, to offer these same buttons
  // again.
  const { hata } = acilis
  acilis.durumaGec('aciliyor')
  try {
    await bozugunYerineYukle(arsiv, ekran)
  } catch (neden) {
    hatayiGoster(neden, 'YedektenAc->yukle')
    acilis.durumaGec('acilamadi', hata)
  }
}

async function dosyadanYukle() {
  const [dosya] = await dosyalariSec()
  if (dosya) await yukle(dosya.icerik)
}

/** The ways back to work when records can't be read any more, or are gone. */
const YedektenAc = observer(() => {
  // The initializer runs once per mount, so redraws don't read the copies anew. Until the list is
  // there `deger` is undefined, and the length test below stays false: an empty start isn't
  // offered on the ground that no copy exists before that is known.
  const [kopyalar] = useState(() => new Okuma(yerelYedekler))
  const drivedaVar = googleDriveAyar.taninanYedek.oku() !== ''
  const hesapVar = KullaniciServis.oturumAcikMi
  // Whoever has a copy somewhere would lose by it what he can still get.
  const hicbiriYok = !acilis.okunur && !hesapVar && !drivedaVar && kopyalar.deger?.length === 0
  const kayip = (acilis.hata as Error).name === KAYIP
  // The last button calls `yukle` with no archive in both cases; only its label tells whether an
  // account stands behind it.
  return (
    <>
      <Button variant="outlined" color="inherit" onClick={dosyadanYukle}>
        {yazi('yedegiGeriYukle')}
      </Button>
      {kopyalar.deger?.map(({ yol, zaman, dosya }) => (
        <Button key={yol} variant="outlined" color="inherit" onClick={() => yukle(dosya)}>
          {`${yazi('telefondakiKopya')} · ${tarihMetni(zaman, true)}`}
        </Button>
      ))}
      {drivedaVar && (
        <Button
          variant="outlined"
          color="inherit"
          onClick={() => yukle(undefined, ekranlar.GoogleDriveYedekleme.ad)}
        >
          {yazi('drivedanAl')}
        </Button>
      )}
      {(hesapVar || kayip || hicbiriYok) && (
        <Button variant="outlined" color="inherit" onClick={() => yukle()}>
          {yazi(hesapVar ? 'hesaptanAl' : 'kayitsizBasla')}
        </Button>
      )}
    </>
  )
})
export default YedektenAc
