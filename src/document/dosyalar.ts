import { ekranAc, gezgin } from '../common/katmanlar/gezgin'
import { EN_FAZLA_BAYT } from '../common/resim/buyukDosya'
import { sesCal } from '../common/sesler'
import { bilgiMesajiGoster } from '../common/sorular/bildirimler'
import { onayDialogGoster } from '../common/sorular/onayDialog'
import { ekranlar } from '../ekranlar'
import { yazi } from '../i18n/metinler'
import { dosyaSecici } from '../platform/dosyaSecici'
import { isci } from '../platform/isci'
import { paylasim } from '../platform/paylasim'
import { yazdirma } from '../platform/yazdirma'
import type { islemler } from './zip.isci'

const BIRIMLER = ['B', 'KB', 'MB', 'GB', 'TB']

/** "0 B", "1.5 KB" */
export function boyutMetni(bayt: number, basamak = 1): string {
  if (bayt < 1) return '0 B'
  const birim = Math.floor(Math.log2(bayt) / 10)
  return `${(bayt / 1024 ** birim).toFixed(basamak)} ${BIRIMLER[birim]}`
}

/** A document that the app has made or was given. */
export class DosyaVerisi {
  readonly icerik: Blob
  constructor(
    readonly ad: string,
    /** Without the point. */
    readonly uzanti: string,
    icerik: BlobPart,
  ) {
    this.icerik = new Blob([icerik])
  }
  get boyut(): string {
    return boyutMetni(this.icerik.size)
  }
  /** Empty for what is larger than any text that the app knows, such as a film: nothing is found in it then. */
  async metin(): Promise<string> {
    return this.icerik.size > EN_FAZLA_BAYT ? '' : this.icerik.text()
  }
  get tamAd(): string {
    return this.uzanti ? `${this.ad}.${this.uzanti}` : this.ad
  }
}

export function dosyaVerisiOlustur(dosya: File): DosyaVerisi {
  const [, ad, uzanti = ''] = /^(.+?)(?:\.([^.]*))?$/s.exec(dosya.name) ?? ['', dosya.name]
  return new DosyaVerisi(ad!, uzanti, dosya)
}

/** Lets the teacher pick files; none when nothing was picked. */
export const dosyalariSec = async (): Promise<DosyaVerisi[]> =>
  (await dosyaSecici.sec()).map(dosyaVerisiOlustur)

const MIME_TURLERI: Record<string, string> = {
  txt: 'text/plain',
  log: 'text/plain',
  csv: 'text/csv',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  pdf: 'application/pdf',
  zip: 'application/zip',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
}

const mimeTuruBul = (yol: string): string =>
  MIME_TURLERI[yol.split('.').at(-1)!.toLowerCase()] ?? 'application/octet-stream'

export const resimDosyasiMi = (ad = ''): boolean => /\.(png|jpe?g|bmp)$/i.test(ad)

/** What a phone or computer that gets the file might refuse in a name. */
const ADDA_OLMAZ = /[\\/:*?"<>|\p{Cc}]/gu

/** The files as they leave the app, with names that are taken everywhere and no two alike. */
export function disariVer(dosyalar: readonly DosyaVerisi[]): File[] {
  const verilenler = new Set<string>()
  return dosyalar.map(({ ad, uzanti, icerik }) => {
    const temizAd = ad.replace(ADDA_OLMAZ, '').trim() || yazi('dosya')
    const son = uzanti && `.${uzanti}`
    let tamAd = temizAd + son
    for (let sira = 2; verilenler.has(tamAd.toLowerCase()); sira++)
      tamAd = `${temizAd} (${sira})${son}`
    verilenler.add(tamAd.toLowerCase())
    return new File([icerik], tamAd, { type: mimeTuruBul(tamAd) })
  })
}

/** Puts files among the phone's downloads, several as one: a class would fill their list with forty. */
export async function dosyalariIndir(dosyalar: readonly DosyaVerisi[], ad = yazi('dosyalar')) {
  const [tek, ...digerleri] = dosyalar
  if (!tek) return
  const inecek = digerleri.length ? new DosyaVerisi(ad, 'zip', await zipOlustur(dosyalar)) : tek
  const [dosya] = disariVer([inecek])
  paylasim.kaydet(dosya!)
  bilgiMesajiGoster(`${dosya!.name}\n${yazi('indirilenlereKaydedildi')}`)
}

/** Saves files among the phone's downloads and shows them. */
export async function dosyalariKaydet(
  dosyalar: readonly DosyaVerisi[],
  baslik: string,
): Promise<void> {
  gezgin.acmayiDenetle()
  await dosyalariIndir(dosyalar, baslik)
  await ekranAc(ekranlar.DosyaListesiSayfasi, { dosyalar, baslik })
}

/**
 * Opens the phone's share sheet. What the browser can't share is saved among the downloads, several under this name,
 * and has not left the phone. Answers nothing when the teacher has cancelled it.
 */
export async function dosyalariPaylas(
  dosyalar: readonly DosyaVerisi[],
  ad?: string,
): Promise<'paylasildi' | 'indirildi' | undefined> {
  gezgin.acmayiDenetle()
  const cikti = disariVer(dosyalar)
  if (cikti.length === 0) return undefined
  // The browser opens the sheet only shortly after a tap. Long work has let that time pass.
  if (paylasim.dokunusBekler(cikti)) {
    const paylasilir = await onayDialogGoster({
      baslik: yazi('islemTamamlandi'),
      kayitlar: cikti.map(({ name }) => ({ ad: name })),
      onayMetni: yazi('paylas'),
      iptalMetni: yazi('iptal'),
    })
    if (!paylasilir) return undefined
  }
  const paylasildi = await paylasim.paylas(cikti)
  if (paylasildi !== false) return paylasildi && 'paylasildi'
  await dosyalariIndir(dosyalar, ad)
  return 'indirildi'
}

/**
 * Shows a file. What the browser can't show is saved among the downloads, where the phone opens it; answers whether it
 * was.
 */
export async function dosyayiAc(dosya: DosyaVerisi): Promise<boolean> {
  gezgin.acmayiDenetle()
  if (paylasim.goster(disariVer([dosya])[0]!)) return false
  await dosyalariIndir([dosya])
  return true
}

/** Prints a PDF that asks for it; see `yazdirma`. Elsewhere the share sheet leads to the printers. */
async function dosyayiYazdir(pdf: DosyaVerisi): Promise<void> {
  gezgin.acmayiDenetle()
  if (!yazdirma.yazdir(disariVer([pdf])[0]!)) await dosyalariPaylas([pdf])
}

/**
 * The ways on which made files leave the app, told with a sound: they may have taken long. A save has it in its notice.
 * The title is for those that are shown.
 */
export const hedefler: Record<
  Hedef,
  (dosyalar: readonly DosyaVerisi[], baslik: string) => Promise<unknown>
> = {
  yazdir: ([pdf]) => {
    sesCal('olumlu')
    return dosyayiYazdir(pdf!)
  },
  kaydet: dosyalariKaydet,
  paylas: (dosyalar, baslik) => {
    sesCal('olumlu')
    return dosyalariPaylas(dosyalar, baslik)
  },
}
export type Hedef = 'yazdir' | 'kaydet' | 'paylas'

const zipIscisi = isci<typeof islemler>(
  () => new Worker(new URL('./zip.isci.ts', import.meta.url), { type: 'module' }),
)

export const zipOlustur = (dosyalar: readonly DosyaVerisi[]): Promise<Blob> =>
  zipIscisi.paketle(disariVer(dosyalar).map(dosya => ({ ad: dosya.name, icerik: dosya })))
