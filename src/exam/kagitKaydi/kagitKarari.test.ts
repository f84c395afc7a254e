/*
 * Checks the decision on an incoming paper as a pure function: nothing is stored and no teacher is
 * asked. A test describes only what differs from an ordinary paper, and `karar` fills in the exam,
 * key, students and options around it. Questions aren't answered live: a test passes the answers
 * as if earlier rounds had collected them, and how often a question came up as a plain count. So
 * each expectation covers a single step of the loop that `KagitServis` runs. Larger tests feed
 * decisions back in as stored papers and new students, or look up the owner of the resulting paper
 * again.
 */
import { describe, expect, test } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { sahiplikOkulu } from '../../../test/ornekSahiplikOkulu'
import { Rastgele } from '../../../test/sentetikKamera/rastgele'
import { varsayilanOptikFormlar } from '../../form/builtIn/hazirFormlar'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { sahipBulucu } from '../kagitSahibi'
import { formSetiOlustur } from '../sinavFormSeti'
import type { SonucluKagit } from '../sinavVerisi'
import {
  type Cevaplar,
  type GelenKagit,
  type KagitKarari,
  type KayitSecenekleri,
  type Kosu,
  kagitKarari,
} from './kagitKarari'

/**
 * Positions among the built-in forms, counted from 1. The tests rely on what these forms have: the
 * first no field for names, the second one, the third several lessons that may be read in two
 * passes.
 */
const [ADSIZ, ADLI, IKI_DERSLI] = [1, 5, 28]
/**
 * Chosen so that a clean paper of a known student passes without a question. The fill limit of 70
 * is the normal one, so nobody is advised against half-filled bubbles, and 0 for
 * `cevaplanmayanSorular` lets blanks pass. A 0 for `ayniNumaraliKagitlar` asks about an earlier
 * paper, 1 replaces it and 2 keeps both.
 */
const olagan: KayitSecenekleri = {
  birdenFazlaSecenek: 1,
  ayniNumaraliKagitlar: 0,
  bilgilerEksikIse: 0,
  otomatikKaydet: true,
  okunanKagidiOgrencilereKaydet: true,
  otomatikEslestir: true,
  sinifGerekli: false,
  cevaplanmayanSorular: 0,
  doluKabulSiniri: 70,
  cevapAnahtariYoksa: 1,
  kitapcikKontrolu: true,
  otomatikEslemeKontrolu: true,
}

const ogrenci = (id: number, numara: number, adSoyad: string) =>
  yeniKayit(t.ogrenciTablosu, { id, numara, adSoyad, sinif: '8-A' })
const ALI = ogrenci(1, 7, 'Ali')
/**
 * Shares number 8 with Cem on purpose: a paper with this number and no name has two possible
 * owners.
 */
const CAN = ogrenci(2, 8, 'Can')
const CEM = ogrenci(3, 8, 'Cem')

/**
 * Each string in `cevaplar` is one lesson, with its marks separated by commas. The default '0,0'
 * is fully right by the default key, where both answers are of type 2. A shorter string such as
 * '0' leaves question 2 blank.
 */
const kagit = (
  numara: string,
  degerler: Partial<t.Kagit> = {},
  cevaplar: readonly string[] = ['0,0'],
): SonucluKagit => ({
  ...yeniKayit(t.kagitTablosu, { numara }),
  ...degerler,
  sonuclar: cevaplar.map(cevap => yeniKayit(t.kagitDersSonucTablosu, { cevaplar: cevap })),
})
/**
 * Has an id above 0, as stored papers do, and the same answers as the default paper. A default
 * paper that isn't to replace it therefore counts as the same sheet shown twice.
 */
const ALININ = kagit('7', { id: 50, adSoyad: 'Ali' })

/**
 * Fields of the incoming paper stand beside those of its surroundings, so one flat object
 * describes a whole case.
 */
interface Durum extends Partial<GelenKagit> {
  form?: number
  secenekler?: Partial<KayitSecenekleri>
  cevaplar?: Partial<Cevaplar>
  kagitlar?: readonly SonucluKagit[]
  ogrenciler?: readonly t.Ogrenci[]
  /**
   * Stands for earlier rounds: `kagitKarari` only reads these counts, and raising them is left to
   * its caller.
   */
  sorulanlar?: Kosu['sorulanlar']
  /** Of questions 1 and 2, by booklet. */
  anahtar?: readonly (readonly [number, number])[]
}
/**
 * Without further details this is a camera paper with number 7, a key with one booklet, and the
 * school of Ali, Can and Cem.
 */
function karar({ form = ADSIZ, anahtar = [[2, 2]], ...d }: Durum): KagitKarari {
  const sinav = yeniKayit(t.sinavTablosu, { id: 9, soruSayisi: 2 })
  // The outer index is the booklet and the inner one the question, so question 2 of the second
  // booklet gets id 12. The ids stay unique up to ten questions a booklet. With 50 points each,
  // two right answers make 100.
  const sorular = anahtar.flatMap((yanitlar, kitapcikType) =>
    yanitlar.map((yanitType, sira) =>
      yeniKayit(t.cevapAnahtariTablosu, {
        id: 10 * kitapcikType + sira + 1,
        kitapcikType,
        soruNo: sira + 1,
        yanitType,
        puan: 50,
      }),
    ),
  )
  const formSeti = formSetiOlustur(sinav, varsayilanOptikFormlar()[form - 1]!, [], sorular)
  const { kagitlar = [], ogrenciler = [ALI, CAN, CEM], sorulanlar = {} } = d
  return kagitKarari(
    { kagit: kagit('7'), kaynak: 'kameradan', ...d },
    {
      veri: { formSeti, kagitlar, ogrenciler },
      sorulanlar,
      anahtarDenetlensin: true,
    },
    { ...olagan, ...d.secenekler },
    d.cevaplar,
  )
}
/**
 * Puts a decision into one short string, so that a table can state it and a failure names the
 * question or the reason.
 */
const ozet = (k: KagitKarari) =>
  k.karar === 'sor'
    ? `sor ${k.soru.tur}`
    : k.karar === 'kaydet'
      ? 'kaydet'
      : `${k.karar} ${k.neden}`

test('a good paper is stored under its student, with its grade, without a question', () => {
  // The blank and the zeros before the 7 must not matter: the number is read as 7, and matching
  // then writes Ali's own number, name and class on the paper. The exam's id 9 also comes from the
  // decision, as the paper was made without it.
  expect(karar({ kagit: kagit(' 007') })).toMatchObject({
    karar: 'kaydet',
    kagit: { sinavId: 9, adSoyad: 'Ali', sinif: '8-A', numara: '7', sonuclar: [{ puan: 100 }] },
    silinecek: undefined,
    yeniOgrenci: undefined,
  })
})

const kirisik = { kusur: 'kirisik' } as const
const ciftli = { kusur: 'ciftISaretli' } as const
/**
 * Two booklets whose answers differ, so grading by the wrong one would give another result. That
 * is when an unmarked booklet matters.
 */
const B = [
  [2, 2],
  [4, 4],
] as const
const kapali = { otomatikEslestir: false }

/** As forms have them: capitals without Turkish letters. */
const formdaki = ({ numara, adSoyad, sinif }: t.Ogrenci, cevaplar: string) => {
  const ad = adSoyad
    .toUpperCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
  return kagit(`${numara}`, { adSoyad: ad, sinif: sinif.replace('-', '') }, [cevaplar])
}

test('forty ordinary papers cause no question, in a school of a thousand students and in one that has none yet', () => {
  const rastgele = new Rastgele(3)
  for (let okul = 0; okul < 3; okul++) {
    const { ogrenciler } = sahiplikOkulu(1000, 1, okul + 1)
    // The first ten of the school share numbers.
    const sinif = ogrenciler.filter(({ sinif }) => sinif === '10-B').slice(10, 50)
    expect(sinif).toHaveLength(40)
    // With the whole school known, each paper must find its student. With an empty list, each must
    // bring a new one.
    for (const bilinenler of [ogrenciler, []]) {
      let kayitlilar: readonly t.Ogrenci[] = bilinenler
      const kagitlar: SonucluKagit[] = []
      for (const kisi of sinif) {
        const cevaplar = Array.from({ length: 20 }, () => rastgele.tam(4)).join()
        const sonuc = karar({
          form: ADLI,
          kagit: formdaki(kisi, cevaplar),
          ogrenciler: kayitlilar,
          kagitlar,
        })
        if (sonuc.karar !== 'kaydet') expect.fail(`${kisi.adSoyad}: ${ozet(sonuc)}`)
        // Ids start at 1, because an id above 0 marks a paper as stored, and candidates are
        // checked only against papers with another id than the incoming one.
        kagitlar.push({ ...sonuc.kagit, id: kagitlar.length + 1 })
        // The new student joins the list before the next paper is decided, as in a real run. A
        // classmate who is wrongly taken for him would then show up as a question.
        if (sonuc.yeniOgrenci)
          kayitlilar = [
            ...kayitlilar,
            yeniKayit(t.ogrenciTablosu, { id: -1, ...sonuc.yeniOgrenci }),
          ]
      }
      // Counts who was added: nobody where the school was known, all 40 where the list began
      // empty.
      expect(kayitlilar.length - bilinenler.length).toBe(bilinenler.length > 0 ? 0 : sinif.length)
    }
  }
})

test('one wrong digit beside a name that is like his is asked about, unless his own paper is there', () => {
  const elif = ogrenci(5, 15, 'Elif Çeliktaş')
  // Number 16 belongs to nobody and is one digit off 15, and the name has one letter wrong.
  // Neither is enough to be sure, but together they point to Elif.
  const okunan = {
    form: ADLI,
    ogrenciler: [elif],
    kagit: kagit('16', { adSoyad: 'ELIF CELIKTKS' }),
  }
  expect(karar(okunan)).toMatchObject({
    karar: 'sor',
    soru: { tur: 'ogrenci', ogrenciler: [elif] },
  })
  expect(karar({ ...okunan, cevaplar: { ogrenci: elif } })).toMatchObject({
    karar: 'kaydet',
    kagit: { numara: '15', adSoyad: 'Elif Çeliktaş' },
    yeniOgrenci: undefined,
  })
  const baskasi = { karar: 'kaydet', yeniOgrenci: { numara: 16 } }
  // The answers '1,0' differ from the '0,0' just read, so this can't be the same sheet again. Elif
  // is dropped as a candidate, and the paper is taken for that of a new child with number 16.
  const kendisinin = kagit('15', { id: 50, adSoyad: 'Elif Çeliktaş' }, ['1,0'])
  expect(karar({ ...okunan, kagitlar: [kendisinin] })).toMatchObject(baskasi)
  // A name alone isn't enough.
  expect(karar({ ...okunan, ogrenciler: [{ ...elif, numara: 27 }] })).toMatchObject(baskasi)
})

test('a paper with another child’s number is that of the student who was chosen, also when he has none', () => {
  // Number 0 means that the student has none.
  const su = ogrenci(5, 0, 'Su Nur')
  const okunan = { form: ADLI, ogrenciler: [ALI, su], kagit: kagit('7', { adSoyad: 'SU NUR' }) }
  expect(ozet(karar(okunan))).toBe('sor ogrenci')
  const sonuc = karar({ ...okunan, cevaplar: { ogrenci: su } })
  // Ali's number has to go, or the paper would lead back to him. The empty number doesn't count as
  // missing here, since the chosen student has none.
  expect(sonuc).toMatchObject({ karar: 'kaydet', kagit: { numara: '', adSoyad: 'Su Nur' } })
  // Looks up the owner without the leniency used while reading, as is done for stored papers. The
  // choice has to survive that.
  if (sonuc.karar === 'kaydet') expect(sahipBulucu([ALI, su])(sonuc.kagit).ogrenci).toBe(su)
})

// Each row has a title that often continues the one before, a case, and the expected summary. In
// keys, 0 is a question without an answer and -1 a cancelled one. Counts include the question just
// answered: `otomatikEsleme: 5` is above the limit of 4, so the offer to stop asking follows.
// `dusukDoluluk: 2` has used up both warnings, so the flaw itself is asked about. An unreplaced
// paper ends as `vazgecildi` if its answers equal the stored ones, but as `zatenVar` if they
// differ.
test.each<[string, Durum, string]>([
  ['a creased sheet asks', kirisik, 'sor kusur'],
  [
    'also when double marks are left blank',
    { ...kirisik, secenekler: { birdenFazlaSecenek: 0 } },
    'sor kusur',
  ],
  ['double marks are left blank', { ...ciftli, secenekler: { birdenFazlaSecenek: 0 } }, 'kaydet'],
  ['they ask', ciftli, 'sor kusur'],
  [
    'they are corrected',
    { ...ciftli, cevaplar: { kusur: true } },
    'duzenle ciftIsaretlilerEkleUyari',
  ],
  ['or read again', { ...ciftli, cevaplar: { kusur: false } }, 'birak yenidenOku'],
  ['in pictures they wait for the editor', { ...ciftli, kaynak: 'resimlerden' }, 'birak kusurlu'],
  [
    'half-filled bubbles are advised against',
    { ...ciftli, secenekler: { doluKabulSiniri: 50 } },
    'sor dusukDoluluk',
  ],
  [
    'twice',
    { ...ciftli, secenekler: { doluKabulSiniri: 50 }, sorulanlar: { dusukDoluluk: 2 } },
    'sor kusur',
  ],

  ['no booklet, one key', { kitapcikBos: true }, 'kaydet'],
  ['no booklet, two keys', { kitapcikBos: true, anahtar: B }, 'sor kitapcikBos'],
  [
    'after that the editor',
    { kitapcikBos: true, anahtar: B, cevaplar: { kitapcikBos: true } },
    'duzenle kitapcikBos',
  ],
  [
    'in a picture it waits for the editor, and is not graded as one of the first booklet',
    { kitapcikBos: true, anahtar: B, kaynak: 'resimlerden' },
    'birak kitapcikBos',
  ],
  [
    'no booklet, check off',
    { kitapcikBos: true, anahtar: B, secenekler: { kitapcikKontrolu: false } },
    'kaydet',
  ],

  ['matching off', { secenekler: kapali }, 'sor otomatikEsleme'],
  [
    'matching off, form with names',
    { form: ADLI, kagit: kagit('7', { adSoyad: 'Ali' }), secenekler: kapali },
    'kaydet',
  ],
  [
    'the fifth no',
    { secenekler: kapali, cevaplar: { otomatikEsleme: false }, sorulanlar: { otomatikEsleme: 5 } },
    'sor otomatikEslemeKontrolu',
  ],

  ['a number that two have', { kagit: kagit('8') }, 'sor ogrenci'],
  ['the name tells them apart', { form: ADLI, kagit: kagit('8', { adSoyad: 'Cem' }) }, 'kaydet'],
  [
    'from pictures it waits for the teacher',
    { kagit: kagit('8'), kaynak: 'resimlerden' },
    'birak sahibiBelirsiz',
  ],

  ['an unknown number', { kagit: kagit('99') }, 'sor digerOkullar'],
  [
    'of another school',
    {
      kagit: kagit('99'),
      cevaplar: { digerOkullar: { ogrenciVar: true, okul: yeniKayit(t.okulTablosu) } },
    },
    'sor yanlisOkul',
  ],
  [
    'of nobody',
    { kagit: kagit('99'), cevaplar: { digerOkullar: { ogrenciVar: true } } },
    'duzenle ogrencininEksikBilgileriniTamamlayin',
  ],
  [
    'without any student',
    { kagit: kagit('99'), cevaplar: { digerOkullar: { ogrenciVar: false } } },
    'sor ogrenciYok',
  ],
  [
    'after the warning',
    { kagit: kagit('99'), cevaplar: { digerOkullar: { ogrenciVar: false }, ogrenciYok: true } },
    'birak eksik',
  ],
  ['incomplete in a picture', { kagit: kagit('99'), kaynak: 'resimlerden' }, 'birak eksik'],
  ['incomplete, but wanted', { kagit: kagit('99'), secenekler: { bilgilerEksikIse: 1 } }, 'kaydet'],

  ['a paper stored before', { kagitlar: [ALININ] }, 'sor oncekiKagit'],
  ['not replaced', { kagitlar: [ALININ], cevaplar: { oncekiKagit: false } }, 'birak vazgecildi'],
  [
    'with other answers, of a child who marked a wrong number',
    { kagit: kagit('7', {}, ['0,1']), kagitlar: [ALININ], cevaplar: { oncekiKagit: false } },
    'birak zatenVar',
  ],
  ['in a picture', { kagitlar: [ALININ], kaynak: 'resimlerden' }, 'birak zatenVar'],

  ['a key without an answer', { anahtar: [[2, 0]] }, 'sor anahtarEksik'],
  [
    'not stored then',
    { anahtar: [[2, 0]], cevaplar: { anahtarEksik: false } },
    'birak anahtarEksik',
  ],
  [
    'a blank',
    { kagit: kagit('7', {}, ['0']), secenekler: { cevaplanmayanSorular: 1 } },
    'duzenle cevaplanmayanSorularVar',
  ],
  [
    'a cancelled question is none',
    { anahtar: [[2, -1]], secenekler: { cevaplanmayanSorular: 1 } },
    'kaydet',
  ],
  [
    'a blank in the editor',
    {
      kagit: kagit('7', { adSoyad: 'A' }, ['0']),
      kaynak: 'elle',
      secenekler: { cevaplanmayanSorular: 1 },
    },
    'sor cevaplanmayanSorular',
  ],
  ['storing by hand', { secenekler: { otomatikKaydet: false } }, 'duzenle otomatikKaydetKapali'],
])('%s', (_, durum, beklenen) => {
  expect(ozet(karar(durum))).toBe(beklenen)
})

describe.each(['kameradan', 'resimlerden', 'elle'] as const)('whose it is: %s', kaynak => {
  // Papers that were read are matched leniently, as digits and letters may be misread. What is
  // typed in the editor is matched strictly, hence two expected owners per case.
  const okundu = kaynak !== 'elle'
  test.each(sahiplikDurumlari)('$ad', ({ kagit: kisi, kayitli, okunan }) => {
    // Missing details are accepted here, so that a case without name or number still gets as far
    // as its owner.
    const durum = {
      form: ADLI,
      kagit: { ...kagit(''), ...kisi },
      kaynak,
      secenekler: { bilgilerEksikIse: 1 },
      ogrenciler: karisikOkul,
    }
    const sonuc = karar(durum)
    const sahip = okundu ? okunan : kayitli
    // A single id is a certain owner and an empty list means nobody; both are stored without a
    // question. Only a list with entries is in doubt.
    if (typeof sahip === 'number' || sahip.length === 0) {
      const ogrenci = karisikOkul.find(({ id }) => id === sahip)
      // Only a paper that was read takes name and class from its student. In the editor, or
      // without an owner, what stands on the paper must stay as it is.
      const yazilan = okundu && ogrenci && { adSoyad: ogrenci.adSoyad, sinif: ogrenci.sinif }
      expect(sonuc).toMatchObject({ karar: 'kaydet', kagit: yazilan || kisi })
      return
    }
    if (kaynak === 'resimlerden') {
      expect(sonuc).toEqual({ karar: 'birak', neden: 'sahibiBelirsiz' })
      return
    }
    // Candidates are compared in order, so a change in their ranking fails here too.
    const ogrenciler = sahip.map(no => karisikOkul.find(({ id }) => id === no)!)
    expect(sonuc).toEqual({ karar: 'sor', soru: { tur: 'ogrenci', ogrenciler } })
    // The answer stands on the paper, also when names aren't taken from the students by themselves.
    for (const ogrenci of ogrenciler) {
      // The form has a field for names, so switching matching off doesn't bring up the offer to
      // switch it on again.
      const secenekler = { ...durum.secenekler, otomatikEslestir: false }
      const kaydedilen = karar({ ...durum, secenekler, cevaplar: { ogrenci } })
      expect(kaydedilen).toMatchObject({ karar: 'kaydet', yeniOgrenci: undefined })
      const { kagit: yazilan } = kaydedilen as Extract<KagitKarari, { karar: 'kaydet' }>
      // Whichever candidate is chosen, the paper as written has to lead back to exactly this
      // student. Otherwise the same question would come again for a stored paper.
      expect(sahipBulucu(karisikOkul)(yazilan).ogrenci).toBe(ogrenci)
    }
  })
})

test.each<[string, string, string, boolean]>([
  ['nobody of the school has this name', '45', 'NAZ ER', true],
  ['he has a namesake', '13', 'CAGRI SEN', true],
  ['he is another child of the school', '12', 'ALI KAYA', false],
  ['he is one of two that are alike', '46', 'CAN AK', false],
])('whoever is none of those in question becomes a new student, unless: %s', (_, ...durum) => {
  // The answer `null` means none of the candidates, unlike `undefined`, which means not asked yet.
  // Whether the child is then added depends on whether the owner search allows a new student for
  // this name and number.
  const [numara, adSoyad, eklenir] = durum
  const gelen = { form: ADLI, kagit: kagit(numara, { adSoyad }), ogrenciler: karisikOkul }
  const yeniOgrenci = eklenir ? { numara: Number(numara), adSoyad, sinif: '' } : undefined
  expect(karar({ ...gelen, cevaplar: { ogrenci: null } })).toMatchObject({
    karar: 'kaydet',
    yeniOgrenci,
  })
})

test('who corrects answers isn’t asked again whose paper it is', () => {
  const eski = kagit('12', { id: 50, adSoyad: 'Nazlı Erdem' })
  const duzeltilen = { kaynak: 'elle', kagitlar: [eski] } as const
  const ogrenciler = karisikOkul
  const { sonuclar } = kagit('', {}, ['1,0'])
  // Keeping id 50 links the correction to its stored paper. As the person is unchanged, the
  // question is skipped and no student is added, though the answers differ.
  const ayni = karar({ ...duzeltilen, ogrenciler, kagit: { ...eski, sonuclar } })
  expect(ayni).toMatchObject({ karar: 'kaydet', kagit: { numara: '12' }, yeniOgrenci: undefined })
  // Only the name changes, but that makes it another person, so the owner is open again.
  const baskasi = karar({ ...duzeltilen, ogrenciler, kagit: { ...eski, adSoyad: 'Ali Kaya' } })
  expect(ozet(baskasi)).toBe('sor ogrenci')
})

test('a child who was deleted doesn’t come back when answers of his paper are corrected', () => {
  const eski = kagit('77', { id: 50, adSoyad: 'Giden Can' })
  const durum = { kaynak: 'elle', kagitlar: [eski], ogrenciler: karisikOkul } as const
  const { sonuclar } = kagit('', {}, ['1,0'])
  // Nobody has number 77 any more, so name and number alone would look like a new student. The
  // unchanged person prevents that.
  expect(karar({ ...durum, kagit: { ...eski, sonuclar } })).toMatchObject({
    yeniOgrenci: undefined,
  })
  const baskasi = karar({ ...durum, kagit: { ...eski, numara: '78', adSoyad: 'Gelen Naz' } })
  expect(baskasi).toMatchObject({ yeniOgrenci: { numara: 78, adSoyad: 'Gelen Naz' } })
})

describe('the paper before', () => {
  const degistiren = { ayniNumaraliKagitlar: 1 }
  // The last column is the paper that is to be deleted, or `undefined` if all stay. In the
  // correction rows, '07' and '7' are the same number for the same child, so no earlier paper is
  // looked for. Going from '6' to '7' changes the person, and Ali's older paper is then replaced.
  // Unreadable numbers such as '', '0' or '1 3' never make two papers belong together.
  test.each<[string, Durum, SonucluKagit | undefined]>([
    ['goes when the teacher says so', { cevaplar: { oncekiKagit: true } }, ALININ],
    ['goes by itself', { secenekler: degistiren }, ALININ],
    ['stays beside the new one', { secenekler: { ayniNumaraliKagitlar: 2 } }, undefined],
    [
      'stays when it is of another student with this number',
      {
        form: ADLI,
        kagit: kagit('8', { adSoyad: 'Cem' }),
        kagitlar: [kagit('8', { id: 50, adSoyad: 'Can' })],
        secenekler: degistiren,
      },
      undefined,
    ],
    [
      'stays when an answer of another is corrected',
      {
        kagit: kagit('07', { id: 51, adSoyad: 'Ali' }),
        kaynak: 'elle',
        kagitlar: [ALININ, kagit('7', { id: 51, adSoyad: 'Ali' })],
        secenekler: degistiren,
      },
      undefined,
    ],
    [
      'goes when the number is corrected to its own',
      {
        kagit: kagit('7', { id: 51, adSoyad: 'Ali' }),
        kaynak: 'elle',
        kagitlar: [kagit('6', { id: 51 }), ALININ],
        secenekler: degistiren,
      },
      ALININ,
    ],
    [
      'is none when numbers can not be read',
      {
        kagit: kagit(''),
        kagitlar: [kagit('', { id: 50 }), kagit('0', { id: 51 }), kagit('1 3', { id: 52 })],
        secenekler: { ...degistiren, bilgilerEksikIse: 1 },
      },
      undefined,
    ],
  ])('%s', (_, durum, silinecek) => {
    // Ali's paper is stored by default; a row with its own `kagitlar` replaces that list.
    expect(karar({ kagitlar: [ALININ], ...durum })).toMatchObject({ karar: 'kaydet', silinecek })
  })
})

test('a form read in two passes keeps the lessons of the first', () => {
  // Lessons are paired by `dersId`, so both papers need the same ids, here 1 and 8.
  const dersler = (id: number, ...cevaplar: string[]) => {
    const okunan = kagit('7', { id }, cevaplar)
    return {
      ...okunan,
      sonuclar: okunan.sonuclar.map((sonuc, i) => ({ ...sonuc, dersId: [1, 8][i]! })),
    }
  }
  // Merging takes place only when the earlier paper is replaced, hence the 1. Lesson 1 is wholly
  // blank in the second pass and takes '1,2' from the first; lesson 8 has a mark and keeps its '3'
  // instead of the old '0'.
  const sonuc = karar({
    form: IKI_DERSLI,
    kagit: dersler(0, '-1,-1', '3'),
    kagitlar: [dersler(50, '1,2', '0')],
    secenekler: { ayniNumaraliKagitlar: 1, cevapAnahtariYoksa: 0 },
  })
  expect(sonuc).toMatchObject({ kagit: { sonuclar: [{ cevaplar: '1,2' }, { cevaplar: '3' }] } })
})

test.each([
  ['Eda', '99', { adSoyad: 'Eda', numara: 99, sinif: '' }],
  ['Eda', '0', undefined],
  ['Eda', '', undefined],
  ['', '99', undefined],
])('a new student needs a name and a number: "%s" "%s"', (adSoyad, numara, yeniOgrenci) => {
  // Without this, a paper lacking name or number would open in the editor before it came to adding
  // a student.
  const secenekler = { bilgilerEksikIse: 1 }
  const sonuc = karar({ form: ADLI, kagit: kagit(numara, { adSoyad }), secenekler })
  expect(sonuc).toMatchObject({ karar: 'kaydet', yeniOgrenci })
})
