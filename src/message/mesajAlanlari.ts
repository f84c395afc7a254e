import { ondalikYuvarla } from '../common/sayilar'
import { kagitToplami, notluMu } from '../exam/kagitToplami'
import { ulusalSinavMi } from '../exam/sinavFormSeti'
import type { SonucluKagit } from '../exam/sinavVerisi'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { gosterilenDil, herDildeMetinler } from '../i18n/dilDosyalari'
import { katla } from '../i18n/harfler'
import { yazi } from '../i18n/metinler'
import { yerelRakamlaraCevir, yerelRakamliMetin } from '../i18n/rakamlar'
import { tarihMetni } from '../i18n/tarih'
import type { KagitDersSonuc, SinavGrup } from '../model/tablolar'
import type { SinavRaporVerisi } from '../report/raporVerisi'

/** What the message about one paper is filled from. */
export interface MesajKaynagi {
  readonly veri: SinavRaporVerisi
  /** Named before the exam. */
  readonly sinavGrup?: SinavGrup | undefined
  readonly kagit: SonucluKagit
  /** None without a result. */
  readonly sira: number | undefined
  /** With how many others it was ranked. */
  readonly katilan: number
  /** By lesson: how well each learning outcome was reached. */
  readonly kazanimlar: (kagit: SonucluKagit) => ReadonlyMap<string, readonly string[]>
}

/** A text of its own, or one that is made with a word. */
type Baslik = DuzAnahtar | readonly ['itemTarihi' | 'itemAd' | 'itemSayisi', DuzAnahtar]

interface MesajAlani {
  readonly baslik: Baslik
  readonly deger: (kaynak: MesajKaynagi) => string
}

/** With a decimal point even where there is nothing behind it. */
function ondalikMetni(deger: number | undefined): string {
  if (deger === undefined) return ''
  const metin = `${ondalikYuvarla(deger)}`
  return yerelRakamlaraCevir(metin.includes('.') ? metin : `${metin}.0`)
}
const birBasamakli = (deger: number) => yerelRakamlaraCevir(ondalikYuvarla(deger, 1).toFixed(1))

const toplam = (alan: 'dogru' | 'yanlis' | 'bos') => ({
  baslik: alan,
  deger: ({ kagit }: MesajKaynagi) => `${kagitToplami(kagit, alan) ?? ''}`,
})

const dersAdi = ({ formSeti }: SinavRaporVerisi, { dersId }: KagitDersSonuc) =>
  (dersId > 0 && formSeti.dersler.find(({ id }) => id === dersId)?.ad) || yazi('ders')

const satir = (alan: DuzAnahtar, deger: string) => `${yazi(alan)} : ${deger}\n`
/** A national exam has no points for single lessons. */
const dersPuani = ({ formSeti }: SinavRaporVerisi, { puan }: KagitDersSonuc) =>
  ulusalSinavMi(formSeti.optikForm) ? '' : satir('puan', birBasamakli(puan))

function puanlar({ veri, kagit }: MesajKaynagi): string {
  const { puanlar = [], yerlestirmePuanlari = [] } = veri.ulusalPuanlar.get(kagit.id) ?? {}
  if (puanlar.length === 0) return ondalikMetni(kagitToplami(kagit, 'puan'))
  const satirlar = [...puanlar, ...yerlestirmePuanlari].map(
    ({ ad, deger }) => `${ad}:${ondalikMetni(deger)}\n`,
  )
  return `\n${satirlar.join('')}`
}

/** All that a message can tell of a paper, in the order in which it is offered. */
const ALANLAR = {
  adSoyad: { baslik: 'adSoyad', deger: ({ kagit }) => kagit.adSoyad },
  sinif: { baslik: 'sinif', deger: ({ kagit }) => kagit.sinif },
  numara: { baslik: 'ogrenciNumara', deger: ({ kagit }) => kagit.numara },
  sinavTarihi: {
    baslik: ['itemTarihi', 'sinav'],
    deger: ({ veri }) => tarihMetni(veri.formSeti.sinav.tarihOlusturulma),
  },
  guncellemeTarihi: {
    baslik: ['itemTarihi', 'guncelleme'],
    deger: ({ veri }) => tarihMetni(veri.formSeti.sinav.degisimZamani),
  },
  sinavAdi: {
    baslik: ['itemAd', 'sinav'],
    deger: ({ veri, sinavGrup }) => (sinavGrup ? `${sinavGrup.ad}-` : '') + veri.formSeti.sinav.ad,
  },
  dogru: toplam('dogru'),
  yanlis: toplam('yanlis'),
  bos: toplam('bos'),
  net: { baslik: 'net', deger: ({ kagit }) => ondalikMetni(kagitToplami(kagit, 'net')) },
  puan: { baslik: 'puan', deger: puanlar },
  siralama: { baslik: 'siralama', deger: ({ sira }) => `${sira ?? ''}` },
  sinavaKatilanOgrenciSayisi: {
    baslik: ['itemSayisi', 'ogrenci'],
    deger: ({ katilan }) => `${katilan}`,
  },
  soruSayisi: {
    baslik: ['itemSayisi', 'soru'],
    deger: ({ veri }) =>
      yerelRakamliMetin(
        veri.formSeti.anahtar.filter(({ kitapcikType }) => kitapcikType === 0).length,
      ),
  },
  dersNetleriOzet: {
    baslik: 'dersSonuclariOzet',
    deger: ({ veri, kagit }) =>
      `\n${kagit.sonuclar
        .filter(notluMu)
        .map(
          sonuc =>
            `${dersAdi(veri, sonuc)} ${satir('net', birBasamakli(sonuc.net))}${dersPuani(veri, sonuc)}`,
        )
        .join('')}`,
  },
  dersNetleriDetayli: {
    baslik: 'dersSonuclariDetayli',
    deger: ({ veri, kagit }) =>
      kagit.sonuclar
        .filter(notluMu)
        .map(sonuc =>
          [
            `\n${dersAdi(veri, sonuc)}\n`,
            ...(['dogru', 'yanlis', 'bos'] as const).map(alan =>
              satir(alan, yerelRakamliMetin(sonuc[alan])),
            ),
            satir('net', birBasamakli(sonuc.net)),
            dersPuani(veri, sonuc),
          ].join(''),
        )
        .join(''),
  },
  kazanimAnaliz: {
    baslik: 'kazanimAnaliz',
    deger: ({ kazanimlar, kagit }) => {
      const dersler = [...kazanimlar(kagit)]
      if (dersler.length === 0) return ''
      return `${dersler.map(([ders, satirlar]) => `\n\n${[ders, ...satirlar].join('\n')}\n`).join('')}\n`
    },
  },
} as const satisfies Record<string, MesajAlani>

/** What a word of a template can stand for. */
export type SutunTuru = keyof typeof ALANLAR
export const sutunTurleri = Object.keys(ALANLAR) as readonly SutunTuru[]

const SONUC_ALANLARI: ReadonlySet<SutunTuru> = new Set([
  'dogru',
  'yanlis',
  'bos',
  'net',
  'puan',
  'siralama',
  'dersNetleriOzet',
  'dersNetleriDetayli',
  'kazanimAnaliz',
])
/** Whether it tells of the paper's result. */
export const sonuctanMi = (tur: SutunTuru): boolean => SONUC_ALANLARI.has(tur)

export const alanDegeri = (tur: SutunTuru, kaynak: MesajKaynagi): string =>
  ALANLAR[tur].deger(kaynak)

/** As the teacher picks it. */
export function alanBasligi(tur: SutunTuru): string {
  const baslik: Baslik = ALANLAR[tur].baslik
  return typeof baslik === 'string' ? yazi(baslik) : yazi(...baslik)
}

/** A heading as one word of a template. */
const hashtagOlustur = (metin: string): string => `#${metin.replaceAll(' ', '_')}`
export const alanEtiketi = (tur: SutunTuru): string => hashtagOlustur(alanBasligi(tur))

/** Stand for a field in every language, since old templates have them. */
const SABIT_KELIMELER: readonly (readonly [string, SutunTuru])[] = [
  ['Sınav Adı', 'sinavAdi'],
  ['Sınava Katılan Öğrenci Sayısı', 'sinavaKatilanOgrenciSayisi'],
  ['Numara', 'numara'],
]

/** Tells which field a word stands for, if it does. */
export type SutunTuruBul = (kelime: string) => SutunTuru | undefined

/** The headings of a field in all languages; one that is made with a word may mix two of them. */
function herDildekiBasliklar(
  baslik: Baslik,
  metinler: ReadonlyMap<string, readonly string[]>,
): readonly string[] {
  if (typeof baslik === 'string') return metinler.get(baslik) ?? []
  const [sablon, kelime] = baslik
  const birlesenler = (metinler.get(sablon) ?? []).flatMap(metin =>
    (metinler.get(kelime) ?? []).map(kelime => metin.replace(/_item/i, () => kelime)),
  )
  return [...birlesenler, ...(metinler.get(`${sablon}.${kelime}`) ?? [])]
}

/**
 * A plain word counts when it is a heading just as it stands. Behind a "#" the headings of all languages count, in
 * small letters or capitals: the template may have been written in another one, and parents would read the tag.
 */
async function bulucuYap(): Promise<SutunTuruBul> {
  const basliklar = sutunTurleri.map(tur => [ALANLAR[tur].baslik as Baslik, tur] as const)
  const anahtarlar = basliklar.flatMap(([baslik]) =>
    typeof baslik === 'string' ? baslik : [...baslik, baslik.join('.')],
  )
  const metinler = await herDildeMetinler([...new Set(anahtarlar)])
  const duz = new Map<string, SutunTuru>()
  const etiketli = new Map<string, SutunTuru>()
  const ekle = (harita: Map<string, SutunTuru>, metin: string, tur: SutunTuru) =>
    harita.has(metin) || harita.set(metin, tur)
  const buDilde = sutunTurleri.map(tur => [alanBasligi(tur), tur] as const)
  for (const [metin, tur] of [...buDilde, ...SABIT_KELIMELER]) {
    ekle(duz, metin, tur)
    ekle(etiketli, katla(metin), tur)
  }
  for (const [baslik, tur] of basliklar)
    for (const metin of herDildekiBasliklar(baslik, metinler)) ekle(etiketli, katla(metin), tur)
  return kelime => {
    const metin = kelime.replaceAll('#', '').replaceAll('_', ' ')
    return duz.get(metin) ?? (kelime.includes('#') ? etiketli.get(katla(metin)) : undefined)
  }
}

let sonBulucu: { readonly dil: string | undefined; readonly bul: Promise<SutunTuruBul> } | undefined
/** Kept until the app's language changes: to read all language files takes as long as to make the messages. */
export function sutunTuruBulucu(): Promise<SutunTuruBul> {
  const dil = gosterilenDil()
  if (!sonBulucu || sonBulucu.dil !== dil) sonBulucu = { dil, bul: bulucuYap() }
  return sonBulucu.bul
}
