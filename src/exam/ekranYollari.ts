/*
 * Tells a test run how to reach the exam screens: first the records to store, then for each screen
 * the taps that lead to it and what must be seen at the end. A text with '=' is matched to data,
 * such as '=Deneme' for the exam stored here; the others, such as 'cevaplar', are keys of the
 * app's texts. Names in the records and in the paths therefore have to change together.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type {} from '../../test/ornekOkul/main'
import type { sinavEkranlari } from './ekranlar'

/** An exam in a group, one alone and one in the archive, with a lesson and a pattern of the teacher's own. */
async function kayitlar() {
  // `veri` is not imported but expected as a global where this runs, so the function uses nothing
  // else from outside itself.
  const { yeniKayit } = veri
  // The school has to exist already; without it `okul!.id` below would throw.
  const okul = await veri.okullar.bul({ ad: 'Atatürk Lisesi' })
  const grup = await veri.sinavGruplari.ekle(
    yeniKayit(veri.sinavGrupTablosu, { ad: 'Birinci dönem', renkVar: 1, renkG: 150 }),
  )
  // The first of the list is taken as `deneme` and gets the sheet, so 'Deneme' must stay first.
  const [deneme] = await veri.sinavlar.ekleListe(
    [
      { ad: 'Deneme' },
      { ad: 'Ekim sınavı', sinavGrupId: grup.id },
      { ad: 'Eylül sınavı', arsivlendi: 1 },
    ].map(sinav =>
      yeniKayit(veri.sinavTablosu, {
        okulId: okul!.id,
        optikFormId: 25,
        tarihOlusturulma: 1_760_000_000,
        ...sinav,
      }),
    ),
  )
  await veri.kagitlar.ekle(
    yeniKayit(veri.kagitTablosu, { sinavId: deneme!.id, adSoyad: 'Ali Can', numara: '7' }),
  )
  // Gives the student selection its class '9-B'.
  await veri.ogrenciler.ekle(
    yeniKayit(veri.ogrenciTablosu, {
      okulId: okul!.id,
      adSoyad: 'Can Er',
      numara: 8,
      sinif: '9-B',
    }),
  )
  await veri.dersler.ekle(yeniKayit(veri.dersTablosu, { ad: 'Robotik' }))
  await veri.isaretDesenleri.ekle(yeniKayit(veri.isaretDeseniTablosu, { desen: 'XYZ' }))
}

/**
 * `satisfies` checks the names against `sinavEkranlari` yet keeps the exact type. A screen may
 * name a test in place of taps. `pencereler` holds further views reached by taps; in the one for
 * Excel, the first 'diger' after 'cevaplar' is the button on the bar and the second the menu entry
 * that opens the file menu.
 */
export const yollar = {
  kayitlar,
  ekranlar: {
    SinavListesi: { dokun: ['sinavlar'], gorulen: '=Birinci dönem', yeniParca: true },
    SinavVeyaGrupSec: { test: 'test/eokulAktarim.test.ts' },
    SinavFormu: { dokun: ['sinavlar', '+'], gorulen: 'yanlisCevaplaraNeYapilsin', yeniParca: true },
    SinavGruplari: {
      dokun: ['sayfalar', 'sayfalar', 'sinavGruplari'],
      gorulen: '=Birinci dönem',
    },
    SinavGrubuFormu: { dokun: ['sayfalar', 'sayfalar', 'sinavGruplari', '+'], gorulen: 'kaydet' },
    Cevaplar: { dokun: ['sinavlar', '=Deneme', 'cevaplar'], gorulen: 'ders', yeniParca: true },
    KagitListesi: { dokun: ['sinavlar', '=Deneme', 'kagitlar'], gorulen: '=Ali Can' },
    KagitDuzenlemeEkrani: {
      dokun: ['sinavlar', '=Deneme', 'kagitlar', '=Ali Can', 'guncelle'],
      gorulen: 'kitapcikTuru',
      yeniParca: true,
    },
    OgrenciSecmeEkrani: {
      dokun: ['sinavlar', '=Deneme', 'kagitlar', 'diger', 'diger', 'topluBosKagitEkle'],
      gorulen: '=9-B',
    },
    OnlineSinavEkrani: {
      dokun: ['sinavlar', '=Deneme', 'onlineSinav'],
      gorulen: 'sinavDurumu',
    },
    PuanGuncelle: {
      dokun: ['sinavlar', '=Deneme', 'cevaplar', 'diger', 'puanlariGuncelle'],
      gorulen: 'puan',
      yeniParca: true,
    },
    DersListesi: { dokun: ['sayfalar', 'sayfalar', 'dersler'], gorulen: '=Robotik' },
    DersFormu: { dokun: ['sayfalar', 'sayfalar', 'dersler', '+'], gorulen: 'ders' },
    DesenListesi: { dokun: ['sayfalar', 'sayfalar', 'desenler'], gorulen: '=XYZ' },
    DesenFormu: { dokun: ['sayfalar', 'sayfalar', 'desenler', '+'], gorulen: 'desen' },
  },
  pencereler: [
    { dokun: ['sinavlar', '=Deneme'], gorulen: 'sonuclariVelilereGonder' },
    {
      dokun: ['sinavlar', '=Deneme', 'cevaplar', 'diger', 'diger', 'exceldenAl'],
      gorulen: 'cevapAnahtariExceldenAlUyari',
    },
    { dokun: ['sinavlar', '=Birinci dönem'], gorulen: 'arsivle' },
    { dokun: ['sinavlar', 'diger', 'ayarlar'], gorulen: 'grubaTiklayinca' },
    { dokun: ['sinavlar', 'arsivlenmis'], gorulen: '=Eylül sınavı' },
  ],
} satisfies EkranYollari<typeof sinavEkranlari>
