/*
 * Measures the time from a tap on the online exam button to the list of students who take it, in a
 * school of 1,000. The started service supplies the configuration, which is set in each page
 * before the app's own scripts run.
 */
import type {} from '../ornekOkul/main'
import { sahteServisBaslat } from '../sahteSunucu/sahteServis'
import { doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const { yapilandirma } = await sahteServisBaslat()
const { telefon } = await doluTelefonAl(
  async () => {
    await veri.ornekOkulEkle({ okul: 1, ogrenci: 1000, kagit: 0 })
    const ogrenciler = await veri.ogrenciler.sorgula()
    // Student i gets account i + 1, so the accounts run from 1 to 1,000 without a duplicate.
    await veri.ogrenciler.guncelleListe(ogrenciler.map((o, i) => ({ ...o, hesapId: i + 1 })))
    const [sinav] = await veri.sinavlar.sorgula()
    await veri.sinavlar.guncelle({ ...sinav!, sinavDurumu: 1 })
  },
  undefined,
  yapilandirma,
)

olcum('An online exam for 1,000 students opened', { enFazla: 300, birim: 'ms' }, async () => {
  await telefon.baslat()
  await telefon.dokun('Sınavlar', 'Deneme 1')
  const oge = telefon.dugme('Online sınav')
  await oge.waitFor()
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
  return gorunmeSuresi(oge, 'Sınava giren öğrenciler')
})
