/*
 * Stores sample records for the outcome screens and tells, for each screen, which taps lead to it
 * and what is to be seen there. The routes are checked against the type of `kazanimEkranlari`, so
 * both change together.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type {} from '../../test/ornekOkul/main'
import type { kazanimEkranlari } from './ekranlar'

async function kayitlar() {
  const { yeniKayit } = veri
  // The group comes first because the outcome below needs its id. Two routes look for its name, so
  // it must stay the same as in their `gorulen`.
  const grup = await veri.kazanimGruplari.ekle(
    yeniKayit(veri.kazanimGrupTablosu, { ad: 'Çarpanlar ve katlar' }),
  )
  await veri.kazanimlar.ekle(
    yeniKayit(veri.kazanimTablosu, {
      kazanimGrupId: grup.id,
      kazanim: 'M.8.1.1.1. Verilen pozitif tam sayıların pozitif tam sayı çarpanlarını bulur.',
    }),
  )
}

const menu = ['sayfalar', 'sayfalar'] as const

export const yollar = {
  kayitlar,
  ekranlar: {
    Kazanimlar: { dokun: [...menu, 'kazanimlar'], gorulen: '=Çarpanlar ve katlar' },
    KazanimFormu: {
      dokun: [...menu, 'kazanimlar', '+'],
      gorulen: 'kazanimGrup',
      yeniParca: true,
    },
    KazanimGruplari: { dokun: [...menu, 'kazanimGruplar'], gorulen: '=Çarpanlar ve katlar' },
    KazanimGrubuFormu: { dokun: [...menu, 'kazanimGruplar', '+'], gorulen: 'kazanimGrup' },
    SinavKazanimSayfasi: {
      dokun: ['sinavlar', '=Deneme', 'kazanimlar'],
      gorulen: 'ders',
      yeniParca: true,
    },
  },
} satisfies EkranYollari<typeof kazanimEkranlari>
