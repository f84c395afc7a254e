import { Typography } from '@mui/material'
import { eminMisiniz, onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { buyut } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { Ogrenci } from '../../model/tablolar'

/** Shows the student who has the number already, and asks whether it may be given once more. */
export const ayniNumaraOnayi = ({ adSoyad, sinif, numara }: Ogrenci): Promise<boolean> =>
  onayIste({
    baslik: yazi('itemZatenMevcut', 'ogrenciNumara'),
    mesaj: eminMisiniz(yazi('ayniNumaraliOgrenciZatenVar')),
    icerik: (
      <>
        <Typography component="h3" sx={{ marginTop: 2, color: 'primary.main' }}>
          {buyut(yazi('itemBilgileri', 'ogrenci'))}
        </Typography>
        {[
          [yazi('adSoyad'), adSoyad],
          [yazi('sinif'), sinif],
          [yazi('ogrenciNumara'), yerelRakamliMetin(numara)],
        ].map(([etiket, deger]) => (
          <Typography key={etiket} sx={{ overflowWrap: 'anywhere' }}>
            {etiket}: <bdi style={{ fontWeight: 700 }}>{deger}</bdi>
          </Typography>
        ))}
      </>
    ),
    onayMetni: yazi('devamEt'),
  })

/** Says whose the e-mail address is already. */
export const emailTekrariniGoster = (ogrenciler: readonly Ogrenci[]): Promise<void> =>
  uyariDialogGoster(
    [
      yazi('ogrencilerinEmailAdresleriFarkliOlmali'),
      `${yazi('email')}\n${ogrenciler[0]!.email}`,
      ...ogrenciler.map(
        ({ sinif, numara, adSoyad }) =>
          `${yazi('ogrenci')}\n${[sinif, yerelRakamliMetin(numara || ''), adSoyad].filter(Boolean).join(' ')}`,
      ),
    ].join('\n\n'),
  )
