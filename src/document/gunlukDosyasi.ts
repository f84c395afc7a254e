import { kutular } from '../store/kutular'
import { DosyaVerisi } from './dosyalar'

/** The app's error log, to be sent to those who help. */
export async function gunlukDosyasiOlustur(): Promise<DosyaVerisi> {
  const satirlar = (await kutular.gunluk.liste())
    .map(({ hataMetni, etiket, yigin }) => `${hataMetni} ${etiket} ${yigin ?? ''}`)
    .filter(satir => satir.trim())
  return new DosyaVerisi('Günlükler', 'log', satirlar.map(satir => `${satir}\n\n`).join(''))
}
