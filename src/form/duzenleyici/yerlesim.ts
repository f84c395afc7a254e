import type { Boyut, Kutu, Nokta } from '../../document/kutu'
import type { KayitForm } from '../../lists/KayitForm'
import type { OptikForm } from '../../model/tablolar'
import {
  alanKusurlari,
  araKusuru,
  type FormOgesi,
  formOgeleri,
  isaretAlaniMi,
  izgaraBoyutu,
  ogeKutusu,
} from '../formKusurlari'
import { kusurMetni } from '../kusurMetni'

// Where things lie on a form while it is made. Lengths are in cells of its grid.

const arada = (enAz: number, deger: number, enFazla: number) =>
  Math.max(enAz, Math.min(deger, enFazla))

/** The cells that something takes when it is let go here: the nearest ones on the page. */
export function birakilanYer(form: OptikForm, boyut: Boyut, { x, y }: Nokta): Nokta {
  const izgara = izgaraBoyutu(form)
  return {
    x: arada(0, Math.round(x), izgara.genislik - boyut.genislik),
    y: arada(0, Math.round(y), izgara.yukseklik - boyut.yukseklik),
  }
}

/** The part of a box that lies on the page, one cell at least: nothing is out of reach. */
export function gorunenKutu(form: OptikForm, { x, y, genislik, yukseklik }: Kutu): Kutu {
  const izgara = izgaraBoyutu(form)
  const sol = arada(0, x, izgara.genislik - 1)
  const ust = arada(0, y, izgara.yukseklik - 1)
  return {
    x: sol,
    y: ust,
    genislik: arada(1, x + genislik - sol, izgara.genislik - sol),
    yukseklik: arada(1, y + yukseklik - ust, izgara.yukseklik - ust),
  }
}

/** Puts something in the place of what has the same id, or behind the others. */
export function ogeyiYaz(form: OptikForm, oge: FormOgesi): OptikForm {
  const yaz = <T extends FormOgesi>(liste: readonly T[] = [], yeni: T) => {
    const sira = liste.findIndex(({ id }) => id === yeni.id)
    return sira < 0 ? [...liste, yeni] : liste.with(sira, yeni)
  }
  return isaretAlaniMi(oge)
    ? { ...form, alanlar: yaz(form.alanlar, oge) }
    : { ...form, bilgilendirmeAlanlari: yaz(form.bilgilendirmeAlanlari, oge) }
}

export const ogeyiCikar = (form: OptikForm, { id }: FormOgesi): OptikForm => ({
  ...form,
  alanlar: form.alanlar?.filter(alan => alan.id !== id),
  bilgilendirmeAlanlari: form.bilgilendirmeAlanlari?.filter(alan => alan.id !== id),
})

/** The first place, line by line, where nothing is in the way; the corner when there is none. */
export function ilkBosYer(form: OptikForm, oge: FormOgesi): Nokta {
  const izgara = izgaraBoyutu(form)
  const { genislik, yukseklik } = ogeKutusu(oge)
  const digerleri = formOgeleri(ogeyiCikar(form, oge))
  for (let y = 0; y + yukseklik <= izgara.yukseklik; y++)
    for (let x = 0; x + genislik <= izgara.genislik; ) {
      const engel = digerleri.find(digeri => araKusuru({ ...oge, x, y }, digeri))
      if (!engel) return { x, y }
      const { x: sol, genislik: en } = ogeKutusu(engel)
      x = Math.max(x + 1, sol + en)
    }
  return { x: 0, y: 0 }
}

/** In points: what is smaller is caught beside it too. */
const PARMAK = 48

/** What a finger means that comes down here: the nearest thing in its reach, and of two the smaller one. */
export function yakalananOge<T>(
  ogeler: readonly { readonly oge: T; readonly kutu: Kutu }[],
  { x, y }: Nokta,
  hucreBoyu: number,
): T | undefined {
  const pay = (kenar: number) => Math.max(0, (PARMAK / hucreBoyu - kenar) / 2)
  const yakinlar = ogeler.flatMap(({ oge, kutu }) => {
    const yatay = Math.max(kutu.x - x, x - kutu.x - kutu.genislik, 0)
    const dikey = Math.max(kutu.y - y, y - kutu.y - kutu.yukseklik, 0)
    return yatay <= pay(kutu.genislik) && dikey <= pay(kutu.yukseklik)
      ? [{ oge, uzaklik: Math.hypot(yatay, dikey), alan: kutu.genislik * kutu.yukseklik }]
      : []
  })
  return yakinlar.sort((a, b) => a.uzaklik - b.uzaklik || a.alan - b.alan)[0]?.oge
}

/** What is wrong with one thing of a form, wherever it stands. */
export function ogeKusuru(form: OptikForm, oge: FormOgesi): string | undefined {
  const kusur = alanKusurlari(ogeyiYaz(form, oge)).find(({ ogeler }) => ogeler.includes(oge))
  return kusur && kusurMetni(kusur)
}

/** Until its place was typed, something new lies where there is room for it. */
export const yeniYeri = <K extends FormOgesi>(
  { yazilanlar, duzenleme }: KayitForm<K>,
  degisen: Partial<K>,
  form: OptikForm,
  oge: K,
): Partial<Nokta> => {
  const secildi = ['x', 'y'].some(alan => alan in degisen || yazilanlar.has(alan as keyof K))
  return secildi || duzenleme ? {} : ilkBosYer(form, oge)
}
