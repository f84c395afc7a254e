import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { hataKaydet } from '../../common/hatalar'
import { siraAc } from '../../common/sirayla'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import {
  ogreticiAdimBaglari,
  ogreticiAdimlari,
  ogreticiGruplari,
  ogreticiler,
} from '../../db/ogreticiKayitlari'
import { simdi } from '../../db/veriDegisiklikServis'
import { ogreticiGosterilirMi } from '../../eokul/eokulVarMi'
import { uygulamaDilKodu } from '../../i18n/yerel'
import type { Ogretici, OgreticiAdim, OgreticiGrup } from '../../model/icerikTablolari'
import { CIHAZ_TIPI } from '../../service/cihaz/cihazServis'
import { alanlariOku } from '../../service/istemci/alanlar'
import { islemler } from '../../service/istemci/islemler'
import { islemIstegi, servisDosyasiIndir, servisVarMi } from '../../service/istemci/istemci'
import { ayarlar, uygulamaAyari } from '../../store/ayar'
import { kutular } from '../../store/kutular'
import { BOS_PAKET, ILK_YERLESIK_ADIM, paketiUygula } from './icerikPaketi'
import { yenilikleriKontrolEt } from './yenilikler'
import { yerlesikPaket, yerlesikResim } from './yerlesikIcerik'

/** What the service has sent up to this time is here, in Unix seconds. */
const ogreticiZamani = uygulamaAyari(20, 0)
/** The language, and the version of the app, for which the tutorials were stored. */
const icerikDonemi = ayarlar(ayarSahipleri.Ogreticiler)(1, '')

const donem = () => `${uygulamaDilKodu()} ${UygulamaYapilandirma.surum}`

/** None may store over what another one has just brought. */
const sirayla = siraAc()

/** In another language, in a new version and in a new file the tutorials begin with those that come with the app. */
async function yerlesikleriKoy() {
  if (icerikDonemi.oku() === donem() && (await ogreticiler.varMi())) return
  const yeniDonem = donem()
  await paketiUygula(await yerlesikPaket(), { hepsi: true })
  ogreticiZamani.yaz(0)
  icerikDonemi.yaz(yeniDonem)
  await yenilikleriKontrolEt()
}

/** Fetches what is new since the last time, or everything. */
export const ogreticileriIndir = ({ hepsi = false, sessiz = true } = {}): Promise<void> =>
  sirayla(async () => {
    await yerlesikleriKoy()
    const { uygulamaNo, surum } = UygulamaYapilandirma
    // Not after the answer: what is published meanwhile would never come.
    const zaman = simdi()
    const a = hepsi ? 0 : ogreticiZamani.oku()
    const talep = { a, b: uygulamaNo, c: CIHAZ_TIPI, d: uygulamaDilKodu(), e: surum }
    const istenen = donem()
    const cevap = await islemIstegi(islemler.ogreticileriGetir, talep, { sessiz })
    // Another language was chosen meanwhile.
    if (istenen !== donem()) return
    await paketiUygula(alanlariOku(cevap, BOS_PAKET))
    ogreticiZamani.yaz(zaman)
    await yenilikleriKontrolEt()
  })

export interface OgreticiIcerigi {
  readonly ogreticiler: readonly Ogretici[]
  readonly gruplar: readonly OgreticiGrup[]
}

export async function ogreticileriOku(): Promise<OgreticiIcerigi> {
  await sirayla(yerlesikleriKoy)
  const [hepsi, gruplar] = await Promise.all([ogreticiler.sorgula(), ogreticiGruplari.sorgula()])
  return { ogreticiler: hepsi.filter(({ id }) => ogreticiGosterilirMi(id)), gruplar }
}

/** One that isn't here may have come to the service since. */
export async function ogreticiBul(id: number): Promise<Ogretici | undefined> {
  await sirayla(yerlesikleriKoy)
  const bulunan = await ogreticiler.bul({ id })
  if (bulunan || !servisVarMi()) return bulunan
  await ogreticileriIndir({ hepsi: true, sessiz: false })
  return ogreticiler.bul({ id })
}

/** In their order. One whose text is missing is left out. */
export async function ogreticiAdimlariniOku(ogreticiId: number): Promise<OgreticiAdim[]> {
  const baglar = await ogreticiAdimBaglari.sorgula({ ogreticiId })
  const adimlar = await ogreticiAdimlari.sorgula({ id: baglar.map(({ adimId }) => adimId) })
  return baglar
    .toSorted((a, b) => a.sira - b.sira)
    .flatMap(({ adimId }) => adimlar.find(({ id }) => id === adimId) ?? [])
}

/** The picture of a step; nothing where it can't be had. Once fetched it is kept. */
export async function ogreticiDosyasiGetir(
  adimId: number,
  iptal?: AbortSignal,
): Promise<Blob | undefined> {
  try {
    if (adimId >= ILK_YERLESIK_ADIM) return new Blob([await yerlesikResim(adimId)])
    const anahtar = `${adimId}${uygulamaDilKodu()}`
    const eski = await kutular.ogreticiDosyalari.getir(anahtar)
    if (eski) return new Blob([eski.dosya as Uint8Array<ArrayBuffer>])
    if (!servisVarMi()) return undefined
    const veri = { a: adimId, b: uygulamaDilKodu() }
    const yeni = await servisDosyasiIndir(islemler.ogreticiDosyasiGetir, veri, {
      sessiz: true,
      iptal,
    })
    if (!yeni) return undefined
    const dosya = new Uint8Array(await yeni.arrayBuffer())
    await kutular.ogreticiDosyalari
      .koy(anahtar, { dosya })
      .catch(hata => hataKaydet(hata, 'ogreticiDosyasiGetir'))
    return yeni
  } catch (hata) {
    if ((hata as Error).name !== 'NetworkError') hataKaydet(hata, 'ogreticiDosyasiGetir')
    return undefined
  }
}
