import { onayDialogGoster } from '../common/sorular/onayDialog'
import { ogrenciler, okullar, optikFormlar, sinavlar, standartDatalar } from '../db/kayitlar'
import { yazi } from '../i18n/metinler'

/** Asks to put the app on the home screen, as long as nothing was entered that would be missing there. */
export async function anaEkranaEklet(): Promise<void> {
  const tablolar = [okullar, ogrenciler, optikFormlar, standartDatalar, sinavlar]
  const dolular = await Promise.all(tablolar.map(tablo => tablo.varMi()))
  if (dolular.includes(true)) return
  await onayDialogGoster({ mesaj: `${yazi('anaEkranaEkle')}.`, onayMetni: yazi('tamam') })
}
