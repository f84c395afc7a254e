import { enFazla, istegeBagliMetinDogrula } from '../../common/alanlar/dogrulama'
import { baslikSadelestir, SIRA_BASLIKLARI } from '../../document/baslikSadelestir'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from '../../document/tablo'
import { dosyalarBosOlmamali, govdeyiBul, siraNoMu } from '../../document/tabloGovdesi'
import type { Anahtar } from '../../i18n/anahtarlar'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { latinRakamlaraCevir } from '../../i18n/rakamlar'
import { yeniKayit } from '../../model/tablo'
import {
  type Kazanim,
  type KazanimGrup,
  kazanimGrupTablosu,
  kazanimTablosu,
} from '../../model/tablolar'

export const EN_UZUN_KAZANIM = 255

/** What a heading row is known by, and what stands for no group. */
export const kazanimMetinleri = [
  'no',
  'sira',
  'soru',
  'kazanim',
  'kazanimlar',
  'kazanimGrup',
  'grupYok',
] as const satisfies readonly Anahtar[]
type Metinler = ReadonlyMap<Anahtar, readonly string[]>

export interface OkunanKazanim {
  readonly yer: DosyadakiYer
  /** Its row's number, if there is one; in an exam's file that of the question. */
  readonly no: number
  /** Empty where a row only names a group. */
  readonly kazanim: string
  readonly grup: string
}

interface Yerlesim {
  readonly sira: number
  readonly kazanim: number
  readonly grup: number
}
/** As the template has them. */
const SABLON: Yerlesim = { sira: 0, kazanim: 1, grup: 2 }

const harfli = (metin = '') => /\p{L}/u.test(metin)
/** A list of students has more columns. */
const sablonaUyarMi = (satirlar: readonly TabloSatiri[]) =>
  satirlar.every(({ hucreler }) => hucreler.length <= 3) &&
  satirlar.filter(({ hucreler }) => harfli(hucreler[SABLON.kazanim])).length * 2 > satirlar.length

/**
 * The outcomes of these files, and which rows can't be taken. Numbers say something only where they are those of
 * questions: else headings are enough to know a list by.
 */
export function kazanimlariOku(
  dosyalar: readonly OkunanDosya[],
  metinler: Metinler,
  { sorularinMi = false } = {},
): { okunanlar: OkunanKazanim[]; bulgular: Bulgu[] } {
  const basliklari = (...anahtarlar: readonly Anahtar[]) =>
    new Set(anahtarlar.flatMap(anahtar => metinler.get(anahtar) ?? []).map(baslikSadelestir))
  const siralar = new Set([
    ...SIRA_BASLIKLARI,
    baslikSadelestir('Soru no'),
    ...basliklari('no', 'sira', 'soru'),
  ])
  const kazanimlar = basliklari('kazanim', 'kazanimlar')
  const gruplar = basliklari('kazanimGrup')
  const grupsuz = basliklari('grupYok')

  const basligiOku = ({ hucreler }: TabloSatiri): Yerlesim | undefined => {
    const basliklar = hucreler.map(baslikSadelestir)
    const yeri = (adlar: ReadonlySet<string>) => basliklar.findIndex(ad => adlar.has(ad))
    const yerlesim = { sira: yeri(siralar), kazanim: yeri(kazanimlar), grup: yeri(gruplar) }
    return yerlesim.kazanim >= 0 && (yerlesim.sira >= 0 || !sorularinMi) ? yerlesim : undefined
  }
  const { govde, bulgular } = govdeyiBul(dosyalar, { basligiOku, sablon: SABLON, sablonaUyarMi })
  const okunanlar: OkunanKazanim[] = []
  for (const { yer, hucreler, yerlesim: baslikli } of govde) {
    // A title alone above the rows of the template.
    const yerlesim =
      baslikli.sira < 0 && siraNoMu(hucreler[baslikli.kazanim]) && harfli(hucreler[SABLON.kazanim])
        ? SABLON
        : baslikli
    const kazanim = hucreler[yerlesim.kazanim] ?? ''
    const grupAdi = hucreler[yerlesim.grup] ?? ''
    if (!kazanim && !grupAdi) continue
    const no = Math.trunc(Number(latinRakamlaraCevir(hucreler[yerlesim.sira] ?? '')))
    const neden =
      !(no >= 1) && (sorularinMi || yerlesim === SABLON)
        ? yazi('itemBulunmuyor', 'numara')
        : (enFazla(EN_UZUN_KAZANIM)(kazanim) ?? istegeBagliMetinDogrula(grupAdi))
    if (neden) bulgular.push({ yer, kim: kazanim, neden })
    else {
      const grup = grupsuz.has(baslikSadelestir(grupAdi)) ? '' : grupAdi
      okunanlar.push({ yer, no: no || 0, kazanim, grup })
    }
  }
  dosyalarBosOlmamali(dosyalar, okunanlar, bulgular, 'kazanim')
  return { okunanlar, bulgular }
}

export interface KazanimPlani {
  readonly yeniGruplar: readonly KazanimGrup[]
  readonly eklenecek: readonly Kazanim[]
  readonly guncellenecek: readonly Kazanim[]
}

/** One text is one outcome. One that is stored takes the group of the file, if that names one. */
export function kazanimPlaniYap(
  okunanlar: readonly OkunanKazanim[],
  kayitlilar: readonly Kazanim[],
  gruplar: readonly KazanimGrup[],
  yeniId: () => number,
): KazanimPlani {
  const yeniGruplar: KazanimGrup[] = []
  const grupIdleri = new Map(gruplar.map(({ id, ad }) => [katla(ad), id]))
  const grupId = (ad: string) => {
    if (!ad) return 0
    const id = grupIdleri.get(katla(ad)) ?? yeniId()
    if (!grupIdleri.has(katla(ad))) {
      grupIdleri.set(katla(ad), id)
      yeniGruplar.push(yeniKayit(kazanimGrupTablosu, { id, ad }))
    }
    return id
  }
  const eskiler = new Map(kayitlilar.map(kayitli => [katla(kayitli.kazanim), kayitli]))
  const sonuclar = new Map<string, Kazanim>()
  for (const { kazanim, grup } of okunanlar) {
    const kazanimGrupId = grupId(grup)
    if (!kazanim) continue
    const anahtar = katla(kazanim)
    const eski = sonuclar.get(anahtar) ?? eskiler.get(anahtar)
    if (!eski)
      sonuclar.set(anahtar, yeniKayit(kazanimTablosu, { id: yeniId(), kazanim, kazanimGrupId }))
    else if (kazanimGrupId && kazanimGrupId !== eski.kazanimGrupId)
      sonuclar.set(anahtar, { ...eski, kazanimGrupId })
  }
  const degisenler = [...sonuclar]
  return {
    yeniGruplar,
    eklenecek: degisenler.flatMap(([ad, kazanim]) => (eskiler.has(ad) ? [] : kazanim)),
    guncellenecek: degisenler.flatMap(([ad, kazanim]) => (eskiler.has(ad) ? kazanim : [])),
  }
}
