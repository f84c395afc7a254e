import { dilTurkceMi } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import { type IsaretDeseni, isaretDeseniTablosu } from '../../model/tablolar'

export const alfabeler = {
  turkce: 'ABCÇDEFGĞHIİJKLMNOÖPRSŞTUÜVYZ',
  latin: 'ABCDEFGHIJKLMNOPQRSTUVWXYZ',
} as const
export type Alfabe = keyof typeof alfabeler

/** The letters with which names are marked in the app's language. */
export const alfabeGetir = (): Alfabe => (dilTurkceMi() ? 'turkce' : 'latin')

export const RAKAMLAR = '0123456789'
export const SINIF_SEMBOLLERI = '0123456789ABCDEFG'

/** In the order of their ids, from 1. */
const DESENLER = ['AB', 'ABC', 'ABCD', 'ABCDE', 'ABCDEF', 'ABCDEFG', RAKAMLAR, SINIF_SEMBOLLERI]

/** The mark patterns that come with the app, switched on or not. */
export const varsayilanDesenler = (): IsaretDeseni[] =>
  [...DESENLER, alfabeler[alfabeGetir()]].map((desen, sira) =>
    yeniKayit(isaretDeseniTablosu, { id: sira + 1, desen, olusturulmaType: 1 }),
  )
