import type { EkranYollari } from '../../test/ekranYollari'
import type { eokulEkranlari } from './ekranlar'

/** Beside them stand pages of e-Okul. */
const eokullu = { test: 'test/eokul.test.ts' }

export const yollar = {
  ekranlar: {
    SayfadaGirisEkrani: eokullu,
    SifreGirisEkrani: eokullu,
    YerIsaretiEkrani: eokullu,
  },
} satisfies EkranYollari<typeof eokulEkranlari>
