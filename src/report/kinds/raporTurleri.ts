import { dersRaporlari } from './dersRaporlari'
import { genelRaporlar, standartPuanRaporlari } from './genelRaporlar'
import { ogrenciSonuclari } from './ogrenciSonuclari'
import type { RaporTuru } from './raporTuru'
import {
  digerRaporlar,
  karsilastirmaRaporlari,
  ogrenciRaporlari,
  sonAnalizRaporlari,
  soruRaporlari,
} from './sonrakiRaporlar'

/** All kinds of report, in the order in which the menus show them. */
export const raporTurleri = {
  /** Of one exam. */
  sinav: [
    ...genelRaporlar,
    ...dersRaporlari,
    ...ogrenciSonuclari,
    ...soruRaporlari,
    ...standartPuanRaporlari,
    ...sonAnalizRaporlari,
    ...digerRaporlar,
  ] as RaporTuru[],
  sinavlar: karsilastirmaRaporlari as RaporTuru[],
  ogrenci: ogrenciRaporlari as RaporTuru[],
}
