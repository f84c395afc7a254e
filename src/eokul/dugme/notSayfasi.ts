import { grupla } from '../../common/grupla'
import { adKelimeleri, adUyumu } from '../../exam/adUyumu'
import type { AktarilacakPuan } from './protokol'

/** A row of the page's class list. */
interface Satir {
  readonly numara: number
  readonly adSoyad: string
  /** By column. Undefined where the row doesn't fit the headings: then nobody knows which cell is missing. */
  readonly hucreler: readonly Element[] | undefined
}

const temiz = (metin: string | null | undefined) => `${metin ?? ''}`.replace(/\s+/g, ' ').trim()

const listesi = (sayfa: Document) => sayfa.getElementById('dgListem')

/** A cell may hold a table of its own, whose rows are no students. */
function tabloSatirlari(sayfa: Document): readonly Element[] {
  const liste = listesi(sayfa)
  return [...(liste?.querySelectorAll('tr') ?? [])].filter(satir => {
    const dis = satir.parentElement!.closest('td,th')
    return !dis || !liste!.contains(dis)
  })
}

const yayilma = (hucre: Element, yon: 'colspan' | 'rowspan') => Number(hucre.getAttribute(yon)) || 1

/** The cells of each row by column, as the page shows them: one may reach over several columns and rows. */
function sutunlaraAyir(satirlar: readonly Element[]): ReadonlyMap<Element, readonly Element[]> {
  const hepsi = new Map(satirlar.map(satir => [satir, [] as Element[]]))
  for (const [sira, satir] of satirlar.entries()) {
    const dolular = hepsi.get(satir)!
    let sutun = 0
    for (const hucre of satir.children) {
      while (dolular[sutun]) sutun++
      const altlar = satirlar
        .slice(sira, sira + yayilma(hucre, 'rowspan'))
        .filter(alt => alt.parentElement === satir.parentElement)
      for (const son = sutun + yayilma(hucre, 'colspan'); sutun < son; sutun++)
        for (const alt of altlar) hepsi.get(alt)![sutun] = hucre
    }
  }
  return hepsi
}

function kimlikOku(satir: Element): Pick<Satir, 'numara' | 'adSoyad'> | undefined {
  const [ilk, ikinci] = [...satir.children].filter(hucre => hucre.matches('td'))
  const numara = temiz(ilk?.textContent)
  return ikinci && /^\d{1,9}$/.test(numara)
    ? { numara: Number(numara), adSoyad: temiz(ikinci.textContent) }
    : undefined
}

interface Liste {
  readonly satirlar: readonly Satir[]
  /** What stands above each column. A heading may span several of them: "Sınavlar" above "1" and "2". */
  readonly basliklar: readonly string[]
  /** The cells right above the students. */
  readonly altBasliklar: readonly Element[]
}
function listeyiOku(sayfa: Document): Liste {
  const tablo = [...sutunlaraAyir(tabloSatirlari(sayfa))]
  const ilkOgrenci = tablo.findIndex(([satir]) => kimlikOku(satir))
  const ustler = tablo.slice(0, Math.max(ilkOgrenci, 0)).map(([, hucreler]) => hucreler)
  const altBasliklar = ustler.at(-1) ?? []
  const genislik = altBasliklar.length || Math.max(...tablo.map(([, hucreler]) => hucreler.length))
  return {
    satirlar: tablo.flatMap(([satir, hucreler]) => {
      const kimlik = kimlikOku(satir)
      return kimlik
        ? { ...kimlik, hucreler: hucreler.length === genislik ? hucreler : undefined }
        : []
    }),
    basliklar: altBasliklar.map((_, sutun) =>
      temiz([...new Set(ustler.map(ust => ust[sutun]))].map(ust => ust?.textContent).join(' ')),
    ),
    altBasliklar,
  }
}

/** The class that stands on the page: `12:Ali Can,13:Ece Kaya`, or `null` without one. */
export function sinifListesiMetni(sayfa: Document): string {
  const ogeler = listeyiOku(sayfa).satirlar.map(
    ({ numara, adSoyad }) => `${numara}:${temiz(adSoyad.replace(/[,:"]/g, ' '))}`,
  )
  return ogeler.join(',') || 'null'
}

type NotAlani = HTMLInputElement
/** The field for grades in this column. One that lies under several headings, or beside several students, is none. */
function notAlani(
  hucreler: readonly Element[],
  sutun: number,
  altBasliklar: readonly Element[],
): NotAlani | null {
  const hucre = hucreler[sutun]
  const onun = hucreler.flatMap((aday, sira) => (aday === hucre ? sira : []))
  const tekMi =
    onun[0] === sutun &&
    onun.every(sira => altBasliklar[sira] === altBasliklar[sutun]) &&
    yayilma(hucre!, 'rowspan') === 1
  return tekMi
    ? hucre!.querySelector<NotAlani>(
        'input:not([type]),input[type=text],input[type=number],input[type=tel]',
      )
    : null
}

export interface Sutun {
  readonly sira: number
  readonly baslik: string
}
/** Where grades can be written, by their headings. */
export function notSutunlari(sayfa: Document): readonly Sutun[] {
  const { satirlar, basliklar, altBasliklar } = listeyiOku(sayfa)
  const siralar = satirlar.flatMap(({ hucreler = [] }) =>
    hucreler.flatMap((_, sira) => (notAlani(hucreler, sira, altBasliklar) ? sira : [])),
  )
  return [...new Set(siralar)]
    .sort((a, b) => a - b)
    .map(sira => ({ sira, baslik: basliklar[sira] || `${sira + 1}. sütun` }))
}

/** A score and the field that it goes into. */
export interface Yazilacak {
  readonly alan: NotAlani
  readonly kim: string
  readonly puan: number
  /** What the teacher is asked first; empty when it is certain. */
  readonly soru: string
}
export interface PuanPlani {
  readonly yazilacaklar: readonly Yazilacak[]
  /** Their field holds the score already. */
  readonly ayni: number
  readonly kilitliler: readonly string[]
  /** Whose rows have other columns than the headings. */
  readonly uymayanlar: readonly string[]
  readonly puansizlar: readonly string[]
  readonly bulunamayanlar: readonly string[]
}

/**
 * The score of each row. Sure is one with its number and name; elsewhere in the school another child may have its number,
 * and a number that was given anew still stands in the app.
 */
function puanlariEslestir(satirlar: readonly Satir[], puanlar: readonly AktarilacakPuan[]) {
  const adlar = new Map<unknown, readonly string[]>(
    [...satirlar, ...puanlar].map(kisi => [kisi, adKelimeleri(kisi.adSoyad)]),
  )
  const kalanlar = new Set(puanlar)
  const eslesmeler = new Map<Satir, { readonly gelen: AktarilacakPuan; readonly kesin: boolean }>()
  const bul = (kesin: boolean, uyarMi: (satir: Satir, puan: AktarilacakPuan) => boolean) => {
    for (const satir of satirlar) {
      const gelen = eslesmeler.has(satir) ? undefined : [...kalanlar].find(p => uyarMi(satir, p))
      if (!gelen) continue
      eslesmeler.set(satir, { gelen, kesin })
      kalanlar.delete(gelen)
    }
  }
  const numarasiMi = (satir: Satir, puan: AktarilacakPuan) => Number(puan.numara) === satir.numara
  const uyum = (satir: Satir, puan: AktarilacakPuan) => adUyumu(adlar.get(puan)!, adlar.get(satir)!)
  bul(true, (satir, puan) => numarasiMi(satir, puan) && uyum(satir, puan) === 'ayni')
  bul(true, (satir, puan) => numarasiMi(satir, puan) && uyum(satir, puan) === 'eksik')
  const numaradakiler = grupla(satirlar, ({ numara }) => numara)
  bul(
    true,
    (satir, puan) =>
      numarasiMi(satir, puan) && !puan.adSoyad && numaradakiler.get(satir.numara)!.length === 1,
  )
  bul(false, (satir, puan) => uyum(satir, puan) === 'ayni')
  bul(false, numarasiMi)
  return { eslesmeler, kalanlar }
}

/** Which score goes where. Nothing is written yet. */
export function puanPlaniYap(
  sayfa: Document,
  { sira }: Sutun,
  puanlar: readonly AktarilacakPuan[],
): PuanPlani {
  const { satirlar, altBasliklar } = listeyiOku(sayfa)
  const { eslesmeler, kalanlar } = puanlariEslestir(satirlar, puanlar)
  const plan = { yazilacaklar: [] as Yazilacak[], ayni: 0 }
  const kilitliler: string[] = []
  const uymayanlar: string[] = []
  const puansizlar: string[] = []
  for (const satir of satirlar) {
    const { numara, adSoyad, hucreler } = satir
    const kim = `${numara} ${adSoyad}`
    const { gelen, kesin } = eslesmeler.get(satir) ?? {}
    const alan = hucreler && notAlani(hucreler, sira, altBasliklar)
    if (!gelen) puansizlar.push(kim)
    else if (!hucreler) uymayanlar.push(kim)
    else if (!alan || alan.disabled || alan.readOnly) kilitliler.push(kim)
    else if (alan.value.trim() === `${gelen.puan}`) plan.ayni++
    else {
      const eski = alan.value.trim()
      const baskaNumara = ![0, numara].includes(Number(gelen.numara)) && gelen.numara
      const yabanci = !kesin && ['kağıtta', baskaNumara, gelen.adSoyad].filter(Boolean).join(' ')
      const nedenler = [yabanci, eski && `${eski} yerine`].filter(Boolean).join(', ')
      const soru = nedenler && `${kim}: ${nedenler} ${gelen.puan}`
      plan.yazilacaklar.push({ alan, kim, puan: gelen.puan, soru })
    }
  }
  const bulunamayanlar = [...kalanlar].map(({ numara, adSoyad }) => temiz(`${numara} ${adSoyad}`))
  return { ...plan, kilitliler, uymayanlar, puansizlar, bulunamayanlar }
}

/**
 * As if it was typed, so that the page's own checks run. Saving is left to the teacher. Answers whether it stands there:
 * those checks may have refused it, or the page lists another class by now.
 */
export function puanYaz({ alan, puan }: Yazilacak): boolean {
  alan.dispatchEvent(new FocusEvent('focus'))
  alan.value = `${puan}`
  for (const tur of ['keydown', 'keypress', 'input', 'keyup', 'change'])
    alan.dispatchEvent(new Event(tur, { bubbles: true }))
  alan.dispatchEvent(new FocusEvent('blur'))
  return alan.isConnected && alan.value === `${puan}`
}

/**
 * Scores that went by hand, `{"12":85}` or with the name `{"12":[85,"Ali Can"]}`. They are read as data, whatever
 * stands in them; nothing for another text.
 */
export function puanMetniniOku(metin: string): readonly AktarilacakPuan[] | undefined {
  try {
    const ciftler = Object.entries(JSON.parse(metin) as Record<string, unknown>)
    const puanlar = ciftler.map(([numara, deger]) => {
      const [puan, adSoyad = ''] = Array.isArray(deger) ? deger : [deger]
      return { numara, puan, adSoyad: `${adSoyad}` }
    })
    const uygun = puanlar.every(
      ({ numara, puan }) =>
        /^\d+$/.test(numara) && Number.isInteger(puan) && puan >= 0 && puan <= 100,
    )
    return uygun && puanlar.length > 0 ? puanlar : undefined
  } catch {
    return undefined
  }
}
