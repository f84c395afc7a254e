import { hataKaydet, Iptal, Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { anaVeritabani } from '../../db/sqliteDb'
import { degisimAni, esitlemeBasi, simdi, sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { kutular } from '../../store/kutular'
import { cihazNo } from '../cihaz/cihazNo'
import { KullaniciServis } from '../hesap/kullanici'
import { ServisHatasi, servisIste, sonucuDegerlendir } from '../istemci/istemci'
import { beklenenHesap, sifirlanacakHesap } from './esitlemeAyarlari'
import { esitlemeEngeli } from './esitlemeEngeli'
import { baskasininkileriGonderSor, kayitlarBaskasininMi, kayitlariSahiplen } from './kayitSahibi'
import { sifirlamaBekliyorMu, sunucuVerileriniSifirla } from './sifirlama'

export const esitlemeTurleri = { guncelVeriler: 1, tumVeriler: 2, sunucudanIndir: 3 } as const
export type EsitlemeTuru = (typeof esitlemeTurleri)[keyof typeof esitlemeTurleri]

let esitlemeCalisiyor = false

/** The log of what was deleted, and how far it was read: only that is sent. */
async function silinenleriOku() {
  let sonAnahtar = 0
  const silinenler: { tablo: string; id: number }[] = []
  for await (const parca of kutular.silinenler.parcalar())
    for (const [anahtar, { tablo, kayitId }] of parca) {
      sonAnahtar = anahtar
      silinenler.push({ tablo, id: kayitId })
    }
  return { silinenler, unut: () => kutular.silinenler.sil(IDBKeyRange.upperBound(sonAnahtar)) }
}

const yuzde = (oran: number) =>
  `${yerelRakamliMetin(Math.round(oran * 100))} / ${yerelRakamliMetin(100)}`

async function paketiGonder(
  { belirtec, hesapAdi }: { belirtec: string; hesapAdi: string },
  tur: EsitlemeTuru,
  calisma: Calisma | undefined,
) {
  const an = simdi()
  const basla = Math.max(an, esitlemeBasi())
  let gidenler: Awaited<ReturnType<typeof silinenleriOku>> | undefined
  const indir = tur === esitlemeTurleri.sunucudanIndir
  const beri = tur === esitlemeTurleri.guncelVeriler ? esitlemeBasi() : 0
  const istek = { cihazNo: await cihazNo.oku(), beri, bos: indir }
  const paket = await anaVeritabani.esitlemePaketi(istek, async () => {
    gidenler = await silinenleriOku()
    return gidenler.silinenler
  })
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
  const sure = simdi() - an
  // Whoever signed out, or has restored a backup since, no longer wants it.
  if (KullaniciServis.hesapAdi !== hesapAdi || (!indir && sifirlamaBekliyorMu())) throw new Iptal()

  const sonuc = await anaVeritabani.esitlemeyiUygula(cevap, {
    hepsi: indir,
    // After what was deleted on other phones, or the service wouldn't take back what stays here.
    degisimZamani: Math.max(degisimAni(), Math.ceil(servisSaati)),
    beri: esitlemeBasi(),
  })
  await sonucuDegerlendir(sonuc, {}, belirtec)
  esitlemeEngeli.gecti('verilerEsitlenemedi')
  esitlemeEngeli[sonuc.bekleyenVar ? 'olustu' : 'gecti']('silmelerBekliyor')
  // In this order: cut off between them, the next run only sends what is known already.
  await gidenler!.unut()
  // The service tells by its own clock what is new. For a phone whose clock is ahead that would be too late.
  sonEsitlemeZamani.yaz(0 < servisSaati && servisSaati < basla ? servisSaati - sure : basla)
  if (indir) kayitlariSahiplen()
  beklenenHesap.yaz('')
  if (indir && sifirlamaBekliyorMu()) sifirlanacakHesap.yaz('')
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
  try {
    if (tur !== esitlemeTurleri.sunucudanIndir) await baskasininkileriTut(calisma)
    // Whoever wants the service's copy back no longer wants it dropped.
    if (tur !== esitlemeTurleri.sunucudanIndir && sifirlamaBekliyorMu())
      await sunucuVerileriniSifirla({ sessiz: !calisma })
    await paketiGonder({ belirtec: simdiki.belirtec, hesapAdi }, tur, calisma)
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
