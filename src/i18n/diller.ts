/*
 * Offers the languages a teacher can pick and works out which of them a search, a locale or the
 * app's present state points to. The table's tags are split once, when the module loads, into the
 * language, script and country fields of a locale, and searching and matching both run over that
 * list. Matching takes the first of equally good entries, so the order of the rows decides ties as
 * well as the display. The entry for the app's language comes with a flag, and the function that
 * builds its label needs both.
 */
import { aramaIcinKatla } from './arama'
import { yazi } from './metinler'
import { kanonikYerel, uygulamaYereli, type Yerel } from './yerel'

/** A language that the teacher can pick. */
export interface DilSecenek extends Yerel {
  readonly ad: string
  readonly ingilizceAd: string
}

/** [locale, own name, English name], in the order of the screen. */
const DILLER: readonly (readonly [string, string, string])[] = [
  ['af', 'Afrikaans', 'African'],
  ['am', 'አማርኛ', 'Amharic'],
  ['ar', 'العربية', 'Arabic'],
  ['as', 'Assamese', 'Assamese'],
  ['az', 'Azərbaycanca', 'Azerbaijani'],
  ['bg', 'Български', 'Bulgarian'],
  ['bn', 'বাংলা', 'Bengali'],
  ['bs', 'Bosanski (latinica)', 'Bosnian'],
  ['ca', 'Català', 'Catalan'],
  ['cs', 'Čeština', 'Czech'],
  ['da', 'Dansk', 'Danish'],
  ['de', 'Deutsch', 'German'],
  ['el', 'Ελληνικά', 'Greek'],
  ['en', 'English', 'English'],
  ['es', 'Español', 'Spanish'],
  ['et', 'Eesti', 'Estonia'],
  ['fa', 'فارسی', 'Persian'],
  ['fi', 'Suomi', 'Finland'],
  ['fil', 'Filipino', 'Filipino'],
  ['fr', 'Français', 'French'],
  ['fr-CA', 'French (Canada)', 'French'],
  ['gu', 'ગુજરાતી', 'Gujarati'],
  ['iw', 'עברית', 'Hebrew(iw)'],
  ['he', 'עברית', 'Hebrew(he)'],
  ['hi', 'हिन्दी', 'Hindi'],
  ['hr', 'Hrvatski', 'Croatian'],
  ['hu', 'Magyar', 'Hungarian'],
  ['hy', 'Հայերեն', 'Armenian'],
  ['id', 'Indonesia', 'Indonesia'],
  ['is', 'Íslenska', 'Icelandic'],
  ['it', 'Italiano', 'Italian'],
  ['ja', '日本語', 'Japanese'],
  ['kk', 'Kazakh', 'Kazakh'],
  ['kmr', 'Kurdî', 'Kurdish'],
  ['km', 'ខ្មែរ', 'Khmer'],
  ['kn', 'ಕನ್ನಡ', 'Kannada'],
  ['ko', '한국어', 'Korean'],
  ['lo', 'ລາວ', 'Lao'],
  ['lt', 'Lietuvių', 'Lithuanian'],
  ['lv', 'Latviešu', 'Latvian'],
  ['ml', 'മലയാളം', 'Malayalam'],
  ['mr', 'मराठी', 'Marathi'],
  ['ms', 'Bahasa Melayu', 'Malay'],
  ['my', 'မြန်မာ', 'Burmese'],
  ['nb', 'Norsk bokmål', 'Norwegian'],
  ['ne', 'नेपाली', 'Nepali'],
  ['nl', 'Nederlands', 'Dutch'],
  ['or', 'Odia', 'Odia'],
  ['pa', 'ਪੰਜਾਬੀ', 'Punjabi'],
  ['pl', 'Polski', 'Polish'],
  ['ps', 'Pashto', 'Pashto'],
  ['pt', 'Português (Brasil)', 'Portuguese'],
  ['pt-PT', 'Português (Portugal)', 'Portuguese'],
  ['ro', 'Română', 'Romanian'],
  ['ru', 'Русский', 'Russian'],
  ['sk', 'Slovenčina', 'Slovak'],
  ['sl', 'Slovenščina', 'Slovenian'],
  ['sq', 'Shqip', 'Albanian'],
  ['sr-Cyrl', 'Srpski (ćirilica)', 'Serbian'],
  ['sr-Latn', 'Srpski (latinica)', 'Serbian'],
  ['sv', 'Svenska', 'Swedish'],
  ['sw', 'Kiswahili', 'Kiswahili'],
  ['ta', 'தமிழ்', 'Tamil'],
  ['te', 'తెలుగు', 'Telugu'],
  ['th', 'ไทย', 'Thai'],
  ['to', 'Lea fakatonga', 'Lea faka tonga'],
  ['tr', 'Türkçe', 'Turkish'],
  ['uk', 'Українська', 'Ukrainian'],
  ['ur', 'اردو', 'Urdu'],
  ['uz', "o'zbek", 'Uzbek'],
  ['vi', 'Tiếng Việt', 'Vietnamese'],
  ['zh-Hans', '简体中文', 'Simplified Chinese'],
  ['zh-Hant', '繁體中文', 'Traditional Chinese'],
]

export const dilListesi: readonly DilSecenek[] = DILLER.map(([etiket, ad, ingilizceAd]) => {
  // The length of the second part tells a script from a country: "zh-Hans" has four letters there
  // and fills yaziKodu, "pt-PT" has two and fills ulkeKodu. A plain "tr" leaves both undefined,
  // which is also what kanonikYerel gives for parts that a locale lacks, so the two compare as
  // equal.
  const [dilKodu = '', ek] = etiket.split('-')
  return { dilKodu, [ek?.length === 4 ? 'yaziKodu' : 'ulkeKodu']: ek, ad, ingilizceAd }
})

export const dilAra = (aranan: string): readonly DilSecenek[] =>
  dilListesi.filter(dil =>
    [dil.ad, dil.dilKodu, dil.ingilizceAd].some(metin =>
      aramaIcinKatla(metin).includes(aramaIcinKatla(aranan)),
    ),
  )

/** The entry that fits a locale best: by language, script and country, else by fewer of them. */
export function dilKaydiBul(yerel: Yerel | undefined): DilSecenek | undefined {
  if (!yerel) return undefined
  const aranan = kanonikYerel(yerel)
  // For zh-Hant-TW the zh-Hant entry scores 2, since its script fits but it names no country,
  // while zh-Hans scores 1 for the language alone. The row "iw" scores 0 even for a locale "iw",
  // because that has become "he" by now.
  const puan = (dil: DilSecenek) => {
    if (dil.dilKodu !== aranan.dilKodu) return 0
    if (dil.yaziKodu !== aranan.yaziKodu) return 1
    return dil.ulkeKodu === aranan.ulkeKodu ? 3 : 2
  }
  // The sort is stable, so among equal scores the row that stands first in the table wins. Without
  // a candidate the list is empty and the result undefined.
  const [enIyi] = dilListesi
    .map(dil => ({ dil, puan: puan(dil) }))
    .filter(aday => aday.puan > 0)
    .toSorted((a, b) => b.puan - a.puan)
  return enIyi?.dil
}

/** The entry of the app's language. `sistemMi`: the app doesn't speak it and shows English instead. */
export function gecerliDilKaydi(): { dil: DilSecenek; sistemMi: boolean } {
  // A locale that isn't known yet ends in the same fallback as a language without an entry. The
  // assertion below holds as long as the table keeps its "en" row.
  const dil = dilKaydiBul(uygulamaYereli())
  return dil ? { dil, sistemMi: false } : { dil: dilKaydiBul({ dilKodu: 'en' })!, sistemMi: true }
}

export const dilAdi = ({ dil, sistemMi }: ReturnType<typeof gecerliDilKaydi>): string =>
  sistemMi ? `${yazi('sistem')}-${dil.ad}` : dil.ad
