import { Uyari } from '../../common/hatalar'
import { type Calisma, hatayiGoster } from '../../common/komut'
import type { KagitServis, KayitSonucu } from '../../exam/kagitKaydi/KagitServis'
import { okunanKagit } from '../../exam/kagitKaydi/kagitKarari'
import { okunanResmiSil } from '../../exam/kagitKaydi/kagitResimleri'
import { ogrenciyeYaz, sahipBulucu } from '../../exam/kagitSahibi'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni } from '../../i18n/rakamlar'
import { type OkumaSonucu, okunduMu } from '../okumaSonuclari'
import { okuyucuBaslat } from '../okuyucuBaslat'
import { taramaAyarlari } from '../taramaAyarlari'

/** What became of pictures, by the word for it. */
export interface ResimOkumalari {
  readonly eklenen: readonly SonucluKagit[]
  readonly eklenemeyen: readonly SonucluKagit[]
  /** The exam has a key for each booklet, and none is marked. */
  readonly kitapcikBos: readonly SonucluKagit[]
  /** Their students have a paper: mostly a picture that was picked once more. */
  readonly zatenVar: readonly SonucluKagit[]
  /** Neither sheet nor school tells all that is needed of the student. */
  readonly eksik: readonly SonucluKagit[]
  /** Several students may be meant. */
  readonly sahibiBelirsiz: readonly SonucluKagit[]
  readonly cokluSecenekIsaretlenen: readonly SonucluKagit[]
  readonly optikFormKirisik: readonly SonucluKagit[]
  /** The pictures themselves. */
  readonly okunamayan: readonly Blob[]
}

export const okumaYok: ResimOkumalari = {
  eklenen: [],
  eklenemeyen: [],
  kitapcikBos: [],
  zatenVar: [],
  eksik: [],
  sahibiBelirsiz: [],
  cokluSecenekIsaretlenen: [],
  optikFormKirisik: [],
  okunamayan: [],
}

async function isle(
  servis: KagitServis,
  okuma: OkumaSonucu,
  resim: Blob,
  hataOldu: (hata: unknown) => void,
): Promise<Partial<ResimOkumalari>> {
  if (!okunduMu(okuma)) {
    await okunanResmiSil(okuma.resimYolu)
    return { okunamayan: [resim] }
  }
  const { durum } = okuma
  const { formSeti, ogrenciler } = servis.veri
  // For the editor: nobody wants to type a name that the number tells.
  const ogrenci = taramaAyarlari.otomatikEslestir.oku(formSeti.sinav)
    ? sahipBulucu(ogrenciler, { okunurken: true })(okuma.kagit).ogrenci
    : undefined
  const kagit = ogrenciyeYaz(okuma.kagit, ogrenci)
  if (durum === 'kirisik') return { optikFormKirisik: [kagit] }
  let sonuc: KayitSonucu
  try {
    sonuc = await servis.kagidiKaydet(okunanKagit(okuma, 'resimlerden'))
  } catch (hata) {
    hataOldu(hata)
    return { eklenemeyen: [kagit] }
  }
  if (sonuc.karar === 'kaydedildi') return { eklenen: [sonuc.kagit] }
  if (sonuc.karar === 'birak' && sonuc.neden in okumaYok) return { [sonuc.neden]: [kagit] }
  return durum === 'ciftISaretli' ? { cokluSecenekIsaretlenen: [kagit] } : { eklenemeyen: [kagit] }
}

/** Reads pictures one after the other and stores their papers. Cancelled, it answers what was read until then. */
export async function resimleriOku(
  servis: KagitServis,
  resimler: readonly Blob[],
  calisma: Calisma,
): Promise<ResimOkumalari> {
  let sonuc = okumaYok
  let okuyucuCalisti = false
  let ilkHata: unknown
  const okuyucu = await okuyucuBaslat(servis.veri.formSeti)
  try {
    for (const [sira, resim] of resimler.entries()) {
      if (calisma.iptalEdildi) break
      calisma.ilerlemeYaz(ilerlemeMetni(sira + 1, resimler.length))
      const [okuma] = await okuyucu.resimDosyalariniOku([resim])
      okuyucuCalisti ||= !!okuma
      // Also one that was too much for the reader is missed when nobody names it.
      const yeni: Partial<ResimOkumalari> = okuma
        ? await isle(servis, okuma, resim, hata => {
            ilkHata ??= hata
          })
        : { okunamayan: [resim] }
      sonuc = Object.fromEntries(
        Object.entries(sonuc).map(([bolum, olanlar]) => [
          bolum,
          [...olanlar, ...(yeni[bolum as keyof ResimOkumalari] ?? [])],
        ]),
      ) as unknown as ResimOkumalari
    }
  } finally {
    await okuyucu.durdur()
  }
  // The papers stand in their section. On a full phone all fail alike.
  if (ilkHata) hatayiGoster(ilkHata, 'resimleriOku')
  if (!okuyucuCalisti) {
    calisma.devam()
    throw new Uyari(yazi('islemGerceklestirilemedi'))
  }
  return sonuc
}
