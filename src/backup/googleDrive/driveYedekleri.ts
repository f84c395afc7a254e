import { Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { eminMisiniz, onayIste } from '../../common/sorular/onayDialog'
import { boyutMetni } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import {
  ekranAcikken,
  eldekiler,
  geriYuklemeOnayi,
  ilerlet,
  telefonBosMu,
  yedekGeriYukle,
  yedekOlustur,
  yenidenBaslat,
} from '../yedek/yedeklemeHelper'
import { DRIVE } from './driveIstemcisi'
import { googleDrive } from './googleDriveBase'

const DAKIKA = 60_000

const aktarim = (calisma: Calisma) => ({
  ilerleme: ilerlet(calisma, DRIVE.aynen, boyut => boyutMetni(boyut)),
  sabir: DAKIKA,
  iptal: calisma.sinyal,
})

/** Has the teacher sign in if need be, and knows then what lies on Drive. */
const girisliOl = (calisma: Calisma): Promise<void> =>
  googleDrive.istemci
    ? calisma.bekle(googleDrive.yedekBilgisiniDriveUzerindenOku())
    : googleDrive.girisYap(calisma)

/** A good backup may only give way to what this phone has when somebody says so. */
async function yerineGecerMi(): Promise<boolean> {
  const bos = await telefonBosMu()
  if (!bos && !googleDrive.yedekYabanci) return true
  return onayIste({
    mesaj: eminMisiniz(
      googleDrive.yedek ? yazi('driveYedegiDegisecek', DRIVE) : yazi('yedekBosOlacak'),
    ),
    kayitlar: await eldekiler(),
    onayMetni: yazi('yedekle'),
    kirmizi: !!googleDrive.yedek,
  })
}

/** Answers whether a backup was made. */
export async function driveaYedekle(calisma: Calisma, resimlerDahil: boolean): Promise<boolean> {
  await girisliOl(calisma)
  if (!(await yerineGecerMi())) return false
  const { icerik } = await yedekOlustur(resimlerDahil, calisma)
  await ekranAcikken(() => calisma.bekle(googleDrive.yedekle(icerik, aktarim(calisma))))
  return true
}

/** Answers whether the backup on Drive took the place of the records. */
export async function drivedanGeriYukle(calisma: Calisma): Promise<boolean> {
  await girisliOl(calisma)
  const { yedek } = googleDrive
  if (!yedek) throw new Uyari(yazi('driveYedegiYok', DRIVE))
  if (!(await geriYuklemeOnayi())) return false
  const arsiv = await ekranAcikken(() =>
    calisma.bekle(googleDrive.yedekIndir(yedek, aktarim(calisma))),
  )
  await yedekGeriYukle(arsiv, calisma)
  googleDrive.yedegiTani(yedek)
  await yenidenBaslat()
  return true
}
