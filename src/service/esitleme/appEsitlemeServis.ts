import { hataKaydet, Iptal, Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import type { EsitlemeIstegi } from '../../db/esitleme/giden'
import type { EsitlemeSecimi } from '../../db/esitleme/uygulayici'
import { anaVeritabani } from '../../db/sqliteDb'
import {
  degisimAni,
  esitlemeBasi,
  GUN,
  simdi,
  sonEsitlemeZamani,
  VeriDegisiklikServis,
} from '../../db/veriDegisiklikServis'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni } from '../../i18n/rakamlar'
import { kutularYazilinca } from '../../store/kutular'
import { cihazNo } from '../cihaz/cihazNo'
import { KullaniciServis } from '../hesap/kullanici'
import { ServisHatasi, servisIste, sonucuDegerlendir } from '../istemci/istemci'
import {
  beklenenHesap,
  degistirmeAni,
  hepsininSilinmesi,
  sifirlamaAni,
  sifirlanacakHesap,
} from './esitlemeAyarlari'
import { esitlemeEngeli } from './esitlemeEngeli'
import { baskasininkileriGonderSor, kayitlarBaskasininMi, kayitlariSahiplen } from './kayitSahibi'
import { sifirlamaBekliyorMu, sunucuVerileriniSifirla } from './sifirlama'

export const esitlemeTurleri = { guncelVeriler: 1, tumVeriler: 2, sunucudanIndir: 3 } as const
export type EsitlemeTuru = (typeof esitlemeTurleri)[keyof typeof esitlemeTurleri]

let esitlemeCalisiyor = false

const yuzde = (oran: number) => ilerlemeMetni(Math.round(oran * 100), 100)

interface Kosu {
  readonly belirtec: string
  readonly hesapAdi: string
  readonly calisma: Calisma | undefined
}

/** Sends what changed since a time, or only asks. */
async function servisle(
  { belirtec, hesapAdi, calisma }: Kosu,
  istek: Omit<EsitlemeIstegi, 'cihazNo'>,
) {
  const sifirlanacakti = sifirlamaBekliyorMu()
  let silinenler: Awaited<ReturnType<typeof VeriDegisiklikServis.silinenleriOku>> | undefined
  const paket = await anaVeritabani.esitlemePaketi(
    { cihazNo: await cihazNo.oku(), ...istek },
    async () => {
      silinenler = await VeriDegisiklikServis.silinenleriOku()
      return silinenler.silinenler
    },
  )
  const zarf = [`{"o":${JSON.stringify(belirtec)},"d":`, paket, '}']
  const govde = new Blob(zarf, { type: 'application/json' })
  let servisSaati = 0
  const cevap = await servisIste('velmora', 'esitle', govde, {
    sessiz: !calisma,
    iptal: calisma?.sinyal,
    ilerleme: oran => calisma?.ilerlemeYaz(oran < 1 ? yuzde(oran) : ''),
    saat: zaman => {
      servisSaati = zaman
    },
  })
  // Whoever signed out, or has restored a backup since, no longer wants it.
  if (KullaniciServis.hesapAdi !== hesapAdi || sifirlamaBekliyorMu() !== sifirlanacakti)
    throw new Iptal()
  return {
    /** By its own clock. */
    servisSaati,
    silinenler: silinenler!,
    async uygula(
      secim: Pick<EsitlemeSecimi, 'hepsi' | 'bilinenSilinenler' | 'yenileriyle'>,
      ileri = 0,
    ) {
      const degisimZamani = Math.ceil(servisSaati || degisimAni())
      const sonuc = await anaVeritabani.esitlemeyiUygula(cevap, {
        ...secim,
        degisimZamani,
        kalanZamani: degisimZamani + 1 + ileri,
        beri: esitlemeBasi(),
      })
      await sonucuDegerlendir(sonuc, {}, belirtec)
      return sonuc
    },
  }
}

const SAAT = 3600
const YUZYIL = 36_500 * GUN

async function kayitlariEsitle(kosu: Kosu, tur: EsitlemeTuru) {
  const an = simdi()
  const basla = Math.max(an, esitlemeBasi())
  const indir = tur === esitlemeTurleri.sunucudanIndir
  const beri = tur === esitlemeTurleri.guncelVeriler ? esitlemeBasi() : 0
  const { servisSaati, silinenler, uygula } = await servisle(kosu, { beri, bos: indir })
  const sure = simdi() - an
  let sonuc = await uygula({ hepsi: indir })
  // In this order: cut off between them, the next run only sends what is known already.
  await silinenler.unut()
  // What stays here is sent again at once, until the service has it: it was deleted by a clock that may be years ahead.
  for (let ileri = SAAT; sonuc.kalanVar && ileri < YUZYIL; ileri *= 4) {
    const tekrar = await servisle(kosu, { beri, bos: false })
    sonuc = await tekrar.uygula({ hepsi: false }, ileri)
    await tekrar.silinenler.unut()
  }
  esitlemeEngeli.gecti('verilerEsitlenemedi')
  esitlemeEngeli[sonuc.bekleyenVar ? 'olustu' : 'gecti']('silmelerBekliyor')
  // The service tells by its own clock what is new. For a phone whose clock is ahead that would be too late.
  sonEsitlemeZamani.yaz(0 < servisSaati && servisSaati < basla ? servisSaati - sure : basla)
  if (indir) kayitlariSahiplen()
  beklenenHesap.yaz('')
  if (indir && sifirlamaBekliyorMu()) sifirlanacakHesap.yaz('')
}

/** The service drops its copy, and gets that of this phone next. */
async function kopyayiDegistir(kosu: Kosu) {
  const al = async (beri: number, yenileriyle: boolean) => {
    const { servisSaati, silinenler, uygula } = await servisle(kosu, { beri, bos: true })
    await uygula({ hepsi: false, bilinenSilinenler: silinenler.silinenler, yenileriyle })
    return servisSaati
  }
  /** Clocks may be hours apart. */
  const servisinSaatiyle = (an: number, servisSaati: number) =>
    Math.ceil(an + (servisSaati && servisSaati - simdi()))
  // It may have done so, and only its answer was lost: then other phones have written into the new copy since.
  let sonuncu = sifirlamaAni.oku()
  let an = 0
  if (sonuncu === 0) {
    const silinme = hepsininSilinmesi.oku()
    let beri = 0
    if (silinme > 0) {
      // Asks for nothing but the time.
      const { servisSaati } = await servisle(kosu, { beri: simdi() + GUN, bos: true })
      beri = servisinSaatiyle(silinme, servisSaati)
    }
    an = await al(beri, false)
    const degistirme = degistirmeAni.oku()
    if (degistirme > 0) sonuncu = servisinSaatiyle(degistirme, an)
  }
  if (sonuncu > 0) an = await al(sonuncu, true)
  sifirlamaAni.yaz(Math.floor(an))
  await kutularYazilinca()
  await sunucuVerileriniSifirla({ sessiz: !kosu.calisma })
}

/** What another teacher has entered stays here until this one has said that it may go to his account. */
async function baskasininkileriTut(calisma: Calisma | undefined) {
  if (calisma ? await baskasininkileriGonderSor() : !(await kayitlarBaskasininMi())) return
  esitlemeEngeli.olustu('kayitlarBaskasinin')
  throw new Iptal()
}

/**
 * One run: sends what changed here and takes in what the service has. Cut off anywhere, nothing is lost and the next
 * run sends the same again. Without the command of a teacher who asked for it, errors are only logged.
 */
export async function esitle(tur: EsitlemeTuru, calisma?: Calisma): Promise<void> {
  if (!KullaniciServis.oturumAcikMi) throw new Uyari(yazi('oturumAcmanizGerekiyor'))
  if (esitlemeCalisiyor) throw new Uyari(yazi('islemDevamEdiyor'))
  esitlemeCalisiyor = true
  const { hesapAdi, simdiki } = KullaniciServis
  const kosu = { belirtec: simdiki.belirtec, hesapAdi, calisma }
  try {
    if (tur !== esitlemeTurleri.sunucudanIndir) await baskasininkileriTut(calisma)
    // Whoever wants the service's copy back no longer wants it dropped.
    if (tur !== esitlemeTurleri.sunucudanIndir && sifirlamaBekliyorMu()) await kopyayiDegistir(kosu)
    await kayitlariEsitle(kosu, tur)
  } catch (hata) {
    const { name } = hata as Error
    if (hata instanceof Iptal || name === 'AbortError' || !KullaniciServis.oturumAcikMi) throw hata
    if (hata instanceof Uyari && !(hata instanceof ServisHatasi)) throw hata
    if (name === 'NotFoundError') throw new Uyari(`${yazi('hesaptaKayitYok')}.`)
    hataKaydet(hata, 'AppEsitlemeServis->esitle')
    // It may fail each time, and nobody would know. A network comes back by itself.
    if (!calisma && name !== 'NetworkError') esitlemeEngeli.olustu('verilerEsitlenemedi')
    throw new Uyari(yazi('verilerEsitlenemedi'))
  } finally {
    await anaVeritabani.esitlemeyiBirak().catch(() => {})
    esitlemeCalisiyor = false
  }
}
