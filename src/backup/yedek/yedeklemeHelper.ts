import { hataKaydet, Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { kagitlar, ogrenciler, okullar, sinavlar } from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { hasarGoruldu } from '../../db/veriDegisiklikServis'
import { DosyaVerisi, dosyalariPaylas, dosyalariSec } from '../../document/dosyalar'
import { kagitResimKokKlasoru } from '../../exam/kagitKaydi/kagitResimleri'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { kaliciDepoIste } from '../../platform/depolama'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { ekranSistemi } from '../../platform/ekran'
import { guncelleme } from '../../platform/guncelleme'
import { hesaptanBekle, hesaptanGelecekMi, kaybiNotEt } from '../../service/esitleme/sifirlama'
import { KullaniciServis } from '../../service/hesap/kullanici'
import { yarimIsDeposu } from '../../store/yarimIsDeposu'
import { arkaplaniDurdur } from '../arkaplan/arkaplandaYap'
import { driveYedeginiKoru } from '../googleDrive/googleDriveAyar'
import { arsiviIzle, artiklariSil } from './artiklar'
import { yedekIscisi } from './yedekIscisi'

const ikiHaneli = (sayi: number) => `${sayi}`.padStart(2, '0')

/** Without its ending: "VelmoraYedek_05_03_2026_09_07". */
const yedekDosyaAdi = (tarih = new Date()): string =>
  [
    'VelmoraYedek',
    ikiHaneli(tarih.getDate()),
    ikiHaneli(tarih.getMonth() + 1),
    tarih.getFullYear(),
    ikiHaneli(tarih.getHours()),
    ikiHaneli(tarih.getMinutes()),
  ].join('_')

/** Tells how far it is, and ends the work when it was cancelled. */
export const ilerlet =
  (calisma: Calisma, ad = yazi('kagitlar'), metni: (sayi: number) => string = yerelRakamliMetin) =>
  async (yapilan: number, toplam: number): Promise<void> => {
    calisma.devam()
    calisma.ilerlemeYaz(`${ad}: ${metni(yapilan)} / ${metni(toplam)}`)
  }

/** The screen stays on meanwhile, and the browser is asked once more to keep what the app has. */
export async function ekranAcikken<T>(is: () => Promise<T>): Promise<T> {
  arkaplaniDurdur()
  const birak = ekranSistemi.uyanikTut()
  kaliciDepoIste().catch(hata => hataKaydet(hata, 'kaliciDepoIste'))
  try {
    return await is()
  } finally {
    birak()
  }
}

/** Packs all records, and the pictures if asked, into a file on the phone. */
export async function arsivle(
  kagitResimleriDahil: boolean,
  calisma: Calisma,
  { ilerleme = ilerlet(calisma), denetimsizOlur = false } = {},
): Promise<DosyaVerisi> {
  // Taken first: a paper that is stored meanwhile is wholly in the backup or not at all.
  const veritabani = await anaVeritabani.kopyala({ denetimsizOlur })
  const kok = kagitResimleriDahil ? kagitResimKokKlasoru() : undefined
  const ad = yedekDosyaAdi()
  const arsiv = arsiviIzle(yedekIscisi.arsivOlustur(ad, veritabani, kok, ilerleme))
  return new DosyaVerisi(ad, 'tyd', await calisma.bekle(arsiv))
}

export const yedekOlustur = (
  kagitResimleriDahil: boolean,
  calisma: Calisma,
  secim?: { denetimsizOlur: boolean },
): Promise<DosyaVerisi> => ekranAcikken(() => arsivle(kagitResimleriDahil, calisma, secim))

export const yedekOlusturVePaylas = async (
  kagitResimleriDahil: boolean,
  calisma: Calisma,
): ReturnType<typeof dosyalariPaylas> =>
  // A file takes the place of no other.
  dosyalariPaylas([await yedekOlustur(kagitResimleriDahil, calisma, { denetimsizOlur: true })])

const NEDENLER = {
  NotFoundError: 'yedekDegil',
  DataError: 'yedekBozuk',
  VersionError: 'yedekYeniSurum',
  QuotaExceededError: 'yedegeYerYok',
} as const

export function reddet(hata: unknown): never {
  const neden = NEDENLER[(hata as Error).name as keyof typeof NEDENLER]
  if (!neden) throw hata
  hataKaydet(hata, 'YedeklemeHelper->yedekGeriYukle')
  throw new Uyari(`${yazi('islemGerceklestirilemedi')}. ${yazi(neden)}.`)
}

/**
 * Puts a backup in the place of all records and pictures. Until it has been unpacked beside them and every record in
 * it was read, nothing changes; then all does in one moment.
 */
export const yedekGeriYukle = (arsiv: Blob, calisma: Calisma): Promise<void> =>
  ekranAcikken(async () => {
    await artiklariSil()
    try {
      const klasor = kagitResimKokKlasoru(anaVeritabani.resimKlasoru + 1)
      // A cancel waits until nothing is written any more, or files would come after all was cleaned up.
      const acilan = await yedekIscisi.arsivAc(arsiv, klasor, ilerlet(calisma))
      calisma.ilerlemeYaz('')
      await anaVeritabani.geleniAl(acilan.veritabani)
      calisma.devam()
      // A backup made without pictures leaves those of the papers that it brings.
      const yeniResimler = acilan.resimSayisi > 0
      driveYedeginiKoru()
      await anaVeritabani.hepsiniDegistir({ gelenden: true, yeniResimler })
    } catch (hata) {
      await anaVeritabani.geleniBirak().catch(() => {})
      calisma.devam()
      reddet(hata)
    } finally {
      // The next start does what this leaves.
      await artiklariSil().catch(hata => hataKaydet(hata, 'artiklariSil'))
    }
  })

/** The damaged file itself tells it, if its first bytes are good. */
async function resimKlasoruBul() {
  const nolar = (await uygulamaKlasoruGetir('').klasorler())
    .filter(ad => /^kagit_resim\d*$/.test(ad))
    .map(ad => Number(ad.replace('kagit_resim', '')))
  const no = await anaVeritabani.basliktakiResimKlasoru()
  return nolar.includes(no) ? no : Math.max(0, ...nolar)
}

/**
 * Puts a backup in the place of records that can't be read any more; until it is checked, they are left alone. Without
 * one the app begins anew, where they are gone. The new start opens `ekran`.
 */
export const bozugunYerineYukle = (arsiv?: Blob, ekran?: string): Promise<void> =>
  ekranAcikken(async () => {
    try {
      const eski = await resimKlasoruBul()
      const klasor = kagitResimKokKlasoru(eski + 1)
      const acilan = arsiv && (await yedekIscisi.arsivAc(arsiv, klasor, async () => {}))
      driveYedeginiKoru()
      if (acilan) hesaptanBekle()
      else kaybiNotEt()
      await anaVeritabani.bozuguDegistir(acilan?.veritabani, eski + Number(!!acilan?.resimSayisi))
    } catch (hata) {
      reddet(hata)
    }
    yarimIsDeposu.yaz(ekran ? [{ ekran, arguman: {}, icerik: undefined }] : [])
    await guncelleme.gec()
  })

/** Whether a backup would have nothing that a teacher could miss. */
export async function telefonBosMu(): Promise<boolean> {
  const sayilar = await Promise.all([okullar, ogrenciler, sinavlar, kagitlar].map(t => t.sayi()))
  return sayilar.every(sayi => sayi === 0)
}

/** What is on the phone now, for the questions before it goes. */
export async function eldekiler() {
  const sayilar = await Promise.all([sinavlar.sayi(), kagitlar.sayi(), ogrenciler.sayi()])
  return (['sinavlar', 'kagitlar', 'ogrenciler'] as const).map((ad, sira) => ({
    ad: `${yazi(ad)}: ${yerelRakamliMetin(sayilar[sira]!)}`,
  }))
}

/**
 * What goes when all records are deleted or replaced: who is signed in loses the copy in the account too, unless a backup
 * comes in the place of lost records.
 */
export async function gidecekler({
  hepsiSilinir = false,
} = {}): Promise<readonly { ad: string }[]> {
  const kayitlar = await eldekiler()
  const hesaptakiler =
    KullaniciServis.oturumAcikMi && (hepsiSilinir || !(hasarGoruldu.oku() || hesaptanGelecekMi()))
  return hesaptakiler ? [...kayitlar, { ad: yazi('hesaptakiKopya') }] : kayitlar
}

/** Ten more times after the first yes: there is no way back. */
export const TEKRAR_SAYISI = 10

export const geriYuklemeOnayi = async (): Promise<boolean> =>
  onayIste({
    baslik: yazi('yedegiGeriYukle'),
    mesaj: `${yazi('yedekGeriYukleAciklama')}. ${yazi('devamEtmekIstediginizdenEminMisiniz')}`,
    kayitlar: await gidecekler(),
    onayMetni: yazi('devamEt'),
    kirmizi: true,
    tekrarSayisi: TEKRAR_SAYISI,
  })

/** Starts the app anew: all that is open shows records that are gone. */
export async function yenidenBaslat(): Promise<void> {
  yarimIsDeposu.yaz([])
  await uyariDialogGoster(yazi('uygulamayiYenidenBaslatin'), yazi('islemTamamlandi'))
  await guncelleme.gec()
}

/**
 * Asks for a file, unless it gets one that lies on the phone. Answers whether a backup took the place of the records.
 */
export async function dosyadanGeriYukle(calisma: Calisma, yereldeki?: Blob): Promise<boolean> {
  if (!(await geriYuklemeOnayi())) return false
  const arsiv = yereldeki ?? (await calisma.bekle(dosyalariSec()))[0]?.icerik
  if (!arsiv) return false
  await yedekGeriYukle(arsiv, calisma)
  await yenidenBaslat()
  return true
}
