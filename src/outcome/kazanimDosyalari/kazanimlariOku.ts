import { Uyari } from '../../common/hatalar'
import { baslikSadelestir } from '../../document/baslikSadelestir'
import type { Bulgu, OkunanDosya, TabloSatiri } from '../../document/tablo'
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
  'kazanim',
  'kazanimGrup',
  'grupYok',
] as const satisfies readonly Anahtar[]
type Metinler = ReadonlyMap<Anahtar, readonly string[]>

export interface OkunanKazanim {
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
const SABLONUN_UST_SATIRLARI = 2

/** The outcomes of these files, and which rows can't be taken. */
export function kazanimlariOku(
  dosyalar: readonly OkunanDosya[],
  metinler: Metinler,
): { okunanlar: OkunanKazanim[]; bulgular: Bulgu[] } {
  const basliklari = (...anahtarlar: readonly Anahtar[]) =>
    new Set(anahtarlar.flatMap(anahtar => metinler.get(anahtar) ?? []).map(baslikSadelestir))
  const siralar = basliklari('no', 'sira')
  const kazanimlar = basliklari('kazanim')
  const gruplar = basliklari('kazanimGrup')
  const grupsuz = basliklari('grupYok')

  const yerlesimBul = ({ hucreler }: TabloSatiri): Yerlesim | undefined => {
    const basliklar = hucreler.map(baslikSadelestir)
    const yeri = (adlar: ReadonlySet<string>) => basliklar.findIndex(ad => adlar.has(ad))
    const yerlesim = { sira: yeri(siralar), kazanim: yeri(kazanimlar), grup: yeri(gruplar) }
    return yerlesim.kazanim >= 0 && yerlesim.sira >= 0 ? yerlesim : undefined
  }

  const okunanlar: OkunanKazanim[] = []
  const bulgular: Bulgu[] = []
  for (const { ad: dosya, sayfalar } of dosyalar) {
    const onceki = okunanlar.length
    for (const { ad: sayfa, satirlar } of sayfalar) {
      const bas = satirlar.findIndex(satir => yerlesimBul(satir) !== undefined)
      const {
        sira,
        kazanim: metinYeri,
        grup,
      } = yerlesimBul(satirlar[bas] ?? { no: 0, hucreler: [] }) ?? SABLON
      const govde =
        bas >= 0
          ? satirlar.slice(bas + 1)
          : satirlar.filter(({ no }) => no > SABLONUN_UST_SATIRLARI)
      for (const { no, hucreler } of govde) {
        const kazanim = hucreler[metinYeri] ?? ''
        const grupAdi = hucreler[grup] ?? ''
        if (!kazanim && !grupAdi) continue
        const numara = Math.trunc(Number(latinRakamlaraCevir(hucreler[sira] ?? '')))
        const neden = !(numara >= 1)
          ? yazi('itemBulunmuyor', 'numara')
          : kazanim.length > EN_UZUN_KAZANIM
            ? yazi('enFazlaAdetKarakterOlabilir', EN_UZUN_KAZANIM)
            : undefined
        if (neden) bulgular.push({ yer: { dosya, sayfa, satir: no }, kim: kazanim, neden })
        else {
          const yok = grupsuz.has(baslikSadelestir(grupAdi))
          okunanlar.push({ kazanim, grup: yok ? '' : grupAdi })
        }
      }
    }
    if (okunanlar.length === onceki)
      throw new Uyari(`${dosya}: ${yazi('uygulamaExcelSablonunuSecin')}`)
  }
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
    if (!eski) sonuclar.set(anahtar, yeniKayit(kazanimTablosu, { kazanim, kazanimGrupId }))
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
