import { eskiVeritabani } from '../../db/sqliteDb'
import { yazi } from '../../i18n/metinler'
import { eskiSatirOku, eskiSutunAdi } from '../../model/eskiKayit'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { yedekIscisi } from '../yedek/yedekIscisi'
import { type EskiTabloAdi, eskiTablolar, eskiVerileriOku } from './eskiTablolar'
import type { EskiKaynak } from './eskiVerileriAktar'

const ESKI_DOSYA = 'velmora.db'

/** The old app named its folder of pictures in the teacher's language. */
const resimKlasoru = () => yazi('kagit')

/** The records that the app's first generation has left on this phone, if there are any. */
export async function eskiVeritabaniOku(): Promise<EskiKaynak | undefined> {
  const adlar = Object.keys(eskiTablolar).map(eskiSutunAdi)
  const tablolar = await eskiVeritabani.tablolariOku(ESKI_DOSYA, adlar)
  if (!tablolar) return undefined
  return {
    veriler: eskiVerileriOku(
      (ad: EskiTabloAdi) => tablolar[eskiSutunAdi(ad)]!,
      (alanlar, satir) => ({
        ...eskiSatirOku(alanlar, satir),
        ...(satir.resim instanceof Uint8Array && { resim: satir.resim }),
      }),
    ),
    resimleriKoy: (kagitlar, ilerleme) =>
      yedekIscisi.kopyala(
        kagitlar.map(([{ id, sinavId }, yol]) => [
          `${resimKlasoru()}/${sinavId}/Kagit${id}.jpeg`,
          yol,
        ]),
        ilerleme,
      ),
  }
}

/** Deletes it with its pictures. Answers whether there was one. */
export async function eskiDosyalariSil(): Promise<boolean> {
  const klasor = resimKlasoru()
  // Not what an odd text could mean: the app's own folders have small letters, and an empty name stands for them all.
  if (/^[\p{L}\p{M} ]+$/u.test(klasor) && !/^[a-z]/.test(klasor))
    await uygulamaKlasoruGetir('').sil(klasor)
  return eskiVeritabani.sil(ESKI_DOSYA)
}
