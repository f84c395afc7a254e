/*
 * Holds each shipped language file against the Turkish keys, the table of placeholders and the
 * source code of the app. What the tests compare with is gathered once at loading: the files by
 * language, the allowed keys, and the pairs of template and word found in the sources by pattern.
 * Each language then has its two files merged and runs through the same tests. Most rules go
 * through `bozanlar`, which returns the offending texts, so that comparing with an empty list
 * prints them. The last block concerns Turkish alone.
 */
import { describe, expect, test } from 'vitest'
import ortakTr from '../../public/assets/_standart/dil/tr.json'
import uygulamaTr from '../../public/assets/dil/tr.json'
import { type Anahtar, sablonGruplari } from './anahtarlar'
import { dilKaydiBul } from './diller'
import { ilkHarfiBuyut } from './harfler'
import type { Metin, Metinler } from './metinler'

type Dosyalar = Readonly<Record<string, Metinler>>
/**
 * Keys each file by its name: a path that ends in `dil/tr.json` gives `tr`. The pattern takes
 * letters, digits and underscores only, so a hyphen would cut the name.
 */
const dosyalariBul = (dosyalar: Dosyalar) =>
  new Map(
    Object.entries(dosyalar).map(([yol, metinler]) => [/(\w+)\.json/.exec(yol)![1]!, metinler]),
  )
const ortaklar = dosyalariBul(
  import.meta.glob('../../public/assets/_standart/dil/*.json', { eager: true, import: 'default' }),
)
const uygulamalar = dosyalariBul(
  import.meta.glob('../../public/assets/dil/*.json', { eager: true, import: 'default' }),
)

/**
 * Keys with a dot are whole sentences for one word, which another language needn't have, so they
 * aren't demanded.
 */
const anahtarlar = new Set<string>(
  [...Object.keys(ortakTr), ...Object.keys(uygulamaTr)].filter(anahtar => !anahtar.includes('.')),
)
const yerler = new Map<string, readonly string[]>(
  sablonGruplari.flatMap(grup => grup.anahtarlar.map(anahtar => [anahtar, grup.yerler] as const)),
)
const basliklar = new Set<string>(
  sablonGruplari.flatMap(grup => (grup.bicim === 'baslik' ? grup.anahtarlar : [])),
)

/** Every wording of a text, by its plural form. */
const sozleri = (metin: Metin): readonly (readonly [string, string])[] =>
  typeof metin === 'string' ? [['other', metin]] : Object.entries(metin)
/** The keys whose text breaks a rule: the failure then names them. */
const bozanlar = (
  metinler: Metinler,
  bozuk: (metin: string, anahtar: string, kural: string) => boolean,
) =>
  Object.entries(metinler).flatMap(([anahtar, metin]) =>
    sozleri(metin)
      .filter(([kural, soz]) => bozuk(soz, anahtar, kural))
      .map(([, soz]) => [anahtar, soz]),
  )

// Merging in both orders gives the same result only if shared keys have equal texts. The first
// check makes sure that both folders hold the same languages.
test('a key that stands in both files has one text, whichever file is asked', () => {
  expect([...uygulamalar.keys()]).toEqual([...ortaklar.keys()])
  for (const [dil, uygulama] of uygulamalar) {
    const ortak = ortaklar.get(dil)!
    expect({ ...uygulama, ...ortak }).toEqual({ ...ortak, ...uygulama })
  }
})

/**
 * The sources as plain text. Tests are left out, or words quoted only there would count as used.
 */
const kaynaklar = Object.entries(
  import.meta.glob<string>('../**/*.{ts,tsx}', { eager: true, import: 'default', query: '?raw' }),
).flatMap(([yol, kaynak]) => (yol.includes('.test.') ? [] : kaynak))
const tirnakli = (kaynak: string) => [...kaynak.matchAll(/'(\w+)'/g)].map(([, kelime]) => kelime!)
/** What lists and forms are of: their texts are put together in `lists/`. */
const ogeler = kaynaklar.flatMap(kaynak =>
  [...kaynak.matchAll(/\boge: '(\w+)'/g)].map(([, oge]) => oge!),
)
/** The words that the code puts into each text; one that is worked out may be any that its file names. */
const ciftler = new Set(
  kaynaklar.flatMap(kaynak =>
    [...kaynak.matchAll(/'(\w+)',\s*(?=([^)\]]+)[)\]])/g)].flatMap(([, anahtar, degerler]) => {
      // The values are matched by a lookahead and not consumed, so a nested template is found as
      // well: `'itemEkle', ['yeniItem', 'sinav']` gives itemEkle.yeniItem, itemEkle.sinav and
      // yeniItem.sinav.
      if (!yerler.has(anahtar!)) return []
      const sabitler = tirnakli(degerler!)
      // Without a quoted word among the values, every `oge` and every quoted word of that file is
      // allowed. This permits too many pairs rather than rejecting a used one.
      const bilinenler = sabitler.length > 0 ? sabitler : [...ogeler, ...tirnakli(kaynak)]
      return bilinenler.map(kelime => `${anahtar}.${kelime}`)
    }),
  ),
)

describe.each([...ortaklar.keys()])('%s', dil => {
  // `bicim` tells how a file is to be read and is no text, so it would otherwise be reported as a
  // surplus key.
  const { bicim: _, ...metinler }: Metinler = { ...ortaklar.get(dil)!, ...uygulamalar.get(dil)! }
  // Only for texts without plural forms: the cast hides an object from the compiler.
  const duz = (anahtar: Anahtar) => metinler[anahtar] as string

  test('the teacher can choose it', () => {
    expect(dilKaydiBul({ dilKodu: dil.split('_')[0]! })).toBeDefined()
  })

  test('every text exists, and a whole sentence only for words that the app uses', () => {
    const gelenler = Object.keys(metinler)
    expect([...anahtarlar].filter(anahtar => !gelenler.includes(anahtar))).toEqual([])
    // What remains must be a pair such as itemEkle.sinav that the code can ask for, so a misspelt
    // key is found here too.
    const fazlalar = gelenler.filter(anahtar => !anahtarlar.has(anahtar))
    expect(fazlalar.filter(anahtar => !ciftler.has(anahtar))).toEqual([])
  })

  test('no text is empty or has blanks around it', () => {
    expect(bozanlar(metinler, metin => !metin || metin !== metin.trim())).toEqual([])
  })

  test('no text ends with a full stop or colon, since others are joined to it', () => {
    expect(bozanlar(metinler, metin => /[.:]$/.test(metin))).toEqual([])
  })

  test('a text that begins with a name runs as the language does', () => {
    // The first letter decides that, and an invisible mark before it.
    const adla = /^(?!_(adet|item\b))[_\p{Script=Latin}].*\p{Script=Arabic}/u
    // Reported are texts with Arabic letters that begin with a Latin letter or a placeholder.
    // Those that begin with `_item` or `_adet` are exempt, and an invisible mark in front keeps
    // the pattern from matching.
    expect(bozanlar(metinler, metin => adla.test(metin))).toEqual([])
  })

  test('a text with plural forms has one for each count of the language', () => {
    const kurallar = new Intl.PluralRules(dil).resolvedOptions().pluralCategories
    // A form for zero is neither needed nor accepted: for Arabic, few, many, one, other and two
    // remain. Both sides are sorted because they are compared as joined strings.
    const beklenen = kurallar.filter(kural => kural !== 'zero').toSorted()
    const bozuk = Object.entries(metinler).filter(
      ([, metin]) =>
        typeof metin === 'object' && `${Object.keys(metin).toSorted()}` !== `${beklenen}`,
    )
    expect(bozuk).toEqual([])
  })

  test('a text has exactly the placeholders that are filled, without suffixes', () => {
    expect(
      bozanlar(metinler, (metin, anahtar, kural) => {
        const [sablon, kelime] = anahtar.split('.')
        // Takes letters and apostrophes along, so that a suffix shows: `_item'i` is found whole,
        // differs from `_item` and is reported.
        const bulunan = new Set(metin.match(/_[\p{L}\d'’]+/gu))
        // A whole sentence holds its word, and a form for one or two says the count itself.
        if (kelime) bulunan.add('_item')
        if (kural === 'one' || kural === 'two') bulunan.add('_adet')
        // Sorted, since each language may put its placeholders in its own order. A key that is in
        // no group must have none.
        return `${[...bulunan].sort()}` !== `${[...(yerler.get(sablon!) ?? [])].sort()}`
      }),
    ).toEqual([])
  })

  test('the columns of correct, wrong, blank, net and score have five different letters', () => {
    const sutunlar = (['dogru', 'yanlis', 'bos', 'net', 'puan'] as const).map(duz)
    expect(new Set(sutunlar.map(metin => metin[0])).size).toBe(5)
  })

  test('an exported answer key is understood when it is read again', () => {
    // One text must contain this wording and the other must not, so that looking for it tells the
    // two apart in any case of letters.
    const dogruSay = duz('dogruSay').toLowerCase()
    expect(duz('dogruSayilacak').toLowerCase()).toContain(dogruSay)
    expect(duz('iptalEdildi').toLowerCase()).not.toContain(dogruSay)
  })

  test('the fields of a message template can be told apart', () => {
    // A whole sentence for the word goes first; otherwise the word is put into the template.
    const doldur = (sablon: Anahtar, kelime: Anahtar) =>
      (metinler[[sablon, kelime].join('.')] as string | undefined) ??
      duz(sablon).replace('_item', duz(kelime))
    const alanlar = [
      ...(['adSoyad', 'sinif', 'ogrenciNumara'] as const).map(duz),
      doldur('itemTarihi', 'sinav'),
      doldur('itemTarihi', 'guncelleme'),
      doldur('itemAd', 'sinav'),
      ...(['dogru', 'yanlis', 'bos', 'net', 'puan', 'siralama'] as const).map(duz),
      doldur('itemSayisi', 'ogrenci'),
      doldur('itemSayisi', 'soru'),
      ...(['dersSonuclariOzet', 'dersSonuclariDetayli', 'kazanimAnaliz'] as const).map(duz),
    ]
    // 3 + 3 + 6 + 2 + 3 fields. The set drops equal ones, and names that differ only in capitals
    // count as equal.
    expect(new Set(alanlar.map(alan => alan.toLowerCase())).size).toBe(17)
  })
})

const tr: Metinler = { ...ortakTr, ...uygulamaTr }
describe('Turkish i', () => {
  test('a text that begins with i begins with İ, and so does every word of a title', () => {
    // Titles are searched after each blank too, other texts only at their start.
    expect(
      bozanlar(tr, (metin, anahtar) => (basliklar.has(anahtar) ? /(^| )i/ : /^i/).test(metin)),
    ).toEqual([])
  })

  test('a sentence has no capital I or İ inside, but for a name that keeps it', () => {
    expect(
      bozanlar(
        tr,
        (metin, anahtar) =>
          !basliklar.has(anahtar) &&
          /[Iİ]/.test(metin.slice(1)) &&
          ilkHarfiBuyut(metin, true) !== metin,
      ),
    ).toEqual([])
  })
})
