/*
 * Walks through the app along the ways that the tutorials describe, and on request takes their
 * pictures on the same walk. `ogreticiYollari` tells what to tap and what must then be visible,
 * the tutorial files tell the steps in words, and `yuruVeCek` holds the two together. Seeded
 * records and a sheet before the camera give the screens something to show. A last test opens a
 * tutorial in the installed app, spoils its stored database, and opens it again offline.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { kok } from '../scripts/hazirlik.mjs'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import { UygulamaMetinleri } from '../src/i18n/metinler'
import { kusurlar } from './kusurlar'
import { dilMetinleri, ogreticiDosyasi, ogreticiYollari } from './ogreticiYollari'
import type {} from './ornekOkul/main'
import { yaprakCek } from './sentetikKamera/yapraklar'
import { type Telefon, telefonAl } from './telefon'
import { kamerayiTak, yaprakTut } from './yaprakKamerasi'

const KLASOR = join(kok, 'public/assets/ogretici')
/** `npm run pictures` makes the pictures of the tutorials anew, in every language that has them. */
const resimli = process.env.OGRETICI_RESIMLERI === '1'
/**
 * A language counts when it has a `.json` file here: `tr.json` gives `tr`, while other entries,
 * such as the folders of pictures, give nothing.
 */
const diller = readdirSync(KLASOR).flatMap(ad => (ad.endsWith('.json') ? ad.slice(0, -5) : []))

async function kayitlar() {
  for (const kayitId of [25, 5, 1])
    await veri.standartDatalar.ekle(veri.yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId }))
  const sinav = await veri.ornekSinavEkle({ kagit: 12, ad: 'Deneme' })
  // A fixed time of creation, so that what the screens show of it doesn't depend on the day of the
  // run.
  await veri.sinavlar.guncelle({ ...sinav, tarihOlusturulma: 1_790_000_000 })
}

/** Darkens all but what the step tells of. */
const cercevele = (oge: Locator) =>
  oge.evaluate(oge => {
    // Scrolling comes before measuring, because the rectangle is relative to the viewport, as is
    // the fixed frame laid over it.
    oge.scrollIntoView({ block: 'nearest' })
    const { x, y, width, height } = oge.getBoundingClientRect()
    const cerceve = document.createElement('div')
    cerceve.id = 'cerceve'
    // The frame reaches 4 px beyond the element on each side: a button of 100 by 40 gets a box of
    // 108 by 48, whose 4 px border lies just outside it. The shadow spreads 2000 px and so darkens
    // the rest of the small screen. Without `pointer-events:none` the frame would catch the taps.
    cerceve.style.cssText = `position:fixed;z-index:99999;pointer-events:none;box-sizing:border-box;
      left:${x - 4}px;top:${y - 4}px;width:${width + 8}px;height:${height + 8}px;
      border:4px solid #ff9800;border-radius:12px;box-shadow:0 0 0 2000px #0006`
    document.body.append(cerceve)
  })

const YAZI_TIPLERI = [
  ['Roboto', 'roboto/400Regular/Roboto_400Regular', '400'],
  ['Roboto', 'roboto/500Medium/Roboto_500Medium', '500'],
  ['Roboto', 'roboto/700Bold/Roboto_700Bold', '700'],
  ['Noto Sans', 'noto-sans-arabic/400Regular/NotoSansArabic_400Regular', '400'],
  ['Noto Sans', 'noto-sans-arabic/500Medium/NotoSansArabic_500Medium', '500'],
  ['Noto Sans', 'noto-sans-arabic/700Bold/NotoSansArabic_700Bold', '700'],
] as const

/** The letters that phones have, where the computer has others. */
async function telefonunHarfleriniKoy({ sayfa }: Telefon) {
  for (const [ad, yol, weight] of YAZI_TIPLERI) {
    // Base64, because what goes into the page has to be serialisable; there `atob` yields one
    // character per byte, which is turned back into bytes.
    const dosya = readFileSync(join(kok, `node_modules/@expo-google-fonts/${yol}.ttf`), 'base64')
    await sayfa.evaluate(
      async ([ad, dosya, weight]) => {
        const baytlar = Uint8Array.from(atob(dosya), harf => harf.charCodeAt(0))
        // Awaiting `load` makes sure that the font is ready before a picture is taken.
        document.fonts.add(await new FontFace(ad, baytlar, { weight }).load())
      },
      [ad, dosya, weight] as const,
    )
  }
}

async function resimCek({ profil, sayfa }: Telefon, yol: string) {
  // Goes to the browser's own protocol for WebP; `scale: 2` doubles the resolution of the 360 by
  // 640 screen.
  const cdp = await profil.newCDPSession(sayfa)
  const { data } = await cdp.send('Page.captureScreenshot', {
    format: 'webp',
    quality: 60,
    clip: { x: 0, y: 0, width: 360, height: 640, scale: 2 },
  })
  await cdp.detach()
  writeFileSync(yol, data, 'base64')
  // The frame has to go before the next step, or it would stay in the following picture.
  await sayfa.evaluate(() => document.getElementById('cerceve')?.remove())
}

/**
 * Takes every tutorial of the language step by step. The app must stand at home when a tutorial
 * begins, so the way ends there again after the last step. Without `resimli` it only checks that
 * the things named can be tapped and seen.
 */
async function yuruVeCek(telefon: Telefon, dil: string) {
  const metinler = dilMetinleri(dil)
  const yollar = ogreticiYollari(metinler)
  for (const { id, adimlar } of ogreticiDosyasi(dil).flatMap(konu => konu.ogreticiler)) {
    // Fails for a tutorial that has no way as well as for one with more or fewer steps than its
    // text. Picture n would otherwise belong to another sentence.
    expect(yollar[id], `${dil} ${id}`).toHaveLength(adimlar.length)
    for (const [sira, { bastan, dokun = [], goster, cercevesiz }] of yollar[id]!.entries()) {
      if (bastan) await telefon.anaSayfayaDon()
      for (const ad of dokun) await (ad === '+' ? telefon.ekleyeDokun() : telefon.dokun(ad))
      // The adding button is found by its class instead of a name, and not inside an `inert` part
      // of the page, where a covered screen may have one too. A step without `goster` waits for
      // nothing.
      const oge =
        goster === '+'
          ? telefon.sayfa.locator('.MuiFab-root:not([inert] *)')
          : goster && telefon.dugme(goster).first()
      if (oge) await oge.waitFor()
      if (!resimli) continue
      // Gives the screen time to come to rest; a plain check does without this delay.
      await telefon.sayfa.waitForTimeout(1500)
      if (oge && !cercevesiz) await cercevele(oge)
      // Files count from 1: the third step of tutorial 42 becomes `42-3.webp`.
      await resimCek(telefon, join(KLASOR, dil, `${id}-${sira + 1}.webp`))
    }
    await telefon.anaSayfayaDon()
  }
}

// An ordinary run walks in Turkish alone; a picture run takes each language that has a tutorial
// file.
test.each(resimli ? diller : ['tr'])('the tutorials tell ways that are there (%s)', async dil => {
  const telefon = await telefonAl({
    dil,
    kayitlar,
    oncesinde: kamerayiTak,
    yapilandirma: { eokulAdresi: 'https://eokul.example.com' },
  })
  // For what is printed on the sheet.
  UygulamaMetinleri.haritadanDoldur(dilMetinleri(dil))
  // Of another form than the exam's, so that it stays before the camera unread.
  const form = varsayilanOptikFormlar(() => 'turkce').find(({ id }) => id === 1)!
  await yaprakTut(telefon.sayfa, yaprakCek(form, 1).resim)
  if (resimli) {
    mkdirSync(join(KLASOR, dil), { recursive: true })
    await telefonunHarfleriniKoy(telefon)
  }
  await yuruVeCek(telefon, dil)
})

/** Spoils the file of the tutorials while the app is closed. */
async function icerigiBoz({ sayfa, sunucu }: Telefon) {
  // A bare file of the same origin closes the app and yet leaves its storage within reach.
  await sayfa.goto(new URL('surum.json', sunucu.adres).href)
  // Tries again until the write succeeds, as the page just left may hold the file for a moment.
  await expect
    .poll(() =>
      sayfa.evaluate(async () => {
        const kok = await navigator.storage.getDirectory()
        const havuz = await kok.getDirectoryHandle('.opfs-sahpool')
        const klasor = await havuz.getDirectoryHandle('.opaque')
        for await (const oge of klasor.values() as AsyncIterable<FileSystemFileHandle>) {
          // SQLite's pool keeps its files under random names, with the real path at the start of
          // each. `/sistem.db` and its closing zero are 11 bytes; the zero keeps longer names with
          // the same beginning from matching.
          const ad = await (await oge.getFile()).slice(0, 11).text()
          if (ad !== '/sistem.db\0') continue
          // Taken while the closed page still has it.
          const yazici = await oge.createWritable({ keepExistingData: true }).catch(() => undefined)
          // The first 4096 bytes are the pool's own header. Writing behind them leaves the file
          // findable under its name but ruins the start of the database.
          await yazici?.write({ type: 'write', position: 4096, data: 'x'.repeat(4096) })
          await yazici?.close()
          return yazici !== undefined
        }
        return false
      }),
    )
    .toBe(true)
}

test('a tutorial is found and read, and again from a damaged file without a network; the guide knows what is done', async () => {
  // Requests for `surum.json` and for the pictures of tutorial 42 may fail here, since the second
  // half runs without a network.
  const telefon = await telefonAl({
    kayitlar,
    kurulur: true,
    beklenenHata: /surum\.json|42-\d\.webp/,
  })
  const resimler = () => telefon.sayfa.locator('section img')
  await telefon.kurulumuBekle()
  const oynaticiyiAc = async () => {
    await telefon.dokun('Sayfalar', 'Yardım', 'Anlatımlar')
    // The title has small letters, so the search must match the Turkish `İ` with `i`.
    await telefon.sayfa.getByRole('textbox', { name: 'Anlatımlarda ara' }).fill('GELİŞMİŞ FORM')
    await telefon.dokun('Öğrencileri gelişmiş formla ekleme')
    await telefon.ekraniBekle('OgreticiOynatici')
    await resimler().first().waitFor()
  }
  await oynaticiyiAc()
  expect(await kusurlar(telefon)).toEqual([])
  await expect.poll(() => resimler().count()).toBe(4)
  // The order matters: the spoiling loads a page from the server and needs the network, and only
  // then is it cut and the app started anew.
  await icerigiBoz(telefon)
  await telefon.profil.setOffline(true)
  await telefon.baslat()
  await oynaticiyiAc()
  // Tutorial 42 has four steps, and their four pictures must be there again.
  await expect.poll(() => resimler().count()).toBe(4)
  // Into the app: all of the help makes way.
  await telefon.dokun('Uygulamada dene', 'Sayfalar', 'Yardım', 'Nasıl kullanılır?')
  await expect.poll(() => telefon.sayfa.getByText('Yapıldı', { exact: true }).count()).toBe(4)
  expect(await kusurlar(telefon)).toEqual([])
  await telefon.dokun('1)', 'Elle ekle')
  await telefon.gor('Ana ekranda “Öğrenciler” kutusuna dokunun')
})
