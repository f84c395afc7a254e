import { SIRA_BASLIKLARI, baslikSadelestir as sadelestir } from '../../document/baslikSadelestir'
import type { TabloSatiri } from '../../document/tablo'
import type { GovdeSatiri } from '../../document/tabloGovdesi'
import type { Anahtar } from '../../i18n/anahtarlar'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { telefonOku } from '../telefon'
import { type OgrenciSutunu, tumSutunlar } from './ogrenciSutunlari'
import { sinifMi } from './sinifYazimi'

/** The columns of a list: where each stands. Given name and surname may be apart, and so may "9" and "A". */
export interface Yerlesim {
  readonly sutunlar: ReadonlyMap<OgrenciSutunu, number>
  readonly adlar: readonly number[]
  readonly sube: number
  readonly sira: number
  readonly basliklar: readonly string[]
  /** The list's first column, and that of another list that is printed beside it. */
  readonly aralik: readonly [bas: number, son: number]
  /** Headings whose column isn't taken, though it holds what is stored of a student. */
  readonly alinmayanlar: readonly string[]
  /** Those of phone numbers, which don't say whose they are. */
  readonly sahipsizTelefonlar?: ReadonlySet<string>
  /** All other headings whose column isn't taken. */
  readonly taninmayanlar?: readonly string[]
}

const kume = (...basliklar: readonly string[]) => new Set(basliklar.map(sadelestir))
const SOYAD = kume(
  'Soyad',
  'Soyisim',
  'Öğrenci soyadı',
  'Surname',
  'Last name',
  'اللقب',
  'الكنية',
  'اسم العائلة',
)
const AD = kume('Ad', 'Öğrenci adı', 'Öğrenci', 'İsim', 'İsmi', 'First name')
const SUBE = kume('Şube', 'Şube adı', 'الشعبة', 'الفصل')
/** Beside a fuller heading "No" is the running number, and "Şube" only half of the class. */
const GENEL = new Set([...SUBE, ...kume('No', 'الرقم')])
/** "Anne cep tel. no" is "Anne telefonu". */
const TELEFON = /(CEP|GSM|TEL)(CEP|TEL|EFON|NO)*$/
const TELEFONU = sadelestir('Telefonu')
const basligaCevir = (metin: string) => sadelestir(metin).replace(TELEFON, TELEFONU)

/** "Veli bilgileri" stands above what "Veli" does. */
const grupAdi = (metin: string) => metin.replace(/\s+b[iİ]lg[iİ]\p{L}*$/iu, '')
const CINSIYET = /^(?:k(?:ız)?|e(?:rkek)?)$/iu

const sutun = (aranan: OgrenciSutunu['alan']) => tumSutunlar.find(({ alan }) => alan === aranan)!
const AD_SUTUNU = sutun('adSoyad')
const NUMARA_SUTUNU = sutun('numara')
/** What their cells are known by. */
const ICERIKLER = [
  [sutun('sinif'), sinifMi],
  [sutun('email'), (metin: string) => /\S@\S/.test(metin)],
] as const

/** As the template has them, behind the running number. */
export const SABLON: Yerlesim = {
  sutunlar: new Map(
    tumSutunlar.map((sutun, sira) => [sutun, sira + 1] as const).filter(([s]) => s !== AD_SUTUNU),
  ),
  adlar: [tumSutunlar.indexOf(AD_SUTUNU) + 1],
  sube: -1,
  sira: 0,
  basliklar: [],
  aralik: [0, Number.POSITIVE_INFINITY],
  alinmayanlar: [],
}

/** The cells of one of the lists in a row. */
export const kendiHucreleri = (
  hucreler: readonly string[],
  [bas, son]: Yerlesim['aralik'],
): readonly string[] => hucreler.map((metin, yer) => (yer >= bas && yer < son ? metin : ''))

/** Knows the headings of students' lists in every language of the app. */
export function baslikTaniyici(metinler: ReadonlyMap<Anahtar, readonly string[]>) {
  // Each row is looked at several times.
  const cevrilenler = new Map<string, string>()
  function baslikYap(metin: string): string {
    const baslik = cevrilenler.get(metin) ?? basligaCevir(metin)
    cevrilenler.set(metin, baslik)
    return baslik
  }
  const basliklari = (anahtar: Anahtar) => (metinler.get(anahtar) ?? []).map(baslikYap)
  const adBasliklari = new Set([...AD, ...basliklari('ad')])
  const siraBasliklari = new Set([...SIRA_BASLIKLARI, ...basliklari('sira')])
  const sutunBul = new Map(
    tumSutunlar.flatMap(sutun =>
      [
        ...(typeof sutun.baslik === 'string'
          ? basliklari(sutun.baslik)
          : [baslikYap(sutun.baslik.aynen)]),
        ...(sutun.digerBasliklar ?? []).map(baslikYap),
      ].map(baslik => [baslik, sutun] as const),
    ),
  )
  /** Whose phone numbers stand below a heading that doesn't speak of any. */
  const yakinlar = new Map(
    tumSutunlar.flatMap(sutun =>
      sutun.yakini
        ? [
            ...basliklari(sutun.yakini.anahtar),
            ...basliklari(sutun.baslik as Anahtar),
            ...(sutun.yakini.digerBasliklar ?? []).map(baslikYap),
          ].map(baslik => [baslik, sutun] as const)
        : [],
    ),
  )
  /** What stands below them is none of the student's own, unless it says so. */
  const baskalari = new Set([...kume('Veli'), ...basliklari('anne'), ...basliklari('baba')])
  const taninirMi = (baslik: string) =>
    [sutunBul, yakinlar, adBasliklari, SOYAD, SUBE, siraBasliklari, baskalari].some(bilinenler =>
      bilinenler.has(baslik),
    ) || baslik.endsWith(TELEFONU)

  const sutunlariBul = (basliklar: readonly string[]) => {
    const sutunlar = new Map<OgrenciSutunu, number>()
    for (const [yer, baslik] of basliklar.entries()) {
      const sutun = sutunBul.get(baslik)
      if (!sutun) continue
      const onceki = basliklar[sutunlar.get(sutun) ?? -1]
      if (onceki === undefined || (GENEL.has(onceki) && !GENEL.has(baslik)))
        sutunlar.set(sutun, yer)
    }
    return sutunlar
  }
  function listeOku(hucreler: readonly string[], aralik: Yerlesim['aralik']): Yerlesim | undefined {
    const basliklar = kendiHucreleri(hucreler, aralik).map(baslikYap)
    const sutunlar = sutunlariBul(basliklar)
    const alinanlar = new Set(sutunlar.values())
    const bul = (adlar: ReadonlySet<string>) => {
      const yer = basliklar.findIndex((baslik, i) => adlar.has(baslik) && !alinanlar.has(i))
      alinanlar.add(yer)
      return yer
    }
    const tamAd = sutunlar.get(AD_SUTUNU)
    const adlar = tamAd === undefined ? [bul(adBasliklari), bul(SOYAD)] : [tamAd]
    sutunlar.delete(AD_SUTUNU)
    const sube = bul(SUBE)
    const sira = bul(siraBasliklari)
    if (adlar[0]! < 0 || (sutunlar.size === 0 && sira < 0)) return undefined
    const alinmayanlar = hucreler.filter(
      (_, yer) =>
        !alinanlar.has(yer) &&
        (sutunBul.has(basliklar[yer]!) || basliklar[yer]!.endsWith(TELEFONU)),
    )
    const varOlanAdlar = adlar.filter(yer => yer >= 0)
    return { sutunlar, adlar: varOlanAdlar, sube, sira, basliklar: hucreler, aralik, alinmayanlar }
  }

  /**
   * The lists whose headings this row has. Several are printed side by side where each has names and numbers: two
   * columns of names alone may be a student's and his parents'.
   */
  function listeleriOku(
    hucreler: readonly string[],
    bas = 0,
  ): readonly [Yerlesim, ...Yerlesim[]] | undefined {
    const hepsi = listeOku(hucreler, [bas, Number.POSITIVE_INFINITY])
    if (!hepsi) return undefined
    const basliklar = kendiHucreleri(hucreler, hepsi.aralik).map(baslikYap)
    const ilkYeri = (yer: number) => basliklar.indexOf(basliklar[yer]!)
    // The next list begins with what the first one does.
    const ortalar = [...basliklar.keys()]
      .filter(yer => basliklar[yer] && ilkYeri(yer) < yer)
      .toSorted((a, b) => ilkYeri(a) - ilkYeri(b) || a - b)
    const numaraliMi = (liste: Yerlesim | undefined) =>
      !!liste && (liste.sutunlar.has(NUMARA_SUTUNU) || liste.sira >= 0)
    for (const orta of ortalar) {
      const ilk = listeOku(hucreler, [bas, orta])
      const digerleri = numaraliMi(ilk) ? listeleriOku(hucreler, orta) : undefined
      if (digerleri?.every(numaraliMi)) return [ilk!, ...digerleri]
    }
    return [hepsi]
  }

  /** Two rows of headings as one: below "Anne" may stand "Adı" and "Telefonu". */
  function basliklariBirlestir(satirlar: readonly TabloSatiri[]): readonly TabloSatiri[] {
    const baslikMi = (hucreler: readonly string[]) => {
      const dolular = hucreler.filter(Boolean)
      const taninanlar = dolular.filter(metin => taninirMi(baslikYap(grupAdi(metin))))
      return taninanlar.length * 2 > dolular.length && !/\p{N}/u.test(dolular.join())
    }
    const sonuc: TabloSatiri[] = []
    for (const satir of satirlar) {
      const ust = sonuc.at(-1)?.hucreler ?? []
      if (!baslikMi(ust) || !baslikMi(satir.hucreler)) {
        sonuc.push(satir)
        continue
      }
      let grup = ''
      const hucreler = Array.from(
        { length: Math.max(ust.length, satir.hucreler.length) },
        (_, yer) => {
          const [ustu = '', alti = ''] = [ust[yer], satir.hucreler[yer]]
          grup = grupAdi(ustu) || grup
          if (!alti || alti === ustu) return ustu
          const tam = `${grup} ${alti}`
          const birlikteMi = !sutunBul.has(baslikYap(alti)) && sutunBul.has(baslikYap(tam))
          return birlikteMi || baskalari.has(baslikYap(grup)) ? tam : alti
        },
      )
      sonuc[sonuc.length - 1] = { no: satir.no, hucreler }
    }
    return sonuc
  }

  /** Looks at what stands in the columns that no heading tells of: takes it, or names what is of the students. */
  function sutunlariTamamla(
    satirlar: readonly GovdeSatiri<Yerlesim>[],
    telefonUzunlugu: number,
  ): Yerlesim {
    const { yerlesim } = satirlar[0]!
    /** Also beside a name. */
    const telefonMu = (metin: string) => !!telefonOku(metin.replace(/\p{L}/gu, ''), telefonUzunlugu)
    const sutunlar = new Map(yerlesim.sutunlar)
    const sahipsizTelefonlar = new Set<string>()
    const adlar = [...yerlesim.adlar]
    const digerleri: string[] = []
    const taninmayanlar: string[] = []
    const alinanlar = new Set([
      ...sutunlar.values(),
      ...yerlesim.adlar,
      yerlesim.sube,
      yerlesim.sira,
    ])
    // One heading may stand over given names and surnames. Whole names all have a blank.
    const [ad] = adlar
    const soyadi = ad! + 1
    const numara = sutunlar.get(NUMARA_SUTUNU) ?? yerlesim.sira
    const numaralilar = satirlar.filter(({ hucreler }) => hucreler[numara])
    const soyadiMi = ({ hucreler }: GovdeSatiri<Yerlesim>) =>
      /^\p{L}/u.test(hucreler[soyadi] ?? '') && !CINSIYET.test(hucreler[soyadi]!)
    const ayriMi = numaralilar.some(({ hucreler }) => /^\S+$/.test(hucreler[ad!] ?? ''))
    const basliksizMi = !yerlesim.basliklar[soyadi] && !alinanlar.has(soyadi)
    if (basliksizMi && ayriMi && numaralilar.every(soyadiMi)) {
      adlar.push(soyadi)
      alinanlar.add(soyadi)
    }
    const sutunSayisi = Math.max(0, ...satirlar.map(({ hucreler }) => hucreler.length))
    for (let yer = 0; yer < sutunSayisi; yer++) {
      if (alinanlar.has(yer)) continue
      const dolular = satirlar.flatMap(({ hucreler }) => hucreler[yer] || [])
      const coguMu = (oyleMi: (metin: string) => boolean) =>
        dolular.length > 0 && dolular.filter(oyleMi).length * 2 >= dolular.length
      const baslikli = !!yerlesim.basliklar[yer]
      const baslik = yerlesim.basliklar[yer] || yerelRakamliMetin(yer + 1)
      const sutun = yakinlar.get(baslikYap(baslik))
      if (coguMu(telefonMu)) {
        if (sutun && !sutunlar.has(sutun)) sutunlar.set(sutun, yer)
        else sahipsizTelefonlar.add(baslik)
      } else if (
        ICERIKLER.some(([sutun, oyleMi]) => !sutunlar.has(sutun) && coguMu(oyleMi)) ||
        (!baslikli && coguMu(metin => /\p{L}/u.test(metin)))
      )
        digerleri.push(baslik)
      else if (dolular.length > 0) taninmayanlar.push(baslik)
    }
    const alinmayanlar = [
      ...new Set([...yerlesim.alinmayanlar, ...sahipsizTelefonlar, ...digerleri]),
    ]
    return { ...yerlesim, sutunlar, adlar, alinmayanlar, sahipsizTelefonlar, taninmayanlar }
  }
  return { listeleriOku, basliklariBirlestir, sutunlariTamamla }
}
