/*
 * Shares a form as a design file and takes such files back as forms of the teacher. On the way in,
 * a file is checked by its extension, decoded to a design and turned into a form, whose lessons
 * are found by name. Forms that pass the checks are stored together with the lessons they brought.
 * What is refused becomes a line of text, and all those lines are shown in one dialog at the end.
 */
import { formAdiDogrula } from '../../common/alanlar/dogrulama'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { Toplu } from '../../db/dbTablo'
import { yeniKayitId } from '../../db/kayitIdleri'
import * as db from '../../db/kayitlar'
import { DosyaVerisi, dosyalariPaylas } from '../../document/dosyalar'
import { dersAdiEsitMi } from '../../exam/grading/ulusalSinavlar'
import { yazi } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type Ders, dersTablosu, type OptikForm } from '../../model/tablolar'
import { sabitDersAdi, varsayilanDersListesi } from '../builtIn/hazirDersler'
import { dersleriGetir, optikFormlariYukle } from '../builtIn/standartVeriler'
import { formKusurlari } from '../formKusurlari'
import { adliKusurMetni } from '../kusurMetni'
import { type Tasarim, tasarimCoz, tasarimdanForm, tasarimMetni } from './tasarimMetni'

export const tasarimUzantilari: readonly string[] = ['tft', 'tpft']

/**
 * Lessons go along because the text holds their names, which the receiver looks up instead of the
 * ids.
 */
export async function optikFormSablonuPaylas(form: OptikForm): Promise<void> {
  const metin = await tasarimMetni(form, await dersleriGetir())
  await dosyalariPaylas([new DosyaVerisi(form.ad, 'tft', metin)])
}

/** A design with the name of the file that it came in. */
export interface GelenTasarim {
  readonly dosyaAdi: string
  readonly tasarim: Tasarim
}
export const tasarimOku = async (dosya: DosyaVerisi): Promise<GelenTasarim | undefined> => {
  // `tasarimCoz` gives undefined for a text that it can't read, and that is passed on instead of
  // thrown.
  const tasarim = await tasarimCoz(await dosya.metin())
  return tasarim && { dosyaAdi: dosya.ad, tasarim }
}

/** Finds lessons by their names, 0 without one; new ones are noted in `yeniler`. */
function dersArayici(dersler: readonly Ders[], yeniler: Ders[]) {
  return (ad: string): number => {
    if (!ad.trim()) return 0
    // The first match wins. `yeniler` is searched too, so two designs that name the same unknown
    // lesson share one id.
    const kayitli = [...dersler, ...yeniler].find(ders => dersAdiEsitMi(sabitDersAdi(ders), ad))
    if (kayitli) return kayitli.id
    // The id is given before anything is stored, so areas can point to the lesson already.
    const yeni = yeniKayit(dersTablosu, { id: yeniKayitId(), ad })
    yeniler.push(yeni)
    return yeni.id
  }
}

/**
 * Stores designs as forms of the teacher, in one go with the lessons that they need. `eklenince` gets the new forms
 * before the teacher is told what can't be taken, with `hatalar` that are known already.
 */
export async function tasarimlariKaydet(
  gelenler: readonly GelenTasarim[],
  eklenince: (formlar: readonly OptikForm[]) => void,
  hatalar: readonly string[] = [],
): Promise<void> {
  const [formlar, dersler] = await Promise.all([optikFormlariYukle(), dersleriGetir()])
  // Grows with each form that is taken, so the same design picked twice is taken once and refused
  // the second time.
  const adlar = new Set(formlar.map(({ ad }) => ad))
  const yeniDersler: Ders[] = []
  // Ready-made lessons come after those of `dersleriGetir`, so on equal names the latter are used.
  const dersIdBul = dersArayici([...dersler, ...varsayilanDersListesi()], yeniDersler)
  const alinmayanlar = [...hatalar]
  const alinanlar: OptikForm[] = []
  for (const { dosyaAdi, tasarim } of gelenler) {
    const form = tasarimdanForm(tasarim, dersIdBul)
    // A design without a name is called after its file.
    const ad = form.ad || dosyaAdi
    const [kusur] = formKusurlari(form).map(adliKusurMetni)
    // One reason is enough: a bad name goes before the first flaw of the form.
    const hata = formAdiDogrula(ad) ?? kusur
    if (adlar.has(ad)) alinmayanlar.push(yazi('itemZatenMevcut', { aynen: `"${ad}"` }))
    else if (hata) alinmayanlar.push(`"${ad.slice(0, 100)}": ${hata}`)
    else {
      adlar.add(ad)
      alinanlar.push({ ...form, ad })
    }
  }
  // `tasarimdanForm` notes new lessons before the form is checked, so those that only refused
  // forms need are sorted out here.
  const kullanilanlar = new Set(
    alinanlar.flatMap(({ alanlar = [] }) => alanlar.map(({ dersId }) => dersId)),
  )
  const toplu = new Toplu()
  await db.dersler.ekleListe(
    yeniDersler.filter(({ id }) => kullanilanlar.has(id)),
    toplu,
  )
  const eklenenler = await db.optikFormlar.ekleListe(alinanlar, toplu)
  // Without a form there is no lesson in use either, so leaving the batch unapplied loses nothing.
  if (eklenenler.length > 0) {
    await toplu.uygula()
    olumluMesajGoster(yazi('itemEklendi', eklenenler.length > 1 ? 'optikFormlar' : 'optikForm'))
    eklenince(eklenenler)
  }
  if (alinmayanlar.length > 0) await uyariDialogGoster(alinmayanlar.join('\n\n'))
}

/** Takes the designs in files that the teacher has picked: what is wrong with one keeps no other. */
export async function tasarimDosyalariniAl(
  dosyalar: readonly DosyaVerisi[],
  eklenince: (formlar: readonly OptikForm[]) => void,
): Promise<void> {
  const gelenler: GelenTasarim[] = []
  const hatalar: string[] = []
  for (const dosya of dosyalar) {
    const uzantisiUyar = tasarimUzantilari.includes(dosya.uzanti)
    // A file with another extension isn't even read; below it gets a message of its own, apart
    // from that for a damaged one.
    const gelen = uzantisiUyar ? await tasarimOku(dosya) : undefined
    if (gelen) gelenler.push(gelen)
    else if (uzantisiUyar) hatalar.push(yazi('itemGecersiz', { aynen: dosya.tamAd }))
    else hatalar.push(`${dosya.tamAd}: ${yazi('itemSecmediniz', { aynen: '".tft"' })}`)
  }
  await tasarimlariKaydet(gelenler, eklenince, hatalar)
}
