/*
 * Times syncs of the large sample school with a fake service, from sending everything to finding
 * nothing new. One phone plays both sides: it sends its records, is emptied, and then receives
 * them again. The measurements build on each other, since there is nothing to receive before the
 * first has sent, so their order matters.
 */
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { sahteServisBaslat } from '../sahteSunucu/sahteServis'
import { doluTelefonAl, olcum } from './olcum'

/** The large sample school, without any screen, and a service that answers at once. */
const servis = await sahteServisBaslat()
const { telefon } = await doluTelefonAl(() => veri.ornekOkulEkle(), ornekOkul.klasor)
await telefon.baslat()
await telefon.sayfa.evaluate(async yapilandirma => {
  // The service has to be known before the account is created on it.
  Object.assign(veri.UygulamaYapilandirma, yapilandirma)
  await veri.kutuDeposunuBaslat()
  await veri.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
  // The sample's grades are made up: they would all be corrected on the second phone.
  for (const { id } of await veri.sinavlar.sorgula())
    await veri.sinavKagitlariniYenidenDegerlendir(id)
}, servis.yapilandirma)

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })
const esitle = (tur: 1 | 3) =>
  telefon.sayfa.evaluate(async tur => {
    const basla = performance.now()
    await veri.esitle(tur)
    return performance.now() - basla
  }, tur)

olcum('The first sync, which sends 25,000 records', ms(2000), async () => {
  // Without a last sync, every record counts as changed, so a repeated run sends them all again.
  await telefon.sayfa.evaluate(() => veri.sonEsitlemeZamani.yaz(0))
  return esitle(1)
})
olcum('They arrive on an empty phone', ms(4000), async () => {
  await telefon.sayfa.evaluate(async () => {
    const { hepsiDegismeden } = veri.EsitlemeOlayIsleyici
    // Taken away while the records are emptied and put back afterwards, so that emptying doesn't
    // set it off.
    veri.EsitlemeOlayIsleyici.hepsiDegismeden = undefined
    await veri.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
    veri.EsitlemeOlayIsleyici.hepsiDegismeden = hepsiDegismeden
  })
  return esitle(3)
})
olcum('A sync without changes', ms(300), async () => {
  // What arrived in the same second counts as new.
  await telefon.sayfa.waitForTimeout(1100)
  // Takes along what the measurements before have left, so that the next sync finds no changes.
  await esitle(1)
  await telefon.sayfa.waitForTimeout(1100)
  return esitle(1)
})
olcum('5,000 students read during a sync', ms(100), async () => {
  // Not awaited yet, so that the read runs beside the sync. It is awaited below, or it would reach
  // into the next measurement.
  const kosu = esitle(1)
  const sure = await telefon.sayfa.evaluate(async () => {
    const basla = performance.now()
    await veri.ogrenciler.sorgula()
    return performance.now() - basla
  })
  await kosu
  return sure
})
