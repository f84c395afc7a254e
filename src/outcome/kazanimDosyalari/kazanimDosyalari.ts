/*
 * Carries outcomes between the database and spreadsheets. Export turns the stored records into
 * rows of text and saves them as a workbook. Import goes in three steps: read the picked files,
 * plan against what is stored, then write the plan. The steps are exported one by one, and the
 * writing step only fills the `Toplu` it is given: its caller has to apply it.
 */
import type { Calisma } from '../../common/komut'
import { Toplu } from '../../db/dbTablo'
import { yeniKayitId } from '../../db/kayitIdleri'
import * as db from '../../db/kayitlar'
import { aktarimSonucuGoster, bulgulariGoster, tabloDosyalariniAl } from '../../document/iceAktarma'
import {
  kitapIsi,
  kitaplariKaydet,
  type ListeSayfasi,
  listeKitabiYap,
} from '../../document/listeKitabi'
import type { Bulgu, OkunanDosya } from '../../document/tablo'
import { herDildeMetinler } from '../../i18n/dilDosyalari'
import { yazi } from '../../i18n/metinler'
import type { Kazanim, KazanimGrup } from '../../model/tablolar'
import {
  type KazanimPlani,
  kazanimlariOku,
  kazanimMetinleri,
  kazanimPlaniYap,
  type OkunanKazanim,
} from './kazanimlariOku'

/**
 * Rows left blank do no harm on import: the reader skips those with neither outcome nor group.
 */
const SABLON_SATIRI = 1000

/**
 * The reader finds the columns by these headings, so they must stay among the keys in
 * `kazanimMetinleri`. That holds for both number headings too.
 */
export const kazanimKitabiYap = (
  sayfalar: readonly ListeSayfasi[],
  numaraBasligi: 'no' | 'soru' = 'no',
): Promise<Blob> =>
  listeKitabiYap(
    sayfalar,
    [
      { baslik: yazi('kazanim'), hizalama: 'sol', metinMi: true },
      { baslik: yazi('kazanimGrup'), hizalama: 'sol', metinMi: true },
    ],
    yazi(numaraBasligi),
  )

/** How an outcome stands in a spreadsheet. */
export function kazanimHucreleri(gruplar: readonly KazanimGrup[]) {
  // An outcome whose group id is 0 or unknown gets the text for "no group", which the reader turns
  // back into an empty name.
  const adlar = new Map(gruplar.map(({ id, ad }) => [id, ad]))
  return ({ kazanim, kazanimGrupId }: Kazanim): readonly string[] => [
    kazanim,
    adlar.get(kazanimGrupId) ?? yazi('grupYok'),
  ]
}

const kitabiGoster = (satirlar: ListeSayfasi['satirlar'], calisma: Calisma) => {
  const ad = yazi('kazanimlar')
  return kitaplariKaydet([kitapIsi(ad, () => kazanimKitabiYap([{ ad, satirlar }]))], ad, calisma)
}

export async function kazanimlariExceleAktar(calisma: Calisma): Promise<void> {
  const [kazanimlar, gruplar] = await Promise.all([
    db.kazanimlar.sorgula(),
    db.kazanimGruplari.sorgula(),
  ])
  await kitabiGoster(kazanimlar.map(kazanimHucreleri(gruplar)), calisma)
}

/** An empty file to be filled in with a spreadsheet program. */
export const bosKazanimSablonuOlustur = (calisma: Calisma): Promise<void> =>
  kitabiGoster(Array(SABLON_SATIRI).fill(['', '']), calisma)

export interface OkunanKazanimlar {
  readonly dosyalar: readonly OkunanDosya[]
  readonly okunanlar: readonly OkunanKazanim[]
  readonly bulgular: readonly Bulgu[]
}

/** The outcomes of the spreadsheets that the teacher picks. */
export async function kazanimDosyalariniAl(
  calisma: Calisma,
  secenek?: { sorularinMi: boolean },
): Promise<OkunanKazanimlar> {
  // Headings are looked up in more than the current language, so a list can be read after the
  // app's language was changed.
  const dosyalar = await tabloDosyalariniAl(calisma)
  const sonuc = kazanimlariOku(dosyalar, await herDildeMetinler(kazanimMetinleri), secenek)
  return { dosyalar, ...sonuc }
}

/** What becomes of these outcomes beside the stored ones, which are told too. */
export async function kazanimlariPlanla(
  okunanlar: readonly OkunanKazanim[],
): Promise<KazanimPlani & { readonly kayitlilar: readonly Kazanim[] }> {
  const [kayitlilar, gruplar] = await Promise.all([
    db.kazanimlar.sorgula(),
    db.kazanimGruplari.sorgula(),
  ])
  // Ids are given while planning, not while storing, so a new outcome can already point to a group
  // that is new as well.
  return { kayitlilar, ...kazanimPlaniYap(okunanlar, kayitlilar, gruplar, yeniKayitId) }
}

export async function kazanimPlaniniEkle(plan: KazanimPlani, toplu: Toplu): Promise<void> {
  if (plan.yeniGruplar.length > 0) await db.kazanimGruplari.ekleListe(plan.yeniGruplar, toplu)
  if (plan.eklenecek.length > 0) await db.kazanimlar.ekleListe(plan.eklenecek, toplu)
  // Only the group is written. The stored text stays, even where the file spells it with other
  // capitals.
  for (const { id, kazanimGrupId } of plan.guncellenecek)
    await db.kazanimlar.degistir(id, { kazanimGrupId }, toplu)
}

/** Takes the outcomes of spreadsheets. Until the last question nothing is stored. */
export async function kazanimlariExceldenAl(calisma: Calisma): Promise<void> {
  const { okunanlar, bulgular } = await kazanimDosyalariniAl(calisma)
  const plan = await kazanimlariPlanla(okunanlar)
  await bulgulariGoster(bulgular)
  calisma.devam()
  // Groups, new outcomes and changes gather in one `Toplu`. If applying it fails, the result below
  // isn't shown.
  const toplu = new Toplu()
  await kazanimPlaniniEkle(plan, toplu)
  await toplu.uygula()
  const { eklenecek, guncellenecek } = plan
  // These count outcomes, not rows: a text that stands twice in the files counts once, and one
  // that is stored already with the same group not at all. New groups aren't told.
  aktarimSonucuGoster(
    [eklenecek.length, yazi('adetItemEklendi', eklenecek.length, 'kazanim')],
    [guncellenecek.length, yazi('adetItemGuncellendi', guncellenecek.length, 'kazanim')],
  )
}
