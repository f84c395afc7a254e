/*
 * Supplies what the font lists show: groups of letters from a fixed table, and families from a
 * catalogue that is read out of the app's own assets. A group's key leads from one to the other,
 * as altKumeFontlari looks it up in the catalogue. ornekAdresi serves the previews and asks a web
 * service for a small file, while adres points to the whole font.
 */
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { uzakDosyalar, varlikOku } from '../../platform/varliklar'

/** Letters that a font may have, with a text written in them. */
export interface FontAltKumesi {
  readonly id: number
  readonly anahtar: string
  readonly ornekMetin: string
}
/** A family of fonts, each with one file for all of its letters. */
export interface IndirilebilirFont {
  readonly id: number
  readonly aile: string
  readonly adres: string
}

/**
 * The keys must be spelled as in the catalogue's altKumeler, since they are looked up there by
 * exact match.
 */
const ORNEKLER = [
  ['arabic', 'الحب سماء لا تمطر غير الأحلام'],
  ['bengali', 'আগুনের শিখা নিভে গিয়েছিল, আর তিনি জানলা দিয়ে তারাদের দিকে তাকালেন৷'],
  ['chinese-hongkong', '他們所有的設備和儀器彷彿都是有生命的'],
  ['chinese-simplified', '他们所有的设备和仪器彷佛都是有生命的。'],
  ['chinese-traditional', '他們所有的設備和儀器彷彿都是有生命的。'],
  ['cyrillic', 'Алая вспышка осветила силуэт зазубренного крыла.'],
  ['cyrillic-ext', 'Видовище перед нашими очима справді вражало.'],
  ['devanagari', 'अंतरिक्ष यान से दूर नीचे पृथ्वी शानदार ढंग से जगमगा रही थी ।'],
  ['greek', 'Ήταν απλώς θέμα χρόνου.'],
  ['greek-ext', 'Ήταν απλώς θέμα χρόνου.'],
  ['gujarati', 'અમને તેની જાણ થાય તે પહેલાં જ, અમે જમીન છોડી દીધી હતી.'],
  ['gurmukhi', 'ਸਵਾਲ ਸਿਰਫ਼ ਸਮੇਂ ਦਾ ਸੀ।'],
  ['hebrew', 'אז הגיע הלילה של כוכב השביט הראשון'],
  ['japanese', '彼らの機器や装置はすべて生命体だ。'],
  ['kannada', 'ಇದು ಕೇವಲ ಸಮಯದ ಪ್ರಶ್ನೆಯಾಗಿದೆ.'],
  ['korean', '그들의 장비와 기구는 모두 살아 있다.'],
  ['latin', 'Almost before we knew it, we had left the ground.'],
  ['latin-ext', 'Almost before we knew it, we had left the ground.'],
  ['malayalam', 'അവരുടെ എല്ലാ ഉപകരണങ്ങളും യന്ത്രങ്ങളും ഏതെങ്കിലും രൂപത്തിൽ സജീവമാണ്.'],
  ['myanmar', 'သူတို့ရဲ့ စက်ပစ္စည်းတွေ၊ ကိရိယာတွေ အားလုံး အသက်ရှင်ကြတယ်။'],
  ['oriya', 'ଏହା କେବଳ ଏକ ସମୟ କଥା ହିଁ ଥିଲା.'],
  ['sinhala', 'එය කාලය පිළිබඳ ප්‍රශ්නයක් පමණක් විය.'],
  ['tamil', 'அந்திமாலையில், அலைகள் வேகமாக வீசத் தொடங்கின.'],
  ['telugu', 'ఆ రాత్రి మొదటిసారిగా ఒక నక్షత్రం నేలరాలింది.'],
  ['thai', 'การเดินทางขากลับคงจะเหงา'],
  ['tibetan', 'ཁོ་ཚོའི་སྒྲིག་ཆས་དང་ལག་ཆ་ཡོད་ཚད་གསོན་པོ་རེད།'],
  ['vietnamese', 'Bầu trời trong xanh thăm thẳm, không một gợn mây.'],
] as const

/**
 * Ids count from 1 in the order of the table: arabic is 1, bengali 2. A row put in between shifts
 * the ids after it.
 */
export const fontAltKumeleri: readonly FontAltKumesi[] = ORNEKLER.map(
  ([anahtar, ornekMetin], sira) => ({ id: sira + 1, anahtar, ornekMetin }),
)

/**
 * A family names its letters by positions in the outer altKumeler, counted from 0, and not by key.
 */
interface Katalog {
  readonly altKumeler: readonly string[]
  readonly fontlar: readonly (readonly [aile: string, altKumeler: readonly number[], yol: string])[]
}

/** The families that have these letters, in the order of the catalogue. */
export async function altKumeFontlari(anahtar: string): Promise<IndirilebilirFont[]> {
  const { altKumeler, fontlar }: Katalog = JSON.parse(await varlikOku('assets/yaziTipleri.json'))
  // A key that the catalogue lacks gives -1, which is no position, so the result is an empty list.
  const no = altKumeler.indexOf(anahtar)
  // Inside the callback altKumeler is the family's own list of positions and hides the outer one.
  // The id comes from the place in the whole catalogue, before filtering: if only the first and
  // third families match, their ids are 1 and 3, and a family keeps its id in every group.
  return fontlar.flatMap(([aile, altKumeler, yol], sira) =>
    altKumeler.includes(no)
      ? { id: sira + 1, aile, adres: UygulamaYapilandirma.yaziTipiSunucusu + yol }
      : [],
  )
}

/** A file with the letters of this text alone: a hundredth of the whole one. */
export async function ornekAdresi(aile: string, metin: string): Promise<string> {
  const istek = new URLSearchParams({ family: aile, text: metin })
  const bicimler = await uzakDosyalar.oku(`${UygulamaYapilandirma.yaziTipiOrnekleri}?${istek}`)
  // The answer is a style sheet, and the first address in it is taken: "src: url(abc) format(x)"
  // gives "abc".
  return /url\(([^)]+)\)/.exec(new TextDecoder().decode(bicimler))![1]!
}
