/*
 * Covers the start of the app when something is in its way: no network, no storage, a full phone,
 * a second tab, a newer version. Failures are brought about in the page itself, by replacing
 * browser functions in `oncesinde` or later through `evaluate`, or outside it, by blocked
 * requests, a closed server or changed files. `beklenenHata` names the error messages that belong
 * to the case. Tests that change the app's files work on a copy in a temporary folder.
 */
import { cp, mkdtemp, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { uygulama } from '../scripts/hazirlik.mjs'
import { telefonAl } from './telefon'

test('once opened, the app starts again without a network and lands on home', async () => {
  const telefon = await telefonAl({ kurulur: true, beklenenHata: /surum\.json/ })
  // The server may go only when the installation is complete; what had not been fetched by then
  // would be missing at the next start.
  await telefon.kurulumuBekle()
  await telefon.sunucu.kapat()
  await telefon.baslat()
  await telefon.gor('Formlar')
})

const INTERNET_GEREKIR =
  'Velmora’nın telefona inmesi için internet gerekiyor. Bağlantı gelince kendiliğinden devam eder.'

test.each([
  ['all that home does not need', /acilisIslemleri|isci|sw\.js|wasm/],
  ['the database alone', /wasm/],
])(
  'where the network goes right after the very first home, and %s is missing, the app makes it good by itself',
  async (_, eksikler) => {
    const telefon = await telefonAl({ kurulur: true, beklenenHata: /./ })
    await telefon.kurulumuBekle()
    // A new phone at the same address.
    const { origin } = new URL(telefon.sunucu.adres)
    const tarayici = await telefon.profil.newCDPSession(telefon.sayfa)
    // Leaves the app first, so that no running page writes to the storage while it is being
    // cleared.
    await telefon.sayfa.goto('about:blank')
    await tarayici.send('Storage.clearDataForOrigin', { origin, storageTypes: 'all' })
    // Blocks just the files that match; the rest of the app still loads from the server.
    await telefon.profil.route(eksikler, yol => yol.abort('internetdisconnected'))
    await telefon.baslat()
    await telefon.gor(INTERNET_GEREKIR)

    await telefon.profil.unroute(eksikler)
    // Unblocking the files raises no event in the page, so the one that a returning network would
    // send is sent by hand.
    await telefon.sayfa.evaluate(() => dispatchEvent(new Event('online')))
    await telefon.gor('Formlar')
    await telefon.kurulumuBekle()
    // Without the server, the exam list can open only if the files missed at first have since been
    // fetched and kept.
    await telefon.sunucu.kapat()
    await telefon.baslat()
    await telefon.dokun('Sınavlar')
    await telefon.ekraniBekle('SinavListesi')
  },
)

test('a failed start says so, and another try works', async () => {
  const telefon = await telefonAl({
    beklenenHata: /disk error|not open/,
    // The first call puts the real `open` back before it throws, so the start fails once and the
    // next try gets through.
    oncesinde: () => {
      const ac = IDBFactory.prototype.open
      IDBFactory.prototype.open = () => {
        IDBFactory.prototype.open = ac
        throw new DOMException('disk error', 'UnknownError')
      }
    },
  })
  await telefon.gor('Velmora açılamadı. Kayıtlarınız yerinde duruyor.')
  await telefon.dokun('Tekrar dene')
  await telefon.gor('Formlar')
})

test('a browser without storage says what to do', async () => {
  const telefon = await telefonAl({
    dil: 'en-US',
    beklenenHata: /denied|not open/,
    oncesinde: () => {
      // Unlike the disk error above, this one stays: each opening is refused, and the app has to
      // explain instead of offering hope in another try.
      IDBFactory.prototype.open = () => {
        throw new DOMException('denied', 'SecurityError')
      }
    },
  })
  await telefon.gor(
    'This browser keeps no records. If this is a private tab, open the app in a normal one.',
  )
})

test('a full phone is reported, and what was stored before is there', async () => {
  const telefon = await telefonAl({ beklenenHata: /phone is full/ })
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Tema', 'Koyu')
  await telefon.gor('Koyu')
  // Put in place after the dark theme was chosen, so that choice is stored and the next one fails.
  await telefon.sayfa.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('the phone is full', 'QuotaExceededError')
    }
  })
  await telefon.dokun('Tema', 'Açık')
  await telefon.gor('Son değişiklik telefona yazılamadı. Yer olup olmadığına bakın.')
  // The replaced `put` goes with the old page. The light theme was held in memory alone, so the
  // dark one must come back.
  await telefon.baslat()
  await telefon.dokun('Sayfalar', 'Ayarlar')
  await telefon.gor('Koyu')
})

test('a second tab says so and goes on by itself when the first closes', async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  // `sekmeAc` turns `telefon.sayfa` to the new tab; the first one is kept here to be closed or
  // used later.
  const ilkSekme = telefon.sayfa
  await telefon.sekmeAc()
  await telefon.gor('Velmora başka bir sekmede açık. O sekmeyi kapatınca burada devam edersiniz.')
  await ilkSekme.close()
  await telefon.gor('Formlar')
})

test('a second tab can go on at once; the first lets go of the records and can do the same', async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  const ilkSekme = telefon.sayfa
  await telefon.sekmeAc()
  await telefon.dokun('Burada devam et')
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Tema', 'Koyu')
  await telefon.gor('Koyu')

  telefon.sayfa = ilkSekme
  await telefon.dokun('Burada devam et')
  await telefon.dokun('Sayfalar', 'Ayarlar')
  // The dark theme was chosen in the other tab, so the first tab must have read the records anew
  // and not gone on with its own memory.
  await telefon.gor('Koyu')
})

test('without the texts the app says what is missing, and goes on when the network is back', async () => {
  const telefon = await telefonAl({
    beklenenHata: /NetworkError|not open/,
    oncesinde: () => {
      const al = fetch
      // The title serves as the switch: this function runs inside the page and can't see variables
      // of the test.
      window.fetch = (...istek) =>
        `${istek[0]}`.includes('/dil/') && document.title !== 'online'
          ? Promise.reject(new TypeError('Failed to fetch'))
          : al(...istek)
    },
  })
  await telefon.gor(INTERNET_GEREKIR)
  // Trying again while the texts are still out of reach must lead back to the same message, not to
  // a broken screen.
  await telefon.dokun('Tekrar dene')
  await telefon.gor(INTERNET_GEREKIR)
  await telefon.sayfa.evaluate(() => {
    document.title = 'online'
    dispatchEvent(new Event('online'))
  })
  await telefon.gor('Formlar')
})

test('a language tag that the browser got wrong is passed over', async () => {
  const telefon = await telefonAl({
    dil: 'en-US',
    // `en_US.UTF-8` is no valid language tag, and the `Intl` functions throw on such a tag. The
    // next entry has to count, so home appears in Turkish.
    oncesinde: () =>
      Object.defineProperty(navigator, 'languages', { value: ['en_US.UTF-8', 'tr-TR'] }),
  })
  await telefon.gor('Formlar')
})

test('what few teachers need is kept on the phone once it was used, and renewed with the app', async () => {
  const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  onTestFinished(() => rm(klasor, { recursive: true }))
  await cp(uygulama.klasor, klasor, { recursive: true })
  const eski = (await readdir(join(klasor, 'code'))).find(ad => ad.startsWith('NotoSansTamil'))!
  // Swaps the eight characters before `.ttf`, as a new build does when a file's content changes.
  const yeni = eski.replace(/.{8}\.ttf/, 'yeniyeni.ttf')

  const telefon = await telefonAl({ klasor, kurulur: true, beklenenHata: /Failed to load/ })
  await telefon.kurulumuBekle()
  const al = (ad: string) =>
    telefon.sayfa.evaluate(
      ad =>
        fetch(`code/${ad}`).then(
          ({ ok }) => ok,
          () => false,
        ),
      ad,
    )
  // Until a service worker controls the page, requests go past it and nothing would be kept.
  await expect
    .poll(() => telefon.sayfa.evaluate(() => !!navigator.serviceWorker.controller))
    .toBe(true)
  expect(await al(eski)).toBe(true)
  // The server now has the font under its new name alone, and the list names it so: to the phone
  // this is a newer version of the app.
  await rename(join(klasor, 'code', eski), join(klasor, 'code', yeni))
  const liste = join(klasor, 'istenince.js')
  await writeFile(liste, (await readFile(liste, 'utf8')).replace(eski, yeni))
  await telefon.sayfa.evaluate(async () => {
    const kayit = await navigator.serviceWorker.ready
    await kayit.update()
    // A waiting worker has finished installing, so whatever it fetches for the new version is
    // there before the server closes.
    while (!kayit.waiting) await new Promise(devam => setTimeout(devam, 50))
  })
  await telefon.sunucu.kapat()
  // The old name must still answer for the version that is running, the new one for the version
  // that waits, though the page never asked for it.
  expect(await Promise.all([eski, yeni].map(al))).toEqual([true, true])
})

test('a newer version on the server is offered, a yes loads it, and a tab that waits takes it too', async () => {
  const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  onTestFinished(() => rm(klasor, { recursive: true }))
  await cp(uygulama.klasor, klasor, { recursive: true })
  // Replaces the first match only, as `replace` does with a string or a pattern without the `g`
  // flag.
  const degistir = async (ad: string, eski: string | RegExp, yeni: string) => {
    const dosya = join(klasor, ad)
    await writeFile(dosya, (await readFile(dosya, 'utf8')).replace(eski, yeni))
  }

  const telefon = await telefonAl({ klasor, kurulur: true })
  await telefon.kurulumuBekle()
  await degistir('surum.json', /\d+\.\d+/, '99.0')
  await degistir('index.html', '<title>', '<title>Yeni ')
  // `$&` puts the matched text back, so `yeni` lands at the start of the revision. The changed
  // script lets the browser see a new worker, and the changed revision makes that worker fetch
  // `index.html` again.
  await degistir('sw.js', 'index.html",revision:"', '$&yeni')

  await telefon.baslat()
  const { sayfa } = telefon
  await telefon.sekmeAc()
  await telefon.sekmeAc()
  // The new page is on the server already, but without a yes the old one must still be shown.
  expect(await telefon.sayfa.title()).toBe('Velmora')
  const bekleyen = telefon.sayfa
  telefon.sayfa = sayfa
  await telefon.dokun('Güncelle')
  // The tap was in the first tab; the waiting one has to load the new version without being
  // touched.
  for (const sekme of [sayfa, bekleyen])
    await expect.poll(() => sekme.title(), { timeout: 30_000 }).toBe('Yeni Velmora')
  await telefon.gor('Formlar')
  telefon.sayfa = bekleyen
  // After the update the roles are unchanged: the first tab holds the records and this one waits.
  await telefon.gor('Velmora başka bir sekmede açık. O sekmeyi kapatınca burada devam edersiniz.')
})
