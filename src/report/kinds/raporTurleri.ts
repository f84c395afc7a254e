import type { SinavKumesi } from '../sinavKumesi'
import { anahtarRaporlari } from './anahtarRaporlari'
import { dersRaporlari } from './dersRaporlari'
import { genelRaporlar, standartPuanRaporlari } from './genelRaporlar'
import { istatistikRaporu } from './istatistikRaporu'
import { karsilastirmaRaporlari } from './karsilastirmaRaporlari'
import { katilimRaporlari } from './katilimRaporlari'
import { kazanimAnalizi, kazanimListesi } from './kazanimRaporlari'
import { kopyaRaporu } from './kopyaRaporu'
import { ogrenciRaporlari } from './ogrenciRaporlari'
import { ogrenciSonuclari } from './ogrenciSonuclari'
import type { RaporTuru } from './raporTuru'
import { ogrenciSoruRaporu, soruRaporlari } from './soruRaporlari'

/** All kinds of report, in the order in which the menus show them. */
export const raporTurleri = {
  /** Of one exam. */
  sinav: [
    ...genelRaporlar,
    ...dersRaporlari,
    ...ogrenciSonuclari,
    ...soruRaporlari,
    kazanimAnalizi,
    ogrenciSoruRaporu,
    ...standartPuanRaporlari,
    istatistikRaporu,
    kopyaRaporu,
    ...katilimRaporlari,
    ...anahtarRaporlari,
    kazanimListesi,
  ] as RaporTuru[],
  sinavlar: karsilastirmaRaporlari as RaporTuru<SinavKumesi>[],
  ogrenci: ogrenciRaporlari as RaporTuru<SinavKumesi>[],
}
