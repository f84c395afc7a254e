import { metinSifrele, sifreCoz } from '../../common/metinSifresi'
import { DosyaVerisi } from '../../document/dosyalar'
import { sabitDersAdi } from '../../form/builtIn/hazirDersler'
import { yazi } from '../../i18n/metinler'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { DosyaSorusu } from './gelenAnahtar'

// The app's own file with a whole key. Other programs read and write it too: a text within a text within a text,
// and points that always have a fraction.

const SAYILAR = ['kitapcikType', 'soruNo', 'referansSoruNo', 'yanitType'] as const

function soruMetni({ puan = 0, ...soru }: DosyaSorusu): string {
  const alanlar = Object.fromEntries((['dersAd', ...SAYILAR] as const).map(a => [a, soru[a]]))
  const kesirli = Number.isInteger(puan) ? puan.toFixed(1) : puan
  return `${JSON.stringify(alanlar).slice(0, -1)},"puan":${kesirli}}`
}

/** `JSON` can't tell 5 from 5.0. */
const TAM_PUAN = /"puan"\s*:\s*-?\d+\s*[,}]/

function soruOku(metin: string): DosyaSorusu {
  const { dersAd = null, puan = 0, ...soru } = JSON.parse(metin)
  const sayilar = SAYILAR.map(alan => [alan, soru[alan] ?? 0] as const)
  const gecerli =
    (dersAd === null || typeof dersAd === 'string') &&
    typeof puan === 'number' &&
    !TAM_PUAN.test(metin) &&
    sayilar.every(([, sayi]) => Number.isSafeInteger(sayi))
  if (!gecerli) throw new TypeError(`No question of a key: ${metin}`)
  return { ...(Object.fromEntries(sayilar) as Omit<DosyaSorusu, 'dersAd'>), dersAd, puan }
}

/** All booklets of an exam's key. Matched questions are written with the answer that they have. */
export async function cevapAnahtariDosyasiYaz({
  sinav,
  dersler,
  anahtar,
}: SinavFormSeti): Promise<DosyaVerisi> {
  const dersAdlari = new Map(dersler.map(ders => [ders.id, sabitDersAdi(ders)]))
  const sorular = anahtar.map(soru =>
    soruMetni({ ...soru, dersAd: dersAdlari.get(soru.dersId) ?? null }),
  )
  const metin = await metinSifrele(JSON.stringify({ cevaplar: JSON.stringify(sorular) }))
  return new DosyaVerisi(`${sinav.ad} ${yazi('cevaplar')}`, 'tpca', metin)
}

/** The questions in such a file; nothing when it is another one, or damaged. */
export async function cevapAnahtariDosyasiniCoz(metin: string): Promise<DosyaSorusu[] | undefined> {
  try {
    const sorular: unknown[] = JSON.parse(JSON.parse(await sifreCoz(metin.trim())).cevaplar)
    return sorular.map(soru => soruOku(soru as string))
  } catch (hata) {
    console.warn('Answer key', hata)
    return undefined
  }
}
