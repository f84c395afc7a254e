import '../tuvalYerine'
import cokInceNoto from '@expo-google-fonts/noto-sans-tamil/200ExtraLight/NotoSansTamil_200ExtraLight.ttf?url'
import inceNoto from '@expo-google-fonts/noto-sans-tamil/300Light/NotoSansTamil_300Light.ttf?url'
import cokInce from '@expo-google-fonts/roboto/200ExtraLight/Roboto_200ExtraLight.ttf?url'
import ince from '@expo-google-fonts/roboto/300Light/Roboto_300Light.ttf?url'
import inceEgik from '@expo-google-fonts/roboto/300Light_Italic/Roboto_300Light_Italic.ttf?url'
import { tuvaleCiz } from '../../src/document/tuval'
import { fontEkle, yaziTipleriniYukle } from '../../src/document/yaziTipleri'
import { yerlestir } from '../../src/document/yerlestir'
import { type FormGorunumu, formCiz } from '../../src/form/drawing/formCizimi'
import { type FormOgrencisi, ogrenciCiz } from '../../src/form/drawing/ogrenciCizimi'
import type { FormYerlesimi } from '../../src/form/formYerlesimi'
import { paket } from '../../src/platform/varliklar'
import type { Sayfa } from './boya'
import { isigaCevir, parlakligaCevir, TAM_ISIK } from './isik'
import type { Rastgele } from './rastgele'

// Other typefaces, as printers have them that don't take the app's.
await yaziTipleriniYukle('அ')
const yaziTipleri = { ince, cokInce, inceEgik, inceNoto, cokInceNoto }
for (const [tip, adres] of Object.entries(yaziTipleri)) await fontEkle(tip, await paket.oku(adres))
export type YaziTipi = 'tamil' | keyof typeof yaziTipleri

const metinler = {
  baslik: ['Ad Soyad', 'Numara', 'Sınıf'],
  fotograf: 'Fotoğraf',
  kareUyarisi: 'Dıştaki karelere zarar vermeyin',
  cerceveUyarisi: 'Dış dörtgene zarar vermeyin',
  webAdresi: 'velmora.example',
  rakamlar: '0123456789',
  sagdanSola: false,
}

/** How a form was printed. */
export interface Baski extends FormGorunumu {
  /** Some prints have a frame that is only a line along its outer edge. */
  readonly inceCerceve?: boolean
  readonly tip?: YaziTipi
  /** For whom the app has filled it in. */
  readonly ogrenci?: FormOgrencisi
}

/** In points. */
export const sayfaBoyutu = ({ sayfa }: FormYerlesimi, olcek: number) =>
  [Math.round(sayfa.genislik * olcek), Math.round(sayfa.yukseklik * olcek)] as const

/** Toner still sends back so much light. */
const SIYAH = 0.03
/** For each brightness the light that comes from it. */
const isiklar = Float64Array.from(
  { length: 256 },
  (_, ton) => SIYAH + (1 - SIYAH) * isigaCevir(ton / 255),
)

/** Prints a form as the app does, as a camera sees the colours. */
export function formuBas(
  yerlesim: FormYerlesimi,
  olcek: number,
  { inceCerceve, tip, ogrenci, ...gorunum }: Baski,
): Sayfa {
  const { disCerceve } = yerlesim
  const [genislik, yukseklik] = sayfaBoyutu(yerlesim, olcek)
  // Drawn larger first: letters are set on whole points, and small ones would stand beside their bubbles.
  const kat = Math.ceil(36 / olcek)
  const cizim = new OffscreenCanvas(genislik * kat, yukseklik * kat).getContext('2d')!
  cizim.fillStyle = '#fff'
  cizim.fillRect(0, 0, genislik * kat, yukseklik * kat)
  const [cerceve, ...gerisi] = formCiz(yerlesim, gorunum, metinler)
  const ince = { tur: 'kutu', kutu: disCerceve, kalem: { renk: '#000', kalinlik: 0.2 } } as const
  const adimlar = yerlestir([inceCerceve ? ince : cerceve!, ...gerisi])
  const yazili = tip
    ? adimlar.map(adim => (adim.tur === 'satir' ? { ...adim, tip } : adim))
    : adimlar
  tuvaleCiz(cizim, yazili, olcek * kat)
  if (ogrenci) tuvaleCiz(cizim, yerlestir(ogrenciCiz(yerlesim, ogrenci, metinler)), olcek * kat)

  const renkler = cizim.getImageData(0, 0, genislik * kat, yukseklik * kat).data
  const toplamlar = new Float64Array(genislik * yukseklik)
  for (let y = 0, i = 0; y < yukseklik * kat; y++)
    for (let x = 0; x < genislik * kat; x++, i += 4) {
      const ton = 0.299 * renkler[i]! + 0.587 * renkler[i + 1]! + 0.114 * renkler[i + 2]!
      toplamlar[Math.trunc(y / kat) * genislik + Math.trunc(x / kat)]! += isiklar[Math.round(ton)]!
    }
  const noktalar = Uint16Array.from(toplamlar, t => (t / (kat * kat)) * TAM_ISIK)
  return { genislik, yukseklik, noktalar, olcek }
}

/** How a print is worse than the one that the app made, each from 0 on. */
export interface BaskiKusuru {
  /** Copied so many times. */
  readonly kopya: number
  /** How much of the toner is missing where it is palest. */
  readonly solukluk: number
}

/** A copier makes light greys lighter and dark ones darker, by this share of their distance from the middle. */
const KOPYA_KARSITLIGI = 0.12
const ORTA_GRI = 0.6
/** In cells: how far it spreads each line, and how far apart its specks of dust are. */
const KOPYA_YAYILIMI = 0.03
const TOZ_ARASI = 12

/** Prints the sheet anew on a poor machine. */
export function kotuBas(sayfa: Sayfa, { kopya, solukluk }: BaskiKusuru, r: Rastgele): void {
  const { genislik, yukseklik, noktalar, olcek } = sayfa
  if (kopya) {
    yay(sayfa, Math.min(0.2, ((KOPYA_YAYILIMI * olcek) ** 2 / 2) * kopya))
    const karsitlik = 1 + KOPYA_KARSITLIGI * kopya
    const kopyala = (isik: number) => {
      const ton = ORTA_GRI + (parlakligaCevir(isik) - ORTA_GRI) * karsitlik
      return Math.min(1, Math.max(SIYAH, isigaCevir(Math.max(ton, 0))))
    }
    const isiklar = Uint16Array.from({ length: 1025 }, (_, i) => TAM_ISIK * kopyala(i / 1024))
    for (let i = 0; i < noktalar.length; i++) noktalar[i] = isiklar[(noktalar[i]! + 32) >> 6]!
    const toz = (kopya * genislik * yukseklik) / (olcek * TOZ_ARASI) ** 2
    for (let i = 0; i < toz; i++) noktalar[r.tam(noktalar.length)]! *= 0.3
  }
  if (!solukluk) return
  // The drum is worn in stripes along the way of the paper.
  const [sik, faz] = [r.aralik(0.1, 0.5), r.aralik(0, 6)]
  for (let x = 0; x < genislik; x++) {
    const eksik = solukluk * (0.6 + 0.4 * Math.sin((x / olcek) * sik + faz))
    for (let i = x; i < noktalar.length; i += genislik)
      noktalar[i]! += (TAM_ISIK - noktalar[i]!) * eksik
  }
}

/** Each point gives this share of its light to each of the four beside it. */
function yay({ genislik, noktalar }: Sayfa, pay: number) {
  const eski = noktalar.slice()
  for (let i = genislik; i + genislik < noktalar.length; i++) {
    const yanlar = eski[i - 1]! + eski[i + 1]! + eski[i - genislik]! + eski[i + genislik]!
    noktalar[i] = eski[i]! + pay * (yanlar - 4 * eski[i]!)
  }
}
