/*
 * Pairs each e-Okul screen with a test file; `satisfies` has the compiler compare the entries with
 * the type of `eokulEkranlari` and still keeps their literal types.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { eokulEkranlari } from './ekranlar'

/** Beside them stand pages of e-Okul. */
const eokullu = { test: 'test/eokul.test.ts' }
const aktarim = { test: 'test/eokulAktarim.test.ts' }

export const yollar = {
  ekranlar: {
    SayfadaGirisEkrani: eokullu,
    SifreGirisEkrani: eokullu,
    YerIsaretiEkrani: eokullu,
    BilgiAliciEkrani: aktarim,
    OgrenciBilgileriAlma: aktarim,
    SinifEkrani: aktarim,
    PuanAktarimEkrani: aktarim,
  },
} satisfies EkranYollari<typeof eokulEkranlari>
