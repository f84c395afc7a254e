/*
 * Draws sheets of many forms, reads them with one shared engine and expects the value that was
 * drawn at every place. The forms are random ones, quick forms made by the editor's own layout
 * code and a few built-in ones in their old print. All go through okunmali, which builds the
 * reading settings from the form just as it draws the sheet from it.
 */
import { expect, test } from 'vitest'
import { RAKAMLAR } from '../src/form/builtIn/hazirDesenler'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import { hizliFormAlanlariniOlustur } from '../src/form/duzenleyici/hizliForm/hizliFormYerlesimi'
import { yeniKayit } from '../src/model/tablo'
import { type OptikForm, optikFormTablosu } from '../src/model/tablolar'
import { okumaAyarlariOlustur } from '../src/scan/okumaAyarlari'
import { motorOkuyucusu } from '../test/sentetikKamera/motorOkuyucusu'
import { rastgeleForm } from '../test/sentetikKamera/rastgeleForm'
import { type YaprakKusuru, yaprakCek } from '../test/sentetikKamera/yapraklar'

/** As large as the paper allows: A6, A5 and A4. */
const hizliForm = (soruSayisi: number) =>
  hizliFormAlanlariniOlustur(yeniKayit(optikFormTablosu, { ad: `Quick ${soruSayisi}` }), {
    cevapDeseni: 'ABCDE',
    kitapcikDeseni: 'AB',
    numaraDeseni: RAKAMLAR,
    numaraUzunlugu: 10,
    soruSayisi,
  })

/**
 * Set up once for the file, since both tests can share the reader: the settings go along with each
 * call.
 */
const oku = await motorOkuyucusu()

/**
 * Draws one sheet, reads it and compares all values in order. For each place the drawing lists the
 * accepted values, of which only the first counts here, so a place left open fails unless that is
 * what comes first.
 */
function okunmali(form: OptikForm, kusur?: YaprakKusuru) {
  const { resim, dogru } = yaprakCek(form, 7, [720, 1280], kusur)
  const ayarlar = okumaAyarlariOlustur(form, [], {
    birdenFazlaSecenek: 1,
    parlamaTespiti: true,
    odaklamaSiniri: 200,
    doluKabulSiniri: 70,
    ayar35SifirMi: true,
  })
  const [{ isaretler }] = oku(resim, ayarlar)
  // The form's name goes along as the message, because one test runs through dozens of forms.
  expect(
    isaretler.flatMap(({ degerler }) => degerler),
    form.ad,
  ).toEqual(dogru.flatMap(({ degerler }) => degerler.map(([ilk]) => ilk)))
}

test('whatever form a teacher can store, its sheets are read whole and right', () => {
  // Seeds 0 to 39, so the same forty forms come up in every run and a failure can be repeated.
  const rastgeleler = Array.from({ length: 40 }, (_, tohum) => rastgeleForm(tohum))
  for (const form of [...rastgeleler, ...[28, 92, 245].map(hizliForm)]) okunmali(form)
}, 120_000)

test('so are those that schools still have from the first generation', () => {
  // The forms are numbered from 1 but stored from 0: number 25 is at index 24.
  const formlar = varsayilanOptikFormlar()
  // Upright and lying, large and small.
  for (const no of [1, 25, 26]) okunmali(formlar[no - 1]!, 'eskiBaski')
})
