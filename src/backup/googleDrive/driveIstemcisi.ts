import { Uyari } from '../../common/hatalar'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { type AktarimCevabi, aktarim } from '../../platform/aktarim'

/** A name keeps its capitals within a text. */
export const DRIVE = { aynen: 'Google Drive' }

export interface DriveDosyasi {
  readonly id: string
  readonly modifiedTime?: string
  readonly size?: string
}

export interface Aktarim {
  /** Told before each part; it ends the work by throwing. */
  ilerleme: (yapilan: number, toplam: number) => Promise<void>
  /** How many milliseconds a break of the network may last. */
  sabir: number
  iptal: AbortSignal
}

/** Google wants parts of whole 256 KB. */
const PARCA = 16 * 256 * 1024
const DENEME_ARASI = 1000
const ALANLAR = 'fields=id,modifiedTime,size'

/** The sign-in has ended, as it does after an hour. */
export class OturumBitti extends Uyari {
  constructor() {
    super(yazi('oturumAcmanizGerekiyor'))
  }
}

/** Another try may help. */
class GeciciHata extends Error {}

/** The body of a good answer. */
async function denetle({ durum, govde }: AktarimCevabi): Promise<Blob> {
  if (durum >= 200 && durum < 300) return govde
  const metin = await govde.text()
  // At the sign-in Drive itself can be left unticked.
  if (durum === 401 || metin.includes('insufficientPermissions')) throw new OturumBitti()
  if (metin.includes('storageQuotaExceeded')) throw new Uyari(yazi('driveDolu', DRIVE))
  const neden = `Google Drive answered ${durum}: ${metin.slice(0, 500)}`
  throw durum >= 500 || durum === 429 ? new GeciciHata(neden) : new Error(neden)
}
const jsonOku = async <T>(cevap: AktarimCevabi): Promise<T> =>
  JSON.parse(await (await denetle(cevap)).text())

const geciciMi = (hata: unknown) =>
  hata instanceof GeciciHata || (hata as Error).name === 'NetworkError'

/** Goes on until all bytes are across. `adim` answers how many are; `koptu` when the step before it had failed. */
async function parcaParca(
  boy: number,
  { ilerleme, sabir }: Aktarim,
  adim: (yer: number, koptu: boolean) => Promise<number>,
) {
  let koptu = false
  let sonAdim = Date.now()
  for (let yer = 0; yer < boy; ) {
    await ilerleme(yer, boy)
    try {
      const yeni = await adim(yer, koptu)
      if (yeni > yer) sonAdim = Date.now()
      else if (!koptu) throw new GeciciHata(`Google Drive took nothing after ${yer} bytes`)
      yer = yeni
      koptu = false
    } catch (hata) {
      if (!geciciMi(hata) || Date.now() > sonAdim + sabir) throw hata
      koptu = true
      await new Promise(devam => setTimeout(devam, DENEME_ARASI))
    }
  }
}

/** The calls of Google Drive that a backup needs. */
export class DriveIstemcisi {
  readonly #yetki: string
  /** The value of the header that a sign-in has brought. */
  constructor(yetki: string) {
    this.#yetki = yetki
  }
  #iste(
    adres: string,
    { basliklar, ...istek }: Parameters<typeof aktarim.yap>[1] = {},
  ): Promise<AktarimCevabi> {
    return aktarim.yap(new URL(adres, UygulamaYapilandirma.googleDriveAdresi).href, {
      yontem: 'GET',
      ...istek,
      basliklar: { Authorization: this.#yetki, 'X-Goog-AuthUser': '0', ...basliklar },
    })
  }
  async #oku<T>(adres: string): Promise<T> {
    return jsonOku(await this.#iste(adres))
  }

  async epostaOku(): Promise<string> {
    const { user } = await this.#oku<{ user?: { emailAddress?: string } }>(
      '/drive/v3/about?fields=user',
    )
    return user?.emailAddress ?? ''
  }

  /** The files of this name, the latest one first. What lies in the bin is gone. */
  async listele(ad: string): Promise<DriveDosyasi[]> {
    const sorgu = new URLSearchParams({
      q: `name = '${ad}' and trashed = false`,
      fields: 'files(id,name,createdTime,modifiedTime,size)',
    })
    const { files } = await this.#oku<{ files: DriveDosyasi[] }>(`/drive/v3/files?${sorgu}`)
    const zamani = ({ modifiedTime }: DriveDosyasi) => Date.parse(modifiedTime ?? '') || 0
    return files.toSorted((a, b) => zamani(b) - zamani(a))
  }

  /** Stores a file anew, or in the place of the one with this id. After a break it goes on where it was. */
  async yukle(
    ad: string,
    icerik: Blob,
    id: string | undefined,
    secim: Aktarim,
  ): Promise<DriveDosyasi> {
    const acilis = await this.#iste(
      `/upload/drive/v3/files${id ? `/${id}` : ''}?uploadType=resumable&${ALANLAR}`,
      {
        yontem: id ? 'PATCH' : 'POST',
        basliklar: {
          'Content-Type': 'application/json; charset=UTF-8',
          'X-Upload-Content-Type': 'application/octet-stream',
          'X-Upload-Content-Length': `${icerik.size}`,
        },
        govde: new Blob([JSON.stringify({ name: ad })]),
      },
    )
    await denetle(acilis)
    const oturum = acilis.baslik('Location')
    if (!oturum) throw new Error('Google Drive opened no upload')

    let yuklenen: DriveDosyasi | undefined
    await parcaParca(icerik.size, secim, async (yer, koptu) => {
      const son = Math.min(yer + PARCA, icerik.size)
      const cevap = await this.#iste(oturum, {
        yontem: 'PUT',
        // After a break the first question is how much has arrived.
        basliklar: {
          'Content-Range': `bytes ${koptu ? '*' : `${yer}-${son - 1}`}/${icerik.size}`,
        },
        govde: koptu ? new Blob() : icerik.slice(yer, son),
        iptal: secim.iptal,
      })
      if (cevap.durum === 308) {
        const gelen = /(\d+)$/.exec(cevap.baslik('Range') ?? '')
        return gelen ? Number(gelen[1]) + 1 : 0
      }
      yuklenen = await jsonOku(cevap)
      return icerik.size
    })
    if (!yuklenen?.id) throw new Error('Google Drive stored no file')
    // As the next list will name it.
    const { id: yeniId } = yuklenen
    return this.#oku<DriveDosyasi>(`/drive/v3/files/${yeniId}?${ALANLAR}`).catch(() => yuklenen!)
  }

  async indir({ id, size }: DriveDosyasi, secim: Aktarim): Promise<Blob> {
    const parcalar: Blob[] = []
    await parcaParca(Number(size), secim, async yer => {
      const cevap = await this.#iste(`/drive/v3/files/${id}?alt=media`, {
        basliklar: { Range: `bytes=${yer}-${yer + PARCA - 1}` },
        iptal: secim.iptal,
      })
      const parca = await denetle(cevap)
      parcalar.push(parca)
      return yer + parca.size
    })
    return new Blob(parcalar)
  }
}
