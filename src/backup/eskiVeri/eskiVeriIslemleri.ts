/*
 * Runs the tasks on data left by the app's first generation: converting it at start or on request,
 * restoring an old backup, and deleting the old files. Both conversions read the old database and
 * hand it on as a source; the one at start goes through the questions only where records were
 * counted as unreadable. A conversion that succeeds sets a flag and its time, whereas restoring a
 * backup touches neither.
 */
import { Uyari } from '../../common/hatalar'
import { Calisma, komut } from '../../common/komut'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { onayIste } from '../../common/sorular/onayDialog'
import { anaVeritabani } from '../../db/sqliteDb'
import { simdi } from '../../db/veriDegisiklikServis'
import { dosyalariSec } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { ekranAcikken, reddet } from '../yedek/yedeklemeHelper'
import { eskiVeriVarMi } from './eskiTablolar'
import { eskiVeriAyar } from './eskiVeriAyar'
import {
  type EskiKaynak,
  eskiVerileriAktar,
  eskiVerileriYaz,
  eskiYedekKaynagi,
} from './eskiVerileriAktar'
import { eskiDosyalariSil, eskiVeritabaniOku } from './eskiVeritabaniOku'

const calis = (etiket: string, is: (calisma: Calisma) => Promise<void>): Promise<void> =>
  komut(`EskiVeriler->${etiket}`, is, { iptalEdilebilir: true })

function donusturuldu() {
  eskiVeriAyar.donusturuldu.yaz(true)
  eskiVeriAyar.donusturmeZamani.yaz(simdi())
}

async function sorarakDonustur(kaynak: EskiKaynak | undefined, calisma: Calisma) {
  const aciklama = yazi('eskiDatalariDonusturAciklama')
  if (await eskiVerileriAktar(kaynak, aciklama, calisma)) donusturuldu()
}

/** Once, at the start: the teacher is only asked when something would stay behind. */
export async function eskiDataDonusturAcilista(): Promise<void> {
  await anaVeritabani.baslat()
  const kaynak = await eskiVeritabaniOku()
  if (kaynak?.veriler.bozukSayisi)
    return calis('acilista', calisma => sorarakDonustur(kaynak, calisma))
  // Nobody was asked here, so the records go in beside the present ones: `false` means that
  // nothing is replaced.
  if (kaynak && eskiVeriVarMi(kaynak.veriler))
    await eskiVerileriYaz(kaynak, false, new Calisma('eskiDataDonustur', false))
  // Reached as well when there was no old database or it held no records. The branch that asks has
  // returned before this and sets the flag only if the records came.
  donusturuldu()
}

export const eskiVerileriDonustur = (): Promise<void> =>
  calis('donustur', async calisma => sorarakDonustur(await eskiVeritabaniOku(), calisma))

export const eskiYedegiGeriYukle = (): Promise<void> =>
  calis('geriYukle', async calisma => {
    const arsiv = (await calisma.bekle(dosyalariSec()))[0]?.icerik
    if (!arsiv) throw new Uyari(yazi('itemSecmediniz', { aynen: 'tydk' }))
    // Only a failure to read the archive goes through `reddet`; one while storing reaches `komut`
    // as it is.
    const kaynak = await calisma.bekle(ekranAcikken(() => eskiYedekKaynagi(arsiv))).catch(reddet)
    await eskiVerileriAktar(kaynak, yazi('eskiYedegiGeriYukleAciklama'), calisma)
  })

export const eskiVerileriSil = (): Promise<void> =>
  calis('sil', async () => {
    // The files go only after a yes, and a no is told as cancelled.
    const onaylandi = await onayIste({
      mesaj: `${yazi('eskiDatalariSilAciklama')}\n\n${yazi('devamEtmekIstediginizdenEminMisiniz')}`,
      onayMetni: yazi('devamEt'),
      kirmizi: true,
    })
    if (!onaylandi) return uyariGoster(yazi('iptalEdildi'))
    if (await eskiDosyalariSil()) olumluMesajGoster(yazi('islemTamamlandi'))
    else uyariGoster(yazi('eskiDataBulunamadi'))
  })
