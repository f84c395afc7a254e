import { when } from 'mobx'
import { gezgin } from '../common/katmanlar/gezgin'
import { onayDialogGoster } from '../common/sorular/onayDialog'
import { yeniSurumBul } from '../common/surumler'
import { UygulamaYapilandirma } from '../common/yapilandirma'
import { gectiMi, simdi } from '../db/veriDegisiklikServis'
import { yazi } from '../i18n/metinler'
import { guncelleme } from '../platform/guncelleme'
import { uygulamaAyari } from '../store/ayar'
import { yazmalariBekle } from '../store/yazmalar'

const GUN = 86_400
/** Unix seconds of the last time that an update was offered. */
const sonGuncellemeKontrolZamani = uygulamaAyari(11, 0)

/**
 * Offers a newer version, at most once a day: when it has been loaded, and home alone stands open, so that a yes
 * interrupts nothing. Without a network there is nothing to offer.
 */
export async function guncellemeKontrolEt(): Promise<void> {
  if (!gectiMi(sonGuncellemeKontrolZamani.oku(), GUN)) return
  const yeniSurum = await yeniSurumBul()
  if (!yeniSurum) return
  await guncelleme.indir()
  await when(() => gezgin.bosta)
  sonGuncellemeKontrolZamani.yaz(simdi())
  const evet = await onayDialogGoster({
    baslik: yazi('guncellemeBulunuyor'),
    mesaj: `${yazi('uygulamayiGuncellemekIstermisiniz')}\n\n${yazi('mevcutSurum')} : ${UygulamaYapilandirma.surum}\n${yazi('yeniSurum')} : ${yeniSurum}`,
    onayMetni: yazi('guncelle'),
    iptalMetni: yazi('iptal'),
  })
  if (!evet) return
  await yazmalariBekle()
  await guncelleme.gec()
}
