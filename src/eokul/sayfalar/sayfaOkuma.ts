import type { OkulSeviyesi } from './istekTablosu.mjs'
import type { EokulOgrenci } from './ogrenciler'

/** Ids of elements on the student pages of each school level. */
export const SayfaAlanAdlari = {
  ilkOgretim: {
    seviye: 'mdlIOO',
    okul: 'IOMPageHeader1_lblKurumIlIlce',
    altTur: undefined,
    ogretimYili: 'OGRMenu1_ddlHizliOgretimYili',
    sinif: 'ddlSinifiSubesi',
  },
  lise: {
    seviye: 'mdlOOK',
    okul: 'OOMPageHeader1_lblKurumIlIlceYeni',
    altTur: 'OGRMenu1_ddlOkulAltTurYeni',
    ogretimYili: 'OGRMenu1_ddlHizliOgretimYiliYeni',
    sinif: 'Us_SinifSube1_ddlSinifSube',
  },
} as const
const NOT_YILI = 'OKLMenu1_ddlHizliOgretimYili'
const DERS = 'ddlDersler'
const LISTE = 'dgListem'
const VARSAYILAN_YIL = '51'

/** Runs and loads nothing of the page. */
export const sayfaYap = (metin: string): Document =>
  new DOMParser().parseFromString(metin, 'text/html')

const HATA_ISARETLERI = ['images/hata.jpg', 'Hata Kaynağı', 'Hata Açıklaması']
/** With it e-Okul answers everything once the session has ended. */
export const hataSayfasiMi = (metin: string): boolean =>
  HATA_ISARETLERI.some(isaret => metin.includes(isaret))

/** In their order in the account's list; none when nobody is signed in. */
export const okulSeviyeleriniOku = (anaSayfa: Document): readonly OkulSeviyesi[] =>
  (['lise', 'ilkOgretim'] as const).filter(seviye =>
    anaSayfa.getElementById(SayfaAlanAdlari[seviye].seviye),
  )

export type Secenekler = ReadonlyMap<string, string>

/** What can be chosen, by its value. */
function secenekleriOku(secim: Element): Secenekler {
  const secenekler = [...secim.querySelectorAll('option')].map(
    secenek => [secenek.getAttribute('value'), secenek.textContent.trim()] as const,
  )
  return new Map(
    secenekler.filter((cift): cift is [string, string] => cift[0] !== null && cift[0] !== '-1'),
  )
}
const seciliDegeriOku = (secim: Element | null) =>
  secim?.querySelector('option[selected]')?.getAttribute('value') ?? undefined

const secimiOku = (sayfa: Document, id: string): Secenekler | undefined => {
  const secim = sayfa.getElementById(id)
  return secim ? secenekleriOku(secim) : undefined
}

export const ogretimYiliniOku = (sayfa: Document, seviye: OkulSeviyesi): string =>
  seciliDegeriOku(sayfa.getElementById(SayfaAlanAdlari[seviye].ogretimYili)) ?? VARSAYILAN_YIL

/** A primary school has none. */
export function okulAltTurleriniOku(sayfa: Document, seviye: OkulSeviyesi): Secenekler {
  const { altTur } = SayfaAlanAdlari[seviye]
  return (altTur && secimiOku(sayfa, altTur)) || new Map()
}

/** `ANKARA / ÇANKAYA / Atatürk Lisesi (123)` names the school in the third place. */
export function okulAdiniOku(sayfa: Document, seviye: OkulSeviyesi): string | undefined {
  const etiket = sayfa.getElementById(SayfaAlanAdlari[seviye].okul)?.textContent
  const [ad, ...kod] = etiket?.split('/')[2]?.split('(') ?? []
  return kod.length > 0 ? ad!.trim() : undefined
}

/** Of the page of quick grades; none when it has no such choice. */
export const notYiliniOku = (sayfa: Document): string | undefined =>
  sayfa.getElementById(NOT_YILI)
    ? (seciliDegeriOku(sayfa.getElementById(NOT_YILI)) ?? '')
    : undefined
export const siniflariOku = (sayfa: Document, seviye: OkulSeviyesi): Secenekler | undefined =>
  secimiOku(sayfa, SayfaAlanAdlari[seviye].sinif)
export const dersleriOku = (sayfa: Document): Secenekler | undefined => secimiOku(sayfa, DERS)

/** `10. Sınıf / A Şubesi` is of level 10; a text without digits of level 0. */
export const getSinif = (sinifMetni: string): number =>
  Number(`0${sinifMetni.split('/')[0]!.replace(/\D/g, '')}`)
/** `10. Sınıf / A Şubesi` is the branch A. */
export const getSube = (sinifMetni: string): string | undefined =>
  sinifMetni.split('/')[1]?.trim().split(' ')[0]

/** Fields that the page wants back as they are. */
export function gizliAlanlariTopla(sayfa: Document): Record<string, string> {
  const gizliler = [...sayfa.querySelectorAll('input')].filter(
    alan =>
      [...alan.attributes].some(({ value }) => value === 'hidden') &&
      alan.hasAttribute('name') &&
      alan.hasAttribute('value'),
  )
  return Object.fromEntries(
    gizliler.map(alan => [alan.getAttribute('name')!, alan.getAttribute('value')!]),
  )
}

const sayiOku = (metin: string | undefined) => {
  const sade = metin?.trim()
  return sade && /^\d{1,9}$/.test(sade) ? Number(sade) : undefined
}

/** The students of a class on the page of quick grades; none when it has no list. */
export function sinifListesiniOku(sayfa: Document): readonly EokulOgrenci[] | undefined {
  const satirlar = sayfa.getElementById(LISTE)?.querySelectorAll('tr')
  if (!satirlar) return undefined
  return [...satirlar].slice(1).flatMap((satir): EokulOgrenci[] => {
    const hucreler = [...satir.querySelectorAll('td')]
    if (hucreler.length < 2) return []
    const okulNo = sayiOku(hucreler[0]!.textContent)
    const adlar = hucreler[1]!.textContent.split(/\s+/).filter(Boolean)
    const soyad = adlar.pop()
    const resimAdresi = hucreler.at(-1)!.querySelector('a')?.getAttribute('href')
    return [
      {
        ...(okulNo !== undefined && { okulNo }),
        ...(adlar.length > 0 && { ad: adlar.join(' ') }),
        ...(soyad && { soyad }),
        ...(resimAdresi && { resimAdresi }),
      },
    ]
  })
}

/** What can't be read isn't quoted: it would come into the log with the names in it. */
function jsonOku(metin: string): object {
  try {
    return Object(JSON.parse(metin))
  } catch {
    throw new Error('e-Okul: no JSON')
  }
}
/** The first value of what a page method answers. */
export function ilkDegeriOku(metin: string): unknown {
  const [deger] = Object.values(jsonOku(metin))
  return typeof deger === 'string' && /^\s*[[{]/.test(deger) ? jsonOku(deger) : deger
}

/** A high-school student with the text of his class, which may name a department behind its branch. */
function kayitYap(satir: Element): EokulOgrenci {
  const oku = (ad: string) => satir.getElementsByTagName(ad)[0]?.textContent.trim()
  const alanlar = {
    tcKimlikNo: oku('TCKIMLIKNO'),
    ad: oku('OGR_ADI'),
    soyad: oku('OGR_SOYADI'),
    okulNo: sayiOku(oku('OGR_NO')),
    ...sinifiCoz(oku('SINIFI')),
  }
  return Object.fromEntries(Object.entries(alanlar).filter(([, deger]) => deger !== undefined))
}
function sinifiCoz(metin: string | undefined): Pick<EokulOgrenci, 'sinif' | 'sube'> {
  if (metin === undefined) return {}
  const sube = getSube(metin)
  const [, not] = /\(([^)]*)\)/.exec(metin) ?? []
  const ek = not === undefined || not.toLocaleLowerCase('tr').includes('yok') ? '' : `-${not}`
  return { sinif: getSinif(metin), ...((sube || ek) && { sube: `${sube ?? ''}${ek}` }) }
}

/** The students that `GetKayitlar` answers: XML, or JSON with the XML as its first value. */
export function kayitlariOku(cevap: string): readonly EokulOgrenci[] {
  const xml = cevap.trimStart().startsWith('{') ? `${ilkDegeriOku(cevap)}` : cevap
  const belge = new DOMParser().parseFromString(xml, 'text/xml')
  if (belge.querySelector('parsererror')) throw new Error('GetKayitlar: no XML')
  return [...belge.getElementsByTagName('Table')].map(kayitYap)
}

/** A parent's phone from `getVeri`. One that e-Okul has masked or that is too short counts as none. */
export function veliTelefonunuOku(cevap: string): string {
  const { cepTel } = ilkDegeriOku(cevap) as { cepTel?: unknown }
  const telefon = typeof cepTel === 'string' || typeof cepTel === 'number' ? `${cepTel}` : ''
  return telefon.includes('*') || telefon.length < 6 ? '' : telefon
}

export function cinsiyetiOku(cevap: string): EokulOgrenci['cinsiyet'] {
  const { cinsiyet } = ilkDegeriOku(cevap) as { cinsiyet?: unknown }
  return cinsiyet === 'KIZ' || cinsiyet === 'ERKEK' ? cinsiyet : undefined
}
