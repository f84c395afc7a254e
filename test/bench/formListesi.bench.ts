/*
 * Measures a list of 554 forms, then the way from a tap on one of them to its sheet. formlariEkle
 * fills the storage for both. listeyiOlc hands back the function that opens the list, and the
 * second figure starts with it.
 */
import type {} from '../ornekOkul/main'
import { cizilmeSuresi, doluTelefonAl, listeyiOlc, olcum, yavaslat } from './olcum'

/** All ready-made forms, and 500 of the teacher's own. */
async function formlariEkle() {
  const hazirlar = veri.varsayilanOptikFormlar()
  await veri.standartDatalar.ekleListe(
    hazirlar.map(({ id: kayitId }) =>
      veri.yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId }),
    ),
  )
  // After the last ready-made form the modulo starts over with the first. The zero replaces the id
  // that the spread copies.
  await veri.optikFormlar.ekleListe(
    Array.from({ length: 500 }, (_, sira) => ({
      ...hazirlar[sira % hazirlar.length]!,
      id: 0,
      ad: `Form ${sira + 1}`,
    })),
  )
}

const { telefon } = await doluTelefonAl(formlariEkle)

const listeyiAc = listeyiOlc(telefon, {
  kayitlar: '554 forms',
  dugme: 'Formlar',
  metin: 'Optik formlar (554)',
  harf: 'y',
  bulunan: 'YDT',
})

olcum('From a tap on a form to its sheet', { enFazla: 300, birim: 'ms' }, async () => {
  await listeyiAc()
  await telefon.dokun('Ara')
  await telefon.sayfa.getByRole('textbox', { name: 'Ara' }).fill('lgs')
  await telefon.dokun('LGS Soru')
  const dugme = telefon.dugme('Dışa aktar')
  await dugme.waitFor()
  await telefon.sayfa.waitForTimeout(1000)
  await yavaslat(telefon)
  return cizilmeSuresi(dugme)
})
