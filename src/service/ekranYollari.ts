/*
 * Tells for the screens of the service how a test reaches them: by the taps that lead there and
 * what is then seen, or by naming the test that opens them.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { servisEkranlari } from './ekranlar'

/** Who is signed in can't sign in. */
const oturumlu = { test: 'test/hesap.test.ts' }

/**
 * The taps are in order: `SifremiUnuttumSayfasi` repeats those of `GirisSayfasi` and adds one, so
 * a change there concerns both.
 */
export const yollar = {
  ekranlar: {
    GirisSayfasi: {
      dokun: ['sayfalar', 'itemBilgileri.hesap', 'girisYap'],
      gorulen: 'sifremiUnuttum',
      yeniParca: true,
    },
    HesapOlusturSayfasi: {
      dokun: ['sayfalar', 'itemBilgileri.hesap', 'hesapOlustur'],
      gorulen: 'adSoyad',
    },
    SifremiUnuttumSayfasi: {
      dokun: ['sayfalar', 'itemBilgileri.hesap', 'girisYap', 'sifremiUnuttum'],
      gorulen: 'sifirlamaKodu',
    },
    KullaniciBilgileriSayfasi: oturumlu,
    SifreGuncelleSayfasi: oturumlu,
    KullaniciAyarlariSayfasi: oturumlu,
    CihazBagla: { test: 'test/destek.test.ts' },
    WebOturumUyariSayfasi: { test: 'test/destek.test.ts' },
    MesajSayfasi: {
      dokun: ['sayfalar', 'yardim', 'mesajYazin'],
      gorulen: 'mesaj',
      yeniParca: true,
    },
    ResimIsaretleme: { test: 'test/destek.test.ts' },
  },
} satisfies EkranYollari<typeof servisEkranlari>
