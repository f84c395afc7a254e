import { internetBaglantisiVarMi } from '../../common/adresAc'
import { Iptal, Uyari } from '../../common/hatalar'
import { onayDialogGoster, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { aktarim, metinOku } from '../../platform/aktarim'
import { sosyalBaglantilar, sosyalBaglantilarMenusuGoster } from '../destek/baglantilar'
import { esitlemeEngeli } from '../esitleme/esitlemeEngeli'
import { KullaniciServis } from '../hesap/kullanici'
import { alanlariOku } from './alanlar'
import type { Islem } from './islemler'

/** The general place and that of this app, by their paths. */
type Uc = 'servis' | 'velmora'

interface IstekSecenegi {
  /** Nobody has asked for it: errors are only thrown, for the log. */
  sessiz?: boolean
  ilerleme?: (oran: number) => void
  iptal?: AbortSignal
  /** Told of the service's own time, in Unix seconds, if the answer has it. */
  saat?: (zaman: number) => void
}

/** A result of the service other than success, in the words that the teacher reads. */
export class ServisHatasi extends Uyari {
  readonly kod: number
  override readonly tur
  constructor(mesaj: string, kod: number, tur: Uyari['tur'] = 'uyari') {
    super(mesaj)
    this.kod = kod
    this.tur = tur
  }
}

/** The service has signed this phone out, as after the password was changed elsewhere. The teacher was told. */
export class OturumKapandi extends Iptal {
  constructor(readonly kod: number) {
    super()
  }
}

/** Without an address the app asks nothing, and what needs the service says that it isn't there yet. */
export const servisVarMi = (): boolean => UygulamaYapilandirma.servisAdresi !== ''

/** Those that have answered since the app was opened. */
const ulasilanlar = new Set<string>()

/** Passwords and students never go over an open line. */
function guvenliAdres(uc: Uc): string {
  const adres = `${UygulamaYapilandirma.servisAdresi}/${uc}`
  const { href, protocol, hostname } = new URL(adres, globalThis.location?.href)
  if (protocol !== 'https:' && hostname !== 'localhost')
    throw new TypeError('The service is only asked by https')
  return href
}

let sonBaglantiHatasi = 0
let baglantiHatasiAcik = false

/** At most one at a time, and none while failures follow each other. Answers whether it was shown. */
async function baglantiHatasiGoster(durum: number): Promise<boolean> {
  const onceki = sonBaglantiHatasi
  sonBaglantiHatasi = Date.now()
  if (baglantiHatasiAcik || sonBaglantiHatasi - onceki < 10_000) return false
  baglantiHatasiAcik = true
  try {
    await onayDialogGoster({
      baslik: yazi('uyari'),
      mesaj: `${yazi('servislerGeciciOlarakKullanilamiyor')}\n\nStatus code ${durum}`,
      onayMetni: yazi('tamam'),
      ...(sosyalBaglantilar().length > 0 && {
        iptalMetni: yazi('mesajYazin'),
        iptalIslemi: (kapat: () => void) => {
          kapat()
          void sosyalBaglantilarMenusuGoster()
        },
      }),
    })
  } finally {
    baglantiHatasiAcik = false
  }
  return true
}

async function cevabiAl(
  adres: string,
  istek: Parameters<typeof aktarim.yap>[1],
  { sessiz, ilerleme, iptal, saat }: IstekSecenegi,
): Promise<Blob> {
  const { durum, govde, baslik } = await aktarim.yap(adres, { ...istek, ilerleme, iptal })
  const tarih = saat && Date.parse(`${baslik('Date')}`)
  if (tarih) saat?.(tarih / 1000)
  if (durum === 200) return govde
  if (sessiz) throw new Error(`The service answered with status ${durum}`)
  if (await baglantiHatasiGoster(durum)) throw new Iptal()
  throw new ServisHatasi(yazi('islemGerceklestirilemedi'), 0)
}

/** Sends to one of the service's paths; answers the body of what it says. */
export async function servisIste(
  uc: Uc,
  yol: string,
  govde: Blob | FormData,
  secenek: IstekSecenegi = {},
): Promise<Blob> {
  if (!internetBaglantisiVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
  const taban = guvenliAdres(uc)
  if (!ulasilanlar.has(taban)) {
    const { sessiz, iptal } = secenek
    await cevabiAl(`${taban}/get`, { yontem: 'GET' }, { sessiz, iptal })
    ulasilanlar.add(taban)
  }
  return cevabiAl(`${taban}/${yol}`, { govde }, secenek)
}

/** What the service says: a result code, and a text with data or with the reason. */
export interface ServisCevabi {
  readonly m: number
  readonly d: string
}

async function cevabiOku(govde: Blob): Promise<ServisCevabi> {
  const metin = await metinOku(govde)
  try {
    return alanlariOku(metin, { m: 0, d: '' })
  } catch {
    throw new ServisHatasi('HTTP Error no data', 0, 'hata')
  }
}

/** Answers what came with a success. All else ends here, in the words of the table of operations. */
export async function sonucuDegerlendir(
  { m, d }: ServisCevabi,
  { kodlar, oturumuBitiren, digerleriSessiz, digerleriBasarili }: Omit<Islem, 's' | 'i'>,
  belirtec: string,
): Promise<string> {
  if (m === 1) return d
  if (m === 0 || m === 2) throw new ServisHatasi(d || yazi('islemGerceklestirilemedi'), m, 'hata')
  if (m === 14 || m === oturumuBitiren) {
    // Not whoever has signed in since it was asked.
    if (!belirtec || (await KullaniciServis.getKullanici()).belirtec !== belirtec)
      throw new ServisHatasi(yazi('oturumAcmanizGerekiyor'), m)
    await KullaniciServis.kullaniciCikisi()
    esitlemeEngeli.olustu('oturumKapandi')
    throw new OturumKapandi(m)
  }
  if (digerleriBasarili) return d
  const soz = kodlar?.[m]
  if (typeof soz === 'function') throw new ServisHatasi(soz(), m)
  if (soz) await uyariDialogGoster(soz.dialog())
  else if (!digerleriSessiz) throw new ServisHatasi(yazi('islemGerceklestirilemedi'), m)
  throw new Iptal()
}

async function talepYaz({ s, i, oturumlu }: Islem, veri: object | undefined) {
  const { belirtec } = await KullaniciServis.getKullanici()
  const talep = { s, i, d: veri ? JSON.stringify(veri) : null, o: oturumlu ? belirtec : null }
  return { belirtec, talep: JSON.stringify(talep) }
}

/**
 * The one way to ask the service. Answers the text that came with a success, see `alanlariOku`; throws what a `komut`
 * shows by itself for everything else.
 */
export async function islemIstegi(
  islem: Islem,
  veri?: object,
  secenek?: IstekSecenegi,
): Promise<string> {
  const { talep, belirtec } = await talepYaz(islem, veri)
  const govde = new Blob([talep], { type: 'application/json' })
  const cevap = await servisIste(islem.uc ?? 'servis', 'islem', govde, secenek)
  return sonucuDegerlendir(await cevabiOku(cevap), islem, belirtec)
}

/** The same with a file that goes up. */
export async function servisDosyasiYukle(
  islem: Islem,
  veri: object,
  dosya: { readonly ad: string; readonly icerik: Blob },
  secenek?: IstekSecenegi,
): Promise<string> {
  const { talep, belirtec } = await talepYaz(islem, veri)
  const form = new FormData()
  form.append('talep', talep)
  form.append('file', dosya.icerik, dosya.ad)
  const cevap = await servisIste(islem.uc ?? 'servis', 'DosyaYukle', form, secenek)
  return sonucuDegerlendir(await cevabiOku(cevap), islem, belirtec)
}

/** Fetches a file; nothing when the service has an empty one. */
export async function servisDosyasiIndir(
  islem: Islem,
  veri: object,
  secenek?: IstekSecenegi,
): Promise<Blob | undefined> {
  const form = new FormData()
  form.append('talep', (await talepYaz(islem, veri)).talep)
  const dosya = await servisIste(islem.uc ?? 'servis', 'DosyaIndir', form, secenek)
  return dosya.size > 0 ? dosya : undefined
}
