/*
 * Plants the storage of the app's first generation in a browser and checks what the present app
 * makes of it. The database is built here in memory, carried into the page as base64 and written
 * there by a function that travels as source text. The order matters: the old exam and picture are
 * taken over at the start, then the old files are deleted, and last an old backup is restored over
 * the records.
 */
import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { expect, test } from 'vitest'
import { eskiYedekYap } from './ornekOkul/eskiYedek'
import { telefonAl } from './telefon'

/** What the app's first generation left in the browser: its database, and a picture in a folder named by the language. */
async function eskiVerileriKoy(base64: string) {
  const klasorAc = async (...adlar: string[]) => {
    let klasor = await navigator.storage.getDirectory()
    for (const ad of adlar) klasor = await klasor.getDirectoryHandle(ad, { create: true })
    return klasor
  }
  const yaz = async (klasor: FileSystemDirectoryHandle, ad: string, icerik: Blob) => {
    const yazici = await (await klasor.getFileHandle(ad, { create: true })).createWritable()
    await yazici.write(icerik)
    await yazici.close()
  }
  // In front of each file SQLite keeps its name, and that it is a database.
  const baslik = new Uint8Array(4096)
  new TextEncoder().encodeInto('/velmora.db', baslik)
  // A DataView writes big-endian by default, so bytes 512 to 515 become 00 00 01 00. The database
  // itself begins right after the 4096 bytes of the header.
  new DataView(baslik.buffer).setUint32(512, 0x100)
  const baytlar = Uint8Array.from(atob(base64), harf => harf.charCodeAt(0))
  await yaz(await klasorAc('.opfs-sahpool', '.opaque'), 'eski', new Blob([baslik, baytlar]))
  await yaz(await klasorAc('dosyalar', 'Kağıt', '11'), 'Kagit21.jpeg', new Blob(['resim']))
}

test('what the first generation left on a phone is there at the start, and can be deleted; its backups come in', async () => {
  const sqlite = await sqlite3InitModule()
  const db = new sqlite.oo1.DB()
  // The ids tie the rows to the picture: exam 11 is the folder '11', and sheet 21 is
  // 'Kagit21.jpeg'.
  db.exec(`CREATE TABLE okul (id, ad); INSERT INTO okul VALUES (3, 'Atatürk Lisesi');
    CREATE TABLE sinav (id, ad, okul_id); INSERT INTO sinav VALUES (11, 'Eski deneme', 3);
    CREATE TABLE kagit (id, sinav_id, numara); INSERT INTO kagit VALUES (21, 11, '12')`)
  const base64 = Buffer.from(sqlite.capi.sqlite3_js_db_export(db)).toString('base64')
  // The function becomes text with its argument inside, so it may use nothing from this module.
  // Base64 has no quote in it that could end the literal.
  const koy = new Function(`return (${eskiVerileriKoy})('${base64}')`) as () => Promise<void>

  const telefon = await telefonAl({ kayitlar: koy })
  const resimler = () =>
    telefon.sayfa.evaluate(async () => {
      const bul = async (klasor: FileSystemDirectoryHandle): Promise<string[]> => {
        const adlar: string[] = []
        for await (const [ad, oge] of klasor.entries())
          if (oge.kind === 'directory') adlar.push(...(await bul(oge as FileSystemDirectoryHandle)))
          else adlar.push(ad)
        return adlar
      }
      const kok = await navigator.storage.getDirectory()
      // Created if missing, so that a poll before there is any picture gives an empty list and not
      // an error.
      return (await bul(await kok.getDirectoryHandle('dosyalar', { create: true }))).sort()
    })
  // The copy has a name of 13 digits, and digits sort before 'K', so the order is fixed. That both
  // are there shows the picture was copied, not moved.
  await expect.poll(resimler).toEqual([expect.stringMatching(/^\d{13}\.jpeg$/), 'Kagit21.jpeg'])
  await telefon.dokun('Sınavlar')
  await telefon.gor('Eski deneme')
  await telefon.anaSayfayaDon()

  await telefon.dokun('Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Diğer', 'Eski verileri sil')
  await telefon.dokun('Devam et')
  await telefon.gor('İşlem tamamlandı')
  expect(await resimler()).toEqual([expect.stringMatching(/^\d{13}\.jpeg$/)])
  await telefon.dokun('Diğer', 'Eski verileri aktar')
  await telefon.gor('Eski veri bulunamadı')

  const yedek = await eskiYedekYap({ sinav: [{ id: 12, ad: 'Yedekteki deneme' }] })
  const buffer = Buffer.from(await yedek.arrayBuffer())
  const yedegiSec = async () => {
    // Waits from before the tap, or the chooser could open unnoticed.
    const secici = telefon.sayfa.waitForEvent('filechooser')
    await telefon.dokun('Diğer', 'Eski yedeği geri yükle')
    await (await secici).setFiles({ name: 'eski.tydk', mimeType: 'application/zip', buffer })
    await telefon.dokun('Devam et')
    await telefon.gor('Evet')
  }
  // Closed without an answer, the question about the records there are ends it.
  await yedegiSec()
  await telefon.geri()
  await telefon.gor('İptal edildi')
  await yedegiSec()
  await telefon.dokun('Evet')
  await telefon.gor('Eski veriler aktarıldı')
  await telefon.anaSayfayaDon()
  await telefon.dokun('Sınavlar')
  await telefon.gor('Yedekteki deneme')
  // The restore replaced the records instead of adding to them.
  expect(await telefon.sayfa.getByText('Eski deneme').count()).toBe(0)
})
