/*
 * Carries the outcomes that an exam's questions measure out to a spreadsheet and back in. Export
 * makes one sheet per lesson from the saved links and hands the workbook over for saving. Import
 * goes the other way: it finds a lesson for each sheet and a question for each row, plans which
 * outcomes are new, shows what didn't fit, and only then gathers the changes in one `Toplu`. Both
 * directions take lessons and question numbers from the same two helpers, so an exported file
 * finds its questions again.
 */
import { grupla } from '../../common/grupla'
import type { Calisma } from '../../common/komut'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { aktarimSonucuGoster, bulgulariGoster } from '../../document/iceAktarma'
import { kitapIsi, kitaplariKaydet, type ListeSayfasi } from '../../document/listeKitabi'
import { sayfaAdlari } from '../../document/sayfaAdlari'
import type { Bulgu } from '../../document/tablo'
import { dersVeKitapcikSorulari } from '../../exam/grading/cevapAnahtari'
import type { SinavFormSeti } from '../../exam/sinavFormSeti'
import { dersAdiAnahtarlari, herDildeDersAdlari } from '../../form/builtIn/hazirDersler'
import type { Anahtar } from '../../i18n/anahtarlar'
import { herDildeMetinler } from '../../i18n/dilDosyalari'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import type { Kazanim, KazanimGrup, SoruKazanim } from '../../model/tablolar'
import {
  kazanimDosyalariniAl,
  kazanimHucreleri,
  kazanimKitabiYap,
  kazanimlariPlanla,
  kazanimPlaniniEkle,
  type OkunanKazanimlar,
} from '../kazanimDosyalari/kazanimDosyalari'
import type { OkunanKazanim } from '../kazanimDosyalari/kazanimlariOku'
import { type SoruYeri, sorununBaglari, soruyaBagla } from './soruyaBagla'

/** On a form for a single lesson it is 0, as in the key. */
const sayfaDersleri = ({ dersler }: SinavFormSeti): SinavFormSeti['dersler'] =>
  dersler.length > 0 ? dersler : [{ id: 0, ad: yazi('kazanimlar') }]

/**
 * Export makes its rows from these numbers, and import turns down a row whose number isn't among
 * them.
 */
const dersSorulari = ({ anahtar }: SinavFormSeti, dersId: number) =>
  dersVeKitapcikSorulari(anahtar, dersId, 0).map(({ soruNo }) => soruNo)

/** A sheet for each lesson, with a row for each question. */
export function soruKazanimSayfalari(
  formSeti: SinavFormSeti,
  baglar: readonly SoruKazanim[],
  kazanimlar: readonly Kazanim[],
  gruplar: readonly KazanimGrup[],
): ListeSayfasi[] {
  const hucreler = kazanimHucreleri(gruplar)
  const satirlar = new Map(kazanimlar.map(kazanim => [kazanim.id, hucreler(kazanim)]))
  return sayfaDersleri(formSeti).map(({ id: dersId, ad }) => {
    const nolar = dersSorulari(formSeti, dersId)
    // Where `satirlar` has nothing under the id, the question still gets a row with two empty
    // cells, so `satirlar` and `nolar` stay in step.
    const satiri = (soruNo: number) =>
      satirlar.get(sorununBaglari(baglar, { dersId, soruNo })[0]?.kazanimId ?? 0) ?? ['', '']
    return { ad, nolar, satirlar: nolar.map(satiri) }
  })
}

export async function soruKazanimlariniExceleAktar(
  formSeti: SinavFormSeti,
  calisma: Calisma,
): Promise<void> {
  // The three results are spread into the parameters, so their order here must be that of
  // `baglar`, `kazanimlar` and `gruplar`.
  const sayfalar = soruKazanimSayfalari(
    formSeti,
    ...(await Promise.all([
      db.soruKazanimlari.sinavSoruKazanimlariGetir(formSeti.sinav.id),
      db.kazanimlar.sorgula(),
      db.kazanimGruplari.sorgula(),
    ])),
  )
  const ad = `${formSeti.sinav.ad} ${yazi('kazanimlar')}`
  await kitaplariKaydet([kitapIsi(ad, () => kazanimKitabiYap(sayfalar, 'soru'))], ad, calisma)
}

/** What a question measures, as a file says. */
export type SorununKazanimi = OkunanKazanim & SoruYeri

/**
 * Finds the exam's questions for the rows of these files. A sheet belongs to the lesson of its name, and one that is
 * alone in its file else to the lesson on the screen.
 */
export function sorulariBul(
  formSeti: SinavFormSeti,
  { dosyalar, okunanlar }: Pick<OkunanKazanimlar, 'dosyalar' | 'okunanlar'>,
  gosterilenDers: number,
  metinler: ReadonlyMap<Anahtar, readonly string[]>,
): { sorular: readonly SorununKazanimi[]; bulgular: readonly Bulgu[] } {
  const dersler = sayfaDersleri(formSeti)
  const adlar = sayfaAdlari(
    dersler.map(({ ad }) => ad),
    yazi('sayfa'),
  )
  // Later entries win in a Map. Sheet names come last, so a name that `sayfaAdlari` gave to one
  // lesson beats the same word as another lesson's name in some language.
  const dersIdleri = new Map(
    [
      ...dersler.flatMap(ders =>
        herDildeDersAdlari(ders, metinler).map(ad => [ad, ders.id] as const),
      ),
      ...dersler.map(({ id }, i) => [adlar[i]!, id] as const),
    ].map(([ad, id]) => [katla(ad), id]),
  )
  // Sheets without rows don't count: a file with three sheets, two of them empty, is still one
  // with a single sheet.
  const tekSayfalilar = new Set(
    dosyalar.flatMap(({ ad, sayfalar }) =>
      sayfalar.filter(({ satirlar }) => satirlar.length > 0).length === 1 ? ad : [],
    ),
  )
  const sorular = new Map<string, SorununKazanimi>()
  const bulgular: Bulgu[] = []
  // Dropped before grouping, so an empty cell can't clash with a filled one, and a sheet of
  // nothing but empty cells brings no finding about its lesson.
  const doluSatirlar = okunanlar.filter(({ kazanim }) => kazanim)
  // One group per sheet: its lesson is looked up once, and an unknown one gives a single finding
  // instead of one for each row.
  for (const satirlar of grupla(doluSatirlar, ({ yer }) => `${yer.dosya}/${yer.sayfa}`).values()) {
    const { yer } = satirlar[0]!
    const dersId =
      dersIdleri.get(katla(yer.sayfa)) ??
      (tekSayfalilar.has(yer.dosya) ? gosterilenDers : undefined)
    // Compared with undefined because 0 is a real id here, that of a form without lessons.
    if (dersId === undefined) {
      bulgular.push({ yer, kim: yer.sayfa, neden: yazi('itemBulunmuyor', 'ders') })
      continue
    }
    const nolar = new Set(dersSorulari(formSeti, dersId))
    for (const satir of satirlar) {
      // The space keeps lesson 1, question 12 ("1 12") apart from lesson 11, question 2 ("11 2").
      // The map spans all files, so repeats are noticed across sheets too.
      const anahtar = `${dersId} ${satir.no}`
      const onceki = sorular.get(anahtar)
      // The first row for a question wins. A later one with the same folded text is passed over
      // silently, one with another text becomes a finding.
      const neden = !nolar.has(satir.no)
        ? yazi('itemBulunmuyor', 'soru')
        : onceki && katla(onceki.kazanim) !== katla(satir.kazanim)
          ? yazi('itemZatenMevcut', 'soru')
          : undefined
      if (neden) bulgular.push({ yer: satir.yer, kim: satir.kazanim, neden })
      else if (!onceki) sorular.set(anahtar, { ...satir, dersId, soruNo: satir.no })
    }
  }
  return { sorular: [...sorular.values()], bulgular }
}

/** Takes what each question measures from spreadsheets. An empty cell changes nothing. */
export async function soruKazanimlariniExceldenAl(
  formSeti: SinavFormSeti,
  gosterilenDers: number,
  calisma: Calisma,
): Promise<void> {
  const okuma = await kazanimDosyalariniAl(calisma, { sorularinMi: true })
  const metinler = await herDildeMetinler(dersAdiAnahtarlari)
  const { sorular, bulgular } = sorulariBul(formSeti, okuma, gosterilenDers, metinler)
  const sinavId = formSeti.sinav.id
  const [plan, baglar] = await Promise.all([
    kazanimlariPlanla(sorular),
    db.soruKazanimlari.sinavSoruKazanimlariGetir(sinavId),
  ])
  // No link has been touched up to here, so if either of these two calls throws, the exam's links
  // stay as they were.
  await bulgulariGoster([...okuma.bulgular, ...bulgular])
  calisma.devam()
  const metinleri = new Map(plan.kayitlilar.map(({ id, kazanim }) => [id, katla(kazanim)]))
  // Planned outcomes already have their ids, so a link can name one that is added in the same
  // `toplu`.
  const idleri = new Map(
    [...plan.kayitlilar, ...plan.eklenecek].map(({ id, kazanim }) => [katla(kazanim), id]),
  )
  // A question without a link finds no text and so counts as changed. One whose saved outcome has
  // the same folded text is left out, and isn't counted in the result either.
  const degisenler = sorular.filter(
    soru => metinleri.get(sorununBaglari(baglar, soru)[0]?.kazanimId ?? 0) !== katla(soru.kazanim),
  )
  const toplu = new Toplu()
  await kazanimPlaniniEkle(plan, toplu)
  // `baglar` isn't read again between rounds. That works because `sorular` holds a question at
  // most once; a second round for the same unlinked question would add a second link.
  for (const { dersId, soruNo, kazanim } of degisenler) {
    const kazanimId = idleri.get(katla(kazanim))!
    await soruyaBagla({ sinavId, dersId, soruNo, kazanimId }, baglar, toplu)
  }
  await toplu.uygula()
  aktarimSonucuGoster(
    [plan.eklenecek.length, yazi('adetItemEklendi', plan.eklenecek.length, 'kazanim')],
    [degisenler.length, yazi('adetItemGuncellendi', degisenler.length, 'soru')],
  )
}
