/*
 * Breaks the storage of the app in a real browser and checks which records are left. A test stores
 * something, then kills the page or its worker, holds or damages a database file, or takes the
 * space away, and at last asks the app again. Functions given to `evaluate` run in the page, where
 * `veri` is, and share no variables with the test but those passed in. Tests that touch the files
 * themselves go through the browser's private file system, where SQLite keeps its pool in
 * `.opfs-sahpool/.opaque`. The last two put a backup in the place of the records and sync with a
 * service that the test starts.
 */
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test, vi } from 'vitest'
import { ornekOkul } from './derleme'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { telefonAl } from './telefon'

/**
 * Answers the record as it was stored, so that a test can later compare it or delete it.
 */
const kagitEkle = (sayfa: Page) =>
  sayfa.evaluate(() =>
    veri.kagitlar.ekle(veri.ornekKagit(1, veri.yeniKayit(veri.ogrenciTablosu), [])),
  )

test('what was reported as stored is there when the browser is killed the moment after', async () => {
  const telefon = await oldurulebilirTelefon()
  const eklenen = await kagitEkle(await telefon.ac())
  // Nothing may be awaited between the answer of `kagitEkle` and this: a pause would give the
  // browser time to write what it had only promised.
  telefon.oldur()
  const sayfa = await telefon.ac()
  expect(await sayfa.evaluate(() => veri.kagitlar.sorgula({}, { listeler: true }))).toEqual([
    eklenen,
  ])
})

test('an import killed halfway has stored nothing, and what it was to delete is there', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  const eski = await kagitEkle(telefon.sayfa)
  // Listens before the import starts, or the message could come while nobody waits for it.
  const yariYolda = telefon.sayfa.waitForEvent('console')
  await telefon.sayfa.evaluate(async eski => {
    // Keeps the real step, because the name is taken over by the wrapper below, which still has to
    // call it.
    const { silinenKayitEkle } = veri.VeriDegisiklikServis
    // The last step before all is final.
    veri.VeriDegisiklikServis.silinenKayitEkle = async silinenler => {
      await silinenKayitEkle(silinenler)
      console.log('halfway')
      // A promise that never settles: the import stays right behind this step and can't go on to
      // its end.
      await new Promise(() => {})
    }
    const toplu = new veri.Toplu()
    await veri.ogrenciler.ekleListe(veri.ornekOgrenciler(1, 3000), toplu)
    await veri.kagitlar.sil(eski, toplu)
    // Not awaited, since it never finishes and `evaluate` would hang with it.
    void toplu.uygula()
  }, eski)
  await yariYolda
  const cdp = await telefon.profil.newCDPSession(telefon.sayfa)
  // A crashed page may never answer the command, so the crash event counts as well.
  await Promise.race([cdp.send('Page.crash'), telefon.sayfa.waitForEvent('crash')])

  // The new page belongs to the same browser context and therefore finds the same storage.
  await telefon.baslat()
  const kalan = await telefon.sayfa.evaluate(async () => {
    const sayilar = [await veri.ogrenciler.sayi(), await veri.kagitlar.sayi()]
    const once = await veri.kutular.silinenler.liste()
    await veri.anaVeritabani.silinmeyenleriUnut()
    return [...sayilar, once.length, (await veri.kutular.silinenler.liste()).length]
  })
  // None of the 3000 students was stored and the old paper is there. The list of deletions already
  // names that paper, because it was written before the crash; `silinmeyenleriUnut` strikes out
  // the entry, as the record still exists. Left there, it would speak of a deletion that never
  // took place.
  expect(kalan).toEqual([0, 1, 1, 0])
})

/** Keeps a file of the database for itself, as a tab does that is just being closed. */
const dosyayiTut = (sayfa: Page) =>
  sayfa.evaluate(async () => {
    // Has to be a worker, as browsers give out sync access handles nowhere else. Such a handle
    // locks its file against others. It is kept on `self` so that it isn't collected, and the loop
    // ends with the first file.
    const kod = `onmessage = async () => {
      const kok = await navigator.storage.getDirectory()
      const havuz = await kok.getDirectoryHandle('.opfs-sahpool')
      const klasor = await havuz.getDirectoryHandle('.opaque')
      for await (const dosya of klasor.values()) {
        self.tutulan = await dosya.createSyncAccessHandle()
        return postMessage('')
      }
    }`
    const tutan = new Worker(URL.createObjectURL(new Blob([kod])))
    tutan.postMessage('')
    // The file is surely held only once the worker has answered.
    await new Promise(hazir => {
      tutan.onmessage = hazir
    })
    // The test needs the worker again later: ending it is what frees the file.
    Object.assign(window, { tutan })
  })

test('a file that can not be opened is not lost, and opens when it is free', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  const eklenen = await kagitEkle(telefon.sayfa)
  // The old page's database has its files open. In a new page nothing has asked for records yet,
  // so the worker can get hold of a file first.
  await telefon.baslat()
  await dosyayiTut(telefon.sayfa)
  const sonuc = await telefon.sayfa.evaluate(async () => {
    // The first query meets the locked file. Then the lock goes, and the second one has to succeed
    // in the same page, without a reload.
    const hata = await veri.kagitlar.sorgula().catch((h: Error) => h.name)
    ;(window as unknown as { tutan: Worker }).tutan.terminate()
    return [hata, await veri.kagitlar.sorgula({}, { listeler: true })]
  })
  expect(sonuc).toEqual(['NoModificationAllowedError', [eklenen]])
})

test('when the worker dies, the waiting call fails at once and the next one works', async () => {
  const telefon = await telefonAl({
    klasor: ornekOkul.klasor,
    // Runs before the app's own code, so the worker that the app starts is already one of this
    // class and can be reached as `isci`.
    oncesinde: () => {
      const Asil = Worker
      window.Worker = class extends Asil {
        constructor(...argumanlar: ConstructorParameters<typeof Worker>) {
          super(...argumanlar)
          Object.assign(window, { isci: this })
        }
      }
    },
  })
  const sonuc = await telefon.sayfa.evaluate(async () => {
    // Makes sure that the worker is running, and leaves a record that has to outlive it.
    await veri.okullar.ekle(veri.yeniKayit(veri.okulTablosu, { ad: 'Işık' }))
    // The `catch` is attached at once, so that the failure becomes a value and not an unhandled
    // rejection.
    const bekleyen = veri.ogrenciler
      .ekleListe(veri.ornekOgrenciler(1, 3000))
      .catch((hata: Error) => hata.message)
    // Lets the call set off before the worker is gone.
    await new Promise(devam => setTimeout(devam))
    const { isci } = window as unknown as { isci: Worker }
    isci.terminate()
    // `terminate` raises no event, so the app is told by hand, as the browser would do after a
    // real crash.
    isci.onerror?.(new ErrorEvent('error', { message: 'died' }))
    return [await bekleyen, await veri.ogrenciler.sayi(), await veri.okullar.sayi()]
  })
  // A browser may let the worker end what it was storing.
  expect(sonuc).toEqual(['died', expect.toBeOneOf([0, 3000]), 1])
})

test('on a full phone nothing is half stored, and what was there stays', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  await kagitEkle(telefon.sayfa)
  const cdp = await telefon.profil.newCDPSession(telefon.sayfa)
  // Without a size the limit is lifted again.
  const yer = (quotaSize?: number) =>
    cdp.send('Storage.overrideQuotaForOrigin', { origin: telefon.sunucu.adres, quotaSize })
  // Set after the paper is stored, which therefore has its place already.
  await yer(1_000_000)
  const ekle = () =>
    telefon.sayfa.evaluate(async () => {
      const hata = await veri.ogrenciler
        .ekleListe(veri.ornekOgrenciler(1, 1000))
        .catch((h: Error) => h.name)
      // A success answers the list of records, which is turned into an empty string; a failure
      // answers the name of the error.
      return [
        typeof hata === 'string' ? hata : '',
        await veri.ogrenciler.sayi(),
        await veri.kagitlar.sayi(),
      ]
    })
  // No student of the thousand is there, not even those that would still have fitted, and the
  // paper is untouched.
  expect(await ekle()).toEqual(['QuotaExceededError', 0, 1])
  await yer()
  // Exactly 1000: the failed attempt has left nothing behind that would be counted now.
  expect(await ekle()).toEqual(['', 1000, 1])
})

test('on a full phone records can be deleted, and others stored in their place', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  const { sayfa } = telefon
  const ogrenciler = await sayfa.evaluate(() =>
    veri.ogrenciler.ekleListe(veri.ornekOgrenciler(1, 3000)),
  )
  // The limit is set to what is in use right now, so no free byte is left.
  const cdp = await telefon.profil.newCDPSession(sayfa)
  await cdp.send('Storage.overrideQuotaForOrigin', {
    origin: telefon.sunucu.adres,
    quotaSize: await sayfa.evaluate(async () => (await navigator.storage.estimate()).usage!),
  })
  const ekle = (adet: number) =>
    sayfa.evaluate(
      adet =>
        veri.ogrenciler.ekleListe(veri.ornekOgrenciler(2, adet)).then(
          eklenenler => eklenenler.length,
          (hata: Error) => hata.name,
        ),
      adet,
    )
  // Shows that the phone is really full; otherwise the rounds below would prove nothing.
  expect(await ekle(3000)).toBe('QuotaExceededError')
  for (let tur = 0; tur < 3; tur++) {
    // `splice` takes them out of the list too, so that the next round deletes others.
    const silinecekler = ogrenciler.splice(0, 500)
    expect(await sayfa.evaluate(o => veri.ogrenciler.silListe(o), silinecekler)).toBe(true)
    // Fewer than the 500 just deleted, so they have to fit into the space that became free inside
    // the database.
    expect(await ekle(300)).toBe(300)
  }
  // 3000 at first, less 500 and plus 300 in each of three rounds: 3000 - 1500 + 900 = 2400.
  expect(await sayfa.evaluate(() => veri.ogrenciler.sayi())).toBe(2400)
})

test('on a full phone the app still opens, and its records are there', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  await kagitEkle(telefon.sayfa)
  // The reserve is set aside behind.
  const yedekBoyu = async () => {
    const kok = await navigator.storage.getDirectory()
    return (await (await kok.getFileHandle('yedekYer')).getFile()).size
  }
  // Measured too early, the usage would lack the reserve of 4 MiB, and the limit below would come
  // out too low.
  await vi.waitFor(
    async () => expect(await telefon.sayfa.evaluate(yedekBoyu)).toBe(4 * 1024 * 1024),
    { timeout: 30_000, interval: 500 },
  )
  const cdp = await telefon.profil.newCDPSession(telefon.sayfa)
  await cdp.send('Storage.overrideQuotaForOrigin', {
    origin: telefon.sunucu.adres,
    quotaSize: await telefon.sayfa.evaluate(
      async () => (await navigator.storage.estimate()).usage!,
    ),
  })
  // The database is opened anew, now with no space left to grow.
  await telefon.sayfa.reload()
  expect(await telefon.sayfa.evaluate(() => veri.kagitlar.sayi())).toBe(1)
})

test('a first start that was cut short is made good by the next', async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor, beklenenHata: /favicon/ })
  const { sayfa } = telefon
  await sayfa.evaluate(async () => {
    const kok = await navigator.storage.getDirectory()
    const havuz = await kok.getDirectoryHandle('.opfs-sahpool', { create: true })
    const klasor = await havuz.getDirectoryHandle('.opaque', { create: true })
    // An empty file in the pool, without the header that SQLite writes in front. The database has
    // not been used in this page yet, so it meets the file on its first start.
    await klasor.getFileHandle('ilk', { create: true })
  })
  await kagitEkle(sayfa)
  expect(await sayfa.evaluate(() => veri.kagitlar.sayi())).toBe(1)
})

test('a journal and a copy whose deletion was cut short lock no records', async () => {
  const telefon = await telefonAl({
    kayitlar: () => veri.ornekOkulEkle({ okul: 1 }),
    beklenenHata: /favicon/,
  })
  const { sayfa } = telefon
  // The app has to be up first: the folders below are opened without `create` and must exist.
  await telefon.gor('Formlar')
  // A plain file of the same origin: the app is closed and lets go of its database, but its
  // storage can still be reached from here.
  await sayfa.goto(`${telefon.sunucu.adres}surum.json`)
  // SQLite takes away the name first and the content afterwards.
  await sayfa.evaluate(async () => {
    const kok = await navigator.storage.getDirectory()
    const havuz = await kok.getDirectoryHandle('.opfs-sahpool')
    const klasor = await havuz.getDirectoryHandle('.opaque')
    const gunluk = Uint8Array.of(0xd9, 0xd5, 0x05, 0xf9, 0x20, 0xa1, 0x63, 0xd7)
    for (const [ad, icerik] of Object.entries({ gunluk, kopya: 'SQLite format 3\0' })) {
      const yazici = await (await klasor.getFileHandle(ad, { create: true })).createWritable()
      // The first 4096 bytes are where the pool keeps a file's name. Zeros there and content
      // behind them make a file that has lost its name but not yet what was in it.
      await yazici.write(new Blob([new Uint8Array(4096), icerik, new Uint8Array(4096)]))
      await yazici.close()
    }
  })
  await sayfa.goto(telefon.sunucu.adres)
  // The list of classes comes from the database, so it appears only if the leftovers didn't keep
  // it from opening.
  await telefon.dokun('Öğrenciler')
  await telefon.gor('5-A')
})

/** Four bytes of the database, in whose place others are written if given. None before there is a file. */
const dosyaBaytlari = (sayfa: Page, yer: number, yeni?: readonly number[]) =>
  sayfa.evaluate(
    async ({ bas, yeni }) => {
      /** The page that was left a moment ago may still hold the file. */
      const yaziciAl = async (
        dosya: FileSystemFileHandle,
      ): Promise<FileSystemWritableFileStream> => {
        try {
          // Without `keepExistingData` the writer would start from an empty file, and all but the
          // four bytes would be lost.
          return await dosya.createWritable({ keepExistingData: true })
        } catch (hata) {
          // Only a file in use is worth another try; any other error goes on to the test.
          if ((hata as Error).name !== 'NoModificationAllowedError') throw hata
          await new Promise(devam => setTimeout(devam, 50))
          return yaziciAl(dosya)
        }
      }
      // With `create` the folders are there even before the app has made them; the loop then finds
      // nothing and the answer is an empty list.
      const kok = await navigator.storage.getDirectory()
      const havuz = await kok.getDirectoryHandle('.opfs-sahpool', { create: true })
      const klasor = await havuz.getDirectoryHandle('.opaque', { create: true })
      for await (const oge of klasor.values() as AsyncIterable<FileSystemFileHandle>) {
        // The others are journals and free ones.
        if ((await oge.getFile()).size < 20_000) continue
        const yazici = yeni && (await yaziciAl(oge))
        const eski = (await oge.getFile()).slice(bas, bas + 4)
        // Read before the write: a file object taken earlier can't be read any more once its file
        // has changed. The answer is thus what stood there before.
        const baytlar = [...new Uint8Array(await eski.arrayBuffer())]
        await yazici?.write({ type: 'write', position: bas, data: Uint8Array.from(yeni!) })
        await yazici?.close()
        return baytlar
      }
      return []
    },
    // SQLite keeps the name of each file in front of it.
    { bas: 4096 + yer, yeni },
  )

// `yer` counts from the start of the database, so 60 is position 4156 of the file.
test.each([
  {
    ad: 'a damaged file',
    yer: 0,
    baytlar: [7, 7, 7, 7],
    metin: /okunamıyor/,
    dugme: 'Tekrar dene',
  },
  {
    ad: 'a file of a later version',
    yer: 60,
    baytlar: [0, 0, 0, 7],
    metin: /daha yeni/,
    dugme: 'Güncelle',
  },
])('$ad is left as it is, and the teacher reads what to do', async dosya => {
  const telefon = await telefonAl({ beklenenHata: /NOTADB|VersionError|favicon/ })
  const { sayfa } = telefon
  // An empty list and four zeros both mean that the app is not done yet. Bytes taken then would be
  // no good for the repair later.
  await expect
    .poll(() => dosyaBaytlari(sayfa, dosya.yer), { timeout: 30_000 })
    .toSatisfy((baytlar: number[]) => baytlar.some(bayt => bayt > 0))
  await sayfa.goto(`${telefon.sunucu.adres}surum.json`)
  // Puts in the bad bytes and keeps the good ones in one go.
  const saglam = await dosyaBaytlari(sayfa, dosya.yer, dosya.baytlar)

  await sayfa.goto(telefon.sunucu.adres)
  await sayfa.getByRole('alert').filter({ hasText: dosya.metin }).waitFor()
  // One call checks and repairs: it answers the bytes that stood there, which must still be the
  // bad ones, and writes the good ones back. The button below then finds a file that can be
  // opened.
  expect(await dosyaBaytlari(sayfa, dosya.yer, saglam)).toEqual(dosya.baytlar)
  await telefon.dokun(dosya.dugme)
  await telefon.gor('Formlar')
})

test('with the records damaged, the teacher gets back to work with a copy of them or a picked file', async () => {
  const telefon = await telefonAl({
    kayitlar: () => veri.ornekOkulEkle({ okul: 2 }),
    beklenenHata: /NOTADB|favicon/,
  })
  const { sayfa } = telefon
  /** The first copy that the app has made of its own, byte by byte. */
  const kopya = () =>
    sayfa.evaluate(async () => {
      const kok = await navigator.storage.getDirectory()
      const dosyalar = await kok.getDirectoryHandle('dosyalar', { create: true })
      // Created if missing, so that asking before the first copy exists answers an empty list
      // instead of failing.
      const klasor = await dosyalar.getDirectoryHandle('yerel_yedek', { create: true })
      for await (const [ad, oge] of klasor.entries())
        if (ad.endsWith('.tyd'))
          return [
            ...new Uint8Array(await (await (oge as FileSystemFileHandle).getFile()).arrayBuffer()),
          ]
      return []
    })
  await expect.poll(kopya, { timeout: 60_000 }).not.toEqual([])
  // Taken out of the browser, so that it can be handed back as a picked file.
  const buffer = Buffer.from(await kopya())

  // Each way out starts with damage of its own, since the one before has made the records whole
  // again.
  for (const dugme of ['Telefondaki otomatik kopya', 'Yedeği geri yükle']) {
    await sayfa.goto(`${telefon.sunucu.adres}surum.json`)
    await dosyaBaytlari(sayfa, 0, [7, 7, 7, 7])
    await sayfa.goto(telefon.sunucu.adres)
    await sayfa
      .getByRole('alert')
      .filter({ hasText: /okunamıyor/ })
      .waitFor()
    // Both this and the file chooser are listened for before the tap that sets them off, or they
    // could be missed.
    const acildi = sayfa.waitForEvent('load')
    sayfa.once('filechooser', secici =>
      secici.setFiles({ name: 'yedek.tyd', mimeType: 'application/octet-stream', buffer }),
    )
    await telefon.dokun(dugme)
    await acildi
    // Only after the app has loaded again: a tap on the old page would be lost.
    await telefon.dokun('Sınavlar')
    await telefon.gor('Deneme 2')
  }
})

test('a backup in the place of damaged records leaves what the service has beyond it, and the next sync brings that', async () => {
  const servis = await sahteServisBaslat()
  onTestFinished(servis.kapat)
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  const adlar = await sayfa.evaluate(async yapilandirma => {
    // Comes first, as the account and the sync below have to go to the test's service.
    Object.assign(veri.UygulamaYapilandirma, yapilandirma)
    await veri.kutuDeposunuBaslat()
    const ekle = (ad: string) => veri.okullar.ekle(veri.yeniKayit(veri.okulTablosu, { ad }))
    await ekle('Çağ')
    // Holds Çağ alone. Sonradan is added after it and so reaches the service, but not the backup.
    const yedek = await veri.anaVeritabani.kopyala()
    await ekle('Sonradan')
    await veri.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
    await veri.esitle(1)
    // The records are now those of the backup, while the service still has both schools.
    await veri.anaVeritabani.bozuguDegistir(yedek, 0)
    await veri.anaVeritabani.baslat()
    await veri.esitle(1)
    return (await veri.okullar.sorgula()).map(({ ad }) => ad)
  }, servis.yapilandirma)
  // What the backup lacks counts as lost and not as deleted, so the sync fetches Sonradan instead
  // of deleting it from the service.
  expect(adlar).toEqual(['Çağ', 'Sonradan'])
})

test('a backup in the place of the records leaves what another phone has made, and the next sync brings that', async () => {
  const servis = await sahteServisBaslat()
  onTestFinished(servis.kapat)
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  await sayfa.evaluate(async yapilandirma => {
    Object.assign(veri.UygulamaYapilandirma, yapilandirma)
    veri.EsitlemeOlayIsleyici.hepsiDegismeden = veri.sifirlamayiNotEt
    await veri.kutuDeposunuBaslat()
    await veri.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
    const ekle = (ad: string) => veri.okullar.ekle(veri.yeniKayit(veri.okulTablosu, { ad }))
    await ekle('Çağ')
    // Again a backup with Çağ alone, but this time the records it replaces are in order.
    const yedek = await veri.anaVeritabani.kopyala()
    await ekle('Sonradan')
    await veri.esitle(1)
    // Only hands the backup in; `hepsiniDegistir` puts it in the place of the records further
    // down, after the other phone has had its turn.
    await veri.anaVeritabani.geleniAl(yedek)
  }, servis.yapilandirma)
  const { depo } = servis.hesaplar[0]!
  const baska = { a: 5, b: 1, c: 'Başka' }
  // Names each section that the service knows, and fills just the one of the schools.
  const bolumler = [...depo.kayitlar.keys()].map(harf => {
    return [harf, { a: [], b: harf === 'k' ? [baska] : [] }] as const
  })
  // Goes straight to the service, past this phone, which has not synced since and can't know of
  // Başka.
  depo.esitle(new Map(bolumler), 99, 1)
  const adlar = await sayfa.evaluate(async () => {
    await veri.anaVeritabani.hepsiniDegistir({ gelenden: true, yeniResimler: false })
    await veri.esitle(1)
    return (await veri.okullar.sorgula()).map(({ ad }) => ad).toSorted()
  })
  // Sonradan was known here and is not in the backup, so it is deleted. Başka was never seen here,
  // so it is no deletion and comes with the sync.
  expect(adlar).toEqual(['Başka', 'Çağ'])
  // A deleted record may stay in the service without its row; such entries add nothing to the
  // list.
  const okullar = [...depo.kayitlar.get('k')!.values()].flatMap(({ satir }) => satir?.c ?? [])
  // The service has to agree with the phone: Sonradan is gone there too, and Başka was not harmed.
  expect(okullar.toSorted()).toEqual(adlar)
})
