import { makeAutoObservable } from 'mobx'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { Iptal, Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { girisPenceresi } from '../../platform/girisPenceresi'
import { kasa } from '../../platform/kasa'
import { type Aktarim, type DriveDosyasi, DriveIstemcisi, OturumBitti } from './driveIstemcisi'
import { googleDriveAyar } from './googleDriveAyar'

const YEDEK_ADI = 'VelmoraYedek.tyd'
const YETKI = 'Velmora_Authorization'
const EPOSTA = 'Velmora_Email'
const KAPSAM = 'https://www.googleapis.com/auth/drive'

const kimligi = ({ id, modifiedTime }: DriveDosyasi) => `${id} ${modifiedTime}`

/** The sign-in to Google Drive, and the one backup that the app keeps there. */
class GoogleDriveBase {
  /** Whose Drive it is; stays when the sign-in has ended. */
  eposta = ''
  /** While nobody is signed in there is none. */
  istemci: DriveIstemcisi | undefined
  yedek: DriveDosyasi | undefined
  constructor() {
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  #al(yeni: Partial<Pick<GoogleDriveBase, 'eposta' | 'istemci' | 'yedek'>>) {
    Object.assign(this, yeni)
  }

  /** Takes up the stored sign-in and looks for the backup. Answers whether the sign-in still holds. */
  async oturumKontrol(): Promise<boolean> {
    const [yetki, eposta = ''] = await Promise.all([kasa.oku(YETKI), kasa.oku(EPOSTA)])
    this.#al({ eposta, istemci: yetki ? new DriveIstemcisi(yetki) : undefined })
    if (!yetki) return false
    try {
      await this.yedekBilgisiniDriveUzerindenOku()
      return true
    } catch (hata) {
      if (hata instanceof OturumBitti) return false
      throw hata
    }
  }

  /** Signs in at Google, in a window of its own: to be called shortly after a tap. */
  async girisYap(calisma: Calisma): Promise<void> {
    const { googleIstemciNo, googleGirisAdresi } = UygulamaYapilandirma
    if (!googleIstemciNo) throw new Uyari(yazi('driveAyarlanmamis'))
    // The window that opens would only show the browser's error.
    if (!internetBaglantisiVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
    const state = crypto.randomUUID()
    const sorgu = new URLSearchParams({
      client_id: googleIstemciNo,
      redirect_uri: girisPenceresi.donusAdresi(),
      response_type: 'token',
      scope: KAPSAM,
      state,
      ...(this.eposta && { login_hint: this.eposta }),
    })
    const cevap = await calisma.bekle(girisPenceresi.ac(`${googleGirisAdresi}?${sorgu}`, state))
    const belirtec = cevap.get('access_token')
    // The teacher has refused it there.
    if (!belirtec) throw new Iptal()
    const yetki = `Bearer ${belirtec}`
    const istemci = new DriveIstemcisi(yetki)
    const eposta = await calisma.bekle(istemci.epostaOku())
    await Promise.all([kasa.yaz(YETKI, yetki), kasa.yaz(EPOSTA, eposta)])
    this.#al({ eposta, istemci, yedek: undefined })
    await calisma.bekle(this.yedekBilgisiniDriveUzerindenOku())
  }

  async oturumuKapat(): Promise<void> {
    await Promise.all([kasa.sil(YETKI), kasa.sil(EPOSTA)])
    this.#al({ eposta: '', istemci: undefined, yedek: undefined })
  }

  async #calis<T>(is: (istemci: DriveIstemcisi) => Promise<T>): Promise<T> {
    if (!this.istemci) throw new OturumBitti()
    try {
      return await is(this.istemci)
    } catch (hata) {
      if (hata instanceof OturumBitti) {
        this.#al({ istemci: undefined })
        await kasa.sil(YETKI)
      }
      throw hata
    }
  }

  async yedekBilgisiniDriveUzerindenOku(): Promise<void> {
    const [yedek] = await this.#calis(istemci => istemci.listele(YEDEK_ADI))
    this.#al({ yedek })
  }

  /** Whether the backup on Drive is from another phone, or from before all was deleted on this one. */
  get yedekYabanci(): boolean {
    return !!this.yedek && googleDriveAyar.taninanYedek.oku() !== kimligi(this.yedek)
  }
  yedegiTani(yedek: DriveDosyasi): void {
    this.#al({ yedek })
    googleDriveAyar.taninanYedek.yaz(kimligi(yedek))
  }

  async yedekle(arsiv: Blob, aktarim: Aktarim): Promise<void> {
    const id = this.yedek?.id
    const yedek = await this.#calis(istemci => istemci.yukle(YEDEK_ADI, arsiv, id, aktarim))
    // All may have been deleted since: then this is the last copy, and the next one must not replace it unasked.
    aktarim.iptal.throwIfAborted()
    this.yedegiTani(yedek)
  }

  yedekIndir(yedek: DriveDosyasi, aktarim: Aktarim): Promise<Blob> {
    return this.#calis(istemci => istemci.indir(yedek, aktarim))
  }
}
export const googleDrive = new GoogleDriveBase()
