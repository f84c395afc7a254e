import { observable, runInAction } from 'mobx'
import { epostaAnahtari } from '../../common/alanlar/dogrulama'
import { birKezBekle } from '../../common/birKez'
import { sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { kasa } from '../../platform/kasa'
import { esitlemeEngeli } from '../esitleme/esitlemeEngeli'
import { alanlariOku } from '../istemci/alanlar'

/** Whoever has signed in on this phone, with the letters under which the service knows the fields. */
export interface Kullanici {
  readonly id: number
  /** Empty: nobody is signed in. */
  readonly belirtec: string
  readonly telefon: string
  readonly eposta: string
  readonly ad: string
  readonly durum: number
}
const BOS: Kullanici = { id: 0, belirtec: '', telefon: '', eposta: '', ad: '', durum: 0 }
const KASADAKI_AD = 'kullanici'

const simdiki = observable.box<Kullanici>(BOS, { deep: false })

const yerlestir = (kullanici: Kullanici) => {
  runInAction(() => simdiki.set(kullanici))
  return kullanici
}
const getKullanici = birKezBekle(async () => {
  const metin = await kasa.oku(KASADAKI_AD)
  return yerlestir(metin ? alanlariOku(metin, BOS) : BOS)
})

/** The teacher's account on this phone. Its token lies in the safe: neither log nor backup holds it. */
export const KullaniciServis = {
  getKullanici: (): Promise<Kullanici> => getKullanici(),
  /** The same without waiting: the app's start has read it. */
  get simdiki(): Kullanici {
    return simdiki.get()
  },
  get oturumAcikMi(): boolean {
    const { belirtec, eposta } = simdiki.get()
    return belirtec !== '' && eposta !== ''
  },
  /** What tells accounts apart, also after the e-mail was changed; empty when nobody is signed in. */
  get hesapAdi(): string {
    const { id, eposta } = simdiki.get()
    return KullaniciServis.oturumAcikMi ? `${id || epostaAnahtari(eposta)}` : ''
  },
  /** Whether that is the account. Earlier versions have noted the e-mail. */
  hesapMi: (ad: string): boolean =>
    KullaniciServis.oturumAcikMi &&
    [KullaniciServis.hesapAdi, epostaAnahtari(simdiki.get().eposta)].includes(ad),
  async kullaniciKaydet(kullanici: Kullanici): Promise<void> {
    await kasa.yaz(KASADAKI_AD, JSON.stringify(kullanici))
    getKullanici.koy(yerlestir(kullanici))
  },
  /** Signs out on this phone. The records stay. */
  async kullaniciCikisi(): Promise<void> {
    await kasa.sil(KASADAKI_AD)
    getKullanici.koy(yerlestir(BOS))
    sonEsitlemeZamani.yaz(0)
    for (const neden of ['kayitlarBaskasinin', 'verilerEsitlenemedi'] as const)
      esitlemeEngeli.gecti(neden)
  },
}
