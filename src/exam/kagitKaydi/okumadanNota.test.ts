/*
 * Follows one synthetic photo all the way from picture file to stored paper. The test sets up a
 * school, a student and an exam, fits the key to the marks in the picture, then lets the reader
 * and `KagitServis` do their work on the real stores. The grade it expects follows from how the
 * key was built.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { pngYap } from '../../../test/sentetikKamera/resim'
import { sahneCek } from '../../../test/sentetikKamera/sahneler'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu, okulTablosu, sinavTablosu } from '../../model/tablolar'
import type { OkunanKagit } from '../../scan/okumaSonuclari'
import { okuyucuBaslat } from '../../scan/okuyucuBaslat'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { harfDegistir } from '../anahtarDegisiklikleri'
import type { CevapAnahtari } from '../grading/cevapAnahtari'
import { anahtariDegistir } from '../notlar'
import { sinavVerisiYukle } from '../sinavVerisi'
import { KagitServis } from './KagitServis'
import { okunanKagit } from './kagitKarari'

beforeAll(kutuDeposunuBaslat)

test('a photographed sheet is stored under its student, with the grade of its marks in its booklet', async () => {
  /** Booklet B, number 5688, 20 clear answers. */
  const { form, resim, dogru } = sahneCek('kolay', 7)
  // Index 0 holds the mark of question 1, hence `soruNo - 1` below.
  const isaretler = dogru.at(-1)!.degerler.map(([isaret]) => isaret!)

  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  await db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { okulId, numara: 5688, adSoyad: 'Ali' }))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { okulId, optikFormId: form.id, soruSayisi: 20 }),
  )
  // Every fourth answer of B is wrong, and all of the other booklets.
  await anahtariDegistir(sinav.id, anahtar =>
    anahtar.reduce<CevapAnahtari>((yeni, soru) => {
      // Questions 4, 8, 12, 16 and 20 leave remainder 0, so 15 of 20 are right: DDDY five times,
      // 75 points.
      const dogruMu = soru.kitapcikType === 1 && soru.soruNo % 4 > 0
      const isaret = isaretler[soru.soruNo - 1]!
      // The next letter is a wrong one, and `% 5` turns 4 into 0.
      return harfDegistir(soru, dogruMu ? isaret : (isaret + 1) % 5)(yeni)
    }, anahtar),
  )

  // Loaded after the key was changed, so that the grading sees it.
  const veri = (await sinavVerisiYukle(sinav))!
  // What a killed app has left there may still be locked.
  vi.spyOn(console, 'error').mockImplementationOnce(() => {})
  // The first call fails, and the reader has to start all the same.
  vi.spyOn(navigator.storage, 'getDirectory').mockRejectedValueOnce(new Error('locked'))
  const okuyucu = await okuyucuBaslat(veri.formSeti)
  const dosya = new Blob([new Uint8Array(pngYap(resim))])
  const [okuma] = await okuyucu.resimDosyalariniOku([dosya])
  await okuyucu.durdur()
  // A question would reject here and so fail the test.
  const servis = new KagitServis(veri, () => Promise.reject(new Error('Nothing is to be asked')))
  const sonuc = await servis.kagidiKaydet(okunanKagit(okuma as OkunanKagit, 'resimlerden'))
  expect(sonuc).toMatchObject({
    karar: 'kaydedildi',
    kagit: {
      adSoyad: 'Ali',
      kitapcikType: 1,
      sonuclar: [{ dogruYanlisBos: 'DDDY'.repeat(5), puan: 75 }],
    },
  })
})
