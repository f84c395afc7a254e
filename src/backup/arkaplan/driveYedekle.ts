/*
 * Makes the Drive backup that nobody asked for, when it is due and the phone holds something to
 * save. With a usable session it packs and uploads, pausing between parts; otherwise it only tells
 * the teacher and offers to do it in the foreground. The time of the last backup is written after
 * success alone, so a run that fails or is broken off stays due.
 */
import { when } from 'mobx'
import { gezgin } from '../../common/katmanlar/gezgin'
import { type Calisma, komut } from '../../common/komut'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { onayIste } from '../../common/sorular/onayDialog'
import { simdi } from '../../db/veriDegisiklikServis'
import { yazi } from '../../i18n/metinler'
import { yerelBildirim } from '../../platform/yerelBildirim'
import { driveaYedekle } from '../googleDrive/driveYedekleri'
import {
  agUygunMu,
  googleDriveAyar,
  otomatikYedekZamaniGeldiMi,
  periyotGectiMi,
} from '../googleDrive/googleDriveAyar'
import { googleDrive } from '../googleDrive/googleDriveBase'
import { arsivle, telefonBosMu } from '../yedek/yedeklemeHelper'

const SAAT = 3_600_000
const ARA = 1000

/**
 * Looks through all layers, not just the top one, and goes by `displayName`: if the camera
 * screen's changed, backups would no longer wait for it.
 */
const kameraOkuyorMu = () =>
  gezgin.katmanlar.some(({ Bilesen }) => Bilesen.displayName === 'KameraSayfasi')

/** Between two parts: the camera comes first, and leaving home must not cost mobile data. */
const uygunOlunca = (calisma: Calisma) => async () => {
  calisma.devam()
  while (kameraOkuyorMu() || !agUygunMu()) {
    await new Promise(devam => setTimeout(devam, ARA))
    // Asked again after every second of waiting, as the wait itself knows nothing of a cancel.
    calisma.devam()
  }
}

/** Says once in each period that the backup is missing, and leads on with one tap. */
async function yedeginEksikliginiBildir(calisma: Calisma) {
  // What the app asks at its start may stand there first.
  await when(() => gezgin.bosta)
  calisma.devam()
  if (!periyotGectiMi(googleDriveAyar.sonUyariZamani.oku())) return
  // Written before the question is put, so a no or no answer counts too and the notice doesn't
  // return within the period.
  googleDriveAyar.sonUyariZamani.yaz(simdi())
  // Not awaited: the background work ends here, while the question may stand for long. The
  // `calisma` inside is the command's own and hides the outer one.
  void komut(
    'ArkaplanIslemHelper->driveYedekle',
    async calisma => {
      const devam = await onayIste({
        baslik: yazi('googleDriveYedekleme'),
        mesaj: yazi('verilerGoogleDriveYedeklenemedi'),
        onayMetni: yazi(googleDrive.istemci ? 'yedekle' : 'girisYap'),
      })
      if (!devam || !(await driveaYedekle(calisma, googleDriveAyar.kagitResimleriDahil.oku())))
        return
      googleDriveAyar.sonYedeklemeZamani.yaz(simdi())
      olumluMesajGoster(yazi('verilerGoogleDriveYedeklendi'))
    },
    { iptalEdilebilir: true },
  )
}

/** Backs up to Drive when that is due. */
export async function driveYedekle(calisma: Calisma): Promise<void> {
  if (!otomatikYedekZamaniGeldiMi() || (await telefonBosMu())) return
  const girisli = await googleDrive.oturumKontrol()
  // Without an account address it ends silently; the notice is for those who have one.
  if (!googleDrive.eposta) return
  if (!girisli || googleDrive.yedekYabanci) return yedeginEksikliginiBildir(calisma)

  const ilerleme = uygunOlunca(calisma)
  const resimlerDahil = googleDriveAyar.kagitResimleriDahil.oku()
  const { icerik } = await arsivle(resimlerDahil, calisma, { ilerleme })
  await googleDrive.yedekle(icerik, { ilerleme, sabir: SAAT, iptal: calisma.sinyal })
  googleDriveAyar.sonYedeklemeZamani.yaz(simdi())
  if (!googleDriveAyar.bildirimGoster.oku()) return
  const metin = yazi('verilerGoogleDriveYedeklendi')
  // If the system shows no notification, the message appears inside the app instead.
  if (!(await yerelBildirim.goster(yazi('googleDriveYedekleme'), 'drive_yedekleme', metin)))
    olumluMesajGoster(metin)
}
