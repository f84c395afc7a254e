/*
 * Tests the work with e-Okul against a fake of its pages: signing in, fetching students and
 * entering scores. In most cases the teacher signs in on a page beside the app and runs a bookmark
 * there, which links that page to the app; with the password the app's own server does it. The
 * tests cut links, sessions and requests on purpose and then look at both sides. `kaydedilenler`
 * shows what the fake was made to store, and the console and the browser's storage show whether
 * secrets were left behind.
 */
import { expect, onTestFinished, test } from 'vitest'
import {
  eokulAl,
  notAlanlari,
  sayfayiAc,
  sifreyleGir,
  sinifiListele,
  yerIsaretiAl,
} from './eokulYani'
import { ornekOkullar } from './sahteSunucu/sahteEokulVerisi'
import { Cevap, sahteSunucuBaslat } from './sahteSunucu/sahteSunucu'
import { type Telefon, telefonAl } from './telefon'

const girisSor = (telefon: Telefon) =>
  telefon.dokun('Öğrenciler', 'Öğrencileri Eokuldan Al', 'Otomatik', 'Tamam')

test('by e-Devlet and MEBBIS the teacher signs in at their own pages, also when these cut the link to the app', async () => {
  // Builds an account with one school. `ornekOkullar` is called anew for each, so the accounts
  // don't depend on one list.
  const hesap = (kullanici: string, okul: number) => ({
    kullanici,
    sifre: 'gizli-sifre',
    okullar: [ornekOkullar()[okul]!],
  })
  const sahte = await eokulAl({ hesaplar: [hesap('mudur', 0), hesap('ogretmen', 1)] })
  const telefon = await telefonAl({ yapilandirma: sahte.yapilandirma })
  await girisSor(telefon)
  await telefon.dokun('Mebbis üzerinden')
  // The bookmark's script is fetched as text. Evaluating it in the teacher's page stands for a tap
  // on the bookmark.
  const yerIsareti = await yerIsaretiAl(telefon)
  await telefon.dokun('İşlemleri Başlat', 'Tamam')
  const mebbis = await sayfayiAc(telefon)
  await mebbis.getByRole('button', { name: 'Giriş Yap' }).click()
  await mebbis.getByRole('link', { name: 'ogretmen' }).click()
  await mebbis.getByText('Hızlı Not Giriş').waitFor()
  await mebbis.evaluate(yerIsareti)
  await telefon.gor('E-okula giriş yapıldı')
  await telefon.dokun('E-OKUL OTURUMUNU KAPAT')
  await telefon.gor('Bağlantı kesildi. e-Okul sayfasında da çıkış yapın')
  await mebbis.close()
  // Without the cookies the second half begins signed out, so it really goes through the other way
  // of signing in.
  await telefon.profil.clearCookies()

  // Set before the new page is opened, as it is on the way through the sign-in that the link gets
  // lost.
  sahte.ayarlar.baglantiKes = 'yolda'
  await telefon.dokun('GİRİŞ EKRANI', 'E-devlet şifresi ile')
  const eokul = await sayfayiAc(telefon)
  await eokul.getByRole('link', { name: 'E-Devlet ile giriş' }).click()
  await eokul.getByRole('button', { name: 'Giriş Yap' }).click()
  await eokul.getByText('Hızlı Not Giriş').waitFor()
  // Makes sure that the link is really cut. Otherwise the steps below would pass by the direct way
  // and say nothing about the other one.
  expect(await eokul.evaluate(() => window.opener)).toBeNull()
  // With no opener left, the bookmark has to open a page of its own that passes messages on. The
  // wait begins before the tap, so that this page isn't missed.
  const aktaran = telefon.profil.waitForEvent('page')
  await eokul.evaluate(yerIsareti)
  await (await aktaran).getByText('bu sekmeyle bağlı').waitFor()
  await telefon.dokun('ÖĞRENCİLERİ AL')
  await telefon.gor('6 öğrenci eklendi\n0 öğrenci güncellendi')
  // Fetching students only reads: nothing may have been stored in e-Okul.
  expect(sahte.kaydedilenler).toEqual([])
})

test('a run goes on with the student it was at when page, session or network were gone', async () => {
  const sahte = await eokulAl({
    hesaplar: [{ kullanici: 'ogretmen', sifre: 'gizli-sifre', okullar: [ornekOkullar()[0]!] }],
  })
  const telefon = await telefonAl({
    yapilandirma: sahte.yapilandirma,
    beklenenHata: /ERR_|Failed to load resource/,
  })
  await telefon.dokun('Öğrenciler', 'Öğrencileri Eokuldan Al', 'Otomatik')
  await telefon.dokun('Anne Baba Telefonları', 'Tamam', 'Tamam', 'E-devlet şifresi ile')
  const yerIsareti = await yerIsaretiAl(telefon)
  // Signs in on a new page and gives it back with the bookmark running. It is used twice, so the
  // early tap on the bookmark is tested also after a session has ended.
  const gir = async () => {
    const sayfa = await sayfayiAc(telefon)
    const edevlet = sayfa.getByRole('link', { name: 'E-Devlet ile giriş' })
    await edevlet.waitFor()
    // Too early: that somebody was signed in before doesn't count.
    await sayfa.evaluate(yerIsareti)
    await telefon.gor('e-Okul sayfasına bağlı')
    // Nothing to wait for shows that the app stays where it is, so it gets a moment in which it
    // could wrongly move on.
    await telefon.sayfa.waitForTimeout(300)
    await telefon.ekraniBekle('SayfadaGirisEkrani')
    await edevlet.click()
    await sayfa.getByRole('button', { name: 'Giriş Yap' }).click()
    await sayfa.getByText('Hızlı Not Giriş').waitFor()
    await sayfa.evaluate(yerIsareti)
    return sayfa
  }
  const eokul = await gir()

  // The request for one student's data. Counting it tells how far a run has come.
  const anne = 'POST /ilkOgretim/OGR/IOG02006.aspx/getVeri'
  const sorulanlar = () => sahte.istekler.filter(({ yontem, yol }) => `${yontem} ${yol}` === anne)
  /** Until a student's data are asked for, whose answer takes its time. */
  const ortasinaKadar = async (is: () => Promise<unknown>) => {
    // The delay must be set before the run starts, or the first answer could already be back. When
    // the count has risen, the request is open for up to two seconds, and what the test does next
    // falls into that time.
    const once = sorulanlar().length
    sahte.arizalan({ tur: 'gec', sure: 2000 }, anne)
    await is()
    await expect.poll(() => sorulanlar().length, { interval: 20 }).toBeGreaterThan(once)
  }
  const KOPTU = 'e-Okul sayfasıyla bağlantı koptu. e-Okul sayfasında yer işaretine yeniden dokunun'

  await ortasinaKadar(() => telefon.dokun('ÖĞRENCİLERİ AL'))
  // Loading the page again ends the bookmark's script in the middle of a student.
  await eokul.reload()
  await telefon.gor(KOPTU)

  // Set before the bookmark is tapped, because this tap alone makes the run go on, and its next
  // request has to fail.
  sahte.arizalan({ tur: 'kopuk' }, anne)
  await eokul.evaluate(yerIsareti)
  await telefon.gor('e-Okul’a ulaşılamadı. İnternet bağlantınızı kontrol edip tekrar deneyin')

  await ortasinaKadar(() => telefon.dokun('Devam et'))
  // The session ends while an answer is still on its way, so the run learns of it in the middle.
  sahte.oturumlariBitir()
  await telefon.gor('Oturum sonlandı giriş yapıp tekrar deneyin')
  await eokul.close()
  await telefon.dokun('GİRİŞ EKRANI', 'E-devlet şifresi ile')
  await gir()
  // After three breaks the sum is still six added and none updated, so no student was lost or
  // taken twice.
  await telefon.gor('6 öğrenci eklendi\n0 öğrenci güncellendi')
})

/** All that the browser keeps for the app, as text. */
async function saklananlar() {
  // Runs in the page and therefore uses nothing from this file. Cookies marked `httpOnly` don't
  // appear in its result; the test looks at those separately.
  const depolar = await indexedDB.databases()
  const kayitlar = await Promise.all(
    depolar.map(
      ({ name }) =>
        new Promise<unknown[]>(bitti => {
          const acilan = indexedDB.open(name!)
          acilan.onsuccess = async () => {
            const depo = acilan.result
            // The requests are all made before the first wait, while the connection is open. It is
            // closed after the last result, so that it can't stand in the way of the app's own use
            // of the database.
            const hepsi = [...depo.objectStoreNames].map(
              kutu =>
                new Promise(oku => {
                  const istek = depo.transaction(kutu).objectStore(kutu).getAll()
                  istek.onsuccess = () => oku(istek.result)
                }),
            )
            bitti(await Promise.all(hepsi))
            depo.close()
          }
        }),
    ),
  )
  return JSON.stringify([kayitlar, { ...localStorage }, { ...sessionStorage }, document.cookie])
}

test('with the password the app signs in through its own server; neither is kept anywhere', async () => {
  const sahte = await eokulAl({
    hesaplar: [
      { kullanici: 'ogretmen', sifre: 'cok-gizli', anahtar: 987654, okullar: ornekOkullar() },
    ],
  })
  const telefon = await telefonAl({
    yapilandirma: sahte.yapilandirma,
    ortam: { EOKUL_ADRESI: sahte.adres },
  })
  const { sayfa } = telefon
  // Collects what the page writes to its console from before the password is typed, so that it can
  // be searched for secrets as well.
  const gunluk: string[] = []
  sayfa.on('console', ileti => gunluk.push(ileti.text()))
  await girisSor(telefon)
  await telefon.dokun('E-okul şifresi ile')
  await telefon.gor('E Okul Giriş Ekranı')
  const yaz = (ad: string, deger: string) => sayfa.getByRole('textbox', { name: ad }).fill(deger)
  await yaz('Kullanıcı Adı', 'ogretmen')
  await yaz('Şifre', 'cok-gizli')
  await sayfa.getByAltText('Güvenlik kodu').waitFor()
  // A wrong code first. The field must be empty again before the right one is typed, or the app
  // could still clear it afterwards.
  await yaz('Güvenlik Kodu', '1')
  await telefon.dokun('GİRİŞ YAP')
  await telefon.gor('Güvenlik kodu hatalı')
  await expect
    .poll(() => sayfa.getByRole('textbox', { name: 'Güvenlik Kodu' }).inputValue())
    .toBe('')
  // Asked for at this moment, as a failed attempt may have brought a new picture with another
  // code.
  await yaz('Güvenlik Kodu', sahte.sonGuvenlikKodu()!)
  await telefon.dokun('GİRİŞ YAP')
  await yaz('Meb Anahtar', '1')
  await telefon.dokun('Tamam', 'Her zaman sor')
  await sayfa.getByText('Meb Anahtar hatalı').waitFor()
  await telefon.dokun('Tamam')
  const guvenlikKodu = sayfa.getByRole('textbox', { name: 'Güvenlik Kodu' })
  // A wrong `Meb Anahtar` uses up the security code too, so the form has to be filled in again
  // from there.
  await expect.poll(() => guvenlikKodu.inputValue()).toBe('')
  await yaz('Güvenlik Kodu', sahte.sonGuvenlikKodu()!)
  await telefon.dokun('GİRİŞ YAP')
  await yaz('Meb Anahtar', '987654')
  await telefon.dokun('Tamam', 'Her zaman sor')
  await telefon.gor('E-okula giriş yapıldı')
  // Searches console and storage together for the password, the key and the name of the session.
  expect(`${gunluk}${await sayfa.evaluate(saklananlar)}`).not.toMatch(/cok-gizli|987654|SessionId/)
  const cerezler = await telefon.profil.cookies()
  // The one cookie can't be read by scripts and isn't sent along from other sites.
  expect(cerezler.map(({ httpOnly, sameSite }) => [httpOnly, sameSite])).toEqual([[true, 'Strict']])

  await telefon.dokun('ÖĞRENCİLERİ AL')
  // This account has both sample schools, hence twelve students instead of the six of a single
  // one.
  await telefon.gor('12 öğrenci eklendi\n0 öğrenci güncellendi')
  expect(`${gunluk}${await sayfa.evaluate(saklananlar)}`).not.toMatch(/cok-gizli|987654|SessionId/)
})

test('another site’s page gets no answer from the static page or the app, and the bookmark doesn’t run there', async () => {
  const sahte = await eokulAl()
  // A foreign site with one almost empty page. Its icon is given in place, so the browser doesn't
  // ask the server for one.
  const yabanci = await sahteSunucuBaslat({
    'GET /': () =>
      new Cevap({
        basliklar: { 'Content-Type': 'text/html' },
        govde: '<link rel="icon" href="data:,">',
      }),
  })
  onTestFinished(yabanci.kapat)
  const telefon = await telefonAl({ yapilandirma: sahte.yapilandirma })
  await girisSor(telefon)
  // The server isn't told of e-Okul, so this too leads to e-Okul's own page.
  await telefon.dokun('E-okul şifresi ile')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  // Leads to the same server under another host name, which makes it another origin for the
  // browser.
  const yabanciAdres = yabanci.adres.replace('localhost', 'yabanci.localhost')
  // By itself, so that it keeps the link to the app.
  await eokul.evaluate(adres => location.assign(adres), yabanciAdres)
  await eokul.waitForURL(`${yabanciAdres}/`)
  const uyarilar: string[] = []
  // Once somebody listens for dialogs they must also be answered, or the page would stand still
  // and `evaluate` with it.
  eokul.on('dialog', pencere => {
    uyarilar.push(pencere.message())
    void pencere.accept()
  })
  await eokul.evaluate(yerIsareti)
  expect(uyarilar).toEqual(['Bu yer işareti yalnızca e-Okul sayfasında çalışır'])

  // Plays a foreign page that knows how the bookmark says hello. It greets the app, which opened
  // it, and the static page, and collects what comes back by either way, as a message to the
  // window or through the port.
  const cevaplar = await eokul.evaluate(async aktarma => {
    const gelenler: unknown[] = []
    addEventListener('message', ({ data }) => gelenler.push(data))
    const aktaran = window.open(aktarma)!
    // Twenty rounds, 50 ms apart, take about a second, so the static page has time to load and
    // gets greetings after that too.
    for (let deneme = 0; deneme < 20; deneme++) {
      for (const pencere of [window.opener, aktaran]) {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = ({ data }) => gelenler.push(data)
        port1.postMessage({ tur: 'merhaba', surum: 9, sinif: '1:Ali' })
        // The star lets the browser deliver the greeting whatever the origin, so it is up to the
        // receiver to stay silent.
        pencere.postMessage('velmora-yan-pencere', '*', [port2])
      }
      await new Promise(devam => setTimeout(devam, 50))
    }
    return gelenler
  }, `${telefon.sunucu.adres}baglanti.html`)
  expect(cevaplar).toEqual([])
  await telefon.gor('E Okul Giriş Ekranı')
})

test('where e-Okul cuts every link, class and scores go by hand, and nothing changes there without a yes', async () => {
  const okul = ornekOkullar()[0]!
  // A name that would change the title if it ran as script and show bold text if it were taken as
  // markup.
  okul.ogrenciler[1]!.ad = '"); document.title = "<b>kötü</b>'
  const notlar = { 1: '40', 2: '50' }
  const sahte = await eokulAl({
    okullar: [okul],
    notSutunlari: [
      { baslik: 'Uygulama', muaf: [3] },
      { baslik: 'Proje' },
      { baslik: '1. Sınav', notlar, kilitli: [1], notAlamayan: [2] },
      { baslik: '2. Sınav', notlar },
    ],
  })
  sahte.ayarlar.baglantiKes = 'eokulda'
  const telefon = await telefonAl({ yapilandirma: sahte.yapilandirma })
  // Closed to the page, and so to this test.
  await telefon.profil.addInitScript(() => {
    // Keeps the browser's own method and calls it with an open root instead, since the locators
    // can't look into a closed one. It has to be in place before the bookmark's script builds its
    // panel.
    const { attachShadow } = Element.prototype
    Element.prototype.attachShadow = function () {
      return attachShadow.call(this, { mode: 'open' })
    }
  })
  await telefon.profil.grantPermissions(['clipboard-read', 'clipboard-write'])
  await girisSor(telefon)
  await telefon.dokun('E-okul şifresi ile')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  await sifreyleGir(eokul)
  await sinifiListele(eokul)

  await eokul.evaluate(yerIsareti)
  await eokul.getByText('Velmora’ya bağlanılamadı').waitFor()
  // The browser allows the clipboard only to a page that has the focus.
  await eokul.bringToFront()
  await eokul.getByRole('button', { name: 'Sınıfı Kopyala' }).click()
  await eokul.getByText('Sınıf listesi kopyalandı').waitFor()
  const [ilk, , ucuncu] = okul.ogrenciler
  // The double quotes are gone from the second name while the rest has stayed as text. The comma
  // separates the students, and the number before the colon tells which one it is.
  expect((await eokul.evaluate(() => navigator.clipboard.readText())).split(',')).toEqual([
    `1:${ilk!.ad} ${ilk!.soyad}`,
    `2:); document.title = <b>kötü</b> ${okul.ogrenciler[1]!.soyad}`,
    `3:${ucuncu!.ad} ${ucuncu!.soyad}`,
  ])

  await eokul.getByRole('button', { name: 'Puan Yapıştır' }).click()
  // A score stands alone or together with the name on the paper. The third differs from the name
  // in the class, which the app must ask about.
  await eokul.getByRole('textbox', { name: 'Puanlar' }).fill('{"1":81,"2":82,"3":[83,"BAŞKA"]}')
  await eokul.getByRole('button', { name: 'Puanları Yaz' }).click()
  await eokul.getByRole('button', { name: '1. Sınav' }).click()
  await eokul.getByText('0 puan yazıldı').waitFor()
  // Nothing has been written yet: the first student's field is locked, the second has 50 already
  // and the third has another name on the paper. The last two need a yes.
  expect(await notAlanlari(eokul)).toEqual([
    ...['', '', '40', '40'],
    ...['', '', '50', '50'],
    ...['', ''],
  ])
  for (const soru of ['kağıtta BAŞKA', '50 yerine 82'])
    await eokul.getByRole('checkbox', { name: soru }).check()
  await eokul.getByRole('button', { name: 'Seçilenleri Yaz' }).click()
  await eokul.getByText('1 puan yazıldı').waitFor()
  await eokul.getByText('Sayfa kabul etmedi (1): 2 ').waitFor()
  // The page refused 82 for the second student, whose field is now empty, and took 83 for the
  // third. The locked 40 of the first stays, although the pasted text had 81.
  expect(await notAlanlari(eokul)).toEqual([
    ...['', '', '40', '40'],
    ...['', '', '', '50'],
    ...['83', ''],
  ])
  expect(await eokul.locator('[data-denetlendi="83"]').count()).toBe(1)
  // The title is as before, so the second student's name was not run as script.
  expect(await eokul.title()).toBe('Sahte')
  // The scores stand in the fields, but nothing has been stored in e-Okul; that is left to the
  // teacher.
  expect(sahte.kaydedilenler).toEqual([])
})
