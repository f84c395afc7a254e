/*
 * Walks to the app's screens on several kinds of phone and checks that each opens, shows the
 * expected text, contains no line in a foreign language and passes `kusurlar`. The ways come from
 * the `ekranYollari.ts` files of the areas. They are filtered for each phone, cut into groups and
 * run side by side as tests of their own. Within a group the ways share one phone, so each must
 * start and end at home.
 */
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { test } from 'vitest'
import ortakAr from '../public/assets/_standart/dil/ar.json'
import ortakEn from '../public/assets/_standart/dil/en.json'
import ortakTr from '../public/assets/_standart/dil/tr.json'
import uygulamaAr from '../public/assets/dil/ar.json'
import uygulamaEn from '../public/assets/dil/en.json'
import uygulamaTr from '../public/assets/dil/tr.json'
import { dersAdiAnahtarlari } from '../src/form/builtIn/hazirDersler'
import { dilListesi } from '../src/i18n/diller'
import { ilkHarfiBuyut } from '../src/i18n/harfler'
import type { Metinler } from '../src/i18n/metinler'
import type { Adim, EkranYollari } from './ekranYollari'
import { kusurlar } from './kusurlar'
import type {} from './ornekOkul/main'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { telefonAl } from './telefon'

/** As the app shows them: only the first letter is a capital, unless the file says otherwise. */
function metinleri(
  dosyalar: readonly Metinler[],
  turkce = false,
): Readonly<Record<string, string>> {
  // Where two files have the same key the later one counts, so the app's own texts go after the
  // common ones. `bicim` is taken out because it says how to treat the texts and isn't one itself.
  const { bicim, ...metinler } = Object.assign({}, ...dosyalar) as Metinler
  return Object.fromEntries(
    Object.entries(metinler).flatMap(([anahtar, metin]) => {
      if (typeof metin !== 'string') return []
      return [[anahtar, bicim ? metin : ilkHarfiBuyut(metin, turkce)]]
    }),
  )
}
const tr = metinleri([ortakTr, uygulamaTr], true)
const en = metinleri([ortakEn, uygulamaEn])
const ar = metinleri([ortakAr, uygulamaAr])

/** A form, a school and a class. */
async function kayitlar() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Atatürk Lisesi' }))
  const ogrenci = { adSoyad: 'Işıl İnce', numara: 12, sinif: '8-A' }
  await veri.ogrenciler.ekle(yeniKayit(veri.ogrenciTablosu, ogrenci))
}
async function buyukVeKlasik() {
  // The store has to be started before the settings can be written, and the writes must be over
  // before the app is used with them.
  await veri.kutuDeposunuBaslat()
  veri.metinOlceklemeAyari.yaz(4)
  veri.gorunumAyari.yaz(0)
  await veri.yazmalariBekle()
}

const telefonlar = [
  { telefonu: 'a Turkish phone', dil: 'tr-TR', metinler: tr },
  { telefonu: 'an English phone in the dark', dil: 'en-US', koyu: true, metinler: en },
  { telefonu: 'an Arabic phone, from right to left', dil: 'ar-SA', metinler: ar },
  {
    telefonu: 'very large text and the classic look',
    dil: 'tr-TR',
    metinler: tr,
    ayarla: buyukVeKlasik,
  },
]

/** One phone shows so many screens. With more of them more phones go side by side, and none takes longer. */
const TELEFON_BASINA = 20

/**
 * Finds the files by their place, so a new area needs no entry here.
 */
const alanlar = Object.values(
  import.meta.glob<{ yollar: EkranYollari<Record<string, unknown>> }>('/src/*/ekranYollari.ts', {
    eager: true,
  }),
).map(({ yollar }) => yollar)
/**
 * Entries without `dokun` fall out, since taps don't lead there. Windows have no screen name, so
 * for them only the text is waited for.
 */
const yollar = alanlar.flatMap(({ ekranlar, pencereler = [] }) => [
  ...Object.entries(ekranlar).flatMap(([ekran, yol]) => ('dokun' in yol ? { ekran, ...yol } : [])),
  ...pencereler.map(yol => ({ ekran: undefined, ...yol })),
])
/**
 * An area without records gives an empty list, which `flatMap` drops, so just the functions
 * remain.
 */
const alanKayitlari = alanlar.flatMap(({ kayitlar = [] }) => kayitlar)

/** Without it what needs the service says that it isn't there yet. */
const yapilandirma: typeof velmoraYapilandirma = {
  ...(await sahteServisBaslat()).yapilandirma,
  destekEpostasi: 'destek@example.com',
  digerUygulamalar: [
    {
      no: 2,
      ad: 'Zorvik',
      aciklama: 'Zorvik',
      simge: '',
      androidMagazaAdresi: 'https://example.com/',
    },
  ],
}

/**
 * A phone with settings of its own sees only the ways marked `yeniParca`, and ways marked
 * `turkcede` go to phones with Turkish texts. With 45 ways left, a phone becomes three tests of
 * 20, 20 and 5.
 */
const isler = telefonlar.flatMap(telefon => {
  const gorulecekler = yollar.filter(
    ({ yeniParca, turkcede }) =>
      (yeniParca || !telefon.ayarla) && (!turkcede || telefon.metinler === tr),
  )
  return Array.from({ length: Math.ceil(gorulecekler.length / TELEFON_BASINA) }, (_, sira) => ({
    ...telefon,
    no: sira + 1,
    gorulecekler: gorulecekler.slice(sira * TELEFON_BASINA, (sira + 1) * TELEFON_BASINA),
  }))
})

// Tests run side by side here, so `expect` and the clean-up come from `baglam`, which belongs to
// this one test.
test.concurrent.for(isler)('$telefonu: every screen is whole ($no)', async (is, baglam) => {
  const { metinler, gorulecekler, dil, koyu, ayarla = [] } = is
  const telefon = await telefonAl({
    dil,
    koyu,
    yapilandirma,
    kayitlar: [kayitlar, ...alanKayitlari, ayarla].flat(),
    bitince: baglam.onTestFinished,
  })
  // Turns a step into the text on the screen. If `itemAd` were "_item adı" and `okul` "Okul",
  // `itemAd.okul` would give "Okul Adı". A key that itself contains a dot goes first, and Arabic
  // stays as it is because it has no capitals.
  function yazi(adim: Adim): string {
    if (adim.startsWith('=')) return adim.slice(1)
    const [sablon, kelime] = adim.split('.')
    if (!kelime || metinler[adim]) return metinler[adim]!
    const metin = metinler[sablon!]!.replace('_item', metinler[kelime]!)
    // Those that are looked for are titles: every word begins with a capital.
    const kelimeler = metin.split(' ').map(kelime => ilkHarfiBuyut(kelime, metinler === tr))
    return metinler === ar ? metin : kelimeler.join(' ')
  }

  // Holds the Turkish and English texts that don't belong on this phone: on an Arabic one both,
  // otherwise the other of the two. What reads the same in the phone's own language is taken out
  // again.
  const yabanci = new Set([tr, en].filter(dil => dil !== metinler).flatMap(Object.values<string>))
  for (const metin of Object.values(metinler)) yabanci.delete(metin)
  // The picker names each language in English too.
  for (const { ingilizceAd } of dilListesi) yabanci.delete(ingilizceAd)

  // Beside lessons that only Turkish exams have, the others go by their Turkish names too.
  for (const anahtar of dersAdiAnahtarlari) yabanci.delete(tr[anahtar]!)

  const bak = async ({ dokun, ekran, gorulen }: (typeof yollar)[number]) => {
    for (const adim of dokun)
      if (adim === '+') await telefon.ekleyeDokun()
      else await telefon.dokun(yazi(adim))
    if (ekran) await telefon.ekraniBekle(ekran)
    await telefon.gor(yazi(gorulen))
    const satirlar = (await telefon.sayfa.locator('#kok').innerText()).split('\n')
    // Compares whole lines, so a name or a number that merely contains a foreign word isn't
    // reported.
    const bulunan = satirlar.filter(satir => yabanci.has(satir)).map(satir => `foreign: ${satir}`)
    bulunan.push(...(await kusurlar(telefon)))
    // The next way counts its taps from home.
    await telefon.anaSayfayaDon()
    return bulunan
  }
  for (const yol of gorulecekler) {
    // One way that leads nowhere must not hide the screens after it.
    const bulunan = await bak(yol).catch(async hata => {
      const path = join(tmpdir(), `velmora-${Date.now()}.png`)
      // The picture has to be taken before the restart, which replaces what went wrong with home.
      await telefon.sayfa.screenshot({ path })
      await telefon.baslat()
      return [`${hata}`, `What stood there instead: ${path}`]
    })
    // A soft check lets the loop go on, so one run reports the trouble of all screens in the
    // group.
    baglam.expect.soft(bulunan, `${yol.dokun}`).toEqual([])
  }
})
