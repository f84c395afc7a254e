/*
 * Makes backups in one page, puts them back in the same or another one, and compares everything
 * stored before and after. `hepsiniOku` takes the snapshot that most tests compare, `yedekAl`
 * brings an archive to Node.js, and `geriYukle` sends one back and answers with an empty text or
 * the reason of the refusal. `ac`, `paketle`, `boyunuYaz` and `veritabaniAl` open, build and alter
 * archives in between. Bytes cross between page and Node.js as text with one character per byte.
 */
import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { BlobReader, BlobWriter, TextReader, ZipReader, ZipWriter } from '@zip.js/zip.js'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { ornekOkul } from './derleme'
import { eskiSurumuDoldur } from './eskiSurumler'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'
import { onKezOnayla, telefonAl } from './telefon'

/** What the phone has: each record of every kind, photos included, and the pictures of papers. */
const hepsiniOku = (sayfa: Page) =>
  sayfa.evaluate(async () => {
    // As at each start of the app.
    await veri.artiklariSil()
    await veri.sahipsizResimleriSil()
    const kayitlar = await Promise.all([
      veri.okullar.sorgula(),
      veri.ogrenciler.sorgula(),
      veri.sinavlar.sorgula(),
      veri.kagitlar.sorgula({}, { listeler: true }),
      veri.cevapAnahtarlari.sorgula(),
      veri.optikFormlar.sorgula({}, { listeler: true }),
    ])
    // Photos aren't part of the queried records, so they are fetched by the ids of the students,
    // the second list above.
    const fotograflar = await veri.ogrenciler.resimleriGetir(kayitlar[1].map(({ id }) => id))
    // Walks through all folders below this one and gives a line for each file: its path, a space
    // and its text.
    const bul = async (klasor: FileSystemDirectoryHandle, on: string): Promise<string[]> => {
      const yollar: string[] = []
      for await (const [ad, oge] of klasor.entries())
        if (oge.kind === 'directory')
          yollar.push(...(await bul(oge as FileSystemDirectoryHandle, `${on}${ad}/`)))
        else
          yollar.push(`${on}${ad} ${await (await (oge as FileSystemFileHandle).getFile()).text()}`)
      // The file system promises no order, so the lines are sorted to make two snapshots
      // comparable.
      return yollar.sort()
    }
    const kok = await navigator.storage.getDirectory()
    // A phone without pictures may lack the folder. Creating it gives an empty list instead of an
    // error.
    const resimler = await bul(await kok.getDirectoryHandle('dosyalar', { create: true }), '')
    // The number of the picture folder is cut off: a file below `kagit_resim1/` and the same file
    // below `kagit_resim2/` give the same line. A restore may thus use another folder and still
    // compare equal.
    return {
      kayitlar: JSON.stringify([kayitlar, [...fotograflar].map(([id, b]) => [id, b.join()])]),
      resimler: resimler.map(resim => resim.replace(/^kagit_resim\d*/, '')),
    }
  })

/** A small school whose papers have a picture each, told apart by this text. */
const okulEkle = (sayfa: Page, metin: string) =>
  sayfa.evaluate(async metin => {
    await veri.ornekOkulEkle({ okul: 2, ogrenci: 20, kagit: 10 })
    await veri.ornekResimlerEkle(metin)
  }, metin)

const yedekAl = async (sayfa: Page, resimli = true) =>
  Buffer.from(
    await sayfa.evaluate(async resimli => {
      const { icerik } = await veri.yedekOlustur(resimli, new veri.Calisma('', true))
      const baytlar = new Uint8Array(await icerik.arrayBuffer())
      // Codes from 0 to 255 become single characters, which latin1 turns back into the same bytes
      // in Node.js.
      return Array.from(baytlar, bayt => String.fromCharCode(bayt)).join('')
    }, resimli),
    'latin1',
  )

/** Answers why it was refused. */
const geriYukle = (sayfa: Page, arsiv: Buffer) =>
  sayfa.evaluate(async metin => {
    const baytlar = Uint8Array.from(metin, harf => harf.charCodeAt(0))
    // The error is caught in the page, so its bare message comes back as a value instead of
    // failing the call.
    try {
      await veri.yedekGeriYukle(new Blob([baytlar]), new veri.Calisma('', true))
      return ''
    } catch (hata) {
      return (hata as Error).message
    }
  }, arsiv.toString('latin1'))

/**
 * Entries come in the order of the archive's directory, on which those rely who take the first or
 * the last one.
 */
const ac = async (arsiv: Buffer) =>
  new ZipReader(new BlobReader(new Blob([new Uint8Array(arsiv)]))).getEntries()

/** Names that end in an @ are links. */
const paketle = async (icerik: Record<string, Buffer | string>) => {
  const zip = new ZipWriter(new BlobWriter())
  // Files are packed in the order in which they are written in the object. "5/6.jpeg@" is stored
  // as "5/6.jpeg" with the Unix mode of a symbolic link, and its text is the link's target; the
  // others get the mode of a plain file.
  for (const [ad, deger] of Object.entries(icerik))
    await zip.add(
      ad.replace(/@$/, ''),
      typeof deger === 'string'
        ? new TextReader(deger)
        : new BlobReader(new Blob([new Uint8Array(deger)])),
      { unixMode: ad.endsWith('@') ? 0o120777 : 0o100644 },
    )
  return Buffer.from(await (await zip.close()).arrayBuffer())
}

/** Has the archive say that its only file unpacks to so many bytes. */
const boyunuYaz = (arsiv: Buffer, boy: number) => {
  // Finds the entry's header in the directory at the archive's end, where the unpacked size stands
  // at byte 24. The data itself stays as it is, so afterwards the two disagree. The given buffer
  // is changed in place.
  const dizin = arsiv.lastIndexOf('PK\x01\x02', undefined, 'latin1')
  arsiv.writeUInt32LE(boy, dizin + 24)
  return arsiv
}

const veritabaniAl = async (arsiv: Buffer) => {
  // The database is the last entry of a backup, which the first test checks.
  const girdi = (await ac(arsiv)).at(-1)!
  if (girdi.directory) throw new Error('no file')
  return Buffer.from(await (await girdi.getData(new BlobWriter())).arrayBuffer())
}

test('a backup brings all records and pictures to a new phone, and nothing of what was there stays', async () => {
  const eski = await telefonAl({ klasor: ornekOkul.klasor })
  await okulEkle(eski.sayfa, 'eski')
  const arsiv = await yedekAl(eski.sayfa)
  const adlar = (await ac(arsiv)).map(({ filename }) => filename)
  expect(adlar.at(-1)).toBe('velmora2.db')
  // The schools of `okulEkle` come to 20 papers, with one picture each.
  expect(adlar.slice(0, -1)).toHaveLength(20)

  const yeni = await telefonAl({ klasor: ornekOkul.klasor })
  // The new phone gets other records and pictures first, since a restore has to remove them.
  await okulEkle(yeni.sayfa, 'yeni')
  expect(await geriYukle(yeni.sayfa, arsiv)).toBe('')
  const beklenen = await hepsiniOku(eski.sayfa)
  expect(await hepsiniOku(yeni.sayfa)).toEqual(beklenen)
  // After a restart everything is read from storage again, so nothing that the running page merely
  // held can help.
  await yeni.baslat()
  expect(await hepsiniOku(yeni.sayfa)).toEqual(beklenen)
})

test('a teacher backs up by hand, and gets all back on a new phone from the file', async () => {
  const eski = await telefonAl({ kayitlar: () => veri.ornekOkulEkle({ okul: 2 }) })
  await eski.dokun('Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Elle yedekleme')
  // The wait starts before the tap, or a quick download could begin unnoticed. The same goes for
  // the file chooser and the page load below.
  const inecek = eski.sayfa.waitForEvent('download')
  await eski.dokun('Yedekle')
  const dosya = await inecek
  // A name such as "VelmoraYedek_11_22_3333_44_55.tyd" fits.
  expect(dosya.suggestedFilename()).toMatch(/^VelmoraYedek(_\d\d){2}_\d{4}(_\d\d){2}\.tyd$/)

  const yeni = await telefonAl()
  await yeni.dokun('Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Elle yedekleme', 'Yedeği geri yükle')
  await onKezOnayla(yeni, 'Devam et')
  const secici = yeni.sayfa.waitForEvent('filechooser')
  // The last confirmation is tapped here and not by `onKezOnayla`, because this tap opens the file
  // chooser.
  await yeni.dokun('Devam et')
  await (await secici).setFiles(await dosya.path())
  await yeni.gor('İşlem tamamlandı')
  // "Tamam" loads the page anew. Without waiting for it, the next tap could hit the old page.
  await Promise.all([yeni.sayfa.waitForEvent('load'), yeni.dokun('Tamam')])
  await yeni.dokun('Sınavlar')
  await yeni.gor('Deneme 2')
  await yeni.anaSayfayaDon()

  await yeni.dokun('Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Tüm verileri sil')
  await onKezOnayla(yeni, 'Sil')
  await yeni.dokun('Sil')
  await yeni.gor('Silindi')
  await yeni.anaSayfayaDon()
  await yeni.dokun('Sınavlar')
  expect(await yeni.sayfa.getByText('Deneme').count()).toBe(0)
})

test('the app keeps a copy of its own, also without background tasks, and it can be restored', async () => {
  const telefon = await telefonAl({
    kayitlar: async () => {
      await veri.ornekOkulEkle({ okul: 2 })
      veri.AyarDepo.ayarYaz(19, 1, -1)
      await veri.yazmalariBekle()
    },
  })
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Google Drive yedeği')
  await telefon.gor('Arka plan işlemleri kapalı, Google Drive’a kendiliğinden yedek alınmıyor')
  await telefon.anaSayfayaDon()
  const kopyalar = () =>
    telefon.sayfa.evaluate(async () => {
      const kok = await navigator.storage.getDirectory()
      const dosyalar = await kok.getDirectoryHandle('dosyalar', { create: true })
      const klasor = await dosyalar.getDirectoryHandle('yerel_yedek', { create: true })
      const adlar: string[] = []
      for await (const ad of klasor.keys()) if (ad.endsWith('.tyd')) adlar.push(ad)
      return adlar.length
    })
  // No tap asks for this copy, so the test polls for up to a minute. More than one copy would fail
  // as well.
  await expect.poll(kopyalar, { timeout: 60_000 }).toBe(1)
  const yol = ['Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Elle yedekleme']
  await telefon.dokun(...yol, 'Telefondaki otomatik kopya')
  await onKezOnayla(telefon, 'Devam et')
  await telefon.dokun('Devam et')
  await telefon.gor('İşlem tamamlandı')
  await Promise.all([telefon.sayfa.waitForEvent('load'), telefon.dokun('Tamam')])
  await telefon.dokun('Sınavlar')
  await telefon.gor('Deneme 2')
})

test('a backup without pictures leaves those of the papers that it brings', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  const { sayfa } = telefon
  await okulEkle(sayfa, 'resim')
  const arsiv = await yedekAl(sayfa, false)
  // Without pictures, the database is the sole entry.
  expect(await ac(arsiv)).toHaveLength(1)
  const beklenen = await hepsiniOku(sayfa)
  // Records and pictures added after the backup have to go when it is restored.
  await okulEkle(sayfa, 'sonraki')
  expect(await geriYukle(sayfa, arsiv)).toBe('')
  await telefon.baslat()
  const kalan = await hepsiniOku(telefon.sayfa)
  expect(kalan.kayitlar).toBe(beklenen.kayitlar)
  // Paths are compared without the text behind the space, since `ornekResimlerEkle` ran again with
  // another text after the backup was made.
  expect(kalan.resimler.map(resim => resim.split(' ')[0])).toEqual(
    beklenen.resimler.map(resim => resim.split(' ')[0]),
  )
})

test('a restore begins while a cancelled backup still has its archive open', async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  await okulEkle(sayfa, 'resim')
  const sonuc = await sayfa.evaluate(async () => {
    const { icerik } = await veri.yedekOlustur(true, new veri.Calisma('', true))
    // The bytes are copied into memory, so this archive doesn't depend on a file that the next
    // backup or the restore may touch.
    const arsiv = new Blob([await icerik.arrayBuffer()])
    const calisma = new veri.Calisma('', true)
    // Not awaited on purpose: this backup has to be under way while the restore starts.
    const yarim = veri.yedekOlustur(true, calisma).catch(() => 'cancelled')
    // Progress shows that the work has begun. A cancel before that would leave no open archive to
    // test.
    while (!calisma.ilerleme) await new Promise(devam => setTimeout(devam))
    calisma.iptalEt()
    await veri.yedekGeriYukle(arsiv, new veri.Calisma('', true))
    // Returned after the restore. A backup that had finished in spite of the cancel would give an
    // object here, not this word.
    return yarim
  })
  expect(sonuc).toBe('cancelled')
})

test('a backup that a full phone has no room for leaves nothing, and all can be deleted after it', async () => {
  // Private windows keep files in memory, where a write that finds no room ends in another way.
  const sayfa = await (await oldurulebilirTelefon()).ac()
  await okulEkle(sayfa, 'resim')
  const cdp = await sayfa.context().newCDPSession(sayfa)
  const dolu = await sayfa.evaluate(async () => (await navigator.storage.estimate()).usage!)
  // Leaves 2000 bytes beyond what is in use, too few for an archive with these pictures.
  await cdp.send('Storage.overrideQuotaForOrigin', {
    origin: new URL(sayfa.url()).origin,
    quotaSize: dolu + 2000,
  })
  const hata = await sayfa.evaluate(async () => {
    const hata = await veri.yedekOlustur(true, new veri.Calisma('', true)).catch(h => h.name)
    // Deleting runs under the same tight limit, so it must not need room of its own.
    await veri.hepsiniSil()
    return hata
  })
  expect(hata).toBe('QuotaExceededError')
  expect(await hepsiniOku(sayfa)).toMatchObject({ resimler: [] })
})

test('what is no whole backup is refused with its reason, and nothing has changed', async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor, beklenenHata: /GeriYukle/ })
  // The patterns below are English, so the messages must be too.
  await sayfa.evaluate(() => veri.dilYukle({ dilKodu: 'en' }))
  await okulEkle(sayfa, 'eski')
  const once = await hepsiniOku(sayfa)
  const arsiv = await yedekAl(sayfa)
  const db = await veritabaniAl(arsiv)
  // Works on a copy, since the whole database is used again for the other cases.
  const degisik = (yer: number, ...baytlar: number[]) => {
    const kopya = Buffer.from(db)
    kopya.set(baytlar, yer)
    return kopya
  }
  const bozukSayfali = Buffer.from(db)
  // Overwrites bytes 20,480 up to 163,840. The start of the file stays, so it still looks like a
  // database and the damage has to be found further in.
  bozukSayfali.fill(0xa5, 4096 * 5, 4096 * 40)
  // Byte 60 of an SQLite file holds its user version as four bytes, highest first: 0, 0, 0, 99
  // reads as 99, later than the app knows, and four zeros as no version at all. For the sizes,
  // 50,000,000 zero bytes claim to be 1000, and a small database claims 4,278,190,080.
  const dosyalar: Record<string, [Buffer, RegExp]> = {
    metin: [Buffer.from('Sevgili öğrenciler'), /no Velmora backup/],
    'a ZIP without a database': [await paketle({ '1/2.jpeg': 'x' }), /no Velmora backup/],
    'half a backup': [arsiv.subarray(0, arsiv.length / 2), /damaged or cut short/],
    'damaged pages': [await paketle({ 'velmora2.db': bozukSayfali }), /damaged or cut short/],
    'half a database': [
      await paketle({ 'velmora2.db': db.subarray(0, 4096 * 20) }),
      /damaged or cut short/,
    ],
    "another program's": [
      await paketle({ 'velmora2.db': degisik(60, 0, 0, 0, 0) }),
      /no Velmora backup/,
    ],
    'an entry that unpacks to more than it says': [
      boyunuYaz(await paketle({ 'velmora2.db': Buffer.alloc(50_000_000) }), 1000),
      /damaged or cut short/,
    ],
    'one larger than the phone': [
      boyunuYaz(await paketle({ 'velmora2.db': db }), 0xff00_0000),
      /doesn’t fit/,
    ],
    'a later version': [
      await paketle({ 'velmora2.db': degisik(60, 0, 0, 0, 99) }),
      /newer version/,
    ],
  }
  for (const [ad, [dosya, neden]] of Object.entries(dosyalar)) {
    expect(await geriYukle(sayfa, dosya), ad).toMatch(neden)
    // All cases share one phone, so whatever a refused archive left behind would show here at
    // once.
    expect(await hepsiniOku(sayfa), ad).toEqual(once)
  }
})

test('of a foreign archive only the database and the pictures in folders come in', async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  await okulEkle(sayfa, 'eski')
  const yedek = await yedekAl(sayfa)
  // A path from a real backup, so exactly one picture in the foreign archive has a name that the
  // app itself would give.
  const [resim] = (await ac(yedek)).map(({ filename }) => filename)
  const db = await veritabaniAl(yedek)
  const arsiv = await paketle({
    '../../1.jpeg': 'dışarı',
    '/2.jpeg': 'kök',
    '3/../../3.jpeg': 'dışarı',
    '4/kod.js': 'kod',
    '5/6.jpeg@': '../../velmora2.db',
    [resim!]: 'resim',
    'velmora2.db': db,
  })
  // Names that lead out are written as they are.
  expect(arsiv.includes('../../1.jpeg')).toBe(true)
  expect(await geriYukle(sayfa, arsiv)).toBe('')
  // Looks through the whole storage and not just the pictures' folder, so that a file which got
  // out of it would be found.
  const { resimler } = await sayfa.evaluate(async () => {
    const adlar: string[] = []
    const bul = async (klasor: FileSystemDirectoryHandle, on: string) => {
      for await (const [ad, oge] of klasor.entries())
        if (oge.kind === 'directory') await bul(oge as FileSystemDirectoryHandle, `${on}${ad}/`)
        else adlar.push(on + ad)
    }
    await bul(await navigator.storage.getDirectory(), '')
    return { resimler: adlar.filter(ad => /jpeg|js$/.test(ad)) }
  })
  // The full list is compared: the odd names, the script and the link are missing, and so are the
  // pictures that were there before.
  expect(resimler).toEqual([`dosyalar/kagit_resim1/${resim}`])
})

test('a restore killed at any moment leaves all the old or all the new, and nothing beside it', async () => {
  const telefon = await oldurulebilirTelefon()
  let sayfa = await telefon.ac()
  await okulEkle(sayfa, 'yeni')
  const arsiv = await yedekAl(sayfa)
  const yeni = await hepsiniOku(sayfa)
  // Another school makes the old records differ from those in the archive. Without a difference,
  // the loop below couldn't tell which side it sees.
  await sayfa.evaluate(() => veri.okullar.ekle(veri.yeniKayit(veri.okulTablosu, { ad: 'Eski' })))
  await okulEkle(sayfa, 'eski')
  const eski = await hepsiniOku(sayfa)
  const gorulenler = new Set<string>()
  for (const sure of [5, 100, 300, 700]) {
    // The kill takes the page away in the middle of the call, which then fails. That error is
    // expected and dropped.
    const bitti = geriYukle(sayfa, arsiv).catch(() => '')
    await new Promise(devam => setTimeout(devam, sure))
    telefon.oldur()
    await bitti
    // Each kill ends the old page, so the app is opened again and read through the new one.
    sayfa = await telefon.ac()
    const simdi = await hepsiniOku(sayfa)
    const yeniMi = simdi.kayitlar === yeni.kayitlar
    // The records decide which side it should be, and then the pictures must belong to that side
    // too. Old records with new pictures fail, as does the reverse.
    expect(simdi, `killed after ${sure} ms`).toEqual(yeniMi ? yeni : eski)
    gorulenler.add(yeniMi ? 'yeni' : 'eski')
    // Once the new records are in, the old ones are gone, and further kills would have nothing
    // left to tell apart.
    if (yeniMi) break
  }
  // At least one kill must have come before the change took hold, or the test would have shown
  // nothing but finished restores.
  expect([...gorulenler]).toContain('eski')
})

test('backups of all earlier versions can be restored', async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  const sqlite = await sqlite3InitModule()
  for (const surum of [1, 2, 3, 4, 5]) {
    // Without a name, the database lives in memory, here in Node.js, and must be exported before
    // it is closed.
    const db = new sqlite.oo1.DB()
    eskiSurumuDoldur(db, surum)
    const dosya = Buffer.from(sqlite.capi.sqlite3_js_db_export(db))
    db.close()
    expect(await geriYukle(sayfa, await paketle({ 'velmora2.db': dosya })), `${surum}`).toBe('')
    const kayitlar = await sayfa.evaluate(async () => [
      await veri.ogrenciler.sorgula(),
      await veri.kagitlar.sorgula({}, { listeler: true }),
    ])
    // Extra fields are allowed, but the lists must have exactly one student and one paper. So the
    // records of one version must not pile up on those of the version before.
    expect(kayitlar, `${surum}`).toMatchObject([
      [{ id: 7, adSoyad: '7', numara: 7 }],
      [{ id: 7, numara: '7', sonuclar: [{ net: 7 }] }],
    ])
  }
})
